/*
 * Runs the rounds of a room by messages and timers. The room's Game holds the phase, the band and
 * a Seat for each user id, while a player's Record counts rounds across rooms. inGameRoom takes
 * the client's messages and moves a seat from Choosing to Ready; callReady then starts the
 * countdown, beginRound takes stakes and makes the band, showTile brings the tiles, and endRound
 * pays and opens the room again. Persons and residents both mark cells through daub. On the
 * islands timers bring the next tile, in the tutorial the player's daub does.
 */
#include "core/helpers/HelperNumber.h"
#include "platform/clock/Clock.h"
#include "standin/Feature.h"
#include "standin/quimble/Deal.h"
#include "standin/tables/OpenStakes.h"
#include "standin/tables/Table.h"

#include <algorithm>
#include <cmath>

// The rooms of the game. There is one for each island, where everybody who is ready plays the same band. The tutorial
// is a room for one player. Its band brings the middle row, and waits for each daub.
namespace standin::islands {
namespace quimble_cpp {

using quimble::MessageVO;
using quimble::MultiplayerMessage;

constexpr int32_t kGameid = 389, kResidents = 4, kRoundsToUnlock = 3, kSecondsCountdown = 5, kPowerUfo = 1;
constexpr double kMsFirstTile = 1500, kMsBetweenTiles = 2000;
constexpr double kMsGrace = 1000;  // for a daub that is still being sent
constexpr int32_t kLineOfTutorial = 2;

// What is kept about a player. cround counts finished rounds by island number, with the tutorial
// at index 0.
struct Record {
  bool fTutorial = false;
  std::array<int32_t, kIslandLast + 1> cround{};
  STORED_AS("islands quimble record", fTutorial, cround)

  int32_t croundToUnlock(int32_t island) const {
    // An island opens after three rounds on the one before it. With one round on island 1, island
    // 2 needs max(3 - 1, 0) = 2 more.
    return island <= 1 ? 0 : std::max(kRoundsToUnlock - cround[island - 1], 0);
  }
};

// The step decides which requests count: a person's card can be changed while Choosing, and cells
// can be daubed while Playing. ccard numbers the cards dealt to this seat, from 0.
struct Seat {
  enum Step { Away, Choosing, Ready, Playing } step = Away;
  Card card;
  int32_t ccard = 0, bet = 0;
  Marks marks;
};

// State shared by everybody in the room. secondsShown gets one entry for each tile shown, so its
// size is also the index of the next tile in the band.
struct Game {
  // The variant comes from roomOfIsland. The text 2 gives island 2, while tutorial/12 is no whole
  // number and gives 0.
  explicit Game(Room& room) : island(core::HelperNumber::parseWhole(room.variant).value_or(0)) {}

