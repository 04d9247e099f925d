#pragma once

#include <cmath>

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"
#include "core/broadcasting/Triggers.h"
#include "platform/glaze/DisplayObject.h"

namespace display {

// An entry of a long list. What it shows is made only when it comes into view, and may be given up while it is out of
// it:
//
//   class LazyimgFriend : public LazyimgDob {
//     LazyimgFriend(Player* player) : LazyimgDob(player, 800, 120) {}
//     Ref<DisplayObject> createDob() override;
//   };
//
// Lists find an entry by its key, the value of the model that it stands for.
class LazyimgDob : public BroadcastBase, public Triggering, public Keyable {
 public:
  // Without a gap of its own it has the list's.
  LazyimgDob(const Value& key, double width, double height, double duSpacing = NAN);

  PROPERTY_RW(double, width)
  PROPERTY_RW(double, height)
  // Takes no room, and is never shown.
  PROPERTY_RW(bool, fHidden)
  const Trig trig_refreshImage = trigNext(), trig_click = trigNext();

  Value key() const override { return m_key.value(); }
  // Shown entries are made anew, so that `createDob` can show it.
  bool fSelected() const { return m_fSelected; }
  void fSelected(bool fSelected);
  // In the list's view. Only the list sets it.
  bool fVisible() const { return m_fVisible; }

  glaze::DisplayObject* dob() const { return m_dob; }
  // Makes what it shows, if that isn't there; nothing to be seen, if that fails. With `fAutosizeLazyimg` the entry
  // takes its size.
  glaze::DisplayObject* ensureDob(bool fAutosizeLazyimg);
  void clearImage();
  // Has what it shows made anew.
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
  // Along the list's axis, in whole units.
  int32_t du(bool fVert) const { return int32_t(fVert ? height() : width()); }

  KeptValue m_key;
  const double m_duSpacing;
  int32_t m_uMain = 0, m_uMinor = 0;  // its place in the content
  bool m_fSelected = false, m_fVisible = false;
  Ref<glaze::DisplayObject> m_dob;
};

using MvectorLazyimg = MvectorOf<LazyimgDob>;

}  // namespace display
