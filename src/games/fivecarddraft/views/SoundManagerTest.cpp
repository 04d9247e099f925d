/*
 * Checks chaining, fading, volume and disposal of the sounds against a hand-driven clock, speaker
 * and server.
 */
#include "games/fivecarddraft/views/SoundManager.h"

#include <gtest/gtest.h>

#include "platform/network/HttpClient.h"
#include "platform/sound/Sound.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Tone.h"

namespace fivecarddraft {

TEST(DraftSounds, followEachOtherUnlessTheChainIsCut) {
  using enum SoundManager::Sound;
  testing::Log log;
  testing::GameContext context;
  testing::Frames frames;
  platform::ManualSound speakers;
  platform::ScriptedHttp server;
  auto sounds = make<SoundManager>(nullptr);
  auto warn = [&] {
    // This wait takes each warning past the minimum time between two starts of the same sound.
    frames.next(1000);
    return sounds->chainSound(sounds->play(WARNING_START), WARNING_LOOP, SoundManager::kForEver);
  };

  int32_t ihandleLoop = warn();
  // No time has passed, so this play returns a handle without an entry and leaves the first
  // warning running.
  EXPECT_FALSE(sounds->isPlaying(WARNING_START, sounds->play(WARNING_START))) << "too soon after the first";
  EXPECT_FALSE(sounds->isPlaying(WARNING_LOOP));
  sounds->stop(WARNING_START);
  EXPECT_TRUE(sounds->isPlaying(WARNING_LOOP, ihandleLoop));

  sounds->fadeOut(WARNING_LOOP, 300);
  frames.next(100);
  EXPECT_TRUE(sounds->isPlaying(WARNING_LOOP));
  frames.next(300);
  EXPECT_FALSE(sounds->isPlaying(WARNING_LOOP));

  warn();
  // Stopping the waiting loop removes its entry, so the end of the first sound finds no successor.
  sounds->stop(WARNING_LOOP);
  sounds->stop(WARNING_START);
  EXPECT_FALSE(sounds->isPlaying(WARNING_LOOP));

  frames.next(1000);
  int32_t ihandleFlip = sounds->playLoop(CARD_FLIP);
  server.answer(server.crequest() - 1, testing::toneFile());
  frames.next();
  sounds->setVolume(ihandleFlip, 0.4, -0.5);
  sounds->setVolume(ihandleFlip, 0.8);
  // Both values are out of range, so volume 0.8 and pan -0.5 remain. The second height is
  // therefore half the first.
  sounds->setVolume(ihandleFlip, -1, 2);
  speakers.hear(20);
  EXPECT_EQ(testing::heights(speakers.hear(100)), std::pair(40, 20)) << "what isn't named stays";

  warn();
  sounds->dispose();
  EXPECT_FALSE(sounds->isPlaying(WARNING_START) || sounds->isPlaying(WARNING_LOOP));
  EXPECT_EQ(sounds->play(AMBIENCE), -1);
}

}  // namespace fivecarddraft
