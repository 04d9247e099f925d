/*
 * Signs the player in through the social network and then at the web server. With a session,
 * facebookAuthenticate sends the network's token to the server; without one, it keeps the two
 * callbacks and opens the network's login, whose answer leads back into facebookAuthenticate. The
 * web and the mobile class differ in how they start the network and show its login. Code that
 * needs the network to be ready goes through waitForInit, which gives up after a limited number of
 * attempts.
 */
#include "services/session/HelperFacebook.h"

#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "platform/social_network/SocialNetwork.h"
#include "platform/web_page/WebPage.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/game_context/Settings.h"
#include "services/loading/Secrets.h"
#include "services/session/HelperJSON.h"
#include "services/session/HelperLoginData.h"

namespace services {

using platform::Json;

namespace helperFacebook_cpp {

constexpr std::string_view stPermissions = "public_profile, user_friends, email";
constexpr int32_t countWaitMost = 10;

std::string stAppId() {
  return WebServerSettings::instance() ? WebServerSettings::instance()->facebookAppId : std::string();
}

struct WreqFacebookAuth : WreqFor<WretvalFacebookAuth> {
  explicit WreqFacebookAuth(std::string_view stToken)
      : WreqFor(Kservlet::FacebookAuthenticate, Kloadfail::Error, false) {
    setValue("app_id", stAppId());
    setValue("access_token", stToken);
    setValue("reg", "no_redirect");
    setValue("env", Kenv::current()->stUrl());
    setValue("platform", Plat::idPlat());
  }
};

}  // namespace helperFacebook_cpp

// Ends in one of three states: an unusable answer, which is also logged, a refusal, or success.
// The user id is read just on success, so callers have to check fSuccess() first.
WretvalFacebookAuth::WretvalFacebookAuth(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
  Json json = HelperJSON::parse(stAnswer);
  loginid = HelperJSON::toText(json["loginid"]);
  if (!HelperJSON::fUsable(json)) {
    stError = HelperJSON::stUnusable(stAnswer);
    Output::error("WretvalFacebookAuth", *stError);
  } else if (json["result"].text() != "success" || loginid.empty()) {
    // The answer becomes the error text, and its secrets are taken out because that text may be
    // shown or logged.
    stError = withoutSecrets(stAnswer);
  } else {
    userid = HelperJSON::toInt(json["userid"]);
  }
}

Ref<HelperFacebook> HelperFacebook::s_instance;

// Makes a new object at each call and replaces the one held before. The object is stored before
// the network is started with callbacks to it.
HelperFacebook* HelperFacebook::mk() {
  s_instance = Plat::fMobile() ? Ref<HelperFacebook>(make<HelperFacebookMobile>()) : make<HelperFacebookWeb>();
  s_instance->facebookInit();
  return s_instance;
}

void HelperFacebook::waitForInit(const Callback<void()>& callback) {
  // Starts in the next frame, so the callback doesn't come from inside this call even if the
  // network is ready.
  Delayer::nextFrame({this, &HelperFacebook::checkInit, KeptCallback<void()>(callback)});
}

// The attempts are counted for the life of this object: once the first caller has given up, later ones don't wait
// again.
void HelperFacebook::checkInit(const KeptCallback<void()>& callback) {
  // A counter of 0 to 10 leads to another wait of 250, and 11 or more ends the waiting. The
  // callback then runs although the network may not be ready, so it must not take that for
  // granted.
  if (m_fFacebookInitialized || m_countWait++ > helperFacebook_cpp::countWaitMost) {
    callback.callback()();
  } else {
    Delayer::call(250, {this, &HelperFacebook::checkInit, callback});
  }
}

// With a session, failures also reach functionComplete, as an unsuccessful return value.
// functionError serves the network's login.
void HelperFacebook::facebookAuthenticate(const Complete& functionComplete, const Failed& functionError) {
  if (fSession()) {
    make<helperFacebook_cpp::WreqFacebookAuth>(m_stToken)->send(
        nullptr,
        {this, &HelperFacebook::onAuthenticated, KeptCallback<void(const WretvalFacebookAuth&)>(functionComplete)});
    return;
  }
  // Both are kept before facebookLogin, since the login can fail within that call and loginFailed
  // reads them.
  m_functionComplete = functionComplete;
  m_functionError = functionError;
  facebookLogin();
}

void HelperFacebook::onAuthenticated(const KeptCallback<void(const WretvalFacebookAuth&)>& functionComplete,
                                     const WretvalFacebookAuth& wretval) {
  if (wretval.fSuccess()) {
    // The sign-in is stored before the callback runs, so the callback can already rely on it.
    HelperLoginData::storeSignIn(wretval.userid, wretval.loginid, false);
    HelperLoginData::storeFacebookSignIn();
  }
  functionComplete.callback()(wretval);
}

void HelperFacebook::onFacebookLogin(const Json& success, const Json&) {
  std::string stToken = success["accessToken"].text();
  if (stToken.empty()) return loginFailed();
  m_stToken = stToken;
  if (!m_functionComplete) return;  // the player has left the network's page
  // Empties the members before going on, so a second answer from the network finds no callback and
  // just renews the token.
  auto functionComplete = std::exchange(m_functionComplete, nullptr);
  auto functionError = std::exchange(m_functionError, nullptr);
  facebookAuthenticate(functionComplete.callback(), functionError.callback());
}

// Handles an empty token, a closed web view and a missing web page alike. Dropping
// m_functionComplete means that a token arriving later no longer continues this sign-in.
void HelperFacebook::loginFailed() {
  signInFacebookComplete();
  m_functionComplete = nullptr;
  m_functionError.callOnce(LS("qy.login.play.facebook.error.text"));
}

void HelperFacebook::showOffers(const Callback<void(const std::string&)>& functionSuccess,
                                const Callback<void(const Json&)>& functionError) {
  // Keeps both callbacks together until the answer comes; the callback given to callGraph refers
  // to this object.
  struct Offers : virtual Object {
    void answer(const Json& success, const Json& fail) {
      // A failure can come in two shapes: as a separate value or as an "error" member within the
      // success value. The error callback gets whichever of them is there.
      if (!success.fNone() && !success.has("error")) {
        functionSuccess.callOnce(success["third_party_id"].text());
      } else {
        functionError.callOnce(fail.fNone() ? success : fail);
      }
    }
    KeptCallback<void(const std::string&)> functionSuccess;
    KeptCallback<void(const Json&)> functionError;
  };
  Ref<Offers> offers = make<Offers>();
  offers->functionSuccess = functionSuccess;
  offers->functionError = functionError;
  platform::socialNetwork().callGraph("/me/", Json::object({{"fields", "third_party_id"}}),
                                      {offers.get(), &Offers::answer});
}

void HelperFacebookWeb::facebookInit() {
  // Outside a web page nothing is started, so waitForInit has to run through its attempts.
  if (!platform::webPage()) return;
  platform::socialNetwork().start(helperFacebook_cpp::stAppId(),
                                  Json::object({{"status", true}, {"frictionlessRequests", true}, {"version", "v2.8"}}),
                                  {this, &HelperFacebookWeb::onFacebookInit});
}

void HelperFacebookWeb::facebookLogin() {
  if (!platform::webPage()) return loginFailed();
  platform::socialNetwork().signIn(helperFacebook_cpp::stPermissions, nullptr,
                                   {this, &HelperFacebookWeb::onFacebookLogin});
}

void HelperFacebookMobile::facebookInit() {
  platform::socialNetwork().start(helperFacebook_cpp::stAppId(), Json(), {this, &HelperFacebookMobile::onFacebookInit});
}

void HelperFacebookMobile::facebookLogin() {
  // Closes what an earlier attempt left open, before m_webview and m_closeBar are set anew.
  signInFacebookComplete();
  m_webview = platform::socialNetwork().openWebView(200, 100);
  // Closing the bar counts as a failed login, so the caller gets an answer even if the player
  // gives up. Without a web view there is no bar.
  if (m_webview) m_closeBar = s_showCloseBar(m_webview, {this, &HelperFacebookMobile::loginFailed});
  platform::socialNetwork().signIn(helperFacebook_cpp::stPermissions, m_webview,
                                   {this, &HelperFacebookMobile::onFacebookLogin});
}

void HelperFacebookMobile::signInFacebookComplete() {
  // The bar goes first, as it was made for the web view.
  disposeAndClear(m_closeBar);
  disposeAndClear(m_webview);
}

void HelperFacebookMobile::onDispose() {
  // Closes the web view and its bar before the base class disposes of the rest.
  signInFacebookComplete();
  HelperFacebook::onDispose();
}

}  // namespace services
