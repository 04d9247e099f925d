#include "standin/players/Floors.h"

#include <algorithm>
#include <map>

#include "platform/formats/Xml.h"
#include "standin/Feature.h"
#include "standin/players/Profile.h"
#include "standin/suites/Suite.h"

namespace standin {

namespace floors_cpp {

constexpr Floor kFloors[] = {
    {1, 0, "standard_room"},
    {2, 10'000, "blue_suite"},
    {3, 50'000, "cityview", "dailyspin(50)"},
    {4, 150'000, "deluxe"},
    {5, 500'000, "executive", "bonusgems(10)"},
    {6, 1'500'000, "tropical_suite", "partypass(10)", true},
    {7, 5'000'000, "penthouse", "dailyspin(100)"},
    {8, 20'000'000, "presidential_suite", "bonusgems(25)", true},
};

struct Reached {
  int32_t dbvalue = 1;
  STORED_AS("floors reached", dbvalue)
};

std::optional<std::string> floorsFile(std::string_view) {
  platform::Xml xml("floors");
  for (const Floor& floor : kFloors) {
    xml.add("floor")
        .set("dbvalue", floor.dbvalue)
        .set("coins", floor.coins)
        .set("url", text("i/zv/world/hotel/", floor.folder))
        .set("foreground", floor.fForeground ? "true" : "false")
        .set("loyalty", floor.stLoyalty);
  }
  return xml.write(2);
}

void changeFloor(Call& call) {
  int32_t dbvalue = call.request.getInteger(Tag::kDBHotelCurrent);
  if (dbvalue < 1 || dbvalue > floors().back().dbvalue) return call.refuse(Kserror::Missing);
  if (dbvalue > floorMax(call.player)) return call.refuse(Kserror::InsufficientMoney);
  call.player.state<Profile>().floorCurrent = dbvalue;
  showAnew(call.player);
  call.ok();
}

// Lists the player's loyalty rewards. Their kinds are numbered from 1, in this order.
void loyaltyRewards(Call& call) {
  for (int32_t kind = 1; std::string_view stKind : {"partypass", "dailyspin", "bonusgems"}) {
    if (int32_t level = loyaltyLevel(call.player, stKind)) {
      MessageBody reward = call.answer.createChild(Tag::kDBReward);
      reward.addInteger(Tag::kDBType, kind);
      reward.addInteger(Tag::kDBLevel, level);
    }
    ++kind;
  }
}

void moveIn(Player& player, const Setting& value) {
  auto dbvalue = int32_t(value.number());
  player.state<Reached>().dbvalue = std::max(floorMax(player), dbvalue);
  player.state<Profile>().floorCurrent = dbvalue;
}

const Feature feature{
    Content{"/i/zv/world/hotel/floors.xml", &floorsFile},
    info(MsgTag::kTagMessageChangeFloor, &changeFloor),
    info(MsgTag::kTagMessageLoyaltyRewards, &loyaltyRewards),
    setting("floor", "1|2|3|4|5|6|7|8", "every person has his suite on that floor", &moveIn),
    onPlayerInfo([](Player& player, MessageBody& info) { info.addInteger(Tag::kDBHotelMax, floorMax(player)); }),
};

}  // namespace floors_cpp

std::span<const Floor> floors() {
  return floors_cpp::kFloors;
}

int32_t loyaltyLevel(Player& player, std::string_view stKind) {
  int32_t level = 0;
  for (const Floor& floor : floors().first(floorMax(player))) {
    if (floor.stLoyalty.starts_with(stKind)) level = std::atoi(floor.stLoyalty.data() + stKind.size() + 1);
  }
  return level;
}

int32_t floorMax(Player& player) {
  int32_t& dbvalue = player.state<floors_cpp::Reached>().dbvalue;
  for (const Floor& floor : floors()) {
    if (floor.coins < player.coins()) dbvalue = std::max(dbvalue, floor.dbvalue);
  }
  return dbvalue;
}

}  // namespace standin
