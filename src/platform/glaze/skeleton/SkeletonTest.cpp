/*
 * Tests skeletons from the packed file to the pixels on the stage. The conversion tool makes the
 * robot's file, the fixture's parse waits until it's decoded, and the tests then build armatures,
 * pose them and compare captured pixels, bounds or hits. Time comes from a clock that the tests
 * advance themselves, so poses are reproducible. Other tests feed in damaged files and invalid
 * descriptions, which must be logged without stopping the program.
 */
#include <gtest/gtest.h>
#include <unistd.h>
#include <algorithm>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "platform/background/Background.h"
#include "platform/clock/Clock.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/ParticleSystem.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/skeleton/SkeletonClock.h"
#include "platform/glaze/skeleton/SkeletonFactory.h"
#include "platform/picture/PictureFile.h"
#include "testing/Calls.h"
#include "testing/Log.h"

namespace glaze {

// Gives each test a fresh engine in an offscreen window. The stage has 2400 x 1200 units on 1200 x
// 600 pixels, so stage positions are halved to find a pixel.
class SkeletonTest : public testing::Test {
 protected:
  SkeletonTest() {
    EXPECT_TRUE(engine->makeContext());
    engine->start();
  }
  ~SkeletonTest() override {
    // The factory goes first, so that its textures are disposed while the engine still exists.
    factory->dispose();
    engine->dispose();
  }

  // Runs the conversion tool on the test figure, and returns the file that it writes.
  static std::string made(const std::string& stFile, const char* stOption = "") {
    // The process number keeps test runs at the same time out of each other's folders.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / text("skeleton", getpid());
    // The paths are relative, so the tests have to be started in the root folder of the sources.
    std::string stTool = text("tools/make_skeleton.py src/platform/glaze/testdata/robot/robot.json ", stOption, " ");
    EXPECT_EQ(std::system((stTool + folder.string()).c_str()), 0);
    std::string bytes = read(folder / stFile);
    std::filesystem::remove_all(folder);
    return bytes;
  }
  // A file that can't be opened gives an empty string, so the failure only shows in what the
  // caller does with it.
  static std::string read(const std::filesystem::path& path) {
    std::ifstream stream(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
  }
  // The tool is run once per process, and later tests reuse the bytes.
  static const std::string& packed() {
    static const std::string bytes = made("robot.png");
    return bytes;
  }

  // Parses a file and waits for its atlas. The event must not be fired within the call itself, so
  // it's checked before finished work is handed over. The number of rounds is limited, so that a
  // missing event fails the test instead of hanging it.
  void parse(std::string_view bytes, std::string_view stFile) {
    bool fParsed = false;
    testing::Calls parsed([&] { fParsed = true; });
    factory->parsed.add(parsed);
    factory->parse(bytes, stFile);
    EXPECT_FALSE(fParsed);
    for (int iwait = 0; iwait < 1000 && !fParsed; ++iwait) platform::handOverFinished(10);
    EXPECT_TRUE(fParsed) << stFile;
    // The listener is a local object, so it mustn't stay registered after this function.
    factory->parsed.remove(parsed);
  }

  platform::ManualClock clock;
  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 1200, .height = 600, .fOffscreen = true});
  Ref<Engine> engine = make<Engine>(window, 2400, 1200);
  Ref<SkeletonFactory> factory = make<SkeletonFactory>();
};

