/*
 * Sends the wishes collected in a builder to the server, group by group, and copies them into the
 * player's record. `finish` creates a `ChangePlayerSettings` and starts it. Its requests run side
 * by side, and a count of running steps decides when the caller is called back. Wishes that equal
 * the present value are dropped before a request is built, so the answer handlers store only what
 * was really asked for. The caller gets a single error text, or an empty one if nothing failed.
 */
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"

#include "core/helpers/Delayer.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/player_interface/Kemailnotify.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/PlayerImp.h"
#include "server/server_objects/player_interface/SreqSettings.h"
#include "server/server_objects/player_interface/model/NameRules.h"
#include "server/server_objects/readChildren.h"
#include "services/localization/Klocale.h"
#include "services/session/HelperLoginData.h"

namespace server {

// A running change of settings. Each group of settings is a step: a request, and a function that handles its answer.
class ChangePlayerSettings : public CancellableCallback<FString> {
 public:
  // The base class holds the caller's callback.
  explicit ChangePlayerSettings(const BuilderChangePlayerSettings& builder)
      : CancellableCallback(builder.m_autocleaner, builder.m_functionCallback),
        m_to(builder),
        m_me(static_cast<PlayerImp*>(Pcache::playerMe())) {}

  void start() {
    changeName();
    changeIcon();
    changeRights();
    changeFlags();
    changeDetails();
    changeEmailNotices();
    // Here null means that no floor was chosen, as the field is a plain pointer and not an
    // optional.
    if (m_to.m_hotelfloor && m_to.m_hotelfloor != m_me->hotelfloorCurrent()) {
      ask(SreqChangeFloor(m_to.m_hotelfloor->dbvalue), &Self::onFloor);
    }
    if (fDiffers(m_to.m_dbvalueKpartyset, m_me->dbvalueKpartyset())) {
      ask(SreqChangePartyTheme(*m_to.m_dbvalueKpartyset), &Self::onPartyTheme);
    }
    // The texts of the titles are compared, but the request carries the id of the achievement.
    if (m_to.m_achievementidTitle && !m_to.m_stTitle.equals(m_me->stTitle())) {
      ask(SreqChangeProperty(*m_to.m_achievementidTitle), &Self::onTitle);
    }
    // Takes away the step that stands for the start itself. With two requests the count goes 1, 2,
    // 3, then 2 here, and the second answer brings it to 0. Without requests it goes from 1 to 0
    // here, which calls back at once. It must stay last, or an early answer could end the change
    // before all the requests are out.
    stepDone({});
  }

 private:
  using Self = ChangePlayerSettings;
  // Handles a step's answer, and returns its error or an empty text.
  using Apply = FString (Self::*)(const MessageBody& answer);

  // Returns whether the value would change; if not, drops it.
  template <class T>
  static bool fDiffers(std::optional<T>& wanted, const T& present) {
    // An empty optional never equals a value, so it stays empty and gives false. With 3 present, a
    // wish for 3 is cleared and gives false, and a wish for 4 stays and gives true. The clearing
    // matters because the answer handlers store each wish that is still there.
    if (wanted == present) wanted.reset();
    return wanted.has_value();
  }
  static FString withCode(std::string_view st, Kserror kserror) { return FS(text(st, getCode(kserror))); }

  template <class Request>
  void ask(Request sreq, Apply apply) {
    // Counted before sending, so that the answer finds its step in the count however early it
    // comes.
    ++m_cstep;
    // No owner is passed, so the answer is handled even if the caller is gone. `apply` goes along
    // with both callbacks: `onAnswer` calls it, while `onKnown` only compares it to see which step
    // was lost.
    sreq.send(nullptr, {this, &Self::onAnswer, apply}, Ledger::whenKnown({this, &Self::onKnown, apply}));
  }
  // The answer was lost. Changes that cost something are checked in the player's record, which was loaded again.
  void onKnown(Apply apply) {
    // If the record already shows the wish, the step counts as done. `apply` isn't called, so the
    // price isn't subtracted again from a balance that was just loaded. The optionals can be read
    // here because a step is only asked for when its wish has a value.
    bool fMade = apply == &Self::onName    ? m_me->name() == *m_to.m_name
                 : apply == &Self::onIcon  ? m_me->kiconName() == *m_to.m_kiconName
                 : apply == &Self::onFloor ? m_me->hotelfloorCurrent() == m_to.m_hotelfloor
                                           : false;
    stepDone(fMade ? FString() : LS("qy.profile.edit.error_no_answer"));
  }
  void onAnswer(Apply apply, const Sretval& sretval) { stepDone((this->*apply)(sretval.msgbody)); }
  void stepDone(const FString& stError) {
    // An empty text doesn't erase an earlier error. If several steps fail, the last one to finish
    // determines the text.
    if (stError) m_stError = stError;
    if (--m_cstep == 0) doCallback(m_stError);
  }

