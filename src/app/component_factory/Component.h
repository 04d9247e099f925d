#pragma once

#include <cstdint>
#include <string>

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"

namespace display {
class SpriteXAbstract;
}
namespace server {
class Player;
class Tourney;
struct SretvalSpinPrizeWheel;
}  // namespace server

namespace app {

class DefGame;
class Gamecat;
class KtabProfile;
class Mav;

// The entry object of a feature, such as a dialog, a place or a shell. Whoever opens the feature gets it from
// `Kcomponent`. By one of the contracts below it builds the feature's Mav, and a view for that Mav. It is disposed when
// the feature closes. Entry classes are named `Cask…`; most are one line (`CaskFor`).
class Component : public virtual Object {
 public:
  // Returns this component as one of the contracts below. Throws when it doesn't keep that contract.
  template <class Contract>
  Contract* as() {
    auto* contract = dynamic_cast<Contract*>(this);
    if (!contract) refuseContract();
    return contract;
  }

 private:
  [[noreturn]] void refuseContract() const;
};

class ComponentMav : public virtual Component {
 public:
  virtual Ref<Mav> buildMav(Autocleaner* autocleanerParent) = 0;
};

class ComponentView : public virtual Component {
 public:
  // Receives the view, a `Dialog` or a `SpriteView`; the caller knows which. It is null when there turns out to be
  // nothing to show.
  using Built = Callback<void(SpriteXAbstract* view)>;
  // Builds the view of a Mav that this component has built, in the area that is offered; -1 leaves the size to the
  // view. Calls back once, when the view's textures are there. After a cancel it doesn't, and a view that was made is
  // disposed.
  virtual Ref<Cancellable> buildView(Autocleaner* autocleanerParent, Mav* mav, double width, double height,
                                     const Built& functionCallback) = 0;
};

// A screen that stands alone, without a Mav that its caller knows of.
class ComponentSprite : public virtual Component {
 public:
  virtual Ref<Cancellable> buildGlazeSprite(double width, double height,
                                            const ComponentView::Built& functionCallback) = 0;
};

class ComponentSignIn : public ComponentSprite {
 public:
  // Called once, when the player has signed in.
  Callback<void(int32_t userid, const std::string& sessionid)> functionSignInComplete;
};

// The contracts from here on are for features whose Mav needs to be told more than its owner.

class ComponentMavWithPlayer : public virtual Component {
 public:
  virtual Ref<Mav> buildMavWithPlayer(Autocleaner* autocleanerParent, Player* player) = 0;
};

class ComponentMavProfile : public virtual Component {
 public:
  virtual Ref<Mav> buildMavProfile(Autocleaner* autocleanerParent, Player* player, const KtabProfile* ktab) = 0;
};

class ComponentMavPaymentCenter : public virtual Component {
 public:
  virtual Ref<Mav> buildMavPaymentCenter(Autocleaner* autocleanerParent, Player* player, bool fShowGemsTab) = 0;
};

class ComponentMavWithTourney : public virtual Component {
 public:
  virtual Ref<Mav> buildMavWithTourney(Autocleaner* autocleanerParent, Tourney* tourney) = 0;
};

class ComponentMavGamesMenu : public virtual Component {
 public:
  // Opens the games menu on a category, with the game selected if one is given.
  virtual Ref<Mav> buildMavGamesMenu(Autocleaner* autocleanerParent, const Gamecat* gamecat,
                                     const DefGame* defGame) = 0;
};

class ComponentMavTestRunner : public virtual Component {
 public:
  virtual Ref<Mav> buildMav(Autocleaner* autocleanerParent, Mav* mavShell) = 0;
};

// The contracts from here on are for screens that may be shown between the sign-in and the shell.

class ComponentMavDailyCoins : public virtual Component {
 public:
  // The Mav calls back once, when it is closed.
  virtual Ref<Mav> buildMavDailyCoins(Autocleaner* autocleanerParent, const SretvalSpinPrizeWheel& sretval,
                                      const Callback<void()>& functionOnClose) = 0;
};

class ComponentOnboard : public virtual Component {
 public:
  // The Mav calls `functionShouldShow` once, perhaps while it is being made, with whether it has anything to show. It
  // calls `functionOnboardComplete` when the player has closed it.
  virtual Ref<Mav> buildOnboardingMav(Autocleaner* autocleanerParent, const Callback<void(bool)>& functionShouldShow,
                                      const Callback<void()>& functionOnboardComplete) = 0;
};

class ComponentOnboardUpsell : public virtual Component {
 public:
  // Like the function above. When the player chooses to upgrade, `showPaymentCenterAsOnboardingTask` is called before
  // the completion.
  virtual Ref<Mav> buildOnboardingMav(Autocleaner* autocleanerParent, const Callback<void(bool)>& functionShouldShow,
                                      const Callback<void()>& functionOnboardComplete,
                                      const Callback<void()>& showPaymentCenterAsOnboardingTask) = 0;
};

}  // namespace app
