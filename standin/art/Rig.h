#pragma once

#include <functional>
#include <string>
#include <vector>

#include "standin/art/Brush.h"

namespace platform {
class Json;
}

namespace standin {

// A skeleton with its pictures, from which its texture and its data file are made. docs/formats.md explains the
// members; people/Dealer.cpp is an example.
struct Rig {
  struct Piece {
    std::string name;
    Rect rect;                         // relative to its joint
    std::function<void(Brush&)> draw;  // draws it, with the joint at the origin
  };
  struct Bone {
    std::string name, parent;
    Point at;  // relative to its parent
    std::string picture;
  };
  // A pose, as a difference from the rest pose. It changes gradually into the next one. Rotations are in degrees,
  // clockwise.
  struct Key {
    double at = 0;
    double x = 0, y = 0, turn = 0, scaleX = 1, scaleY = 1, alpha = 1;
    std::string picture;  // replaces the bone's own
    bool fEvenly = false;
  };
  struct Track {
    std::string bone;
    std::vector<Key> keys;
  };
  struct Animation {
    std::string name;
    double seconds = 1;
    int times = 1;  // 0 for an endless animation
    std::vector<Track> tracks;
    double secondsFadeIn = 0;
  };
  struct Armature {
    std::string name;
    std::vector<Bone> bones;  // from the back to the front, and parents before their children
    std::vector<Animation> animations;
  };

  std::vector<Piece> pieces;
  std::vector<Armature> armatures;

  // The box of the texture, on which the pieces lie side by side.
  Rect page() const;
  Picture paint(double scale) const;
  std::string file(std::string_view stTexture) const;
  // The data file, with armatures that were described elsewhere.
  std::string file(std::string_view stTexture, const platform::Json& written) const;
};

}  // namespace standin
