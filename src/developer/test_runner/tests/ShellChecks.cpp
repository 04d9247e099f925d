/*
 * Checks the camera and the account settings by calling the commands of their Mavs and then
 * looking at the state these leave behind. Where a command opens something, the check first waits
 * for the field that holds it. Only then does it use or close what was opened.
 */
#include "developer/test_runner/tests/CommonSteps.h"
#include "developer/test_runner/tests/HelperAutotest.h"
#include "shell/account_center/mavs/MavAccountCenter.h"

namespace developer {

namespace shellChecks_cpp {

constexpr int32_t cphotoInAlbum = 20;

// Looks at all four tabs after the change, so it finds both a wanted tab that wasn't selected and
// an old one that stayed selected. It doesn't wait, so command_select must take effect before it
// returns.
void selectTab(MavAccountCenter* mav, const Ref<MavTab>& mavTab) {
  mavTab->command_select();
  for (MavTab* other : {mav->mavTabAccountSettings.get(), mav->mavTabSharingSettings.get(),
                        mav->mavTabGameSettings.get(), mav->mavTabEmailSettings.get()}) {
    Autotest::require(other->fSelected() == (other == mavTab), "After a change of tabs, ", other->nameUI().toString(),
                      other->fSelected() ? " is still selected" : " isn't selected");
  }
}

}  // namespace shellChecks_cpp

Steps AutotestScreenShot(Autotest& test) {
  test.mavShell->command_openCamera();
  co_await test.waitField(test.mavShell, "mavCamera");
  // Bound only after the wait, because mavCamera() has no camera to offer before it is open.
  Callback<void()> functionShutter{held(test.mavShell->mavCamera()).get(), &MavCamera::command_takePhoto};
  co_await takePhoto(test, functionShutter);
  test.require(!test.mavShell->mavCamera(), "The camera has stayed open");
}

Steps AutotestTakeMaxPhotos(Autotest& test) {
  for (int32_t i = 0; i < shellChecks_cpp::cphotoInAlbum; ++i) co_await takePhoto(test);
}

Steps AutotestSettingNavigation(Autotest& test) {
  using M = MavAccountCenter;
  struct Form {
    const char* fieldname;
    void (M::*open)();
    void (M::*close)();
  };
  // Each row ties a field's name, which waitField looks for, to the commands that open and close
  // its form.
  static constexpr Form kForms[] = {
      {"mavChangeName", &M::command_changeName, &M::command_changeNameClose},
      {"mavChangeIcon", &M::command_changeIcon, &M::command_changeIconClose},
      {"mavUpdateEmail", &M::command_updateEmail, &M::command_updateEmailClose},
      {"mavChangePassword", &M::command_changePassword, &M::command_changePasswordClose},
      {"mavCouponCode", &M::command_referralCode, &M::command_referralCodeClose},
  };

  co_await openDialog(test, Kcomponent::AccountCenter, {test.mavShell, &MavShell::command_openAccountCenter});
  // Held by reference, so that fDisposed can still be asked after the dialog has closed.
  Ref<M> mav = mavOf<M>(test, Kcomponent::AccountCenter);
  std::vector<Callback<void()>> rgselect;
  for (auto tab :
       {&M::mavTabAccountSettings, &M::mavTabEmailSettings, &M::mavTabGameSettings, &M::mavTabSharingSettings}) {
    rgselect.push_back({mav.get(), &shellChecks_cpp::selectTab, mav.get()->*tab});
  }
  co_await test.executeFunctionVector(rgselect);
  for (const Form& form : kForms) {
    (held(mav).get()->*form.open)();
    co_await test.waitField(mav, form.fieldname);
    (mav.get()->*form.close)();
  }
  test.mavShell->command_closeAccountCenter();
  test.require(mav->fDisposed(), "The settings have stayed open");
}

}  // namespace developer
