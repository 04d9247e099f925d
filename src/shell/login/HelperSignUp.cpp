/*
 * Makes accounts, and saves guests' accounts, through the web server. A static method makes a
 * `SignUp`, which keeps the callbacks and the entries from request to answer. A new account goes
 * from `create` through `sendCreate` and `onCreateAnswer` to `onCreated`, which signs the player
 * in. A saved one goes from `save` through `onSaveAnswer`, and in doubtful cases `onRecord`, to
 * `onSaved`. The two answer types turn the server's text into an error and flags, by which
 * `SignUp` goes on, tries another name or reports the failure.
 */
#include "shell/login/HelperSignUp.h"

#include <cmath>

#include "app/startup/PackagedSettings.h"
#include "base/Error.h"
#include "core/helpers/PRandom.h"
#include "platform/clock/Clock.h"
#include "platform/formats/Digest.h"
#include "platform/formats/Xml.h"
#include "server/server_objects/notifications/SreqNotifyServer.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/loading/Secrets.h"
#include "services/localization/Klocale.h"
#include "services/login/HelperAdPixels.h"
#include "services/session/HelperJSON.h"
#include "services/session/HelperLoginData.h"
#include "services/session/HelperSignIn.h"
#include "services/session/MachineId.h"
#include "services/web_server/Wreq.h"
#include "shell/login/Ktrackloginstep.h"

namespace shell {

namespace helperSignUp_cpp {

using platform::Json;

struct SreqSavedGuest : SreqInfo<MsgTag::kTagMessageSavedGuest, Sretval> {};

// The error when a server can't be reached. The form shows it, and lets the player try again; a system dialog would end
// the game.
std::string stUnreachable() {
  return LS("qy.login.unreachable").toString();
}

// Reads the answer to a request for a new account. Whether it was for a plain guest is seen from
// the request, which then has no name. The cases are tried in order, and the first that fits
// decides.
struct WretvalCreateUser : Wretval {
  WretvalCreateUser(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
    Json json = HelperJSON::parse(stAnswer);
    bool fGuest = wreq->getValue("avatarName").empty();
    if (stAnswer.empty()) {
      stError = stUnreachable();
    } else if (!HelperJSON::fUsable(json)) {
      stError = "Could not parse: " + withoutSecrets(stAnswer);
      Output::error("WretvalCreateUser", *stError);
    } else if (json["result"].text() == "success" && (json.has("userID") || !fGuest)) {
      // A guest's answer must bring a user id to count as a success, while that for a named
      // account may lack it.
      userid = HelperJSON::toInt(json["userID"]);
    } else if (!fGuest && !HelperJSON::toText(json["avatarName"]).empty()) {
      // "Anna1,Anna2" gives "Anna1". Without a comma the whole text is taken, and an empty list
      // leaves the name empty, which tells `onCreateAnswer` that there is nothing to try.
      std::string stAlternatives = json["alternatives"].text();
      stAlternativeName = stAlternatives.substr(0, stAlternatives.find(','));
      stError = text("ERROR: onCreateNamedCharacter: ", HelperSignUp::INVALID_NAME);
    } else {
      fEmailAlreadyInUse = !fGuest && json.has("emailexists");
      stError = withoutSecrets(stAnswer);
      // The last entry with a value other than "error" becomes the message:
      // {"result":"error","emailexists":"Taken"} gives "Taken". If there is none, the whole answer
      // stays the message.
      for (const auto& [name, value] : json.entries()) {
        if (!value.fNone() && value.text() != "error") stError = HelperJSON::toText(value);
      }
    }
  }
  int32_t userid = 0;
  std::string stAlternativeName;
  bool fEmailAlreadyInUse = false;
};

// Reads the answer to saving a guest. Status 1 is success, and other statuses are thrown, so that
// the handler below words the error in one place.
struct WretvalSaveGuest : Wretval {
  WretvalSaveGuest(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
    if (stAnswer.empty()) {
      stError = stUnreachable();
      return;
    }
    try {
      platform::Xml xml = platform::Xml::parse(stAnswer);
      std::string stStatus = xml["status"].text();
      if (stStatus == "1") return;
      platform::Xml col = xml["row"]["col"];
      if (col.fNone()) throw Error("status ", stStatus);
      if (stStatus != "3") throw Error(col.attribute("name"));
      // Status 3 means that an entry is taken, and the column tells which: "avatarName" is the
      // name, another column counts as the address. The text thrown next isn't shown, since
      // `onSaveAnswer` goes by the flags.
      fNameAlreadyInUse = col.attribute("name") == "avatarName";
      fEmailAlreadyInUse = !fNameAlreadyInUse;
      throw Error("email already in use");
    } catch (const Error& error) {
      stError = text("ERROR: onSaveGuest: ", error.what());
    }
  }
  bool fNameAlreadyInUse = false, fEmailAlreadyInUse = false;
};

// A sign-up in progress, from the call to its callback.
class SignUp : public virtual Object {
 public:
  SignUp(const HelperSignUp::Success& functionSuccess, const HelperSignUp::Failure& functionError)
      : m_functionSuccess(functionSuccess), m_functionError(functionError) {}

