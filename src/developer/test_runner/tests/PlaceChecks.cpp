#include <algorithm>

#include "app/place_navigation/model/DefPlace.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/room_interface/Roomplayers.h"
#include "developer/test_runner/tests/CommonSteps.h"
#include "developer/test_runner/tests/HelperAutotest.h"
#include "server/server_objects/actionitem_interface/CacheActionitem.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/social/mavs/MavSocial.h"
#include "shell/social/server/SreqSocial.h"

namespace developer {

namespace placechecks_cpp {

Steps enterSuite(Autotest& test) {
  return enterRoom(test, KplaceCorvella::Condo, nullptr, Pcache::useridMe());
}

Steps moveToFloor(Autotest& test, const Hotelfloor* hotelfloor) {
  PlayerMe* me = Pcache::playerMe();
  auto saved = make<Reply<FString>>();
  me->changeSettings(&test, saved->callback()).hotelfloor(hotelfloor).finish();
  co_await saved->come(test, "the change of floors");
  test.require(!saved->value, saved->value.toString());
  co_await test.until(text("the floor ", hotelfloor->name.toString()),
                      [&] { return me->hotelfloorCurrent() == hotelfloor; });
}

// All who are online must accept.
Steps bringFriends(Autotest& test) {
  const std::vector<Ref<Player>> rgplayer = CacheFriends::instance()->rgplayerFriendOnline()->vectorClone();
  test.require(!rgplayer.empty(), "No friend is online who could be invited");
  Roomplayers* roomplayers = Roomplayers::instance();
  for (Player* player : rgplayer) {
    if (!roomplayers->fPlayerInRoom(player)) SreqInvite(player->userid()).send();
  }
  for (Player* player : rgplayer) {
    co_await test.until(text(player->name(), " to come"), [&] { return roomplayers->fPlayerInRoom(player); });
  }
  co_await test.pause();
}

}  // namespace placechecks_cpp

Steps AutotestLaunchDezuzOveze(Autotest& test) {
  const DefGame& defGame = KgameCorvella::Slots::DezuzOveze;
  return enterRoom(test, defGame.defPlace, defGame);
}

Steps AutotestOpenAllSlots(Autotest& test) {
  const PlayerMe* me = Pcache::playerMe();
  for (const DefGame* defGame : KgameCorvella::Slots::rgdefAll()) {
    if (defGame->fComingSoon || defGame->levelUnlock > me->level() || (defGame->fMembersOnly && !me->fMember()))
      continue;
    co_await enterRoom(test, defGame->defPlace, defGame);
  }
}

Steps AutotestScreenShotHotelRooms(Autotest& test) {
  using namespace placechecks_cpp;
  const PlayerMe* me = Pcache::playerMe();
  const Hotelfloor* hotelfloorBefore = me->hotelfloorCurrent();
  requireBuilt(Kcomponent::Condo);
  test.require(hotelfloorBefore && me->hotelfloorMax(), "The player has no suite");
  for (const Hotelfloor* hotelfloor : Hotelfloor::rghotelfloor()) {
    if (!hotelfloor->fVisible || hotelfloor->level > me->hotelfloorMax()->level) continue;
    // A suite is furnished when it is entered.
    co_await enterRoom(test, KplaceCorvella::defPlaceLobby());
    co_await moveToFloor(test, hotelfloor);
    co_await enterSuite(test);
    co_await takePhoto(test);
  }
  co_await moveToFloor(test, hotelfloorBefore);
}

Steps AutotestFillCondo(Autotest& test) {
  co_await placechecks_cpp::enterSuite(test);
  co_await placechecks_cpp::bringFriends(test);
}

Steps AutotestCreateActiveRoom(Autotest& test) {
  co_await enterRoom(test, KplaceCorvella::Clubs::DanceClub);
  co_await placechecks_cpp::bringFriends(test);

  const std::string stChat = "Let's dance!";
  MavChatlog* mavChat = test.mavShell->mavSocial()->mavChatRoom();
  auto cchatmsg = [&] {
    return std::ranges::count(mavChat->chatlog->rgchatmsg()->vectorClone(), stChat, &Chatmsg::stChat);
  };
  auto cchatmsgBefore = cchatmsg();
  mavChat->stDraft(stChat);
  mavChat->command_send();
  co_await test.until("the chat line", [&] { return cchatmsg() > cchatmsgBefore; });

  CacheActionitem* cache = CacheActionitem::instance();
  auto moves = make<Reply<MvectorActionitem_RO*>>();
  cache->getDancemoves(&test, Pcache::useridMe(), moves->callback());
  co_await moves->come(test, "the dance moves");
  test.require(moves->value->length() > 0, "The player knows no dance");
  const std::vector<Ref<Actionitem>> rgactionitem = moves->value->vectorClone();
  for (Actionitem* actionitem : rgactionitem) {
    test.mavShell->doAvatarAnimation(actionitem);
    test.require(cache->rgactionitemDancemoveRecent->indexOf(actionitem) == 0, "A dance wasn't begun");
    co_await test.pause();
  }
}

Steps AutotestBrannock(Autotest& test) {
  return enterRoom(test, KplaceCorvella::BrannockLobby);
}

}  // namespace developer