TEST_F(SkeletonTest, buildsAndMovesWhatTheToolMakes) {
  parse(packed(), "games/robots/robot.png");
  ASSERT_TRUE(factory->skeleton("robot") && factory->atlas("robot"));
  EXPECT_EQ(factory->skeleton("robot")->rgarmature[1].name, "star");
  // The first name is no armature, and the second call names a skeleton that doesn't exist.
  EXPECT_FALSE(factory->build("robber"));
  EXPECT_FALSE(factory->build("robot", "", "robots"));
  Ref<Armature> robot = factory->build("robot");
  robot->setPosition(400, 900);
  engine->stage().addChild(robot);

  // Compares the pixel at a stage position with a colour. Each channel may differ by up to 23,
  // which leaves room for smoothing and compression; alpha is ignored.
  auto fShows = [&](double x, double y, uint32_t rgb) {
    uint32_t color = engine->capture().pixel(int(x / 2), int(y / 2));
    bool fNear = true;
    for (int shift : {0, 8, 16}) fNear &= std::abs(int(color >> shift & 0xFF) - int(rgb >> shift & 0xFF)) < 24;
    return fNear;
  };
  constexpr uint32_t kEye = 0x9BFFD0, kFace = 0x14283C;
  // The height comes to 500, so this looks at pixel (179, 250), in an eye.
  EXPECT_TRUE(fShows(358, 900 - 316 - 180 + 96, kEye));
  // In "idle" the robot moves down by 10 in a second, and blinks after 1.6.
  EXPECT_EQ(robot->play("idle", 0), 2);
  SkeletonClock::instance().add(robot);
  // Run before time moves, so that the 1650 ms are counted from here.
  SkeletonClock::instance().advance();
  clock.advance(1650);
  SkeletonClock::instance().advance();
  // The clock stands still between these two calls, so the second must not change the pose.
  SkeletonClock::instance().advance();
  EXPECT_TRUE(fShows(358, 900 - 316 - 180 + 96, kFace));
  // An hour later "idle" must still be playing, since it's endless.
  clock.advance(1000 * 60 * 60);
  SkeletonClock::instance().advance();
  EXPECT_TRUE(robot->fPlaying());

  // Twice, at three times the speed. After that it stays in the last pose.
  EXPECT_EQ(robot->play("wave", 0, 0.4, 2), 0.8);
  // An unknown animation is refused, and the present one goes on.
  EXPECT_FALSE(robot->play("fly"));
  EXPECT_TRUE(robot->fPlaying());
  // Just beyond the 0.8 seconds that two rounds of 0.4 take.
  robot->advance(0.9);
  EXPECT_FALSE(robot->fPlaying());

  // Without a transition, and without the clock. Then an endless animation begins at the present pose, with a
  // transition.
  SkeletonClock::instance().remove(robot);
  robot->gotoAndStop("hop");
  double top = robot->getBounds().y;
  EXPECT_TRUE(robot->gotoAndStop("hop", 0.45));
  // At 0.45 seconds the hop has lifted the figure by 160.
  EXPECT_NEAR(robot->getBounds().y, top - 160, 3);
  robot->play("idle", 1);
  // The transition has only begun, so the figure is still where the hop left it.
  EXPECT_NEAR(robot->getBounds().y, top - 160, 3);
  robot->advance(0.5);
  // Halfway through the transition of one second, half the height of 160 is left. "idle" has moved
  // down by 5 by then, and half of that counts: 2.5.
  EXPECT_NEAR(robot->getBounds().y, top - 80 + 2.5, 3);
}

TEST_F(SkeletonTest, readsXmlAlike) {
  using platform::Xml;
  parse(packed(), "robot");
  Ref<SkeletonData> data = SkeletonData::read(Xml::parse(made("robot_skeleton.xml", "--xml")));
  // No picture is needed, since only bounds are compared, and these follow from the atlas.
  Ref<GpuTexture> texture = make<GpuTexture>(436, 526);
  Ref<TextureAtlas> atlas = make<TextureAtlas>(texture, Xml::parse(made("robot_texture.xml", "--xml")));
  // Both skeletons are called "robot", so without another name this one would replace the first.
  factory->addSkeleton(data, "furniture");
  factory->addAtlas(atlas, "furniture");
  Ref<Armature> a = factory->build("robot", "hop", "robot"), b = factory->build("robot", "hop", "furniture");
  EXPECT_EQ(a->getBounds(), b->getBounds());
  EXPECT_FALSE(atlas->texture("tail"));
}

TEST_F(SkeletonTest, findsPicturesOnAPage) {
  testing::Log log;
  // At a scale of 0.5 a pixel of the page is two units, so the expected figures below are double
  // those in the description.
  Ref<GpuTexture> texture = make<GpuTexture>(64, 32, 0.5);
  Ref<TextureAtlas> atlas = make<TextureAtlas>(
      texture, platform::Xml::parse(
                   "<atlas width='64' height='32'><SubTexture name='b' x='32' width='16' height='8' rotated='True' "
                   "frameX='-2' frameWidth='20' frameHeight='16'/><SubTexture name='b' width='1' "
                   "height='1'/><SubTexture name='a' x='60' width='16' height='8'/></atlas>"));
  // "a" would reach from 60 to 76 on a page 64 wide, so it's left out and logged.
  EXPECT_TRUE(log.took("picture a"));
  EXPECT_FALSE(atlas->texture("a"));
  ASSERT_TRUE(atlas->texture("b"));
  // "b" is stored rotated, so its height is the width of its region, 16 pixels or 32 units. This
  // also shows that the first of two pictures with the same name is kept.
  EXPECT_EQ(atlas->texture("b")->height(), 32);
  EXPECT_EQ(atlas->region("b"), (Rect{64, 0, 32, 16}));
  EXPECT_EQ(atlas->frame("b"), (Rect{-4, 0, 40, 32}));
  EXPECT_EQ(atlas->frame("a"), Rect());
}