  // Makes an account. Without a name it is a plain guest's. If the address or the password is missing, both are
  // generated.
  void create(int32_t idAvatarDesign, int32_t bodyType, const std::string& name = {}, const std::string& email = {},
              const std::string& password = {}) {
    m_idAvatarDesign = idAvatarDesign;
    m_bodyType = bodyType;
    m_name = name;
    m_fGenerated = email.empty() || password.empty();
    m_email = m_fGenerated ? generateEmail() : email;
    setPassword(m_fGenerated ? text(PackagedSettings::value("generatedPasswordPrefix"), randomFraction()) : password);
    // The request carries the machine id, so it has to wait for that. `sendCreate` reads the
    // fields set above, which must be complete before this call.
    MachineId::waitUntilMachineIdIsReady({this, &SignUp::sendCreate});
  }

  void save(const std::string& name, const std::string& email, const std::string& password) {
    m_name = name;
    m_email = email;
    setPassword(password);
    auto wreq = make<WreqFor<WretvalSaveGuest>>(Kservlet::SaveGuest, Kloadfail::Warning);
    wreq->setValue("userID", Pcache::useridMe());
    addAccount(*wreq, "01011970");
    wreq->send(nullptr, {this, &SignUp::onSaveAnswer});
  }

 private:
  // Retries with a suggested name, not counting the first request: if the server keeps refusing
  // and suggesting, four requests are sent before the error is reported.
  static constexpr int32_t kCretryMost = 3;

  // Joins random and changing parts, so that two guests hardly get the same address. For a plain
  // guest with design 10402 and body type 1 it looks like "g0.73_51234_10402_1@...". Retries with
  // another name keep the address, since it is made in `create`.
  std::string generateEmail() const {
    return text(m_name.empty() ? "g" : "e", randomFraction(), "_", platform::tick(), "_", m_idAvatarDesign, "_",
                m_bodyType, "@", Kenv::current()->stAssetVariationCode, "_", Kenv::current()->stUrl(), ".",
                PackagedSettings::value("guestEmailDomain"));
  }
  // Keeps the digest and the length but not the password itself, so the length has to be counted
  // here.
  void setPassword(const std::string& password) {
    m_passHash = platform::sha1(password);
    m_passLength = int32_t(countCodeUnits(password));
  }

  // Adds the fields of an account. `stBirthday` is day, month and year.
  void addAccount(Wreq& wreq, std::string_view stBirthday) const {
    wreq.setValue("email", m_email);
    wreq.setValue("password", m_passHash);
    if (m_name.empty()) return;
    wreq.setValue("avatarName", m_name);
    // "24121990" is split into "24", "12" and "1990".
    wreq.setValue("birthday_dd", stBirthday.substr(0, 2));
    wreq.setValue("birthday_mm", stBirthday.substr(2, 2));
    wreq.setValue("birthday_yy", stBirthday.substr(4));
    wreq.setValue("newsLetter", "1");
  }

  void sendCreate() {
    // Reads a variable of the surrounding web page. Elsewhere than on the web it gives an empty
    // text, which leads to the defaults below.
    auto page = [](std::string_view name) { return Kruntime::fWeb() ? URLs::urlBrowserVars(name) : std::string(); };
    auto wreq = make<WreqFor<WretvalCreateUser>>(Kservlet::CreateUser, Kloadfail::Warning, false);
    addAccount(*wreq, page("birthdate").size() == 8 ? page("birthdate") : "01011970");
    wreq->setValue("gender", m_bodyType);
    wreq->setValue("avatarDesign", m_idAvatarDesign);
    wreq->setValue("guest", m_fGenerated ? "1" : "0");
    wreq->setValue("version", "1");
    wreq->setValue("machine-id", MachineId::id());
    wreq->setValue("locale", Klocale::current()->st());
    if (!m_name.empty()) {
      wreq->setValue("env", Kenv::current()->stUrl());
      wreq->setValue("platform", Plat::idPlat());
      wreq->setValue("sessionID", "");
      // Without an id from the page a random whole number is sent: 0.4231567 gives 423157.
      wreq->setValue("id", page("id").empty() ? text(std::round(randomFraction() * 1'000'000)) : page("id"));
      wreq->setValue("generated", m_fGenerated);
      if (!page("verifiedEmail").empty()) wreq->setValue("verifiedEmail", page("verifiedEmail"));
      if (Kruntime::fWeb()) wreq->setValue("accessToken", page("accessToken"));
    }
    wreq->send(nullptr, {this, &SignUp::onCreateAnswer});
  }

  void onCreateAnswer(const WretvalCreateUser& wretval) {
    // Forgets the address of an earlier refusal. Forms take an address found here as the cause of
    // the latest error, so it must be gone before a callback reports another one.
    HelperLoginData::emailAlreadyInUse("");
    if (wretval.fSuccess()) return HelperAdPixels::start(wretval.userid, {this, &SignUp::onCreated});
    if (!wretval.stAlternativeName.empty() && m_cretry++ < kCretryMost) {
      m_name = wretval.stAlternativeName;
      // The machine id is ready since the first request, so there is no need to wait again.
      return sendCreate();
    }
    wretval.fEmailAlreadyInUse ? failForEmail() : m_functionError.callOnce(FS(*wretval.stError));
  }

