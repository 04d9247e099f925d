// Sounds that aren't made by instruments: cards, chips, dice, balls and weather.

#include <algorithm>

#include "standin/sound/Sound.h"
#include "standin/sound/Tape.h"

namespace standin {

namespace noises_cpp {

// Turns a function that fills a tape into one that makes a tape from a sound. As `fill` is a
// template argument, `&on<click>` is a plain function pointer that fits the table at the end.
template <void (*fill)(Tape&)>
Tape on(const Sound& sound) {
  Tape tape(sound);
  fill(tape);
  return tape;
}

// Calls the function at irregular times: all through a loop, or otherwise until `secondsEach` before the end.
template <class Function>
void scatter(Tape& tape, double secondsBetween, double secondsEach, Function function) {
  // The minimum of 0.01 makes sure of one call at time 0, even if the tape is shorter than
  // `secondsEach`. A tape of 3 seconds with 1.2 for each gets its last call before 1.8.
  double end = tape.fLoop() ? tape.seconds() : std::max(tape.seconds() - secondsEach, 0.01);
  // The gaps are 0.4 to 1.6 times `secondsBetween`, which must be above zero or the loop wouldn't
  // end.
  for (double at = 0; at < end; at += secondsBetween * tape.random(0.4, 1.6)) function(at);
}

// Adds noise in the background. In a loop it is even, and otherwise it swells and fades.
void bed(Tape& tape, double pitch, double sharper, double loud) {
  if (!tape.fLoop()) return tape.noise({0, tape.seconds(), pitch, pitch * 0.8, loud, 0.15}, sharper);
  // Two puffs for each second, but at least three.
  int cpuff = std::max(3, int(tape.seconds() * 2));
  double step = tape.seconds() / cpuff;
  // Each puff lasts four steps, so neighbours overlap and hide each other's swelling. In 10
  // seconds there are 20 puffs, which start 0.5 seconds apart and last 2 seconds.
  for (int i = 0; i < cpuff; ++i) tape.noise({i * step, 4 * step, pitch, pitch, loud, 0.5}, sharper);
}

// Calls the function for each bounce. They get faster and softer.
template <class Function>
void bounces(Tape& tape, double at, Function function) {
  // With these factors the seventh bounce comes after about 81% of the time that is left, at about
  // 0.23 of the first loudness. From 0 in one second, the bounces are at 0, 0.3, 0.498 and so on
  // up to 0.81.
  double gap = (tape.seconds() - at) * 0.3, loud = 1;
  for (int i = 0; i < 7; ++i, at += gap, gap *= 0.66, loud *= 0.78) function(at, loud);
}

// Adds nothing, but the table needs a function for each kind.
void silence(Tape&) {}

void click(Tape& tape) {
  tape.strike(0, 0.05, {780, 1900}, 0.5);
  tape.noise({0, 0.015, 3500});
}

void tick(Tape& tape) {
  tape.strike(0, 0.025, {1700, 3100});
}

// The ticking of a wheel or a reel. Unless it is a loop, the wheel slows down.
void ticks(Tape& tape) {
  // A whole number of gaps fits the tape, so a loop goes on evenly across its seam: 2 seconds have
  // 28 ticks. The minimum of 1 prevents a division by zero for very short tapes.
  double gap = tape.seconds() / std::max(1, int(tape.seconds() * 14));
  // Stops 0.03 seconds early, which is the length of a tick. Without a loop each gap is 7% longer
  // than the one before.
  for (double at = 0; at < tape.seconds() - 0.03; at += gap, gap *= tape.fLoop() ? 1 : 1.07) {
    double pitch = tape.random(950, 1100);
    tape.strike(at, 0.03, {pitch, pitch * 2.3});
  }
  bed(tape, 260, 2, 0.12);
}

void pop(Tape& tape) {
  tape.tone({0, tape.seconds() * 0.7, 280, 900, 1, 0.1});
}

void thud(Tape& tape) {
  tape.tone({0, tape.seconds() * 0.9, 170, 70});
  tape.strike(0, 0.05, {420, 760}, 0.5);
}

// The thud is the low body of the sound, and the noise and the higher strike are laid over it.
void clash(Tape& tape) {
  thud(tape);
  tape.noise({0, tape.seconds() * 0.6, 1500, 400, 1.2});
  tape.strike(0.04, 0.1, {610, 1370, 2240}, 0.6);
}

void flip(Tape& tape) {
  tape.noise({0, tape.seconds() * 0.55, 1800, 4200, 0.5, 0.7});
  // Begins just before the first noise ends at 0.55, so there is no hole between the turn and the
  // landing.
  tape.noise({tape.seconds() * 0.5, 0.035, 1500, 900, 1.3});
}

void slide(Tape& tape) {
  tape.noise({0, tape.seconds(), 3800, 1700, 1, 0.25});
}

void shuffle(Tape& tape) {
  // Keeps 0.15 seconds free at the end, far more than a rustle needs, to make room for the closing
  // knock. In 0.8 seconds the rustles start before 0.65 and the knock comes at 0.68.
  scatter(tape, 0.022, 0.15, [&](double at) { tape.noise({at, 0.018, tape.random(1800, 3800)}, 2); });
  // A loop has no end, so it gets no knock.
  if (!tape.fLoop()) tape.noise({tape.seconds() - 0.12, 0.06, 900, 600, 1.5});
}

void scratch(Tape& tape) {
  scatter(tape, 0.11, 0.12, [&](double at) { tape.noise({at, 0.12, tape.random(2200, 3200), 4800, 1, 0.4}, 2); });
}

// One click of a chip, with a new random pitch for each call. The chip sounds and the casino share
// it.
void addChip(Tape& tape, double at, double loud) {
  double pitch = tape.random(2300, 2900);
  tape.strike(at, 0.03, {pitch, pitch * 1.58, pitch * 2.2}, loud);
}

void chip(Tape& tape) {
  addChip(tape, 0, 1);
  // The second, softer click has a pitch of its own, as from another chip.
  addChip(tape, 0.045, 0.5);
}

void chips(Tape& tape) {
  scatter(tape, 0.045, 0.06, [&](double at) { addChip(tape, at, tape.random(0.4, 1)); });
}

void coin(Tape& tape) {
  tape.strike(0, tape.seconds() * 0.4, {1976, 4700}, 0.7);
  // At 0.5 seconds this ends at 0.07 + 0.425 = 0.495, just within the tape.
  tape.strike(0.07, tape.seconds() * 0.85, {2637, 6300});
}

void coins(Tape& tape) {
  scatter(tape, 0.055, 0.25, [&](double at) {
    double pitch = tape.random(2400, 4200);
    tape.strike(at, 0.22, {pitch, pitch * 1.51}, tape.random(0.4, 1));
  });
}

void addDie(Tape& tape, double at, double loud) {
  double pitch = tape.random(1100, 1900);
  tape.strike(at, 0.022, {pitch, pitch * 1.9}, loud);
}

void dice(Tape& tape) {
  // Three dice start a little apart. Each spreads its bounces over the time that it has left, so
  // they drift apart and don't sound as one.
  for (double first : {0., 0.04, 0.11}) bounces(tape, first, [&](double at, double loud) { addDie(tape, at, loud); });
}

// Dice that are shaken in a cup.
void shake(Tape& tape) {
  // The last die of a shake ends at most 0.06 + 0.022 seconds after its start, within the 0.12
  // that are kept free.
  scatter(tape, 0.13, 0.12, [&](double at) {
    for (int i = 0; i < 4; ++i) addDie(tape, at + tape.random(0, 0.06), tape.random(0.4, 1));
    tape.noise({at, 0.08, 520, 520, 0.5}, 5);
  });
}

void ball(Tape& tape) {
  tape.strike(0, 0.07, {880, 2150});
  tape.strike(tape.seconds() * 0.4, 0.05, {900, 2200}, 0.4);
}

void bounce(Tape& tape) {
  bounces(tape, 0, [&](double at, double loud) { tape.strike(at, 0.035, {tape.random(1900, 2300), 3700}, loud); });
}

// A ball that rolls round and round.
void rolling(Tape& tape) {
  bed(tape, 480, 4, 0.6);
  // Each swish lasts 0.5 seconds but they come about 0.3 apart, so they mostly overlap and the
  // rolling doesn't break off.
  scatter(tape, 0.3, 0.5, [&](double at) { tape.noise({at, 0.5, 1500, 1250, 0.5, 0.5}, 7); });
}

// Balls that tumble in a drum.
void tumble(Tape& tape) {
  bed(tape, 350, 1, 0.15);
  scatter(tape, 0.05, 0.06, [&](double at) { tape.strike(at, 0.04, {tape.random(600, 1100)}, tape.random(0.3, 1)); });
}

void whoosh(Tape& tape) {
  tape.noise({0, tape.seconds(), 350, 2600, 1, 0.55}, 2.5);
}

// The tone and the noise glide upwards together. `fall` does the same downwards.
void rise(Tape& tape) {
  tape.tone({0, tape.seconds(), 300, 1300, 1, 0.7}, 0.2);
  tape.noise({0, tape.seconds(), 900, 3900, 0.5, 0.7}, 4);
}

void fall(Tape& tape) {
  tape.tone({0, tape.seconds(), 1100, 240, 1, 0.15}, 0.2);
  tape.noise({0, tape.seconds(), 3300, 700, 0.5, 0.15}, 4);
}

void shutter(Tape& tape) {
  for (double at : {0., 0.09}) {
    tape.noise({at, 0.035, 4200, 2500});
    // The second click is lower than the first. The comparison with 0 is exact, since `at` comes
    // straight from the list above.
    tape.strike(at, 0.02, {at == 0 ? 1400. : 950., 3300}, 0.6);
  }
}

void whistle(Tape& tape) {
  // Two tones so close together beat against each other, which makes the whistle trill. `buzz`
  // does this with low tones.
  for (double pitch : {2750., 2790.}) tape.tone({0, tape.seconds(), pitch, pitch * 1.02, 1, 0.3});
  tape.noise({0, tape.seconds(), 2800, 2800, 0.4, 0.3}, 6);
}

void buzz(Tape& tape) {
  for (double pitch : {140., 148.}) tape.tone({0, tape.seconds(), pitch, pitch, 1, 0.08}, 1);
}

void zap(Tape& tape) {
  scatter(tape, 0.06, 0.1, [&](double at) { tape.tone({at, 0.1, tape.random(900, 2000), 160}, 0.8); });
}

void engine(Tape& tape) {
  // Both tones climb to 2.4 times their pitch, so the interval between them stays the same.
  for (double pitch : {48., 73.}) tape.tone({0, tape.seconds(), pitch, pitch * 2.4, 1, 0.5}, 1);
  tape.noise({0, tape.seconds(), 200, 600, 0.7, 0.5}, 2);
}

void snort(Tape& tape) {
  scatter(tape, 0.25, 0.2, [&](double at) {
    tape.tone({at, 0.18, 75, 55, 1, 0.3}, 1);
    tape.noise({at, 0.18, 750, 480, 1, 0.3}, 5);
  });
}

// The bark of a small dog.
void yap(Tape& tape) {
  scatter(tape, 0.22, 0.14, [&](double at) {
    tape.tone({at, 0.13, 620, 380, 1, 0.15}, 0.6);
    tape.noise({at, 0.1, 1400, 900, 0.7, 0.15}, 3);
  });
}

void drop(Tape& tape) {
  tape.tone({0, tape.seconds() * 0.4, 650, 1700, 1, 0.08});
  // A second, much softer drop, which starts after the first has ended at 0.4.
  tape.tone({tape.seconds() * 0.45, tape.seconds() * 0.3, 900, 2000, 0.25, 0.08});
}

// Short tones that glide up, each with its own pitch and loudness. The splash and the brook differ
// in how densely they come.
void addBubbles(Tape& tape, double secondsBetween) {
  scatter(tape, secondsBetween, 0.1, [&](double at) {
    double pitch = tape.random(500, 1500);
    tape.tone({at, 0.05, pitch, pitch * 1.7, tape.random(0.05, 0.25), 0.1});
  });
}

void splash(Tape& tape) {
  tape.noise({0, tape.seconds(), 2600, 1100, 1, 0.05});
  tape.noise({0, tape.seconds() * 0.3, 300, 160});
  addBubbles(tape, 0.06);
}

void steam(Tape& tape) {
  bed(tape, 5000, 1.5, 1);
}

// One crackle, only 0.012 seconds long. The wide range of loudness keeps a series of them uneven.
void addCrackle(Tape& tape, double at) {
  tape.noise({at, 0.012, tape.random(1500, 4500), 2000, tape.random(0.2, 1.4)});
}

void fire(Tape& tape) {
  bed(tape, 220, 1, 0.5);
  scatter(tape, 0.07, 0.1, [&](double at) { addCrackle(tape, at); });
}

// A burst of noise that sinks, over a low tone of half its length. The explosion stretches it over
// the whole tape.
void addBang(Tape& tape, double at, double seconds) {
  tape.noise({at, seconds, 700, 60, 1.5, 0.005});
  tape.tone({at, seconds * 0.5, 110, 40, 0.8, 0.005});
}

void explosion(Tape& tape) {
  addBang(tape, 0, tape.seconds());
}

void fireworks(Tape& tape) {
  // A rocket needs 1.2 seconds: it climbs for 0.4, bangs until 1.0, and its last crackle ends by
  // about 1.16.
  scatter(tape, 0.6, 1.2, [&](double at) {
    tape.tone({at, 0.4, 1200, 2600, 0.12, 0.5});
    addBang(tape, at + 0.4, 0.6);
    for (int i = 0; i < 20; ++i) addCrackle(tape, at + tape.random(0.55, 1.15));
  });
}

void thunder(Tape& tape) {
  tape.noise({0, 0.25, 4000, 900, 1.5});
  // The rolls last 0.9 seconds and start about 0.2 apart, so several sound at once behind the
  // first crack.
  scatter(tape, 0.2, 0.9, [&](double at) { tape.noise({at, 0.9, tape.random(120, 300), 70, 1, 0.1}); });
}

// A murmur: syllables of people who are too far away to be understood.
void murmur(Tape& tape) {
  bed(tape, 320, 1.5, 0.3);
  // With 0 seconds kept free, syllables start right up to the end, also without a loop. Each is
  // about three times as long as the gap to the next, so the voices blend.
  scatter(tape, 0.09, 0, [&](double at) {
    double vowel = tape.random(350, 1100);
    tape.noise({at, 0.28, vowel, vowel * tape.random(0.8, 1.2), tape.random(0.2, 0.7), 0.4}, 8);
  });
}

void casino(Tape& tape) {
  murmur(tape);
  scatter(tape, 0.9, 0, [&](double at) {
    // Three soft clicks at a time, like a few chips put down together, over the murmur that is
    // already on the tape.
    for (double later : {0., 0.05, 0.12}) addChip(tape, at + later, tape.random(0.1, 0.4));
  });
}

void stadium(Tape& tape) {
  bed(tape, 750, 2, 0.6);
  // The cheers last 3 seconds and start about 1.6 apart, so one swells while another fades.
  scatter(tape, 1.6, 0, [&](double at) { tape.noise({at, 3, 800, 1150, tape.random(0.4, 1), 0.4}, 4); });
}

void brook(Tape& tape) {
  bed(tape, 1400, 1, 0.1);
  addBubbles(tape, 0.05);
}

}  // namespace noises_cpp

std::vector<SoundKind> noiseKinds() {
  using namespace noises_cpp;
  // A new noise needs a function above and a row here with its name and its length in seconds. The
  // long ones at the end also have the role of a background.
  return {
      {"silence", 0.1, &on<silence>},
      {"click", 0.08, &on<click>},
      {"tick", 0.05, &on<tick>},
      {"ticks", 2, &on<ticks>},
      {"pop", 0.12, &on<pop>},
      {"thud", 0.2, &on<thud>},
      {"clash", 0.5, &on<clash>},
      {"flip", 0.14, &on<flip>},
      {"slide", 0.2, &on<slide>},
      {"shuffle", 0.8, &on<shuffle>},
      {"scratch", 0.6, &on<scratch>},
      {"chip", 0.12, &on<chip>},
      {"chips", 0.45, &on<chips>},
      {"coin", 0.5, &on<coin>},
      {"coins", 1.2, &on<coins>},
      {"dice", 0.8, &on<dice>},
      {"shake", 0.8, &on<shake>},
      {"ball", 0.25, &on<ball>},
      {"bounce", 1, &on<bounce>},
      {"rolling", 3, &on<rolling>},
      {"tumble", 2, &on<tumble>},
      {"whoosh", 0.4, &on<whoosh>},
      {"rise", 0.5, &on<rise>},
      {"fall", 0.5, &on<fall>},
      {"shutter", 0.18, &on<shutter>},
      {"whistle", 0.6, &on<whistle>},
      {"buzz", 0.4, &on<buzz>},
      {"zap", 0.5, &on<zap>},
      {"engine", 1.8, &on<engine>},
      {"snort", 0.6, &on<snort>},
      {"yap", 0.45, &on<yap>},
      {"drop", 0.25, &on<drop>},
      {"splash", 0.9, &on<splash>},
      {"steam", 0.9, &on<steam>},
      {"fire", 2, &on<fire>},
      {"explosion", 1.2, &on<explosion>},
      {"fireworks", 3, &on<fireworks>},
      {"thunder", 2, &on<thunder>},
      {"murmur", 10, &on<murmur>, Role::Background},
      {"casino", 10, &on<casino>, Role::Background},
      {"stadium", 10, &on<stadium>, Role::Background},
      {"brook", 8, &on<brook>, Role::Background},
  };
}

}  // namespace standin
