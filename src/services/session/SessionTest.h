#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "platform/network/HttpClient.h"
#include "platform/social_network/SocialNetwork.h"
#include "platform/storage/Folder.h"
#include "services/storage/HelperSharedObject.h"
#include "testing/Calls.h"
#include "testing/ErrorDialogs.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace services {

// A device on which nothing is stored yet, and servers that a test plays.
class SessionTest : public testing::Test {
 protected:
  SessionTest() { startUp(); }
  // What comes before the sign-in, also in a context of the test's own.
  static void startUp() {
    AxiomaticSettings::mkFromJSON(R"({"env": "qyhome", "world": "corvella", "main-url": "http://web/qy/"})");
    Plat::initDeviceValues(Kruntime::fWeb() ? Kdevprofile::BrowserFirefox : Kdevprofile::TabletiPad3,
                           Kdistributor::WebStore);
  }

  void store(const KstorageKey& key, const platform::StoredValue& value) { HelperSharedObject::write(key, value); }
  std::string stored(const KstorageKey& key) { return HelperSharedObject::readString(key); }

  // The servlet that the latest request asks, if it still waits for its answer: "login".
  std::string asked() const {
    int irequest = http->crequest() - 1;
    if (irequest < 0 || !http->fWaiting(irequest)) return std::string();
    return http->request(irequest).url.substr(std::string_view("http://web/qy/").size());
  }
  std::string variable(std::string_view name) const {
    for (const auto& [nameOther, value] : http->request(http->crequest() - 1).variables) {
      if (nameOther == name) return value;
    }
    return "missing";
  }
  void answer(std::string_view body) { http->answer(http->crequest() - 1, body); }
  // The server can't be reached, not even at the second attempt.
  void failToAnswer() {
    for (int i = 0; i < 2; ++i) http->answer(http->crequest() - 1, {.status = 500});
    EXPECT_TRUE(log.took("HTTP STATUS: (500)"));
    EXPECT_TRUE(log.took("-Could not load: "));
  }

  testing::Log log;
  testing::GameContext context;
  testing::ErrorDialogs dialogs;
  testing::Frames frames;
  platform::TemporaryFolders folders;
  platform::ScriptedSocialNetwork network;
  // Without it, the network is the machine's.
  std::optional<platform::ScriptedHttp> http{std::in_place};
};

}  // namespace services
