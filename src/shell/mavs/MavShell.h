#pragma once

#include <vector>

#include "app/shell_communication/Linkshell.h"
#include "app/shopping/items/MavBuyItem.h"
#include "app/shopping/quickshop/MavQuickshop.h"
#include "app/shopping/wishlist/MavWishlist.h"
#include "shell/camera/MavCamera.h"
#include "shell/ground/MavComponentMav.h"
#include "shell/mavs/MavCheatCoinsAndGems.h"
#include "shell/mavs/MavNotice.h"
#include "shell/social/mavs/MavBlockOrReportUser.h"
#include "shell/social/mavs/MavMiniprofile.h"

namespace app {
class DefPlace;
}

namespace shell {

class MavFriending;
class MavGrouping;
class MavMenuCoins;
class MavMenuGems;
class MavMenuMain;
class MavMenuProfile;
class MavQuestsFinished;
class MavRoommgr;
class MavSocial;

// The model of the frame around everything that the player sees after signing in. It implements `Linkshell`. It owns
// the room manager, the menus, a holder for each dialog that is a component, and the pop-ups that it keeps itself.
//
// A new dialog component is marked as Dialog in KcomponentRows.inc; the view shows every registered one. A new pop-up
// is a property, opened and closed with `replaceMav`, and a line in `ViewShellUI::init`.
class MavShell : public Mav, public Linkshell {
 public:
  static constexpr int32_t countProfileMenuDisplaysMax = 5;

  MavRoommgr* mavRoommgr() const { return m_mavRoommgr; }
  MavMenuMain* mavMenuMain() const { return m_mavMenuMain; }
  MavMenuProfile* mavMenuProfile() const { return m_mavMenuProfile; }
  MavMenuCoins* mavMenuCoins() const { return m_mavMenuCoins; }
  MavMenuGems* mavMenuGems() const { return m_mavMenuGems; }
  MavSocial* mavSocial() const { return m_mavSocial; }
  MavFriending* mavFriending() const { return m_mavFriending; }
  MavGrouping* mavGrouping() const { return m_mavGrouping; }
  MavQuestsFinished* mavQuestsFinished() const { return m_mavQuestsFinished; }

  const std::vector<Ref<MavComponentMav>>& rgmavComponent() const { return m_rgmavComponent; }
  // Throws for a row that isn't registered.
  MavComponentMav* getMavComponent(const Kcomponent* kcomponent) const;
  // Whether the component's dialog fills the screen, and hides the shell and the room.
  static bool fFullscreen(const Kcomponent* kcomponent);
  void open(const Kcomponent* kcomponent);
  // Closes a component's dialog. Players and commands close it by this function only, so whatever must follow a closing
  // belongs here.
  virtual void close(const Kcomponent* kcomponent);

  // How often the profile menu was shown on this device, up to the number after which it doesn't matter.
  ACCESSOR(int32_t, countProfileMenuDisplays)
  // Set once, by the root view.
  using TakePhoto = Callback<void(double x, double y, double pctScale, const Callback<void()>& functionComplete)>;
  void functionTakePhotoOfRoom(const TakePhoto& function);

  // Pop-ups. Each is null while it is closed.
  PROPERTY(Ref<MavCamera>, mavCamera)
  PROPERTY(Ref<MavNotice>, mavNotice)
  PROPERTY(Ref<MavCheatCoinsAndGems>, mavCheatCoinsAndGems)

  COMMAND(command_openCamera, override)
  COMMAND(command_openCheatCoinsAndGems, override)
  COMMAND(command_closeCheatCoinsAndGems)
  void showNoticeCoins(const FString& stTitle = {}, const FString& stMessage = {}) override;
  void showNoticeGems(const FString& stTitle = {}, const FString& stMessage = {}) override;
  void showNoticeMember(const FString& stTitle = {}, const FString& stMessage = {}) override;
  void showNoticeLevel(const FString& stTitle = {}, const FString& stMessage = {}) override;
  COMMAND(command_showNoticeCoinsDefault)
  COMMAND(command_showNoticeGemsDefault)
  COMMAND(command_showNoticeMemberDefault)
  COMMAND(command_showNoticeLevel)

  // Other players.
  PROPERTY(Ref<MavMiniprofile>, mavMiniprofile)
  PROPERTY(Ref<MavBlockOrReportUser>, mavBlockOrReportUser)
  PROPERTY(Ref<MavSendUserReport>, mavSendUserReport)
  // Opens a player's card. If it is open already, it stays where it is.
  void openMiniprofile(Player* player, double x = -1, double y = -1, glaze::Container* dobcParent = nullptr) override;
  void openFriendRequest(Player* player) override;
  void openBlockOrReportUser(Player* player) override;
  void openReportUser(Player* player) override;
  MvectorOf<Gameplayer>* openSidebarGameplayers(const FString& stTitle) override;

