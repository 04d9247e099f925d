#pragma once

#include <array>
#include <map>
#include <set>

#include "games/brannock/model/Cards.h"
#include "games/brannock/model/StaticSettings.h"

// What a player has, what it costs, and which decks may be made of it.
namespace brannock {

struct Prices {
  static constexpr int32_t kGemsPack = 5, kStarsPack = 100, kCardsInPack = 5, kStarsWin = 20, kStarsWorkout = 40;
  static constexpr std::array kPacksSold{1, 5, 10};
  // By rarity: in how many of a thousand cards of a pack.
  static constexpr std::array kPermilles{700, 220, 65, 15};

  // Scouting points.
  static int32_t forRelease(Krarity rarity) { return std::array{5, 20, 100, 400}[int(rarity)]; }
  static int32_t toSign(Krarity rarity) { return 4 * forRelease(rarity); }
};

// Each day's: to finish a match, to win one, to score touchdowns.
constexpr std::array kWorkoutGoals{1, 1, 3};

// The parts of the first use that the server remembers. The first is rewarded with a pack.
constexpr const char *kPartFirstGame = "first_game", *kPartReward = "reward";

struct Holdings {
  std::map<int32_t, int32_t> mp_id_count;
  int32_t cpack = 0, points = 0, stars = 0;
  std::array<int32_t, kWorkoutGoals.size()> workouts{};
  std::set<std::string> parts;

  int32_t countOf(int32_t id) const;
};

struct Deck {
  static constexpr int32_t kCards = StaticSettings::CARDS_ALLOWED_IN_DECK, kPowersMost = 10, kCopiesMost = 2;
  static constexpr int32_t kDecksMost = 9, kCcharNameMost = 20;

  // Why a card can't go in.
  enum class Objection { None, Full, OtherSide, NoneLeft, TwoAlready, TooManyPowers };

  int32_t id = 0;
  std::string stName = {};
  bool fOffense = true;
  CardIds cards = {};

  int32_t countOf(int32_t idCard) const;
  // Only those play.
  bool fFull() const { return std::ssize(cards) == kCards; }
  Objection objectionTo(const CardData& card, const CardSet& set, const Holdings& holdings) const;
  // It could have been put together card by card.
  bool fLegal(const CardSet& set, const Holdings& holdings) const;
  // With the best that is left: mostly players, and a few powers.
  void fill(const CardSet& set, const Holdings& holdings);

  bool operator==(const Deck&) const = default;
};

struct Collection : Holdings {
  std::vector<Deck> decks;

  // None for an unknown id.
  const Deck* deck(int32_t id) const;
};

}  // namespace brannock
