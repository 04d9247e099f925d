// Music. The composed pieces are MIDI files.

#include "standin/sound/Music.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <utility>

#include "base/Error.h"
#include "base/Text.h"
#include "standin/sound/Sound.h"
#include "standin/sound/Tape.h"

namespace standin {

namespace music_cpp {

// The name of a piece and ".mid" are appended directly, so the slash at the end is needed.
constexpr std::string_view kPieces = "/usr/share/games/openttd/baseset/openmsx/";
constexpr int kBarsOfPhrase = 4;

// Reads a whole MIDI file in the constructor. The tracks are read one after another through the
// shared position m_ibyte, and their events end up in one list in order of time.
class MidiFile {
 public:
  // Either a message for a channel or a change of tempo. A `microsecondsBeat` other than zero
  // tells them apart, and then the other bytes are unused.
  struct Event {
    int64_t tick;
    uint8_t status, first, second;
    uint32_t microsecondsBeat = 0;  // set for a change of tempo
  };

  explicit MidiFile(std::string bytes) : m_bytes(std::move(bytes)) {
    // Skips the tag, the length, the format and the number of tracks in the header. The ticks of a
    // beat come next.
    m_ibyte = 12;
    ctickBeat = ctickBar = number(2);
    // Four beats to a bar, unless a meter at the start of the piece replaces it.
    ctickBar *= 4;
    while (m_ibyte + 8 < m_bytes.size()) readTrack();
    // Each track counts its ticks from zero, so the joined list must be sorted. The sort is
    // stable, because messages at the same tick must keep their order.
    std::ranges::stable_sort(events, {}, &Event::tick);
  }

  int64_t ctickBeat, ctickBar;
  std::vector<Event> events;

 private:
  enum : uint8_t { Exclusive = 0xF0, Meta = 0xFF, MetaTempo = 0x51, MetaMeter = 0x58 };

  // `at` throws if the file ends too early, so a damaged length can't lead to reading outside the
  // bytes.
  uint8_t byte() { return uint8_t(m_bytes.at(m_ibyte++)); }
  // The highest byte comes first: 0x01 0xE0 is 480.
  uint32_t number(int cbyte) {
    uint32_t value = 0;
    while (cbyte-- > 0) value = value << 8 | byte();
    return value;
  }
  // Reads a number of variable length. Each byte has seven bits, and the eighth says that another follows.
  uint32_t shortNumber() {
    for (uint32_t value = 0;;) {
      uint8_t next = byte();
      // For example, 0x83 0x60 gives 3 * 128 + 96 = 480.
      value = value << 7 | (next & 0x7F);
      if (next < 0x80) return value;
    }
  }

  void readTrack() {
    m_ibyte += 4;
    std::size_t ibyteEnd = number(4);
    // Added in a statement of its own, since `number` moves m_ibyte and the sum must use the
    // position after the length.
    ibyteEnd += m_ibyte;
    uint8_t status = 0;  // valid until another one is read
    for (int64_t tick = 0; m_ibyte < ibyteEnd;) {
      tick += shortNumber();
      // A byte below 0x80 is already data, and the last status still holds. It is only looked at
      // here, and stays to be read.
      if (uint8_t(m_bytes.at(m_ibyte)) >= 0x80) status = byte();
      if (status >= Exclusive) {
        readOther(tick, status == Meta ? byte() : 0);
      } else {
        // Messages 0xC0 to 0xDF, changes of program and channel pressure, have one data byte
        // instead of two.
        bool fOneByte = (status & 0xE0) == 0xC0;
        events.push_back({tick, status, byte(), fOneByte ? uint8_t(0) : byte()});
      }
    }
  }

