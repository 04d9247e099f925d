/*
 * Shows the food for sale and lets the player buy it. The headings are built once, while m_tiles
 * holds whatever the model's state calls for: the loading or failure display, or the tiles.
 * Changes of the model's properties lead to onLoading or onMenu, and the latter has buildTiles
 * follow the list itself. A press on a tile goes straight to the model's buy, and the model's
 * trig_close closes the dialog.
 */
#include "features/food_store/DialogFoodStore.h"

#include <algorithm>

#include "app/charms/views/SpriteDefCharm.h"
#include "app/currency_display/ViewPlayerMoney.h"
#include "app/shopping/items/SpriteItemForSale.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/PRandom.h"
#include "display/mascots/SpriteMascot.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/food_store/MavFoodStore.h"
#include "services/tweening/Tweener.h"

namespace food_store {

namespace dialogFoodStore_cpp {

constexpr int32_t kWidthCell = 480, kHeightCell = 380, kHeightElite = 440;

// An article of food that plays its animation now and then.
class SpriteFoodForSale : public SpriteItemForSale {
 public:
  // The tile is 20 narrower than its cell, which leaves a gap between neighbours. The grid's
  // offset of 10 divides that gap over both sides.
  SpriteFoodForSale(Autocleaner* owner, MavFoodStore* mav, DefItemShop* def)
      : SpriteItemForSale(owner, def, kWidthCell - 20, kHeightCell, {mav, &MavFoodStore::buy}) {
    // The first wait is 3000 to 11000 ticks and random for each tile, so that the food doesn't
    // move in unison.
    stirIn(3000 + 8000 * randomFraction());
  }

