/*
 * Builds, keeps and drops the picture of one list entry. ensureDob() makes it through createDob(),
 * and clearImage() gives it up through destroyDob(). refreshImage() only fires a trigger, on which
 * Lazyscroll drops the picture and lays the list out again.
 */
#include "display/lazy_list/LazyimgDob.h"

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "platform/glaze/Container.h"
#include "platform/glaze/Touch.h"

namespace display {

LazyimgDob::LazyimgDob(const Value& key, double width, double height, double duSpacing)
    : m_width(width), m_height(height), m_key(key), m_duSpacing(duSpacing) {}

void LazyimgDob::onDispose() {
  BroadcastBase::onDispose();
  triggers().dispose();
  clearImage();
}

void LazyimgDob::fSelected(bool fSelected) {
  if (fSelected == m_fSelected) return;
  m_fSelected = fSelected;
  if (m_fVisible) refreshImage();
}

void LazyimgDob::fVisible_(bool fVisible) {
  if (fVisible == m_fVisible) return;
  m_fVisible = fVisible;
  onVisibleChanged();
}

glaze::DisplayObject* LazyimgDob::ensureDob(bool fAutosizeLazyimg) {
  if (m_dob) return m_dob;
  Guard::run(this, "Exception making an entry of a list: ", [&] {
    m_dob = createDob();
    if (!m_dob) throw Error("Nothing was made");
  });
  // The empty container keeps the result from being null, and stops createDob() from being tried
  // again until the picture is cleared.
  if (!m_dob) m_dob = make<glaze::Container>();
  m_dob->onTouch({this, &LazyimgDob::onTouch});
  if (fAutosizeLazyimg) {
    width(m_dob->width());
    height(m_dob->height());
  }
  return m_dob;
}

void LazyimgDob::clearImage() {
  if (!m_dob) return;
  m_dob->offTouch({this, &LazyimgDob::onTouch});
  // destroyDob() works on m_dob, so the pointer is reset only after it.
  destroyDob();
  m_dob = nullptr;
}

void LazyimgDob::refreshImage() {
  if (m_dob) triggers().fire(trig_refreshImage);
}

void LazyimgDob::onTouch(glaze::TouchEvent& event) {
  if (event.getTouch(m_dob, glaze::TouchPhase::Ended)) triggers().fire(trig_click);
}

}  // namespace display
