/*
 * Swaps the view of the current room when the model changes it, and covers the area while the next
 * one is built. A change cancels the build under way, takes the old view away and shows the cover;
 * the finished view is scaled to the area, put on top, and replaces the cover. The model is then
 * told that the view is there. A timeout only lays a message box over this, and leaves the cover
 * and the build alone.
 */
#include "shell/views/ViewRoommgr.h"

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KbrannockShellStyleText.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "shell/mavs/MavRoommgr.h"

namespace shell {

ViewRoommgr::ViewRoommgr(Autocleaner* owner, MavRoommgr* mav, double width, double height, Cover cover)
    : ViewArea(owner, width, height), m_mav(mav), m_cover(cover) {
  if (cover == Cover::CasinoOnBackdrop) {
    // The outline sticks out by 14 on every side, so it is 28 wider and higher than the area.
    constexpr double kRim = 14;
    m_frame = mkSlice("shell_new/frames/room_outline", Slice9(32, 32, 32, 32), width + 2 * kRim, height + 2 * kRim);
    m_frame->setPosition(-kRim, -kRim);
    // It is laid over the room, and would otherwise take the touches along the rim.
    m_frame->setTouchable(false);
  }
  subscribe(mav, mav->prop_mavRoom, {this, &ViewRoommgr::onMavRoom}, true);
  subscribe(mav, mav->prop_stRoom, {this, &ViewRoommgr::onTitle});
  subscribe(mav, mav->prop_fLoadingTimeout, {this, &ViewRoommgr::onLoadingTimeout}, true);
}

void ViewRoommgr::onDispose() {
  // A build that finished later would call back into a disposed view.
  if (m_build) m_build->cancel();
  ViewArea::onDispose();
}

void ViewRoommgr::onMavRoom() {
  // Cancelled first, or the view of the room that was left could still arrive and be shown in
  // place of the new one.
  cancelAndClear(m_build);
  takeAway(m_viewRoom);
  if (m_frame) m_frame->removeFromParent();
  // If the room changes again during loading, the cover that is already up stays.
  if (!m_viewLoading) addCover();
  if (!m_mav->mavRoom()) return;
  Ref<Cancellable> build = m_mav->componentPlace()->buildView(this, m_mav->mavRoom(), {this, &ViewRoommgr::onRoomView});
  // Some places call back at once, and then there is nothing to cancel.
  if (!m_viewRoom) m_build = build;
}

void ViewRoommgr::addCover() {
  auto view = make<SpriteView>(this);
  addChild(m_viewLoading = view);
  if (m_cover == Cover::Football) {
    // Drawn twice: black, 4 to the right and down, then white on top, which makes a shadow.
    for (auto [color, offset] : {std::pair{0x000000, 4}, {0xFFFFFF, 0}}) {
      Ref<Label> label =
          view->mkLabel(LS("qy.brannock.loading"), KbrannockShellStyleText::H1->clone().color(color).finish());
      label->alignPivot();
      label->setPosition(int32_t(width() / 2) + offset, int32_t(height() / 2) + offset);
      view->addChild(label);
    }
    return;
  }
  if (m_cover == Cover::Casino) view->addChild(view->mkImage("shell_new/frames/backdrop", width(), height()));
  view->addChild(KstyleGame::mkSpinner(view, width(), height(), LS("qy.loading")));
  view->addChild(m_labelRoom =
                     view->mkLabel(m_mav->stRoom(), KstyleGame::Subheader->clone().centerX().finish(), width()));
  m_labelRoom->setY(height() / 2 - 280);
}

void ViewRoommgr::onTitle() {
  // The football cover has no such label. The label's reference also outlives its cover, so both
  // are tested.
  if (m_viewLoading && m_labelRoom) m_labelRoom->setSt(m_mav->stRoom());
}

void ViewRoommgr::onRoomView(DisplayObject* view) {
  m_build = nullptr;
  double widthView = view->width(), heightView = view->height();
  Assert::check(widthView > 0 && heightView > 0, "view does not have a valid width or height");
  // Each axis is scaled by itself: in an area of 1600 by 900, a view of 800 by 600 gets 2 and 1.5.
  // A size of zero is skipped, as it can't be divided by.
  if (widthView > 0) view->setScaleX(width() / widthView);
  if (heightView > 0) view->setScaleY(height() / heightView);
  addChild(m_viewRoom = view);
  if (m_frame) addChild(m_frame);
  // Taken away only now that the room lies above it, so the area is never empty in between.
  takeAway(m_viewLoading);
  m_mav->notifyViewCreated();
}

void ViewRoommgr::onLoadingTimeout() {
  // Also the way the box disappears when the timeout is over, and it prevents a second box.
  takeAway(m_messageboxTimeout);
  if (!m_mav->fLoadingTimeout()) return;
  auto messagebox =
      make<Messagebox>(this,
                       (m_cover == Cover::Football ? KbrannockShellStyleDialog::Standard : KstyleDialog::Standard)
                           ->clone()
                           .styleButtonClose(nullptr)
                           .finish(),
                       LS("qy.room.load_failed.title"), LS("qy.room.load_failed"), true);
  // In the lobby itself, trying again is the only choice.
  if (m_mav->roomCurrent()->defPlace != KplaceCorvella::defPlaceLobby())
    messagebox->addCancelButton(LS("qy.room.to_lobby"), true,
                                [] { BrannockLinkShell::instance().command_gotoLobby(); });
  messagebox->addConfirmButton(LS("qy.room.try_again"), true, {m_mav.get(), &MavRoommgr::command_tryAgain});
  messagebox->showModal(Kmodal::Shell);
  m_messageboxTimeout = messagebox;
}

}  // namespace shell
