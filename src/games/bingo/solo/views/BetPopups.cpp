#include "games/bingo/solo/views/BetPopups.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "display/rigbone/SpriteArmature.h"
#include "gamekit/effects/LabelWinnings.h"
#include "platform/glaze/Shapes.h"
#include "platform/window/Input.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace bingo::solo {
namespace betPopups_cpp {

constexpr Point kSizeBet{420, 270};
constexpr uint32_t kColorCards = 0x442606, kColorCardsSelected = 0x41DA46;
constexpr Rect kRcPlay{-360, -130, 720, 260}, kRcCaptionBet{-292, 27, 200, 80},
    kRcClose{kRcPanel.x + kRcPanel.width - 100, kRcPanel.y - 30, 130, 130};
// The strip is the closed board. The header looks as if it rose from its upper edge.
constexpr Rect kRcStrip{0, 608, 2880, 388}, kRcHeader{690, 180, 1500, 208};

}  // namespace betPopups_cpp

void addPanel(SpriteBingo* popup, const std::string& nameGround, const FString& stTitle) {
  popup->addPicture("bg_generic", BingoConstants::kStage)->setTouchable(true);
  popup->addPictureAt("logo", {kRcPanel.center().x, 250});
  popup->addPicture(nameGround, kRcPanel);
  popup->addText(stTitle, {kRcPanel.x, kRcPanel.y + 45, kRcPanel.width, 150}, {116, kColorGold});
}

SpritePopupBetAbstract::SpritePopupBetAbstract(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide)
    : SpritePopup(parent, false, fnOnHide), Solo(solo) {
  m_mav->purchaseEnded.add({this, &SpritePopupBetAbstract::onPurchaseEnded});
}

SpritePopupBetAbstract::~SpritePopupBetAbstract() = default;

void SpritePopupBetAbstract::addBetButtons(Point at, int32_t ccolumn, Point step) {
  using namespace betPopups_cpp;
  Ref<StyleButton> style = styleOfKey("button_bet", {1}, "button_bet_select");
  for (int32_t i = 0; int32_t coinBet : kBetSizes) {
    Ref<SpriteBingo> bet = addPart({at.x + i % ccolumn * step.x, at.y + i / ccolumn * step.y});
    m_rgspBet.push_back(bet);
    m_rgbuttonChoose.push_back(bet->addButton(style, {}, {0, 0, kSizeBet.x, kSizeBet.y},
                                              {this, &SpritePopupBetAbstract::onChoosePress, coinBet}));
    bet->addText(FS(HelperNumber::format(coinBet)), {0, 45, kSizeBet.x, 105}, {82});
    m_rglabelCards.push_back(bet->addText(LS("qy.bingosolo.hundredcards"), {0, 145, kSizeBet.x, 75}, {52}));
    ++i;
  }
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_coinBalance,
            {this, &SpritePopupBetAbstract::fadeWhatIsTooDear}, true);
}

// They can be chosen all the same: who presses Play then is offered coins.
void SpritePopupBetAbstract::fadeWhatIsTooDear() {
  for (std::size_t i = 0; i < m_rgspBet.size(); ++i)
    m_rgspBet[i]->setAlpha(kBetSizes[i] <= Pcache::playerMe()->coinBalance() ? 1 : 0.45);
}

void SpritePopupBetAbstract::addPlayButton(const FString& stTitle, Point middle) {
  using namespace betPopups_cpp;
  m_play = addPart(middle);
  m_play->addKey("button_play_again", kRcPlay, {this, &SpritePopupBetAbstract::onPlayPress});
  m_play->addText(stTitle, {kRcPlay.x, kRcPlay.y + 25, kRcPlay.width, kRcPlay.height * 0.55}, {112});
  m_labelBet = m_play->addText(LS("qy.bingosolo.bet"), kRcCaptionBet, {60, 0xFFFFFF, Kalign::Right});
  m_labelcoinBet = make<gamekit::LabelWinnings>(this, txman(), styleOf({60}), Rect{-180, 27, 460, 80},
                                                gamekit::LabelWinnings::txnameCoin(60), 60);
  m_labelcoinBet->setTouchable(false);
  m_play->addChild(m_labelcoinBet);
  m_sparmatureLoader = addArmature("skeleton_loader", "armature_loader", middle);
  m_sparmatureLoader->setScale(0.4);
}

void SpritePopupBetAbstract::show() {
  select(MavRoomBingoSolo::coinBetTotal);
  showPurchasing(false);
  SpritePopup::show();
}

void SpritePopupBetAbstract::select(int32_t coinBet) {
  using namespace betPopups_cpp;
  m_labelcoinBet->setValue(m_coinBet = coinBet);
  m_labelBet->setX(m_labelcoinBet->x() - 20 - kRcCaptionBet.width);
  for (std::size_t i = 0; i < m_rgbuttonChoose.size(); ++i) {
    bool fSelected = kBetSizes[i] == coinBet;
    m_rgbuttonChoose[i]->setEnabled(!fSelected);
    m_rglabelCards[i]->setStyleText(styleOf({58, fSelected ? kColorCardsSelected : kColorCards}));
  }
}

