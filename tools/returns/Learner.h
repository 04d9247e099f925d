#pragma once

#include <cmath>
#include <variant>

#include "tools/returns/Returns.h"

// Looks for the way of playing that returns most, as somebody would who learns. A game lists what its player chooses:
//
//   struct Dice {
//     double bankAt;  // or int32_t, if only whole numbers make sense
//     static std::vector<Knob<Dice>> knobs() { return {{"banks at points", &Dice::bankAt, 200, 2000}}; }
//     void play(Guest& guest, Total& total) const;  // adds each stake, with what it has returned
//   };
//   const standin::Feature feature{Learner<Dice>{"dice"}};
namespace returns {

template <class Player>
struct Knob {
  std::string name;
  std::variant<double Player::*, int32_t Player::*> value;
  double least, most;
  // Whether doubling the value is always the same step.
  bool fDoubles = false;

  double at(double choice) const {
    bool fWhole = value.index() == 1;
    double end = most + fWhole;
    double chosen = fDoubles ? least * std::pow(end / least, choice) : least + choice * (end - least);
    return fWhole ? std::min(std::floor(chosen), most) : chosen;
  }
  // Inlined, it has g++ 12 warn of a double that a player with whole numbers only has no room for.
  [[gnu::noinline]] void set(Player& player, double choice) const {
    std::visit([&](auto member) { player.*member = std::remove_reference_t<decltype(player.*member)>(at(choice)); },
               value);
  }
};

// A random number from 0 to 1.
double fraction();
// Whether ways are still compared, and not yet the best one measured.
bool fLearning();

// So many choices, each from 0 to 1.
using Choices = std::vector<double>;
// Finds the best choices, and adds what they return to `total`.
Choices findBest(std::size_t cchoice, double seconds, const std::function<void(const Choices&, Total&)>& play,
                 Total& total);

// A row of the learner's table.
template <class Player>
struct Learner {
  std::string game;

  void add() const { Row{"Learner, " + game, &measure, true}.add(); }

 private:
  static std::string measure(double seconds);
};

template <class Player>
std::string Learner<Player>::measure(double seconds) {
  Casino casino;
  Guest guest(casino);
  const std::vector<Knob<Player>> knobs = Player::knobs();
  auto play = [&](const Choices& choices, Total& total) {
    Player player{};
    for (std::size_t i = 0; i < knobs.size(); ++i) knobs[i].set(player, choices[i]);
    player.play(guest, total);
  };
  Total total;
  const Choices best = findBest(knobs.size(), seconds, play, total);
  char figure[40];
  std::snprintf(figure, sizeof figure, "%.3f ± %.3f | ", total.mean(), total.error());
  std::string st = figure;
  for (std::size_t i = 0; i < knobs.size(); ++i) {
    double value = knobs[i].at(best[i]);
    std::snprintf(figure, sizeof figure, value < 100 ? " %.2g" : " %.0f", value);
    st += base::text(i ? ", " : "", knobs[i].name, figure);
  }
  return st;
}

}  // namespace returns
