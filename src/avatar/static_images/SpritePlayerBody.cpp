/*
 * Shows one child at a time in a box: a faint silhouette or the player's body picture. The
 * constructor starts the download, and onPicture ends it, either swapping the children through
 * clear and show or falling back to showSilhouette. Disposal cancels a download that is still
 * running.
 */
#include "avatar/static_images/SpritePlayerBody.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "display/layout/HelperDob.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Gpu.h"
#include "platform/glaze/Shapes.h"
#include "platform/picture/Picture.h"
#include "server/server_objects/player_interface/Kgender.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"

namespace avatar {

// A version of 0 or less adds no query. A new version makes a new address, so a copy cached under
// the old one isn't used.
std::string urlPlayerPicture(std::string_view urlPlayer, std::string_view stFile, int32_t versionImage) {
  return text(URLs::urlCdnDynamicPersonal(), urlPlayer, "/", stFile,
              versionImage > 0 ? text("?version=", versionImage) : "");
}

SpritePlayerBody::SpritePlayerBody(Autocleaner* autocleaner, Txman* txman, std::string_view urlPlayer,
                                   int32_t versionImage, double width, double height, const Kgender* kgenderSilhouette,
                                   bool fShowSilhouetteWhileLoading, int32_t dtickStartDelay,
                                   const Callback<void()>& functionOnLoaded)
    : SpriteX(autocleaner, txman),
      m_width(width),
      m_height(height),
      m_kgenderSilhouette(kgenderSilhouette),
      m_functionOnLoaded(functionOnLoaded) {
  Assert::check(kgenderSilhouette != Kgender::Either,
                "kgenderSilhouette is now specified and must be Kgender.Male or Kgender.Female");
  if (fShowSilhouetteWhileLoading) showSilhouette();
  m_qloader =
      Qloadmgr::addFile(urlPlayerPicture(urlPlayer, "body.png", versionImage), {this, &SpritePlayerBody::onPicture},
                        {.kloadfail = Kloadfail::Silent, .dtickStartDelay = dtickStartDelay});
}

void SpritePlayerBody::onDispose() {
  if (m_qloader) m_qloader->cancel();
  clear();
  SpriteX::onDispose();
  BroadcastBase::onDispose();
}

Rect SpritePlayerBody::boundsThrough(const Matrix& matrix) const {
  // With both sides limited the box counts, not the children, so the bounds stay the same when the
  // picture replaces the silhouette.
  return m_width > 0 && m_height > 0 ? matrix.apply(Rect{0, 0, m_width, m_height}) : SpriteX::boundsThrough(matrix);
}

void SpritePlayerBody::onPicture(const platform::Picture& picture) {
  m_qloader = nullptr;
  glaze::Gpu* gpu = glaze::Gpu::current();
  // An empty picture, a missing or invalid GPU, or a side longer than the largest texture is
  // treated as no picture.
  if (!picture.fEmpty() && gpu && gpu->fValid() &&
      std::max(picture.width(), picture.height()) <= gpu->largestTexture()) {
    clear();
    show(glaze::GpuTexture::fromPicture(picture).get(), 1);
  } else if (!cchild()) {
    // Skipped if the silhouette is already up from the constructor, as a second one would lie on
    // top of it.
    showSilhouette();
  }
  m_functionOnLoaded();
  fLoaded_(true);
}

void SpritePlayerBody::showSilhouette() {
  if (!m_kgenderSilhouette) return;
  m_textureSilhouette =
      mkTexture(m_kgenderSilhouette == Kgender::Male ? "shared/silhouettes/male" : "shared/silhouettes/female");
  show(m_textureSilhouette, 0.6);
}

void SpritePlayerBody::show(glaze::Texture* texture, double alpha) {
  auto image = make<glaze::Image>(texture);
  image->setAlpha(alpha);
  HelperDob::scaleToFit(image, m_width, m_height);
  // int cuts towards zero, so an unlimited side given as -1 is centred on 0, and a box of 401 on
  // 200.
  image->setPosition(int(m_width / 2) - image->width() / 2, int(m_height / 2) - image->height() / 2);
  addChild(image);
}

void SpritePlayerBody::clear() {
  // The children go first, so that no image here still uses the texture when it is destroyed.
  removeChildren(true);
  if (m_textureSilhouette && !m_textureSilhouette->fDisposed()) txman()->destroy(m_textureSilhouette);
  m_textureSilhouette = nullptr;
}

}  // namespace avatar
