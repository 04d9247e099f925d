/*
 * Steps that several checks share: opening a dialog, entering a room and taking a photo. Each one
 * acts first and then waits with until() or waitField() for the result to show, so a result that
 * doesn't come ends the check with a timeout. What is on the screen is found by searching the
 * stage's tree.
 */
#include "developer/test_runner/tests/CommonSteps.h"

#include <algorithm>
#include <span>

#include "display/dialogs/Dialog.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "rooms/snapshots/Snapimage.h"
#include "shell/camera/ViewPhotoCapture.h"
#include "shell/mavs/MavRoommgr.h"

namespace developer {

namespace commonSteps_cpp {

// Goes depth first, a parent before its children. A disposed view is left out, but its children
// are still searched.
template <class View>
void collect(DisplayObject* dob, std::vector<Ref<View>>& rgview) {
  if (auto* view = dynamic_cast<View*>(dob); view && !view->fDisposed()) rgview.push_back(view);
  Container* container = dob->asContainer();
  for (int i = 0; container && i < container->cchild(); ++i) collect(container->childAt(i), rgview);
}

template <class View>
std::vector<Ref<View>> onStage() {
  std::vector<Ref<View>> rgview;
  collect(SpriteGlazeRoot::instance()->stage(), rgview);
  return rgview;
}

// Blank means that no two successive pixels differ. A picture without pixels counts as blank too.
bool fBlank(const platform::Picture& picture) {
  std::span pixels(picture.pixels(), std::size_t(picture.width() * picture.height()));
  return std::ranges::adjacent_find(pixels, std::not_equal_to()) == pixels.end();
}

}  // namespace commonSteps_cpp

Steps openDialog(Autotest& test, const Kcomponent* kcomponent, Callback<void()> functionOpen) {
  using commonSteps_cpp::onStage;
  // Taken before the dialog is opened, so that one already on the stage isn't mistaken for the new
  // one. The references also keep a new dialog from reusing an old one's address.
  const std::vector<Ref<Dialog>> rgdialogBefore = onStage<Dialog>();
  auto fNew = [&](const Ref<Dialog>& dialog) { return !std::ranges::count(rgdialogBefore, dialog); };
  functionOpen();
  co_await test.waitField(test.mavShell->getMavComponent(kcomponent), "mav");
  co_await test.until(text("the dialog of ", kcomponent->name()),
                      [&] { return std::ranges::any_of(onStage<Dialog>(), fNew); });
}

Steps enterRoom(Autotest& test, const DefPlace* defPlace, const DefGame* defGame, int32_t useridOwner) {
  MavRoommgr* mavRoommgr = test.mavShell->mavRoommgr();
  auto fThere = [&] {
    const Room* room = mavRoommgr->roomCurrent();
    return room->defPlace == defPlace && room->defGame == defGame && room->useridOwner == useridOwner;
  };
  // A player who is already there isn't moved, but the steps below still wait for the room to be
  // shown.
  if (!fThere()) {
    Ref<Gameconfig> gameconfig = defGame ? defGame->buildGameconfigDefault() : nullptr;
    PlaceController::instance()->dontAskToLeave();
    PlaceController::switchPlace(defPlace, defGame, gameconfig, useridOwner);
  }
  std::string stRoom = defGame ? defGame->toString() : defPlace->toString();
  co_await test.until(text("the room of ", stRoom), [&] { return fThere() && mavRoommgr->fRoomShown(); });
  co_await test.pause();
}

Steps takePhoto(Autotest& test, Callback<void()> functionShutter) {
  using namespace commonSteps_cpp;
  MvectorSnapimage* rgsnapimage = Snapimage::rgsnapimage();
  // With 4 snapshots before, the wait is for a length of 5, and the new one is at index 4.
  int32_t csnapimage = rgsnapimage->length();
  functionShutter ? functionShutter() : test.mavShell->takePhotoOfRoom(0, 0, 1);
  co_await test.until("the snapshot",
                      [&] { return rgsnapimage->length() == csnapimage + 1 && onStage<ViewPhotoCapture>().empty(); });
  const Snapimage* snapimage = rgsnapimage->getAt(csnapimage);
  test.require(snapimage->placeid == PlaceController::instance()->defPlaceCurrent()->placeid,
               "The snapshot names another place");
  test.require(!fBlank(snapimage->bitmapdata()), "The snapshot is blank");
}

}  // namespace developer
