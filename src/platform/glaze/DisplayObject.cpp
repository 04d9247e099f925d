/*
 * Keeps one node of the display tree: its place, look, listeners and version numbers, and draws it
 * within its parent. Setters write a field, drop the cached matrices and raise the versions of the
 * ancestors, whose pictures show the change; the matrices are rebuilt when they are next read.
 * Rarely used data lies in `Extras`. Changes to the listeners for notices and frames are enclosed
 * by `watch()` and `updateWatch()`, which keep counts along the ancestors, and `tellStage()`
 * reports to these listeners when the object comes to the stage or leaves it.
 */
#include "platform/glaze/DisplayObject.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "base/Log.h"
#include "base/Text.h"
#include "platform/glaze/Container.h"
#include "platform/glaze/Filter.h"
#include "platform/glaze/Painter.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"

namespace glaze {

// Data that only a few objects have, allocated when it is needed.
struct DisplayObject::Extras {
  std::string name;
  Ref<Filter> filter;
  // Indexed by the value of a `Notice`, so the size must match the number of its values.
  Event<DisplayObject*> rgnotice[6];
  Event<double> enterFrame;
  Event<TouchEvent&> touch;
  // Each event is allocated by itself, so it stays in place if a listener that it is calling adds
  // another name and the vector grows.
  std::vector<std::pair<std::string, std::unique_ptr<Event<NamedEvent&>>>> rgnamed;

