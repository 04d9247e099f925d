#pragma once

#include "app/model_view/MavSelectable.h"
#include "app/odds/KoddsDisplay.h"
#include "server/server_objects/player_interface/Kemailnotify.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/localization/Klocale.h"
#include "shell/account_center/mavs/MavAccountChanges.h"

namespace core {
class DelayerGroup;
}

namespace shell {

// Whether friends see the player online.
class Konline : public TableRow<Konline>, public HasNameUI {
 public:
  static const Konline Yes, No;
  FString nameUI() const override { return LS(valueBase()); }

 private:
  using TableRow::TableRow;
};

// A kind of e-mail. It is selected if the player wants it.
class MavKemailnotify : public MavSelectable {
 public:
  MavKemailnotify(Autocleaner* autocleanerParent, const Kemailnotify* kemailnotify)
      : MavSelectable(autocleanerParent), kemailnotify(kemailnotify) {}
  const Kemailnotify* const kemailnotify;
};

// The player's settings while they are being edited. They are saved together when the dialog is closed. Changes that
// have a dialog of their own are saved by that.
class MavAccountCenter : public Mav {
 public:
  explicit MavAccountCenter(Autocleaner* autocleanerParent);

  const Ref<PlayerMe> player;
  const Ref<MavTab> mavTabAccountSettings, mavTabSharingSettings, mavTabGameSettings, mavTabEmailSettings;
  const std::vector<Ref<MavKemailnotify>>& rgmavKemailnotify() const { return m_rgmavKemailnotify; }

  PROPERTY_RW(const Kaccess*, kaccessProfile)
  PROPERTY_RW(const Kaccess*, kaccessCondo)
  PROPERTY_RW(const Kaccess*, kaccessInstantFriend)
  PROPERTY_RW(const Konline*, konlineFriends)
  PROPERTY_RW(const Klocale*, klocale)
  PROPERTY_RW(const KoddsDisplay*, koddsDisplay)
  PROPERTY_RW(bool, fAutoEquipFood)
  PROPERTY_RW(bool, fAutoSpinSlotMachine)
  // Whether the warning before a highest bet is hidden.
  PROPERTY_RW(bool, fMaxBetWarning)
  PROPERTY_RW(bool, fPublishBigSlotWins)

  COMMAND(command_changeSettings)
  // Fire when a save has ended. One that takes more than ten seconds has failed.
  const Trig trig_saveSuccessful = trigNext(), trig_saveFailed = trigNext();
  PROPERTY(bool, fSaveInProgress)

  // The models of the small dialogs. Each is there while its dialog is open.
  PROPERTY(Ref<MavUpdateEmail>, mavUpdateEmail)
  COMMAND(command_updateEmail)
  COMMAND(command_updateEmailClose)
  PROPERTY(Ref<MavChangePassword>, mavChangePassword)
  COMMAND(command_changePassword)
  COMMAND(command_changePasswordClose)
  PROPERTY(Ref<MavChangeName>, mavChangeName)
  COMMAND(command_changeName)
  COMMAND(command_changeNameClose)
  PROPERTY(Ref<MavChangeIcon>, mavChangeIcon)
  COMMAND(command_changeIcon)
  COMMAND(command_changeIconClose)
  PROPERTY(Ref<MavCouponCode>, mavCouponCode)
  COMMAND(command_referralCode)
  COMMAND(command_referralCodeClose)

  COMMAND(command_cancelSubscription)

 private:
  void sendSettings();
  void onSaved(FString stError);

  std::vector<Ref<MavKemailnotify>> m_rgmavKemailnotify;
  Ref<DelayerGroup> m_timeoutSave;
};

}  // namespace shell
