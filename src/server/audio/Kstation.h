#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/FString.h"

namespace server {

// The radio stations that a place or the player may choose. Some of them are the same station to the server.
class Kstation : public TableRow<Kstation> {
 public:
  static const Kstation ClassicRock, Electronica, Country, NmPop, ZvPop, Zv80s;

  // Finds the station that was stored under this value, or null.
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
