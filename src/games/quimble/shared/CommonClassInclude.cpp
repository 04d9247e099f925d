/*
 * Gives the container the classes behind the names in its XML maps. MainBase::start() calls it on
 * a new container before the maps are added and run, because a map can only name what has been
 * defined. A further class in a map needs its line here, or in the game's own list of custom
 * classes.
 */
#include "games/quimble/framework/AnimationFactory.h"
#include "games/quimble/framework/Environment.h"
#include "games/quimble/shared/AudioManager.h"
#include "games/quimble/shared/ObjectMaps.h"
#include "games/quimble/shared/SharedControllers.h"

namespace quimble {

void CommonClassInclude(IOCManager& container) {
  container.define<Environment>("Environment");
  // The same class serves two names, as the maps use both.
  container.define<UIFactory>("UIFactory");
  container.define<UIFactory>("GlazeUIFactory");
  container.define<QuimbleGlazeUILayerManager>("QuimbleGlazeUILayerManager");
  container.define<LayerManagerController>("LayerManagerController");
  container.define<GlazeAnimationFactory>("GlazeAnimationFactory");
  container.define<SoundManager>("SoundManager");
  container.define<AssetsManager>("AssetsManager");
  container.define<AudioManager>("AudioManager");
  container.define<MessageManager>("MessageManager");
  container.define<PopupManager>("PopupManager");
  container.define<TutorialManager>("TutorialManager");
  container.define<HelpController>("HelpController");
  container.define<LoadingController>("LoadingController");

  // Classes that the maps name, but nothing requests: `Resource` serves every kind of file, and the casino shows the
  // player's coins and profile.
  for (const char* name :
       {"GlazeUIScroller", "GlazeUIList", "XMLResource", "ImageResource", "SoundBundleResource", "FontSetResource",
        "BasePopupController", "TopBarController", "TopCoinsController", "TopGemsController", "TopOptionsController",
        "PowerUpPackController", "ProfileController", "StatisticsController", "AchievementProfileController",
        "PowerUpProfileController", "AchievementRowViewImpl"}) {
    // A plain Controller is enough for these, since the names only have to be known to the
    // container.
    container.define<Controller>(name);
  }
}

}  // namespace quimble
