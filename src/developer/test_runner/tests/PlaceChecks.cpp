/*
 * Takes the player through rooms, hotel floors, parties and chat, and fails with a message when an
 * expected state isn't reached. The helpers at the top each do one stage, and the longer checks
 * chain them with co_await, so a stage starts only when the one before it has finished. Stages
 * share the app's caches and the room that the player is in: bringFriends looks at the current
 * room, so a room must be entered first. Scheduled parties are collected in a PartiesMade, which
 * deletes them.
 */
#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/Roomplayers.h"
#include "developer/test_runner/tests/CommonSteps.h"
#include "developer/test_runner/tests/HelperAutotest.h"
#include "features/create_party/mavs/MavPartyCreate.h"
#include "server/server_objects/actionitem_interface/CacheActionitem.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/parties/CacheParty.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/social/mavs/MavSocial.h"
#include "shell/social/server/SreqSocial.h"

namespace developer {

namespace placeChecks_cpp {

Steps enterSuite(Autotest& test) {
  return enterRoom(test, KplaceCorvella::Condo, nullptr, Pcache::useridMe());
}

Steps moveToFloor(Autotest& test, const Hotelfloor* hotelfloor) {
  PlayerMe* me = Pcache::playerMe();
  auto saved = make<Reply<FString>>();
  me->changeSettings(&test, saved->callback()).hotelfloor(hotelfloor).finish();
  co_await saved->come(test, "the change of floors");
  test.require(!saved->value, saved->value.toString());
  // The reply alone doesn't show that the player's current floor has changed, and the suite may be
  // entered right after this, so the new floor is waited for too.
  co_await test.until(text("the floor ", hotelfloor->name.toString()),
                      [&] { return me->hotelfloorCurrent() == hotelfloor; });
}

// Invites all friends who are online. All of them must accept.
Steps bringFriends(Autotest& test) {
  // The clone holds its own references, so both loops keep to the friends who were online at the
  // start, even if the shared list changes during the waits.
  const std::vector<Ref<Player>> rgplayer = CacheFriends::instance()->rgplayerFriendOnline()->vectorClone();
  test.require(!rgplayer.empty(), "No friend is online who could be invited");
  Roomplayers* roomplayers = Roomplayers::instance();
  // All invitations go out before the first wait, so the friends can come in any order. Those
  // already in the room get none.
  for (Player* player : rgplayer) {
    if (!roomplayers->fPlayerInRoom(player)) SreqInvite(player->userid()).send();
  }
  for (Player* player : rgplayer) {
    co_await test.until(text(player->name(), " to come"), [&] { return roomplayers->fPlayerInRoom(player); });
  }
  co_await test.pause();
}

// Schedules a Basic Party in the player's suite, through the wizard and for coins. Without `time` it keeps the one that
// the wizard suggests.
Steps scheduleParty(Autotest& test, std::string stTitle, std::optional<create_party::PartyTime> time,
                    std::vector<Ref<Party>>& rgpartyMade) {
  using create_party::MavPartyCreate;
  co_await openDialog(test, Kcomponent::CreateParty, {test.mavShell, &MavShellZV::command_openCreateParty});
  // This reference keeps the object alive after the wizard closes, when fDisposed and kserror are
  // still asked.
  Ref<MavPartyCreate> mav = mavOf<MavPartyCreate>(test, Kcomponent::CreateParty);
  mav->mavPartySelectKparty->command_select(Kparty::GeneralEvent);
  mav->mavPartyPersonalize()->name(stTitle);
  mav->mavPartyPersonalize()->stDescription("Scheduled by a self-check.");
  mav->command_next();
  Ref<create_party::MavPartyScheduleTime> schedule = mav->mavPartyScheduleTime();
  if (time) schedule->setTime(*time);
  // The start is read back before the wizard moves on, because the party is looked up by it below.
  // Without `time` this is the suggested one.
  Date dateStart = schedule->parseSelectedTime();
  mav->command_next();
  mav->command_paycoins();
  // The wizard either closes or stays with an error code. Waiting for both lets a refusal be
  // reported with its code.
  co_await test.until("the party", [&] { return mav->fDisposed() || !fSuccess(mav->kserror()); });
  test.require(fSuccess(mav->kserror()), "The party was refused with the code ", getCode(mav->kserror()));

  std::vector<Ref<Party>> rgparty = CacheParty::instance()->rgpartyUnfiltered()->vectorClone();
  auto made = std::ranges::find_if(
      rgparty, [&](Party* party) { return party->stTitle == stTitle && party->dateStart == dateStart; });
  test.require(made != rgparty.end(), stTitle, " isn't listed");
  rgpartyMade.push_back(*made);
}

// Deletes the parties that the check has made, even if the check fails.
struct PartiesMade {
  ~PartiesMade() {
    // A destructor can't await, so this doesn't wait for the parties to go. After a complete
    // deleteAll the list is empty.
    for (Party* party : rgparty) CacheParty::instance()->deleteParty(nullptr, party);
  }

