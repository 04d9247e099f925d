/*
 * Shows one picture, scaled to fit the area, either at once from memory or later from a file that
 * is still to be loaded. Both ways end in show(), which makes a GPU texture that this view keeps
 * and disposes of itself. An empty picture or url leaves the area empty.
 */
#include "features/profile/shared/ViewPicture.h"

#include "display/layout/HelperDob.h"
#include "platform/glaze/Shapes.h"
#include "services/loading/Kloadfail.h"
#include "services/loading/Qloadmgr.h"

namespace profile {

ViewPicture::ViewPicture(Autocleaner* owner, double width, double height, const platform::Picture& picture)
    : ViewArea(owner, width, height) {
  setTouchable(false);
  show(picture);
}

ViewPicture::ViewPicture(Autocleaner* owner, double width, double height, const std::string& url)
    : ViewArea(owner, width, height) {
  setTouchable(false);
  if (!url.empty()) m_load = Qloadmgr::addFile(url, {this, &ViewPicture::onLoaded}, {.kloadfail = Kloadfail::Silent});
}

void ViewPicture::onDispose() {
  // The load is given up before the rest is torn down, so that onLoaded() doesn't draw into a
  // disposed view.
  cancelAndClear(m_load);
  ViewArea::onDispose();
  if (m_texture) m_texture->dispose();
}

void ViewPicture::show(const platform::Picture& picture) {
  if (picture.fEmpty()) return;
  m_texture = glaze::GpuTexture::fromPicture(picture);
  auto image = make<glaze::Image>(m_texture);
  HelperDob::scaleToFit(image, width(), height());
  HelperDob::addFitted(this, image, {0, 0, width(), height()});
}

void ViewPicture::onLoaded(const platform::Picture& picture) {
  // The load is over, so onDispose() has nothing left to cancel.
  m_load = nullptr;
  show(picture);
  fadeIn(this, 150);
}

}  // namespace profile
