/*
 * Clips the room, fades the table in and turns keys into commands. The first game starts only when
 * the fade is complete, so the table's views exist and can be seen before the first step comes.
 * Keys go to the mav, except the space bar, whose meaning depends on what the table shows.
 */
#include "games/videopoker/views/ViewRoomVideoPoker.h"

#include "games/videopoker/views/ViewVideoPoker.h"
#include "platform/window/Input.h"
#include "services/tweening/Tweener.h"

namespace videopoker {

ViewRoomVideoPoker::ViewRoomVideoPoker(Autocleaner* owner, MavRoomVideoPoker* mav) : ViewRoom(owner), m_mav(mav) {
  setClipRect(Rect{0, 0, widthRoom, heightRoom});
  addChild(m_table = make<ViewVideoPoker>(this, mav, make<SoundVideoPoker>(this, mav->game).get()));
  m_table->setAlpha(0);
  addButtonGameBack(this, {mav, &MavRoomVideoPoker::command_back});
  onKeyPressed({this, &ViewRoomVideoPoker::onKey});
  onNotice(Notice::AddedToStage, {this, &ViewRoomVideoPoker::onShown});
}

ViewRoomVideoPoker::~ViewRoomVideoPoker() = default;

void ViewRoomVideoPoker::onShown() {
  // Being added to the stage again must not start a second first game.
  offNotice(Notice::AddedToStage, {this, &ViewRoomVideoPoker::onShown});
  mkTweener(m_table, 1000, &EasingSine::easeIn)
      ->tweenTo("alpha", 1)
      ->setComplete({m_mav.get(), &MavRoomVideoPoker::firstGame})
      ->start();
}

void ViewRoomVideoPoker::onKey(int code) {
  // The keys count from 1 and the cards from 0, so '3' toggles card 2.
  bool fHold = code >= '1' && code < '1' + VideoPokerHand::kCards && !m_table->fPayTableOpen();
  if (fHold) m_mav->toggleHold(code - '1');
  if (code == platform::key::Up) m_mav->changeBet(1);
  if (code == platform::key::Down) m_mav->changeBet(-1);
  if (code == platform::key::Space) m_table->pressSpace();
}

}  // namespace videopoker