TEST_F(SkeletonTest, takesTouchesWhereItsPicturesAreAndCarriesOtherObjects) {
  parse(packed(), "robot");
  Ref<Armature> robot = factory->build("robot", "wave");
  robot->setPosition(400, 900);
  engine->stage().addChild(robot);
  // The armature itself is hit, not one of its parts.
  EXPECT_EQ(engine->stage().hitTest({400, 700}, true), robot.get());
  EXPECT_EQ(engine->stage().hitTest({400 - 90, 900 - 10}, true), &engine->stage());  // beside the legs

  Ref<Quad> sign = make<Quad>(300, 200, 0xFF0000), other = make<Quad>(10, 10);
  // An unknown bone is refused, and the object stays usable for the next call.
  EXPECT_FALSE(robot->setBoneObject("tail", sign));
  EXPECT_TRUE(robot->setBoneObject("body", sign));
  // This is pixel (345, 435), near the lower right corner of the sign, which shows that the sign
  // is drawn at its full size.
  uint32_t color = engine->capture().pixel((400 + 290) / 2, (900 - 220 + 190) / 2);
  EXPECT_EQ(color, 0xFFFF0000);
  EXPECT_TRUE(robot->setBoneObject("body", other));
  // The armature owns the object on a bone, so replacing it disposes the former one.
  EXPECT_TRUE(sign->fDisposed());
  EXPECT_TRUE(robot->setBoneObject("body", nullptr));
  // With the object gone, the body's own picture takes touches again.
  EXPECT_EQ(engine->stage().hitTest({400, 700}, true), robot.get());
}

TEST_F(SkeletonTest, aClosingRoomStopsOnlyItsOwnArmatures) {
  parse(packed(), "robot");
  Ref<Container> room = make<Container>();
  engine->stage().addChild(room);
  Ref<Armature> inside = factory->build("robot"), outside = factory->build("robot"), away = factory->build("robot");
  room->addChild(inside);
  engine->stage().addChild(outside);
  SkeletonClock& skeletonClock = SkeletonClock::instance();
  for (Armature* armature : {inside.get(), outside.get(), away.get()}) skeletonClock.add(armature);
  // `away` was never put on the stage, so clearing without a room should leave two of the three.
  skeletonClock.clear();
  EXPECT_EQ(skeletonClock.carmature(), 2);
  skeletonClock.clear(room);
  EXPECT_EQ(skeletonClock.carmature(), 1);
  engine->stage().removeChildren();
  // Gives up the test's own reference, so that the clock can be seen to let go of an armature that
  // has left the stage.
  outside = nullptr;
  skeletonClock.advance();
  clock.advance(1000);
  skeletonClock.advance();
  EXPECT_EQ(skeletonClock.carmature(), 0);
}

