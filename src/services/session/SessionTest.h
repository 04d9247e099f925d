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

// A device on which nothing is stored yet; the test answers in place of the servers.
class SessionTest : public testing::Test {
 protected:
  SessionTest() { startUp(); }
  // The steps of the start-up before the sign-in. Tests that make a context of their own call it, too.
  static void startUp() {
    AxiomaticSettings::mkFromJSON(R"({"env": "qyhome", "world": "corvella", "main-url": "http://web/qy/"})");
    Plat::initDeviceValues(Kruntime::fWeb() ? Kdevprofile::BrowserFirefox : Kdevprofile::TabletiPad3,
                           Kdistributor::WebStore);
  }

  void store(const KstorageKey& key, const platform::StoredValue& value) { HelperSharedObject::write(key, value); }
  std::string stored(const KstorageKey& key) { return HelperSharedObject::readString(key); }

  // The servlet of the latest request, such as "login", if that waits for an answer.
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
  // Makes the request fail, as well as its second attempt.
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
  // Tests that reset it use the machine's real network.
  std::optional<platform::ScriptedHttp> http{std::in_place};
};

}  // namespace services
