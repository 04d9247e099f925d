#pragma once

#include "core/broadcasting/Broadcast.h"
#include "display/SpriteX.h"

namespace platform {
class Picture;
}
namespace server {
class Kgender;
}
namespace services {
class Qloader;
}

namespace avatar {

// The address of one of the pictures in a player's folder: "body.png", "head.png", "head2.png".
std::string urlPlayerPicture(std::string_view urlPlayer, std::string_view stFile, int32_t versionImage);

// A player's stored picture from head to foot, scaled to fit a box and centred in it:
//
//   addChild(make<SpritePlayerBody>(this, txman(), player->url(), player->versionImage(), 400, 900,
//   player->kgender()));
//
// A negative width or height doesn't limit the picture, which is then centred on 0. With a gender, a silhouette is
// shown until the picture has loaded, and if there is none.
class SpritePlayerBody : public SpriteX, public BroadcastBase {
 public:
  SpritePlayerBody(Autocleaner* autocleaner, Txman* txman, std::string_view urlPlayer, int32_t versionImage,
                   double width, double height, const Kgender* kgenderSilhouette = nullptr,
                   bool fShowSilhouetteWhileLoading = true, int32_t dtickStartDelay = 0,
                   const Callback<void()>& functionOnLoaded = nullptr);

  // Set when loading has ended, even if the picture couldn't be loaded.
  PROPERTY(bool, fLoaded)

  // The size of the box, whatever the picture's is.
  double width() const override { return m_width * scaleX(); }
  double height() const override { return m_height * scaleY(); }
  Rect boundsThrough(const Matrix& matrix) const override;
  NumberField number(std::string_view name) override { return SpriteX::number(name); }

 protected:
  void onDispose() override;

 private:
  void onPicture(const platform::Picture& picture);
  void showSilhouette();
  void show(glaze::Texture* texture, double alpha);
  void clear();

  const double m_width, m_height;
  const Kgender* const m_kgenderSilhouette;
  Callback<void()> m_functionOnLoaded;
  Ref<Qloader> m_qloader;
  Ref<glaze::Texture> m_textureSilhouette;
};

}  // namespace avatar