TEST_F(SkeletonTest, survivesBrokenFiles) {
  testing::Log log;
  // Without its last 100 bytes the file no longer ends in a valid length.
  std::string cut = packed().substr(0, packed().size() - 100), noPicture = packed();
  // Damages a byte near the beginning, in the picture, and leaves the atlas and skeleton at the
  // end intact.
  noPicture[200] ^= 0x55;
  parse(cut, "cut");
  EXPECT_TRUE(log.took("cut"));
  // The skeleton's own name is lost with its data, so it's found under the file's name.
  EXPECT_TRUE(factory->skeleton("cut") && !factory->build("robot"));
  parse("", "empty");
  parse(noPicture, "robot");
  EXPECT_TRUE(log.took("robot"));
  // The skeleton and atlas were readable, so the armature is built and must be drawn without a
  // texture.
  Ref<Armature> unseen = factory->build("robot", "idle");
  ASSERT_TRUE(unseen);
  engine->stage().addChild(unseen);
  engine->render();

  using platform::Json;
  // Each case must end with an empty skeleton and a log entry. In the third, the bone shows its
  // own armature, index 0, where only higher ones are allowed. In the fourth, the bone isn't in
  // the list yet when it's looked up as its own parent.
  for (const char* stSkeleton : {
           "{}",
           "{'armature': 5}",
           "{'armature': [{'name': 'a', 'bone': [{'name': 'b', 'armature': 'a'}]}]}",
           "{'armature': [{'name': 'a', 'bone': [{'name': 'b', 'parent': 'b'}]}]}",
           "{'armature': [{'name': 'a', 'bone': [{'name': 'b', 'x': 'left'}]}]}",
           "{'armature': [{'name': 'a', 'bone': [{'name': 'b', 'color': 'red'}]}]}",
           "{'armature': [{'name': 'a', 'animation': [{'name': 'c', 'track': [{'bone': 'b'}]}]}]}",
       }) {
    // The cases are written with single quotes to be readable, but JSON needs double ones.
    std::string st = stSkeleton;
    std::replace(st.begin(), st.end(), '\'', '"');
    EXPECT_TRUE(SkeletonData::read(Json::parse(st))->rgarmature.empty()) << st;
    EXPECT_TRUE(log.took("SkeletonData")) << st;
  }
  // Armatures that each show the next one a hundred times.
  Json skeleton, bone = Json::object({{"name", "b"}});
  for (int iarmature = 0; iarmature < 10; ++iarmature) {
    Json armature = Json::object({{"name", text("a", iarmature)}});
    if (iarmature < 9) bone.set("armature", text("a", iarmature + 1));
    Json rgbone;
    for (int ibone = 0; ibone < 100; ++ibone) rgbone.add(bone);
    armature.set("bone", rgbone);
    Json rgarmature = skeleton["armature"];
    rgarmature.add(armature);
    skeleton.set("armature", rgarmature);
  }
  EXPECT_TRUE(SkeletonData::read(skeleton)->rgarmature.empty());
}

// Draws poses and effects, to be looked at: PICTURES=/tmp build/san/tests --gtest_filter='Skeleton*' writes
// /tmp/motion.png.
TEST_F(SkeletonTest, showsPosesAndEffects) {
  parse(packed(), "robot");
  engine->stage().setBackgroundColor(0x243447);
  struct Pose {
    const char* stAnimation;
    double second;
  };
  constexpr Pose kPoses[] = {{"idle", 0}, {"idle", 1.65}, {"wave", 0.3}, {"wave", 0.6}, {"hop", 0.2}, {"hop", 0.45}};
  double x = 200;
  for (const Pose& pose : kPoses) {
    Ref<Armature> robot = factory->build("robot");
    robot->setPosition(x, 680);
    EXPECT_TRUE(robot->gotoAndStop(pose.stAnimation, pose.second));
    engine->stage().addChild(robot);
    // Six figures 400 apart stand at 200 to 2200, within the stage's width of 2400.
    x += 400;
  }
  x = 200;
  for (const char* stEffect : {"fountain", "burst", "ring", "trail"}) {
    std::string stFile = text("src/platform/glaze/testdata/", stEffect, ".pex");
    Ref<ParticleSystem> effect = ParticleSystem::fromDescription(platform::Xml::parse(read(stFile)),
                                                                 factory->atlas("robot")->texture("star"), stFile);
    effect->setPosition(x, 980);
    effect->start();
    engine->stage().addChild(effect);
    // Fifty frames are about 0.83 seconds, enough for each effect to have more than ten particles.
    for (int iframe = 0; iframe < 50; ++iframe) {
      // Only "trail" begins with a t. Its emitter moves along a curve, from (0, -250) to about
      // (490, -10), since a trail only shows in motion.
      if (stEffect[0] == 't') effect->setEmitterX(iframe * 10), effect->setEmitterY(-250 + iframe * iframe / 10.);
      effect->advance(1 / 60.);
    }
    EXPECT_GT(effect->cparticle(), 10) << stEffect;
    x += 550;
  }
  platform::Picture picture = engine->capture();
  // Without the variable the picture is still captured, but not written.
  if (const char* stFolder = std::getenv("PICTURES")) {
    std::ofstream(text(stFolder, "/motion.png"), std::ios::binary) << platform::writePng(picture);
  }
}

}  // namespace glaze
