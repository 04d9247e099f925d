/*
 * Runs the bench in an offscreen window, lets it save its pictures below the cache folder and
 * reads them back. Both tests go through fWrites(), which passes frames and advances the engine
 * until the callback has come or a wait gives up.
 */
#include "developer/test_bench/Testbench.h"

#include <gtest/gtest.h>

#include <optional>
#include <set>

#include "developer/test_bench/Benchsheet.h"
#include "platform/glaze/Engine.h"
#include "platform/picture/PictureFile.h"
#include "platform/storage/Folder.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Servers.h"
#include "testing/WaitUntil.h"

namespace developer {

// Runs the bench with pictures from the stand-in's content server.
class TestbenchTest : public testing::Test {
 protected:
  // Returns whether all pictures were saved.
  bool fWrites(const std::string& stSheet, const std::string& path) {
    services::HelperDeveloper::overrideServers(text("web=", servers.standin->portWeb()));
    Ref<platform::Window> window =
        make<platform::Window>(platform::WindowSettings{.title = "", .width = 640, .height = 360, .fOffscreen = true});
    Ref<Testbench> bench = make<Testbench>(window, stSheet);
    std::optional<bool> fWritten;
    testing::Calls written([&](bool fAll) { fWritten = fAll; });
    // The path is cut out of the folder's path plus a part that begins with a slash, so callers
    // pass "/bench.png" and not "bench.png".
    bench->writePictures(platform::cacheFolder().path() + path, written);
    // The time limit applies to each sheet separately.
    for (std::size_t isheet = 0; isheet < benchsheets().size() && !fWritten; ++isheet) {
      // Counted anew for each sheet: one more file ends this wait and begins the next with a fresh
      // time limit. The callback ends the loop early.
      std::size_t cfile = platform::cacheFolder().list().size();
      testing::waitUntil([&] {
        frames.next(50);
        bench->engine().advance();
        return fWritten || platform::cacheFolder().list().size() > cfile;
      });
    }
    EXPECT_TRUE(fWritten);
    bench->dispose();
    // A callback that never came counts as a failure.
    return fWritten.value_or(false);
  }

  // Members are built in this order and destroyed in reverse, so the log outlives the rest.
  testing::Log log;
  testing::GameContext context{nullptr, nullptr, nullptr};  // null, since the bench sets them
  testing::Servers servers;
  testing::Frames frames;
};

TEST_F(TestbenchTest, writesAPictureOfEachSheet) {
  EXPECT_TRUE(fWrites("", "/bench.png"));
  for (const BenchsheetRow& sheet : benchsheets()) {
    std::optional<std::string> file = platform::cacheFolder().read(text("bench_", sheet.name, ".png"));
    platform::Picture picture = platform::readPicture(file.value_or(""), sheet.name);
    std::set<uint32_t> colors;
    for (int y = 0; y < picture.height(); ++y) {
      for (int x = 0; x < picture.width(); ++x) colors.insert(picture.pixel(x, y));
    }
    // A blank sheet has a single color, so it fails here.
    EXPECT_GT(colors.size(), 500u) << sheet.name;
    // In this place stands the last of many figures, which is drawn last.
    EXPECT_TRUE(sheet.name != "garments" || picture.pixel(538, 302) != picture.pixel(2, 302));
  }
}

TEST_F(TestbenchTest, tellsWhenAPictureCannotBeWritten) {
  // A sheet is named, so one picture is due, in a folder that doesn't exist.
  EXPECT_FALSE(fWrites("choices", "/no/folder/bench.png"));
  EXPECT_TRUE(log.took("Can't write"));
}

}  // namespace developer
