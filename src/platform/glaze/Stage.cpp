/*
 * Runs the frame cycle at the root of the display list: the stage's listeners first, then the
 * objects registered by `addEntering`, then the removal of disposed objects. Objects are
 * unregistered lazily, during the walk.
 */
#include "platform/glaze/Stage.h"

namespace glaze {

Stage::Stage(double stageWidth, double stageHeight, uint32_t rgbBackground)
    : m_stageWidth(stageWidth), m_stageHeight(stageHeight), m_rgbBackground(rgbBackground), m_touches(*this) {}

void Stage::onDispose() {
  m_touches.interrupt();
  Container::onDispose();
  m_rgentering.dispose();
  m_rgdisposed.clear();
  enterFrame.clear();
  resized.clear();
}

void Stage::setStageSize(double stageWidth, double stageHeight) {
  if (stageWidth == m_stageWidth && stageHeight == m_stageHeight) return;
  m_stageWidth = stageWidth;
  m_stageHeight = stageHeight;
  resized.fire();
}

void Stage::addEntering(DisplayObject* object) {
  if (object->fEntersFrames() && m_rgentering.indexOf(object) < 0) m_rgentering.push(object);
}

void Stage::advance(double dsecond) {
  // A listener may let go of the stage, which must last until the end of this method.
  Ref<Stage> alive = this;
  enterFrame.fire(dsecond);
  VectorIterateModify<Ref<DisplayObject>>::Iterator walk(m_rgentering);
  while (walk.fHasNext()) {
    Ref<DisplayObject> object = walk.nextValue();
    if (object->fEntersFrames() && object->stage() == this) {
      object->enterFrame(dsecond);
    } else {
      // It has left the stage or has no listeners for frames now; `addEntering` can register it
      // again.
      m_rgentering.removeAt(walk.ivalueCurrent());
    }
  }
  removeDisposed();
}

void Stage::removeDisposed() {
  while (!m_rgdisposed.empty()) {
    // Taken off the list before the removal, which may itself add to the list.
    Ref<DisplayObject> object = std::move(m_rgdisposed.back());
    m_rgdisposed.pop_back();
    object->removeFromParent();
  }
}

DisplayObject* Stage::hitTest(Point point, bool fForTouch) {
  DisplayObject* hit = Container::hitTest(point, fForTouch);
  return hit || !fForTouch ? hit : this;
}

}  // namespace glaze
