#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/FString.h"

namespace server {

// The radio stations that a place or the player may choose. The server knows fewer: some are one to it.
class Kstation : public TableRow<Kstation> {
 public:
  static const Kstation ClassicRock, Electronica, Country, NmPop, ZvPop, Zv80s;

  // The row that was kept under this value, or none.
  static const Kstation* fromValueStorageKey(std::string_view st) { return find(st); }
  std::string_view stValueStorageKey() const { return valueBase(); }
  FString name() const { return LS(m_stkeyName); }

  const std::string_view stationidServer;

 private:
  Kstation(std::string_view stationidServer, std::string_view stkeyName, std::string_view stValueStorageKey)
      : TableRow(stValueStorageKey), stationidServer(stationidServer), m_stkeyName(stkeyName) {}

  const std::string_view m_stkeyName;
};

}  // namespace server