void SpritePopupBetAbstract::onChoosePress(int32_t coinBet) {
  if (m_fPurchasing) return;
  play(m_sounds->BetAmount);
  select(coinBet);
}

void SpritePopupBetAbstract::onKey(int code) {
  if (!fShown()) return;
  int32_t step = (code == platform::key::Right) - (code == platform::key::Left);
  std::size_t ibet = std::ranges::find(kBetSizes, m_coinBet) - kBetSizes.begin() + step;
  if (step && ibet < m_rgbuttonChoose.size()) onChoosePress(kBetSizes[ibet]);
}

void SpritePopupBetAbstract::onPlayPress() {
  if (m_fPurchasing) return;
  play(m_sounds->PlayButton);
  if (m_mav->buyCards(m_coinBet)) showPurchasing(true);
}

void SpritePopupBetAbstract::showPurchasing(bool fPurchasing) {
  m_fPurchasing = fPurchasing;
  fadeTo(m_play, m_play->alpha(), fPurchasing ? 0 : 1);
  m_sparmatureLoader->setVisible(fPurchasing);
  fPurchasing ? m_sparmatureLoader->playLoop("on") : m_sparmatureLoader->stop();
}

void SpritePopupBetAbstract::onPurchaseEnded(bool fBought) {
  if (!m_fPurchasing) return;
  if (!fBought) return showPurchasing(false);
  m_fPurchasing = false;
  m_sparmatureLoader->stop();
  m_sparmatureLoader->setVisible(false);
  hide();
}

SpritePopupChooseBet::SpritePopupChooseBet(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide)
    : SpritePopupBetAbstract(parent, solo, fnOnHide) {
  using namespace betPopups_cpp;
  Ref<SpriteBingo> strip = addPart({kRcStrip.x, kRcStrip.y});
  strip->setClipRect(Rect{0, 0, kRcStrip.width, kRcStrip.height});
  m_spHeader = strip->addPart({0, kRcHeader.height});
  m_spHeader->addPicture("choose_bet_header", kRcHeader);
  m_spHeader->addText(LS("qy.bingosolo.choosebet"), kRcHeader, {124, kColorGold});
  for (int32_t i = 0; i < DIMENSION; ++i) {
    Point at{800. + i * 320, 520. + (i % 2) * 50};
    addPictureAt(text("ball_bg_", "bingo"[i]), at);
    addText(FS(text("BINGO"[i])), {at.x - 100, at.y - 100, 200, 200}, {160, kColorInk});
  }
  addText(LS("qy.bingosolo.placeyourbet"), {0, 1110, 2880, 120}, {80});
  addBetButtons({80, 1310}, 6, {460, 0});
  addPlayButton(LS("qy.bingosolo.play"), {1440, 1860});
}

void SpritePopupChooseBet::show() {
  select(kBetSizes[0]);
  SpritePopupBetAbstract::showPurchasing(false);
  SpritePopup::show();
  after(this, 1000, {this, &SpritePopupChooseBet::slideHeader, true});
}

void SpritePopupChooseBet::showPurchasing(bool fPurchasing) {
  slideHeader(!fPurchasing);
  SpritePopupBetAbstract::showPurchasing(fPurchasing);
}

void SpritePopupChooseBet::slideHeader(bool fUp) {
  if (!fShown()) return;
  moveTo(m_spHeader, {0, fUp ? 0 : betPopups_cpp::kRcHeader.height});
  play(fUp ? m_sounds->BetBoardUp : m_sounds->BetBoardDown);
}

SpritePopupChangeBet::SpritePopupChangeBet(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide)
    : SpritePopupBetAbstract(parent, solo, fnOnHide) {
  addPanel(this, "dialog_bg", LS("qy.bingosolo.changebet"));
  addBetButtons({690, 790}, 3, {540, 350});
  addPlayButton(LS("qy.bingosolo.play"), {1440, 1700});
  m_btnX = addKey("button_x", betPopups_cpp::kRcClose, {this, &SpritePopup::hideNoCallback});
  m_btnX->setName(ViewRoom::nameClose);
}

void SpritePopupChangeBet::showPurchasing(bool fPurchasing) {
  m_btnX->setEnabled(!fPurchasing);
  SpritePopupBetAbstract::showPurchasing(fPurchasing);
}

SpritePopupRules::SpritePopupRules(SpriteBingo* parent, const Solo& solo, const Done& fnOnHide)
    : SpritePopup(parent, false, fnOnHide), Solo(solo) {
  addPanel(this, "dialog_bg", LS("qy.bingosolo.rules"));
  addText(LS("qy.bingosolo.completerules"), {580, 740, 1720, 1100},
          {66, 0xFFFFFF, Kalign::Left, Kalign::Top, Ktypeface::CalibriRegular});
  addKey("button_change_bet", {1180, kRcPanel.bottom() - 90, 520, 140}, {this, &SpritePopupRules::onOk},
         LS("qy.bingosolo.ok"), {72});
  addKey("button_x", betPopups_cpp::kRcClose, {this, &SpritePopup::hide})->setName(ViewRoom::nameClose);
}

void SpritePopupRules::onOk() {
  play(m_sounds->PlayButton);
  hide();
}

}  // namespace bingo::solo
