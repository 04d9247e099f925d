#pragma once

#include <memory>
#include <string>

#include "base/Event.h"
#include "base/Geometry.h"
#include "base/NumberField.h"

namespace platform {
enum class PointerShape;
}

namespace glaze {

class BlendMode;
class Container;
class Filter;
class Painter;
class Stage;
class TouchEvent;

// An event with a name, for whatever widgets tell each other. It goes to the object's listeners and, if it bubbles, to
// those of every ancestor.
struct NamedEvent {
  std::string_view name;
  Object* data = nullptr;
  bool fBubbles = false;
  class DisplayObject* target = nullptr;
};

// Everything that can be shown. Lengths are design units, angles radians, clockwise on the screen; nothing is rounded.
//
// A parent keeps its children, a child only points at its parent. An object that is disposed while it is on the stage
// is skipped at once by drawing, touches and bounds, and leaves the tree at the end of the frame.
//
// Everything may be changed at any time, also while it is being drawn.
class DisplayObject : public virtual Object, public HasNumbers {
 public:
  // The pivot, a point in the object's own coordinates, lies on (x, y); scale and rotation turn about it.
  virtual double x() const { return m_x; }
  virtual void setX(double x);
  virtual double y() const { return m_y; }
  virtual void setY(double y);
  void setPosition(double x, double y) {
    setX(x);
    setY(y);
  }
  double pivotX() const { return m_pivotX; }
  void setPivotX(double pivotX);
  double pivotY() const { return m_pivotY; }
  void setPivotY(double pivotY);
  // 0, 0.5 or 1: the pivot moves to an edge or the middle of the present bounds; x and y stay.
  void alignPivot(double horizontal = 0.5, double vertical = 0.5);
  double scaleX() const { return m_scaleX; }
  void setScaleX(double scaleX);
  double scaleY() const { return m_scaleY; }
  void setScaleY(double scaleY);
  void setScale(double scale) {
    setScaleX(scale);
    setScaleY(scale);
  }
  double rotation() const { return m_rotation; }
  void setRotation(double radRotation);
  // Puts a map in place of all of the above, until one of them is set again.
  void setMatrix(const Matrix& matrix);

  // The size in the parent. Setting it scales the object; a negative size mirrors it. An object without a size keeps
  // its scale.
  virtual double width() const;
  virtual void setWidth(double width);
  virtual double height() const;
  virtual void setHeight(double height);

  // Multiplies down the tree. At 0 nothing is drawn, but touches are still taken.
  double alpha() const { return m_alpha; }
  void setAlpha(double alpha);
  bool fVisible() const { return m_fVisible; }
  void setVisible(bool fVisible);
  bool fTouchable() const { return m_fTouchable; }
  void setTouchable(bool fTouchable) { m_fTouchable = fTouchable; }
  bool fUseHandCursor() const { return m_fUseHandCursor; }
  void setUseHandCursor(bool fUseHandCursor) { m_fUseHandCursor = fUseHandCursor; }
  // What the mouse looks like over the object. Of several, the innermost that asks for more than an arrow decides.
  virtual platform::PointerShape pointerShape() const;
  // None: the parent's.
  const BlendMode* blendMode() const { return m_blendMode; }
  void setBlendMode(const BlendMode* blendMode);
  // A disposed filter draws as none.
  Filter* filter() const;
  void setFilter(Filter* filter);
  const std::string& name() const;
  void setName(std::string name);

  Container* parent() const { return m_parent; }
  // The topmost object of the tree that this one is in, perhaps itself.
  DisplayObject* topmost();
  // None while it isn't shown.
  Stage* stage() const;
  void removeFromParent(bool fDispose = false);

  const Matrix& matrix() const;       // to the parent
  const Matrix& worldMatrix() const;  // to the topmost object's parent: the stage's units
  Matrix matrixTo(const DisplayObject* space) const;
  Point localToStage(Point point) const { return worldMatrix().apply(point); }
  Point stageToLocal(Point point) const { return worldMatrix().inverse().apply(point); }

  // In the coordinates of another object of the same tree; without one, in the parent's. Hidden and transparent
  // children count.
  Rect getBounds(const DisplayObject* space = nullptr) const;
  // What subclasses override: the bounds, mapped.
  virtual Rect boundsThrough(const Matrix& matrix) const = 0;
  // Where it may draw without its filter: the bounds, and what lies beyond them and counts for no layout, such as
  // particles. Subclasses override the second.
  Rect drawnThrough(const Matrix& matrix) const { return boundsThrough(matrix).united(overhangThrough(matrix)); }
  virtual Rect overhangThrough(const Matrix&) const { return {}; }

