#pragma once

#include <cmath>

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"
#include "core/broadcasting/Triggers.h"
#include "platform/glaze/DisplayObject.h"

namespace display {

// An entry of a long list. What it shows is made only when it comes into view, and may be released while it is out of
// view:
//
//   class LazyimgFriend : public LazyimgDob {
//     LazyimgFriend(Player* player) : LazyimgDob(player, 800, 120) {}
//     Ref<DisplayObject> createDob() override;
//   };
//
// Lists find an entry by its key, the value of the model that it stands for.
class LazyimgDob : public BroadcastBase, public Triggering, public Keyable {
 public:
  // Without a `duSpacing` of its own, the gap after the entry is the list's.
  LazyimgDob(const Value& key, double width, double height, double duSpacing = NAN);

  PROPERTY_RW(double, width)
  PROPERTY_RW(double, height)
  // A hidden entry takes no room in the list.
  PROPERTY_RW(bool, fHidden)
  const Trig trig_refreshImage = trigNext(), trig_click = trigNext();

  Value key() const override { return m_key.value(); }
  // A change makes the entry's picture anew, so that `createDob` can show the selection.
  bool fSelected() const { return m_fSelected; }
  void fSelected(bool fSelected);
  // Whether the entry is in the list's view. Only the list sets it.
  bool fVisible() const { return m_fVisible; }

  glaze::DisplayObject* dob() const { return m_dob; }
  // Makes what the entry shows, unless it is there; if that fails, an empty object. With `fAutosizeLazyimg` the entry
  // takes its size.
  glaze::DisplayObject* ensureDob(bool fAutosizeLazyimg);
  void clearImage();
  // Has what the entry shows made anew.
  void refreshImage();

 protected:
  void onDispose() override;
  virtual Ref<glaze::DisplayObject> createDob() = 0;
  virtual void destroyDob() { m_dob->removeFromParent(true), m_dob->dispose(); }
  virtual void onVisibleChanged() {}

 private:
  friend class Lazyscroll;

  void onTouch(glaze::TouchEvent& event);
  void fVisible_(bool fVisible);
  // The entry's length along the list's axis, in whole units.
  int32_t du(bool fVert) const { return int32_t(fVert ? height() : width()); }

  KeptValue m_key;
  const double m_duSpacing;
  int32_t m_uMain = 0, m_uMinor = 0;  // its place in the content
  bool m_fSelected = false, m_fVisible = false;
  Ref<glaze::DisplayObject> m_dob;
};

using MvectorLazyimg = MvectorOf<LazyimgDob>;

}  // namespace display
