/*
 * Tests how clips are loaded, timed, blended and fitted to a body, how art is projected onto the
 * views, and how worn items are matched to clips. Apart from the loading test, which answers
 * scripted requests by hand, the clips are built from XML in memory. Time passes only when a test
 * moves the clock of `testing::Frames`, so the expected frames and heights can be worked out from
 * the 10 frames a second of `rising`.
 */
#include "avatar/animation/Animation3D.h"

#include <gtest/gtest.h>

#include "avatar/animation/AnimationTable.h"
#include "base/Error.h"
#include "platform/formats/Xml.h"
#include "platform/formats/Zlib.h"
#include "platform/network/HttpClient.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace animation3DTest_cpp {

using namespace avatar;

// A new address for each test, since files are remembered by their address for the whole run.
std::string newUrl(std::string_view stEnd = "nod") {
  static int count = 0;
  return text("http://content/", ++count, "/", stEnd);
}

// An animation in which the head rises by 10 a frame, from frame 0 to 10.
std::string rising(std::string_view stAttributes) {
  return text("<Model><Frames framerate='10' ", stAttributes, "><Object name='head_marker'>",
              "<Frame time='0' point='0,0,0'/><Frame time='10' point='0,0,100'/></Object></Frames></Model>");
}

// Hands the parsed XML straight to the clip, so that no request has to be answered before it can
// play.
Ref<Animation3D> clipOf(const std::string& stXml, int model = kModelFemale) {
  Ref<Animation3D> clip = make<Animation3D>(newUrl(), false);
  clip->loadBytes(platform::Xml::parse(stXml), model);
  return clip;
}

TEST(Animation3D, fetchesTheBytesThenTheTextAndStartsWhenEitherHasCome) {
  testing::GameContext context;
  testing::Log log;
  platform::ScriptedHttp http;
  std::string url = newUrl();
  Ref<Animation3D> clip = make<Animation3D>(url);
  EXPECT_FALSE(clip->start());
  ASSERT_EQ(http.crequest(), 1);
  EXPECT_TRUE(http.request(0).url.starts_with(url + "/animation.bin?v="));
  // When the binary file is missing, the text file is asked for. The broken XML then makes the
  // whole load fail, which is logged.
  http.answer(0, {.status = 404});
  EXPECT_EQ(http.request(1).url, url + "/animation.xml");
  http.answer(1, "<Model>");
  EXPECT_TRUE(log.took("Could not parse file " + url));

  // A failed load isn't final: the next start sends request 2. The start itself returns false, but
  // it is remembered, and the clip plays as soon as the answer is there.
  EXPECT_FALSE(clip->start());
  http.answer(2, platform::deflate(rising("")));
  EXPECT_TRUE(clip->isAnimating());
  // A second clip of the same address is complete at once, and the count of requests stays at 3.
  EXPECT_TRUE(make<Animation3D>(url)->isLoadComplete());
  EXPECT_EQ(http.crequest(), 3);

  make<Animation3D>(newUrl())->dispose();
  EXPECT_FALSE(http.fWaiting(3));
  EXPECT_THROW(make<Animation3D>("http://content/null"), Error);
  for (const char* stEnd : {"a.b/wave", "wave/Animation.bin", "x/wave.xml"}) {
    EXPECT_EQ(Animation3D::nameFromFilename(newUrl(stEnd)), "wave");
  }
}

TEST(Animation3D, refusesFilesThatAreEmptyOrEndless) {
  // In turn: no frames at all, a frame time that would make the clip endlessly long, and a frame
  // rate of 0, at which time would never advance.
  for (const char* st : {"<Model/>", "<M><Frames><Object name='a'><Frame time='2000000000'/></Object></Frames></M>",
                         "<M><Frames framerate='0'><Object name='a'><Frame time='0'/></Object></Frames></M>"}) {
    EXPECT_THROW(AnimDefinition::fromXml(platform::Xml::parse(st), kModelMale), Error) << st;
  }
  EXPECT_THROW(AnimDefinition::fromBytes(platform::deflate(rising("")).substr(0, 40), kModelMale), Error);
}

