#include "standin/Room.h"

#include <algorithm>
#include <map>

#include "standin/Feature.h"

namespace standin {
namespace room_cpp {

// The tables register themselves before main(), in no certain order. So this is made when it is first used.
std::map<std::string_view, Place>& places() {
  static std::map<std::string_view, Place> places;
  return places;
}

Place placeOf(std::string_view url) {
  auto found = places().find(url);
  return found == places().end() ? Place{} : found->second;
}

void changeRoom(Call& call) {
  onChangeRoom.fire(call);
  if (call.answer.fHasField(Tag::kTagStatus)) return;
  Place place = placeOf(call.request.getString(Tag::kTagPlaceName));
  Kserror kserror = place.admit ? place.admit(call.player, call.request) : Kserror::Success;
  if (kserror == Kserror::Success) enterAsAsked(call.player, call.request);
  call.result(kserror);
}

const Feature feature{town(MsgTag::kTagMessageChangeRoom, &changeRoom)};

}  // namespace room_cpp

void Place::add() const {
  if (!room_cpp::places().emplace(url, *this).second) throw Error("There are two rows for the place ", url);
}

void enterAsAsked(Player& player, const MessageBody& request) {
  std::string url = request.getString(Tag::kTagPlaceName);
  Player* followed = request.fHasField(Tag::kTagGoTo) ? player.world.find(request.getInteger(Tag::kTagGoTo)) : nullptr;
  Place place = room_cpp::placeOf(url);
  std::string variant = place.variant ? place.variant(player, request) : "";
  auto fHasSpace = [&](const Room& room) {
    auto fOtherPerson = [&](Player* each) { return !each->fSimulated && each != &player; };
    return !place.cpersonMost || std::ranges::count_if(room.players(), fOtherPerson) < place.cpersonMost;
  };
  Room* room = followed ? followed->room() : nullptr;
  if (room && (room->place != url || room->variant != variant)) room = nullptr;
  for (int32_t number = 0; !room || !fHasSpace(*room); ++number) {
    room = &player.world.room(url, request.getInteger(Tag::kTagPerson), variant, number);
  }
  player.enter(*room, request);
}

Room::Room(World& world, std::string place, int32_t useridOwner, std::string variant)
    : HasStates(nullptr, {}),
      HasTimers(world.timers),
      world(world),
      place(std::move(place)),
      useridOwner(useridOwner),
      variant(std::move(variant)) {}

bool Room::fHasPerson() const {
  return std::any_of(m_rgplayer.begin(), m_rgplayer.end(), [](Player* player) { return !player->fSimulated; });
}

void Room::pushAll(const Message& msg, const Player* except) {
  for (Player* player : players()) {
    if (player != except) player->push(msg, Ksocket::Town);
  }
}

void Room::add(Player& player) {
  m_rgplayer.push_back(&player);
  onEnter.fire(*this, player);
  if (auto enter = room_cpp::placeOf(place).enter) enter(*this, player);
}

void Room::remove(Player& player) {
  std::erase(m_rgplayer, &player);
  if (auto leave = room_cpp::placeOf(place).leave) leave(*this, player);
  onLeave.fire(*this, player);
}

}  // namespace standin
