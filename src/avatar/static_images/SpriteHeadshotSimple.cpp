/*
 * Shows a player's head picture from a PNG texture and looks after the textures' lifetimes. A
 * subclass's setPlayer picks the file and its size for setImage, which starts the load and waits
 * for onLoaded. The first texture goes straight into m_image; a later one is kept in
 * m_textureComing until it has loaded. Textures that are replaced, dropped or left at disposal go
 * back to the Txman through giveBack.
 */
#include "avatar/static_images/SpriteHeadshotSimple.h"

#include "avatar/static_images/SpritePlayerBody.h"
#include "display/layout/HelperDob.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Shapes.h"
#include "services/loading/Kloadfail.h"

namespace avatar {

SpriteAvatarStatic::SpriteAvatarStatic(Autocleaner* autocleaner, Txman* txman, double pctScale,
                                       uint32_t colorBackground, double alphaBackground)
    : SpriteX(autocleaner, txman),
      m_pctScale(pctScale),
      m_alphaBackground(alphaBackground),
      m_colorBackground(colorBackground) {}

void SpriteAvatarStatic::onDispose() {
  dropComing();
  if (m_image) giveBack(m_image->texture());
  SpriteX::onDispose();
}

void SpriteAvatarStatic::setImage(const std::string& urlImage, double width, double height) {
  glaze::Texture* texture = txman()->createFromPng(urlImage, width, height, Kloadfail::Silent);
  if (m_image) {
    // A picture still on its way is given up: in a quick change from A to B to C, B is destroyed
    // and A stays until C has loaded.
    dropComing();
    m_textureComing = texture;
  } else {
    addChild(m_image = make<glaze::Image>(texture));
    m_image->setScale(m_pctScale);
  }
  m_wait = Txman::waitForTextureToLoad(autocleaner(), texture, {this, &SpriteAvatarStatic::onLoaded});
  removeChild(m_quadBackground, true);
  if (m_alphaBackground > 0)
    addChildAt(m_quadBackground = mkQuad(m_image->width(), m_image->height(), m_colorBackground, m_alphaBackground), 0);
}

void SpriteAvatarStatic::onLoaded() {
  // Null after the first load, whose texture is already in the image. Emptying the field keeps
  // dropComing from destroying a texture that is now in use.
  if (Ref<glaze::Texture> texture = std::exchange(m_textureComing, nullptr)) {
    giveBack(m_image->texture());
    m_image->setTexture(texture);
  }
  takeAway(m_silhouette);
  if (dynamic_cast<TextureMasterConcrete&>(*m_image->texture()->root()).fMissing()) showSilhouette();
}

// The silhouette is the upper part of a picture that shows the whole figure.
void SpriteAvatarStatic::showSilhouette() {
  Ref<ImageX> image = mkImage("shared/silhouettes/male");
  // Keeps the silhouette's proportions. For a silhouette of 50 by 100 and a head of 106 by 140,
  // share is about 0.66, so the part is 25 by 33 pixels, which has the shape of the head.
  double share = image->width() / image->height() * m_image->height() / m_image->width();
  image->setTexturePart({0.25, 0, 0.5, 0.5 * share});
  image->setWidth(m_image->width());
  image->setHeight(m_image->height());
  addChild(m_silhouette = image);
}

void SpriteAvatarStatic::dropComing() {
  if (m_wait) m_wait->cancel();
  giveBack(m_textureComing);
  m_textureComing = nullptr;
}

void SpriteAvatarStatic::giveBack(glaze::Texture* texture) {
  if (texture && !texture->fDisposed()) txman()->destroy(texture);
}

SpriteHeadshotSimple::SpriteHeadshotSimple(Autocleaner* autocleaner, Txman* txman, std::string_view urlPlayer,
                                           int32_t versionImage, uint32_t colorBackground, double alphaBackground)
    : SpriteAvatarStatic(autocleaner, txman, 2, colorBackground, alphaBackground) {
  setPlayer(urlPlayer, versionImage);
}

void SpriteHeadshotSimple::setPlayer(std::string_view urlPlayer, int32_t versionImage) {
  setImage(urlPlayerPicture(urlPlayer, "head.png", versionImage), 53, 70);
}

SpriteHeadshotLarge::SpriteHeadshotLarge(Autocleaner* autocleaner, Txman* txman, std::string_view urlPlayer,
                                         int32_t versionImage)
    : SpriteAvatarStatic(autocleaner, txman, 0.5, 0, 0) {
  setPlayer(urlPlayer, versionImage);
}

void SpriteHeadshotLarge::setPlayer(std::string_view urlPlayer, int32_t versionImage) {
  // At a scale of 0.5 this gives 106 by 140, the same as 53 by 70 at 2, so both classes take equal
  // room.
  setImage(urlPlayerPicture(urlPlayer, "head2.png", versionImage), 212, 280);
}

Ref<SpriteAvatarStatic> mkHeadshot(Autocleaner* autocleaner, Txman* txman, std::string_view urlPlayer,
                                   int32_t versionImage, double height) {
  Ref<SpriteAvatarStatic> head;
  // The small picture is 70 pixels high, and looks good up to one and a half times that size.
  if (height * HelperDob::computeNativeScale(nullptr) > 105) {
    // At a native scale of 2, a height of 60 makes 120 and comes here, while 50 makes 100 and gets
    // the small picture.
    head = make<SpriteHeadshotLarge>(autocleaner, txman, urlPlayer, versionImage);
  } else {
    head = make<SpriteHeadshotSimple>(autocleaner, txman, urlPlayer, versionImage);
  }
  HelperDob::scaleToFit(head, -1, height);
  return head;
}

}  // namespace avatar
