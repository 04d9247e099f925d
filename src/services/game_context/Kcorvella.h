#pragma once

#include "services/game_context/Kenv.h"

namespace services {

// The world that the player plays in. There is one, for now.
class Kworld : public TableRow<Kworld> {
 public:
  static const Kworld Corvella;

  std::string_view name() const { return valueBase(); }
  // None, with an error, for an unknown name.
  static const Kworld* forName(std::string_view name);

  static const Kworld* current() { return s_current; }
  // For the start-up only.
  static void init(const Kworld* kworld);

 private:
  friend class testing::GameContext;
  using TableRow::TableRow;

  inline static const Kworld* s_current = nullptr;
};

// The brand within the Corvella world, which follows from world and environment.
class Kcorvella : public TableRow<Kcorvella> {
 public:
  static const Kcorvella Not, Default, Pellory, CasinoZone, Ferrowick, Halvane, SiblingBrand;

  // One bit a brand: shop items say with a mask for whom they are.
  const int32_t partnerid;
  const bool fAllowNSFW;

  // Decided when it is first asked for, and kept.
  static const Kcorvella* current();
  static bool fDefault() { return current() == Default; }
  static bool fPellory() { return current() == Pellory; }
  static bool fHalvane() { return current() == Halvane; }
  static bool fSiblingBrand() { return current() == SiblingBrand; }

 private:
  friend class testing::GameContext;
  Kcorvella(std::string_view stDisplay, int32_t partnerid, bool fAllowNSFW)
      : TableRow(stDisplay), partnerid(partnerid), fAllowNSFW(fAllowNSFW) {}

  inline static const Kcorvella* s_current = nullptr;
};

}  // namespace services
