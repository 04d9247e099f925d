#include "platform/sound/Sound.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <thread>
#include <tuple>

#include "platform/clock/Clock.h"
#include "platform/sound/SoundStream.h"
#include "platform/window/Sdl.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Tone.h"
#include "testing/WaitUntil.h"

namespace platform {

namespace sound_test {

std::string file(const std::string& name) {
  std::ifstream stream("src/platform/sound/testdata/" + name, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}

struct Fixture : testing::Test {
  ManualClock clock;
  ManualSound speakers;
  int cended = 0;

  void countEnd() { ++cended; }
  Ref<SoundChannel> watch(Ref<SoundChannel> channel) {
    channel->ended.add({this, &Fixture::countEnd});
    return channel;
  }
  void pass(double milliseconds) {
    clock.advance(milliseconds);
    frameEvent().fire();
  }
};

}  // namespace sound_test

class SoundTest : public sound_test::Fixture {};

using testing::heights, testing::loudness, testing::toneFile;

TEST_F(SoundTest, isHeardAtItsVolumeAsOftenAsItPlaysUntilItEnds) {
  for (const auto& [name, bytes] : {std::pair<std::string, std::string>{"wav", toneFile()},
                                    {"wav with a note", toneFile().insert(36, std::string("note\0\0\0\0", 8))},
                                    {"mp3", sound_test::file("beep.mp3")},
                                    {"ogg", sound_test::file("beep.ogg")}}) {
    SCOPED_TRACE(name);
    auto sound = make<Sound>(bytes, name);
    EXPECT_NEAR(sound->dtickLength(), 250, 1);

    cended = 0;
    watch(sound->play());
    auto quiet = watch(sound->play(0, 0, 0.5));
    auto mix = speakers.hear(100);
    EXPECT_NEAR(loudness(mix, 20, 100), 0.75, 0.03);
    EXPECT_NEAR(quiet->dtickPosition(), 100, 1);
    quiet->stop();
    mix = speakers.hear(200);
    EXPECT_NEAR(loudness(mix, 20, 140), 0.5, 0.03);
    EXPECT_LT(loudness(mix, 155, 200), 0.01);
    EXPECT_EQ(cended, 0) << "ends are told between frames";
    pass(0);
    pass(0);
    EXPECT_EQ(cended, 1) << "one was stopped";
  }
}

TEST_F(SoundTest, isHeardOnTheSideToWhichItIsPanned) {
  auto sound = make<Sound>(toneFile(), "wav");
  for (auto [pan, left, right] : {std::tuple(0., 50, 50), {-1, 50, 0}, {0.5, 25, 50}, {1, 0, 50}, {7, 0, 50}}) {
    SCOPED_TRACE(pan);
    auto channel = sound->play(0, 0, 1, pan);
    EXPECT_EQ(heights(speakers.hear(50)), std::pair(left, right));
    channel->setPan(-channel->pan());
    speakers.hear(10);
    EXPECT_EQ(heights(speakers.hear(50)), std::pair(right, left));
    channel->stop();
    speakers.hear(10);
  }
}

TEST_F(SoundTest, tooMuchAtOnceIsTurnedDownAndNotCutOff) {
  auto sound = make<Sound>(toneFile(), "wav");
  for (int i = 0; i < 6; ++i) sound->play();
  sound->play(0, 10);
  auto mix = speakers.hear(200);
  EXPECT_LT(std::max(std::ranges::max(mix), -std::ranges::min(mix)), 0.98);
  EXPECT_NEAR(loudness(mix, 20, 200), 0.95, 0.03) << "a wave that is cut off has more of its tone than its height";
  EXPECT_NEAR(loudness(speakers.hear(700), 600, 700), 0.5, 0.02) << "and up again";
}

TEST_F(SoundTest, repeatsAndStartsInTheMiddle) {
  auto sound = make<Sound>(toneFile(), "wav");
  auto channel = watch(sound->play(200, 2));
  auto mix = speakers.hear(500);
  EXPECT_NEAR(loudness(mix, 0, 500), 0.5, 0.02) << "no gap where it begins anew";
  mix = speakers.hear(100);
  EXPECT_NEAR(loudness(mix, 10, 45), 0.5, 0.02);
  EXPECT_LT(loudness(mix, 55, 100), 0.01);

  auto endless = watch(sound->play(0, 2147483647));
  setSoundVolume(0);
  EXPECT_EQ(loudness(speakers.hear(600), 20, 600), 0);
  setSoundVolume(1);
  EXPECT_NEAR(loudness(speakers.hear(100), 20, 100), 0.5, 0.02);
  EXPECT_NEAR(endless->dtickPosition(), 200, 1) << "what is muted goes on unheard";
}

TEST_F(SoundTest, endsWhenDueWithoutAnybodyListening) {
  auto sound = make<Sound>(sound_test::file("beep.mp3"), "beep");
  watch(sound->play());
  watch(sound->play(0, 3));
  auto endless = watch(sound->play(0, 2147483647));
  pass(249);
  EXPECT_EQ(cended, 0);
  pass(2);
  EXPECT_EQ(cended, 1);
  pass(748);
  EXPECT_EQ(cended, 1);
  pass(2);
  EXPECT_EQ(cended, 2);
  pass(24 * 3'600'000);
  EXPECT_EQ(cended, 2);
  sound->dispose();
  EXPECT_NEAR(loudness(speakers.hear(100), 20, 100), 0.5, 0.03) << "what plays goes on";
  endless->stop();
  pass(1);
  EXPECT_EQ(cended, 2);
}

TEST_F(SoundTest, streamsPlayWhileTheyCome) {
  std::string bytes = sound_test::file("beep.mp3");
  auto sound = make<Sound>("radio", 300);
  auto channel = watch(sound->play());
  sound->append(bytes.substr(0, 1000));
  EXPECT_EQ(loudness(speakers.hear(100), 0, 100), 0) << "waits until enough has come";
  sound->append(bytes.substr(1000) + bytes + bytes);
  double dtickSoFar = sound->dtickLength();
  EXPECT_GT(dtickSoFar, 750);
  EXPECT_GT(loudness(speakers.hear(200), 50, 200), 0.3);
  pass(5000);
  speakers.hear(100);
  EXPECT_EQ(cended, 0) << "waits for more";
  EXPECT_NEAR(channel->dtickPosition(), dtickSoFar, 100);

  sound->append(bytes + bytes);
  sound->finish();
  EXPECT_GT(loudness(speakers.hear(200), 50, 200), 0.3);
  pass(1000);
  EXPECT_EQ(cended, 1);
}

TEST_F(SoundTest, streamsFromAServer) {
  testing::Log lines;
  ScriptedHttp server;
  std::string bytes = sound_test::file("beep.mp3");
  std::string stEvents;
  testing::Calls loaded([&] { stEvents += "loaded "; });
  testing::Calls failed([&] { stEvents += "failed "; });
  std::vector<Ref<SoundStream>> streams;
  for (int i = 0; i < 3; ++i) {
    streams.push_back(make<SoundStream>("http://radio/track.mp3?ticket=secret", 200));
    streams[i]->loaded.add(loaded);
    streams[i]->failed.add(failed);
    watch(streams[i]->play());
    server.receive(i, bytes + bytes, int64_t(4 * bytes.size()));
  }
  EXPECT_EQ(streams[0]->pctDone(), 0.5);
  EXPECT_GT(loudness(speakers.hear(200), 50, 200), 0.9) << "three at once";

  server.answer(0, bytes + bytes);
  server.answer(1, {.status = 404, .body = "<html>"});
  streams[2]->dispose();
  EXPECT_FALSE(server.fWaiting(2));
  EXPECT_EQ(stEvents, "loaded failed ");
  EXPECT_NEAR(streams[0]->dtickLength(), 2 * streams[1]->dtickLength(), 30);
  pass(2000);
  EXPECT_EQ(cended, 3);
}

TEST_F(SoundTest, brokenFilesAreSilentAndEndAtOnce) {
  std::string mp3 = sound_test::file("beep.mp3"), ogg = sound_test::file("beep.ogg"), wav = toneFile();
  for (const std::string& bytes : {std::string(), std::string("<html>404</html>"), std::string(5000, '\xFF'),
                                   ogg.substr(0, 300), wav.substr(0, 30), std::string("RIFF"), mp3.substr(0, 20)}) {
    testing::Log lines;
    auto sound = make<Sound>(bytes, "broken");
    EXPECT_EQ(lines.took("Cannot read the sound broken"), !bytes.empty());
    cended = 0;
    watch(sound->play(0, 2147483647));
    EXPECT_EQ(loudness(speakers.hear(100), 0, 100), 0);
    pass(1);
    EXPECT_EQ(cended, 1) << bytes.size();
  }
  // A file that is damaged in the middle is played as far as possible, and ends.
  for (std::string bytes : {mp3, ogg}) {
    for (std::size_t i = 400; i < bytes.size(); i += 97) bytes[i] = char(bytes[i] ^ 0x55);
    testing::Log lines;
    auto sound = make<Sound>(bytes, "damaged");
    cended = 0;
    watch(sound->play());
    speakers.hear(1000);
    pass(1000);
    EXPECT_EQ(cended, 1);
  }
}

// Uses the system's sound interface, with a dummy device in tests.
TEST(SpeakersTest, soundsEndAlsoAfterTheLoudspeakerHasGone) {
  auto sound = make<Sound>(toneFile(), "wav");
  int cended = 0;
  testing::Calls countEnd([&] { ++cended; });
  auto playToTheEnd = [&] {
    sound->play(245)->ended.add(countEnd);
    for (int i = 0, cendedBefore = cended; i < 1000 && cended == cendedBefore; ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      frameEvent().fire();
    }
  };
  frameEvent().fire();  // tests before this one may have used other clocks
  playToTheEnd();
  EXPECT_EQ(cended, 1);
  EXPECT_TRUE(testing::waitUntil([] { return SDL_GetAudioDeviceStatus(2) == SDL_AUDIO_PLAYING; }));
  SDL_CloseAudioDevice(2);
  playToTheEnd();
  EXPECT_EQ(cended, 2);
}

}  // namespace platform
