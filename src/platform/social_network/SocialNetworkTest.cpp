/*
 * Checks that a sign-in on a desktop fails with an error, which comes only after the call has
 * returned, and that the reason is logged.
 */
#include "platform/social_network/SocialNetwork.h"

#include <gtest/gtest.h>

#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/WaitUntil.h"

namespace platform {

TEST(SocialNetwork, saysThatADesktopHasNone) {
  testing::Log log;
  std::string stError;
  testing::Calls answered([&](const Json& success, const Json& fail) {
    EXPECT_TRUE(success.fNone());
    stError = fail["error"].text();
  });
  socialNetwork().signIn("email", socialNetwork().openWebView(0, 0).get(), answered);
  // The answer must not come from within the call itself.
  EXPECT_EQ(stError, "");
  EXPECT_TRUE(testing::waitUntil([&] { return !stError.empty(); }));
  EXPECT_TRUE(log.took("SocialNetwork: there is none on this device"));
}

}  // namespace platform