  // Gems that are promised to a charm party can't be spent.
  bool fCanPay(int32_t gem, std::string_view stkeyTooFew) {
    int32_t gemPromised = m_me->gemCharmPartyCommitment();
    // With a balance of 100 and 30 promised, a price of 70 passes, 80 fails because of the
    // promise, and 120 fails for too few gems. A price of 0 passes even if more is promised than
    // the player has.
    if (!gem || gem <= m_me->gemBalance() - gemPromised) return true;
    m_stError = gem > m_me->gemBalance() ? LS(stkeyTooFew) : LS("qy.item_purchase.error.charm_commitment", gemPromised);
    return false;
  }

  void changeName() {
    // Cleaned before it is compared, so a name that differs from the present one only by what
    // `clean` changes is neither sent nor paid for.
    if (m_to.m_name) m_to.m_name = NameRules::clean(*m_to.m_name);
    if (!fDiffers(m_to.m_name, m_me->name())) return;
    if (std::string_view stkey = NameRules::stkeyFault(*m_to.m_name); !stkey.empty()) {
      // No step was counted for this error, so it is stored directly. The closing `stepDone` in
      // `start` keeps it, and the other settings are still changed.
      m_stError = LS(stkey);
      return;
    }
    // The price is kept until the answer comes, so that `onName` books exactly what the request
    // offered.
    m_gemName = m_me->countFreeNameChange() > 0 ? 0 : PlayerMe::gemNameChange;
    if (fCanPay(m_gemName, "qy.profile.edit.name_change.not_enough_gems"))
      ask(SreqChangeName(*m_to.m_name, m_gemName), &Self::onName);
  }
  FString onName(const MessageBody& answer) {
    if (fRefused(answer)) return withCode("Unexpected save name error: ", answer.getKserror());
    // The message can be accepted and the name still be turned down, so the result is checked
    // separately after the refusal.
    int32_t result = answer.getInteger(Tag::kTagResult);
    if (result == SreqChangeName::kNameTaken) return LS("qy.profile.edit.name_change.error_name_taken", *m_to.m_name);
    if (result == SreqChangeName::kBadWords) return LS("qy.profile.edit.name_change.error_bad_words", *m_to.m_name);
    if (result != SreqChangeName::kDone) return FS(text("Unexpected save name error: ", result));
    // A price of 0 means that a free change was used, so one of those is taken off instead of
    // gems.
    if (m_gemName) {
      m_me->adjustGemBalance(-m_gemName);
    } else {
      m_me->countFreeNameChange_(m_me->countFreeNameChange() - 1);
    }
    m_me->setName(*m_to.m_name);
    m_me->fChoseName_(true);
    HelperLoginData::characterName(*m_to.m_name);
    return {};
  }

  void changeIcon() {
    if (!fDiffers(m_to.m_kiconName, m_me->kiconName())) return;
    if (fCanPay(PlayerMe::gemIconChange, "qy.profile.edit.change_icon.not_enough_gems"))
      ask(SreqChangeIcon((*m_to.m_kiconName)->dbvalue(), PlayerMe::gemIconChange), &Self::onIcon);
  }
  FString onIcon(const MessageBody& answer) {
    Kserror kserror = answer.getKserror();
    if (kserror == Kserror::AlreadyHas) return {};
    if (kserror == Kserror::InsufficientMoney) return LS("qy.profile.edit.change_icon.not_enough_gems");
    if (!fSuccess(kserror)) return withCode("Unknown error from ChangeIcon: ", kserror);
    m_me->adjustGemBalance(-PlayerMe::gemIconChange);
    m_me->kiconName_(*m_to.m_kiconName);
    return {};
  }

