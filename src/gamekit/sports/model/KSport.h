#pragma once

#include "core/data_structures/Kenum.h"

namespace gamekit {

// The sports that the game server knows.
class KSport : public Kenum<KSport> {
 public:
  static const KSport Invalid, ProFootball, CollegeFootball, ProBaseball, CollegeBaseball, ProBasketball,
      CollegeBasketball, ProHockey, CollegeHockey;
  static const KSport* fromValue(int32_t value) { return lookup(value); }

  int32_t value() const { return valueBase(); }
  // The league's abbreviation. In lower case it is part of keys and of textures' names.
  std::string toString() const override { return std::string(m_stLeague); }

 private:
  KSport(int32_t value, std::string_view stLeague) : Kenum(value), m_stLeague(stLeague) {}

  const std::string_view m_stLeague;
};

}  // namespace gamekit
