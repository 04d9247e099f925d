// The game server's requests about suites: their furniture, their themes, and messages between the people in them.

#include <algorithm>
#include "app/place_navigation/model/DefPlace.h"
#include "server/server_objects/parties/Kparty.h"
#include "standin/Feature.h"
#include "standin/items/ItemTable.h"
#include "standin/levels/Levels.h"
#include "standin/places/Places.h"
#include "standin/players/Profile.h"
#include "standin/rooms/Guests.h"
#include "standin/suites/Suite.h"

namespace standin {

namespace suites_cpp {

constexpr int32_t kItemidFurniture = 40'000;

void addEntry(Message& answer, const std::string& path, std::string_view type, std::string_view location,
              const Position& at, int32_t state) {
  MessageBody entry = answer.createChild(Tag::kDBItems);
  entry.addString(Tag::kDBItemURL, path);
  // The entry is already a child when it is counted, so in an answer that starts empty the ids
  // begin at 40001. They follow the position in the answer: with a theme, whose entry comes first,
  // the first piece gets 40002.
  entry.addInteger(Tag::kDBItemID, kItemidFurniture + answer.getNumberChildren());
  entry.addInteger(Tag::kDBPosA, at.x);
  entry.addInteger(Tag::kDBPosB, at.y);
  entry.addInteger(Tag::kDBPosC, at.z);
  entry.addString(Tag::kDBName, "qy.condo.furniture");
  entry.addString(Tag::kDBType, type);
  entry.addString(Tag::kDBLocation, location);
  entry.addInteger(Tag::kDBfacing, 0);
  entry.addInteger(Tag::kDBState, state);
}

// Lists a suite's furniture. Each seat has a slot number, in the order of the pieces.
void furniture(Call& call) {
  Player* owner = call.world.find(call.request.getInteger(Tag::kTagUser));
  // If the owner isn't found, the answer simply lists nothing.
  if (!owner) return;
  int32_t floor = call.request.getInteger(Tag::kDBRoom, 0);
  // A floor from 1 up to the number of suites selects that suite. Anything else, including the 0
  // for a missing value, means the floor the owner has now.
  const Suite& suite = floor >= 1 && floor <= std::ssize(suites()) ? suites()[floor - 1] : suiteOf(*owner);
  const Dressing* dressing = dressingOf(owner->state<Profile>().partyTheme);
  if (dressing) addEntry(call.answer, "i/zv/themes/" + dressing->folder, "them", "them", {0, 0, 0}, 0);
  for (int32_t slot = 0; const Piece& piece : piecesOf(suite, dressing)) {
    int32_t state = 0;
    // Each seat takes 6 bits of the state, the first seat the lowest ones. In the first suite the
    // bed has slots 0 and 1, so its state is 1 << 6 = 64; the sofa after it has 2, 3 and 4, which
    // gives 2 + 192 + 16384 = 16578. Slots must stay below 64, and five seats are the most that
    // fit.
    for (int iseat = 0; iseat < piece.thing.cseat; ++iseat) state |= slot++ << 6 * iseat;
    // The middle of the foot and the lower height are also the origin of the piece's art and
    // bounds, so all three have to change together.
    Point at = piece.thing.foot.center();
    addEntry(call.answer, piece.path, piece.kind->type, piece.kind->location,
             {int32_t(at.x), int32_t(at.y), int32_t(piece.kind->cFrom)}, state);
  }
}

void partyTheme(Call& call) {
  constexpr int32_t kList = 1;
  int32_t level = call.player.state<Level>().level;
  if (call.request.getInteger(Tag::kTagAction) == kList) {
    for (const Dressing& dressing : dressings()) {
      // The list contains just the themes that the player's level allows.
      if (dressing.kpartyset->levelUnlocked <= level)
        call.answer.createChild(Tag::kDBUnlocks).addInteger(Tag::kDBID, dressing.kpartyset->dbvalue());
    }
    return;
  }
  int32_t dbvalue = call.request.getInteger(Tag::kDBPartyTheme);
  const Dressing* dressing = dressingOf(dbvalue);
  // The value 0 passes, as it removes the theme. Other values need a dressing.
  if (dbvalue && !dressing) return call.refuse(Kserror::Missing);
  // The list leaves out locked themes, but a request can still name one, so the level is compared
  // again.
  if (dressing && dressing->kpartyset->levelUnlocked > level) return call.refuse(Kserror::TooSoon);
  // The theme is stored before the others are told to enter again, because furniture() reads it
  // from the profile.
  call.player.state<Profile>().partyTheme = dbvalue;
  showAnew(call.player);
  call.ok();
}

// True if the player has just been given this item. The push about the gift has shown it to him already.
bool fJustGiven(Player& player, const Player& giver, std::string_view url) {
  constexpr double kMsJust = 10'000;
  return std::ranges::any_of(player.items(), [&](const OwnedItem& item) {
    // An item may have no row in the table, so that is tested before its address is read. The item
    // must also come from this giver and be less than 10 seconds old.
    return findRow(item.itemid) && findRow(item.itemid)->url == url && item.useridGiver == giver.userid &&
           player.world.date().milliseconds - item.dateAdded.milliseconds < kMsJust;
  });
}

void passOn(Call& call) {
  // Outside a room there is nobody to pass the message to, and the call ends without an answer.
  if (!call.player.room()) return;
  std::string url = call.request.getString(Tag::kTagURL, "");
  Message msg = echo(call.player, call.request.getString(Tag::kTagText), url);
  for (Player* other : call.room().players()) {
    // The sender gets no copy, and neither does somebody whose gift push has just shown the same
    // item.
    if (other != &call.player && !fJustGiven(*other, call.player, url)) other->push(msg, Ksocket::Town);
  }
}

// The setting stores its number without comparing levels. A number that belongs to no theme has
// the effect of none, since dressingOf() then returns null.
const Feature feature{
    Seating{"condos/condo1", kCseatInSuite},
    info(MsgTag::kTagMessageFurniture, &furniture),
    info(MsgTag::kTagMessageChangePartyTheme, &partyTheme),
    town(MsgTag::kTagMessageEcho, &passOn),
    setting("theme", "NUMBER", "the party theme of every person's suite, from 1 to 8; 0 is none",
            [](Player& player, const Setting& value) { player.state<Profile>().partyTheme = int32_t(value.number()); }),
};

}  // namespace suites_cpp

void showAnew(Player& owner) {
  for (Player* player : owner.world.persons()) {
    // The owner is left out, as are people in other rooms or in none. The room is tested first
    // because a person may have none.
    if (player != &owner && player->room() && player->room()->useridOwner == owner.userid)
      player->push(echo(owner, "enterAnew"), Ksocket::Town);
  }
}

}  // namespace standin
