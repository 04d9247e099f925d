#pragma once

#include <vector>

#include "base/Callback.h"
#include "core/data_structures/Kenum.h"

namespace services {

// The fonts that screens use, beside the device's own. Each is opened when it is first needed, and kept. If one is
// missing, that is logged, and texts are drawn with the device's plain font.
class Kfont : public TableRow<Kfont> {
 public:
  static const Kfont AHDN, CurseCasual, AllerBold, AllerRegular, UniversLTPro45Light, Verveine, Vinque, ArialBlack,
      Digital, NeuzeitGro, NeuzeitGroBold, NeuzeitGroFamilyBold, NeuzeitGroBla, NeuzeitGroLig, CalibriBold,
      CalibriRegular;

  // Calls back in the next frame. Needed only for a font that hasn't been registered before.
  void ensureRegistered(const Callback<void()>& functionComplete) const;
  static void ensureMultipleRegister(const std::vector<const Kfont*>& rgkfont,
                                     const Callback<void()>& functionComplete);

 private:
  explicit Kfont(std::string_view stComponent) : TableRow(stComponent) {}
};

}  // namespace services
