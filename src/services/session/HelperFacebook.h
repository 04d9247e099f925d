#pragma once

#include <string>
#include <string_view>

#include "core/display_strings/FString.h"
#include "platform/formats/Json.h"
#include "services/web_server/Wreq.h"

namespace platform {
class WebView;
}
namespace testing {
class GameContext;
}

namespace services {

// The web server's answer to the social network's token.
struct WretvalFacebookAuth : Wretval {
  WretvalFacebookAuth(Wreq* wreq, const std::string& stAnswer);
  int32_t userid = 0;
  std::string loginid;
};

// Signs players in with their account at the social network: the network confirms who the player is with a token, and
// the web server exchanges the token for a session. There is one instance in a run, created by the automatic sign-in
// where the environment allows it.
class HelperFacebook : public virtual Object {
 public:
  using Complete = Callback<void(const WretvalFacebookAuth& wretval)>;
  using Failed = Callback<void(const FString& stError)>;

  // Only the automatic sign-in calls this.
  static HelperFacebook* mk();
  static HelperFacebook* instance() { return s_instance; }

  // Whether the player is signed in at the network.
  bool fSession() const { return !m_stToken.empty(); }
  // Calls back when the network's software has started, or after three seconds.
  void waitForInit(const Callback<void()>& callback);
  // Signs the player in, first at the network if that is needed. `functionComplete` gets the web server's answer, good
  // or bad; `functionError` is called when the network didn't sign the player in. A success is remembered for the next
  // start.
  void facebookAuthenticate(const Complete& functionComplete, const Failed& functionError);
  // Called when the hosting page has signed the player in at the network.
  void facebookAuthenticatedFromHTML(std::string_view stToken) { m_stToken = stToken; }
  // Called when the sign-in screen has finished.
  virtual void signInFacebookComplete() {}
  // Passes the player's id for external offer services to `functionSuccess`, or the network's error to the other
  // callback.
  void showOffers(const Callback<void(const std::string& stThirdPartyId)>& functionSuccess,
                  const Callback<void(const platform::Json& fail)>& functionError);

 protected:
  virtual void facebookInit() = 0;
  virtual void facebookLogin() = 0;

  void onFacebookInit() { m_fFacebookInitialized = true; }
  void onFacebookLogin(const platform::Json& success, const platform::Json& fail);
  void loginFailed();

 private:
  friend class testing::GameContext;
  static Ref<HelperFacebook> s_instance;

  void checkInit(const KeptCallback<void()>& callback);
  void onAuthenticated(const KeptCallback<void(const WretvalFacebookAuth&)>& functionComplete,
                       const WretvalFacebookAuth& wretval);

  bool m_fFacebookInitialized = false;
  std::string m_stToken;
  int32_t m_countWait = 0;
  // The callbacks of the running sign-in at the network.
  KeptCallback<void(const WretvalFacebookAuth&)> m_functionComplete;
  KeptCallback<void(const FString&)> m_functionError;
};

// In browser builds, the hosting page shows the network's sign-in.
class HelperFacebookWeb : public HelperFacebook {
 protected:
  void facebookInit() override;
  void facebookLogin() override;
};

// On phones, the network's sign-in page is shown in a web view above the client. A bar around it has a button with
// which the player can leave it.
class HelperFacebookMobile : public HelperFacebook {
 public:
  void signInFacebookComplete() override;

  // Shows the bar around the view until the result is disposed, and calls back when its button is clicked. Installed by
  // a higher floor, which can draw.
  using ShowCloseBar = Callback<Ref<Disposable>(platform::WebView* view, const Callback<void()>& onClose)>;
  static void functionShowCloseBar(const ShowCloseBar& function) { s_showCloseBar = function; }

 protected:
  void facebookInit() override;
  void facebookLogin() override;
  void onDispose() override;

 private:
  friend class testing::GameContext;
  inline static ShowCloseBar s_showCloseBar;
  Ref<platform::WebView> m_webview;
  Ref<Disposable> m_closeBar;
};

}  // namespace services
