#pragma once

#include <optional>
#include <vector>

#include "platform/glaze/DisplayObject.h"

namespace glaze {

// An object made of others, drawn from the first to the last.
class Container : public DisplayObject {
 public:
  // Adding a child that is there already moves it to the top, and the stage hears nothing of it.
  void addChild(DisplayObject* child) { addChildAt(child, cchild()); }
  void addChildAt(DisplayObject* child, int ichild);
  // addChild(mkLabel(…)): the container keeps what nobody else does.
  template <class T>
  void addChild(Ref<T>&& child) {
    addChild(child.get());
  }
  // Ignores none, and what isn't a child.
  void removeChild(DisplayObject* child, bool fDispose = false);
  void removeChildren(bool fDispose = false);
  void setChildIndex(DisplayObject* child, int ichild);
  int cchild() const { return int(m_rgchild.size()); }
  DisplayObject* childAt(int ichild) const { return m_rgchild[std::size_t(ichild)]; }
  int indexOf(const DisplayObject* child) const;
  // Itself, or any object below it.
  bool contains(const DisplayObject* object) const;

  // A touch of anything inside is a touch of the container itself. Holds for new touches only.
  bool fTouchGroup() const { return m_fTouchGroup; }
  void setTouchGroup(bool fTouchGroup) { m_fTouchGroup = fTouchGroup; }
  // In own coordinates: cuts drawing, touches and bounds.
  const std::optional<Rect>& clipRect() const { return m_clipRect; }
  void setClipRect(const std::optional<Rect>& clipRect);
  // A picture in own coordinates: the children show only where its alpha reaches 0.1. Masks nest. A disposed one masks
  // nothing.
  DisplayObject* mask() const { return m_mask && !m_mask->fDisposed() ? m_mask.get() : nullptr; }
  void setMask(DisplayObject* mask);

  // Asks everything below to settle, before it is drawn many times without changes.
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
  // What the clip and the mask cut.
  virtual void drawInside(Painter& painter);

 private:
  friend class DisplayObject;

  void drawMasked(Painter& painter);
  // The objects from one down that somebody wants to hear of when they change the stage, parents first.
  static std::vector<Ref<DisplayObject>> watched(DisplayObject* top);

  std::vector<Ref<DisplayObject>> m_rgchild;
  std::optional<Rect> m_clipRect;
  Ref<DisplayObject> m_mask;
  bool m_fTouchGroup = false;
};

}  // namespace glaze
