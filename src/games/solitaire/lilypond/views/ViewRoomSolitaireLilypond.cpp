/*
 * Keeps the pond's picture in place and swaps what lies on it as the model changes. A new board
 * replaces the board's view, and a new screen replaces the popup, hiding the board's view for as
 * long as there is a popup. While the model waits for something, the popup takes no touches. Input
 * goes the other way, as commands to the model, whose properties then bring the handlers here into
 * action.
 */
#include "games/solitaire/lilypond/views/ViewRoomSolitaireLilypond.h"

#include "games/solitaire/lilypond/mavs/MavRoomLilypond.h"
#include "games/solitaire/lilypond/views/Popups.h"
#include "games/solitaire/lilypond/views/SpriteMain.h"
#include "platform/window/Input.h"
#include "services/tweening/Tweener.h"

namespace solitaire::lilypond {

ViewRoomSolitaireLilypond::ViewRoomSolitaireLilypond(Autocleaner* owner, MavRoomLilypond* mav)
    : ViewRoom(owner), m_mav(mav), m_assets(make<LilypondAssetManager>(this)) {
  addChild(mkImage(m_assets->tx("pond_bg")));
  subscribe(mav, mav->prop_board, {this, &ViewRoomSolitaireLilypond::onBoard});
  subscribe(mav, mav->prop_screen, {this, &ViewRoomSolitaireLilypond::onScreen}, true);
  subscribe(mav, mav->prop_fWaiting, {this, &ViewRoomSolitaireLilypond::onWaiting});
  onKeyPressed({this, &ViewRoomSolitaireLilypond::onKey});
}

void ViewRoomSolitaireLilypond::onBoard() {
  // The old view goes first, even if there is no new board, so no view outlives its board on the
  // screen.
  takeAway(m_spriteMain);
  if (m_mav->board()) addChild(m_spriteMain = make<SpriteMain>(this, m_mav, m_assets));
}

void ViewRoomSolitaireLilypond::onScreen() {
  takeAway(m_popup);
  m_popup = mkPopup();
  // On the Board screen mkPopup returns null, which makes the board's view visible again.
  if (m_spriteMain) m_spriteMain->setVisible(!m_popup);
  if (!m_popup) return;
  addChild(m_popup);
  mkTweener(m_popup, 300)->tweenFrom("alpha", 0)->start();
}

Ref<DisplayObject> ViewRoomSolitaireLilypond::mkPopup() {
  using enum MavRoomLilypond::Screen;
  switch (m_mav->screen()) {
    case Lobby:
      return make<SpritePopupLobby>(this, m_mav, m_assets);
    case Map:
      return make<SpritePopupMap>(this, m_mav, m_assets);
    case Offer:
      return make<SpritePopupBuyPowerups>(this, m_mav, m_assets);
    case Rules:
      return make<SpritePopupRules>(this, m_mav, m_assets);
    case Result:
      return make<SpritePopupGameOver>(this, m_mav, m_assets);
    case Board:
      // The board has its own view, made in onBoard, so it needs no popup.
      break;
  }
  return nullptr;
}

void ViewRoomSolitaireLilypond::onWaiting() {
  if (m_popup) m_popup->setTouchable(!m_mav->fWaiting());
}

// Space draws a card, or closes the rules.
void ViewRoomSolitaireLilypond::onKey(int code) {
  using enum MavRoomLilypond::Screen;
  if (code != platform::key::Space) return;
  if (m_mav->screen() == Rules) m_mav->command_hideRules();
  if (m_mav->screen() == Board) m_mav->board()->command_turnCard();
}

}  // namespace solitaire::lilypond
