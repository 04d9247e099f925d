#pragma once

#include "standin/art/Brush.h"
#include "standin/art/Look.h"

namespace standin {

// Draws a texture according to its look. `scale` is the number of pixels to a design unit.
Picture paint(const Look& look, double scale);

// True if nothing says what the texture shows, so that it is drawn as a disc with its name.
bool fFallsBack(std::string_view stTexture);

// A row for a painter, which looks.txt can name.
struct Kind {
  std::string_view name;
  void (*paint)(Brush& brush, const Look& look);
  // Sets the size, where that follows from a table of the feature and so isn't in looks.txt.
  void (*measure)(Look& look) = nullptr;

  void add() const;
};

// Lets the look's kind change its size.
void measureByKind(Look& look);

}  // namespace standin