  const int32_t island;  // 0 in the tutorial
  enum Phase { Open, Countdown, Running } phase = Open;
  std::map<int32_t, Seat> seats;  // by user id
  std::vector<Tile> band;
  std::vector<double> secondsShown;  // of all tiles that have been on the band
  double secondsStart = 0;
  Random random{1};
};

// Creates an Away seat for a user id that has none yet. The map keeps references to its seats
// valid when others are added, so callers may hold one while they look up more. The player must be
// in a room.
Seat& seatOf(Player& player) {
  return player.room()->state<Game>().seats[player.userid];
}

// Returns a list of its own, so callers can change the steps of the players while they go through
// it.
std::vector<Player*> playersAt(Room& room, Seat::Step step) {
  std::vector<Player*> players = room.players();
  std::erase_if(players, [&](Player* player) { return seatOf(*player).step != step; });
  return players;
}

void tell(Player& player, const MessageVO& message) {
  // Residents have no client to tell. They and muted types return before the garble setting is
  // asked for.
  if (player.fSimulated || player.world.setting("mute") == message.type) return;
  std::string st = message.toString();
  if (player.world.takeSetting("garble", message.type)) st.resize(st.size() / 2);
  Message msg = Message::makeMessage(MsgTag::kTagMessageCustomGame1);
  msg.addString(Tag::kTagCustomGame1, st);
  player.push(msg, Ksocket::Town);
}

void tellAll(Room& room, Seat::Step step, const MessageVO& message) {
  for (Player* player : playersAt(room, step)) tell(*player, message);
}

void tellPlayers(Room& room) {
  MessageVO message{"Players"};
  for (Player* player : room.players()) {
    bool fPlays = seatOf(*player).step == Seat::Playing;
    // Residents count as ready at all times, because beginRound moves them to Playing without the
    // step Ready.
    bool fReady = player->fSimulated || seatOf(*player).step == Seat::Ready;
    message.content.push_back(text("User:", player->userid, ",Ready:", int(fReady), ",Playing:", int(fPlays)));
  }
  for (Seat::Step step : {Seat::Choosing, Seat::Ready}) tellAll(room, step, message);
}

// Pairs compare from the left, so lines decide and daubs only break ties: 2 lines with 9 daubs
// beat 1 line with 15.
std::pair<int32_t, int32_t> scoreOf(Player* player) {
  return {seatOf(*player).marks.cline, seatOf(*player).marks.cdaub};
}

// The players in the order of their results. If a person and a resident are equal, the person comes first.
std::vector<Player*> ranked(Room& room) {
  std::vector<Player*> players = playersAt(room, Seat::Playing);
  // With greater, true comes before false, which puts persons ahead of equal residents. The sort
  // is stable, so full ties keep the room's order.
  std::ranges::stable_sort(players, std::greater(), [](Player* p) { return std::pair(scoreOf(p), !p->fSimulated); });
  return players;
}

void tellRanking(Room& room) {
  MessageVO message{"Ranking"};
  for (Player* player : ranked(room)) {
    auto [cline, cdaub] = scoreOf(player);
    message.content.push_back(text("User:", player->userid, ",Lines:", cline, ",Daubs:", cdaub));
  }
  tellAll(room, Seat::Playing, message);
}

// Puts the seat back to Choosing, from where the player can change the card or bet and ask again.
// This also serves players who were Ready but couldn't pay when the round began.
void refuseReady(Player& player, std::string_view reason) {
  seatOf(player).step = Seat::Choosing;
  tell(player, {"Refused", {text("Request:Ready,Reason:", reason)}});
}

// The round.

void beginRound(Room& room);

// Adds up the timers that showTile will still set. With 10 tiles to come that is 20,000 ms, plus
// the last tile's time in view and half the grace, cut to whole seconds.
int32_t secondsLeft(const Game& game) {
  double msTiles = kMsBetweenTiles * double(game.band.size() - game.secondsShown.size());
  return int32_t((msTiles + quimble::kDtickInView + kMsGrace / 2) / 1000);
}

// Tells the ready players what they are waiting for, in whatever phase the room is. During a round
// they hear how long it still runs, and endRound calls this again to start their countdown.
void callReady(Room& room) {
  Game& game = room.state<Game>();
  if (playersAt(room, Seat::Ready).empty()) return;
  if (game.phase == Game::Running)
    return tellAll(room, Seat::Ready, {"ChangeState", {text("State:Lobby,Running:", secondsLeft(game))}});
  // exchange returns the phase from before, so the timer is set just once, by the first player to
  // get ready. Later ones join the same countdown; a second timer would begin a second round.
  if (std::exchange(game.phase, Game::Countdown) == Game::Open) {
    game.secondsStart = platform::clock().seconds() + kSecondsCountdown;
    room.after(1000 * kSecondsCountdown, &beginRound);
  }
  // Rounds to the nearest second, but shows at least 1: with 3.4 seconds left it says 3, with 0.2
  // it says 1.
  int32_t seconds = std::max(int32_t(std::lround(game.secondsStart - platform::clock().seconds())), 1);
  tellAll(room, Seat::Ready, {"ChangeState", {text("State:Waiting,Seconds:", seconds)}});
}

// What a player has won: each completed line pays the bet.
int32_t coinsOf(const Seat& seat) {
  return seat.bet * seat.marks.cline;
}

void finish(Player& player, int32_t rank, int32_t cplayer) {
  Seat& seat = seatOf(player);
  // Residents must become Away too, since beginRound takes everybody who is Playing before it
  // seats them for a person who pays.
  seat.step = Seat::Away;
  if (player.fSimulated) return;
  int32_t island = player.room()->state<Game>().island, coins = coinsOf(seat);
  closeStake(player, kGameid);
  player.win(kGameid, coins);
  // The count stands first in the condition, so it rises on every island. Comparing with ==
  // reports the unlocking once, after the third round and not after the fourth. The tutorial and
  // the last island unlock nothing.
  bool fUnlocks = ++player.state<Record>().cround[island] == kRoundsToUnlock && island > 0 && island < kIslandLast;
  tell(player, {"ChangeState", {"State:Gameover"}});
  tell(player, {"Result",
                {text("Lines:", seat.marks.cline, ",Coins:", coins, ",Rank:", rank, ",Players:", cplayer,
                      ",Unlocked:", fUnlocks ? island + 1 : 0)}});
  tell(player, {"PostGameCharmsReady"});
}

void endRound(Room& room) {
  // The ranking must be taken before finish is called, because finish sets seats to Away and
  // ranked looks for those that are Playing.
  std::vector<Player*> players = ranked(room);
  int32_t rank = 0;
  for (Player* player : players) finish(*player, ++rank, int32_t(players.size()));
  // The phase must be Open before callReady, or players who got ready during the round would be
  // told that it still runs instead of getting a countdown.
  room.state<Game>().phase = Game::Open;
  tellPlayers(room);
  callReady(room);
}

// Daubs a cell and tells the player first of the cell, then of the UFO's cell, then of the lines.
// The cell must be open, which the callers check. Residents take the same path, and tell drops
// their messages.
void daub(Player& player, int32_t icell) {
  Seat& seat = seatOf(player);
  Marks::Daubed daubed = seat.marks.daub(seat.card, icell, player.room()->state<Game>().random);
  tell(player, {"Daubed", {text("Cell:", icell, ",Energy:", seat.marks.energy)}});
  if (daubed.icellUfo >= 0) tell(player, {"BeginUFOPowerUp", {text("Cell:", daubed.icellUfo, ",Power:", kPowerUfo)}});
  for (int32_t iline : daubed.linesFilled) tell(player, {"Line", {text("Index:", iline)}});
}

// Lets residents daub a tile. They miss one in five.
void letResidentsDaub(Room& room, Tile tile) {
  for (Player* player : playersAt(room, Seat::Playing)) {
    int32_t icell = seatOf(*player).card.cellOf(tile);
    // The cell can be daubed already, because the UFO may have taken it before its tile came.
    if (player->fSimulated && icell >= 0 && !seatOf(*player).marks.daubed[icell] && room.world.pick(5)) {
      daub(*player, icell);
    }
  }
  tellRanking(room);
}

void showTile(Room& room) {
  Game& game = room.state<Game>();
  // The size before the push is the index of this tile. The tiles left are counted after it, so
  // the last tile reports 0. There must be a tile left when this is called.
  Tile tile = game.band[game.secondsShown.size()];
  game.secondsShown.push_back(platform::clock().seconds());
  std::size_t cleft = game.band.size() - game.secondsShown.size();
  tellAll(room, Seat::Playing,
          {"Fruit",
           {text("Fruit:", fruitOf(tile, kIslands[game.island]), ",Amount:", amountOf(tile), ",Left:", cleft,
                 ",Waits:", int(game.island == 0))}});
  // In the tutorial no timer goes on from here; onDaub calls for the next tile or the end.
  if (game.island == 0) return;
  // Residents daub 1600 ms after the tile appears, which is 400 ms before the next one.
  room.after(kMsBetweenTiles * 0.8, &letResidentsDaub, tile);
  cleft ? room.after(kMsBetweenTiles, &showTile) : room.after(quimble::kDtickInView + kMsGrace / 2, &endRound);
}

// Makes the band, from the card in the given seat if a setting asks for it. The setting line
// stacks cells 0 to 4, full stacks all rows, and ufo the cells with energy. With nothing, the list
// of cells stays empty, so the band starts with no chosen tile and completes no line. Without a
// setting the band is dealt at random.
std::vector<Tile> bandFor(Room& room, Seat& seat) {
  Game& game = room.state<Game>();
  std::vector<int32_t> cells;
  auto fNext = [&](const char* name) { return room.world.takeSetting("next", name); };
  auto addRows = [&](int32_t crow) {
    for (int32_t icell = 0; icell < crow * kSide; ++icell) cells.push_back(icell);
  };
  if (game.island == 0) {
    const Line& line = lines()[kLineOfTutorial];
    // Keeps the UFO off the row that the player is to daub. If it took one of these cells, onDaub
    // would ignore the player's daub there, and no further tile would come. beginRound clears the
    // marks before this, so they aren't lost.
    seat.marks.cellsSpared.assign(line.begin(), line.end());
    std::vector<Tile> band = stackBand(seat.card, seat.marks.cellsSpared);
    // Only the tiles of the row remain, so the tutorial ends once it is daubed.
    band.resize(line.size());
    return band;
  } else if (fNext("line")) {
    addRows(1);
  } else if (fNext("full")) {
    addRows(kSide);
  } else if (fNext("ufo")) {
    for (int32_t icell = 0; icell < kCells; ++icell) {
      if (seat.card.energy[icell]) cells.push_back(icell);
    }
  } else if (!fNext("nothing")) {
    return dealBand(game.random);
  }
  return stackBand(seat.card, cells);
}

void beginRound(Room& room) {
  Game& game = room.state<Game>();
  for (Player* player : playersAt(room, Seat::Ready)) {
    Seat& seat = seatOf(*player);
    // The tutorial's bet is 0 and needs no stake. Coins may have been spent since the player got
    // ready, so a stake can still fail here; that player is refused and the others go on.
    if (seat.bet && !openStake(*player, kGameid, seat.bet)) {
      refuseReady(*player, "coins");
      continue;
    }
    seat.step = Seat::Playing;
    seat.marks = {};
    tell(*player, {"Staked", {text("Bet:", seat.bet)}});
  }
  // Residents are still Away at this point, so these are persons. If nobody is left, the room
  // opens again without a timer and waits for the next player to get ready.
  std::vector<Player*> persons = playersAt(room, Seat::Playing);
  game.phase = persons.empty() ? Game::Open : Game::Running;
  if (persons.empty()) return;

  // One random source serves the band, then the residents' cards, then the daubs of the round.
  // Changing the order of these draws changes the round that a seed gives.
  game.random = room.world.random(*persons[0], kGameid);
  game.band = bandFor(room, seatOf(*persons[0]));
  game.secondsShown.clear();
  for (Player* player : room.players()) {
    // Replaces the whole seat, so a resident starts with a new card and without marks from the
    // last round.
    if (player->fSimulated) seatOf(*player) = {.step = Seat::Playing, .card = Card::deal(game.random)};
  }
  tellAll(room, Seat::Playing, {"ChangeState", {text("State:Playing,PlayerCount:", room.players().size())}});
  tellRanking(room);
  tellPlayers(room);
  room.after(kMsFirstTile, &showTile);
}

// What the client sends.

void dealCard(Player& player) {
  Seat& seat = seatOf(player);
  int32_t island = player.room()->state<Game>().island;
  Random random = player.world.random(player, kGameid);
  seat.card = Card::deal(random);
  if (island == 0) {
    const Line& line = lines()[kLineOfTutorial];
    // Clears the random energy, so that the tutorial has it at two known cells of its row, with 1
    // and 2.
    seat.card.energy = {};
    seat.card.energy[line[1]] = 1;
    seat.card.energy[line[2]] = 2;
  }
  tell(player, seat.card.toMessage(kIslands[island], seat.ccard++));
}

void onJoin(Player& player) {
  // A player in a running round keeps the card; a new one would no longer fit the marks. From any
  // other step, joining leads back to Choosing.
  if (seatOf(player).step == Seat::Playing) return;
  seatOf(player).step = Seat::Choosing;
  tell(player, {"ChangeState", {"State:Lobby"}});
  dealCard(player);
  tellPlayers(*player.room());
}

void onReady(Player& player, int32_t bet) {
  Room& room = *player.room();
  int32_t island = room.state<Game>().island;
  Seat& seat = seatOf(player);
  if (seat.step != Seat::Choosing) return;
  // The tutorial's bets are four zeros, so 0 is accepted there and nothing else. Coins are
  // compared here to refuse early, but taken in beginRound.
  if (!std::ranges::count(kIslands[island].bets, bet)) return refuseReady(player, "bet");
  if (bet > player.coins()) return refuseReady(player, "coins");
  // An island needs a second player, and residents count as such.
  if (island > 0 && (room.players().size() < 2 || room.world.takeSetting("next", "noplayers"))) {
    return refuseReady(player, "noplayers");
  }
  seat.step = Seat::Ready;
  seat.bet = bet;
  tellPlayers(room);
  callReady(room);
}

// Tells whether a tile may be daubed now. A tile that isn't on the band gets the index past its
// end, which is never below the number of tiles shown, so the answer is no. In the tutorial a
// shown tile stays open without limit.
bool fInView(const Game& game, Tile tile) {
  auto index = std::size_t(std::ranges::find(game.band, tile) - game.band.begin());
  if (index >= game.secondsShown.size()) return false;
  double ms = 1000 * (platform::clock().seconds() - game.secondsShown[index]);
  return game.island == 0 || ms <= quimble::kDtickInView + kMsGrace;
}

void onDaub(Player& player, int32_t icell) {
  Room& room = *player.room();
  Game& game = room.state<Game>();
  Seat& seat = seatOf(player);
  // The cell is checked for being negative before it serves as an index. A repeated daub is
  // dropped without an answer.
  if (seat.step != Seat::Playing || icell < 0 || seat.marks.daubed[icell]) return;
  if (!fInView(game, seat.card.tiles[icell])) return tell(player, {"Refused", {text("Request:Daub,Cell:", icell)}});
  daub(player, icell);
  tellRanking(room);
  if (game.island > 0) return;
  game.secondsShown.size() < game.band.size() ? room.after(600, &showTile) : room.after(2500, &endRound);
}

MultiplayerMessage messageOf(Call& call) {
  std::string st = call.request.getString(Tag::kTagCustomGame1);
  // The request for the tutorial comes as a fixed text. It is rewritten with a type and a key, so
  // that inLobby can treat it like the other messages.
  return MultiplayerMessage(st == quimble::kTextRequestTutorial ? "RequestTutorial||Dummy:1" : st);
}

void inGameRoom(Call& call) {
  MultiplayerMessage message = messageOf(call);
  Player& player = call.player;
  Seat& seat = seatOf(player);
  int32_t island = call.room().state<Game>().island;
  if (message.type == "CheckForTypeOfGame") {
    tell(player, {"TypeOfGame", {text("Type:", island, ",Tutorial:", int(island == 0))}});
  } else if (message.type == "Join") {
    onJoin(player);
  } else if (message.type == "Card") {
    if (seat.step == Seat::Choosing) dealCard(player);
  } else if (message.type == "Ready") {
    onReady(player, message.keys().whole("Bet"));
  } else if (message.type == "Daub") {
    onDaub(player, message.keys().whole("Cell", 0, kCells - 1));
  } else if (message.type == "Leave") {
    // A player who is Playing stays in the round, so the stake is settled by finish or by leave.
    if (seat.step != Seat::Playing) seat.step = Seat::Away;
  } else if (message.type != "PlatformInfo") {
    call.world.report("Quimble has no message " + message.type);
  }
}

void inLobby(Call& call) {
  MultiplayerMessage message = messageOf(call);
  const Record& record = call.player.state<Record>();
  if (message.type == "RequestTutorial") {
    tell(call.player, {"Tutorial", {text("TutorialIngame:", int(record.fTutorial))}});
  } else if (message.type == "Islands") {
    MessageVO list{"IslandList"};
    for (int32_t i = 1; i <= kIslandLast; ++i) {
      list.content.push_back(text("Rounds:", record.cround[i], ",Needed:", record.croundToUnlock(i)));
    }
    tell(call.player, list);
  } else if (message.type != "PlatformInfo") {
    call.world.report("Quimble's lobby has no message " + message.type);
  }
}

// Decides which players share a room. A player who asks for an island that isn't open to them is sent to the first.
std::string roomOfIsland(Player& player, const MessageBody& request) {
  MessageBody details = request.getChildByTag(Tag::kTagDetails);
  bool fNamed = details && details.fHasField(Tag::kTagCustomGame1);
  int32_t island = fNamed ? core::HelperNumber::parseWhole(details.getString(Tag::kTagCustomGame1)).value_or(1) : 1;
  // The user id gives each player a tutorial room of their own.
  if (island == 0) return text("tutorial/", player.userid);
  if (island < 0 || island > kIslandLast) return "1";
  // Residents have no rounds to show, so the lock doesn't hold for them.
  return text(player.fSimulated || !player.state<Record>().croundToUnlock(island) ? island : 1);
}

// Called when a player enters. The tutorial counts as played from then on. Otherwise the lobby would always send back a
// player who leaves it.
void enter(Room& room, Player& player) {
  if (room.state<Game>().island == 0) {
    player.state<Record>().fTutorial = true;
  } else {
    gatherCompany(room, player, kResidents);
  }
  tellPlayers(room);
}

// Plays out the round for somebody who leaves, as if they missed nothing from now on. Tiles still
// to come or in view are daubed, while those that have gone by stay missed. It calls the marks
// directly, so no messages are sent.
void daubRest(Game& game, Seat& seat) {
  for (std::size_t i = 0; i < game.band.size(); ++i) {
    int32_t icell = seat.card.cellOf(game.band[i]);
    bool fToCome = i >= game.secondsShown.size() || fInView(game, game.band[i]);
    if (fToCome && icell >= 0 && !seat.marks.daubed[icell]) seat.marks.daub(seat.card, icell, game.random);
  }
}

void leave(Room& room, Player& player) {
  Game& game = room.state<Game>();
  // Takes the seat out of the map but keeps it alive until the end of this function. The result is
  // empty if the player had no seat. A seat that is merely Ready has no stake to close yet.
  auto seat = game.seats.extract(player.userid);
  if (seat && seat.mapped().step == Seat::Playing && !player.fSimulated) {
    daubRest(game, seat.mapped());
    closeStakeOfAbsent(player, kGameid, coinsOf(seat.mapped()));
  }
  dismissCompany(room, player);
  tellPlayers(room);
}

void skipTutorial(Player& player, const Setting&) {
  player.state<Record>().fTutorial = true;
}

void openIslands(Player& player, const Setting& value) {
  // With the value 3, islands 1 and 2 get three rounds and island 3 gets none, which opens islands
  // 1 to 3.
  for (int32_t i = 1; i <= kIslandLast; ++i)
    player.state<Record>().cround[i] = i < value.number() ? kRoundsToUnlock : 0;
}

void setRounds(Player& player, const Setting& value) {
  player.state<Record>().cround[1] = int32_t(value.number());
}

// The same message tag goes to inGameRoom or inLobby, depending on the place where the player is.
const Feature feature{
    Place{.url = "quimble", .variant = &roomOfIsland, .enter = &enter, .leave = &leave, .cpersonMost = 3},
    town(MsgTag::kTagMessageCustomGame1, &inGameRoom).in("quimble").unanswered(),
    town(MsgTag::kTagMessageCustomGame1, &inLobby).in("quimble_lobby").unanswered(),
    setting("next", "line|full|nothing|ufo|noplayers",
            "Quimble's next band begins with the top row, the whole card, …"),
    setting("tutorial", "done", "Quimble's tutorial has been played", &skipTutorial),
    setting("islands", "NUMBER", "so many of Quimble's islands are open", &openIslands),
    setting("island_rounds", "NUMBER", "so many rounds have been played on Quimble's first island", &setRounds),
    setting("mute", "TEXT", "Quimble's messages of this type are left out"),
    setting("garble", "TEXT", "Quimble's next message of this type is cut off"),
};

}  // namespace quimble_cpp
}  // namespace standin::islands
