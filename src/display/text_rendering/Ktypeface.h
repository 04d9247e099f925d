#pragma once

#include <string_view>
#include <vector>

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"

namespace display {

class Rasterfont;

// A typeface: the font family that texts are drawn with and, for some, a raster font, which labels may use instead. A
// feature may have typefaces of its own, in the same way:
//
//   const Ktypeface ktypefaceLiberator{"Liberator", "liberator"};
//
// Typefaces live as long as the program, and are compared by identity, even if the family is the same.
class Ktypeface {
 public:
  static const Ktypeface Arial, CurseCasual, AllerBold, AllerRegular, Verveine, AHDN, Vinque, UniversLTPro45Light,
      CalibriBold, CalibriRegular, Digital, ArialBlack, NeuzeitGro, NeuzeitGroFamilyBold, NeuzeitGroBold,
      NeuzeitGroBlack, NeuzeitGroLight;

  // The names aren't copied: pass literals.
  constexpr explicit Ktypeface(std::string_view nameVellumFont, std::string_view nameRasterfont = {},
                               bool fEnableRasterFont = true)
      : nameVellumFont(nameVellumFont), m_nameRasterfont(fEnableRasterFont ? nameRasterfont : std::string_view()) {}
  Ktypeface(const Ktypeface&) = delete;
  Ktypeface& operator=(const Ktypeface&) = delete;
  operator const Ktypeface*() const { return this; }

  const std::string_view nameVellumFont;
  // Null for a typeface without a raster font, or if that could not be loaded.
  Rasterfont* rasterfont() const;

  // Loads the raster font, and calls back in the next frame at the earliest. It calls back also if there is no raster
  // font or it can't be loaded: texts are then drawn with the family.
  Ref<Cancellable> load(Autocleaner* autocleaner, const Callback<void(const Ktypeface*)>& callback) const;
  static Ref<Cancellable> loadBatch(Autocleaner* autocleaner, const std::vector<const Ktypeface*>& rgktypeface,
                                    const Callback<void()>& callback);

 private:
  struct Loading;

  mutable std::string_view m_nameRasterfont;  // empty: none
  mutable Ref<Rasterfont> m_rasterfont;
  mutable Ref<Loading> m_loading;
};

}  // namespace display
