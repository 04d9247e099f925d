#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace services {

// The names of a manifest's folder as a tree, for code that chooses a texture while it runs; all other code writes the
// name itself. It is made of the features' textures.txt, loads nothing and never changes.
//
//   TxShared["Icons"]["lock"].value()                       "shared/icons/lock"
//   if (const Catalogue& tile = TxBingo["tile_powerup_" + id]) …
//
// A sub-folder is the member of its name with a capital first letter, a texture that of its name with "_" for blanks
// and hyphens, an atlas that of its name and "_atlas". The top has `manifest` and `source`. A skeleton has `atlas`,
// `skeleton` and its armatures; each of those has `armature`, and its animations in capitals.
class Catalogue {
 public:
  // Made when it is first asked for. An unknown name, like an unknown member, gives none.
  static const Catalogue& named(std::string_view stClass);

  const Catalogue& operator[](std::string_view stIdentifier) const;
  explicit operator bool() const { return !m_stIdentifier.empty(); }
  // The name that it stands for; empty for a folder and for none.
  const std::string& value() const { return m_value; }

  // In the order of their identifiers.
  std::span<const Catalogue> members() const { return m_rgmember; }
  const std::string& stIdentifier() const { return m_stIdentifier; }
  // Of a folder: "TxShared" or "GenIcons", and "glaze_assets.shared.icons".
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

// Stands for the catalogue of that name.
struct CatalogueRow {
  std::string_view stClass;

  operator const Catalogue&() const { return Catalogue::named(stClass); }
  const Catalogue& operator[](std::string_view stIdentifier) const { return Catalogue::named(stClass)[stIdentifier]; }
  const std::string& manifest() const { return (*this)["manifest"].value(); }
  const std::string& source() const { return (*this)["source"].value(); }
};

// Those that the client looks into.
inline constexpr CatalogueRow TxShared{"TxShared"}, TxBingo{"TxBingo"}, TxBingoShared{"TxBingoShared"},
    TxBingoVuvivizorive{"TxBingoVuvivizorive"}, TxBingoZaveriruvid{"TxBingoZaveriruvid"},
    TxBlackjackClassic{"TxBlackjackClassic"}, TxBlackjackHula{"TxBlackjackHula"},
    TxBlackjackShared{"TxBlackjackShared"};

}  // namespace services