 private:
  void stirIn(double dtick) { after(this, int32_t(dtick), {this, &SpriteFoodForSale::stir}); }
  // Each run plants the next one with a fresh wait of up to 10000 ticks, so the chain goes on
  // without a repeating timer.
  void stir() {
    spriteDefCharm()->playIdle(false);
    stirIn(10000 * randomFraction());
  }
};

}  // namespace dialogFoodStore_cpp

DialogFoodStore::DialogFoodStore(Autocleaner* owner, MavFoodStore* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, 2000,
                 computeFullscreenContentHeight(KstyleDialog::Standard, false, false), {}, false, false),
      m_mav(mav) {
  // A negative pivot moves the whole dialog 280 to the right. That makes room for the mascot,
  // which stands at x -160, outside the frame.
  setPivotX(-280);
  addHeadings();
  spriteContent()->addChild(m_tiles);
  subscribeTrig(mav, mav->trig_close, {this, &DialogFoodStore::close});
  subscribe(mav, mav->prop_fLoadFailed, {this, &DialogFoodStore::onLoading}, true);
  // Both handlers rewrite m_tiles. The menu comes after the loading display, so that tiles that
  // are ready at once aren't covered by it.
  subscribe(mav, mav->prop_rgdefForSale, {this, &DialogFoodStore::onMenu}, true);

  Ref<SpriteMascot> mascot = mkMascot(KstyleMascot::PelloraHandsOnHips, 1.25, true);
  mascot->setPosition(-160, 580);
  // The mascot gets its place now but is added only once the textures are there, as showMascot
  // slides it in from that place.
  waitForAllTextureAssetsToLoad({this, &DialogFoodStore::showMascot, mascot});
}

void DialogFoodStore::addHeadings() {
  Container* content = spriteContent();
  double widthBand = width() - style()->dxFrameThicknessTotal(), xBand = -style()->marginLeft();
  Ref<DisplayObject> band = mkSlice("features/party_favors_tray/frames/darkness", Slice3(50, 50), widthBand);
  Ref<DisplayObject> shadow = mkImage("shell_new/frames/shadow", widthBand);
  // The band reaches through the margins to the frame, and its lower edge lies at the bottom of
  // the margin, not of the content.
  band->setPosition(xBand, heightContent() + style()->marginBottom() - band->height());
  shadow->setPosition(band->x(), band->y());
  content->addChild(band), content->addChild(shadow);

  auto gems = make<ViewPlayerMeMoney>(this, false, true, nullptr, FString(), FString(), Krefpt::Right);
  gems->setX(widthContent() - 20);
  content->addChild(gems);
  Layr::listV(Krefpt::Top, -40, {mkImage("features/party_favors_tray/icons/partyfavors"), 20}, content);
  Ref<Label> banner =
      mkLabel(LS("qy.food_store.banner"), KstyleText::T3->clone().color(0xFFFFFF).finish(), widthContent());
  // Takes the last child of the content to be the icon that listV has just added, so nothing may
  // be added in between.
  banner->setPosition(40, Layr::getY(Krefpt::Bottom, content->childAt(content->cchild() - 1)) + 20);
  content->addChild(banner);

  Ref<ImageX> elite = mkImage("features/party_favors_tray/icons/elite");
  // The two dividers share the width that the icon leaves. With a content of 1900 and an icon of
  // 300 each gets 800, and with the gaps of 40 the line runs from -40 to 1940, as far out on the
  // left as on the right.
  auto mkDivider = [&] { return mkImage("shared/ui/dialogs/standard/divider", (widthContent() - elite->width()) / 2); };
  Ref<ImageX> left = mkDivider(), right = mkDivider();
  Layr::listH(Krefpt::Left, -40, {left, 40, elite, 40, right}, content);
  Layr::centerY(heightContent() - dialogFoodStore_cpp::kHeightElite + elite->height() / 2, {left, elite, right});
}

void DialogFoodStore::onLoading() {
  m_tiles->removeChildren(true);
  // Serves both waiting and failure: the flag tells which, and command_load is handed along for
  // another try.
  m_tiles->addChild(mkLoading(this, m_mav->fLoadFailed(), {m_mav.get(), &MavFoodStore::command_load}, widthContent(),
                              heightContent()));
}

void DialogFoodStore::onMenu() {
  // The property is null until the menu has come; then the loading display stays.
  if (m_mav->rgdefForSale()) subscribeVector(m_mav->rgdefForSale(), {this, &DialogFoodStore::buildTiles}, true);
}

void DialogFoodStore::buildTiles() {
  using namespace dialogFoodStore_cpp;
  m_tiles->removeChildren(true);
  std::vector<Layp> rgregular, rgelite;
  for (DefItemShop* def : *m_mav->rgdefForSale()) {
    // An article of another type is logged and left out, and the rest of the menu still appears.
    if (!def->kitemtype->fFoodBox()) {
      Output::error(this, "Unknown type: ", def->kitemtype->dbvalue());
    } else {
      (def->fEliteOnlyCanBuy() ? rgelite : rgregular).push_back(make<SpriteFoodForSale>(this, m_mav, def));
    }
  }
  // Concerns the regular food only; an elite row can appear together with this message.
  if (rgregular.empty())
    m_tiles->addChild(KstyleGame::mkLabelEmpty(this, LS("qy.shop.empty"), widthContent(), heightContent()));
  // Centres the columns: three tiles in a content of 1900 start at (1900 - 1440) / 2 + 10 = 240.
  // An empty list is skipped, which also keeps a grid of zero columns from being laid out.
  auto addGrid = [&](const std::vector<Layp>& rgtile, int32_t ccolumn, double y, int32_t dyCell) {
    if (!rgtile.empty())
      Layr::gridH(int32_t(widthContent() - ccolumn * kWidthCell) / 2 + 10, int32_t(y), ccolumn, kWidthCell, dyCell,
                  rgtile, Krefpt::Left, Krefpt::Top, m_tiles);
  };
  // There is room for three rows. Fewer rows are spread over the height.
  int32_t crow = int32_t(rgregular.size() + 3) / 4, dyGap = std::max(0, 3 - crow) * kHeightCell / (crow + 1);
  // Five articles make (5 + 3) / 4 = 2 rows and a gap of 380 / 3 = 126, so the rows start at 346
  // and 852. Three rows or more have no gap.
  addGrid(rgregular, 4, 220 + dyGap, kHeightCell + dyGap);
  // The elite food stays in one row, however many there are, and reaches 40 below the content,
  // onto the dark band.
  addGrid(rgelite, int32_t(rgelite.size()), heightContent() + 40 - kHeightCell, kHeightCell);
}

void DialogFoodStore::showMascot(DisplayObject* mascot) {
  addChild(mascot);
  mkTweener(mascot, 250)->tweenFrom("x", mascot->x() - 200)->tweenFrom("alpha", 0)->start();
}

}  // namespace food_store
