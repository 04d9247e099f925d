/*
 * Plays sounds through hand-driven speakers, a scripted server and a clock moved by frames.next(),
 * then compares loudness, callbacks and request counts. Callbacks append words to one log, which
 * heard() returns and empties, so a word shows both that a call came and in which step. The test
 * tone measures 0.5 at full volume, the base of the loudness figures. Requests are answered by
 * number, counted from 0 in the order of sending.
 */
#include "services/audio/Ksound.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/network/HttpClient.h"
#include "platform/sound/Sound.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Tone.h"

namespace services {

using testing::loudness, testing::toneFile;

class KsoundTest : public ::testing::Test {
 public:
  struct Owner : virtual Object {};

  // A new sound's last start counts as tick 0. Without this step a first play near tick 0 would
  // fall within the default 100 ms and be dropped.
  KsoundTest() { frames.next(1000); }

  // A callback that writes a word into the log of the test.
  struct Word {
    template <class... Args>
    operator Callback<void(Args...)>() const {
      return {test, &KsoundTest::write, word};
    }
    KsoundTest* test;
    const char* word;
  };
  Word say(const char* word) { return {this, word}; }
  void write(const char* word) { said += text(word, " "); }
  Ref<Maribexsound> play(const Ref<Ksound>& ksound) { return ksound->play(owner.get(), say("ended")); }
  std::string heard() { return std::exchange(said, ""); }
  double loudnessNow() { return loudness(speakers.hear(100), 20, 100); }

