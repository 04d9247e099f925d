#include "standin/tables/Table.h"

#include <algorithm>
#include <cmath>

#include "app/place_navigation/model/DefGame.h"
#include "platform/clock/Clock.h"
#include "standin/Feature.h"
#include "standin/players/Residents.h"

namespace standin {
namespace table_cpp {

const Feature feature{setting("company", "NUMBER", "so many residents sit at a game's table")};

}  // namespace table_cpp

std::string roomByStake(Player&, const MessageBody& request) {
  MessageBody details = request.getChildByTag(Tag::kTagDetails);
  const app::DefGame* defGame = details ? app::DefGame::fromGameid(details.getInteger(Tag::kDBGameID)) : nullptr;
  if (!defGame) return {};
  const app::Betsize* betsize = defGame->rgbetsize.empty() ? nullptr : app::Betsize::named(defGame->rgbetsize, details);
  return text(defGame->gameid, "/", betsize ? betsize->coinMin : 0);
}

std::string roomAlone(Player& player, const MessageBody& request) {
  return text(roomByStake(player, request), "/", player.userid);
}

int32_t Chairs::cfree() const {
  return int32_t(std::ranges::count(m_rgplayer, nullptr));
}

int32_t Chairs::seatOf(const Player& player) const {
  auto found = std::ranges::find(m_rgplayer, &player);
  return found == m_rgplayer.end() ? -1 : int32_t(found - m_rgplayer.begin());
}

int32_t Chairs::sit(Player& player, int32_t iseatWanted) {
  if (int32_t iseat = seatOf(player); iseat >= 0) return iseat;
  for (int32_t step = 0; step < cseat(); ++step) {
    int32_t iseat = (std::clamp(iseatWanted, 0, cseat() - 1) + step) % cseat();
    if (at(iseat)) continue;
    m_rgplayer[iseat] = &player;
    return iseat;
  }
  return -1;
}

void Chairs::stand(const Player& player) {
  if (int32_t iseat = seatOf(player); iseat >= 0) m_rgplayer[iseat] = nullptr;
}

void gatherCompany(Room& room, Player& entered, int32_t cresident) {
  if (entered.fSimulated || std::ranges::count(room.players(), false, &Player::fSimulated) > 1) return;
  Setting wanted = room.world.setting("company");
  int64_t count = wanted ? wanted.number() : cresident;
  while (std::ssize(room.players()) <= count && addCompany(room)) continue;
}

Player* addCompany(Room& room) {
  Player* resident = residents::outsider(room.world, true);
  if (resident) resident->enter(room);
  return resident && resident->room() == &room ? resident : nullptr;
}

void dismissCompany(Room& room, Player& left) {
  if (left.fSimulated || room.fHasPerson()) return;
  for (Player* resident : room.players()) resident->leave();
}

void topUp(Player& player, int64_t coins) {
  if (player.fSimulated && player.coins() < coins) player.setCoins(coins);
}

void Turn::begin(Room& room, Player& player, const Rules& rules) {
  end(room);
  m_player = &player;
  m_secondsEnd = platform::clock().seconds() + rules.msLimit / 1000;
  double ms =
      player.fSimulated ? std::lerp(rules.msThinkLeast, rules.msThinkMost, room.world.pick(101) / 100.) : rules.msLimit;
  auto expire = [](Room& room, Turn* turn, void (*move)(Room&, Player&)) {
    move(room, *std::exchange(turn->m_player, nullptr));
  };
  m_timer = room.after(ms, expire, this, player.fSimulated ? rules.moveOfResident : rules.timeOut);
}

void Turn::end(Room& room) {
  room.cancel(m_timer);
  m_player = nullptr;
}

double Turn::msLeft() const {
  return m_player ? std::max(0., (m_secondsEnd - platform::clock().seconds()) * 1000) : 0;
}

}  // namespace standin
