/*
 * Keeps a pointer to the current social network and supplies two implementations. The initial one
 * refuses requests with an error; a ScriptedSocialNetwork installs itself for its lifetime,
 * records requests as text and replies when answer() is called. Scripted networks that overlap
 * must be destroyed in reverse order, since each puts back the pointer it found.
 */
#include "platform/social_network/SocialNetwork.h"

#include "base/Log.h"
#include "base/Text.h"
#include "platform/background/Background.h"

namespace platform {

namespace socialNetwork_cpp {

class NoSocialNetwork : public SocialNetwork {
 public:
  Ref<WebView> openWebView(int, int) override { return nullptr; }
  void start(std::string_view, const Json&, const Answered& answered) override { refuse(answered); }
  void signIn(std::string_view, WebView*, const Answered& answered) override { refuse(answered); }
  void callGraph(std::string_view, const Json&, const Answered& answered) override { refuse(answered); }

 private:
  struct Refusal : Finished {
    void finish() override {
      answered.callOnce(Json(), Json::object({{"error", "There is no social network on this device"}}));
    }
    KeptCallback<void(const Json&, const Json&)> answered;
  };

  // The callback isn't called directly: it travels in the Refusal given to handOver, whose
  // finish() calls it with an empty result and the error.
  static void refuse(const Answered& answered) {
    logLine(LogLevel::Info, "SocialNetwork", "SocialNetwork: there is none on this device");
    auto refusal = std::make_unique<Refusal>();
    refusal->answered = answered;
    handOver(std::move(refusal));
  }
};

struct ScriptedWebView : WebView {
  ScriptedWebView(int marginX, int marginY) : m_marginX(marginX), m_marginY(marginY) {}
  int marginX() const override { return m_marginX; }
  int marginY() const override { return m_marginY; }
  const int m_marginX, m_marginY;
};

// Returns a reference to the pointer, so the scripted network can replace it. The statics are
// created at the first call, whichever code makes it.
SocialNetwork*& current() {
  static NoSocialNetwork none;
  static SocialNetwork* network = &none;
  return network;
}

}  // namespace socialNetwork_cpp

SocialNetwork& socialNetwork() {
  return *socialNetwork_cpp::current();
}

ScriptedSocialNetwork::ScriptedSocialNetwork() : m_networkBefore(socialNetwork_cpp::current()) {
  socialNetwork_cpp::current() = this;
}

ScriptedSocialNetwork::~ScriptedSocialNetwork() {
  socialNetwork_cpp::current() = m_networkBefore;
}

Ref<WebView> ScriptedSocialNetwork::openWebView(int marginX, int marginY) {
  Ref<WebView> opened = make<socialNetwork_cpp::ScriptedWebView>(marginX, marginY);
  view = opened;
  return opened;
}

void ScriptedSocialNetwork::start(std::string_view stAppId, const Json&, const Answered& answered) {
  calls.push_back(text("start ", stAppId));
  // There is one slot for the callback, so a new request of any kind replaces the one before, and
  // answer() replies to the latest.
  m_answered = answered;
}

void ScriptedSocialNetwork::signIn(std::string_view stPermissions, WebView*, const Answered& answered) {
  calls.push_back(text("signIn ", stPermissions));
  m_answered = answered;
}

void ScriptedSocialNetwork::callGraph(std::string_view stPath, const Json& parameters, const Answered& answered) {
  // Unlike start, which ignores its Json, this records the parameters too, as text after the path.
  calls.push_back(text("graph ", stPath, " ", parameters.write()));
  m_answered = answered;
}

void ScriptedSocialNetwork::answer(const Json& success, const Json& fail) {
  m_answered.callOnce(success, fail);
}

}  // namespace platform