  // Empties the lists but doesn't destroy them, since an object may be disposed by one of its own
  // listeners while that list is still firing.
  void dropListeners() {
    for (auto& notice : rgnotice) notice.clear();
    enterFrame.clear();
    touch.clear();
    for (auto& named : rgnamed) named.second->clear();
  }
};

DisplayObject::DisplayObject() = default;
DisplayObject::~DisplayObject() = default;

// Allocates at the first use. Code that only reads tests `m_extras` instead, so that a question
// doesn't cost the object memory.
DisplayObject::Extras& DisplayObject::extras() {
  if (!m_extras) m_extras = std::make_unique<Extras>();
  return *m_extras;
}

void DisplayObject::onDispose() {
  if (m_extras) {
    // Must be taken while the listeners are still there: the counters are corrected by the
    // difference between before and after.
    Watch before = watch();
    m_extras->dropListeners();
    m_extras->filter = nullptr;
    updateWatch(before);
  }
  // In a disposed parent, the object may stay.
  if (!m_parent || m_parent->fDisposed()) return;
  // On the stage, the object is only queued, so that lists of children don't change in the middle
  // of a frame or a touch. The new version makes pictures of the ancestors outdated at once.
  // Elsewhere no frame would come to collect it, so it leaves immediately.
  if (Stage* stage = this->stage()) {
    stage->m_rgdisposed.push_back(this);
    changed();
  } else {
    removeFromParent();
  }
}

void DisplayObject::changed() {
  for (DisplayObject* object = this; object; object = object->m_parent) ++object->m_version;
}

// Starts at the parent, so a cached picture of the object itself stays valid while it merely moves
// or fades.
void DisplayObject::changedOutside() {
  if (m_parent) m_parent->changed();
}

void DisplayObject::setTransform(double& field, double value) {
  if (!std::isfinite(value)) {
    logLine(LogLevel::Warn, "DisplayObject", "DisplayObject: a place, size or angle that is no number was refused");
    return;
  }
  // After `setMatrix()`, even an equal value counts as a change: the given matrix may contain a
  // skew that the fields can't express, and setting a field goes back to the fields.
  if (field == value && !m_fMatrixGiven) return;
  field = value;
  // The children's world matrices aren't touched here. They notice the change by this object's
  // `m_worldVersion`.
  m_fMatrixValid = m_fWorldValid = m_fMatrixGiven = false;
  changedOutside();
}

void DisplayObject::setX(double x) {
  setTransform(m_x, x);
}
void DisplayObject::setY(double y) {
  setTransform(m_y, y);
}
void DisplayObject::setPivotX(double pivotX) {
  setTransform(m_pivotX, pivotX);
}
void DisplayObject::setPivotY(double pivotY) {
  setTransform(m_pivotY, pivotY);
}
void DisplayObject::setScaleX(double scaleX) {
  setTransform(m_scaleX, scaleX);
}
void DisplayObject::setScaleY(double scaleY) {
  setTransform(m_scaleY, scaleY);
}
void DisplayObject::setRotation(double radRotation) {
  setTransform(m_rotation, radRotation);
}

// The bounds are read once, before the first setter, and are in own coordinates, so they don't
// depend on the pivot. Bounds from 10 to 40 with 0.5 give a pivot of 10 + 30 * 0.5 = 25.
void DisplayObject::alignPivot(double horizontal, double vertical) {
  Rect bounds = getBounds(this);
  setPivotX(bounds.x + bounds.width * horizontal);
  setPivotY(bounds.y + bounds.height * vertical);
}

void DisplayObject::setMatrix(const Matrix& matrix) {
  // One sum tests six numbers, as an infinity or NaN in any of them makes it infinite or NaN. The
  // NAN is then passed on just to be refused and logged by `setTransform()`, which leaves the
  // object as it was.
  if (!std::isfinite(matrix.a + matrix.b + matrix.c + matrix.d + matrix.tx + matrix.ty)) {
    setTransform(m_x, NAN);
    return;
  }
  if (m_fMatrixGiven && matrix == m_matrix) return;
  // Position, scale and rotation are set as close to the matrix as possible, for later reads and changes.
  m_x = matrix.tx;
  m_y = matrix.ty;
  m_pivotX = m_pivotY = 0;
  m_rotation = std::atan2(matrix.b, matrix.a);
  m_scaleX = std::hypot(matrix.a, matrix.b);
  // A mirrored matrix has a negative determinant, and the mirroring is put into scaleY alone. So
  // {-1, 0, 0, 1} reads as a rotation by pi with scaleX 1 and scaleY -1, which is the same map.
  m_scaleY = std::copysign(std::hypot(matrix.c, matrix.d), matrix.determinant());
  m_matrix = matrix;
  m_fMatrixValid = m_fMatrixGiven = true;
  m_fWorldValid = false;
  changedOutside();
}

const Matrix& DisplayObject::matrix() const {
  if (m_fMatrixValid) return m_matrix;
  m_fMatrixValid = true;
  if (m_rotation == 0) {
    // The translation is chosen so that the pivot lands on x, y. With x 10, pivotX 4 and scaleX 2,
    // tx is 10 - 4 * 2 = 2, and the pivot goes to 4 * 2 + 2 = 10.
    m_matrix = {m_scaleX, 0, 0, m_scaleY, m_x - m_pivotX * m_scaleX, m_y - m_pivotY * m_scaleY};
  } else {
    double sine = std::sin(m_rotation), cosine = std::cos(m_rotation);
    m_matrix = {m_scaleX * cosine, m_scaleX * sine, -m_scaleY * sine, m_scaleY * cosine, m_x, m_y};
    // The same shift, but the pivot has to pass through the rotated axes first, so both of its
    // coordinates act on tx and on ty.
    m_matrix.tx -= m_matrix.a * m_pivotX + m_matrix.c * m_pivotY;
    m_matrix.ty -= m_matrix.b * m_pivotX + m_matrix.d * m_pivotY;
  }
  return m_matrix;
}

// Brings the ancestors up to date first, from the root down, then compares the parent's version
// with the one used last time. A computed matrix has version 1 or more, so the 0 that stands for
// no parent differs from a parent's first version.
const Matrix& DisplayObject::worldMatrix() const {
  if (m_parent) m_parent->worldMatrix();
  uint32_t parentVersion = m_parent ? m_parent->m_worldVersion : 0;
  if (!m_fWorldValid || m_parentVersion != parentVersion) {
    m_world = m_parent ? matrix().then(m_parent->m_world) : matrix();
    m_parentVersion = parentVersion;
    m_fWorldValid = true;
    ++m_worldVersion;
  }
  return m_world;
}

// Applies the object's own matrix first and leaves out that of the ancestor. For null, the root's
// matrix is included. Anything else that isn't above the object would lead the loop past the root.
Matrix DisplayObject::matrixUpTo(const DisplayObject* ancestor) const {
  Matrix map;
  for (const DisplayObject* object = this; object != ancestor; object = object->m_parent) {
    map = map.then(object->matrix());
  }
  return map;
}

Matrix DisplayObject::matrixTo(const DisplayObject* space) const {
  if (space == m_parent || !space) return matrix();
  // The matrix is computed through the nearest common ancestor, since those above may have scale 0 at the moment.
  auto depth = [](const DisplayObject* object) {
    int depth = 0;
    while ((object = object->m_parent)) ++depth;
    return depth;
  };
  const DisplayObject *common = this, *other = space;
  // The deeper of the two climbs until both are at the same depth, then they climb together until
  // they meet. Objects in different trees meet at null, as if both roots lay in the same space.
  int cfurther = depth(this) - depth(space);
  for (; cfurther > 0; --cfurther) common = common->m_parent;
  for (; cfurther < 0; ++cfurther) other = other->m_parent;
  for (; common != other; common = common->m_parent) other = other->m_parent;
  // An ancestor as the space needs no inverse, so its own scale may be 0. Otherwise the way leads
  // up to the common ancestor and down again through the inverse.
  return common == space ? matrixUpTo(space) : matrixUpTo(common).then(space->matrixUpTo(common).inverse());
}

Rect DisplayObject::getBounds(const DisplayObject* space) const {
  return boundsThrough(matrixTo(space));
}

double DisplayObject::width() const {
  return getBounds().width;
}
double DisplayObject::height() const {
  return getBounds().height;
}

// Measures the object at scale 1 without notifying anybody.
void DisplayObject::setSize(double& scale, double (DisplayObject::*measure)() const, double size) {
  // Saved because a matrix given by `setMatrix()` can't always be rebuilt from the fields.
  const Matrix matrixBefore = matrix();
  const double scaleBefore = std::exchange(scale, 1);
  // Forces `matrix()` to use the fields with the scale of 1. The call through the member pointer
  // is virtual, so a subclass measures in its own way.
  m_fMatrixValid = false;
  double natural = (this->*measure)();
  scale = scaleBefore;
  m_matrix = matrixBefore;
  m_fMatrixValid = true;
  // A natural width of 100 and a wanted one of 50 give the scale 0.5. With a natural size of 0 no
  // scale would help, and the division is avoided.
  if (natural != 0) setTransform(scale, size / natural);
}

void DisplayObject::setWidth(double width) {
  setSize(m_scaleX, &DisplayObject::width, width);
}

void DisplayObject::setHeight(double height) {
  setSize(m_scaleY, &DisplayObject::height, height);
}

void DisplayObject::setAlpha(double alpha) {
  // NaN fails the comparison and so becomes 0.
  alpha = alpha > 0 ? std::min(alpha, 1.) : 0;
  if (alpha == m_alpha) return;
  m_alpha = alpha;
  changedOutside();
}

void DisplayObject::setVisible(bool fVisible) {
  if (fVisible == m_fVisible) return;
  m_fVisible = fVisible;
  changedOutside();
}

void DisplayObject::setBlendMode(const BlendMode* blendMode) {
  m_blendMode = blendMode;
  // Unlike alpha, this counts as a change of the object's own picture, so its own version rises
  // too.
  changed();
}

Filter* DisplayObject::filter() const {
  // A disposed filter may still be referenced here, but it is treated as none.
  return m_extras && m_extras->filter && !m_extras->filter->fDisposed() ? m_extras->filter.get() : nullptr;
}

platform::PointerShape DisplayObject::pointerShape() const {
  return m_fUseHandCursor ? platform::PointerShape::Hand : platform::PointerShape::Arrow;
}

void DisplayObject::setFilter(Filter* filter) {
  // Clearing a filter that was never set doesn't allocate anything.
  if (filter || m_extras) extras().filter = filter;
  changed();
}

const std::string& DisplayObject::name() const {
  // Static, because a reference is returned, which must outlive the call.
  static const std::string none;
  return m_extras ? m_extras->name : none;
}

void DisplayObject::setName(std::string name) {
  extras().name = std::move(name);
}

DisplayObject* DisplayObject::topmost() {
  DisplayObject* object = this;
  while (object->m_parent) object = object->m_parent;
  return object;
}

Stage* DisplayObject::stage() const {
  return const_cast<DisplayObject*>(this)->topmost()->asStage();
}

void DisplayObject::removeFromParent(bool fDispose) {
  // The parent's reference may be the last one, and the object is still needed for `dispose()`
  // below.
  Ref<DisplayObject> alive = this;
  if (m_parent) m_parent->removeChild(this, fDispose);
  if (fDispose) dispose();
}

DisplayObject* DisplayObject::hitTest(Point point, bool fForTouch) {
  if (fDisposed() || (fForTouch && !(m_fVisible && m_fTouchable))) return nullptr;
  // The identity matrix gives the bounds in own coordinates, in which the point is given.
  return boundsThrough(Matrix()).contains(point) ? this : nullptr;
}

bool DisplayObject::fVisibleArea() const {
  return m_fVisible && m_alpha > 0 && m_scaleX != 0 && m_scaleY != 0;
}

// Adds the object's matrix, alpha and blend mode to the painter's state, draws with them, and puts
// the previous state back, also after a failure.
void DisplayObject::render(Painter& painter) {
  if (fDisposed() || !fVisibleArea()) return;
  const Painter::State before = painter.state();
  Painter::State state = before;
  state.matrix = matrix().then(before.matrix);
  state.alpha *= m_alpha;
  if (m_blendMode) state.blendMode = m_blendMode;
  // Nothing has been given to the painter yet, so there is nothing to restore.
  if (!state.matrix.fInvertible()) return;
  painter.setState(state);
  // Marks how far to unwind if drawing fails, hence taken just before it starts.
  const Painter::Place place = painter.place();
  try {
    if (Filter* filter = this->filter()) {
      filter->render(painter, *this);
    } else {
      draw(painter);
    }
  } catch (const std::exception& exception) {
    // Layers and masks that the object has left open are closed, so that the rest of the frame is drawn correctly.
    painter.returnTo(place);
    // Otherwise the object would fail again in the next frame.
    setVisible(false);
    logLine(LogLevel::Error, "DisplayObject",
            base::text("DisplayObject: hidden, because it can't be drawn: ", name(), " ", exception.what()));
  }
  painter.setState(before);
}

NumberField DisplayObject::number(std::string_view name) {
  struct Field {
    std::string_view name;
    double (DisplayObject::*get)() const;
    void (DisplayObject::*set)(double);
  };
  static constexpr Field kFields[] = {
      {"alpha", &DisplayObject::alpha, &DisplayObject::setAlpha},
      {"x", &DisplayObject::x, &DisplayObject::setX},
      {"y", &DisplayObject::y, &DisplayObject::setY},
      {"scaleX", &DisplayObject::scaleX, &DisplayObject::setScaleX},
      {"scaleY", &DisplayObject::scaleY, &DisplayObject::setScaleY},
      {"width", &DisplayObject::width, &DisplayObject::setWidth},
      {"height", &DisplayObject::height, &DisplayObject::setHeight},
      {"rotation", &DisplayObject::rotation, &DisplayObject::setRotation},
      {"pivotX", &DisplayObject::pivotX, &DisplayObject::setPivotX},
      {"pivotY", &DisplayObject::pivotY, &DisplayObject::setPivotY},
  };
  for (const Field& field : kFields) {
    // The member pointers call virtual getters and setters, so overrides in subclasses apply here
    // too.
    if (field.name == name) return {{this, field.get}, {this, field.set}};
  }
  return {};
}

DisplayObject::Watch DisplayObject::watch() const {
  if (!m_extras) return {};
  auto fHears = [this](Notice notice) { return m_extras->rgnotice[int(notice)].fHasListeners(); };
  // Frame listeners count as well, since `tellStage()` has to register their object with the stage
  // when it arrives.
  return {fHears(Notice::AddedToStage) || fHears(Notice::RemovedFromStage) || fEntersFrames(),
          fHears(Notice::DescendantAdded) || fHears(Notice::DescendantRemoved)};
}

void DisplayObject::updateWatch(Watch before) {
  Watch now = watch();
  s_cwatchingBelow += int(now.fBelow) - int(before.fBelow);
  // A second listener of the same kind changes nothing here, so an object counts once however many
  // it has.
  if (now.fStage == before.fStage) return;
  // An object that gets its first such listener on the stage counts as told: it won't hear of an
  // arrival that is past, but will hear when it leaves.
  m_fToldOfStage = now.fStage && stage();
  for (DisplayObject* object = this; object; object = object->m_parent) object->m_cwatching += now.fStage ? 1 : -1;
}

void DisplayObject::fire(Notice notice, DisplayObject* about) {
  if (m_extras) m_extras->rgnotice[int(notice)].fire(about);
}

void DisplayObject::tellStage(Stage* stage, bool fAdded) {
  // The flag is compared and set before listeners run. If one of them moves the object again, the
  // nested call sees what was already told, and nothing is reported twice.
  if (watch().fStage && m_fToldOfStage != fAdded) {
    m_fToldOfStage = fAdded;
    if (fAdded) stage->addEntering(this);
    fire(fAdded ? Notice::AddedToStage : Notice::RemovedFromStage);
  }
  // Spares the climb for each object of a subtree when no object has listeners for its
  // descendants.
  if (s_cwatchingBelow == 0) return;
  // The reference keeps the ancestor alive while its listeners run, as they may take the tree
  // apart.
  for (Ref<DisplayObject> ancestor = m_parent; ancestor; ancestor = ancestor->m_parent) {
    ancestor->fire(fAdded ? Notice::DescendantAdded : Notice::DescendantRemoved, this);
  }
}

void DisplayObject::onNotice(Notice notice, const NoticeListener& listener) {
  if (fDisposed()) return;
  Watch before = watch();
  extras().rgnotice[int(notice)].add(listener);
  updateWatch(before);
}

void DisplayObject::offNotice(Notice notice, const NoticeListener& listener) {
  if (!m_extras) return;
  Watch before = watch();
  m_extras->rgnotice[int(notice)].remove(listener);
  updateWatch(before);
}

void DisplayObject::onEnterFrame(const Callback<void(double)>& listener) {
  if (fDisposed()) return;
  Watch before = watch();
  extras().enterFrame.add(listener);
  updateWatch(before);
  // `tellStage()` won't come for an object that is there already, so it is registered at once.
  if (Stage* stage = this->stage()) stage->addEntering(this);
}

void DisplayObject::offEnterFrame(const Callback<void(double)>& listener) {
  if (!m_extras) return;
  Watch before = watch();
  m_extras->enterFrame.remove(listener);
  updateWatch(before);
}

bool DisplayObject::fEntersFrames() const {
  return m_extras && m_extras->enterFrame.fHasListeners();
}

void DisplayObject::enterFrame(double dsecond) {
  if (m_extras) m_extras->enterFrame.fire(dsecond);
}

void DisplayObject::onTouch(const Callback<void(TouchEvent&)>& listener) {
  if (!fDisposed()) extras().touch.add(listener);
}

void DisplayObject::offTouch(const Callback<void(TouchEvent&)>& listener) {
  if (m_extras) m_extras->touch.remove(listener);
}

void DisplayObject::touched(TouchEvent& event) {
  if (m_extras) m_extras->touch.fire(event);
}

void DisplayObject::onEvent(std::string_view name, const Callback<void(NamedEvent&)>& listener) {
  if (fDisposed()) return;
  for (auto& named : extras().rgnamed) {
    if (named.first == name) return named.second->add(listener);
  }
  // `extras()` in the loop above has allocated the data, even if the loop found nothing.
  m_extras->rgnamed.emplace_back(name, std::make_unique<Event<NamedEvent&>>());
  m_extras->rgnamed.back().second->add(listener);
}

void DisplayObject::dispatchEvent(std::string_view name, Object* data, bool fBubbles) {
  NamedEvent event{name, data, fBubbles, this};
  // The list of ancestors is copied first, since listeners may change it.
  std::vector<Ref<DisplayObject>> rgobject;
  for (DisplayObject* object = this; object; object = fBubbles ? object->m_parent : nullptr) {
    // Objects without named listeners are left out, which saves counting references for them.
    if (object->m_extras && !object->m_extras->rgnamed.empty()) rgobject.push_back(object);
  }
  for (const Ref<DisplayObject>& object : rgobject) {
    for (auto& named : object->m_extras->rgnamed) {
      if (named.first != name) continue;
      named.second->fire(event);
      // Not only a shortcut: a listener may have added a name and so moved the vector's elements,
      // after which the loop must not go on.
      break;
    }
  }
}

}  // namespace glaze
