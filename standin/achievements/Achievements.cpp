// Three achievements for each game and each milestone, of which each unlocks the next.

#include "standin/achievements/Achievements.h"

#include <algorithm>
#include <map>
#include <set>

#include "app/place_navigation/model/KgameCorvella.h"
#include "core/helpers/HelperNumber.h"
#include "platform/storage/Folder.h"
#include "services/localization/StringTable.h"
#include "standin/Feature.h"
#include "standin/levels/Levels.h"
#include "standin/players/Profile.h"

namespace standin {
namespace achievements_cpp {

using app::KgameCorvella;

constexpr int kTiers = 3;
constexpr int64_t kCoins[kTiers] = {5'000, 25'000, 150'000};

struct Chain {
  const app::DefGame* defGame;
  std::string_view stBefore, stAfter;  // the number, in the summary
  int64_t goals[kTiers];
  std::string_view names[kTiers];
};

const Chain kGames = {nullptr, "Place ", " bets.", {250, 2'500, 25'000}, {"Rookie", "Regular", "Legend"}};
const Chain kMilestones[] = {
    {&KgameCorvella::MilestoneWealth,
     "Win ",
     " coins in all.",
     {50'000'000, 500'000'000, 5'000'000'000},
     {"Well Off", "High Roller", "Tycoon"}},
    {&KgameCorvella::MilestoneDedication,
     "Collect your daily coins on ",
     " days.",
     {7, 30, 365},
     {"Familiar Face", "Resident", "Part of the Furniture"}},
    {&KgameCorvella::MilestoneScratch, "Scratch ", " cards.", {10, 100, 1'000}, {"Itchy", "Scratcher", "Silver Thumb"}},
    {&KgameCorvella::MilestonePartyFavors,
     "Give ",
     " party favors.",
     {10, 100, 1'000},
     {"Good Guest", "Life of the Party", "Party Royalty"}},
    {&KgameCorvella::MilestoneCharms,
     "Collect ",
     " payouts of charms.",
     {25, 250, 2'500},
     {"Charming", "Enchanted", "Spellbinder"}},
    {&KgameCorvella::MilestoneSecret,
     "Find ",
     " of the hotel's secrets.",
     {1, 2, 3},
     {"Curious", "Sleuth", "Keeper of Secrets"}},
    {&KgameCorvella::MilestoneLevelUp, "Earn ", " levels.", {10, 25, 75}, {"Rising Star", "Veteran", "Grand Master"}},
};

struct Row {
  int32_t id, gameid;
  int tier;
  int64_t goal;
  std::string name, stSummary;

  std::string stkeyTitle() const { return text("Player.title.", id); }
  std::string stkeySummary() const { return text("Player.summary.", id); }
};

const std::vector<Row>& rows() {
  static const std::vector<Row> rows = [] {
    services::StringTable names =
        services::parseProperties(platform::programFolder("standin/places").read("strings_en.txt").value_or(""));
    std::vector<Row> rows;
    auto add = [&](int32_t gameid, const Chain& chain, std::string_view stGame) {
      for (int tier = 0; tier < kTiers; ++tier) {
        rows.push_back({gameid * 10 + tier + 1, gameid, tier, chain.goals[tier], text(stGame, chain.names[tier]),
                        text(chain.stBefore, HelperNumber::format(double(chain.goals[tier])), chain.stAfter)});
      }
    };
    for (const Chain& chain : kMilestones) add(chain.defGame->gameid, chain, "");
    for (const app::DefGame& defGame : app::DefGame::rows()) {
      if (defGame.defPlace && !defGame.fFuture)
        add(defGame.gameid, kGames, names[text("game.name", defGame.gameid)] + " ");
    }
    return rows;
  }();
  return rows;
}

struct Progress {
  std::map<int32_t, int64_t> mp_gameid_count;
  std::set<int32_t> idsDone;
  STORED(mp_gameid_count, idsDone)
};

std::string texts() {
  std::string lines;
  for (const Row& row : rows()) {
    lines += text(row.stkeyTitle(), " = ", row.name, "\n", row.stkeySummary(), " = ", row.stSummary, "\n");
  }
  return lines;
}

void complete(Player& player, const Row& row) {
  if (!player.state<Progress>().idsDone.insert(row.id).second) return;
  player.earn(kCoins[row.tier]);
  Message msg = Message::makeMessage(MsgTag::kTagMessageQuestEvent);
  msg.addString(Tag::kTagName, row.name);
  msg.addInteger(Tag::kTagID, row.id);
  msg.addInteger(Tag::kDBGameID, row.gameid);
  msg.addString(Tag::kTagReward, text("title-end(", row.stkeyTitle(), ") reward-end(coins,", kCoins[row.tier], ")"));
  player.push(msg);
}

void getAchievements(Call& call) {
  call.ok();
  for (const Row& row : rows()) {
    MessageBody child = call.answer.createChild(Tag::kDBQuests);
    child.addInteger(Tag::kDBID, row.id);
    child.addInteger(Tag::kDBGameID, row.gameid);
    child.addString(Tag::kDBTitle, row.stkeyTitle());
    child.addString(Tag::kDBSummary, row.stkeySummary());
    child.addLong(Tag::kDBLongCoins, Long::fromInt64(kCoins[row.tier]));
    child.addInteger(Tag::kDBUnlocks, row.tier ? row.id - 1 : 0);
  }
  for (int32_t id : call.player.state<Progress>().idsDone)
    call.answer.createChild(Tag::kDBDone).addInteger(Tag::kDBID, id);
}

void changeTitle(Call& call) {
  int32_t id = call.request.getInteger(Tag::kDBTitle);
  if (!call.player.state<Progress>().idsDone.contains(id)) return call.refuse(Kserror::InsufficientPrivilege);
  call.player.state<Profile>().stkeyTitle = Row{.id = id}.stkeyTitle();
  call.ok();
}

// The line itself is one of the secrets; when those are used up, it gives whatever comes next.
bool finishOne(Player& player, std::string_view) {
  for (bool fSecret : {true, false}) {
    for (const Row& row : rows()) {
      if (fSecret && row.gameid != KgameCorvella::MilestoneSecret.gameid) continue;
      if (player.state<Progress>().idsDone.contains(row.id)) continue;
      complete(player, row);
      return true;
    }
  }
  return true;
}

const Feature feature{
    info(MsgTag::kTagMessageGetAchievements, &getAchievements),
    info(MsgTag::kTagMessageChangeProperty, &changeTitle),
    onBet([](Player& player, int32_t gameid, int64_t) { countTowards(player, gameid); }),
    onWin([](Player& player, int32_t, int64_t coins) {
      countTowards(player, KgameCorvella::MilestoneWealth.gameid, coins);
    }),
    onLevelEarned([](Player& player) { countTowards(player, KgameCorvella::MilestoneLevelUp.gameid); }),
    ChatCommand{"/quest", &finishOne},
    DataLines{"strings_en.txt", &texts},
};

}  // namespace achievements_cpp

void countTowards(Player& player, int32_t gameid, int64_t count) {
  using namespace achievements_cpp;
  int64_t total = player.state<Progress>().mp_gameid_count[gameid] += count;
  for (const Row& row : rows()) {
    if (row.gameid == gameid && total >= row.goal) complete(player, row);
  }
}

}  // namespace standin
