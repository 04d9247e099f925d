/*
 * Builds a seat from pieces that the constructor makes once and that are afterwards shown, hidden
 * or given new values; the result's stamp is the exception, as setResult() makes a new one for
 * each result. Stamp and winnings plate share one popup, so one visibility switch covers both. The
 * spotlight works apart from the seat: highlight() puts its two beams into the avatar's own layer,
 * around the avatar, and hide() takes them out again.
 */
#include "games/blackjack/views/game/PlayerInterface.h"

#include "display/layout/Layr.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/tables/NamePlate.h"
#include "games/blackjack/controllers/BlackjackAssets.h"
#include "games/blackjack/model/BlackjackLayout.h"
#include "games/blackjack/views/game/BlackjackTFHelper.h"
#include "platform/glaze/BlendMode.h"
#include "platform/glaze/Filter.h"
#include "services/localization/Klocale.h"
#include "services/tweening/Tweener.h"

namespace blackjack::classic {

namespace playerInterface_cpp {

constexpr const char* kCoin = "shared/icons/coin_medium";
constexpr Rect kRectPlate{0, 0, 400, 130};

// A stamp's word. In English stamps are pictures, and in other languages glowing texts.
struct Word {
  std::string_view stStamp, stkey;
  uint32_t color;
};
// Also the list of valid stamps: mkStamp() returns null for a word that isn't here, and
// setResult() then hides the popup.
constexpr Word kWords[] = {{PlayerInterface::RESULT_LOSE, "qy.blackjack.lost", 0xE41000},
                           {PlayerInterface::RESULT_PUSH, "qy.blackjack.push", 0x787E94},
                           {PlayerInterface::RESULT_WIN, "qy.blackjack.win", 0x11B449}};

}  // namespace playerInterface_cpp

using Layout = BlackjackLayout;

PlayerInterface::PlayerInterface(Autocleaner* owner, int32_t position) : SpriteView(owner), position(position) {
  using namespace playerInterface_cpp;
  // The position is used as an index without a check, so it has to be one that Layout::PLAYER has.
  setPosition(Layout::PLAYER[position].x, Layout::PLAYER[position].y);
  addChild(floatingPlayerName = make<NamePlate>(this, position == 0, kRectPlate.width, kRectPlate.height));
  // PLAYER_TIMER is the middle of the plate, while the position is its corner: half of 400 by 130
  // puts the corner 200 to the left and 65 above.
  floatingPlayerName->setPosition(Layout::PLAYER_TIMER.x - kRectPlate.width / 2,
                                  Layout::PLAYER_TIMER.y - kRectPlate.height / 2);
  addChild(imgChip = mkImage(kCoin));
  Layout::PLAYER_BET_COIN.build(imgChip);
  addChild(labelCurrentBet = mkLabelNumber(0, BlackjackTFHelper::MED_NUM_WHITE, kRectPlate.width, kRectPlate.height));
  Layout::PLAYER_BET_TEXT.build(labelCurrentBet);
  showBet(false);
  for (Ref<DisplayObject>& chip : imgChipsFlying) {
    addChild(chip = mkImage(kCoin));
    Layout::PLAYER_MONEY_PILE.build(chip);
    chip->setVisible(false);
  }
  // Added after the bet and the chips, so that cards are drawn over them. The popup follows last
  // and covers the cards.
  addChild(spriteCardHolder);
  Layout::HAND_CARD_HOLDER.build(spriteCardHolder, false);
  spriteCardHolder->setTouchable(false);
  addResultPopup();
}

void PlayerInterface::addResultPopup() {
  Ref<ImageX> ground = mkImage(BlackjackAssets::txShared("frames/winnings_bg"));
  Ref<ImageX> coin = mkImage(playerInterface_cpp::kCoin);
  m_labelWinnings =
      mkLabelNumber(0, StyleText::build().size(50).centerY().finish(), 0.8 * ground->width(), ground->height());
  m_labelWinnings->setX(coin->width());
  Layr::centerY(ground->height() / 2, {ground, coin, m_labelWinnings}, m_plate);
  m_plate->setPivotX(ground->width() / 2);
  m_plate->setPivotY(ground->height() / 2);
  Layout::PLAYER_WINNINGS.build(m_plate, false);

  m_popup->addChild(m_plate);
  // The pivot follows from the plate's place and height: at y 100 with a ground 60 high it is 130.
  // Changing either also moves the stamp, which shares the popup.
  m_popup->setPivotY(Layout::PLAYER_WINNINGS.y + ground->height() / 2);
  Layout::RESULT_STAMP.build(m_popup, false);
  m_popup->setTouchable(false);
  m_popup->setVisible(false);
  addChild(m_popup);
}

void PlayerInterface::showBet(bool fShow) {
  imgChip->setVisible(fShow);
  labelCurrentBet->setVisible(fShow);
}

// Shows the result's stamp, which shrinks into its place while it fades in.
void PlayerInterface::setResult(std::string_view stStamp, int32_t winnings) {
  takeAway(m_stamp);
  m_stamp = mkStamp(stStamp);
  m_popup->setVisible(bool(m_stamp));
  // Without a stamp the popup is hidden already, and the plate and its number can keep their old
  // values.
  if (!m_stamp) return;
  // A result without winnings, such as a push with 0, shows the stamp alone.
  m_plate->setVisible(winnings != 0);
  m_labelWinnings->setValue(winnings);
  m_stamp->alignPivot();
  m_popup->addChild(m_stamp);
  // The stamp has reached its size at 300, while the fade goes on until 750.
  mkTweener(m_stamp, 300)->tweenFromTo("scaleX", 4, 1)->tweenFromTo("scaleY", 4, 1)->start();
  mkTweener(m_stamp, 750)->tweenFromTo("alpha", 0, 1)->start();
}

Ref<DisplayObject> PlayerInterface::mkStamp(std::string_view stStamp) {
  for (const playerInterface_cpp::Word& word : playerInterface_cpp::kWords) {
    if (word.stStamp != stStamp) continue;
    // The stamp's word is also the picture's name, so a new word needs a texture under "icons/" as
    // well as a row in kWords.
    if (Klocale::current() == Klocale::English) return mkImage(BlackjackAssets::txShared(text("icons/", stStamp)));
    Ref<Label> label = mkLabel(LS(word.stkey), BlackjackTFHelper::HELP_DIALOG->clone().size(80).finish());
    label->setFilter(mkFilter(glaze::Filter::glow(word.color, 5, 25)));
    return label;
  }
  return nullptr;
}

Spotlight::Spotlight(Autocleaner* owner) : SpriteView(owner) {
  // The pivot is at the middle of the upper edge, so giving a beam the avatar's x centers it on
  // the avatar.
  for (Ref<DisplayObject>* light : {&m_lightBack, &m_lightFront}) {
    *light = mkImage(BlackjackAssets::txShared("frames/player_turn_light"));
    (*light)->alignPivot(0.5, 0);
    (*light)->setTouchable(false);
  }
  using Factor = glaze::BlendMode::Factor;
  m_lightBack->setAlpha(0.5);
  m_lightFront->setAlpha(0.3);
  m_lightFront->setBlendMode(
      glaze::BlendMode::registerMode("overlay", Factor::DestinationColor, Factor::DestinationAlpha));
}

void Spotlight::highlight(DisplayObject* target) {
  // A target that is null or has no parent leaves the beams where they are, because hide() isn't
  // reached.
  Container* layer = target ? target->parent() : nullptr;
  if (!layer) return;
  // The beams have to leave the layer before indexOf() is asked, or their removal would shift the
  // indices.
  hide();
  m_lightBack->setX(target->x());
  m_lightFront->setX(target->x());
  // With the target at index 3, the front beam goes in at 4. The back beam then takes 3 and pushes
  // the target to 4 and the front beam to 5.
  layer->addChildAt(m_lightFront, layer->indexOf(target) + 1);
  layer->addChildAt(m_lightBack, layer->indexOf(target));
}

void Spotlight::hide() {
  m_lightBack->removeFromParent();
  m_lightFront->removeFromParent();
}

}  // namespace blackjack::classic
