#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Callback.h"
#include "platform/formats/Json.h"

namespace platform {

// A web view that lies over the application. It leaves the screen when it is disposed.
class WebView : public virtual Object {
 public:
  // Pixels that it leaves free at the sides, and above and below.
  virtual int marginX() const = 0;
  virtual int marginY() const = 0;
};

// The social network with whose account players may sign in, as its own software offers it. One that was asked answers
// later, between frames: with a record, or with one that tells what went wrong.
class SocialNetwork {
 public:
  using Answered = Callback<void(const Json& success, const Json& fail)>;

  virtual ~SocialNetwork() = default;
  // A view for the network's sign-in page, or none where the device has no such views.
  virtual Ref<WebView> openWebView(int marginX, int marginY) = 0;

  virtual void start(std::string_view stAppId, const Json& options, const Answered& answered) = 0;
  // The record's "accessToken" proves who the player is. `view` is none where the hosting page shows the sign-in.
  virtual void signIn(std::string_view stPermissions, WebView* view, const Answered& answered) = 0;
  virtual void callGraph(std::string_view stPath, const Json& parameters, const Answered& answered) = 0;
};

// The device's, or a test's while a ScriptedSocialNetwork lives. On desktops there is none: everything fails there, and
// says so.
SocialNetwork& socialNetwork();

// A network that a test plays. It answers when the test says so.
class ScriptedSocialNetwork : public SocialNetwork {
 public:
  ScriptedSocialNetwork();
  ~ScriptedSocialNetwork() override;
  Ref<WebView> openWebView(int marginX, int marginY) override;
  void start(std::string_view stAppId, const Json& options, const Answered& answered) override;
  void signIn(std::string_view stPermissions, WebView* view, const Answered& answered) override;
  void callGraph(std::string_view stPath, const Json& parameters, const Answered& answered) override;

  // What was asked: "start 123", "signIn public_profile", "graph /me/".
  std::vector<std::string> calls;
  Weak<WebView> view;
  // Answers the latest call.
  void succeed(const Json& success) { answer(success, Json()); }
  void fail(const Json& fail) { answer(Json(), fail); }

 private:
  void answer(const Json& success, const Json& fail);

  KeptCallback<void(const Json&, const Json&)> m_answered;
  SocialNetwork* m_networkBefore;
};

}  // namespace platform
