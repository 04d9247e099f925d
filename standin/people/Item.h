#pragma once

#include <optional>
#include <string>

#include "standin/people/Fitting.h"
#include "standin/people/Portrait.h"
#include "standin/people/Wardrobe.h"

namespace standin::people {

// What a path stands for.
struct Item {
  static std::optional<Item> at(std::string_view stPath);

  Garment garment;
  // As the path has it, without sex and number: "shirt".
  std::string_view stKind;
  Cut cut;
  int icolorway = 0;

  bool fFeature() const { return stKind == "eye" || stKind == "eyebrow" || stKind == "nose" || stKind == "mouth"; }
  // Drawn once, and kept.
  const std::vector<Part>& parts(int view, bool fSkin = true) const;
};

// A file in an item's folder; none when it has no such file.
std::optional<std::string> itemFile(const Item& item, std::string_view stFile);
// A movie that shows a sketch in its own colours.
std::string iconFile(const Sketch& sketch, const avatar::PersonColors& colors = {});

// What is drawn of a figure.
struct Showing {
  // Those on which the parts hang; none: all.
  std::vector<Marker> markers;
  Mood mood = Mood::Friendly;
  // Long hair lies behind the body.
  enum class Depth { All, Front, Behind } depth = Depth::All;
};

// Items as they are seen on a body in a pose, put together as the client does it. With `fSkin`, underwear fills what
// they leave bare.
Sketch figure(std::vector<Item> rgitem, bool fMale, const avatar::Pose& pose, double angle, bool fSkin = true,
              const Showing& showing = {});
Sketch figure(const Design& design, const avatar::Pose& pose, double angle);

// Somebody's looks and costume.
struct Dressed {
  bool fMale;
  std::vector<Item> rgitem;
  avatar::PersonColors colors;
};
Dressed dressed(const Sitter& sitter);

}  // namespace standin::people
