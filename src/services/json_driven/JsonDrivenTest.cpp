/*
 * Checks the JSON readers on one sample object, and the sound sets by what can be heard. The sound
 * tests run without a network or speakers: scripted answers deliver the sound list and a tone for
 * each file, frames are advanced by hand, and the loudness of the output tells which sound is
 * playing.
 */
#include <gtest/gtest.h>

#include <set>

#include "platform/network/HttpClient.h"
#include "platform/sound/Sound.h"
#include "services/json_driven/AssertJson.h"
#include "services/json_driven/SoundJsonDriven.h"
#include "services/loading/Qloader.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Owner.h"
#include "testing/Tone.h"
#include "testing/WaitUntil.h"

namespace services {

TEST(AssertJson, convertsWhatItCanAndWarnsOfTheRest) {
  using A = AssertJson;
  testing::Log log;
  auto json = platform::Json::parse(
      R"({"type":"Music", "five":5, "on":"TRUE", "yes":"yes", "hex":"0x10", "big":1.5, "zero":0, "list":[], "id":""})");
  // "Music" is put in lower case before it's compared, so it matches the list.
  EXPECT_EQ(A::assertString(json, "type", true, "sound", true, {"sound", "music"}), "music");
  EXPECT_EQ(A::assertString(json, "five"), "5");
  EXPECT_EQ(A::assertString(json, "none", false, "Normal", true), "normal");
  // "yes" isn't a flag, so the default is given, without a warning even though the field is
  // required.
  EXPECT_TRUE(A::assertBoolean(json, "on") && A::assertBoolean(json, "yes", true, true));
  EXPECT_EQ(A::assertNumber(json, "hex"), 16);
  // Zero is a value here, so the default of 7 isn't used; assertObject() below treats the same
  // field as absent.
  EXPECT_EQ(A::assertNumber(json, "zero", true, 7), 0);
  // NaN passes through the bounds 0 and 1, as no comparison with it is true.
  EXPECT_TRUE(std::isnan(A::assertNumber(json, "yes", true, 7, 0, 1)));
  EXPECT_TRUE(A::assertObject(json, "zero").fNone());
  EXPECT_FALSE(A::assertArray(json, "list", true).fNone());
  EXPECT_EQ(A::assertString({}, "id", true, "x"), "x");
  // Every call above has to be silent, including the required field of a missing object.
  EXPECT_EQ(log.all(), "");

  EXPECT_EQ(A::assertString(json, "yes", false, "sound", false, {"sound"}), "sound");
  EXPECT_TRUE(log.took(R"(String field "yes" = "yes" when it should be set to one of the following:[ "sound" ].)"));
  // Two warnings come from one call: the field is empty, and the default that replaces it is
  // illegal. The default is returned all the same.
  EXPECT_EQ(A::assertString(json, "id", true, "x", false, {}, {"x"}), "x");
  EXPECT_TRUE(log.took(R"(Can't get required String field "id")"));
  EXPECT_TRUE(log.took(R"(uses default value of "x" which is flagged as an illegal value)"));
  EXPECT_EQ(A::assertNumber(json, "big", false, 0, 0, 1), 1);
  EXPECT_TRUE(log.took(R"(Number field "big" = 1.5 when it shouldn't be > 1.)"));
  EXPECT_TRUE(A::assertArray(json, "five", true).fNone());
  EXPECT_TRUE(log.took("Could not find required field"));
  // The list stands where an object is expected, so the default is returned and the log names its
  // type.
  EXPECT_TRUE(A::assertBoolean(json["list"], "on", false, true));
  EXPECT_TRUE(log.took("assertBoolean() received invalid JSON Object of type:Array"));
}

class SoundJsonDrivenTest : public ::testing::Test {
 protected:
  // The body runs before the members are destroyed, so the set is disposed while the speakers and
  // the server still exist.
  ~SoundJsonDrivenTest() override { owner->dispose(); }

  // Answers the requests for sounds.
  void serve() {
    frames.next();
    // Request numbers go on counting through the whole test, so those answered earlier are
    // skipped.
    for (int i = 0; i < server.crequest(); ++i) {
      if (server.fWaiting(i)) server.answer(i, testing::toneFile());
    }
    frames.next(), frames.next();
  }
  // The volume in tenths, by which the sounds of the set differ.
  int heard() { return int(std::lround(20 * testing::loudness(speakers.hear(100), 20, 100))); }
  // Stops the sound again so that the next call hears only its own. Zero means that nothing
  // played.
  int playOnce(const char* stId) {
    sounds->play(stId);
    serve();
    int volume = heard();
    sounds->stop(stId);
    return volume;
  }
  void load() {
    // The volumes 0.2, 0.4 and 0.6 are heard as 2, 4 and 6, which identifies the member that a
    // group chose.
    server.answer(0, R"({"sounds": [
      {"id": "a", "type": "sound", "volume": 0.2}, {"id": "b", "type": "sound", "volume": 0.4},
      {"id": "c", "type": "sound", "volume": 0.6}, {"id": "hum", "type": "sound", "file": "a", "loop": true},
      {"id": "tune", "type": "Music", "loop": true},
      {"id": "row", "type": "sequential", "sounds": ["a", "b", "c"]},
      {"id": "bag", "type": "subtractive", "sounds": ["a", "b", "c"]},
      {"id": "snake", "type": "random", "sounds": ["snake"]}]})");
    EXPECT_TRUE(testing::waitUntil([] { return !Qloader::fAnyLoadingInProgress(); }));
    // The set becomes ready a frame after the list is read, and serve() advances the frames.
    serve();
  }

  testing::Log log;
  testing::GameContext context;
  testing::Frames frames;
  platform::ManualSound speakers;
  platform::ScriptedHttp server;
  Ref<testing::Owner> owner = make<testing::Owner>();
  // Declared after the server, because its constructor requests the list at once. That is request
  // 0, which load() answers.
  Ref<SoundJsonDriven> sounds = make<SoundJsonDriven>(owner, "config/sound/test.json");
};

TEST_F(SoundJsonDrivenTest, groupsChooseTheirMembers) {
  load();
  for (int volume : {2, 4, 6, 2}) EXPECT_EQ(playOnce("row"), volume);
  // The round has just begun again with "a", so without the reset the next sound would be "b",
  // heard as 4.
  sounds->reset("row");
  EXPECT_EQ(playOnce("row"), 2);
  for (int round = 0; round < 3; ++round) {
    // Each round of three draws must use up the whole bag. The order is random, hence the
    // comparison of sets.
    EXPECT_EQ((std::set{playOnce("bag"), playOnce("bag"), playOnce("bag")}), (std::set{2, 4, 6}));
  }
  EXPECT_EQ(playOnce("snake"), 0);
  EXPECT_EQ(playOnce("unknown"), 0);
}

TEST_F(SoundJsonDrivenTest, earlyRequestsWaitAndLoopsEndWithTheOwner) {
  int cended = 0;
  testing::Calls ended([&] { ++cended; });
  sounds->play("hum");
  sounds->play("b", ended);
  // Held with the two calls before it. Only if all three are carried out in order does "b" alone
  // remain, heard as 4.
  sounds->stop("hum");
  load();
  serve();
  EXPECT_EQ(heard(), 4);
  frames.next(1000), frames.next();
  EXPECT_EQ(cended, 1);

  sounds->play("hum");
  sounds->play("tune");
  serve();
  frames.next(1000);
  EXPECT_GT(heard(), 0);
  // Both sounds loop and would go on; the owner's disposal has to end the plain loop and the music
  // alike.
  owner->dispose();
  EXPECT_EQ(heard(), 0);
}

}  // namespace services
