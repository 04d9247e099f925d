#pragma once

#include "standin/art/Brush.h"
#include "standin/hidden_object/Cases.h"

// The places of the story: a background, with furniture in front of it, and things on all ledges.
namespace standin::mystery {

// One of the six objects that are hidden in a scene, in the order in which they are uncovered. The scene's picture has
// free places for them.
struct HiddenThing {
  Thing thing;
  Rect rc;  // a square
};
std::vector<HiddenThing> hiddenThingsOf(int sceneId);

// Draws the picture in which the player searches.
void drawSearchScene(Brush& brush, int sceneId);
// Draws a scene's place in any other shape, with fewer things in it.
void drawView(Brush& brush, int sceneId);

}  // namespace standin::mystery
