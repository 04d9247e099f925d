/*
 * Keeps a list of children and passes drawing, hit tests, bounds and notices on to them, from the
 * bottom to the top for drawing and the other way for hits. Adding and removing keep the list, the
 * child's parent pointer and the listener counts of the parents in step. Notices run foreign code
 * that may change the tree, so objects are held by references and their place is checked again
 * after each call. Clips that are upright narrow the painter's clip, while turned clips and masks
 * are drawn as marks into a stencil buffer.
 */
#include "platform/glaze/Container.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "platform/glaze/Filter.h"
#include "platform/glaze/Painter.h"
#include "platform/glaze/Stage.h"

namespace glaze {

// Children may be held by others, so they must forget this parent.
Container::~Container() {
  for (const Ref<DisplayObject>& child : m_rgchild) {
    child->m_parent = nullptr;
    // The child's cached place in the world was worked out through this parent.
    child->m_fWorldValid = false;
  }
}

void Container::onDispose() {
  for (std::size_t i = 0; i < m_rgchild.size();) {
    Ref<DisplayObject> child = m_rgchild[i];
    child->dispose();
    // Disposing a child may remove others, and so change the indices; then the loop starts again.
    i = i < m_rgchild.size() && m_rgchild[i] == child ? i + 1 : 0;
  }
  DisplayObject::onDispose();
}

// Walks the tree with a stack of its own and collects everything before a listener runs. The
// references keep the objects alive even if a listener removes them.
std::vector<Ref<DisplayObject>> Container::watched(DisplayObject* top) {
  std::vector<Ref<DisplayObject>> rgobject;
  std::vector<DisplayObject*> rgopen;
  // `m_cwatching` also includes the listeners below an object, so a branch with a count of 0 can
  // be skipped as a whole, unless the common count `s_cwatchingBelow` asks for all objects.
  auto fWatched = [](const DisplayObject* object) { return object->m_cwatching > 0 || s_cwatchingBelow > 0; };
  if (fWatched(top)) rgopen.push_back(top);
  while (!rgopen.empty()) {
    DisplayObject* object = rgopen.back();
    rgopen.pop_back();
    if (s_cwatchingBelow > 0 || object->watch().fStage) rgobject.push_back(object);
    Container* container = object->asContainer();
    if (!container) continue;
    // Pushed in reverse, so that the first child is taken from the stack first.
    for (auto child = container->m_rgchild.rbegin(); child != container->m_rgchild.rend(); ++child) {
      if (fWatched(*child)) rgopen.push_back(child->get());
    }
  }
  return rgobject;
}

// The child first leaves its old parent, with the notices that this brings, and then gets its new
// place. It hears of its parent before it and the objects below it hear of the stage. An index out
// of range is clamped.
void Container::addChildAt(DisplayObject* child, int ichild) {
  if (!child) return;
  auto fInside = [&] { return child == this || (child->asContainer() && child->asContainer()->contains(this)); };
  if (fInside()) throw Error("An object can't be added to itself or to anything inside it");
  Ref<DisplayObject> alive = child;
  if (child->m_parent == this) {
    // Since the child is counted already, the top index is one less than cchild(): with 3
    // children, addChild() asks for 3 and gets 2.
    setChildIndex(child, ichild);
    child->fire(Notice::AddedToParent);
    return;
  }
  if (child->m_parent) child->m_parent->removeChild(child);
  // A listener may have added the child elsewhere, or this container to the child.
  if (child->m_parent || fInside()) return;
  m_rgchild.insert(m_rgchild.begin() + std::clamp(ichild, 0, cchild()), alive);
  child->m_parent = this;
  child->m_fWorldValid = false;
  // Each parent up to the root counts the listeners below it; watched() relies on this to skip
  // branches.
  if (child->m_cwatching > 0) {
    for (DisplayObject* object = this; object; object = object->m_parent) object->m_cwatching += child->m_cwatching;
  }
  changed();
  child->fire(Notice::AddedToParent);
  Stage* stage = this->stage();
  // The listener of the notice above may have moved the child away, and then its new parent is the
  // one to tell it of a stage.
  if (!stage || child->m_parent != this) return;
  for (const Ref<DisplayObject>& object : watched(child)) {
    // An earlier listener may have removed it.
    if (object->stage() == stage) object->tellStage(stage, true);
  }
}

// The stage notices go out while the child is still in its place, so that listeners can still
// reach the stage and their parents. Only then is it taken from the list.
void Container::removeChild(DisplayObject* child, bool fDispose) {
  if (!child || child->m_parent != this) return;
  Ref<DisplayObject> alive = child;
  if (Stage* stage = this->stage()) {
    for (const Ref<DisplayObject>& object : watched(child)) {
      // A listener may have removed it, or added it elsewhere.
      if (child->m_parent == this) object->tellStage(stage, false);
    }
  }
  // If a listener has removed the child already, the counts were reduced then and must not be
  // reduced twice.
  if (child->m_parent == this) {
    m_rgchild.erase(m_rgchild.begin() + indexOf(child));
    child->m_parent = nullptr;
    child->m_fWorldValid = false;
    if (child->m_cwatching > 0) {
      for (DisplayObject* object = this; object; object = object->m_parent) object->m_cwatching -= child->m_cwatching;
    }
    changed();
  }
  if (fDispose) child->dispose();
}

// Goes on until the list is empty instead of counting, since listeners may add or remove children
// meanwhile.
void Container::removeChildren(bool fDispose) {
  while (!m_rgchild.empty()) removeChild(m_rgchild.back(), fDispose);
}

int Container::indexOf(const DisplayObject* child) const {
  if (!child || child->m_parent != this) return -1;
  // The search begins at the top, since the topmost children move most often.
  auto found = std::find(m_rgchild.rbegin(), m_rgchild.rend(), child);
  // A reverse iterator at index i is i + 1 steps from the end of the search, hence the - 1.
  return int(m_rgchild.rend() - found) - 1;
}

void Container::setChildIndex(DisplayObject* child, int ichild) {
  int ibefore = indexOf(child);
  if (ibefore < 0) return;
  ichild = std::clamp(ichild, 0, cchild() - 1);
  if (ichild == ibefore) return;
  auto at = [this](int i) { return m_rgchild.begin() + i; };
  if (ibefore < ichild) {
    // Moves the child up and the ones between down by one: A B C D with 0 to 2 becomes B C A D.
    // The other branch does the reverse: 3 to 1 gives A D B C.
    std::rotate(at(ibefore), at(ibefore + 1), at(ichild + 1));
  } else {
    std::rotate(at(ichild), at(ibefore), at(ibefore + 1));
  }
  changed();
}

bool Container::contains(const DisplayObject* object) const {
  while (object && object != this) object = object->m_parent;
  return object;
}

void Container::setClipRect(const std::optional<Rect>& clipRect) {
  if (m_clipRect == clipRect) return;
  m_clipRect = clipRect;
  changed();
}

void Container::setMask(DisplayObject* mask) {
  m_mask = mask;
  changed();
}

void Container::flatten() {
  fire(Notice::Flattened);
  // The size is read anew each time, because a listener may change the children.
  for (std::size_t i = 0; i < m_rgchild.size(); ++i) {
    Ref<DisplayObject> child = m_rgchild[i];
    if (Container* container = child->asContainer()) {
      container->flatten();
    } else {
      child->fire(Notice::Flattened);
    }
  }
}

// Each child gets the whole matrix down to it, so that the box is taken once from the final
// corners. Invisible children count too; only disposed ones are left out.
Rect Container::boundsThrough(const Matrix& matrix) const {
  double left = INFINITY, top = INFINITY, right = -INFINITY, bottom = -INFINITY;
  for (const Ref<DisplayObject>& child : m_rgchild) {
    if (child->fDisposed()) continue;
    Rect bounds = child->boundsThrough(child->matrix().then(matrix));
    left = std::min(left, bounds.x);
    top = std::min(top, bounds.y);
    right = std::max(right, bounds.right());
    bottom = std::max(bottom, bounds.bottom());
  }
  // Without children the infinite limits remain; the bounds are then an empty box at the
  // container's origin.
  if (!(left <= right)) left = right = matrix.tx, top = bottom = matrix.ty;
  if (m_clipRect) {
    // If everything is clipped off, the bounds are empty, but lie at the clip's edge.
    Rect clip = matrix.apply(*m_clipRect);
    // With a clip from 0 to 100, content from 120 to 150 gets both edges at 100 and so the width
    // 0.
    left = std::clamp(left, clip.x, clip.right());
    right = std::clamp(right, clip.x, clip.right());
    top = std::clamp(top, clip.y, clip.bottom());
    bottom = std::clamp(bottom, clip.y, clip.bottom());
  }
  return {left, top, right - left, bottom - top};
}

// Collects the areas that filters of the objects below draw on. A child without a filter only
// passes on what lies deeper. A filter of this container itself isn't included.
Rect Container::overhangThrough(const Matrix& matrix) const {
  Rect overhang;
  for (const Ref<DisplayObject>& child : m_rgchild) {
    if (child->fDisposed() || !child->fVisibleArea()) continue;
    Matrix map = child->matrix().then(matrix);
    if (const Filter* filter = child->filter()) {
      overhang = overhang.united(filter->around(child->drawnThrough(map), map));
    } else {
      overhang = overhang.united(child->overhangThrough(map));
    }
  }
  return m_clipRect ? overhang.intersection(matrix.apply(*m_clipRect)) : overhang;
}

// Takes the point in own coordinates and asks the children from the top down, so the first hit is
// the one seen on top. Without `fForTouch`, invisible and untouchable objects are found too.
DisplayObject* Container::hitTest(Point point, bool fForTouch) {
  if (fDisposed() || (fForTouch && !(fVisible() && fTouchable()))) return nullptr;
  if (m_clipRect && !m_clipRect->contains(point)) return nullptr;
  // Only the mask's box counts here, not its alpha.
  if (mask() && !mask()->getBounds().contains(point)) return nullptr;
  for (auto at = m_rgchild.rbegin(); at != m_rgchild.rend(); ++at) {
    DisplayObject& child = **at;
    if (fForTouch && !(child.m_fVisible && child.m_fTouchable)) continue;
    // A child with a scale of 0 covers no area, and its matrix has no inverse to map the point
    // with.
    if (!child.matrix().fInvertible()) continue;
    DisplayObject* hit = child.hitTest(child.matrix().inverse().apply(point), fForTouch);
    // Each level replaces the hit on the way up, so of nested touch groups the outermost is the
    // target.
    if (hit) return m_fTouchGroup ? this : hit;
  }
  return nullptr;
}

void Container::draw(Painter& painter) {
  // The painter's clip is an upright rectangle, so a turned one has to go through the stencil.
  if (mask() || (m_clipRect && !painter.fUpright())) return drawMasked(painter);
  if (m_clipRect) {
    Painter::State state = painter.state();
    state.clip = state.clip.intersection(state.matrix.apply(*m_clipRect));
    painter.setState(state);
  }
  drawInside(painter);
}

void Container::drawInside(Painter& painter) {
  // The children may change while they are drawn.
  for (std::size_t i = 0; i < m_rgchild.size(); ++i) Ref<DisplayObject>(m_rgchild[i])->render(painter);
}

// The children are drawn into a layer with a stencil buffer, which also serves all masks below this one.
void Container::drawMasked(Painter& painter) {
  const Painter::State before = painter.state();
  // Held for the whole call: within an outer layer the same mask is drawn again at the end, even
  // if a child has replaced it meanwhile.
  Ref<DisplayObject> mask = this->mask();
  // What is invisible, such as an area that only takes touches, needs no layer.
  Rect bounds = overhangThrough(before.matrix);
  for (const Ref<DisplayObject>& child : m_rgchild) {
    if (child->fDisposed() || !child->fVisibleArea()) continue;
    bounds = bounds.united(child->boundsThrough(child->matrix().then(before.matrix)));
  }
  if (m_clipRect) bounds = bounds.intersection(before.matrix.apply(*m_clipRect));
  bounds = bounds.intersection(before.clip);
  if (mask) bounds = bounds.intersection(mask->boundsThrough(mask->matrix().then(before.matrix)));
  if (bounds.fEmpty()) return;
  // Rounded outwards to whole units, so that no edge is cut off: 10.4 to 20.2 becomes 10 to 21.
  Rect whole{std::floor(bounds.x), std::floor(bounds.y), 0, 0};
  whole.width = std::ceil(bounds.right()) - whole.x;
  whole.height = std::ceil(bounds.bottom()) - whole.y;

  // Inside a layer of an outer mask the marks go into the same stencil buffer, and must be taken
  // back at the end.
  bool fLayer = !painter.fInStencilLayer();
  if (fLayer) painter.beginLayer(whole, true);
  // Read after beginLayer(), so that it is the state to draw with inside the layer.
  const Painter::State inside = painter.state();
  bool fTurnedClip = m_clipRect && !painter.fUpright();
  Painter::State opaque = inside;
  // A mask counts where its alpha is at least 0.1. With the container's own alpha of, say, 0.05 it
  // would hide everything.
  opaque.alpha = 1;
  auto drawClip = [&](bool fMarks) {
    if (!fTurnedClip) return;
    painter.beginMask(fMarks);
    painter.setState(opaque);
    painter.quad(*m_clipRect, nullptr, 0xFFFFFF);
    painter.endMask(fMarks);
  };
  auto drawMask = [&](bool fMarks) {
    if (!mask) return;
    painter.beginMask(fMarks);
    painter.setState(opaque);
    mask->render(painter);
    painter.endMask(fMarks);
  };
  drawClip(true);
  drawMask(true);
  painter.setState(inside);
  // An upright clip is set only after the mask has been drawn, and limits just the children.
  if (m_clipRect && !fTurnedClip) {
    Painter::State state = inside;
    state.clip = state.clip.intersection(state.matrix.apply(*m_clipRect));
    painter.setState(state);
  }
  drawInside(painter);
  if (fLayer) {
    RenderTarget* target = painter.endLayer();
    // The layer's own origin is at 0, 0, while its content belongs at `whole`. The target may be
    // released only after this.
    painter.layer(target, {0, 0, whole.width, whole.height}, whole, 0xFFFFFFFF);
    painter.release(target);
  } else {
    // The marks are taken back in reverse order, so that siblings drawn later meet the stencil as
    // it was before. A layer of its own needs no such step, as its marks end with it.
    drawMask(false);
    drawClip(false);
    painter.setState(inside);
  }
}

}  // namespace glaze
