#pragma once

#include <array>
#include <map>
#include <set>

#include "games/brannock/model/Cards.h"
#include "games/brannock/model/StaticSettings.h"

// What a player owns, what things cost, and which decks are allowed.
namespace brannock {

struct Prices {
  static constexpr int32_t kGemsPack = 5, kStarsPack = 100, kCardsInPack = 5, kStarsWin = 20, kStarsWorkout = 40;
  static constexpr std::array kPacksSold{1, 5, 10};
  // How common each rarity is: so many of a thousand cards in packs.
  static constexpr std::array kPermilles{700, 220, 65, 15};

  // The scouting points that a card brings when it is released, and costs when it is signed.
  static int32_t forRelease(Krarity rarity) { return std::array{5, 20, 100, 400}[int(rarity)]; }
  static int32_t toSign(Krarity rarity) { return 4 * forRelease(rarity); }
};

// The goals of each day's workouts: to finish a match, to win one, to score touchdowns.
constexpr std::array kWorkoutGoals{1, 1, 3};

// The parts of the tutorial that the server remembers. The first one is rewarded with a pack.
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

  // The reasons why a card can't be added to a deck.
  enum class Objection { None, Full, OtherSide, NoneLeft, TwoAlready, TooManyPowers };

  int32_t id = 0;
  std::string stName = {};
  bool fOffense = true;
  CardIds cards = {};

  int32_t countOf(int32_t idCard) const;
  // True if the deck has all its cards. Only full decks can play.
  bool fFull() const { return std::ssize(cards) == kCards; }
  Objection objectionTo(const CardData& card, const CardSet& set, const Holdings& holdings) const;
  // True if the deck's cards could have been added one by one.
  bool fLegal(const CardSet& set, const Holdings& holdings) const;
  // Fills the deck with the best cards that are left: mostly players, and a few powers.
  void fill(const CardSet& set, const Holdings& holdings);

  bool operator==(const Deck&) const = default;
};

struct Collection : Holdings {
  std::vector<Deck> decks;

  // Finds a deck; none for an unknown id.
  const Deck* deck(int32_t id) const;
};

}  // namespace brannock
