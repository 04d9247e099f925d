/*
 * Keeps what a player owns in the football card game and pairs him with an opponent. A request
 * about cards, packs or decks runs through withCollection, which fetches the Club, lets one
 * function change it and then writes back all the holdings. Quick Play is a chain of timers on
 * Search instead: search starts a wait, findOpponent ends it with offer, and reply or a timeout
 * settles the offer. The feature table at the end binds requests and settings to these functions.
 */
#include "standin/brannock/Club.h"

#include <algorithm>

#include "core/helpers/HelperString.h"
#include "games/brannock/model/Wire.h"
#include "platform/formats/Json.h"
#include "standin/Days.h"
#include "standin/players/Profile.h"
#include "standin/players/Residents.h"

// The lobby: collection, decks, store and the search for an opponent.
namespace standin::football {

Club::Club(std::string_view stLocale) {
  cpack = 1;
  for (bool fOffense : {true, false}) {
    std::string stName = say(stLocale, fOffense ? "qy.brannock.starter_offense" : "qy.brannock.starter_defense");
    // The ids become 1 and 2, which leaves 0 free to mean a new deck in manageDeck. The cards are
    // counted as owned below, since fLegal checks a deck against the holdings.
    decks.push_back({{++idDeckLast, stName, fOffense, starterDeck(fOffense)}});
    for (int32_t id : decks.back().cards) ++mp_id_count[id];
  }
}

Club& Club::of(Player& player) {
  Club& club = player.state<Club>();
  int32_t today = dayHere(player.world.date());
  // The exchange returns the day of the last call, so the first call on a new day clears the
  // progress. Code that needs workouts has to come through here, because player.state<Club>()
  // alone may still hold yesterday's.
  if (std::exchange(club.dayOfWorkouts, today) != today) club.workouts = {};
  return club;
}

const Deck* Club::deckToPlay(int32_t id, bool fOffense) const {
  for (const Deck& deck : decks) {
    if ((id == deck.id || id == -1) && deck.fOffense == fOffense && deck.fFull()) return &deck;
  }
  return nullptr;
}

int32_t Club::reward(const MatchState& state, int seat) {
  bool fWon = state.winner == seat;
  std::array<int32_t, kWorkoutGoals.size()> done{1, fWon, state.sides[seat].ctouchdown};
  int32_t starsWon = fWon ? Prices::kStarsWin : 0;
  for (std::size_t i = 0; i < done.size(); ++i) {
    // A goal that is already reached is skipped, so it pays its stars once a day. Progress is
    // capped: if a goal were 3 and stood at 2, two touchdowns would give min(4, 3) = 3 and bring
    // the stars.
    if (workouts[i] >= kWorkoutGoals[i]) continue;
    workouts[i] = std::min(workouts[i] + done[i], kWorkoutGoals[i]);
    if (workouts[i] == kWorkoutGoals[i]) starsWon += Prices::kStarsWorkout;
  }
  stars += starsWon;
  return starsWon;
}

Player& residentToPlay(World& world) {
  Player* resident = residents::outsider(world, true);
  return resident ? *resident : world.simulated(residents::kLast);
}

namespace club_cpp {

using K = KlobbyMessaging;

constexpr double kMsSearchLeast = 4000, kMsToAccept = 15'000, kMsGrace = 3000;

// Carries out a request. Each is answered with everything that the player owns, even if it is refused.
template <Kserror (*change)(Call& call, Club& club)>
void withCollection(Call& call) {
  Club& club = Club::of(call.player);
  call.result(change(call, club));
  writeHoldings(call.answer, club);
  for (const Deck& deck : club.decks) {
    MessageBody child = call.answer.createChild(K::kCustomTagDecks);
    writeDeck(child, deck);
  }
}

Kserror recordPart(Call& call, Club& club) {
  if (!call.request.fHasField(Tag::kDBName)) return Kserror::Success;
  std::string part = call.request.getString(Tag::kDBName);
  if (part != kPartFirstGame && part != kPartReward) return Kserror::Missing;
  // insert tells whether the part is new, so the pack for the first game is given once, however
  // often the request is repeated.
  if (club.parts.insert(part).second && part == kPartFirstGame) ++club.cpack;
  return Kserror::Success;
}

// Saves a deck. Without an id it is a new one. Without a list of cards the deck is deleted.
Kserror manageDeck(Call& call, Club& club) {
  int32_t id = call.request.getInteger(K::kCustomTagDeck);
  auto found = std::ranges::find(club.decks, id, &Deck::id);
  // After this check found may be dereferenced wherever id != 0 is tested first.
  if (id != 0 && found == club.decks.end()) return Kserror::Missing;
  // An id of 0 finds nothing to delete, since ids start at 1, and ends as Missing.
  if (!call.request.fHasChild(K::kCustomTagCards)) {
    return std::erase_if(club.decks, [&](const Deck& deck) { return deck.id == id; }) ? Kserror::Success
                                                                                      : Kserror::Missing;
  }
  Deck deck = readDeck(call.request);
  deck.stName = HelperString::trim(deck.stName);
  if (deck.stName.empty() || countCodeUnits(deck.stName) > Deck::kCcharNameMost) return Kserror::NameFormat;
  if (!deck.fLegal(allCards(), club) || (id != 0 && found->fOffense != deck.fOffense)) return Kserror::NotPossible;
  if (id != 0) {
    *found = {deck};
    return Kserror::Success;
  }
  // The limit holds for each side separately, and for new decks alone: at kDecksMost an existing
  // one can still be overwritten above.
  if (std::ranges::count(club.decks, deck.fOffense, &Deck::fOffense) >= Deck::kDecksMost) return Kserror::Full;
  deck.id = ++club.idDeckLast;
  club.decks.push_back({deck});
  return Kserror::Success;
}

Kserror buyPacks(Call& call, Club& club) {
  int32_t cpack = call.request.getInteger(Messages::kCustomTagQuantity);
  // Checked first, so that the quantity multiplied below is one of those on sale and not any
  // number from the request.
  if (!std::ranges::count(Prices::kPacksSold, cpack)) return Kserror::InvalidPrice;
  if (call.request.getBoolean(Tag::kDBGems)) {
    if (!call.player.pay(0, cpack * Prices::kGemsPack)) return Kserror::InsufficientMoney;
  } else {
    if (club.stars < cpack * Prices::kStarsPack) return Kserror::InsufficientMoney;
    club.stars -= cpack * Prices::kStarsPack;
  }
  club.cpack += cpack;
  return Kserror::Success;
}

Kserror openPack(Call& call, Club& club) {
  if (club.cpack <= 0) return Kserror::TooFew;
  --club.cpack;
  Random random = call.world.random(call.player, kGameid);
  CardIds cards = drawPack(random);
  if (call.world.takeSetting("next", "epic")) cards.back() = drawCard(Krarity::Epic, random);
  for (int32_t id : cards) ++club.mp_id_count[id];
  writeCards(call.answer, cards);
  return Kserror::Success;
}

Kserror releaseCard(Call& call, Club& club) {
  int32_t id = call.request.getInteger(K::kCustomTagCard);
  if (club.countOf(id) == 0) return Kserror::Missing;
  if (--club.mp_id_count[id] == 0) club.mp_id_count.erase(id);
  club.points += Prices::forRelease(allCards()[id].rarity);
  for (Deck& deck : club.decks) {
    // With three copies owned and two in a deck, the first release leaves 2 and the deck as it is.
    // The second leaves 1, so the deck has to give one up, or it would hold a card that the player
    // no longer owns.
    if (deck.countOf(id) > club.countOf(id)) takeOut(deck.cards, {id});
  }
  return Kserror::Success;
}

Kserror signCard(Call& call, Club& club) {
  int32_t id = call.request.getInteger(K::kCustomTagCard), price = Prices::toSign(allCards()[id].rarity);
  if (!allCards().has(id)) return Kserror::Missing;
  if (club.points < price) return Kserror::InsufficientMoney;
  club.points -= price;
  ++club.mp_id_count[id];
  return Kserror::Success;
}

// Resets everything but the session number. That goes on rising from offer to offer, so a late
// reply to an old offer doesn't match a new one.
void endSearch(Player& player) {
  Search& search = player.state<Search>();
  player.cancel(search.timer);
  search = {.session = search.session};
}

// Setting useridOpponent makes fRunning false, so no other search picks this player while the
// offer is open. The timer now limits the reply: after 15,000 + 3,000 = 18,000 ms endSearch
// withdraws the offer.
void offer(Player& player, const Player& opponent) {
  Search& search = player.state<Search>();
  player.cancel(search.timer);
  search.useridOpponent = opponent.userid;
  search.timer = player.after(kMsToAccept + kMsGrace, &endSearch);
  Message msg = Message::makeMessage(K::KCustomMessagePossibleMatch);
  msg.addInteger(Messages::kCustomTagGameSessionID, ++search.session);
  player.push(msg, Ksocket::Town);
}

// Finds an opponent: another person who is searching, or else a resident.
void findOpponent(Player& player) {
  std::vector<Player*> others = player.room()->players();
  auto other =
      std::ranges::find_if(others, [&](Player* each) { return each != &player && each->state<Search>().fRunning(); });
  if (other == others.end()) return offer(player, residentToPlay(player.world));
  offer(player, **other);
  // This also cancels the other's search timer, which would otherwise run findOpponent for him
  // although he already has an offer.
  offer(**other, player);
}

void search(Call& call) {
  endSearch(call.player);
  call.ok();
  if (!call.request.getBoolean(Messages::kDBAction) || call.world.setting("search") == "never") return;
  // While this timer runs, fRunning is true, and another player's findOpponent can pick this one
  // before his own wait is over.
  call.player.state<Search>().timer = call.player.after(kMsSearchLeast + call.world.pick(4001), &findOpponent);
}

void reply(Call& call) {
  Search& search = call.player.state<Search>();
  // After a timeout useridOpponent is 0 again, and an older offer has another session number.
  // Either way the reply comes too late.
  if (!search.useridOpponent || call.request.getInteger(Messages::kCustomTagGameSessionID) != search.session) {
    return call.refuse(Kserror::TooLate);
  }
  // Without this, the timeout would wipe an accepted offer.
  call.player.cancel(search.timer);
  search.fAccepted = call.request.getBoolean(Messages::kDBAction);
  if (!search.fAccepted) endSearch(call.player);
  call.ok();
}

void leaveLobby(Room&, Player& player) {
  // An accepted offer outlives the lobby. Anything else ends here, so that findOpponent doesn't
  // run for a player who has left the room that it searches.
  if (!player.state<Search>().fAccepted) endSearch(player);
}

// Marks the parts directly and not through recordPart, so no pack is given. recordPart then finds
// kPartFirstGame already there and gives none later.
void setKnown(Player& player, const Setting& value) {
  player.state<Club>().parts.clear();
  if (value == "known") player.state<Club>().parts = {kPartFirstGame, kPartReward};
}

template <int32_t Holdings::*field>
void setCount(Player& player, const Setting& value) {
  player.state<Club>().*field = int32_t(value.number());
}

// GetCollection is bound twice, so a part can be recorded from the game room as well. The other
// requests are bound to the lobby.
const Feature feature{
    Place{.url = kLobby, .leave = &leaveLobby},
    servlet("brannock/main.json",
            [](WebCall& call) {
              call.json(call.world.takeSetting("next", "nocards") ? platform::Json::object() : allCards().write());
            }),
    town(K::KCustomMessageGetCollection, &withCollection<&recordPart>).in(kLobby),
    town(K::KCustomMessageGetCollection, &withCollection<&recordPart>).in(kGameRoom),
    town(K::KCustomMessageManageDeck, &withCollection<&manageDeck>).in(kLobby),
    town(K::KCustomMessageBuyPacks, &withCollection<&buyPacks>).in(kLobby),
    town(K::KCustomMessageOpenPack, &withCollection<&openPack>).in(kLobby),
    town(K::KCustomMessageSellCard, &withCollection<&releaseCard>).in(kLobby),
    town(K::KCustomMessageCraftCard, &withCollection<&signCard>).in(kLobby),
    town(K::KCustomMessageMatchMaking, &search).in(kLobby),
    town(K::KCustomMessagePossibleMatchReply, &reply).in(kLobby),
    setting("next", "epic|nocards", "football: the next pack holds an epic card; the card data comes empty"),
    setting("search", "never|soon", "whether football's Quick Play finds an opponent"),
    setting("football", "new|known", "whether the player has been taught the football card game", &setKnown),
    setting("named", "TEXT", "a name that the player has chosen, also as a guest",
            [](Player& player, const Setting& value) {
              player.state<Profile>().name = value.st;
              player.state<Profile>().fChoseName = true;
            }),
    setting("stars", "NUMBER", "the player's stars in the football card game", &setCount<&Holdings::stars>),
    setting("packs", "NUMBER", "so many packs of football cards are unopened", &setCount<&Holdings::cpack>),
    setting("scouting", "NUMBER", "points of the football card game", &setCount<&Holdings::points>),
};

}  // namespace club_cpp
}  // namespace standin::football
