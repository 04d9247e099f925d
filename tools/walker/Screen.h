#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Geometry.h"

namespace glaze {
class DisplayObject;
class Engine;
}  // namespace glaze

namespace walker {

using namespace base;

// Something that is on the screen, and what a walk calls it.
struct Thing {
  enum Kind { Text = 1, Texture = 2, Object = 4 } kind;
  std::string st;  // the text, the texture's name, or the object's name or class
  glaze::DisplayObject* dob;
  Rect rc;  // what shows of it, in window pixels

  // As a step names it.
  std::string toString() const;
};

// A step's name for things: "a text", a/texture or @Object, each perhaps with stars.
struct Pattern {
  Thing::Kind kind;
  std::string st;

  bool fMatches(const Thing& thing) const;
};

// What a player would find on the screen at this moment: not what is hidden, transparent, cut off, or under something
// opaque. It is good until the next frame.
class Screen {
 public:
  // With only some kinds of things it is quicker made.
  explicit Screen(glaze::Engine* engine, int kinds = Thing::Text | Thing::Texture | Thing::Object);

  // In the order of reading.
  const std::vector<Thing>& things() const { return m_rgthing; }

  // Whether a click gets to a thing, the worst first.
  enum class Reach { Covered, Disabled, Plain, Button };
  struct Aim {
    Reach reach;
    Point at;
  };
  // At its middle, or else where it can be had.
  Aim aim(const Thing& thing) const;

  // A line for each thing, but for objects and for pictures that are of no use to a walk, unless all are asked for.
  std::string list(bool fAll = false) const;

 private:
  void collect(glaze::DisplayObject* dob, const Matrix& toWindow, Rect clip, double alpha);
  void add(Thing::Kind kind, std::string st, glaze::DisplayObject* dob, const Rect& rc);
  Reach reachAt(const Thing& thing, Point at) const;

  glaze::Engine* const m_engine;
  const int m_kinds;
  std::vector<Thing> m_rgthing;
};

}  // namespace walker