  void onSaveAnswer(const WretvalSaveGuest& wretval) {
    HelperLoginData::emailAlreadyInUse("");
    if (wretval.fSuccess()) return HelperAdPixels::start(Pcache::useridMe(), {this, &SignUp::onSaved});
    if (wretval.fEmailAlreadyInUse) return failForEmail();
    if (wretval.fNameAlreadyInUse) return m_functionError.callOnce(LS("qy.login.name.inuse"));
    // The account may have been saved all the same, now or at an earlier try, so the player's record is fetched.
    Pcache::refreshMe({this, &SignUp::onRecord, FS(*wretval.stError)});
  }

  // Decides a doubtful save by the fetched record: if the player is still a guest, the first error
  // is reported, otherwise the save counts as done.
  void onRecord(const FString& stError) {
    if (Pcache::playerMe()->fGuest()) return m_functionError.callOnce(stError);
    HelperAdPixels::start(Pcache::useridMe(), {this, &SignUp::onSaved});
  }

  void failForEmail() {
    // The address is stored before the callback is called, because the forms read it there to tell
    // this error from others.
    HelperLoginData::emailAlreadyInUse(m_email);
    m_functionError.callOnce(LS("qy.login.email.inuse"));
  }

  void onCreated(int32_t userid) {
    HelperLoginData::characterName(m_name.empty() ? "Guest" : m_name);
    // Signing in gets both callbacks, so its outcome ends the sign-up.
    HelperSignIn::signIn(m_email, m_passHash, m_passLength, m_functionSuccess.callback(), m_functionError.callback(),
                         m_fGenerated);
    Ktrackloginstep::AccountCreated.track(Ktrackfunnel::None, userid);
    tellPage("CharacterCreated");
  }

  void onSaved(int32_t userid) {
    HelperLoginData::characterName(m_name);
    // The session token is copied before the guest's sign-in is cleared, and then stored anew with
    // the registered account.
    std::string sessionToken = URLs::sessionid();
    HelperLoginData::clearGuestSignIn();
    HelperLoginData::storeSignIn(userid, sessionToken, false);
    HelperLoginData::storeEmailSignIn(m_email, m_passHash, m_passLength, true);
    tellPage("CharacterSaved");
    SreqSavedGuest().send();
    SreqNotifyServer(false, false, true).send();
    m_functionSuccess.callOnce();
  }

  static void tellPage(const char* stEvent) {
    if (Plat::fDesktop() && !HelperDeveloper::fStandAlone()) HelperBrowser::externalCall("onPixelEvent", {stEvent});
  }

  KeptCallback<void()> m_functionSuccess;
  KeptCallback<void(const FString&)> m_functionError;
  std::string m_name, m_email, m_passHash;
  int32_t m_passLength = 0, m_idAvatarDesign = 0, m_bodyType = 0, m_cretry = 0;
  bool m_fGenerated = false;  // whether address and password were generated, for a guest
};

}  // namespace helperSignUp_cpp

void HelperSignUp::signUpAvatarOnly(int32_t idAvatarDesign, int32_t bodyType, const Success& functionSuccess,
                                    const Failure& functionError) {
  make<helperSignUp_cpp::SignUp>(functionSuccess, functionError)->create(idAvatarDesign, bodyType);
}

void HelperSignUp::signUpGenderOnly(int32_t bodyType, const Success& functionSuccess, const Failure& functionError) {
  // A fraction of 0.5 gives figure 6 of 0 to 11, which is design 10412 for a female body and 10413
  // for a male one.
  int32_t idesign = int32_t(randomFraction() * kCdesign);
  signUpAvatarOnly(idAvatarDesign(bodyType, idesign), bodyType, functionSuccess, functionError);
}

void HelperSignUp::signUpName(int32_t idAvatarDesign, int32_t bodyType, const std::string& name,
                              const Success& functionSuccess, const Failure& functionError) {
  // The empty address and password make `create` generate both.
  signUpFull(idAvatarDesign, bodyType, name, {}, {}, functionSuccess, functionError);
}

void HelperSignUp::signUpFull(int32_t idAvatarDesign, int32_t bodyType, const std::string& name,
                              const std::string& email, const std::string& password, const Success& functionSuccess,
                              const Failure& functionError) {
  make<helperSignUp_cpp::SignUp>(functionSuccess, functionError)
      ->create(idAvatarDesign, bodyType, name, email, password);
}

void HelperSignUp::saveGuest(const std::string& name, const std::string& email, const std::string& password,
                             const Success& functionSuccess, const Failure& functionError) {
  // Fails at once, without a request. The message tells whether a password was given, but doesn't
  // contain it.
  if (name.empty() || email.empty() || password.empty()) {
    return functionError(
        FS(text("Invalid null value: name=", name, " email=", email, " password given=", !password.empty())));
  }
  make<helperSignUp_cpp::SignUp>(functionSuccess, functionError)->save(name, email, password);
}

}  // namespace shell
