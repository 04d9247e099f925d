/*
 * Tests the armature sprite against a small animation packed in memory, in which a coin moves 100
 * units to the right within half a second. `pass` drives both clocks involved, the frames that
 * delayed callbacks wait for and the skeleton clock that moves figures, so the tests can tell the
 * two apart. The position is read from the sprite's bounds.
 */
#include "display/rigbone/SpriteArmature.h"

#include <gtest/gtest.h>

#include "platform/formats/Amf3.h"
#include "platform/formats/ByteWriter.h"
#include "platform/formats/Json.h"
#include "platform/formats/Zlib.h"
#include "platform/glaze/skeleton/SkeletonClock.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Textures.h"

namespace display {

class SpriteArmatureTest : public ::testing::Test {
 protected:
  // Sets up one texture with good data, one whose data file is missing, and one whose file holds
  // no readable objects.
  SpriteArmatureTest() {
    textures.add("a/animations/coin", 40, 40, 0xFFFF8000);
    textures.add("a/animations/gone", 40, 40);
    textures.add("a/animations/cut", 40, 40);
    textures.mp_path_file["png/zv/en/1080/a/animations/coin.dat"] =
        "picture" +
        block(
            R"({"width": 40, "height": 40, "SubTexture": [{"name": "coin", "x": 0, "y": 0, "width": 40, "height": 40}]})") +
        block(R"({"name": "coin", "armature": [{"name": "Coin", "bone": [{"name": "coin", "picture": "coin"}],
                  "animation": [{"name": "roll", "seconds": 0.5, "track": [{"bone": "coin", "key": [{"at": 0},
                                 {"at": 0.5, "x": 100}]}]}]}]})");
    textures.mp_path_file["png/zv/en/1080/a/animations/cut.dat"] = "cut off";
    textures.loadManifest();
    EXPECT_TRUE(log.took("a/animations/gone.dat"));
    textures.settle();
  }
  ~SpriteArmatureTest() override { owner->dispose(); }

  // Packs an object as the data files hold it. The length follows the bytes, so that a reader can
  // start from the end of the file.
  static std::string block(std::string_view stJson) {
    std::string bytes = platform::deflate(platform::writeAmf3(platform::Json::parse(stJson)));
    platform::ByteWriter length;
    length.int32(int32_t(bytes.size()));
    return bytes + length.take();
  }
  // Each frame lasts 100 ms and comes before the skeleton clock's step.
  void pass(int cframe) {
    for (; cframe > 0; --cframe) {
      textures.frames.next(100);
      glaze::SkeletonClock::instance().advance();
    }
  }
  // The left edge of the coin. Its picture is 40 wide and centred, so it starts at -20.
  double x(const SpriteArmature* sprite) { return sprite->getBounds().x; }

  testing::Log log;
  testing::Textures textures;
  Ref<testing::Owner> owner = make<testing::Owner>();
  Ref<Txman> txman = make<Txman>(owner);
};

TEST_F(SpriteArmatureTest, playsWhileItIsOnTheStage) {
  auto sprite = make<SpriteArmature>(owner, txman, "a/animations/coin", "Coin");
  auto other = make<SpriteArmature>(owner, txman, "a/animations/coin", "Coin", "roll");
  // Two sprites of the same animation share one texture.
  EXPECT_EQ(txman->rgtextureCreated().size(), 1u);
  glaze::SkeletonClock::instance().advance();
  std::string called;
  testing::Calls complete([&] { called += "complete "; });
  sprite->play(owner, "roll", complete);
  pass(2);
  EXPECT_EQ(x(sprite), -20);
  textures.engine->stage().addChild(sprite);
  pass(2);
  // After 200 of 500 ms the coin has moved 40 of its 100 units, from -20 to 20.
  EXPECT_NEAR(x(sprite), 20, 1);
  EXPECT_EQ(x(other), -20);
  EXPECT_EQ(called, "");
  pass(2);  // the callback follows the clock, whatever the figure shows
  EXPECT_EQ(called, "complete ");
  // 600 ms have passed since `play`, enough for the callback, but the figure spent only 400 of
  // them on the stage and hasn't finished.
  EXPECT_TRUE(sprite->fPlaying());

  // Cancelling drops the callback and not the animation: after 500 of 1000 ms the coin is half
  // way, at -20 + 50 = 30.
  sprite->playAdvanced(owner, "roll", 0, 1000, 1, complete)->cancel();
  pass(5);
  EXPECT_NEAR(x(sprite), 30, 1);
  sprite->stop();
  pass(1);
  EXPECT_NEAR(x(sprite), 30, 1);
  sprite->reset("roll");
  EXPECT_EQ(x(sprite), -20);
  sprite->playLoop("roll");
  pass(20);
  EXPECT_TRUE(sprite->fPlaying());
  EXPECT_EQ(called, "complete ");

  sprite->dispose();
  EXPECT_EQ(glaze::SkeletonClock::instance().carmature(), 0);
  sprite->play(owner, "roll", complete);
  EXPECT_TRUE(log.took("Why are we being called after we have been disposed of?"));
}

TEST_F(SpriteArmatureTest, keepsNobodyWaitingForAMissingFigure) {
  int ccomplete = 0;
  testing::Calls complete([&] { ++ccomplete; });
  // Four ways to have no figure: an unknown armature, a missing data file, an unreadable one, and
  // an unlisted texture.
  for (const char* txname : {"a/animations/coin", "a/animations/gone", "a/animations/cut", "a/unlisted"}) {
    auto sprite = make<SpriteArmature>(owner, txman, txname, "Nobody");
    EXPECT_TRUE(log.took(text("There is no armature Nobody in: ", txname)));
    textures.engine->stage().addChild(sprite);
    sprite->play(owner, "roll", complete);
    sprite->playLoop("roll");
    EXPECT_FALSE(sprite->fPlaying());
  }
  auto sprite = make<SpriteArmature>(owner, txman, "a/animations/coin", "Coin");
  sprite->play(owner, "fly", complete);
  pass(1);
  // Four callbacks from the loop, and one for the unknown animation of a figure that exists.
  EXPECT_EQ(ccomplete, 5);
  EXPECT_TRUE(log.took("There is no skeleton data for: a/animations/gone"));
  EXPECT_TRUE(log.took("There is no skeleton data for: a/animations/cut"));
  EXPECT_TRUE(log.took("Could not find texture in our loaded manifests: a/unlisted"));
}

}  // namespace display
