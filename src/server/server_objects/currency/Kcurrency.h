#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/FString.h"

namespace server {

class Kcurrency : public TableRow<Kcurrency> {
 public:
  static const Kcurrency Gem, Coin, TourneyCredit, TourneyScore;

  // The currency's name in the right number: "coin" for 1, "coins" for 2.
  FString getString(double value) const { return value < 1 ? stZero() : value == 1 ? stSingle() : stMultiple(); }
  FString stZero() const { return LS(m_stkeyZero); }
  FString stSingle() const { return LS(m_stkeySingle); }
  FString stMultiple() const { return LS(m_stkeyMultiple); }

 private:
  Kcurrency(std::string_view name, std::string_view stkeyZero, std::string_view stkeySingle,
            std::string_view stkeyMultiple)
      : TableRow(name), m_stkeyZero(stkeyZero), m_stkeySingle(stkeySingle), m_stkeyMultiple(stkeyMultiple) {}

  const std::string_view m_stkeyZero, m_stkeySingle, m_stkeyMultiple;
};

}  // namespace server
