/*
 * Runs the animation manager on a real person in simulated time and checks, by name, which clips
 * become active. Each test gives commands, lets frames pass and compares the list of clip names
 * with the expected one. Some tests also check the view's angle, the seat's offset or the picture
 * shown. Clips and items must be loaded before a list is taken, so the fixture's helpers wait for
 * them. The last test checks the two visual effects instead, and uses the manager for nothing.
 */
#include "avatar/animation/AnimationManager.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "avatar/animation/Animation3DSequence.h"
#include "avatar/animation/ChangeAnimation.h"
#include "avatar/person/Person.h"
#include "display/display3d/Camera3D.h"
#include "platform/network/HttpClient.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "services/game_context/URLs.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace animationManagerTest_cpp {

using namespace avatar;

// The table has a row for each of these when a woman wears them: the tankard gives holding clips,
// the board a ride with intro, loop and outro, and the car an idle in place of a walk.
constexpr const char *kTankard = "i/zv/avatars/human_npcs/shipwreck/fglove1",
                     *kBoard = "i/zv/avatars/boardwalk/ministores_vehicles/skateboard/fboard1",
                     *kCar = "i/zv/avatars/boardwalk/ministores_vehicles/car/fcar1";

// A woman with the stand-in's clips, who wears just enough to count as dressed.
class AnimationManagerTest : public testing::Test {
 protected:
  AnimationManagerTest() {
    Ref<Camera3D> camera = make<Camera3D>();
    camera->setPosition({0, -1000, 0});
    person->setCamera(camera);
    wear("i/zv/avatars/attire/outfit_001/fhat1");
  }
  // The manager goes first, because it must not outlive the person that it animates.
  ~AnimationManagerTest() override {
    manager->dispose();
    person->dispose();
  }

  void load() {
    // Frames have to pass while waiting, and both the person's parts and every clip in the library
    // must be complete. Otherwise the names seen later would depend on how fast the files came.
    EXPECT_TRUE(testing::waitUntil([&] {
      in.frames.next(1);
      return person->isAllPartsLoaded() && std::ranges::all_of(library.animations(), [](const auto& entry) {
               return entry.second->isLoadComplete();
             });
    }));
  }
  void wear(const char* stPath) {
    person->addItem(URLs::urlImage() + stPath);
    load();
  }
  Animation3D* add(const std::string& stName) {
    return manager->addAnimation("i/avatars/animation/female/" + stName, true);
  }
  // The clips that are played within `dtick` milliseconds. Idles are chosen at random, and all listed as "idle".
  std::string played(int32_t dtick) {
    // Looks at the active clip every 20 ms and notes a name only when it differs from the one
    // before. A clip that repeats is therefore listed once, and the clip that is already playing
    // comes first in each new list. Only names that begin with "idle_stop" are folded into "idle";
    // "idle_hold" stays as it is.
    std::string st, stLast;
    for (; dtick > 0; dtick -= 20) {
      in.frames.next(20);
      std::string stName = library.active()->name.starts_with("idle_stop") ? "idle" : library.active()->name;
      if (stName != std::exchange(stLast, stName)) st += (st.empty() ? "" : " ") + stName;
    }
    return st;
  }

  // The order of these members matters: the library is a reference into the person, and the
  // manager is built from the person, so both must come after it.
  testing::SignedIn in;
  Ref<Person> person = make<Person>(kFemale);
  PersonAnimationLibrary& library = person->animations();
  Ref<AnimationManager> manager = make<AnimationManager>(person);
};

