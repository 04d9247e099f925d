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

// In capitals, and in the language of this moment: stUp(SportsCommon::st("common.pm")).
FString stUp(const FString& st);

Ref<StyleText> tinted(const Ref<StyleText>& style, uint32_t color);

// Wrapped into as many lines as the width asks for, but of about the same length, so that no word stands alone in the
// last.
Ref<Label> mkLabelEven(SpriteXAbstract& sprite, const FString& st, const Ref<StyleText>& style, double widthMost);

// A length of -1 is the texture's own, a margin of -1 a third of its width.
Ref<SpriteSlice> getSpriteSlice3(Txman* txman, const std::string& stTexture, double width = -1, double height = -1,
                                 double marginLeadingEdge = -1, double marginTrailingEdge = -1);

// Loads an effect of the view that holds `particles`, unless that ends first. The receiver adds it where it wants it.
// `particles.startParticle` plays it later, and `particles.disposeParticle` removes it.
void getParticleSystem(ParticleHelper& particles, const std::string& stParticle,
                       const Callback<void(glaze::ParticleSystem*)>& functionOnReady, bool fStartPlaying = true);

Celebration::Size sizeOfWin(double coins);

// Coins fly from the middle of an object to the counter. It books none of them.
void showPayout(Autocleaner* autocleaner, DisplayObject* dobCoinBeamStartFrom, int32_t tickAnimationDuration = 2000);

// A count on a button's corner. It is hidden at 0.
class SpriteNotificationIcon : public SpriteView {
 public:
  explicit SpriteNotificationIcon(Autocleaner* autocleanerParent);

  void setCNotifications(int32_t cNotifications);

 private:
  Ref<LabelString> m_label;
};

}  // namespace gamekit
