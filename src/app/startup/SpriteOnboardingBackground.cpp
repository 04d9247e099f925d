/*
 * Covers its area with a plain colour at once, then loads a manifest and, when that is there, puts
 * the fitting picture over the colour.
 */
#include "app/startup/SpriteOnboardingBackground.h"

#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "platform/glaze/Shapes.h"
#include "services/game_context/Kenv.h"

namespace app {

SpriteOnboardingBackground::SpriteOnboardingBackground(Autocleaner* autocleanerParent, double width, double height)
    : SpriteView(autocleanerParent) {
  addChild(mkQuad(width, height, 0x2A1428));  // the picture's background colour, until it has loaded
  ManifestTexture::load(this,
                        Kenv::fBrannock() ? "games/brannock_football/shared/manifest" : "features/daily_coins/manifest",
                        {this, &SpriteOnboardingBackground::onManifest, width, height});
}

void SpriteOnboardingBackground::onManifest(double width, double height) {
  // The limit lies between the two shapes: 1280 by 720 gives 1.78 and takes the 16x9 picture, 1024
  // by 768 gives 1.33 and takes the 4x3 one.
  const char* txname = Kenv::fBrannock()      ? "games/brannock_football/shared/frame/waiting_for_players_image"
                       : width / height > 1.4 ? "features/daily_coins/bg_daily_coin_16x9"
                                              : "features/daily_coins/bg_daily_coin_4x3";
  Ref<ImageX> image = mkImage(txname, width, height);
  image->fadeInUponLoad(this, 250);
  // Index 1 is just above the colour and below children added in the meantime.
  addChildAt(image, 1);
}

}  // namespace app