TEST(Animation3D, playsByItsMode) {
  // Each case gives the frame after every 400 ms, and "." when the clip is over.
  const struct {
    const char* stAttributes;
    bool fReverse;
    // The update after which `stop` is called, counted from 1. With 0 it is never called.
    int stepOfStop;
    const char* stFrames;
  } cases[] = {
      {"", false, 1, "4 8 10 10. "},
      {"", true, 0, "6 2 0 0. "},
      {"anim='loop'", false, 4, "4 8 0 4 8 10 10. "},
      {"anim='loop'", true, 4, "6 2 10 6 2 0 0. "},
      {"anim='oncehold'", false, 5, "4 8 10 10 10 10. "},
      {"anim='oncehold' holdtime='600'", false, 0, "4 8 10 10 10 3 0 0. "},
      {"anim='loop' holdframe='5' holdtime='900'", false, 7, "4 5 5 5 0 4 5 5. "},
  };
  for (const auto& row : cases) {
    testing::Frames frames;
    Ref<Animation3D> clip = clipOf(rising(row.stAttributes));
    clip->setReverse(row.fReverse);
    clip->start();
    std::string stFrames;
    // The limit of steps makes a clip that never ends fail the comparison instead of hanging the
    // test.
    for (int step = 1; step < 12 && stFrames.find('.') == std::string::npos; ++step) {
      // At 10 frames a second, 400 ms are exactly 4 frames. The extra thousandth puts the clock
      // just past that border, so that rounding can't leave the clip a frame short.
      frames.next(400.001);
      clip->update();
      stFrames += text(clip->getCurrentFrame(), clip->isAnimating() ? " " : ". ");
      // The stop follows the record of the frame, so its effect shows from the next entry on.
      if (step == row.stepOfStop) clip->stop();
    }
    EXPECT_EQ(stFrames, row.stFrames) << row.stAttributes;
  }
}

TEST(Animation3D, beginsAnewWhenItIsStartedWhileItRestsAtItsEnd) {
  testing::Frames frames;
  Ref<Animation3D> clip = clipOf(rising("holdframe='10'"));
  // First 2000 ms, which would be frame 20, end in a hold at 10. After the second start, 400 ms
  // give frame 4, so the time counts from the new start.
  for (int frame : {10, 4}) {
    clip->start();
    frames.next(frame == 10 ? 2000 : 400.001);
    clip->update();
    EXPECT_EQ(clip->getCurrentFrame(), frame);
    EXPECT_EQ(clip->isHolding(), frame == 10);
  }
}

TEST(Animation3D, blendsFromThePoseBeforeAndThenBeginsItsOwnTime) {
  testing::Frames frames;
  Ref<Animation3D> before = clipOf(rising("")), clip = clipOf(rising(""));
  before->gotoAndHold(8);
  clip->start(nullptr, before, 300);
  // The earlier clip rests at frame 8, a height of 80. Halfway through the blend of 300 ms the
  // head is at 40, at its end at 0. Only then does the clip's own time run: another 150 ms are 1.5
  // frames, or 15.
  for (double height : {40, 0, 15}) {
    frames.next(150.001);
    clip->update();
    EXPECT_NEAR(clip->getHeight(Marker::Head), height, 0.1);
  }
  // A marker that the file doesn't move has no height.
  EXPECT_TRUE(std::isnan(clip->getHeight(Marker::Pelvis)));
}

