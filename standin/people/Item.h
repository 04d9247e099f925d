#pragma once

#include <optional>
#include <string>

#include "standin/people/Fitting.h"
#include "standin/people/Portrait.h"
#include "standin/people/Wardrobe.h"

namespace standin::people {

// The item for which a path stands.
struct Item {
  static std::optional<Item> at(std::string_view stPath);

  Garment garment;
  // The kind as it is written in the path, without sex and number: "shirt".
  std::string_view stKind;
  Cut cut;
  int icolorway = 0;

  bool fFeature() const { return stKind == "eye" || stKind == "eyebrow" || stKind == "nose" || stKind == "mouth"; }
  // The item's parts in a view. They are drawn once, and then kept.
  const std::vector<Part>& parts(int view, bool fSkin = true) const;
};

// A file from an item's folder; none if it has no such file.
std::optional<std::string> itemFile(const Item& item, std::string_view stFile);
// A movie with a sketch, in the sketch's own colours.
std::string iconFile(const Sketch& sketch, const avatar::PersonColors& colors = {});

// Which parts of a figure are drawn.
struct Showing {
  // Only parts that are attached to these are drawn; if empty, all are.
  std::vector<Marker> markers;
  Mood mood = Mood::Friendly;
  // `Behind` is the hair that lies behind the body, and `Front` is everything else.
  enum class Depth { All, Front, Behind } depth = Depth::All;
};

// Draws items on a body in a pose, assembled as the client does it. With `fSkin`, the body wears underwear where they
// leave it bare.
Sketch figure(std::vector<Item> rgitem, bool fMale, const avatar::Pose& pose, double angle, bool fSkin = true,
              const Showing& showing = {});
Sketch figure(const Design& design, const avatar::Pose& pose, double angle);

// A person's looks and clothes.
struct Dressed {
  bool fMale;
  std::vector<Item> rgitem;
  avatar::PersonColors colors;
};
Dressed dressed(const Sitter& sitter);

}  // namespace standin::people
