#pragma once

#include "standin/art/Brush.h"
#include "standin/art/Look.h"

namespace standin {

// Draws a texture by its look. `scale` is the number of pixels to a design unit.
Picture paint(const Look& look, double scale);

// The painters of single kinds, by file.
struct Kind {
  std::string_view name;
  void (*paint)(Brush& brush, const Look& look);
};
extern const std::vector<Kind> kSurfaces, kThings, kTiles, kScenes, kCards;

}  // namespace standin