  testing::Log log;
  testing::GameContext context;
  testing::Frames frames;
  platform::ManualSound speakers;
  platform::ScriptedHttp server;
  std::string said;
  Ref<Owner> owner = make<Owner>();
};

TEST_F(KsoundTest, isHeardTwiceAtOnceAtItsVolumeUntilItEnds) {
  auto ksound = make<Ksound>("http://cdn/click.mp3", 0.8, 0);
  ksound->load(owner.get(), say("loaded"));
  EXPECT_FALSE(ksound->fLoadComplete());
  server.answer(0, toneFile());
  EXPECT_EQ(heard(), "");
  frames.next();
  EXPECT_EQ(heard(), "loaded ");
  EXPECT_LT(loudnessNow(), 0.01) << "loading isn't heard";

  play(ksound);
  EXPECT_NEAR(loudnessNow(), 0.4, 0.02);
  auto second = play(ksound);
  EXPECT_NEAR(second->volume(), 0.8, 1e-6);
  EXPECT_EQ(ksound->soundchannel(), second->soundchannel());
  // Two playbacks at 0.5 * 0.8 = 0.4 each add up to 0.8. Once the second is set to 0.2, the sum is
  // 0.4 + 0.1 = 0.5.
  EXPECT_NEAR(loudnessNow(), 0.8, 0.03);
  second->volume(0.2);
  EXPECT_NEAR(loudness(speakers.hear(40), 10, 40), 0.5, 0.03);
  second->fMuted(true);
  frames.next(20);
  EXPECT_EQ(heard(), "ended ");
  EXPECT_LT(loudnessNow(), 0.01);
  frames.next(100);
  EXPECT_EQ(heard(), "ended ");
  EXPECT_EQ(second->soundchannel(), nullptr);
  EXPECT_EQ(server.crequest(), 1);
}

TEST_F(KsoundTest, startsCloseTogetherAreDropped) {
  auto ksound = make<Ksound>("http://cdn/click.mp3");
  ksound->load(owner.get());
  server.answer(0, toneFile());
  EXPECT_FALSE(play(ksound)->fBlocked());
  frames.next(50);
  auto refused = play(ksound);
  EXPECT_TRUE(refused->fBlocked());
  EXPECT_EQ(refused->soundchannel(), nullptr);
  refused->stop();
  EXPECT_NEAR(loudnessNow(), 0.5, 0.02) << "the first plays on";
  frames.next(50);
  // Now 100 ms have passed since the first start, and 100 is not less than 100. The dropped play
  // didn't count as a start, or this one would be dropped too.
  EXPECT_FALSE(play(ksound)->fBlocked());
  frames.next(1000);
  EXPECT_EQ(heard(), "ended ended ");

  // After weeks the clock's 32 bits wrap around.
  auto rare = make<Ksound>("http://cdn/rare.mp3");
  rare->load(owner.get());
  server.answer(1, toneFile());
  // 25 days are 2,160,000,000 ms, past the signed limit of 2,147,483,647. A signed difference
  // would be negative and look like a start too soon.
  frames.next(25 * 86'400'000.0);
  EXPECT_FALSE(play(rare)->fBlocked());
}

TEST_F(KsoundTest, whatIsPlayedBeforeItIsLoadedStartsThen) {
  // On phones a sound can't be played before the whole file is there.
  struct Cache : ICacheFiles {
    // Nothing is ever in this cache; its presence alone makes the loader wait for whole files.
    bool fInCache(const std::string&) override { return false; }
    void load(const std::string&, const Callback<void(std::string&)>&) override {}
    void save(const std::string&, const std::string&) override {}
  };
  for (bool fPhone : {false, true}) {
    SCOPED_TRACE(fPhone);
    Qloader::setFileCache(fPhone ? make<Cache>() : Ref<Cache>());
    int irequest = server.crequest();
    auto ksound = make<Ksound>("http://cdn/click.mp3", 1, 0);
    auto waiting = play(ksound);
    waiting->volume(0.5);
    EXPECT_EQ(waiting->soundchannel(), nullptr);
    auto stopped = play(make<Ksound>("http://cdn/stopped.mp3"));
    auto second = play(ksound);
    EXPECT_EQ(bool(second->soundchannel()), !fPhone) << "streams begin at once";
    stopped->ksound()->stopAll();
    ASSERT_EQ(server.crequest(), irequest + 2) << "one for each file";
    server.answer(irequest, toneFile());
    server.answer(irequest + 1, toneFile());
    frames.next(0);
    // The waiting playback gives 0.5 * 0.5 = 0.25 and the second 0.5, together 0.75; the stopped
    // one adds nothing, though its file is answered too.
    EXPECT_NEAR(loudnessNow(), 0.75, 0.03);
    frames.next(1000);
    EXPECT_EQ(heard(), "ended ended ");
  }
}

TEST_F(KsoundTest, aFileThatCannotBeHadIsSilentAndAskedForAgain) {
  auto ksound = make<Ksound>("http://cdn/gone.mp3?ticket=1");
  play(ksound);
  std::vector<Ref<Ksound>> rgksound{ksound, Ksound::mk("i/click.mp3"), Ksound::Nil()};
  Ksound::loadGroup(owner.get(), rgksound, say("group"));
  server.answer(0, {.status = 404});
  // Request 1 is for click.mp3, so request 2 is the second try for the missing file.
  server.answer(2, {.status = 404});
  EXPECT_TRUE(log.took("Cannot load sound: http://cdn/gone.mp3"));
  frames.next();
  EXPECT_EQ(heard(), "");
  // The first frame tells the playback that loading is over; finding no sound, it reports its end
  // one frame later.
  frames.next();
  EXPECT_EQ(heard(), "ended ");
  EXPECT_TRUE(ksound->fLoadComplete());
  server.answer(1, toneFile());
  frames.next();
  // The group has counted the failed file and the null sound as answered, and waited only for
  // click.mp3.
  EXPECT_EQ(heard(), "group ");

  play(ksound);
  EXPECT_EQ(server.crequest(), 4);
  Ksound::loadGroup(owner.get(), {});
  Ksound::loadGroup(owner.get(), {}, say("none"));
  play(Ksound::Nil());
  EXPECT_EQ(heard(), "");
  frames.next();
  EXPECT_EQ(heard(), "none ended ");
  EXPECT_THROW(ksound->play(nullptr), Error);
}

TEST_F(KsoundTest, isForgottenWithItsLastOwnerOrWhenDisposed) {
  struct KsoundVoice : Ksound {
    using Ksound::Ksound;
    void speak(std::string_view voice) {
      dispose();
      urlOnlyUseForInitialization = text("http://cdn/", voice, "/seven.mp3");
    }
  };
  auto ksound = make<KsoundVoice>("http://cdn/ann/seven.mp3", 1, 0);
  auto other = make<Owner>();
  ksound->load(owner.get());
  server.answer(0, toneFile());
  ksound->load(other.get());
  owner = nullptr;
  ksound->playWithLoop(other.get(), 1000);
  EXPECT_EQ(server.crequest(), 1);
  other = nullptr;
  EXPECT_NEAR(loudnessNow(), 0.5, 0.02) << "what plays goes on";

  owner = make<Owner>();
  ksound->load(owner.get(), say("old"));
  EXPECT_EQ(server.crequest(), 2);
  ksound->speak("bob");
  EXPECT_LT(loudness(speakers.hear(100), 30, 100), 0.01);
  ksound->load(owner.get(), say("new"));
  ASSERT_EQ(server.crequest(), 3);
  EXPECT_TRUE(server.request(2).url.starts_with("http://cdn/bob/seven.mp3"));
  server.answer(2, toneFile());
  server.answer(1, "");  // the answer for the other voice comes too late
  frames.next();
  // The callback of the replaced load is still called, but its empty answer has left the new voice
  // in place, as the loudness shows.
  EXPECT_EQ(heard(), "new old ");
  play(ksound);
  EXPECT_NEAR(loudnessNow(), 0.5, 0.02);
}

}  // namespace services
