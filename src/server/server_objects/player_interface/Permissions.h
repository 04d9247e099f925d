#pragma once

#include "core/data_structures/Long.h"

namespace server {

// Settings of a player that the server stores in bit fields.

// The settings that the client may change, with the server's numbers.
enum class Kuserright : int32_t {
  AccessProfile = 2,
  AccessCondo = 3,
  InstantFriendInvite = 13,
  AutoSpinSlotMachine = 14,
  PublishBigSlotWins = 15,
  AutoEquipFood = 16,
  HideMaxBetWarning = 18,
};

// The bit fields with the present settings: those up to 16 take four bits each, later ones one bit each.
struct BitfieldPermissions {
  Long longMulti1, longBoolean;

  int32_t get(Kuserright kuserright) const {
    int32_t number = int32_t(kuserright);
    return int32_t(number <= 16 ? longMulti1.extractBits(4 * (number - 1), 4)
                                : longBoolean.extractBits(number - 17, 1));
  }
  void set(Kuserright kuserright, int32_t value) {
    int32_t number = int32_t(kuserright);
    if (number <= 16) longMulti1 = Long::setBits(longMulti1, 4 * (number - 1), 4, uint32_t(value) & 15);
    if (number > 16) longBoolean = Long::setBit(longBoolean, number - 17, value);
  }
};

// Bits in two words of flags, which the client sends back whole.
enum class Kuiflag : uint32_t { ShowCoinsInProfile = 2048 };
enum class Kmiscflag : uint32_t { HideOnlineStatusFromFriends = 1 };

template <class Kflag>
constexpr bool fEnabled(uint32_t bitfield, Kflag kflag) {
  return bitfield & uint32_t(kflag);
}
template <class Kflag>
constexpr uint32_t setEnabled(uint32_t bitfield, Kflag kflag, bool fEnable) {
  return fEnable ? bitfield | uint32_t(kflag) : bitfield & ~uint32_t(kflag);
}

}  // namespace server
