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

// A shown text without markup, on one line.
std::string plainText(const std::string& stShown);

// Something on the screen, with the name that a walk uses for it.
struct Thing {
  enum Kind { Text = 1, Texture = 2, Object = 4 } kind;
  std::string st;  // the text, the texture's name, or the object's name or class
  glaze::DisplayObject* dob;
  Rect rc;  // the visible part, in window pixels

  // The name, as it is written in a step.
  std::string toString() const;
};

// The name of things in a step: "a text", a/texture or @Object. It may contain stars as wildcards.
struct Pattern {
  Thing::Kind kind;
  std::string st;

  bool fMatches(const Thing& thing) const;
};

// Everything that a player could find on the screen at this moment. Things that are hidden, transparent, clipped, or
// covered by something opaque are left out. It is valid until the next frame.
class Screen {
 public:
  // `kinds` can limit the kinds of things, which is faster.
  explicit Screen(glaze::Engine* engine, int kinds = Thing::Text | Thing::Texture | Thing::Object);

  // The things in reading order.
  const std::vector<Thing>& things() const { return m_rgthing; }

  // Whether a click reaches a thing, from the worst case to the best.
  enum class Reach { Covered, Disabled, Plain, Button };
  struct Aim {
    Reach reach;
    Point at;
  };
  // Where a click reaches the thing: in its middle if possible, or else where it isn't covered.
  Aim aim(const Thing& thing) const;

  // Lists the things, one in each line. Unless `fAll` is set, objects are left out, and pictures that are of no use to
  // a walk.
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
