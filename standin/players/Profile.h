#pragma once

#include <map>
#include <set>

#include "server/server_objects/player_interface/Permissions.h"
#include "standin/Player.h"

namespace standin {

// Values of a player's settings for who is let in.
constexpr int32_t kAccessNobody = 1, kAccessFriends = 3, kAccessEverybody = 5;
// Staff with this rank or a higher one can see private profiles.
constexpr int32_t kModeratorLeast = 20;

// Who a player is, and what they have chosen: `player.state<Profile>()`. A new player is a guest.
struct Profile {
  explicit Profile(Player& player);

  std::string name;
  bool fMale, fGuest = true, fChoseName = false, fSubscriber = false;
  int32_t countFreeNameChange = 1;
  int32_t icon = 1, versionImage = 0, moderator = 0;
  Date dateCreated, dateLast;
  // The time of a membership. Elite players are members too.
  Date dateMemberStart, dateMemberEnd, dateEliteEnd;

  std::string stkeyTitle = "qy.title.none", stDescription;
  int32_t floorCurrent = 1, partyTheme = 0, color = 0x5A1C38, country = 840, percentZoom = 100;

  std::string stEmail, stLocale = "en";
  uint32_t bitfieldMisc = 0, bitfieldUI = 0;
  Long bitfieldNotify;
  std::map<Kuserright, int32_t> rights = {
      {Kuserright::AccessProfile, kAccessEverybody},
      {Kuserright::AccessCondo, kAccessEverybody},
      {Kuserright::InstantFriendInvite, kAccessEverybody},
      {Kuserright::AutoSpinSlotMachine, 2},
      {Kuserright::PublishBigSlotWins, 1},
      {Kuserright::AutoEquipFood, 1},
      {Kuserright::HideMaxBetWarning, 0},
  };
  std::set<int32_t> useridsBlocked;

  STORED_AS("profile", name, fMale, fGuest, fChoseName, fSubscriber, countFreeNameChange, icon, versionImage, moderator,
            dateCreated, dateLast, dateMemberStart, dateMemberEnd, dateEliteEnd, stkeyTitle, stDescription,
            floorCurrent, partyTheme, color, country, percentZoom, stEmail, stLocale, bitfieldMisc, bitfieldUI,
            bitfieldNotify, rights, useridsBlocked)

  bool fHidden() const { return fEnabled(bitfieldMisc, Kmiscflag::HideOnlineStatusFromFriends); }
};

// Coins that the server keeps for a player until their client requests them.
struct CoinAccounts {
  int64_t coinsCashBack = 0, coinsRefund = 0;
  STORED_AS("coin accounts", coinsCashBack, coinsRefund)
};

// Keeps coins for a player, and tells the client that it may request them.
void refund(Player& player, int64_t coins);

// Changes a player's sex, and dresses them anew.
void setSex(Player& player, bool fMale);
bool fMember(Player& player);
bool fElite(Player& player);
// Extends a membership by so many days.
void extendMembership(Player& player, int32_t cday, bool fElite = false);
// True if one of the two players has blocked the other.
bool fBlocked(Player& player, Player& other);
// Finds a player by name, whatever the case of its letters, and also one of the crowd; none if nobody has it.
Player* findByName(World& world, std::string_view name);
// True for a text that the word filter lets nobody say, or have as a name.
bool fBadWords(std::string_view st);
// The folder of a player's pictures, relative to the address of personal content: "players/1001".
std::string folderOf(const Player& player);

// These functions write a player's record, in three sizes. Each includes what those before it have:
// `writeNameTag(player, msg.createChild(Tag::kDBCharacters))`.
MessageBody writeNameTag(Player& player, MessageBody body);
MessageBody writeFriend(Player& player, MessageBody body);
MessageBody writeProfile(Player& player, MessageBody body);
// Tells all others when something of a player's name tag has changed.
void pushNameTag(Player& player);

inline Hook<Player&> onSexChanged;
// Fired to add fields to the record that a client gets about its own player.
inline Hook<Player&, MessageBody&> onMyDetails;
// Fired when a client says that something was bought or changed elsewhere, with its request.
inline Hook<Player&, const MessageBody&> onNotifyServer;

}  // namespace standin