  void changeRights() {
    // All rights share one request. The two helpers add a child only for a right that would
    // change, and without children nothing is sent.
    SreqSetUserRights sreq(Pcache::useridMe());
    auto access = [&](Kuserright kuserright, std::optional<const Kaccess*>& wanted, const Kaccess* present) {
      if (fDiffers(wanted, present)) sreq.add(kuserright, (*wanted)->dbvalue());
    };
    // The numbers for on and off differ from right to right: true is sent as 5 for
    // `PublishBigSlotWins`, but as 1 for the others, and false as 1, 2 or 0.
    auto flag = [&](Kuserright kuserright, std::optional<bool>& wanted, bool present, int32_t on, int32_t off) {
      if (fDiffers(wanted, present)) sreq.add(kuserright, *wanted ? on : off);
    };
    access(Kuserright::AccessProfile, m_to.m_kaccessProfile, m_me->kaccessProfile());
    access(Kuserright::AccessCondo, m_to.m_kaccessCondo, m_me->kaccessCondo());
    access(Kuserright::InstantFriendInvite, m_to.m_kaccessInstantFriendInvite, m_me->kaccessInstantFriendInvite());
    flag(Kuserright::AutoSpinSlotMachine, m_to.m_fAutoSpinSlotMachine, m_me->fAutoSpinSlotMachine(), 1, 2);
    flag(Kuserright::PublishBigSlotWins, m_to.m_fPublishBigSlotWins, m_me->fPublishBigSlotWins(), 5, 1);
    flag(Kuserright::AutoEquipFood, m_to.m_fAutoEquipFood, m_me->fAutoEquipFood(), 1, 2);
    flag(Kuserright::HideMaxBetWarning, m_to.m_fHideMaxBetWarning, m_me->fHideMaxBetWarning(), 1, 0);
    if (sreq.msg.hasChildren()) ask(sreq, &Self::onRights);
  }
  FString onRights(const MessageBody& answer) {
    // A refusal applies to the whole request, so then none of the rights is stored.
    if (fRefused(answer)) return withCode("Error: ", answer.getKserror());
    if (m_to.m_kaccessProfile) m_me->kaccessProfile_(*m_to.m_kaccessProfile);
    if (m_to.m_kaccessCondo) m_me->kaccessCondo_(*m_to.m_kaccessCondo);
    if (m_to.m_kaccessInstantFriendInvite) m_me->kaccessInstantFriendInvite_(*m_to.m_kaccessInstantFriendInvite);
    if (m_to.m_fAutoSpinSlotMachine) m_me->fAutoSpinSlotMachine_(*m_to.m_fAutoSpinSlotMachine);
    if (m_to.m_fPublishBigSlotWins) m_me->fPublishBigSlotWins_(*m_to.m_fPublishBigSlotWins);
    if (m_to.m_fAutoEquipFood) m_me->fAutoEquipFood_(*m_to.m_fAutoEquipFood);
    if (m_to.m_fHideMaxBetWarning) m_me->fHideMaxBetWarning_(*m_to.m_fHideMaxBetWarning);
    return {};
  }

  void changeFlags() {
    // Both flags are sent together, so one without a wish takes its present value; otherwise
    // changing one could reset the other.
    bool fShow = m_to.m_fShowCoinTotalInProfile.value_or(m_me->fShowCoinTotalInProfile());
    bool fHide = m_to.m_fHideOnlineStatus.value_or(m_me->fHideOnlineStatus());
    if (fShow == m_me->fShowCoinTotalInProfile() && fHide == m_me->fHideOnlineStatus() && !m_to.m_klocale) return;
    // The record changes at once. The request below isn't a step, so the callback doesn't wait for
    // it.
    m_me->m_bitfieldUI = setEnabled(m_me->m_bitfieldUI, Kuiflag::ShowCoinsInProfile, fShow);
    m_me->m_bitfieldMisc = setEnabled(m_me->m_bitfieldMisc, Kmiscflag::HideOnlineStatusFromFriends, fHide);
    m_me->fShowCoinTotalInProfile_(fShow);
    m_me->fHideOnlineStatus_(fHide);
    Klocale::fNeedToUpdateServer(false);
    SreqSetProperty(m_me->m_bitfieldUI, m_me->m_bitfieldMisc, m_to.m_klocale ? m_to.m_klocale->st() : "").send();
  }

