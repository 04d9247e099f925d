/*
 * Lays the states of a page over its content: a text while it loads, a failure with a way to
 * retry, and a notice for errors. The model's properties drive this. A subclass hands the function
 * that builds its content to whenInitialized(), and onInitialized() runs it once the model is
 * there and hasn't failed. The avatar view is separate, and its buttons act directly on the
 * avatar.
 */
#include "features/profile/shared/ViewProfilePage.h"

#include "app/model_view/bindDialog.h"
#include "avatar/views/SpriteAvatarDynamic.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/StyleButton.h"
#include "display/layout/Put.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"
#include "features/profile/shared/Widgets.h"

namespace profile {

ViewProfilePage::ViewProfilePage(Autocleaner* owner, MavProfilePage* mav, double width, double height,
                                 double xCenterLoading, double yCenterLoading)
    : ViewArea(owner, width, height), m_mavPage(mav) {
  if (!mav->fInitialized()) {
    // Each coordinate falls back by itself: with a width of 600, an x of -1 becomes 300, while a y
    // of 200 is kept.
    Point center{xCenterLoading < 0 ? width / 2 : xCenterLoading, yCenterLoading < 0 ? height / 2 : yCenterLoading};
    m_labelLoading = addCentered(this, LS("qy.loading"), Rect{center.x, center.y, 0, 0}.grown(400, 50));
  }
  subscribe(mav, mav->prop_fInitialized, {this, &ViewProfilePage::onInitialized});
  subscribe(mav, mav->prop_fLoadFailed, {this, &ViewProfilePage::onLoadFailed});
  // The failure is shown on the next frame, when the subclass has added its content, which it replaces.
  if (mav->fLoadFailed()) after(this, 1, {this, &ViewProfilePage::onLoadFailed});
  bindNotice(this, mav, mav->prop_stError, mav->stError(), LS("qy.profile.oops"),
             {mav, &MavProfilePage::command_clearError});
}

void ViewProfilePage::whenInitialized(const Callback<void()>& function) {
  // The function is stored even if the model is ready, because onInitialized() takes it from the
  // member in both cases.
  m_functionInitialized = function;
  if (m_mavPage->fInitialized()) onInitialized();
}

void ViewProfilePage::onInitialized() {
  takeAway(m_labelLoading);
  // The member is emptied before the call, so the content can't be built twice. After a failed
  // load the function stays stored.
  if (!m_mavPage->fLoadFailed()) std::exchange(m_functionInitialized, nullptr)();
}

void ViewProfilePage::onLoadFailed() {
  // The children are hidden before the failure is added, or it would be hidden with them. They
  // aren't removed.
  for (int ichild = 0; ichild < cchild(); ++ichild) childAt(ichild)->setVisible(false);
  Put::at(this, mkFailure(this, {m_mavPage.get(), &MavProfilePage::command_retry}), {width() / 2, height() / 2});
}

ViewRotatableAvatar::ViewRotatableAvatar(Autocleaner* owner, Player* player, double width, double height,
                                         double scaleAvatar)
    : ViewArea(owner, width, height) {
  Put::at(this, mkImage("profile/frames/character_editor_bg", width, height), {0, 0})->setTouchable(false);
  m_avatar = Put::at(this, make<SpriteAvatarDynamic>(this, player, scaleAvatar), {width / 2, height - 100});
  m_avatar->setTouchable(false);

  for (bool fRight : {false, true}) {
    // The right button is the mirrored texture and turns by -1, the left one turns by 1. Both keep
    // 20 from the edges: in a width of 400, a button 60 wide is put at 20 on the left and at 320
    // on the right.
    Ref<Button> button = mkButton(buildTextured("profile/buttons/rotate/").fFlipHorizontal(fRight).finish(), nullptr,
                                  -1, -1, {m_avatar.get(), &Avatarmgr::turn, fRight ? -1 : 1});
    Put::at(this, button, {fRight ? width - 20 - button->width() : 20, height - 20 - button->height()});
  }
}

}  // namespace profile
