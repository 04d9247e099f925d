#include <algorithm>

#include "standin/Feature.h"

// The analytics service to which the game reports. It keeps the events of each player's client, and complains if they
// are incomplete, or in an order that is impossible in a real game.
namespace standin::islands {
namespace analytics_cpp {

struct Event {
  std::string id, area;
};

struct Visitor {
  std::map<int32_t, Event> events;  // by their numbers, since events may overtake each other
  int32_t cchecked = 0;
  Event last;
};

// The visitors, by their user ids.
struct Visitors : std::map<std::string, Visitor, std::less<>> {};

// Which events can come directly before an event. Events that aren't listed may follow any other.
struct Order {
  std::string_view id;
  std::initializer_list<std::string_view> rgidBefore;
};
const Order kOrders[] = {
    {"GameState:EndLoadAssets", {"GameState:BeginLoadAssets"}},
    {"GameState:RoomConnected", {"GameState:EndLoadAssets"}},
    {"GameState:NavigatedTo", {"GameState:RoomConnected", "GameState:NavigatedTo"}},
    {"GameState:PushPlayTo", {"GameState:NavigatedTo", "Game:End", "Coins:Given:Payouts"}},
    {"Game:Init", {"GameState:RoomConnected", "Game:End", "Coins:Given:Payouts"}},
    {"Coins:Spent:Bet", {"Game:Init"}},
    {"Powerups:Spent:UFO", {"Game:Init", "Coins:Spent:Bet"}},
    {"Game:End", {"Game:Init", "Coins:Spent:Bet", "Powerups:Spent:UFO"}},
    {"Coins:Given:Payouts", {"Game:End"}},
};

void check(World& world, const Event& before, const Event& event) {
  for (const Order& order : kOrders) {
    if (order.id != event.id || std::ranges::count(order.rgidBefore, before.id)) continue;
    world.report(text("Quimble reports ", event.id, " after ", before.id.empty() ? "nothing" : before.id));
  }
  bool fLeads = event.id == "GameState:NavigatedTo" || event.id == "GameState:PushPlayTo" ||
                event.id == "GameState:BeginLoadAssets";
  if (!fLeads && event.area != before.area) {
    world.report(text("Quimble reports ", event.id, " of ", event.area, " in ", before.area));
  }
}

void take(WebCall& call) {
  for (const char* name : {"game", "build", "visit", "user", "number", "event", "value", "area", "signature"}) {
    if (call.value(name).empty()) call.world.report(text("An event of Quimble lacks its ", name));
  }
  int32_t number = call.number("number");
  Visitor& visitor = call.world.state<Visitors>()[std::string(call.value("user"))];
  if (visitor.events.contains(number)) visitor = {};  // the client has been started again
  visitor.events[number] = {std::string(call.value("event")), std::string(call.value("area"))};
  while (visitor.events.contains(visitor.cchecked + 1)) {
    const Event& event = visitor.events[++visitor.cchecked];
    if (event.id.starts_with("CloseSlowRoom")) continue;  // comes at any moment, and the round may still end normally
    check(call.world, std::exchange(visitor.last, event), event);
  }
  call.json(platform::Json::object());
}

const Feature feature{servlet("quimble/analytics", &take)};

}  // namespace analytics_cpp
}  // namespace standin::islands
