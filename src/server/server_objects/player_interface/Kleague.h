/*
 * Ties a league's id to its name and icon, so that a number can be turned into a league and back.
 */
#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace server {

// A player's league in ranked lists.
class Kleague : public Kenum<Kleague>, public HasNameUI {
 public:
  static const Kleague Unknown, Bronze, Silver, Gold, Diamond;

  static const Kleague* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }
  FString nameUI() const override { return FS(m_stName); }

  const std::string_view txnameIcon;  // empty for `Unknown`

 private:
  // Both texts are kept as views, so they must outlive the league, as string literals do.
  Kleague(int32_t dbvalue, std::string_view stName, std::string_view txnameIcon)
      : Kenum(dbvalue), txnameIcon(txnameIcon), m_stName(stName) {}

  const std::string_view m_stName;
};

}  // namespace server
