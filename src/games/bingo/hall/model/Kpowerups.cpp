#include "games/bingo/hall/model/Kpowerups.h"

#include <algorithm>

#include "server/gameserver/messages/Tag.h"

namespace bingo::hall {
namespace kpowerups_cpp {

constexpr struct {
  int32_t iRarity;
  const char* id;
} kRows[kKindsOfPowerup] = {{-1, "no_powerup"},     {1, "free_daubs"},      {6, "winning_squares"},
                            {0, "coin_squares"},    {7, "coin_multiplier"}, {-1, "free_game_squares"},
                            {4, "powerup_squares"}, {-1, "meter_boost"},    {3, "auto_correct"},
                            {8, "two_powerups"},    {5, "free_daubs2"},     {2, "charm_augment"}};

}  // namespace kpowerups_cpp

Kpowerups fromValue(int32_t dbvalue) {
  return Kpowerups(dbvalue > 0 && dbvalue < kKindsOfPowerup ? dbvalue : 0);
}

Kpowerups fromRarity(int32_t iRarityWanted) {
  for (int32_t dbvalue = 0; dbvalue < kKindsOfPowerup; ++dbvalue) {
    if (iRarity(Kpowerups(dbvalue)) == iRarityWanted) return Kpowerups(dbvalue);
  }
  return Kpowerups::NoPowerup;
}

int32_t iRarity(Kpowerups kpowerup) {
  return kpowerups_cpp::kRows[int32_t(kpowerup)].iRarity;
}

std::string idOf(Kpowerups kpowerup) {
  return kpowerups_cpp::kRows[int32_t(kpowerup)].id;
}

FString fstName(Kpowerups kpowerup) {
  return LS(text("qy.bingo.", "powerups_name_", idOf(kpowerup)));
}

FString fstDescription(Kpowerups kpowerup) {
  return LS(text("qy.bingo.", "powerups_desc_", idOf(kpowerup)));
}

std::string getIconImageSt(Kpowerups kpowerup) {
  return iRarity(kpowerup) < 0 ? "" : "powerup_icon_" + idOf(kpowerup);
}

std::string getIconTileImageSt(Kpowerups kpowerup) {
  return fDaubsItself(kpowerup) || fBonus(kpowerup) ? "tile_powerup_" + idOf(kpowerup) : getIconImageSt(kpowerup);
}

bool fDaubsItself(Kpowerups kpowerup) {
  return kpowerup == Kpowerups::FreeDaubs || kpowerup == Kpowerups::FreeDaubs2;
}

bool fBonus(Kpowerups kpowerup) {
  using enum Kpowerups;
  return kpowerup == CoinSquares || kpowerup == PowerupSquares || kpowerup == WinningSquares;
}

void PowerupInventory::fromMessage(const MessageBody& msgbody, Reading reading) {
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBPowerID)) {
    Kpowerups kpowerup = fromValue(child.getInteger(Tag::kDBValue));
    int32_t count = std::max(child.getInteger(Tag::kDBCount), 0);
    if (kpowerup == Kpowerups::NoPowerup) continue;
    if (reading == Additive) {
      addPowerup(kpowerup, count);
    } else if (reading == Replacing || count > getNumPowerups(kpowerup)) {
      rgcount[std::size_t(kpowerup)] = count;
    }
  }
}

void PowerupInventory::addToMessage(MessageBody msgbody) const {
  for (int32_t dbvalue = 1; dbvalue < kKindsOfPowerup; ++dbvalue) {
    MessageBody child = msgbody.createChild(Tag::kDBPowerID);
    child.addInteger(Tag::kDBValue, dbvalue);
    child.addInteger(Tag::kDBCount, rgcount[dbvalue]);
  }
}

void PowerupInventory::addPowerup(Kpowerups kpowerup, int32_t cAdd) {
  int32_t& count = rgcount[std::size_t(kpowerup)];
  count += std::min(cAdd, INT32_MAX - count);
}

bool PowerupInventory::usePowerup(Kpowerups kpowerup) {
  if (getNumPowerups(kpowerup) <= 0) return false;
  --rgcount[std::size_t(kpowerup)];
  return true;
}

}  // namespace bingo::hall
