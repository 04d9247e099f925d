/*
 * Checks the music stack by ear: the pieces differ in volume, and what the speakers give out tells
 * which of them plays. Every call of `heard` also moves the sound on by 100 ms, so adding,
 * dropping or moving one changes the positions expected further down. The tone measures 0.5 at
 * full volume, so a piece at volume 0.4 is heard as 0.2. Keys are texts or objects, and both kinds
 * share one stack.
 */
#include "services/audio/Musicman.h"

#include <gtest/gtest.h>

#include "core/debugging/Debugging.h"
#include "platform/network/HttpClient.h"
#include "platform/sound/Sound.h"
#include "services/audio/Ksound.h"
#include "services/storage/HelperSharedObject.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Tone.h"

namespace services {

class MusicmanTest : public ::testing::Test {
 public:
  using Sound = platform::Sound;

  // While this switch is off, pushing a key that is already in the stack replaces its piece. With
  // it on, as in `misuseIsToldWhileDeveloping`, the same push is logged and both pieces stay.
  MusicmanTest() {
    Future::setEnabledDoNotCall(false);
    frames.next(1000);
  }
  // Both settings outlive the fixture, so they are put back here. A stored mute switch would
  // otherwise silence the tests that follow.
  ~MusicmanTest() override {
    Future::setEnabledDoNotCall(true);
    HelperSharedObject::remove(KstorageKey::MuteMusic);
  }

  // The volume that is heard, by which the pieces of music are told apart.
  double heard() { return std::round(100 * testing::loudness(speakers.hear(100), 20, 100)) / 100; }
  MusicOptions at(double volume) { return {.volume = volume}; }

