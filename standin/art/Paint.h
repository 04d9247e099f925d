#pragma once

#include "standin/art/Brush.h"
#include "standin/art/Look.h"

namespace standin {

// Draws a texture by its look. `scale` is the number of pixels to a design unit.
Picture paint(const Look& look, double scale);

// Nobody has said what the texture shows, so that it is drawn as a disc with its name.
bool fFallsBack(std::string_view stTexture);

// The painter of one kind, which looks.txt names. A feature has its own as rows of its table.
struct Kind {
  std::string_view name;
  void (*paint)(Brush& brush, const Look& look);
  // For sizes that follow from a table of the feature, and so stand in no line.
  void (*measure)(Look& look) = nullptr;

  void add() const;
};

// Lets its kind have the last word on its size.
void measureByKind(Look& look);

}  // namespace standin
