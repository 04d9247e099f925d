/*
 * Starts the servers with a signed-in player, reads the watch page of each video, and collects the
 * picture paths in a set, so that a picture used in several shots is requested once.
 */
#include <gtest/gtest.h>

#include "features/university/model/KvideoContent.h"
#include "standin/art/Paint.h"
#include "testing/Browser.h"
#include "testing/SignedIn.h"

namespace standin {

TEST(University, eachVideoHasAPageWhosePicturesAreAllHere) {
  testing::SignedIn in;
  std::string urlHost = text("http://localhost:", in.servers.standin->portWeb());
  std::set<std::string> paths;
  for (const university::KvideoContent& content : university::KvideoContent::rows()) {
    std::string stPage = testing::browse(text(urlHost, "/watch?v=", content.stURL));
    EXPECT_NE(stPage.find(content.nameUI().toString()), stPage.npos);
    // A link to another host would contain a double slash.
    EXPECT_EQ(stPage.find("//"), stPage.npos);
    for (std::size_t at = 0; (at = stPage.find("src=\"", at)) != stPage.npos;) {
      at += 5;
      paths.insert(stPage.substr(at, stPage.find('"', at) - at));
    }
  }
  EXPECT_GT(paths.size(), 10u);
  // The pictures are requested in a small size, which is painted faster.
  for (std::string stPath : paths) {
    // Replaces exactly four characters, so the resolution in the page must have four digits, as
    // 1080 and 2160 do.
    std::size_t at = stPath.find("/en/") + 4;
    stPath.replace(at, 4, "768");
    EXPECT_TRUE(testing::browse(urlHost + stPath).starts_with("\x89PNG")) << stPath;
  }
}

}  // namespace standin