  void changeDetails() {
    bool fChanged = fDiffers(m_to.m_stDescription, m_me->stDescription());
    // `|=` and not `||`, because `fDiffers` has to run for each field: it also drops the wishes
    // that change nothing.
    fChanged |= fDiffers(m_to.m_colorProfile, m_me->colorProfile());
    fChanged |= fDiffers(m_to.m_countryUserPicked, m_me->countryUserPicked());
    if (!fChanged) return;
    // Colour and country are part of each such request, so the present ones fill in when only the
    // description changes. The avatar zoom goes along unchanged.
    ask(SreqUpdateDetails(m_me->userid(), m_to.m_stDescription, m_to.m_colorProfile.value_or(m_me->colorProfile()),
                          m_to.m_countryUserPicked.value_or(m_me->countryUserPicked())->countrycodeInt,
                          m_me->percentAvatarZoom()),
        &Self::onDetails);
  }
  FString onDetails(const MessageBody& answer) {
    if (answer.getKserror() == Kserror::BadWords) return LS("qy.profile.edit.description.error_bad_words");
    if (!fSuccess(answer.getKserror())) return withCode("Error: ", answer.getKserror());
    if (m_to.m_colorProfile) m_me->colorProfile_(*m_to.m_colorProfile);
    if (m_to.m_countryUserPicked) m_me->countryUserPicked_(*m_to.m_countryUserPicked);
    if (m_to.m_stDescription) {
      // The text is taken from the answer, not from the wish, so the record shows what the server
      // returned.
      m_me->stDescription_(answer.getString(Tag::kTagDescription, ""));
    }
    return {};
  }

  void changeEmailNotices() {
    // Each kind that differs gets its own request. These aren't steps either, and the record is
    // updated without waiting for an answer.
    for (auto [kemailnotify, fWanted] : m_to.m_rgemailnotify) {
      if (m_me->getEmailNotify(kemailnotify) == fWanted) continue;
      SreqNotifyPreferences(kemailnotify->dbvalue(), fWanted).send();
      m_me->m_bitfieldKemailnotify = kemailnotify->setEnabledInNewLong(m_me->m_bitfieldKemailnotify, fWanted);
    }
  }

  FString onFloor(const MessageBody& answer) {
    Kserror kserror = answer.getKserror();
    if (kserror == Kserror::InsufficientMoney) return LS("qy.profile.edit.change_hotel.insufficient_money");
    if (!fSuccess(kserror)) return withCode("Unknown error: ", kserror);
    m_me->hotelfloorCurrent_(m_to.m_hotelfloor);
    return {};
  }

  FString onPartyTheme(const MessageBody& answer) {
    Kserror kserror = answer.getKserror();
    if (kserror == Kserror::TooSoon) return LS("qy.partyselect.error.level");
    if (kserror == Kserror::Missing) return LS("qy.partyselect.error.suite");
    if (!fSuccess(kserror)) return withCode("Unknown error: ", kserror);
    m_me->dbvalueKpartyset_(*m_to.m_dbvalueKpartyset);
    return {};
  }

  FString onTitle(const MessageBody& answer) {
    if (!fSuccess(answer.getKserror())) return LS("qy.profile.edit.error_title");
    m_me->stTitle_(m_to.m_stTitle);
    return {};
  }

  // A copy, since the caller's builder may be gone before the answers come. The steps also change
  // it when they clean the name or drop wishes.
  BuilderChangePlayerSettings m_to;
  const Ref<PlayerImp> m_me;
  int32_t m_cstep = 1;  // steps that are still running; the start counts as one
  // Gems offered in the name request; 0 if the change is free.
  int32_t m_gemName = 0;
  FString m_stError;
};

// This only starts collecting. Nothing is sent until `finish` is called.
BuilderChangePlayerSettings PlayerMe::changeSettings(Autocleaner* autocleaner,
                                                     const Callback<void(FString stError)>& functionCallback) {
  return {autocleaner, functionCallback};
}

BuilderChangePlayerSettings& BuilderChangePlayerSettings::setEmailNotify(const Kemailnotify* kemailnotify,
                                                                         bool fEnabled) {
  // Appends without looking for an earlier entry of the same kind, unlike the other setters, which
  // overwrite.
  m_rgemailnotify.emplace_back(kemailnotify, fEnabled);
  return *this;
}

void BuilderChangePlayerSettings::finish() {
  // The temporary reference lasts until `start` returns. After that the callbacks of the running
  // requests are what refers to the object.
  make<ChangePlayerSettings>(*this)->start();
}

}  // namespace server
