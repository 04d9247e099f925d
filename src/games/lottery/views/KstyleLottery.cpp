/*
 * Builds the styles of the lottery's buttons and texts, and draws tickets, rows of numbers and
 * prizes for its views. The drawing functions add children to the sprite that they are given and
 * keep nothing themselves. Sizes follow from the height or box that is passed in, so the same code
 * serves rows of different heights.
 */
#include "games/lottery/views/KstyleLottery.h"

#include "display/currency/LabelCurrency.h"
#include "display/layout/HelperDob.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"

namespace lottery {
namespace kstyleLottery_cpp {

// A button without a click sound, since the room plays its own sounds.
Ref<StyleButton> silent(std::string_view name) {
  return buildTextured(KstyleLottery::txname(name))
      .styleText(gamekit::styleCaption(72))
      .centerXY()
      .pctMouseZoom(0.04)
      .ksoundClick(nullptr)
      .finish();
}

}  // namespace kstyleLottery_cpp

Ref<StyleButton> KstyleLottery::styleButtonLottery() {
  return kstyleLottery_cpp::silent("buttons/text/");
}

Ref<StyleButton> KstyleLottery::styleMyTickets() {
  return kstyleLottery_cpp::silent("buttons/my_tickets/");
}

Ref<StyleButton> KstyleLottery::styleBuyCards() {
  return kstyleLottery_cpp::silent("buttons/buy_cards/");
}

Ref<StyleButton> KstyleLottery::styleNumber(bool fUltraball) {
  // Returns the builder unfinished, so that the standard look can still be given its selected
  // style below.
  auto build = [](std::string_view name, uint32_t color) {
    return StyleButtonTx::build()
        .txnameUp(txname(name))
        .styleText(gamekit::styleCaption(68, color))
        .centerXY()
        .pctMouseZoom(0.08);
  };
  // The look of a chosen number. It has to be finished first, because the standard style refers to
  // it.
  Ref<StyleButton> picked =
      build(fUltraball ? "buttons/number_ultra/up" : "buttons/number_picked/up", colorInk).finish();
  return build("buttons/number_standard/up", 0xFFFFFF).styleSelected(picked).finish();
}

Ref<StyleText> KstyleLottery::styleAller50PtBoldWhite() {
  return gamekit::styleCaption(50);
}

Ref<StyleText> KstyleLottery::styleCurseCasual120PtDarkGray() {
  return StyleText::build().ktypeface(Ktypeface::CurseCasual).size(120).color(0x333333).finish();
}

void KstyleLottery::addTicket(SpriteXAbstract* row, double width, double height) {
  row->addChild(row->mkSlice(txname("buttons/ticket/up"), Slice9(40, 40, 40, 40), width, height));
}

void KstyleLottery::addNumbers(SpriteXAbstract* row, const Numbers& numbers, double height, const Numbers& drawn) {
  // In a row of height 150 a ball is 114 high.
  double size = height * 0.76;
  for (std::size_t index = 0; index < numbers.size(); ++index) {
    // Without drawn numbers all are lit. That has to be tested here, since fHit returns false for
    // an empty drawing.
    bool fUltraball = index + 1 == numbers.size(), fLit = drawn.empty() || fHit(numbers, index, drawn);
    // At height 150 the first ball is centred at 127.5 and the next ones follow every 136.8. The
    // ultraball gets a further 34.2, which sets it apart from the normal numbers.
    Point at{height * 0.85 + index * size * 1.2 + (fUltraball ? size * 0.3 : 0), height / 2};
    std::string name = fUltraball ? "buttons/number_ultra/up" : "buttons/number_picked/up";
    Ref<ImageX> ball = gamekit::addPicture(row, txname(name), at);
    // The scale is taken from the picture's own height, so pictures of other sizes give equally
    // high balls.
    ball->setScale(size / ball->height());
    ball->setAlpha(fLit ? 1 : 0.12);
    gamekit::addCaption(row, FS(text(numbers[index])), gamekit::styleCaption(size * 0.5, fLit ? colorInk : 0x9A8E88),
                        Rect{at.x, at.y}.grown(size, size / 2));
  }
}

void KstyleLottery::addPrize(SpriteXAbstract* view, const Prize& prize, const Rect& box, double size, uint32_t color) {
  auto both = make<Container>();
  Ref<StyleText> style = gamekit::styleCaption(size, color);
  // A prize of nothing is shown as 0 coins, so the box doesn't stay empty.
  if (prize.coins || !prize.gems) both->addChild(view->mkLabelCoin(prize.coins, style));
  if (prize.gems) {
    Ref<LabelGem> gems = view->mkLabelGem(prize.gems, style);
    // The width is read before the gems are added, so it is that of the coins alone. The gap is
    // one text size, and gems without coins start at 0.
    gems->setX(prize.coins ? both->width() + size : 0);
    both->addChild(gems);
  }
  // Shrinking and the pivot need the final contents, so they come after both labels. Only then can
  // the whole be placed by the centre of the box.
  HelperDob::shrinkToFit(both, box.width, box.height);
  both->alignPivot();
  both->setPosition(box.center().x, box.center().y);
  view->addChild(both);
}

}  // namespace lottery