TEST_F(AnimationManagerTest, walksTurnsAtTheStopAndDancesAfterItsIdle) {
  add("wave_001");
  load();
  manager->startWalkAnimation();
  // During the walk the turn is only remembered: the view still has angle 0 after three seconds,
  // and reaches a quarter turn after the stop.
  manager->rotateTo(kPi / 2);
  EXPECT_FALSE(manager->startAnimation("wave_001"));
  EXPECT_EQ(played(3000), "walk_001");
  EXPECT_EQ(library.active()->getFrameRate(), 40);
  EXPECT_EQ(person->getView().angle(), 0);

  manager->stopWalkAnimation(false);
  // The first five requests (i = 0 to 4) are accepted into the queue and the sixth is refused. The
  // waves that follow each other show up as a single name in the list below.
  for (int i = 0; i < 6; ++i) EXPECT_EQ(manager->startAnimation("wave_001", true), i < 5);
  EXPECT_EQ(played(15'000), "idle wave_001");
  EXPECT_FALSE(library.active()->isAnimating());
  EXPECT_NEAR(person->getView().angle(), kPi / 2, 1e-9);
}

TEST_F(AnimationManagerTest, danceThatWaitsForItsTurnWaitsUntilTheWalkIsOver) {
  add("wave_001");
  load();
  // The first wave starts at once and the second is queued behind it, so the walk begins with a
  // clip still waiting.
  manager->startAnimation("wave_001");
  manager->startAnimation("wave_001", true);
  manager->startWalkAnimation();
  // The time advances by whole frames of the clip, so that its last frame is met exactly.
  for (int i = 0; i < 200; ++i) {
    // The walk clip has 40 frames a second, so 25 ms is one frame, and 200 of them make five
    // seconds of walking.
    in.frames.next(25);
    ASSERT_EQ(library.active()->name, "walk_001") << i;
  }
  manager->stopWalkAnimation(false);
  EXPECT_EQ(played(15'000), "idle wave_001");

  // Here the dance doesn't come between the clips of a ride, either.
  wear(kBoard);
  manager->startAnimation("wave_001");
  manager->startAnimation("wave_001", true);
  manager->startWalkAnimation();
  EXPECT_EQ(played(3000), "loco_skateboard_intro loco_skateboard_loop");
}

TEST_F(AnimationManagerTest, turnsToASeatBeforeItSitsUnlessItWalksOnFirst) {
  // The first request is followed by a stop and a new walk before any frame passes, so neither the
  // turn nor the seat may show. In the second round "static" is seen before "sit": the avatar
  // stands while it turns. Once seated it is raised by 40 and can't be rotated.
  manager->setIdleAnimation("sit", kPi, 0, false, 40);
  manager->stopWalkAnimation(false);
  manager->startWalkAnimation();
  EXPECT_EQ(played(1000), "walk_001");

  manager->setIdleAnimation("sit", 0, 0, false, 40);
  manager->stopWalkAnimation(false);
  EXPECT_EQ(played(1000), "static sit");
  EXPECT_EQ(person->getOffsetBasePosition().c, 40);
  EXPECT_FALSE(manager->canRotate());

  // The idle was asked for one stop only.
  manager->startWalkAnimation();
  manager->stopWalkAnimation(false);
  EXPECT_EQ(played(500), "idle");
  EXPECT_EQ(person->getOffsetBasePosition().c, 0);
}

TEST_F(AnimationManagerTest, itemsChooseTheClipsAndVehiclesComeFirst) {
  manager->startWalkAnimation();
  wear(kTankard);
  EXPECT_EQ(played(500), "walk_hold");
  wear(kCar);
  // The car's walk priority of 1 beats the tankard's 0, and its walk entry is the special name
  // "idle". For the idle itself the car has priority -1, so the tankard's 0 wins and the result is
  // "idle_hold".
  EXPECT_EQ(played(500), "idle_hold");
  manager->stopWalkAnimation(true);
  // The car's row names no clip for sitting, so the tankard's is used; without the tankard only
  // the plain "sit" remains.
  EXPECT_EQ(played(500), "sit_hold");
  person->removeItem(URLs::urlImage() + kTankard);
  EXPECT_EQ(played(500), "sit");
}

TEST_F(AnimationManagerTest, aBoardSetsOffAndComesToAStandWheneverTheStopComes) {
  wear(kBoard);
  const std::string stRide = "loco_skateboard_intro loco_skateboard_loop";
  manager->startWalkAnimation();
  EXPECT_EQ(played(1500), stRide);
  manager->stopWalkAnimation(false);
  EXPECT_EQ(played(1000), "loco_skateboard_outro idle");

  // A walk of known duration has played its outro before it is stopped.
  manager->startWalkAnimation(1500);
  EXPECT_EQ(played(3000), stRide + " loco_skateboard_outro");
  manager->stopWalkAnimation(false);
  EXPECT_EQ(played(100), "idle");

  // The person sets off again while it is stopping.
  manager->startWalkAnimation();
  // This only lets the ride get past its intro; the list isn't needed.
  played(1000);
  manager->stopWalkAnimation(false);
  manager->startWalkAnimation();
  // The walk resumes with the loop: neither the outro of the cancelled stop nor a second intro may
  // appear.
  EXPECT_EQ(played(2000), "loco_skateboard_loop");
  EXPECT_TRUE(manager->isWalking());

  // The person's clothes change while it is stopping.
  manager->stopWalkAnimation(true);
  manager->updateClothingSpecificAnimations();
  EXPECT_EQ(played(1000), "sit");

  // The board is taken off just as the person sets off.
  manager->startWalkAnimation();
  EXPECT_EQ(played(100), "loco_skateboard_intro");
  person->removeItem(URLs::urlImage() + kBoard);
  manager->stopWalkAnimation(false);
  // The long time shows that nothing of the ride, neither loop nor outro, comes after the intro
  // once the board is gone.
  EXPECT_EQ(played(10'000), "idle");
}

TEST_F(AnimationManagerTest, aClipThatComesAfterItsTurnDoesNotStopTheWalk) {
  // The clip is named by its full address and isn't loaded yet, so its start is still pending when
  // the walk begins.
  manager->startAnimation(URLs::urlImage() + "i/avatars/animation/female/dance_044");
  manager->startWalkAnimation();
  load();
  EXPECT_EQ(played(500), "walk_001");
}

TEST_F(AnimationManagerTest, allWaysToNameAFileLeadToOneClip) {
  MessageBody body = MessageBody::makeBody(Tag::kDBItems), item = body.createChild(Tag::kDBItems);
  // The path names the male folder although the person is a woman. It must lead to the same clip
  // as the female path, with leading "../" or with a doubled slash after the images' address.
  item.addString(Tag::kDBItemURL, "i/avatars/animation/male/good_med");
  item.addString(Tag::kDBName, "Applause");
  manager->readAnimationsFromMessage(body);
  Animation3D* clip = library.getAnimation("Applause");
  ASSERT_TRUE(clip);
  EXPECT_EQ(manager->addAnimation("../../../i/avatars/animation/female/good_med"), clip);
  EXPECT_TRUE(manager->startAnimation(URLs::urlImage() + "/i/avatars/animation/female/good_med"));
  load();
  EXPECT_EQ(library.active(), clip);
}

TEST_F(AnimationManagerTest, aSequenceGoesFromStepToStepAndBackToItsHeadWhenStopped) {
  add("wave_001");
  load();
  {
    platform::ScriptedHttp http;
    manager->addAnimationSequence("i/avatars/animation/female/greet.xml", true);
    // Step a can only lead to b: "nowhere" isn't a step despite its weight of 99, and the way back
    // to a has weight 0. Step b loops for two seconds and turns by a quarter, and c has no
    // successor.
    http.answer(0, R"(<S name="greet" rotationSpeed="720">
        <Step name="a" animation="wave_001"><Next name="nowhere" prob="99"/><Next name="b"/><Next name="a" prob="0"/></Step>
        <Step name="b" animation="walk_001" anim="loop" duration="2000" angle="+90"><Next name="c"/></Step>
        <Step name="c" animation="sit"/></S>)");
  }
  ASSERT_TRUE(manager->startAnimation("greet"));
  EXPECT_EQ(played(7000), "wave_001 walk_001 sit");
  EXPECT_NEAR(person->getView().angle(), kPi / 2, 1e-9);

  manager->startAnimation("greet");
  EXPECT_EQ(played(3000), "wave_001 walk_001");
  // The stop comes during step b. The sequence goes back through the wave of its first step, ends,
  // and leaves the avatar at the angle that it had before this run.
  library.stop();
  EXPECT_EQ(played(5000), "walk_001 wave_001");
  EXPECT_FALSE(library.getAnimationSequence("greet")->isActive());
  EXPECT_NEAR(person->getView().angle(), kPi / 2, 1e-9);
}

TEST_F(AnimationManagerTest, aCapturedLoopPlaysFromPicturesInItsViewUntilTheClothesChange) {
  person->startAnimation("walk_001", false, true, true, true);
  played(1000);
  ASSERT_TRUE(library.fShowsBitmap());
  Rect bounds = person->pictureShown().bounds;
  played(100);
  // Different bounds after 100 ms show that the pictures advance and don't freeze on one.
  EXPECT_NE(person->pictureShown().bounds, bounds);

  // Pictures serve only the view in which they were taken: from the right there are none, and back
  // in front they are used again. New clothes make them invalid.
  person->setView(PersonPartView::kViewRight);
  person->startAnimation("walk_001", false, true);
  EXPECT_TRUE(person->pictureShown().picture.fEmpty());
  person->setView(PersonPartView::kViewFront);
  played(100);
  EXPECT_TRUE(library.fShowsBitmap());
  wear(kTankard);
  EXPECT_TRUE(person->pictureShown().picture.fEmpty());
}

TEST_F(AnimationManagerTest, effectsRevealInTheirTimeAndThenLeave) {
  Ref<platform::Group> parent = make<platform::Group>();
  Ref<ChangeAnimation> change = make<ChangeAnimation>(600, makeSparkles(10, 10), makeSparkles(10, 10), 500);
  Ref<LoadAnimation> loading = make<LoadAnimation>(person);
  parent->addChild(change);
  parent->addChild(loading);
  int creveal = 0;
  testing::Calls reveal([&] { ++creveal; });
  change->start(reveal);
  loading->start();
  loading->setProgress(0.5);
  // The lead time is 500 ms, so after 400 nothing is revealed. The loading effect begins its
  // reveal then and still hides the person 80 ms later. By 880 ms both effects have ended and
  // taken themselves out of the parent.
  in.frames.pass(400);
  EXPECT_EQ(creveal, 0);
  loading->setProgress(1);
  in.frames.pass(80);
  EXPECT_FALSE(person->fVisible());
  in.frames.pass(400);
  EXPECT_EQ(creveal, 1);
  EXPECT_TRUE(person->fVisible());
  EXPECT_EQ(parent->cchild(), 0);
}

}  // namespace animationManagerTest_cpp
