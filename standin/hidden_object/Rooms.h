#pragma once

#include "standin/art/Brush.h"
#include "standin/hidden_object/Cases.h"

// The places of the story: a backdrop, furniture before it, and things on all of its ledges.
namespace standin::mystery {

// A scene's six objects, in the order in which they are uncovered. Their places are left free in its picture.
struct HiddenThing {
  Thing thing;
  Rect rc;  // a square
};
std::vector<HiddenThing> hiddenThingsOf(int sceneId);

// The picture that is searched.
void drawSearchScene(Brush& brush, int sceneId);
// The same place in any other shape, with fewer things.
void drawView(Brush& brush, int sceneId);

}  // namespace standin::mystery
