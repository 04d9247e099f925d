#pragma once

#include "games/brannock/model/Match.h"
#include "standin/Feature.h"
#include "standin/brannock/Catalogue.h"
#include "standin/players/Language.h"

namespace standin::football {

constexpr std::string_view kLobby = "brannock_lobby", kGameRoom = "brannock_gameroom";
constexpr int32_t kGameid = 644;

struct StoredDeck : Deck {
  STORED(id, stName, fOffense, cards)
};

// What a player owns in the game. A new player has two full decks, named in his language, and a pack.
struct Club : Holdings {
  explicit Club(std::string_view stLocale = "en");
  explicit Club(Player& player) : Club(localeOf(player)) {}

  std::vector<StoredDeck> decks;
  int32_t idDeckLast = 0;
  int64_t dayOfWorkouts = 0;
  STORED_AS("football club", mp_id_count, cpack, points, stars, workouts, parts, decks, idDeckLast, dayOfWorkouts)

  // The player's club, with today's workouts.
  static Club& of(Player& player);
  // The deck with this id, or for -1 the side's first full one. None if it can't be played with.
  const Deck* deckToPlay(int32_t id, bool fOffense) const;
  // Rewards a match that was played to its end. Returns the stars that it has brought.
  int32_t reward(const MatchState& state, int seat);
};

// A player's Quick Play, from his search until the match begins.
struct Search {
  Timers::Id timer = 0;
  int32_t session = 0, useridOpponent = 0;
  bool fAccepted = false;

  bool fRunning() const { return timer && !useridOpponent; }
};
Player& residentToPlay(World& world);

// The push that tells a seat about an event of a match, from its point of view, without the other's hidden cards.
std::optional<Message> pushFor(const Match& match, const Match::News& news, int seatTold);

}  // namespace standin::football
