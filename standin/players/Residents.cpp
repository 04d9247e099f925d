/*
 * Gives the hotel its simulated residents, and finds one when company is needed. `populate` sets
 * who is online at the start; `welcome` gets new players, and either furnishes a resident from its
 * row in `kRows` or puts a person on one resident's block list. The finders at the end look at
 * rooms and online states anew at each call, so an answer holds only until somebody moves.
 */
#include "standin/players/Residents.h"

#include "standin/Feature.h"
#include "standin/levels/Levels.h"
#include "standin/players/Floors.h"
#include "standin/players/Profile.h"

namespace standin {

namespace residents_cpp {

using namespace residents;

struct Row {
  std::string_view name;
  int32_t level;
  int64_t coins;
  int32_t country, icon;
  std::string_view stDescription;
};

// Rows are in the order of the ids, as `welcome` takes row `userid - kFirst`: Kenji, at index 11,
// is 112, the resident with the private suite. Moving a row gives its person another one's role.
constexpr Row kRows[kLast - kFirst + 1] = {
    {"Amelia", 18, 2'400'000, 826, 2, "Blackjack by day, dance floor by night."},
    {"Bruno", 27, 6'100'000, 76, 28, "Always one spin away from the big one."},
    {"Celeste", 64, 48'000'000, 250, 17, "The penthouse is lovely at this time of year."},
    {"Dmitri", 12, 380'000, 428, 4, "I only bluff on weekdays."},
    {"Esme", 9, 120'000, 724, 10, "Here for the music, staying for the bingo."},
    {"Felix", 33, 1'700'000, 276, 24, "Lucky by name."},
    {"Greta", 6, 42'000, 752, 21, "New here. Say hello!"},
    {"Hugo", 41, 9'300'000, 620, 22, "You didn't see me."},
    {"Imani", 52, 3'200'000, 404, 23, "Hotel staff. Mind the wet floor!"},
    {"Guest711", 2, 8'000, 840, 1, ""},
    {"Juno", 22, 760'000, 36, 46, "No requests, please."},
    {"Kenji", 38, 5'600'000, 392, 13, "My suite is my castle."},
    {"Lucia", 29, 2'900'000, 380, 2, "Married in the hotel's chapel, and never left."},
    {"Marco", 30, 2'100'000, 380, 2, "She won me at the poker table."},
    {"Nadia", 15, 610'000, 504, 3, "Collecting charms, one at a time."},
    {"Oscar", 20, 930'000, 578, 5, "A hopeless romantic with a full house."},
    {"Priya", 45, 12'500'000, 356, 30, "Tournaments are my cardio."},
    {"Quentin", 8, 66'000, 124, 19, "Which way is the pool?"},
    {"Rosa", 24, 1'250'000, 484, 16, "Every night is party night."},
    {"Stefan", 57, 23'000'000, 616, 26, "Go big or go to bed."},
    {"Tilda", 11, 205'000, 208, 45, "Cats, cards and cocoa."},
    {"Umar", 35, 4'400'000, 792, 36, "Patience pays."},
    {"Vera", 5, 19'000, 642, 11, "Just looking around."},
    {"Wesley", 16, 540'000, 840, 34, "Back after the game."},
};

// The colours of residents' profiles, which are dark enough for white letters.
constexpr int32_t kColors[] = {0x1F3D63, 0x1D5148, 0x4B2A6B, 0x6B3420, 0x6A1F45, 0x35405A, 0x1C4F66};

void settleIn(Player& player, const Row& row) {
  constexpr double kHour = 3'600'000;
  Profile& profile = player.state<Profile>();
  profile.name = row.name;
  profile.fGuest = player.userid == kGuest;
  profile.fChoseName = !profile.fGuest;
  profile.country = row.country;
  profile.icon = row.icon;
  profile.stDescription = row.stDescription;
  // Both dates go back in proportion to the level: at level 18, the account is 7200 hours (300
  // days) older, and the last visit 54 hours.
  profile.dateCreated.milliseconds -= row.level * 400 * kHour;
  profile.dateLast.milliseconds -= row.level * 3 * kHour;
  // The remainder serves as a yes or no: level 64 leaves 1 and shows the coins, level 18 leaves 0
  // and doesn't.
  profile.bitfieldUI = setEnabled(0, Kuiflag::ShowCoinsInProfile, row.level % 3);
  profile.bitfieldMisc = setEnabled(0, Kmiscflag::HideOnlineStatusFromFriends, player.userid == kHidden);
  profile.color = kColors[player.userid % std::size(kColors)];
  // The title is one of the milestones' titles, depending on the resident's level.
  if (row.level >= 10)
    profile.stkeyTitle = text("Player.title.", 1000010 + player.userid % 7 * 10 + 1 + row.level / 25);
  if (player.userid == kPrivateProfile) profile.rights[Kuserright::AccessProfile] = kAccessNobody;
  if (player.userid == kProfileForFriends) profile.rights[Kuserright::AccessProfile] = kAccessFriends;
  // This equals `kModeratorLeast`, the lowest rank that can see private profiles.
  if (player.userid == kModerator) profile.moderator = 20;
  if (player.userid == kPrivateSuite) profile.rights[Kuserright::AccessCondo] = kAccessNobody;
  if (player.userid == kMember || player.userid == kElite) extendMembership(player, 3650, player.userid == kElite);
  player.state<Level>().level = row.level;
  player.setCoins(row.coins);
  // Comes last, because `floorMax` is given the whole player, whose level, membership and coins
  // are set above.
  profile.floorCurrent = floorMax(player);
}

void populate(World& world) {
  for (int32_t userid = kFirst; userid <= kLast; ++userid) {
    // With the present ids, 106, 107, 123 and 124 are away. 108 is online, and only a flag in the
    // profile hides that.
    bool fAway = (userid > kLastFriendOnline && userid < kHidden) || userid > kLast - 2;
    world.simulated(userid).setOnline(!fAway);
  }
}

// Simulated players outside the residents' ids, such as the guests of the day, match neither
// branch and keep the defaults of their profile.
void welcome(Player& player) {
  if (!player.fSimulated) {
    player.world.simulated(kBlocking).state<Profile>().useridsBlocked.insert(player.userid);
  } else if (player.userid >= kFirst && player.userid <= kLast) {
    settleIn(player, kRows[player.userid - kFirst]);
  }
}

const Feature feature{onPopulate(&populate), onNewPlayer(&welcome)};

}  // namespace residents_cpp

std::vector<Player*> residents::all(World& world) {
  std::vector<Player*> rgplayer;
  for (int32_t userid = kFirst; userid <= kLast; ++userid) rgplayer.push_back(&world.simulated(userid));
  return rgplayer;
}

std::vector<Player*> residents::outsiders(World& world) {
  std::vector<Player*> free = all(world);
  // Two residents are left out even when they are online and free: the one who blocks every
  // person, and the one who hides being online.
  std::erase_if(free, [](Player* each) {
    return each->room() || !each->fOnline() || each->userid == kBlocking || each->userid == kHidden;
  });
  return free;
}

Player* residents::outsider(World& world, bool fAnybody) {
  std::vector<Player*> free = outsiders(world);
  if (!free.empty()) return free[world.pick(free.size())];
  // May be null even with `fAnybody`, when all guests of the day are taken too.
  return fAnybody ? dayGuest(world) : nullptr;
}

Player* residents::dayGuest(World& world, std::optional<bool> fMale) {
  constexpr int32_t kFirstDayGuest = 201, kMostGuests = 100;
  // Takes the first match and doesn't reserve it: until the guest enters a room, another call can
  // return the same one.
  for (int32_t userid = kFirstDayGuest; userid < kFirstDayGuest + kMostGuests; ++userid) {
    Player& guest = world.simulated(userid);
    // Without a wish for a sex, the guest's own is compared with itself, so nobody is passed over
    // for it.
    if (guest.room() || fMale.value_or(guest.state<Profile>().fMale) != guest.state<Profile>().fMale) continue;
    // Ids 201 to 300 give the numbers 601 to 700, which keeps clear of the resident Guest711.
    guest.state<Profile>().name = text("Guest", 400 + userid);
    guest.setOnline(true);
    return &guest;
  }
  return nullptr;
}

}  // namespace standin
