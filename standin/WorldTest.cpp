/*
 * Checks that a World keeps what it has told a client, still reads accounts stored earlier,
 * applies settings to the right players and makes repeatable random numbers. The tests of storage
 * use temporary folders, where a later world reads what was left by an earlier one. Letter and
 * Mail form a state with many kinds of stored members, and lostFrom() compares stored JSON with
 * what the present types make of it.
 */
#include "standin/World.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "platform/storage/Folder.h"
#include "platform/storage/KeyValueStore.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "standin/Feature.h"
#include "standin/friends/Friends.h"
#include "standin/players/Language.h"
#include "testing/Calls.h"
#include "testing/Log.h"

namespace standin {
namespace worldTest_cpp {

using platform::Json;

struct Letter {
  std::string bytes;
  std::optional<Date> date;
  Kserror kserror = Kserror::Success;
  STORED(bytes, date, kserror)
  bool operator==(const Letter&) const = default;
};

struct Mail {
  std::map<int32_t, std::vector<Letter>> letters;
  std::set<int64_t> read;
  STORED_AS("world test mail", letters, read)
  bool operator==(const Mail&) const = default;
};

// Where a value is no longer what it was, such as "/letters/0/date"; empty if all of it is still there.
std::string lostFrom(const Json& before, const Json& now) {
  if (before.kind() != now.kind()) return "/";
  if (before.kind() == Json::Kind::Object) {
    for (const auto& [stName, value] : before.entries()) {
      // Each level puts its name in front as the recursion returns, so a changed date gives "/",
      // "/date/", "/0/date/" and at last "/letters/0/date/". Members that are only in `now` aren't
      // looked at, so new ones don't count as a loss.
      if (std::string st = lostFrom(value, now[stName]); !st.empty()) return text("/", stName, st);
    }
  } else if (before.kind() == Json::Kind::List) {
    for (std::size_t i = 0; i < before.count(); ++i) {
      if (std::string st = lostFrom(before[i], now[i]); !st.empty()) return text("/", i, st);
    }
  } else if (!(before == now)) {
    return "/";
  }
  return {};
}

}  // namespace worldTest_cpp

TEST(World, whatAClientHasHeardOfIsOnTheDisk) {
  using namespace worldTest_cpp;
  platform::TemporaryFolders folders;
  const Options options{.stFolderData = folders.data.pathOf("running")};
  const Options optionsKilled{.stFolderData = folders.data.pathOf("killed")};
  // Bytes that aren't valid UTF-8 and a zero inside a text must survive. The length 4 is given
  // because the text would otherwise end at the zero: two bytes for é, the zero and the quote. The
  // number needs more than 32 bits.
  const Mail mail{{{7, {{"gr\xFFn", Date{5}, Kserror::Full}, {std::string("é\0\"", 4)}}}}, {int64_t(1) << 60}};

  World world(options);
  EXPECT_THROW(World{options}, Store::InUse);
  Player& player = world.newPlayer();
  const int64_t coinsLeft = player.coins() - 500;
  std::vector<Message> rgpush;
  testing::Calls send([&](int32_t, Ksocket, const std::string& frame) {
    // The folder is copied during the first send, as if the program were killed at that moment.
    // Whatever the copy lacks wasn't stored yet when the client heard of it.
    if (rgpush.empty()) std::filesystem::copy(options.stFolderData, optionsKilled.stFolderData);
    rgpush.push_back(readFrame(frame.substr(0, frame.size() - 1)));
  });
  world.functionSend = send;
  {
    World::Turn turn(world);
    // A refused payment must take nothing, neither the coin nor the gems. The 80 gems expected
    // below are what 20 leave of 100.
    EXPECT_FALSE(player.pay(1, 101) || player.pay(-1));
    EXPECT_TRUE(player.pay(300, 20) && player.pay(200));
    player.give(77, 101);
    player.state<Mail>() = mail;
  }
  ASSERT_EQ(rgpush.size(), 1u);
  EXPECT_EQ(rgpush[0].getLong(Tag::kTagMoney).toInt64(), coinsLeft);

  World again(optionsKilled);
  Player* kept = again.find(player.userid);
  ASSERT_TRUE(kept);
  EXPECT_EQ(kept->coins(), coinsLeft);
  EXPECT_EQ(kept->gems(), 80);
  EXPECT_EQ(kept->items().size(), player.items().size());
  EXPECT_EQ(kept->findItem(77)->useridGiver, 101);
  EXPECT_TRUE(kept->state<Mail>() == mail);
  EXPECT_NE(again.newPlayer().userid, player.userid);
}

// Two accounts with some of everything, as an earlier version has stored them. If this fails, players would lose what
// is named: keep the name under which it is stored, or read the old form as well.
TEST(World, opensTheAccountsOfEarlierVersions) {
  using namespace worldTest_cpp;
  platform::TemporaryFolders folders;
  std::filesystem::copy("standin/testdata/accounts", folders.data.path());
  // The texts are read before the world opens, which settles what was under way, and stores that.
  std::map<std::string, std::string> mp_key_st;
  {
    // Both stores must be closed at the end of this block, since only one Store at a time can use
    // the folder and the World below opens its own.
    Store renamed(folders.data.path());
    Ref<platform::KeyValueStore> store = platform::openStore(folders.data, "world");
    for (const std::string& key : store->rgkey()) mp_key_st[key] = store->read(key).text;
  }
  World world({.stFolderData = folders.data.path()});
  auto check = [&](auto& holder, std::string_view stHolder) {
    for (const auto& [stKey, st] : mp_key_st) {
      if (!stKey.starts_with(stHolder)) continue;
      // For the key "player 1001 mail inbox" and the holder "player 1001 ", the name looked up is
      // "mail inbox". Worlds and players have separate storedTypes(), so each holder is asked for
      // its own types.
      auto type = holder.storedTypes().find(stKey.substr(stHolder.size()));
      if (type == holder.storedTypes().end()) {
        ADD_FAILURE() << "No type is stored as this any more: " << stKey;
        continue;
      }
      Json before = Json::parse(st);
      EXPECT_EQ(lostFrom(before, type->second(holder, before)), "") << "of " << stKey;
    }
  };
  check(world, "world ");
  check(world.player(1001), "player 1001 ");
  check(world.player(1002), "player 1002 ");
  for (const Json& letter : Json::parse(mp_key_st["player 1001 mail inbox"])["letters"].elements()) {
    const std::string stkey = letter["stkey"].text();
    if (stkey.empty()) continue;
    EXPECT_NO_THROW(say("en", text("qy.letter.", stkey, ".body"))) << "A letter has no text any more: " << stkey;
  }

  Player& player = world.player(1001);
  EXPECT_EQ(player.coins(), 5'000'000);
  EXPECT_EQ(player.gems(), 777);
  EXPECT_TRUE(fFriends(player, world.player(1002)));

  // Some have a friend twice in their list.
  std::vector<int32_t>& friends = player.state<Friends>().rguserid;
  friends.push_back(1002);
  player.setOnline(true);
  EXPECT_EQ(std::ranges::count(friends, 1002), 1);
}

TEST(World, putsADamagedStoreAside) {
  platform::TemporaryFolders folders;
  testing::Log log;
  folders.data.write("world.db", std::string(5000, 'x'));
  World world({.stFolderData = folders.data.path()});
  EXPECT_TRUE(log.took("put aside"));
  EXPECT_EQ(folders.data.read("world.aside-1.db"), std::string(5000, 'x'));
}

TEST(World, settingsHoldForPersonsWhoAreThereAndWhoCome) {
  World world({.rgsetting = {"coins=5"}});
  EXPECT_EQ(world.player(1001).coins(), 5);
  EXPECT_NE(world.simulated(99).coins(), 5);
  world.set("coins=6");
  EXPECT_EQ(world.player(1001).coins(), 6);
  // In turn: an unknown key, no value, a negative number, text after the number, an incomplete
  // word, and the list of choices itself.
  for (const char* setting : {"coin=5", "coins", "coins=-5", "coins=5x", "lively=of", "lively=on|off"}) {
    EXPECT_THROW(world.set(setting), Error) << setting;
  }
}

TEST(World, drawsDependOnSeedPlayerAndGameOnly) {
  auto draw = [](int32_t seed, int32_t userid, int32_t gameid) {
    World world({.seed = seed});
    std::string tosses;
    // Each toss is the first number of a new generator, so this compares successive draw counts
    // and not one generator's sequence.
    for (int i = 0; i < 32; ++i) tosses += text(world.random(world.player(userid), gameid).nextIntRange(2));
    return tosses;
  };
  std::string tosses = draw(1, 1001, 5);
  EXPECT_EQ(tosses, draw(1, 1001, 5));
  for (const std::string& other : {draw(2, 1001, 5), draw(1, 1002, 5), draw(1, 1001, 6)}) EXPECT_NE(tosses, other);
  // Three equal tosses in a row show that this isn't a counter, which would alternate.
  EXPECT_TRUE(tosses.find("000") != tosses.npos || tosses.find("111") != tosses.npos) << tosses;
}

TEST(World, withoutASeedLuckIsSecretAndNoKillBringsAnotherDraw) {
  platform::TemporaryFolders folders;
  auto drawAndBeKilled = [&](const char* folder) {
    World world({.seed = {}, .stFolderData = folders.data.pathOf(folder)});
    // This draw is outside a turn and nothing here commits it afterwards, so the next world in
    // this folder makes the same draw again. It must get the same numbers, which takes the same
    // stored key.
    Random random = world.random(world.player(1001), 5);
    return text(random.nextInt(), " ", random.nextIntRange(1'000'000));
  };
  std::string drawn = drawAndBeKilled("one");
  EXPECT_EQ(drawn, drawAndBeKilled("one"));
  EXPECT_NE(drawn, drawAndBeKilled("another"));
}

}  // namespace standin
