#include "standin/charms/DailySpecials.h"

#include <cstdio>

#include "standin/Feature.h"

namespace standin {
namespace dailySpecials_cpp {

Special today(World& world) {
  using enum Dailyspecial::Ktype;
  constexpr Special kDays[] = {{KtypeCoinMachineBoost, 25}, {KtypeCharmPayoutBoost, 20},
                               {KtypePachinkoBonus, 20},    {kChanceOfDoubleFoodCharms, 25},
                               {KtypeJackpotBonus, 100, 1}, {KtypeFindingPelloraInSlots, 1}};
  Setting chosen = world.setting("special");
  if (!chosen) return kDays[int64_t(world.date().milliseconds / 86'400'000) % std::size(kDays)];
  Special special;
  std::sscanf(chosen.st.c_str(), "%9d:%9d:%9d", &special.type, &special.value, &special.kind);
  return special;
}

void specials(Call& call) {
  call.ok();
  Special special = today(call.world);
  if (!special.type) return;
  MessageBody body = call.answer.createChild(Tag::kDBSpecial);
  body.addInteger(Tag::kDBType, special.type);
  body.addInteger(Tag::kDBValue, special.value);
  body.addInteger(Tag::kDBKind, special.kind);
}

const Feature feature{
    info(MsgTag::kTagMessageGetDailySpecials, &specials),
    setting("special", "TEXT", "the special of every day: type:value:kind, or none"),
};

}  // namespace dailySpecials_cpp

Special specialOf(World& world, Dailyspecial::Ktype ktype) {
  Special special = dailySpecials_cpp::today(world);
  return special.type == ktype ? special : Special();
}

}  // namespace standin
