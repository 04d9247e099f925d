#pragma once

#include "services/game_context/Kenv.h"

namespace services {

// The world in which the player is. There is only one so far.
class Kworld : public TableRow<Kworld> {
 public:
  static const Kworld Corvella;

  std::string_view name() const { return valueBase(); }
  // Logs an error and returns null for an unknown name.
  static const Kworld* forName(std::string_view name);

  static const Kworld* current() { return s_current; }
  // Only the start-up calls this.
  static void init(const Kworld* kworld);

 private:
  friend class testing::GameContext;
  using TableRow::TableRow;

  inline static const Kworld* s_current = nullptr;
};

// The brand within the Corvella world, which follows from the world and the environment.
class Kcorvella : public TableRow<Kcorvella> {
 public:
  static const Kcorvella Not, Default, Pellory, CasinoZone, Ferrowick, Halvane, SiblingBrand;

  // One bit for each brand. Shop items have a mask of the brands that may sell them.
  const int32_t partnerid;
  const bool fAllowNSFW;

  // Determined at the first call, and kept.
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
