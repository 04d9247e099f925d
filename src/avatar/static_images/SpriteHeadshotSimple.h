#pragma once

#include "display/SpriteX.h"

namespace avatar {

// A player's stored picture on a plain background. A new picture replaces the old one when it has loaded. If there is
// none, a silhouette is shown.
class SpriteAvatarStatic : public SpriteX {
 public:
  SpriteAvatarStatic(Autocleaner* autocleaner, Txman* txman, double pctScale, uint32_t colorBackground,
                     double alphaBackground);

  // Shows another player, or a new version of the picture after an upload.
  virtual void setPlayer(std::string_view urlPlayer, int32_t versionImage) = 0;

 protected:
  void setImage(const std::string& urlImage, double width, double height);
  void onDispose() override;

 private:
  void onLoaded();
  void showSilhouette();
  void dropComing();
  void giveBack(glaze::Texture* texture);

  const double m_pctScale, m_alphaBackground;
  const uint32_t m_colorBackground;
  Ref<glaze::Image> m_image;
  Ref<DisplayObject> m_silhouette;
  Ref<glaze::Quad> m_quadBackground;
  Ref<glaze::Texture> m_textureComing;
  Ref<Cancellable> m_wait;
};

// A player's stored head picture, 106 by 140:
//
//   addChild(make<SpriteHeadshotSimple>(this, txman(), player->url(), player->versionImage()));
class SpriteHeadshotSimple : public SpriteAvatarStatic {
 public:
  SpriteHeadshotSimple(Autocleaner* autocleaner, Txman* txman, std::string_view urlPlayer, int32_t versionImage = 0,
                       uint32_t colorBackground = 0, double alphaBackground = 0);

  void setPlayer(std::string_view urlPlayer, int32_t versionImage) override;
};

// A player's head picture for larger sizes, from a file that is four times as large.
struct SpriteHeadshotLarge : SpriteAvatarStatic {
  SpriteHeadshotLarge(Autocleaner* autocleaner, Txman* txman, std::string_view urlPlayer, int32_t versionImage);

  void setPlayer(std::string_view urlPlayer, int32_t versionImage) override;
};

// Makes a headshot from the small or the large picture, whichever is sharp enough at this height, and scales it to
// that.
Ref<SpriteAvatarStatic> mkHeadshot(Autocleaner* autocleaner, Txman* txman, std::string_view urlPlayer,
                                   int32_t versionImage, double height);

}  // namespace avatar
