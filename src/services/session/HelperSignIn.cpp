#include "services/session/HelperSignIn.h"

#include "core/helpers/HelperString.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/loading/Secrets.h"
#include "services/localization/Klocale.h"
#include "services/session/HelperJSON.h"
#include "services/session/HelperLoginData.h"
#include "services/session/MachineId.h"
#include "services/web_server/Wreq.h"

namespace services {

using platform::Json;

namespace helperSignIn_cpp {

constexpr std::string_view stHashOfEmptyPassword = "da39a3ee5e6b4b0d3255bfef95601890afd80709";

struct WretvalLogin : Wretval {
  WretvalLogin(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
    Json json = HelperJSON::parse(stAnswer);
    loginid = HelperJSON::toText(json["loginid"]);
    if (stAnswer.empty()) {
      stError = LS("qy.login.unreachable").toString();
    } else if (!HelperJSON::fUsable(json)) {
      stError = HelperJSON::stUnusable(stAnswer);
      Output::error("WretvalLogin", *stError);
    } else if (!loginid.empty()) {
      userid = HelperJSON::toInt(json["userid"]);
    } else {
      // "email" contains the server's message about the address or the password.
      stError = json.has("email") ? HelperJSON::toText(json["email"]) : withoutSecrets(stAnswer);
    }
  }
  int32_t userid = 0;
  std::string loginid;
};

struct WreqLogin : WreqFor<WretvalLogin> {
  WreqLogin(std::string_view stEmail, std::string_view stPasswordSHA1)
      : WreqFor(Kservlet::Login, Kloadfail::Warning, false) {
    setValue("email", stEmail);
    setValue("password", stPasswordSHA1);
    setValue("locale", Klocale::current()->st());
    setValue("finger1", MachineId::calcFontFingerprint());
    setValue("finger2", MachineId::calcScreenFingerprint());
    setValue("machine-id", MachineId::id());
    setValue("env", Kenv::current()->stUrl());
    setValue("platform", Plat::idPlat());
  }
};

struct SignIn : virtual Object {
  void send() {
    if (!fDisposed()) make<WreqLogin>(stEmail, stPasswordHash)->send(nullptr, {this, &SignIn::onAnswer});
  }

  void onAnswer(const WretvalLogin& wretval) {
    if (fDisposed()) return;
    if (!wretval.fSuccess()) return functionError.callOnce(F::S(*wretval.stError));
    HelperLoginData::storeSignIn(wretval.userid, wretval.loginid, fGuest);
    URLs::initLoginCredentials(wretval.userid, wretval.loginid);
    if (!fGuest) {
      HelperLoginData::storeEmailSignIn(stEmail, stPasswordHash, cPasswordChars, HelperLoginData::fRememberMe());
    }
    functionSuccess.callOnce();
  }

  void onDispose() override {
    functionSuccess = nullptr;
    functionError = nullptr;
  }

  std::string stEmail, stPasswordHash;
  int32_t cPasswordChars;
  bool fGuest;
  KeptCallback<void()> functionSuccess;
  KeptCallback<void(const FString&)> functionError;
};

Weak<SignIn> current;

}  // namespace helperSignIn_cpp

void HelperSignIn::signIn(std::string_view stEmail, std::string_view stPasswordHash, int32_t cPasswordChars,
                          const Callback<void()>& functionSuccess, const Callback<void(const FString&)>& functionError,
                          bool fGuest) {
  using helperSignIn_cpp::SignIn;
  if (SignIn* before = helperSignIn_cpp::current) before->dispose();
  if (!HelperString::isEmailValid(stEmail)) return functionError(LS("qy.login.email.enter"));
  if (stPasswordHash == helperSignIn_cpp::stHashOfEmptyPassword) return functionError(LS("qy.login.password.enter"));

  Ref<SignIn> signIn = make<SignIn>();
  signIn->stEmail = stEmail;
  signIn->stPasswordHash = stPasswordHash;
  signIn->cPasswordChars = cPasswordChars;
  signIn->fGuest = fGuest;
  signIn->functionSuccess = functionSuccess;
  signIn->functionError = functionError;
  helperSignIn_cpp::current = signIn;
  MachineId::waitUntilMachineIdIsReady({signIn.get(), &SignIn::send});
}

}  // namespace services