  // The topmost object at a point in own coordinates. For a touch, everything on the way must be visible and touchable.
  virtual DisplayObject* hitTest(Point point, bool fForTouch = false);

  // The draw hook: runs whenever the object is shown. It may change the object and its children first. An object whose
  // hook throws is hidden.
  virtual void draw(Painter& painter) = 0;
  // What containers call for their children.
  void render(Painter& painter);
  bool fVisibleArea() const;

  // Finds "alpha", "x", "y", "scaleX", "scaleY", "width", "height", "rotation", and what subclasses add.
  NumberField number(std::string_view name) override;

  // Listeners are borrowed; disposing the object drops them, and then none is taken.
  enum class Notice : unsigned char {
    AddedToParent,     // also when it was there already and moved
    AddedToStage,      // once for every real change, in the whole subtree
    RemovedFromStage,  // while `stage()` still answers
    Flattened,
    // An ancestor is told of any object that comes onto the stage somewhere below it, or leaves.
    DescendantAdded,
    DescendantRemoved,
  };
  using NoticeListener = Callback<void(DisplayObject*)>;
  void onNotice(Notice notice, const NoticeListener& listener);
  void offNotice(Notice notice, const NoticeListener& listener);
  // Every frame while on the stage, with the seconds since the last.
  void onEnterFrame(const Callback<void(double dsecond)>& listener);
  void offEnterFrame(const Callback<void(double dsecond)>& listener);
  void onTouch(const Callback<void(TouchEvent&)>& listener);
  void offTouch(const Callback<void(TouchEvent&)>& listener);
  void onEvent(std::string_view name, const Callback<void(NamedEvent&)>& listener);
  void dispatchEvent(std::string_view name, Object* data = nullptr, bool fBubbles = false);

  virtual Container* asContainer() { return nullptr; }
  virtual Stage* asStage() { return nullptr; }

  // Grows with every change that shows in the object or anything below it, but for the object's own place, size, alpha
  // and visibility: what was drawn at the same number still looks the same.
  uint32_t version() const { return m_version; }

 protected:
  DisplayObject();
  ~DisplayObject() override;
  void onDispose() override;
  // Something that shows has changed: called by every setter.
  void changed();
  // The same when it shows only in what the object is part of.
  void changedOutside();

 private:
  friend class Container;
  friend class Stage;
  friend class TouchProcessor;

  struct Extras;
  Extras& extras();
  void setTransform(double& field, double value);
  void setSize(double& scale, double (DisplayObject::*measure)() const, double size);
  Matrix matrixUpTo(const DisplayObject* ancestor) const;
  // What its listeners want to hear of, apart from the object itself.
  struct Watch {
    bool fStage = false, fBelow = false;
  };
  Watch watch() const;
  void updateWatch(Watch before);
  void fire(Notice notice) { fire(notice, this); }
  void fire(Notice notice, DisplayObject* about);
  void tellStage(Stage* stage, bool fAdded);
  bool fEntersFrames() const;
  void enterFrame(double dsecond);
  void touched(TouchEvent& event);

  Container* m_parent = nullptr;
  double m_x = 0, m_y = 0, m_pivotX = 0, m_pivotY = 0, m_scaleX = 1, m_scaleY = 1, m_rotation = 0;
  double m_alpha = 1;
  const BlendMode* m_blendMode = nullptr;
  std::unique_ptr<Extras> m_extras;
  mutable Matrix m_matrix, m_world;
  mutable uint32_t m_worldVersion = 0;   // grows whenever m_world changes
  mutable uint32_t m_parentVersion = 0;  // the parent's, when m_world was made
  uint32_t m_version = 0;
  int m_cwatching = 0;                     // objects from here down that want to hear of the stage
  inline static int s_cwatchingBelow = 0;  // objects that want to hear of what comes and goes below them
  mutable bool m_fMatrixValid = true, m_fWorldValid = false;
  bool m_fMatrixGiven = false;
  bool m_fToldOfStage = false;  // it is on the stage as far as its listeners know
  bool m_fVisible = true, m_fTouchable = true, m_fUseHandCursor = false;
};

}  // namespace glaze
