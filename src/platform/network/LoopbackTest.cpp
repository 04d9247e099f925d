/*
 * Checks that fOnThisMachine() judges the complete host: first with addresses of this machine in
 * various spellings, then with lookalikes and malformed addresses.
 */
#include "platform/network/Loopback.h"

#include <gtest/gtest.h>

namespace platform {

TEST(Loopback, isToldByTheWholeHost) {
  for (const char* url : {"http://localhost", "http://LocalHost:8080/qy/", "https://127.0.0.1?a=b@c",
                          "http://127.9.8.7:1/x", "http://[::1]/", "http://[::1]:80#top"}) {
    EXPECT_TRUE(fOnThisMachine(url)) << url;
  }
  for (const char* url :
       {"http://localhost.example.com/", "http://127.0.0.1@example.com/", "http://localhost:80@example.com/",
        "http://127.0.0.1.example.com", "http://127.example.com", "http://127.0.0.256/", "http://[::1].example.com",
        "http://example.com\\@localhost/", "http://example.com/localhost", "example.com/?to=http://localhost",
        "http://128.0.0.1", "://localhost", "localhost", ""}) {
    EXPECT_FALSE(fOnThisMachine(url)) << url;
  }
}

}  // namespace platform