  // Members are built in this order and destroyed in reverse, so the log exists for as long as the
  // context, the frames and the speakers.
  testing::Log log;
  testing::GameContext context;
  testing::Frames frames;
  platform::ManualSound speakers;
  Ref<Sound> sound = make<Sound>(testing::toneFile(10'000), "music");
  static constexpr int32_t kEndless = 2147483647;
};

TEST_F(MusicmanTest, onlyTheTopIsHeardAndTheRestGoesOn) {
  Musicman* musicman = Musicman::instance();
  // The key is the object itself, held weakly. The fixture's `sound` keeps it alive; once its
  // object is gone, a key equals nothing.
  Object* room = sound;
  auto channel = musicman->pushAndPlayMusic(room, sound, kEndless, {.volume = 0.4, .dtickStartPosition = 500});
  EXPECT_EQ(heard(), 0.2);
  EXPECT_NEAR(channel->dtickPosition(), 600, 1);
  musicman->pushAndPlayMusic("game", sound, kEndless, at(0.6));
  EXPECT_EQ(heard(), 0.3);
  musicman->pushNilMusic("film");
  EXPECT_EQ(heard(), 0);
  // Text keys are compared by content, so a `std::string` finds what a literal pushed.
  EXPECT_TRUE(musicman->hasMusic(std::string("game")));
  musicman->removeMusic("game");
  // Removing a key that is no longer there does nothing.
  musicman->removeMusic("game");
  EXPECT_FALSE(musicman->hasMusic("game"));
  EXPECT_EQ(heard(), 0) << "the top stays";
  musicman->removeMusic("film");
  EXPECT_EQ(heard(), 0.5) << "back at full volume";
  // Covered music has kept running: it began at 500, and five hearings of 100 ms make 1000.
  EXPECT_NEAR(musicman->getSoundchannel(room)->dtickPosition(), 1000, 1);

  // Music with a key that is in the stack replaces that piece.
  musicman->pushAndPlayMusic("game", sound, kEndless, at(0.6));
  // The replaced piece keeps its place below "game", so 0.6 * 0.5 = 0.3 is still what is heard.
  musicman->pushAndPlayMusic(room, sound, kEndless, {.volume = 0.2, .dtickStartPosition = 500});
  EXPECT_EQ(heard(), 0.3);
  musicman->removeMusic("game");
  EXPECT_EQ(heard(), 0.1) << "starts when it is uncovered";
  EXPECT_NEAR(musicman->getSoundchannel(room)->dtickPosition(), 100, 1);
  musicman->replaceMusic(room, sound, kEndless, {.volume = 0.8, .pan = 0.5});
  // Takes the first 20 ms away, so that the change of music isn't measured.
  speakers.hear(20);
  // Volume 0.8 gives 0.8 * 0.5 = 0.4, which is the 40 on the right. A pan of 0.5 halves the left
  // side to 20.
  EXPECT_EQ(testing::heights(speakers.hear(100)), std::pair(20, 40));
  musicman->removeAll();
  EXPECT_EQ(heard(), 0);
  EXPECT_FALSE(musicman->hasMusic(room));
}

TEST_F(MusicmanTest, mutedMusicWaits) {
  Musicman* musicman = Musicman::instance();
  musicman->pushAndPlayMusic("room", sound, kEndless);
  musicman->fMuted(true);
  EXPECT_EQ(heard(), 0);
  // No channel comes back, since the piece only waits in the stack.
  EXPECT_FALSE(musicman->pushAndPlayMusic("game", sound, kEndless));
  musicman->replaceMusic("game", sound, kEndless);
  musicman->pushAndPlayMusic("bonus", sound, kEndless);
  musicman->removeMusic("bonus");
  EXPECT_EQ(musicman->getSoundchannel("game"), nullptr);
  musicman->fMuted(false);
  EXPECT_EQ(heard(), 0.5) << "the game's, from its beginning";
  EXPECT_NEAR(musicman->getSoundchannel("game")->dtickPosition(), 100, 1);
  // The room's music had started before the muting and ran on through both hearings, hence 200,
  // while the game's has had one.
  EXPECT_NEAR(musicman->getSoundchannel("room")->dtickPosition(), 200, 1);
  musicman->fMuted(true);

  // The switch is kept for the next run.
  testing::GameContext nextRun;
  // The instance is asked for again after each new context, rather than using the pointer from the
  // run before.
  EXPECT_TRUE(Musicman::instance()->fMuted());
  Musicman::instance()->fMuted(false);
  testing::GameContext runAfterThat;
  EXPECT_FALSE(Musicman::instance()->fMuted());
}

TEST_F(MusicmanTest, soundsOfTablesAreMusicToo) {
  platform::ScriptedHttp server;
  Musicman* musicman = Musicman::instance();
  auto theme = make<Ksound>("http://cdn/theme.mp3", 0.4), gone = make<Ksound>("http://cdn/gone.mp3");
  EXPECT_FALSE(musicman->pushAndPlayKsound(theme, kEndless));
  musicman->pushAndPlayKsound(gone, kEndless);
  musicman->removeMusic(gone);
  // The answers go by the order of the requests: 0 is `theme`, 1 is `gone`. The second comes after
  // its music was removed, and must not start it.
  server.answer(0, testing::toneFile());
  server.answer(1, testing::toneFile());
  frames.next();
  EXPECT_EQ(heard(), 0.2) << "what was removed before it came isn't heard";
  musicman->pushNilMusic("film");
  EXPECT_EQ(heard(), 0);
  musicman->removeMusic("film");
  // Unlike plain music, which comes back at 0.5, this keeps the 0.4 of its `Ksound`: 0.4 * 0.5 =
  // 0.2.
  EXPECT_EQ(heard(), 0.2) << "at its own volume";
  musicman->removeMusic(theme);
  speakers.hear(20);
  EXPECT_EQ(heard(), 0);

  // A null sound is logged, yet the caller still gets a channel.
  EXPECT_TRUE(musicman->pushAndPlayKsound(nullptr));
  EXPECT_TRUE(log.took("Musicman::pushAndPlayKSound() was passed a null object."));
}

TEST_F(MusicmanTest, misuseIsToldWhileDeveloping) {
  Future::setEnabledDoNotCall(true);
  Musicman* musicman = Musicman::instance();
  musicman->pushAndPlayMusic("room", sound, kEndless, at(0.2));
  musicman->pushAndPlayMusic("room", sound, kEndless, at(0.4));
  EXPECT_TRUE(log.took("Music is already playing with this key!"));
  musicman->removeMusic("room");
  // The search takes the lower of two equal keys, so the piece at 0.4 stays and gives 0.2; the
  // other would give 0.1.
  EXPECT_EQ(heard(), 0.2) << "the lower one has gone";
  musicman->replaceMusic("game", sound);
  EXPECT_TRUE(log.took("Cannot replace music that hasn't already been added via pushMusic"));
  musicman->pushAndPlayMusic("nothing", nullptr);
  EXPECT_TRUE(log.took("If your sound is null, then functionStartMusic must be defined."));
  musicman->removeAll();
}

}  // namespace services
