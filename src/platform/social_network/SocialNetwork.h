#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Callback.h"
#include "platform/formats/Json.h"

namespace platform {

// A web view above the application. It disappears when it is disposed.
class WebView : public virtual Object {
 public:
  // The margins that it leaves free, in pixels.
  virtual int marginX() const = 0;
  virtual int marginY() const = 0;
};

// The social network with whose account players may sign in, through its own software. Each call is answered later,
// between frames: with the result, or with an object that describes the error.
class SocialNetwork {
 public:
  using Answered = Callback<void(const Json& success, const Json& fail)>;

  virtual ~SocialNetwork() = default;
  // Opens a view for the network's sign-in page, or returns null if the device has no web views.
  virtual Ref<WebView> openWebView(int marginX, int marginY) = 0;

  virtual void start(std::string_view stAppId, const Json& options, const Answered& answered) = 0;
  // The result's "accessToken" identifies the player. `view` is null if the hosting page shows the sign-in.
  virtual void signIn(std::string_view stPermissions, WebView* view, const Answered& answered) = 0;
  virtual void callGraph(std::string_view stPath, const Json& parameters, const Answered& answered) = 0;
};

// The device's implementation or, while there is a ScriptedSocialNetwork, that of the test. Desktops have none: every
// call fails with an error.
SocialNetwork& socialNetwork();

// A network for which the test answers.
class ScriptedSocialNetwork : public SocialNetwork {
 public:
  ScriptedSocialNetwork();
  ~ScriptedSocialNetwork() override;
  Ref<WebView> openWebView(int marginX, int marginY) override;
  void start(std::string_view stAppId, const Json& options, const Answered& answered) override;
  void signIn(std::string_view stPermissions, WebView* view, const Answered& answered) override;
  void callGraph(std::string_view stPath, const Json& parameters, const Answered& answered) override;

  // All calls so far: "start 123", "signIn public_profile", "graph /me/".
  std::vector<std::string> calls;
  Weak<WebView> view;
  // Answers the latest call successfully.
  void succeed(const Json& success) { answer(success, Json()); }
  void fail(const Json& fail) { answer(Json(), fail); }

 private:
  void answer(const Json& success, const Json& fail);

  KeptCallback<void(const Json&, const Json&)> m_answered;
  SocialNetwork* m_networkBefore;
};

}  // namespace platform