  void readOther(int64_t tick, uint8_t type) {
    std::size_t ibyteEnd = shortNumber();
    ibyteEnd += m_ibyte;
    if (type == MetaTempo) events.push_back({.tick = tick, .microsecondsBeat = number(3)});
    // Later changes of meter are ignored, so one length of bar holds for the whole piece.
    if (type == MetaMeter && tick == 0) {
      ctickBar = ctickBeat * 4 * byte();
      // The second byte is the power of two of the note value. For 6/8 the bytes are 6 and 3: with
      // 480 ticks to a beat, 480 * 4 * 6 / 8 = 1440.
      ctickBar >>= byte() & 7;
    }
    // Jumps to the end whatever was read, which also skips the types that aren't used.
    m_ibyte = ibyteEnd;
  }

  std::string m_bytes;
  std::size_t m_ibyte = 0;
};

// A note that starts with velocity 0 is MIDI's other way to end a note, so it doesn't count.
bool fStrikes(const MidiFile::Event& event) {
  return (event.status & 0xF0) == 0x90 && event.second > 0;
}

// Plays music. A loop ends at the end of a phrase. Otherwise the length is the requested one.
Tape play(const Sound& sound) {
  // Grooves go first, so a groove hides a piece of the same name.
  std::optional<Excerpt> excerpt = groove(sound.stText, sound.seconds, sound.tone);
  if (!excerpt) excerpt = composedPiece(sound.stText, sound.seconds, sound.tone);
  if (!excerpt) throw base::Error("There is no music \"", sound.stText, "\", neither a groove nor in ", kPieces);
  Tape tape(sound.fLoop ? excerpt->seconds : sound.seconds, sound.fLoop);
  excerpt->score.playOnto(tape);
  return tape;
}

}  // namespace music_cpp

std::optional<Excerpt> composedPiece(std::string_view name, double seconds, int tone) {
  using namespace music_cpp;
  std::ifstream file(base::text(kPieces, name, ".mid"), std::ios::binary);
  if (!file) return std::nullopt;
  MidiFile midi((std::ostringstream() << file.rdbuf()).str());
  auto first = std::ranges::find_if(midi.events, &fStrikes);
  if (first == midi.events.end()) return std::nullopt;

  // Empty bars at the beginning are skipped.
  int64_t tick = first->tick / midi.ctickBar * midi.ctickBar, tickPhrase = tick + kBarsOfPhrase * midi.ctickBar;
  // MIDI's tempo until a change is 120 beats per minute, thus half a second to a beat.
  double secondsTick = 0.5 / double(midi.ctickBeat);
  Excerpt excerpt{Score(tone)};
  // Turns the ticks since the last call into seconds at the present tempo. Ticks before the first
  // bar that is played add nothing, so the settings there all land at 0 seconds.
  auto goOnTo = [&](int64_t tickNext) {
    if (tickNext > tick) excerpt.seconds += double(tickNext - std::exchange(tick, tickNext)) * secondsTick;
  };
  for (const MidiFile::Event& event : midi.events) {
    // A long rest can cross several phrases, hence a loop. An event right on the border belongs to
    // the next phrase and is left out if the excerpt ends here.
    for (; event.tick >= tickPhrase; tickPhrase += kBarsOfPhrase * midi.ctickBar) {
      goOnTo(tickPhrase);
      // The tolerance keeps rounding from adding a whole phrase when one ends just at the
      // requested time.
      if (excerpt.seconds > seconds - 0.01) return excerpt;
    }
    goOnTo(event.tick);
    if (event.microsecondsBeat) {
      // The time up to this event has been counted at the old tempo, so the new one holds only
      // from here on.
      secondsTick = event.microsecondsBeat / 1e6 / double(midi.ctickBeat);
    } else {
      excerpt.score.message(excerpt.seconds, event.status, event.first, event.second);
    }
  }
  // The piece was shorter than requested, so the excerpt lasts until its last event.
  return excerpt;
}

std::vector<SoundKind> musicKinds() {
  return {{"music", 45, &music_cpp::play, Role::Music, true},
          {"track", kSecondsRadioTrack, &music_cpp::play, Role::Music}};
}

}  // namespace standin
