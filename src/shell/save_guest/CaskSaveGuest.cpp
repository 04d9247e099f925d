/*
 * Turns a guest's account into a registered one through a form and its Mav. The form hands over
 * name and address whenever they change, password and age only on submission. The command then
 * checks the entries, opens a stake and sends the request. The answer decides the stake and is
 * reported to mavLoginStatus, to which the form subscribes: success closes it, an error makes it
 * usable again. A player who isn't a guest gets a notice instead of the form.
 */
#include "shell/save_guest/CaskSaveGuest.h"

#include "app/room_interface/Round.h"
#include "app/startup/CaskBootstrap.h"
#include "avatar/static_images/SpritePlayerBody.h"
#include "core/debugging/Output.h"
#include "display/checkboxes/Checkbox.h"
#include "display/layout/Layr.h"
#include "display/message_boxes/Messagebox.h"
#include "display/text_entry/Textinput.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/login/HelperGoogleAnalytics.h"
#include "services/session/HelperLogin.h"
#include "shell/login/HelperSignUp.h"
#include "shell/login/mavs/MavFulfillBase.h"
#include "shell/login/views/DialogFulfillBase.h"
#include "shell/login/views/SpriteSignInError.h"
#include "shell/login/views/TextinputPasswordMaskable.h"

namespace shell {

namespace caskSaveGuest_cpp {

class MavSaveGuest : public MavFulfillBase {
 public:
  explicit MavSaveGuest(Autocleaner* autocleanerParent) : MavFulfillBase(autocleanerParent) {
    // A name that the player hasn't chosen himself isn't offered as his choice; the Mav starts
    // with an empty one.
    if (!Pcache::playerMe()->fChoseName()) stCharacterName("");
  }

  COMMAND(command_saveGuest)

 private:
  // The reward is credited even if the form has gone, since the server has booked it.
  void onSaved(const Ref<Stake>& stake) {
    stake->decide(Outcome::won({.coins = SignUpRules::coinSignUpIncentive}));
    m_round->settle(2000);
    HelperGoogleAnalytics::track(Kgoogleanalytics::SignUpSuccess);
    // The whole record is fetched, since the address has changed, too.
    Pcache::refreshMe([] { Output::info("MavSaveGuest", "Signup has reloaded playerMe"); });
    // This doesn't wait for the refreshed record, so the form can close before the new address is
    // in the cache.
    mavLoginStatus->onSaveGuestSuccess();
  }
  void onNotSaved(const Ref<Stake>& stake, const FString& stError) {
    // The stake has to be decided on failure, too, or it would stay open after the request has
    // ended.
    stake->decide(Outcome::refused());
    mavLoginStatus->onSaveGuestError(stError);
  }

  const Ref<Round> m_round = make<Round>(this, "Save Guest Complete");
};

void MavSaveGuest::command_saveGuest() {
  // The checks stop at the first one that fails. They come before the stake is taken, so that
  // invalid entries neither leave a stake open nor reach the server.
  if (!fValidName() || !fValidEmail() || !fValidPassword() || !fValidAge()) return;
  // The server books the reward before it answers. The open stake keeps the change of the balance from being attributed
  // to another request.
  Ref<Stake> stake = m_round->take({});
  // Both callbacks carry the same stake, so whichever answer arrives decides the one that was
  // opened for this request.
  HelperSignUp::saveGuest(stCharacterName(), stPlayerEmail(), stPlayerPassword(), {this, &MavSaveGuest::onSaved, stake},
                          {this, &MavSaveGuest::onNotSaved, stake});
}

class DialogFulfillGuest : public DialogFulfillBase {
 public:
  DialogFulfillGuest(Autocleaner* autocleanerParent, MavSaveGuest* mav, Mode mode)
      : DialogFulfillBase(autocleanerParent, mode), m_mav(mav) {
    make<SpriteSignInError>(this);
    if (mode == Mode::SaveGuest) addFigure();
    MavLoginStatus* status = mav->mavLoginStatus;
    subscribe(status, status->prop_fLoginSuccess, {this, &DialogFulfillGuest::signUpComplete});
    subscribe(status, status->prop_loginError, {this, &DialogFulfillGuest::onError});
    subscribe(textinputName, textinputName->prop_stInput, {this, &DialogFulfillGuest::takeEntries});
    subscribe(textinputEmail, textinputEmail->prop_stInput, {this, &DialogFulfillGuest::takeEntries});
    HelperGoogleAnalytics::track(Kgoogleanalytics::SignUpView);
  }

 private:
  void addFigure() {
    const PlayerMe* me = Pcache::playerMe();
    showFigure(make<SpritePlayerBody>(this, txman(), me->url(), me->versionImage(), -1, 900, me->kgender()).get());
  }

  // Passes the entries to the Mav. The address field then shows the cleaned address; the name field isn't changed,
  // since the player may be about to type another word after a blank.
  void takeEntries() {
    m_mav->stCharacterName(textinputName->stInput());
    m_mav->stPlayerEmail(textinputEmail->stInput());
    textinputEmail->setStInput(m_mav->stPlayerEmail());
  }

  void onSignUp() override {
    if (!fTouchable()) return;
    // The password isn't passed on while it is typed. The field then shows what the Mav has kept,
    // so that the player sees what is really sent.
    m_mav->stPlayerPassword(textinputPasswordMaskable->stInput());
    textinputPasswordMaskable->setStInput(m_mav->stPlayerPassword());
    m_mav->fPlayerAdult(checkboxAgeRequirement->fChecked());
    SpriteSignInError::clearFeedback();
    // Set before the command runs. If it came after, an error reported during the command would be
    // followed by a busy state that nothing ends.
    setBusy(true);
    HelperGoogleAnalytics::track(Kgoogleanalytics::SignUpAttempt);
    m_mav->command_saveGuest();
  }
  void onError() {
    setBusy(false);
    showRefusal(m_mav->mavLoginStatus->loginError(), m_mav->mavLoginStatus->fsLoginErrorMessage());
  }
  void signUpComplete() override {
    DialogFulfillBase::signUpComplete();
    close();
  }
  // The guest is still signed in at this point, so he is logged out to get to the sign-in screen.
  void gotoSignIn() override { HelperLogin::logout(&CaskBootstrap::disconnectForSignout); }

  const Ref<MavSaveGuest> m_mav;
};

}  // namespace caskSaveGuest_cpp

Ref<Mav> CaskSaveGuest::buildMav(Autocleaner* autocleanerParent) {
  return make<caskSaveGuest_cpp::MavSaveGuest>(autocleanerParent);
}

Ref<SpriteXAbstract> CaskSaveGuest::mkView(Autocleaner* autocleanerParent, Mav* mav, double, double) {
  using namespace caskSaveGuest_cpp;
  using Mode = DialogFulfillBase::Mode;
  if (Pcache::playerMe()->fGuest()) {
    // The cast isn't checked: the Mav passed in must be the one that buildMav has made.
    return make<DialogFulfillGuest>(autocleanerParent, static_cast<MavSaveGuest*>(mav),
                                    fFootball() ? Mode::Football : Mode::SaveGuest);
  }
  return make<MessageboxNotice>(autocleanerParent,
                                fFootball() ? KbrannockShellStyleDialog::Standard : KstyleDialog::Standard,
                                LS("qy.save_guest.title"), LS("qy.save_guest.registered"));
}

}  // namespace shell
