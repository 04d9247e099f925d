#pragma once

#include "app/model_view/SpriteView.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/sports/model/SportsCommon.h"

namespace glaze {
class ParticleSystem;
}
namespace display {
class ParticleHelper;
}

namespace gamekit {

// Writes a text in capitals, in the language of this moment: stUp(SportsCommon::st("common.pm")).
FString stUp(const FString& st);

Ref<StyleText> tinted(const Ref<StyleText>& style, uint32_t color);

// A label that is wrapped to `widthMost` into lines of about the same length, so that no word stands alone in the last
// one.
Ref<Label> mkLabelEven(SpriteXAbstract& sprite, const FString& st, const Ref<StyleText>& style, double widthMost);

// Makes a strip that is stretched in the middle. A width or height of -1 is the texture's own; a margin of -1 is a
// third of its width.
Ref<SpriteSlice> getSpriteSlice3(Txman* txman, const std::string& stTexture, double width = -1, double height = -1,
                                 double marginLeadingEdge = -1, double marginTrailingEdge = -1);

// Loads a particle effect, which the callback adds to a display object. It is dropped if the view that holds
// `particles` ends first. `particles.startParticle` plays it later, and `particles.disposeParticle` removes it.
void getParticleSystem(ParticleHelper& particles, const std::string& stParticle,
                       const Callback<void(glaze::ParticleSystem*)>& functionOnReady, bool fStartPlaying = true);

Celebration::Size sizeOfWin(double coins);

// Makes coins fly from the middle of an object to the player's counter. It doesn't change the balance.
void showPayout(Autocleaner* autocleaner, DisplayObject* dobCoinBeamStartFrom, int32_t tickAnimationDuration = 2000);

// A badge with a count on a button's corner. It is hidden at 0.
class SpriteNotificationIcon : public SpriteView {
 public:
  explicit SpriteNotificationIcon(Autocleaner* autocleanerParent);

  void setCNotifications(int32_t cNotifications);

 private:
  Ref<LabelString> m_label;
};

}  // namespace gamekit