  Steps deleteAll(Autotest& test) {
    // An entry leaves the list only after its party has left the cache. If a wait fails, the
    // destructor still finds that party and those not reached yet.
    for (; !rgparty.empty(); rgparty.pop_back()) {
      CacheParty::instance()->deleteParty(&test, rgparty.back());
      co_await test.until("a party to go",
                          [&] { return !CacheParty::instance()->rgpartyUnfiltered()->fContains(rgparty.back()); });
    }
  }

  std::vector<Ref<Party>> rgparty;
};

}  // namespace placeChecks_cpp

Steps AutotestLaunchDezuzOveze(Autotest& test) {
  const DefGame& defGame = KgameCorvella::Slots::DezuzOveze;
  return enterRoom(test, defGame.defPlace, defGame);
}

Steps AutotestOpenAllSlots(Autotest& test) {
  const PlayerMe* me = Pcache::playerMe();
  for (const DefGame* defGame : KgameCorvella::Slots::rgdefAll()) {
    // A level equal to levelUnlock is enough: a player at level 5 gets a slot with 5, but not one
    // with 6.
    if (defGame->fComingSoon || defGame->levelUnlock > me->level() || (defGame->fMembersOnly && !me->fMember()))
      continue;
    co_await enterRoom(test, defGame->defPlace, defGame);
  }
}

Steps AutotestScreenShotHotelRooms(Autotest& test) {
  using namespace placeChecks_cpp;
  const PlayerMe* me = Pcache::playerMe();
  const Hotelfloor* hotelfloorBefore = me->hotelfloorCurrent();
  test.require(hotelfloorBefore && me->hotelfloorMax(), "The player has no suite");
  for (const Hotelfloor* hotelfloor : Hotelfloor::rghotelfloor()) {
    if (!hotelfloor->fVisible || hotelfloor->level > me->hotelfloorMax()->level) continue;
    // The player leaves the suite and enters it again, since its furniture is loaded when it is entered.
    co_await enterRoom(test, KplaceCorvella::defPlaceLobby());
    co_await moveToFloor(test, hotelfloor);
    co_await enterSuite(test);
    co_await takePhoto(test);
  }
  co_await moveToFloor(test, hotelfloorBefore);
}

Steps AutotestFillCondo(Autotest& test) {
  co_await placeChecks_cpp::enterSuite(test);
  co_await placeChecks_cpp::bringFriends(test);
}

Steps AutotestCreateAndFillParty(Autotest& test) {
  using namespace placeChecks_cpp;
  // Declared before the party is made, so that its destructor runs even if a later step ends the
  // check early.
  PartiesMade made;
  co_await scheduleParty(test, "Test Party", std::nullopt, made.rgparty);
  co_await enterSuite(test);
  co_await bringFriends(test);
  co_await made.deleteAll(test);
}

Steps AutotestCreateADaysParties(Autotest& test) {
  using namespace placeChecks_cpp;
  PartiesMade made;
  // Parties begin at half past, so that the first one is far enough ahead even if the check runs just before midnight.
  for (int32_t hour = 0; hour < 24; ++hour) {
    // Turns 0 to 23 into a twelve-hour clock: hour 0 gives 11 % 12 + 1 = 12 with fPM false, hour
    // 13 gives 24 % 12 + 1 = 1 with fPM true.
    create_party::PartyTime time{.dday = 1, .hours = (hour + 11) % 12 + 1, .minutes = 30, .fPM = hour >= 12};
    co_await scheduleParty(test, text("Test Party ", hour + 1), time, made.rgparty);
  }
  auto listed = make<Reply<int32_t>>();
  CacheParty::instance()->updateCurrentParties(&test, true, listed->callback());
  co_await listed->come(test, "the list of parties");
  std::vector<Ref<Party>> rgparty = CacheParty::instance()->rgpartyUnfiltered()->vectorClone();
  // Drops the parties of others and keeps the order of the rest. The comparison then fails for a
  // missing party, a double one or two that are swapped.
  std::erase_if(rgparty, [&](const Ref<Party>& party) { return !std::ranges::count(made.rgparty, party); });
  test.require(rgparty == made.rgparty, "The server doesn't list all 24 in their order");
  co_await made.deleteAll(test);
}

Steps AutotestCreateActiveRoom(Autotest& test) {
  co_await enterRoom(test, KplaceCorvella::Clubs::DanceClub);
  co_await placeChecks_cpp::bringFriends(test);

  const std::string stChat = "Let's dance!";
  MavChatlog* mavChat = test.mavShell->mavSocial()->mavChatRoom();
  auto cchatmsg = [&] {
    return std::ranges::count(mavChat->chatlog->rgchatmsg()->vectorClone(), stChat, &Chatmsg::stChat);
  };
  // The log may hold the same line already, so the wait looks for a higher count, not for a mere
  // match.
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
    // Nothing is awaited after the call, so doAvatarAnimation must have put the dance at the front
    // of the recent ones before it returns.
    test.require(cache->rgactionitemDancemoveRecent->indexOf(actionitem) == 0, "A dance wasn't begun");
    co_await test.pause();
  }
}

Steps AutotestBrannock(Autotest& test) {
  return enterRoom(test, KplaceCorvella::BrannockLobby);
}

}  // namespace developer
