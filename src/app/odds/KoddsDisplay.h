#pragma once

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace app {

// How the betting games write odds. The player chooses that in the account center, and the choice is stored on the
// device.
class KoddsDisplay : public Kenum<KoddsDisplay>, public HasNameUI {
 public:
  static const KoddsDisplay Moneyline, Decimal, Fractional;

  static const KoddsDisplay* fromID(int32_t id) { return lookup(id); }
  // The choice that is kept on this device, or the first one if nothing sensible is kept.
  static const KoddsDisplay* stored();
  void store() const;

  int32_t id() const { return valueBase(); }
  FString nameUI() const override { return LS(m_stkeyName); }

 private:
  KoddsDisplay(int32_t id, std::string_view stkeyName) : Kenum(id), m_stkeyName(stkeyName) {}

  const std::string_view m_stkeyName;
};

}  // namespace app
