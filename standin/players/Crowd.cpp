#include "standin/players/Crowd.h"

#include "standin/Feature.h"
#include "standin/levels/Levels.h"
#include "standin/players/Profile.h"

namespace standin {
namespace crowd_cpp {

// Names for the crowd. Women have odd ids.
constexpr std::string_view kNames[] = {"Ada",  "Boris", "Carmen", "Dev",  "Elsa",  "Farid", "Gina", "Hank",
                                       "Ines", "Jonas", "Kira",   "Leo",  "Maya",  "Nico",  "Olga", "Pablo",
                                       "Rita", "Sam",   "Tess",   "Ugo",  "Viola", "Walt",  "Yara", "Zane",
                                       "Bea",  "Carl",  "Dora",   "Emil", "Fay",   "Gus",   "Hana", "Ivan",
                                       "Jade", "Karim", "Lena",   "Milo", "Nora",  "Otto",  "Pia",  "Ravi"};
constexpr std::string_view kNicknames[] = {"Lucky", "Ace",   "Golden", "Wild",   "Sly",    "Happy",  "Royal", "Jazzy",
                                           "Bold",  "Sunny", "Swift",  "Velvet", "Mighty", "Dapper", "Merry", "Cool",
                                           "Grand", "Foxy",  "Cosmic", "Neon",   "Brave",  "Silver", "Vegas", "Magic",
                                           "Rocky", "Turbo", "Fancy",  "Noble",  "Breezy", "Jolly"};
static_assert(std::size(kNames) * std::size(kNicknames) == crowd::kLast - crowd::kFirst + 1);

bool fOfCrowd(int32_t userid) {
  return userid >= crowd::kFirst && userid <= crowd::kLast;
}

void settleIn(Player& player) {
  if (!fOfCrowd(player.userid)) return;
  Profile& profile = player.state<Profile>();
  profile.name = crowd::nameOf(player.userid);
  profile.fGuest = false;
  profile.fChoseName = true;
  player.state<Level>().level = crowd::levelOf(player.userid);
}

const Feature feature{onNewPlayer(&settleIn)};

}  // namespace crowd_cpp

std::string crowd::nameOf(int32_t userid) {
  using namespace crowd_cpp;
  std::size_t index = userid - kFirst;
  return text(kNicknames[index / std::size(kNames)], kNames[index % std::size(kNames)]);
}

// A level that is derived from the id. Low levels are the most common.
int32_t crowd::levelOf(int32_t userid) {
  int32_t percent = (userid - kFirst) * 37 % 101;
  return 1 + percent * percent * 80 / 10'000;
}

Player* findOrWake(World& world, int32_t userid) {
  return crowd_cpp::fOfCrowd(userid) ? &world.simulated(userid) : world.find(userid);
}

}  // namespace standin
