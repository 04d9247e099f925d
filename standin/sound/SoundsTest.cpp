/*
 * Checks the lines of sounds.txt, the recorded samples and the serving of sounds by a running
 * server. The first test only looks up names, the second records an example of each line and
 * measures it, and the third requests two files to see that a long recording doesn't delay the
 * other answer.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <fstream>
#include <map>
#include <set>

#include "platform/background/Background.h"
#include "platform/network/HttpClient.h"
#include "platform/sound/Sound.h"
#include "standin/sound/Sound.h"
#include "standin/sound/SoundFiles.h"
#include "standin/sound/Tape.h"
#include "testing/Servers.h"
#include "testing/WaitUntil.h"

namespace standin {

namespace soundsTest_cpp {

Sound named(std::string_view stPath) {
  return soundOf(text("/i/", stPath, ".mp3")).value();
}

// True if a loop clicks at its seam: if the step from the last sample to the first is greater than the steps around it.
bool fClicksAtSeam(const Tape& tape) {
  const std::vector<float>& samples = tape.samples();
  auto stepTo = [&](std::size_t i) {
    return std::abs(samples[i % samples.size()] - samples[(i - 2) % samples.size()]);
  };
  float greatest = 0.001f;
  for (std::size_t i = 2; i < 400; i += 2) {
    greatest = std::max({greatest, stepTo(samples.size() + i), stepTo(samples.size() - i)});
  }
  return stepTo(samples.size()) > 1.5 * greatest;
}

// The destructor restores silence even if an ASSERT leaves the test early.
struct Audible {
  Audible() { setSoundsAudible(true); }
  ~Audible() { setSoundsAudible(false); }
};

}  // namespace soundsTest_cpp

TEST(Sounds, linesDecide) {
  using soundsTest_cpp::named;
  EXPECT_EQ(named("a/CardFlip").kind->name, "flip");
  EXPECT_FALSE(soundOf("/i/flip/unheard_of.mp3")) << "a word of a folder decides nothing";
  EXPECT_EQ(named("zv/world/casino/corvella_world_theme").kind->role, Role::Music);
  // 15 is the last number of B, and 61 the first of O.
  EXPECT_EQ(named("audio/male_medieval/numbers/15").stText, "B, 15");
  EXPECT_EQ(named("audio/female/numbers/61").stText, "O, 61");
  EXPECT_NE(named("audio/female/numbers/7").kind, named("audio/male/numbers/7").kind);
  // Both digits of 10 must be read, since a 0 alone would give a lower tone than 9.
  EXPECT_LT(named("a/claim9").tone, named("a/claim10").tone);

  std::set<std::string> tracks;
  for (const auto& [stPattern, sound] : soundLines()) {
    bool fMusic = sound.kind->role == Role::Music;
    // `insert` reports false for a text it already has, so no two patterns that begin with
    // "radio_" may share a track.
    EXPECT_TRUE(!stPattern.starts_with("radio_") || tracks.insert(sound.stText).second) << stPattern;
    EXPECT_TRUE(fMusic || stPattern.find("music") == stPattern.npos) << stPattern;
    EXPECT_FALSE(fMusic && sound.seconds < 20) << stPattern;
  }
}

// Since nobody listens, everything is measured. Of long sounds it is only the beginning.
TEST(Sounds, eachIsHeardWithoutClippingOrClicking) {
  // If SOUNDS names a folder, the recordings are written there for listening, and long sounds keep
  // their full length.
  const char* stFolder = std::getenv("SOUNDS");
  std::set<Sound> sounds;
  for (const SoundLine& line : soundLines()) sounds.insert(line.sound);
  for (const SoundKind& kind : soundKinds()) {
    // Kinds without a length of their own, such as the voices, are left out here: they would have
    // no text to speak.
    if (kind.role != Role::Music && kind.seconds > 0) sounds.insert(usualSound(kind));
  }

  std::map<std::size_t, std::string> mp_hash_kind;
  std::map<Role, std::vector<double>> mp_role_levels;
  for (Sound sound : sounds) {
    const Role role = sound.kind->role;
    std::string stKind = text(sound.kind->name, " ", sound.stText);
    std::string name =
        text(stKind, " ", sound.seconds, "s ", sound.decibels, "dB ", sound.tone, sound.fLoop ? " loop" : "");
    SCOPED_TRACE(name);
    if (sound.kind->name == "silence") continue;
    if (role != Role::Effect && !stFolder) sound.seconds = 2;
    Tape tape = record(sound);
    Tape::Levels levels = tape.levels();
    EXPECT_LT(levels.peak, -3);
    EXPECT_GT(levels.loudest, -48);
    EXPECT_FALSE(sound.fLoop && soundsTest_cpp::fClicksAtSeam(tape));
    // The line's own decibels are subtracted, so that the medians below compare the usual levels
    // of the roles.
    mp_role_levels[role].push_back((role == Role::Effect ? levels.loudest : levels.whole) - sound.decibels);

    const std::vector<float>& samples = tape.samples();
    std::string_view bytes(reinterpret_cast<const char*>(samples.data()), samples.size() * sizeof(float));
    // `emplace` returns the earlier entry if the hash is known. Equal samples are therefore
    // accepted within one kind and text, but fail between two, as when a kind plays another's
    // sound by mistake.
    EXPECT_EQ(mp_hash_kind.emplace(std::hash<std::string_view>()(bytes), stKind).first->second, stKind);
    if (stFolder) std::ofstream(text(stFolder, "/", name, ".wav"), std::ios::binary) << tape.wav();
  }

  auto median = [&](Role role) {
    std::ranges::sort(mp_role_levels[role]);
    return mp_role_levels[role][mp_role_levels[role].size() / 2];
  };
  // Effects aim at -20 and music at -28, which makes 8 decibels. The tolerance is for sounds whose
  // peak limits their gain.
  EXPECT_NEAR(median(Role::Effect) - median(Role::Music), 8, 2);
}

TEST(Sounds, musicHoldsUpNoOtherAnswer) {
  struct Answers {
    void add(platform::HttpAnswer& answer) { all.push_back(answer); }
    std::vector<platform::HttpAnswer> all;
  } answers;
  soundsTest_cpp::Audible audible;
  testing::Servers servers;
  std::vector<Ref<platform::HttpCall>> calls;
  for (const char* path : {"i/qy/sounds/daily_music.mp3", "i/qy/sounds/unheard_of.mp3"}) {
    calls.push_back(platform::http().send({.url = servers.world.urlWeb + path}, {&answers, &Answers::add}));
    // The second request must not leave before the first has started its recording, or the order
    // of the answers would prove nothing.
    ASSERT_TRUE(testing::waitUntil([&] { return platform::fWorkPending() || !answers.all.empty(); }));
  }
  ASSERT_TRUE(testing::waitUntil([&] { return answers.all.size() == 2; }));
  // The unknown file was requested last but is answered first, while the music is still being
  // recorded.
  EXPECT_EQ(answers.all[0].status, 404);
  EXPECT_TRUE(servers.reported("No line of a sounds.txt fits /i/qy/sounds/unheard_of.mp3"));
  // The piece has six phrases of four bars, with three beats each, at 153 beats a minute.
  EXPECT_NEAR(make<platform::Sound>(answers.all[1].body, "music")->dtickLength(), 72 * 60'000 / 153., 50);
}

}  // namespace standin
