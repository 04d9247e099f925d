#pragma once

#include <vector>

#include "platform/glaze/Container.h"

namespace glaze {
class Quad;
struct Touch;
}  // namespace glaze

namespace display {

// A modal layer, as dialogs know it: `dialog->showModal(Kmodal::Shell)`. Centring, stacking and the cover that dims and
// blocks what lies beneath are the work of whoever owns the display tree, and installs its functions:
//
//   Kmodal::Shell = make<Kmodal>(Kmodal::Change{this, &Layers::add}, Kmodal::Change{this, &Layers::remove}, …);
//
// The layer doesn't keep the object alive that its callbacks belong to, and does nothing once that is gone.
class Kmodal : public virtual Object {
 public:
  using Change = Callback<void(glaze::DisplayObject* dob)>;
  using Touching = Callback<bool(const glaze::Touch& touch)>;
  using HasContent = Callback<bool()>;
  Kmodal(const Change& functionAdd, const Change& functionRemove, const Touching& functionTouchingModal,
         const HasContent& functionHasContent);

  void add(glaze::DisplayObject* dob) const;
  void remove(glaze::DisplayObject* dob, bool fDispose) const;
  bool fHasContent() const { return m_functionHasContent(); }
  // Whether the touch lands on an object of the layer, or on its cover.
  bool fTouchingModal(const glaze::Touch& touch) const { return m_functionTouchingModal(touch); }

  // Holds the layer that was assigned last. It is assigned twice in a run: by the start-up, and by the shell.
  class Slot {
   public:
    explicit Slot(const char* stName) : m_stName(stName) {}
    Slot(const Slot&) = delete;
    void operator=(const Ref<Kmodal>& kmodal);
    operator Kmodal*() const { return m_kmodal; }
    Kmodal* operator->() const { return m_kmodal; }

   private:
    friend class Kmodal;
    const char* const m_stName;
    Ref<Kmodal> m_kmodal;
    int m_cset = 0;
  };
  // `Room` lies over the room's view, `RoomFullscreen` replaces it, and `Shell` lies over everything.
  static Slot Room, RoomFullscreen, Shell;
  // Whether any of the layers shows something.
  static bool fAnyContent();
  // Empties all three, for a client that starts anew in the same process.
  static void reset();

 private:
  const Change m_functionAdd, m_functionRemove;
  const Touching m_functionTouchingModal;
  const HasContent m_functionHasContent;
};

// The usual layer: a stack of objects, each centred in an area, and a black cover below the topmost.
class SpriteModalLayer : public glaze::Container {
 public:
  SpriteModalLayer(double width, double height);

  Ref<Kmodal> mkKmodal();
  // Makes this one layer serve as all three.
  void install();

 private:
  void onDispose() override;
  void add(DisplayObject* dob);
  void remove(DisplayObject* dob);
  bool fTouching(const glaze::Touch& touch) const;
  bool fHasContent() const { return !m_rgdob.empty(); }
  void placeCover();

  const Ref<glaze::Quad> m_cover;
  // The layer's objects from the lowest to the topmost, which may have been moved to another parent, to lie higher
  // still.
  std::vector<Ref<DisplayObject>> m_rgdob;
};

}  // namespace display
