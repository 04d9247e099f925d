/*
 * Gives dialogs three global slots for modal layers, and a sprite that can serve as such a layer.
 * A call on a Kmodal goes through its callbacks to the SpriteModalLayer that made it, which keeps
 * a stack of objects and moves one cover to just below the topmost. The slots must be filled
 * before dialogs use them.
 */
#include "display/modal/Kmodal.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"

namespace display {

Kmodal::Slot Kmodal::Room{"Room"}, Kmodal::RoomFullscreen{"RoomFullscreen"}, Kmodal::Shell{"Shell"};

Kmodal::Kmodal(const Change& functionAdd, const Change& functionRemove, const Touching& functionTouchingModal,
               const HasContent& functionHasContent)
    : m_functionAdd(functionAdd),
      m_functionRemove(functionRemove),
      m_functionTouchingModal(functionTouchingModal),
      m_functionHasContent(functionHasContent) {}

void Kmodal::add(DisplayObject* dob) const {
  m_functionAdd(dob);
  glaze::TouchProcessor::surprise(dob);
}

void Kmodal::remove(DisplayObject* dob, bool fDispose) const {
  // The layer may hold the last reference, and the object is still needed for dispose() after the
  // layer has let go of it.
  Ref<DisplayObject> alive = dob;
  m_functionRemove(dob);
  if (fDispose) dob->dispose();
}

void Kmodal::Slot::operator=(const Ref<Kmodal>& kmodal) {
  m_kmodal = kmodal;
  // The count is compared before it goes up, so assignments at 0 and 1 pass and the third fails.
  Assert::check(m_cset++ < 2, "Kmodal.", m_stName,
                " can only be set twice.  Once by CaskBootstap and once by the Shell.");
}

bool Kmodal::fAnyContent() {
  return std::ranges::any_of(std::initializer_list<Kmodal*>{Room, RoomFullscreen, Shell},
                             [](Kmodal* kmodal) { return kmodal && kmodal->fHasContent(); });
}

void Kmodal::reset() {
  for (Slot* slot : {&Room, &RoomFullscreen, &Shell}) {
    // Writes to the member directly, since an assignment to the slot would count. With the count
    // back at 0, two more assignments are allowed.
    slot->m_kmodal = nullptr;
    slot->m_cset = 0;
  }
}

SpriteModalLayer::SpriteModalLayer(double width, double height) : m_cover(make<glaze::Quad>(width, height, 0, 0.5)) {}

void SpriteModalLayer::onDispose() {
  Container::onDispose();
  m_rgdob.clear();
}

Ref<Kmodal> SpriteModalLayer::mkKmodal() {
  using Layer = SpriteModalLayer;
  return make<Kmodal>(Kmodal::Change{this, &Layer::add}, Kmodal::Change{this, &Layer::remove},
                      Kmodal::Touching{this, &Layer::fTouching}, Kmodal::HasContent{this, &Layer::fHasContent});
}

void SpriteModalLayer::install() {
  // The slots get separate Kmodals whose callbacks lead to the same stack, so an object added
  // through one counts as content in all three.
  for (Kmodal::Slot* slot : {&Kmodal::Room, &Kmodal::RoomFullscreen, &Kmodal::Shell}) *slot = mkKmodal();
}

void SpriteModalLayer::add(DisplayObject* dob) {
  if (fDisposed()) return;
  // Holds the object while its old entry is erased. Adding it again thus moves it to the top of
  // the stack and leaves no duplicate.
  Ref<DisplayObject> added = dob;
  std::erase(m_rgdob, dob);
  m_rgdob.push_back(added);
  Layr::centerXY(m_cover, dob, this);
  placeCover();
}

void SpriteModalLayer::remove(DisplayObject* dob) {
  Ref<DisplayObject> alive = dob;
  if (!std::erase(m_rgdob, dob)) return;
  dob->removeFromParent();
  placeCover();
}

void SpriteModalLayer::placeCover() {
  // The cover goes out first so that it doesn't shift the index. With children A and B and B
  // topmost, the index is 1: the cover goes in there and B moves up to 2. If the topmost has
  // another parent, the index is negative and the cover goes above all children.
  removeChild(m_cover);
  if (m_rgdob.empty()) return;
  int itop = indexOf(m_rgdob.back());
  addChildAt(m_cover, itop < 0 ? cchild() : itop);
}

bool SpriteModalLayer::fTouching(const glaze::Touch& touch) const {
  for (const DisplayObject* dob : m_rgdob) {
    if (touch.target() == dob || HelperDob::fHasAncestor(touch.target(), dob)) return true;
  }
  return m_cover == touch.target();
}

}  // namespace display
