#pragma once

#include <array>
#include <string>

#include "core/display_strings/FString.h"
#include "server/gameserver/messages/MessageBody.h"

namespace bingo::hall {

using namespace server;

// The kinds of power-up, by their values on the wire.
enum class Kpowerups : int32_t {
  NoPowerup,
  FreeDaubs,
  WinningSquares,
  CoinSquares,
  CoinMultiplier,
  FreeGameSquares,
  PowerupSquares,
  IncreaseMeter,
  AutoCorrect,
  TwoPowerups,
  FreeDaubs2,
  CharmAugment
};
constexpr int32_t kKindsOfPowerup = 12;
// Power-ups that are sold have a rarity, from 0. Three of them make a tier.
constexpr int32_t TOTAL_POWERUPS = 9, kPerTier = 3;
inline constexpr std::array kTiers{"peasant", "noble", "royal"};

// An offer: so many of each power-up of a tier.
struct PowerupPack {
  int32_t itier = 0, gems = 0, count = 0;
};

// Both functions give `NoPowerup` for a value or rarity that no kind has.
Kpowerups fromValue(int32_t dbvalue);
Kpowerups fromRarity(int32_t iRarity);
// The rarity of a kind; -1 for those that aren't sold, which have neither picture nor sound.
int32_t iRarity(Kpowerups kpowerup);
std::string idOf(Kpowerups kpowerup);
FString fstName(Kpowerups kpowerup);
FString fstDescription(Kpowerups kpowerup);
// The short names of a kind's pictures; empty where there is none.
std::string getIconImageSt(Kpowerups kpowerup);
std::string getIconTileImageSt(Kpowerups kpowerup);

// True if the power-up daubs the square on which it lands. The others bring something once the player has daubed it.
bool fDaubsItself(Kpowerups kpowerup);
bool fBonus(Kpowerups kpowerup);

// How many power-ups of each kind a player has.
class PowerupInventory {
 public:
  enum Reading { Replacing, Additive, OnlyAssignIfIncrease };
  void fromMessage(const MessageBody& msgbody, Reading reading = Replacing);
  void addToMessage(MessageBody msgbody) const;

  int32_t getNumPowerups(Kpowerups kpowerup) const { return rgcount[std::size_t(kpowerup)]; }
  void addPowerup(Kpowerups kpowerup, int32_t cAdd = 1);
  // Takes one away. Returns false when there is none.
  bool usePowerup(Kpowerups kpowerup);

  std::array<int32_t, kKindsOfPowerup> rgcount{};
};

}  // namespace bingo::hall
