#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace services {

// The texture names of a manifest's folder as a tree, for code that chooses a texture at run time; all other code
// writes the name itself. It is built from the features' textures.txt, loads nothing and never changes.
//
//   TxShared["Icons"]["lock"].value()                       "shared/icons/lock"
//   if (const Catalogue& tile = TxBingo["tile_powerup_" + id]) …
//
// Member names: a sub-folder's begins with a capital letter, a texture's has "_" for blanks and hyphens, an atlas's
// ends with "_atlas". The root has `manifest` and `source`. A skeleton has `atlas`, `skeleton` and its armatures; an
// armature has `armature`, and its animations in capitals.
class Catalogue {
 public:
  // Built at the first call. An unknown name, like an unknown member, gives an empty catalogue, which converts to
  // false.
  static const Catalogue& named(std::string_view stClass);

  const Catalogue& operator[](std::string_view stIdentifier) const;
  explicit operator bool() const { return !m_stIdentifier.empty(); }
  // The texture's name; empty for a folder.
  const std::string& value() const { return m_value; }

  // The members, sorted by name.
  std::span<const Catalogue> members() const { return m_rgmember; }
  const std::string& stIdentifier() const { return m_stIdentifier; }
  // Names of a folder: "TxShared" or "GenIcons", and "glaze_assets.shared.icons".
  const std::string& stClass() const { return m_stClass; }
  const std::string& stPackage() const { return m_stPackage; }

 private:
  void fill(const std::string& stSource);
  Catalogue& member(const std::string& stIdentifier);
  Catalogue& child(std::string_view stName);
  Catalogue& folder(std::string_view stPath);

  std::string m_stIdentifier, m_value, m_stClass, m_stPackage;
  std::vector<Catalogue> m_rgmember;
};

// Converts to the catalogue of that name.
struct CatalogueRow {
  std::string_view stClass;

  operator const Catalogue&() const { return Catalogue::named(stClass); }
  const Catalogue& operator[](std::string_view stIdentifier) const { return Catalogue::named(stClass)[stIdentifier]; }
  const std::string& manifest() const { return (*this)["manifest"].value(); }
  const std::string& source() const { return (*this)["source"].value(); }
};

// The catalogues that the client uses.
inline constexpr CatalogueRow TxShared{"TxShared"}, TxBingo{"TxBingo"}, TxBingoShared{"TxBingoShared"},
    TxBingoVuvivizorive{"TxBingoVuvivizorive"}, TxBingoZaveriruvid{"TxBingoZaveriruvid"},
    TxBlackjackClassic{"TxBlackjackClassic"}, TxBlackjackHula{"TxBlackjackHula"},
    TxBlackjackShared{"TxBlackjackShared"};

}  // namespace services
