#pragma once

#include <functional>
#include <string>
#include <vector>

#include "standin/art/Brush.h"

namespace platform {
class Json;
}

namespace standin {

// A skeleton with its pictures, from which both its texture and its data file are made. What the members mean is told
// in docs/formats.md; people/Dealer.cpp is an example.
struct Rig {
  struct Piece {
    std::string name;
    Rect rect;                         // around its joint
    std::function<void(Brush&)> draw;  // with the joint at the origin
  };
  struct Bone {
    std::string name, parent;
    Point at;  // in its parent
    std::string picture;
  };
  // A pose off the rest, which goes on to the next gently. Turns are degrees, clockwise.
  struct Key {
    double at = 0;
    double x = 0, y = 0, turn = 0, scaleX = 1, scaleY = 1, alpha = 1;
    std::string picture;  // in place of the bone's own
    bool fEvenly = false;
  };
  struct Track {
    std::string bone;
    std::vector<Key> keys;
  };
  struct Animation {
    std::string name;
    double seconds = 1;
    int times = 1;  // 0: without end
    std::vector<Track> tracks;
    double secondsFadeIn = 0;
  };
  struct Armature {
    std::string name;
    std::vector<Bone> bones;  // from the back to the front, parents first
    std::vector<Animation> animations;
  };

  std::vector<Piece> pieces;
  std::vector<Armature> armatures;

  // The texture, on which the pieces lie side by side.
  Rect page() const;
  Picture paint(double scale) const;
  std::string file(std::string_view stTexture) const;
  // With armatures that are written already.
  std::string file(std::string_view stTexture, const platform::Json& written) const;
};

}  // namespace standin
