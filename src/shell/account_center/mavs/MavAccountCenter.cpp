#include "shell/account_center/mavs/MavAccountCenter.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/login/WreqForgotPassword.h"

namespace shell {

const Konline Konline::Yes{"qy.konline_yes"}, Konline::No{"qy.konline_no"};

MavAccountCenter::MavAccountCenter(Autocleaner* autocleanerParent)
    : Mav(autocleanerParent),
      player(Pcache::playerMe()),
      mavTabAccountSettings(make<MavTab>(this, LS("qy.accountcenter.tab.account"))),
      mavTabSharingSettings(make<MavTab>(this, LS("qy.accountcenter.tab.sharing"))),
      mavTabGameSettings(make<MavTab>(this, LS("qy.accountcenter.tab.game"))),
      mavTabEmailSettings(make<MavTab>(this, LS("qy.accountcenter.tab.email"))) {
  using K = Kemailnotify;
  for (const K* kemailnotify : {&K::FriendRequest, &K::FriendAdded, &K::HeartReceived, &K::CommentPosted,
                                &K::InboxMessage, &K::CoinGiftMessage, &K::Gift, &K::ProposalReceived, &K::MemberAds}) {
    m_rgmavKemailnotify.push_back(make<MavKemailnotify>(this, kemailnotify));
    if (player->getEmailNotify(kemailnotify)) m_rgmavKemailnotify.back()->command_select();
  }
  kaccessProfile(player->kaccessProfile());
  kaccessCondo(player->kaccessCondo());
  kaccessInstantFriend(player->kaccessInstantFriendInvite());
  konlineFriends(player->fHideOnlineStatus() ? Konline::No : Konline::Yes);
  klocale(Klocale::current());
  koddsDisplay(KoddsDisplay::stored());
  fAutoEquipFood(player->fAutoEquipFood());
  fAutoSpinSlotMachine(player->fAutoSpinSlotMachine());
  fMaxBetWarning(player->fHideMaxBetWarning());
  fPublishBigSlotWins(player->fPublishBigSlotWins());

  std::vector<Ref<MavTab>> rgmavTab{mavTabAccountSettings, mavTabSharingSettings, mavTabGameSettings,
                                    mavTabEmailSettings};
  make<HelperMutuallyExclusiveMav>(this, make<MvectorOf<MavTab>>(true, rgmavTab).get());
  mavTabAccountSettings->command_select();
}

void MavAccountCenter::command_changeSettings() {
  if (fSaveInProgress()) return;
  fSaveInProgress_(true);
  m_timeoutSave = DelayerGroup::mk(this);
  m_timeoutSave->call(10000, {this, &MavAccountCenter::onSaved, FS("no answer")});
  if (klocale() == Klocale::current()) return sendSettings();
  Klocale::setCurrentLocale(klocale(), {this, &MavAccountCenter::sendSettings});
}

void MavAccountCenter::sendSettings() {
  if (klocale() != Klocale::current()) {
    Output::warn(this, "The language can't be had: ", klocale()->st());
    klocale(Klocale::current());
    return onSaved(LS("qy.accountcenter.saveerror.settings"));
  }
  koddsDisplay()->store();
  BuilderChangePlayerSettings change = player->changeSettings(this, {this, &MavAccountCenter::onSaved});
  change.kaccessProfile(kaccessProfile())
      .kaccessCondo(kaccessCondo())
      .kaccessInstantFriendInvite(kaccessInstantFriend());
  change.fHideOnlineStatusFromFriends(konlineFriends() == Konline::No).klocale(klocale());
  change.fAutoEquipFood(fAutoEquipFood()).fAutoSpinSlotMachine(fAutoSpinSlotMachine());
  change.fHideMaxBetWarning(fMaxBetWarning()).fPublishBigSlotWins(fPublishBigSlotWins());
  for (const MavKemailnotify* mav : m_rgmavKemailnotify) change.setEmailNotify(mav->kemailnotify, mav->fSelected());
  change.finish();
}

void MavAccountCenter::onSaved(FString stError) {
  if (!fSaveInProgress()) return;
  m_timeoutSave->cancel();
  fSaveInProgress_(false);
  fire(stError ? trig_saveFailed : trig_saveSuccessful);
}

void MavAccountCenter::command_updateEmail() {
  if (!mavUpdateEmail()) mavUpdateEmail_(make<MavUpdateEmail>(this, player->stEmail()));
}
void MavAccountCenter::command_updateEmailClose() {
  replaceMav(prop_mavUpdateEmail, m_mavUpdateEmail, nullptr);
}

void MavAccountCenter::command_changePassword() {
  if (!mavChangePassword()) mavChangePassword_(make<MavChangePassword>(this, player->stEmail()));
}
void MavAccountCenter::command_changePasswordClose() {
  replaceMav(prop_mavChangePassword, m_mavChangePassword, nullptr);
}

// A guest who hasn't chosen a name starts with an empty field, not with the placeholder that others see.
void MavAccountCenter::command_changeName() {
  bool fNameless = player->fGuest() && !player->fChoseName();
  if (!mavChangeName()) mavChangeName_(make<MavChangeName>(this, fNameless ? "" : player->name()));
}
void MavAccountCenter::command_changeNameClose() {
  replaceMav(prop_mavChangeName, m_mavChangeName, nullptr);
}

void MavAccountCenter::command_changeIcon() {
  if (!mavChangeIcon()) mavChangeIcon_(make<MavChangeIcon>(this, player->kiconName()));
}
void MavAccountCenter::command_changeIconClose() {
  replaceMav(prop_mavChangeIcon, m_mavChangeIcon, nullptr);
}

void MavAccountCenter::command_referralCode() {
  if (!mavCouponCode()) mavCouponCode_(make<MavCouponCode>(this));
}
void MavAccountCenter::command_referralCodeClose() {
  replaceMav(prop_mavCouponCode, m_mavCouponCode, nullptr);
}

void MavAccountCenter::command_cancelSubscription() {
  make<WreqFor<WretvalAccount>>(Kservlet::RequestSubscriptionCancel)->send(this);
}

}  // namespace shell
