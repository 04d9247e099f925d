#pragma once

#include <vector>

#include "base/Callback.h"
#include "core/data_structures/Kenum.h"

namespace services {

// The typefaces that screens draw with, beside the device's own. Each is opened when it is first asked for, and stays.
// A font that isn't there is told of in the log, and texts are drawn with the device's plain one.
class Kfont : public TableRow<Kfont> {
 public:
  static const Kfont AHDN, CurseCasual, AllerBold, AllerRegular, UniversLTPro45Light, Verveine, Vinque, ArialBlack,
      Digital, NeuzeitGro, NeuzeitGroBold, NeuzeitGroFamilyBold, NeuzeitGroBla, NeuzeitGroLig, CalibriBold,
      CalibriRegular;

  // Calls back on the next frame. Nobody needs to wait for fonts that have been registered before.
  void ensureRegistered(const Callback<void()>& functionComplete) const;
  static void ensureMultipleRegister(const std::vector<const Kfont*>& rgkfont,
                                     const Callback<void()>& functionComplete);

 private:
  explicit Kfont(std::string_view stComponent) : TableRow(stComponent) {}
};

}  // namespace services
