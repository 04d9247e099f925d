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

// A named event, with which widgets tell each other anything. It goes to the object's listeners and, if it bubbles, to
// those of every ancestor.
struct NamedEvent {
  std::string_view name;
  Object* data = nullptr;
  bool fBubbles = false;
  class DisplayObject* target = nullptr;
};

// The base of everything that can be shown. Lengths are design units, angles are radians, clockwise on the screen;
// nothing is rounded.
//
// A parent keeps its children alive, but not the reverse. If an object is disposed while it is on the stage, drawing,
// touches and bounds ignore it at once, and it leaves the tree at the end of the frame.
//
// All properties may be changed at any time, even while the object is being drawn.
class DisplayObject : public virtual Object, public HasNumbers {
 public:
  // The position of the pivot, which is a point in own coordinates. Scale and rotation apply around it.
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
  // Moves the pivot to an edge (0 or 1) or the middle (0.5) of the present bounds. x and y don't change.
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
  // Replaces position, pivot, scale and rotation by a matrix, until one of them is set again.
  void setMatrix(const Matrix& matrix);

  // The size in the parent's units. Setting it changes the scale; a negative size mirrors the object. An object without
  // a size keeps its scale.
  virtual double width() const;
  virtual void setWidth(double width);
  virtual double height() const;
  virtual void setHeight(double height);

  // Multiplied with the ancestors' values. An object with alpha 0 isn't drawn, but still takes touches.
  double alpha() const { return m_alpha; }
  void setAlpha(double alpha);
  bool fVisible() const { return m_fVisible; }
  void setVisible(bool fVisible);
  bool fTouchable() const { return m_fTouchable; }
  void setTouchable(bool fTouchable) { m_fTouchable = fTouchable; }
  bool fUseHandCursor() const { return m_fUseHandCursor; }
  void setUseHandCursor(bool fUseHandCursor) { m_fUseHandCursor = fUseHandCursor; }
  // The mouse pointer over the object. The innermost object with another shape than the arrow decides.
  virtual platform::PointerShape pointerShape() const;
  // Null: that of the parent.
  const BlendMode* blendMode() const { return m_blendMode; }
  void setBlendMode(const BlendMode* blendMode);
  // Null if the filter was disposed.
  Filter* filter() const;
  void setFilter(Filter* filter);
  const std::string& name() const;
  void setName(std::string name);

  Container* parent() const { return m_parent; }
  // The root of the tree that contains this object, perhaps itself.
  DisplayObject* topmost();
  // Null while the object isn't on the stage.
  Stage* stage() const;
  void removeFromParent(bool fDispose = false);

  const Matrix& matrix() const;       // to the parent's coordinates
  const Matrix& worldMatrix() const;  // to the stage's units (those of the root's parent)
  Matrix matrixTo(const DisplayObject* space) const;
  Point localToStage(Point point) const { return worldMatrix().apply(point); }
  Point stageToLocal(Point point) const { return worldMatrix().inverse().apply(point); }

  // The bounds in the coordinates of another object in the same tree; for null, in the parent's. Hidden and transparent
  // children count.
  Rect getBounds(const DisplayObject* space = nullptr) const;
  // The bounds after applying a matrix. Subclasses implement this.
  virtual Rect boundsThrough(const Matrix& matrix) const = 0;
  // The area in which the object may draw, without its filter: the bounds, and an overhang that doesn't count for
  // layouts, such as particles. Subclasses with one override `overhangThrough`.
  Rect drawnThrough(const Matrix& matrix) const { return boundsThrough(matrix).united(overhangThrough(matrix)); }
  virtual Rect overhangThrough(const Matrix&) const { return {}; }

  // The topmost object at a point in own coordinates. If `fForTouch`, invisible and untouchable objects are skipped
  // with all that is in them.
  virtual DisplayObject* hitTest(Point point, bool fForTouch = false);

  // Draws the object; called in every frame in which it is visible. It may first change the object and its children. If
  // it throws, the object is hidden from then on.
  virtual void draw(Painter& painter) = 0;
  // Called by containers to draw their children.
  void render(Painter& painter);
  bool fVisibleArea() const;

  // Finds "alpha", "x", "y", "scaleX", "scaleY", "width", "height" and "rotation". Subclasses may add others.
  NumberField number(std::string_view name) override;

  // Listeners don't keep their objects alive. Disposing this object drops them, and it accepts no new ones.
  enum class Notice : unsigned char {
    AddedToParent,     // also when it was a child already and only moved
    AddedToStage,      // once for each actual change, for all objects of the subtree
    RemovedFromStage,  // `stage()` isn't null yet
    Flattened,
    // These go to an ancestor for each object below it that is added to the stage or removed from it.
    DescendantAdded,
    DescendantRemoved,
  };
  using NoticeListener = Callback<void(DisplayObject*)>;
  void onNotice(Notice notice, const NoticeListener& listener);
  void offNotice(Notice notice, const NoticeListener& listener);
  // The listener is called in every frame while the object is on the stage, with the seconds since the last one.
  void onEnterFrame(const Callback<void(double dsecond)>& listener);
  void offEnterFrame(const Callback<void(double dsecond)>& listener);
  void onTouch(const Callback<void(TouchEvent&)>& listener);
  void offTouch(const Callback<void(TouchEvent&)>& listener);
  void onEvent(std::string_view name, const Callback<void(NamedEvent&)>& listener);
  void dispatchEvent(std::string_view name, Object* data = nullptr, bool fBubbles = false);

  virtual Container* asContainer() { return nullptr; }
  virtual Stage* asStage() { return nullptr; }

  // Increases with every visible change of the object or anything below it, except its own position, size, alpha and
  // visibility. So a picture of the object is up to date while the number is the same.
  uint32_t version() const { return m_version; }

 protected:
  DisplayObject();
  ~DisplayObject() override;
  void onDispose() override;
  // Must be called after every visible change; all setters do.
  void changed();
  // For changes of the object's position, size, alpha or visibility, which only its ancestors' pictures show.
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
  // For which notices about the stage the object has listeners.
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
  mutable uint32_t m_worldVersion = 0;   // increases whenever m_world changes
  mutable uint32_t m_parentVersion = 0;  // the parent's version when m_world was computed
  uint32_t m_version = 0;
  int m_cwatching = 0;  // the number of objects, from here down, with listeners for the stage's notices
  inline static int s_cwatchingBelow = 0;  // the number of objects with listeners for their descendants
  mutable bool m_fMatrixValid = true, m_fWorldValid = false;
  bool m_fMatrixGiven = false;
  bool m_fToldOfStage = false;  // whether its listeners were told that it is on the stage
  bool m_fVisible = true, m_fTouchable = true, m_fUseHandCursor = false;
};

}  // namespace glaze
