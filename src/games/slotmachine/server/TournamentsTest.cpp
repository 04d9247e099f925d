#include "standin/tournaments/Tournaments.h"

#include <gtest/gtest.h>

#include <set>

#include "games/slotmachine/server/SreqSlotMachine.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "standin/Feature.h"
#include "testing/Frames.h"

namespace standin {
namespace tournamentsTest_cpp {

template <MsgTag msgtag, Ksocket ksocket, class W>
W ask(Player& player, const SreqFor<msgtag, ksocket, W>& sreq) {
  World::Turn turn(player.world);
  Call call{player.world, player, sreq.msg, Message::makeMessage(msgtag), true};
  Answer::find(ksocket, "casino", msgtag)->function(call);
  return W{{call.answer, sreq.msg}};
}

base::Ref<Tourney> find(Player& player, const Ktourneyslots& kind, bool fBonusGame = false) {
  for (const MessageBody& each :
       ask(player, SreqGetTournaments(true)).msgbody.getChildByTag(Tag::kDBContests).getChildren(Tag::kDBContests)) {
    auto tourney = base::make<Tourney>(each);
    const auto& config = *slotmachine::ConfigSlotMachine::fromGameid(tourney->gameid);
    bool fHasBonusGame = config.bonusGame != slotmachine::KbonusGame::None;
    if (tourney->ktourneyslots == &kind && (fHasBonusGame || !fBonusGame)) return tourney;
  }
  return nullptr;
}

}  // namespace tournamentsTest_cpp

TEST(Tournaments, allPersonsOfOneShareItsPlaces) {
  using namespace tournamentsTest_cpp;
  constexpr int kPersons = 12;
  testing::Frames frames;
  World world;
  Contest contest{int64_t(world.date().milliseconds / 3'600'000) * 100 + Ktourneyslots::Top20Small.dbvalue()};
  const auto& config = *slotmachine::ConfigSlotMachine::fromGameid(contest.gameid());
  std::vector<Player*> persons;
  for (int i = 0; i < kPersons; ++i) {
    Player& player = *persons.emplace_back(&world.newPlayer());
    auto tourney = find(player, Ktourneyslots::Top20Small);
    ask(player, SreqEnterTournament(*tourney));
    int32_t bet = ask(player, slotmachine::SreqGetSlotMachineDetails(config.gameID, 0, tourney)).bets.at(0);
    for (int ispin = 0; ispin < Contest::kSpins; ++ispin)
      ask(player, slotmachine::SreqPlaySlotMachine(config.gameID, config.numPaylines, bet, true, 0));
    EXPECT_EQ(std::ssize(ask(player, slotmachine::SreqCurrentTournamentScores(tourney->id)).scores), 7 + i);
  }

  frames.next(2 * 3'600'000);
  std::set<int32_t> ranks;
  for (Player* player : persons) {
    ask(*player, SreqMyTournaments(1));
    const ContestEntry& entry = *findEntry(*player, contest.id);
    ranks.insert(entry.rank);
    EXPECT_EQ(entry.coinsWon > 0, entry.rank <= contest.kind().cplayer / 5);
    for (Player* other : persons)
      EXPECT_TRUE(findEntry(*other, contest.id)->score <= entry.score ||
                  findEntry(*other, contest.id)->rank < entry.rank);
  }
  EXPECT_EQ(std::ssize(ranks), kPersons);
}

TEST(Tournaments, endWhenAllPlacesAreTakenAndAllBonusGamesPlayed) {
  using namespace tournamentsTest_cpp;
  testing::Frames frames;
  World world;
  Player& first = world.newPlayer();
  base::Ref<Tourney> tourney;
  while (!(tourney = find(first, Ktourneyslots::HighLowSmall, true))) frames.next(3'600'000);
  EXPECT_EQ(ask(first, SreqEnterTournament(*tourney)).kserror, Kserror::Success);
  const auto& config = *slotmachine::ConfigSlotMachine::fromGameid(tourney->gameid);
  int32_t bet = ask(first, slotmachine::SreqGetSlotMachineDetails(config.gameID, 0, tourney)).bets.at(0);
  world.set("next=bonus");
  for (int ispin = 0; ispin < Contest::kSpins; ++ispin)
    ask(first, slotmachine::SreqPlaySlotMachine(config.gameID, config.numPaylines, bet, true, 0));

  for (int i = 1; i < tourney->cplayerMax; ++i)
    EXPECT_EQ(ask(world.newPlayer(), SreqEnterTournament(*tourney)).kserror, Kserror::Success);
  EXPECT_EQ(ask(world.newPlayer(), SreqEnterTournament(*tourney)).kserror, Kserror::Full);

  frames.next(2 * 3'600'000);
  int64_t scoreBefore = findEntry(first, tourney->id.toInt64())->score;
  ask(first, SreqMyTournaments(1));
  EXPECT_GT(findEntry(first, tourney->id.toInt64())->score, scoreBefore);
  slotmachine::SreqPlayBonusGame again(config.gameID, slotmachine::KbonusGameAction::Play);
  EXPECT_EQ(ask(first, again).result.error, Kserror::InvalidState);
}

}  // namespace standin