TEST(Animation3D, fitsItsPoseToTheBodyAndKeepsTheFeetOnTheFloor) {
  // The built-in pose is written as XML and read back, so the writer is tested along with the
  // reader.
  Ref<Animation3D> clip = clipOf(make<AnimDefinition>(kModelMale)->getXML(), kModelMale);
  Physique physique{.bodyType = kMale2, .scaleX = -1.5};
  for (Marker marker : {Marker::LegLowerLeft, Marker::LegLowerRight}) physique.partScale[marker] = 1.2;
  clip->setPhysique(physique);
  EXPECT_EQ(clip->offset(), 303);
  EXPECT_NEAR(clip->getHeight(Marker::ShoeLeft), 27, 1e-9);
  EXPECT_NEAR(clip->getHeight(Marker::Base), 0, 1e-9);
  EXPECT_NEAR(clip->pose()[Marker::HandLeft].point.a, 44 * 1.384 * 1.5 + 21, 1e-9);
  EXPECT_NEAR(clip->pose()[Marker::ShoeLeft].point.a, 24 * 1.35, 1e-9);

  // With a constant offset, as on a seat, small people have their pelvis nearly where tall ones have it.
  clip->definition()->fConstantOffset = true;
  clip->setPhysique({.scale = 0.8});
  EXPECT_EQ(clip->offset(), 324);
}

TEST(Projection, leavesArtAtRestAsItIsDrawnAndTurnsItAlongItsBone) {
  for (int model : {kModelFemale, kModelMale}) {
    for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
      for (double mirror : {1, -1}) {
        Projection projection(model, {.scaleX = mirror}, PersonPartView::ViewAngles[view]);
        for (int imarker = 0; imarker < kNumMarkers; ++imarker) {
          const Joint& joint = restPose(model).values[imarker];
          Matrix shape = projection.shape(Marker(imarker), joint, view, 1, true);
          // Art at rest must select the very view it was drawn for, and then be left unturned: the
          // matrix is the identity, or its mirror image.
          EXPECT_EQ(PersonPartView::getViewForAngle(projection.partAngle(Marker(imarker), joint)), view);
          EXPECT_NEAR(shape.a, mirror, 0.01);
          EXPECT_NEAR(shape.c, 0, 0.01) << nameOf(Marker(imarker)) << " in view " << view;
        }
      }
    }
  }
  Projection front(kModelFemale, {}, 0);
  // Seen from the front, the middle component of a bone is depth and drops out. Art that is 100
  // long therefore ends at x = 50 and y = 0.
  Point down = front.shape(Marker::LegUpperLeft, {.vector = {50, -80, 0}}, 3, 1, true).apply(Point{0, 100});
  EXPECT_NEAR(down.x, 50, 1e-9);
  EXPECT_NEAR(down.y, 0, 1e-9);
  // A bone that points along the line of sight has no visible length, yet its art keeps a fifth of
  // its area instead of vanishing.
  EXPECT_NEAR(front.shape(Marker::LegUpperLeft, {.vector = {0, -100, 0}}, 3, 1, true).determinant(), 0.2, 1e-9);
}

TEST(ItemAnimations, areFoundByPatternsOfEachSex) {
  // Beside the matches stand near misses, which differ in the number, the folder or the sex.
  // "none" stands for no row found.
  const struct {
    const char* url;
    bool fFemale;
    const char* stWalk;
  } cases[] = {
      {"http://c/i/avatars/attire/vinyl_uniform/FGLOVE5", true, "walk_hold_002"},
      {"http://c/i/avatars/attire/vinyl_uniform/fglove6", true, "none"},
      {"http://c/i/avatars/attire/vinyl_uniform/fglove5", false, "none"},
      {"http://c/i/easter/2009/bunny/mall1", false, "flipbook"},
      {"http://c/i/easter/2009/lamb/mall1", false, "none"},
      {"http://c/ministores_vehicles/skateboard/1", false, "loco_skateboard_loop"},
      {"http://c/ministores_vehicles/skateboard/1", true, "none"},
  };
  for (const auto& row : cases) {
    const ItemAnimations* found = ItemAnimations::find(row.url, row.fFemale);
    EXPECT_EQ(found ? found->walk : "none", row.stWalk) << row.url;
  }
}

}  // namespace animation3DTest_cpp
