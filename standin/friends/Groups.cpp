// Groups of players, and how they find and invite each other.

#include "standin/friends/Groups.h"

#include <algorithm>
#include <set>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "standin/Feature.h"
#include "standin/friends/Friends.h"
#include "standin/players/Language.h"
#include "standin/players/Profile.h"
#include "standin/tables/Table.h"

namespace standin {
namespace groups_cpp {

using app::KplaceCorvella;

struct Groups {
  std::vector<std::vector<Player*>> all;

  std::vector<Player*>* of(Player& player) {
    for (std::vector<Player*>& group : all) {
      if (std::count(group.begin(), group.end(), &player)) return &group;
    }
    return nullptr;
  }
};

// The players who have invited this one, and are waiting for an answer.
struct Invites {
  std::set<int32_t> userids;
};

void pushGroup(Player& to, const std::vector<Player*>& group) {
  Message msg = Message::makeMessage(MsgTag::kTagMessageGroup);
  for (Player* player : group) {
    MessageBody child = msg.createChild(Tag::kDBUsers);
    child.addInteger(Tag::kTagUser, player->userid);
    child.addBoolean(Tag::kTagLeader, player == group.front());
  }
  to.push(msg);
}

// The room where a player can be found. If a resident is in none, they go to their favourite place, unless they are
// busy.
Room* whereabouts(Player& player) {
  const app::DefPlace* venues[] = {KplaceCorvella::Clubs::DanceClub, KplaceCorvella::Clubs::Poolside,
                                   KplaceCorvella::Clubs::ShipwreckLounge};
  if (player.fSimulated && player.fOnline() && !player.room()) {
    player.enter(player.world.room(venues[player.userid % std::size(venues)]->url));
  }
  return player.room();
}

// Describes a player's place. The game that is played there is only known from a person's request.
void writePlace(Player& player, MessageBody& body) {
  Room& room = *player.room();
  body.addString(Tag::kTagPlaceName, room.place);
  body.addInteger(Tag::kTagPerson, room.useridOwner);
  for (Player* there : room.players()) {
    if (!player.fSimulated && there != &player) continue;
    if (MessageBody details = there->requestRoom().getChildByTag(Tag::kTagDetails)) return (void)body.addChild(details);
  }
}

void getLocation(Call& call) {
  Player* player = call.world.find(call.request.getInteger(Tag::kTagUser));
  if (!player || !fFriends(call.player, *player)) return call.refuse(Kserror::InsufficientPrivilege);
  if (!fSeenOnline(*player) || !whereabouts(*player)) return call.refuse(Kserror::Missing);
  writePlace(*player, call.ok());
}

void reply(Player& player, int32_t useridHost, bool fJoin) {
  if (!player.state<Invites>().userids.erase(useridHost)) return;
  Player& host = player.world.player(useridHost);
  bool fCanJoin = host.fOnline() && whereabouts(host);
  Message msg = Message::makeMessage(MsgTag::kTagMessageJoinReply);
  msg.addInteger(Tag::kTagFromPlayer, host.userid);
  msg.addInteger(Tag::kTagToPlayer, player.userid);
  msg.addBoolean(Tag::kTagAction, fJoin);
  msg.addBoolean(Tag::kDBCanEnter, fCanJoin);
  msg.addBoolean(Tag::kTagNew, player.room() != host.room());
  msg.addString(Tag::kTagText, fCanJoin ? "" : say(player, "qy.social.host_left", {host.state<Profile>().name}));
  if (fCanJoin) writePlace(host, msg);
  if (fJoin && fCanJoin) {
    // The invitation in the other direction is removed, since the two would otherwise change places.
    host.state<Invites>().userids.erase(player.userid);
    joinGroup(player, host);
  }
  player.push(msg);
  host.push(msg);
  // A simulated player is moved here. A person's client asks for the room itself.
  if (fJoin && fCanJoin && player.fSimulated && player.room() != host.room()) player.enter(*host.room());
}

void invite(Player& host, Player* player) {
  if (!player || player == &host || !player->fOnline() || fBlocked(host, *player) || !whereabouts(host)) return;
  player->state<Invites>().userids.insert(host.userid);
  const app::DefPlace* defPlace = app::DefPlace::getByServerUrl(host.room()->place);
  Message msg = Message::makeMessage(MsgTag::kTagMessageInvite);
  msg.addInteger(Tag::kTagFromPlayer, host.userid);
  msg.addString(Tag::kTagDescription, defPlace ? defPlace->stName : "");
  msg.addString(Tag::kTagText, "");
  writePlace(host, msg);
  player->push(msg);
  if (player->fSimulated) player->after(kMsResidentAnswers, &reply, host.userid, true);
}

void inviteAsAsked(Call& call) {
  // Nobody can be invited to a solo game.
  Room* room = call.player.room();
  if (room && room->variant == roomAlone(call.player, call.player.requestRoom()))
    return call.refuse(Kserror::WrongPlace);
  call.ok();
  invite(call.player, call.world.find(call.request.getInteger(Tag::kTagUser)));
}

bool beInvited(Player& player, std::string_view) {
  if (Player* resident = pickResident(player, true)) invite(*resident, &player);
  return true;
}

void inviteTheLonely(World& world) {
  for (Player* player : world.persons()) {
    if (player->fOnline() && groupOf(*player).empty()) beInvited(*player, {});
  }
}

const Feature feature{
    info(MsgTag::kTagMessageGetLocation, &getLocation),
    info(MsgTag::kTagMessageInvite, &inviteAsAsked),
    info(MsgTag::kTagMessageJoinGroup,
         [](Call& call) {
           reply(call.player, call.request.getInteger(Tag::kTagFromPlayer), call.request.getBoolean(Tag::kTagAction));
         }),
    info(MsgTag::kTagMessageLeaveGroup, [](Call& call) { leaveGroup(call.player); }),
    onOffline(&leaveGroup),
    Lively{15 * 60'000, &inviteTheLonely},
    ChatCommand{"/invite", &beInvited},
};

}  // namespace groups_cpp

bool fInvites(Player& host) {
  return std::ranges::any_of(host.world.persons(), [&](Player* player) {
    return player->fOnline() && player->state<groups_cpp::Invites>().userids.contains(host.userid);
  });
}

std::vector<Player*> groupOf(Player& player) {
  std::vector<Player*>* group = player.world.state<groups_cpp::Groups>().of(player);
  return group ? *group : std::vector<Player*>();
}

void joinGroup(Player& player, Player& host) {
  using namespace groups_cpp;
  Groups& groups = player.world.state<Groups>();
  if (groups.of(player) != groups.of(host)) leaveGroup(player);
  if (groups.of(player)) return;
  if (!groups.of(host)) groups.all.push_back({&host});
  groups.of(host)->push_back(&player);
  for (Player* each : groupOf(host)) pushGroup(*each, groupOf(host));
}

void leaveGroup(Player& player) {
  using namespace groups_cpp;
  Groups& groups = player.world.state<Groups>();
  std::vector<Player*>* group = groups.of(player);
  if (!group) return;
  std::erase(*group, &player);
  pushGroup(player, {});
  for (Player* each : *group) pushGroup(*each, *group);
  std::erase_if(groups.all, [](const std::vector<Player*>& left) {
    return left.size() < 2 || std::all_of(left.begin(), left.end(), [](Player* each) { return each->fSimulated; });
  });
}

}  // namespace standin
