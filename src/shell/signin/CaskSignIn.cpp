/*
 * Shows the screens for a player who isn't signed in, and reports his id and session token when he
 * is. The view first loads two texture manifests, then adds the frame picture and a transparent
 * ViewSignInUI, which fades in when its textures are there. That screen's completion callback
 * leads back to callSignInComplete, which reads the stored sign-in and uses up the waiting
 * callback.
 */
#include "shell/signin/CaskSignIn.h"

#include <algorithm>

#include "app/component_factory/Cask.h"
#include "app/model_view/SpriteView.h"
#include "display/layout/Layr.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "platform/device/Heap.h"
#include "services/font_loading/Kfont.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/session/HelperLoginData.h"
#include "services/tweening/Tweener.h"
#include "shell/login/Ktrackloginstep.h"
#include "shell/signin/ViewSignInUI.h"

namespace shell {

namespace caskSignIn_cpp {

// The first match wins. fGoToGenderOnly doesn't depend on the variant, so it can be set together
// with fSignUpWithName; such an entry counts as NoPlay.
Ktrackfunnel funnelOf(const SignInEntry& entry) {
  if (entry.fGoToChooseCharacter || entry.fGoToGenderOnly) return Ktrackfunnel::NoPlay;
  if (entry.fSignUpWithGender) return Ktrackfunnel::NoAvatar;
  if (entry.fSignUpWithName) return Ktrackfunnel::NoEmail;
  return entry.fSignUpFull ? Ktrackfunnel::AllInfo : Ktrackfunnel::Default;
}

// The backdrop, and in front of it the sign-in screen.
class ViewSignIn : public SpriteView {
 public:
  ViewSignIn(CaskSignIn* cask, double width, double height)
      : SpriteView(nullptr), m_cask(cask), m_width(width), m_height(height) {
    Ktrackloginstep::SignInLoaded.track(funnelOf(m_entry));
    if (!Kenv::fBrannock()) addChild(mkQuad(width, height, 0x00104E));
    ManifestTexture::loadBatch(this, {"login/manifest", "flags/manifest"}, {this, &ViewSignIn::onManifests});
  }

 private:
  void onManifests() {
    m_fManifests = true;
    if (Plat::fMobile()) {
      txman()->useAtlas("login/sign_in/sign_in");
      txman()->useAtlas("flags/flags");
    }
    // The picture is scaled to cover the stage, whatever its shape. Before its sides are cut off, where the hosts
    // stand, it is squeezed a little.
    constexpr double kSqueeze = 0.92;
    Ref<ImageX> frame = mkImage(txnameFrame());
    // For a stage of 1600 x 1200 and a picture of 2000 x 1000, fill is 0.8 and scale 1.2. The
    // horizontal scale becomes max(0.8, 1.104), so the picture is 2208 wide. Taking the maximum
    // with fill keeps the squeeze from leaving gaps at the sides.
    double fill = m_width / frame->width(), scale = std::max(fill, m_height / frame->height());
    frame->setScale(scale);
    frame->setScaleX(std::max(fill, scale * kSqueeze));
    Layr::centerX(m_width / 2, frame, this);
    frame->fadeInUponLoad(this, 1000);
    // Cuts off what the scaled picture has beyond the stage, 304 on either side in the example
    // above.
    setClipRect(Rect{0, 0, m_width, m_height});

    auto screen = make<ViewSignInUI>(this, m_entry, m_width, m_height,
                                     ViewSignInUI::Complete{m_cask.get(), &CaskSignIn::callSignInComplete});
    screen->setAlpha(0);
    addChild(screen);
    screen->waitForAllTextureAssetsToLoad({this, &ViewSignIn::fadeIn});
  }
  void fadeIn(SpriteXAbstract* screen) {
    mkTweener(screen, 500, &EasingSine::easeIn)->tweenTo("alpha", 1)->setComplete(&platform::spareHeap)->start();
  }

  // Brannock goes before the alt variable, which is read on the web only. With alt=2 and a width
  // of 2880 the name ends in "variant2_tablet"; "_web" needs a greater width.
  std::string txnameFrame() const {
    std::string stAlt = Kruntime::fWeb() ? URLs::urlBrowserVars("alt") : "";
    std::string stFrame = Kenv::fBrannock() || m_entry.fDeepLinkBrannock ? "brannock"
                          : stAlt == "1" || stAlt == "2" || stAlt == "3" ? "variant" + stAlt
                                                                         : "default";
    return text("login/sign_in/frames/", stFrame, m_width > 2880 ? "_web" : "_tablet");
  }

  void onDispose() override {
    SpriteView::onDispose();
    if (!m_fManifests) return;
    ManifestTexture::unload("login/manifest");
    ManifestTexture::unload("flags/manifest");
  }

  // Held for as long as the view lives, since the callback given to the sign-in screen calls it.
  const Ref<CaskSignIn> m_cask;
  const double m_width, m_height;
  const SignInEntry m_entry;
  // Set when both manifests have loaded; onDispose unloads them only in that case.
  bool m_fManifests = false;
};

}  // namespace caskSignIn_cpp

Ref<Cancellable> CaskSignIn::buildGlazeSprite(double width, double height,
                                              const ComponentView::Built& functionCallback) {
  Kfont::ensureMultipleRegister({Kfont::CurseCasual, Kfont::AllerRegular, Kfont::AllerBold}, nullptr);
  return buildViewWithAssets(nullptr, {},
                             {this,
                              [](CaskSignIn* cask, double width, double height) -> Ref<SpriteXAbstract> {
                                return make<caskSignIn_cpp::ViewSignIn>(cask, width, height);
                              },
                              width, height},
                             functionCallback);
}

void CaskSignIn::callSignInComplete() {
  // The sign-in must have been stored before this is called, since the values come from there and
  // not from the caller.
  HelperLoginData::SignIn signIn = HelperLoginData::signInLatest();
  // The member is emptied before the callback runs, so a call made from within the callback
  // doesn't find it again.
  std::exchange(functionSignInComplete, nullptr)(signIn.userid, signIn.sessionToken);
}

}  // namespace shell
