#include "standin/charms/DailySpecials.h"
#include "standin/Days.h"

#include <cstdio>
#include <cstring>

#include "standin/Feature.h"

namespace standin {
namespace dailySpecials_cpp {

std::vector<Special> today(World& world) {
  using enum Dailyspecial::Ktype;
  constexpr Special kDays[] = {{KtypeFindingPelloraInSlots, 1}, {KtypeCoinMachineBoost, 100},
                               {KtypeCharmPayoutBoost, 20},     {KtypePachinkoBonus, 20},
                               {kChanceOfDoubleFoodCharms, 25}, {KtypeJackpotBonus, 100, 1}};
  Setting chosen = world.setting("special");
  if (!chosen) return {kDays[dayHere(world.date()) % std::size(kDays)]};
  std::vector<Special> all;
  for (const char* at = chosen.st.c_str(); at; at = std::strchr(at + 1, ',')) {
    Special special;
    std::sscanf(at + (*at == ','), "%9d:%9d:%9d", &special.type, &special.value, &special.kind);
    if (special.type) all.push_back(special);
  }
  return all;
}

void specials(Call& call) {
  call.ok();
  for (const Special& special : today(call.world)) {
    MessageBody body = call.answer.createChild(Tag::kDBSpecial);
    body.addInteger(Tag::kDBType, special.type);
    body.addInteger(Tag::kDBValue, special.value);
    body.addInteger(Tag::kDBKind, special.kind);
  }
}

const Feature feature{
    info(MsgTag::kTagMessageGetDailySpecials, &specials),
    setting("special", "TEXT", "the special of every day: type:value:kind, several with commas, or none"),
};

}  // namespace dailySpecials_cpp

Special specialOf(World& world, Dailyspecial::Ktype ktype) {
  for (const Special& special : dailySpecials_cpp::today(world)) {
    if (special.type == ktype) return special;
  }
  return {};
}

}  // namespace standin
