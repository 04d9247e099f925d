#pragma once

#include <optional>
#include <vector>

#include "platform/glaze/DisplayObject.h"

namespace glaze {

// An object that consists of others. The last child is drawn on top.
class Container : public DisplayObject {
 public:
  // Adds a child on top. If it is here already, it only moves to the top, without notices about the stage.
  void addChild(DisplayObject* child) { addChildAt(child, cchild()); }
  void addChildAt(DisplayObject* child, int ichild);
  // Takes a new object, as in addChild(mkLabel(…)). The container keeps its children alive.
  template <class T>
  void addChild(Ref<T>&& child) {
    addChild(child.get());
  }
  // Does nothing for null, and for an object that isn't a child.
  void removeChild(DisplayObject* child, bool fDispose = false);
  void removeChildren(bool fDispose = false);
  void setChildIndex(DisplayObject* child, int ichild);
  int cchild() const { return int(m_rgchild.size()); }
  DisplayObject* childAt(int ichild) const { return m_rgchild[std::size_t(ichild)]; }
  int indexOf(const DisplayObject* child) const;
  // Whether the object is this one or below it.
  bool contains(const DisplayObject* object) const;

  // If on, a touch of anything inside has the container itself as its target. Applies to new touches only.
  bool fTouchGroup() const { return m_fTouchGroup; }
  void setTouchGroup(bool fTouchGroup) { m_fTouchGroup = fTouchGroup; }
  // A rectangle in own coordinates that clips drawing, touches and bounds.
  const std::optional<Rect>& clipRect() const { return m_clipRect; }
  void setClipRect(const std::optional<Rect>& clipRect);
  // An object in own coordinates. The children are visible only where its alpha is at least 0.1. Masks may be nested. A
  // disposed mask has no effect.
  DisplayObject* mask() const { return m_mask && !m_mask->fDisposed() ? m_mask.get() : nullptr; }
  void setMask(DisplayObject* mask);

  // Sends the notice `Flattened` to everything below, for objects that can prepare themselves for being drawn many
  // times without changes.
  void flatten();

  Rect boundsThrough(const Matrix& matrix) const override;
  Rect overhangThrough(const Matrix& matrix) const override;
  DisplayObject* hitTest(Point point, bool fForTouch = false) override;
  void draw(Painter& painter) override;
  Container* asContainer() override { return this; }

 protected:
  ~Container() override;
  // Disposes the children as well.
  void onDispose() override;
  // Draws the children, to which the clip and the mask apply.
  virtual void drawInside(Painter& painter);

 private:
  friend class DisplayObject;

  void drawMasked(Painter& painter);
  // `top` and the objects below it that have listeners for the stage's notices, parents first.
  static std::vector<Ref<DisplayObject>> watched(DisplayObject* top);

  std::vector<Ref<DisplayObject>> m_rgchild;
  std::optional<Rect> m_clipRect;
  Ref<DisplayObject> m_mask;
  bool m_fTouchGroup = false;
};

}  // namespace glaze