  // Purchases and quick shops that are shown, the oldest first. Their owners are those who asked for them.
  MvectorOf_RO<MavBuyItem>* rgmavBuyItem() const { return m_rgmavBuyItem; }
  MvectorOf_RO<MavQuickshop>* rgmavQuickshop() const { return m_rgmavQuickshop; }
  Ref<MavBuyItem> buyItem(Autocleaner* owner, const OptionsBuyItem& options) override;
  Ref<MavQuickshop> openQuickshop(Autocleaner* owner, const OptionsQuickshop& options) override;
  PROPERTY(Ref<MavWishlist>, mavWishlist)
  void openWishlist(Player* player) override;
  COMMAND(command_openWishlistForMe)
  COMMAND(command_closeWishlist)

  // Dialogs that are components.
  COMMAND(command_openProfile, override)
  COMMAND(command_closeProfile, override)
  void openProfileTab(Player* player, const KtabProfile* ktab) override;
  COMMAND(command_openOutfitStore, override)
  void openOutfitStoreForGift(Player* player) override;
  void openGiftStore(Player* player) override;
  void openAvatarTest(Player* player) override;
  COMMAND(command_openPaymentCenterForGems, override)
  COMMAND(command_openPaymentCenterForMembership, override)
  void openPaymentCenterForGift(Player* player, bool fShowGemsTab) override;
  COMMAND(command_openTestRunner, override)
  COMMAND(command_openSaveGuest, override)
  COMMAND(command_openLeaderboard, override)
  COMMAND(command_openAccountCenter, override)
  COMMAND(command_openLevelUp, override)
  COMMAND(command_openGemCentral, override)
  COMMAND(command_openCoinSale, override)
  COMMAND(command_openIncentiveBanners)
  COMMAND(command_openJukebox, override)
  COMMAND(command_openWhatsNew, override)
  COMMAND(command_openHelp, override)
  COMMAND(command_openUniversity, override)
  COMMAND(command_closeSaveGuest)
  COMMAND(command_closeOutfitStore)
  COMMAND(command_closeLeaderboard, override)
  COMMAND(command_closeAccountCenter)
  COMMAND(command_closePaymentCenter)
  COMMAND(command_closeWhatsNew, override)
  void closeAvatarTest() { close(Kcomponent::AvatarTest); }

  void doAvatarAnimation(Actionitem* actionitem) override;
  void takePhotoOfRoom(double x, double y, double pctScale,
                       const Callback<void()>& functionComplete = nullptr) override;
  bool fFullscreenMode() const override;
  void fFullscreenMode(bool fFullscreen) override;
  COMMAND(command_signout, override)

 protected:
  MavShell(Autocleaner* owner, const DefPlace* defPlace);

  void registerMavComponent(const Kcomponent* kcomponent);
  // Opens a component whose Mav is built by that contract from these values. If it is open already, it is closed first.
  template <class Build, class... Args>
  void openWith(const Kcomponent* kcomponent, Build build, Args... args) {
    // Keeps the values alive, since the Mav that is closed may hold the only reference to them.
    [[maybe_unused]] std::tuple<typename BoundValue<Args>::Type...> argsKept{args...};
    if (getMavComponent(kcomponent)->mav()) close(kcomponent);
    getMavComponent(kcomponent)->configure(build, args...);
    open(kcomponent);
  }

  // Opens what the shell shows by itself when it starts.
  void openFirstScreens();
  // Whether a guest in his first session is to be asked to save his character.
  static bool fShowInitialSaveGuestDialog();

 private:
  template <class Notice>
  void showNotice(const FString& stTitle, const FString& stMessage);
  template <class M>
  Ref<M> enqueue(MvectorOf<M>* rgmav, const Ref<M>& mav);
  void warmUpCaches();
  void onMainMenuVisible();
  void onProfileMenuVisible();

  Ref<MavRoommgr> m_mavRoommgr;
  Ref<MavMenuMain> m_mavMenuMain;
  Ref<MavMenuProfile> m_mavMenuProfile;
  Ref<MavMenuCoins> m_mavMenuCoins;
  Ref<MavMenuGems> m_mavMenuGems;
  Ref<MavSocial> m_mavSocial;
  Ref<MavFriending> m_mavFriending;
  Ref<MavGrouping> m_mavGrouping;
  Ref<MavQuestsFinished> m_mavQuestsFinished;
  std::vector<Ref<MavComponentMav>> m_rgmavComponent;
  Ref<MvectorOf<MavBuyItem>> m_rgmavBuyItem;
  Ref<MvectorOf<MavQuickshop>> m_rgmavQuickshop;
  TakePhoto m_functionTakePhotoOfRoom;
};

}  // namespace shell
