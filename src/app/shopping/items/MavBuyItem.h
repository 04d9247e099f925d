#pragma once

#include <optional>

#include "app/model_view/Mav.h"
#include "platform/picture/Picture.h"
#include "server/charm_interface/Charm.h"
#include "server/server_objects/item_interface/Item.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {
class Outfit;
struct SretvalInventory;
}  // namespace server

namespace app {

struct SretvalBuyCharm;
struct SretvalBuyItems;
struct SretvalBuyOutfit;

// Where a purchase began, for the server.
enum class Kbuymethod : int32_t { TraditionalStore = 1, PopupStore, ClickedOnItemInWorld, Gift, Auction };

// A purchase: what is bought, for whom, and how. Every shop sells by a call of `buyItem`; the shell asks the player,
// and shows the result:
//
//   Ref<MavBuyItem> purchase = Linkshell::instance().buyItem(this, {def, player, Kbuymethod::Gift});
//   subscribeTrig(purchase, purchase->trig_success, {this, &MavGiftStore::command_close});
struct OptionsBuyItem {
  using Done = Callback<void()>;

  Ref<DefItemShop> def;
  Ref<Player> playerReceiving;
  Kbuymethod kbuymethod = Kbuymethod::TraditionalStore;

  int32_t countStackable = 1;
  bool fShowSuccessMessage = false;
  FString stConfirmation;    // replaces the usual question
  Ref<Charmgift> charmgift;  // the gift whose jackpot offer is taken up
  bool fUseImmediately = def->kitemtype->fFoodBox();
  bool fBuyingCharmDirect = def->kitemcat == Kitemcat::Charm && def->kitemtype != Kitemtype::Gift;

  // For clothes: a picture of the avatar in them, and all items that it then wears.
  std::optional<platform::Picture> bitmapdataOutfit;
  std::vector<int32_t> rgitemidOutfit;
  // What the signed-in player has bought for himself is put on by one of the first two functions. Then the third makes
  // his pictures anew.
  Callback<void(Item*)> functionWearItem;
  Callback<void(Autocleaner*, Outfit*, const Done&)> functionWearOutfit;
  Callback<void(Autocleaner*, const Done&)> functionUpdateServerImages;

  bool fGift() const;
  // The total price in the article's currency.
  double currencyTotal() const { return def->currencyBuyPrice() * countStackable; }
};

// Why a purchase can't go on, for the player.
struct ErrorBuyItem {
  FString stError;
  std::optional<Kserror> kserror;

  // Runs the client's own checks, and returns the first error.
  static std::optional<ErrorBuyItem> buildClientSideError(const OptionsBuyItem& options);
  static ErrorBuyItem fromServer(Kserror kserror, const OptionsBuyItem& options);
  friend bool operator==(const ErrorBuyItem&, const ErrorBuyItem&) = default;
};

// One purchase, from the question to its end. Once the request is sent, its answer is booked and reaches the caches
// even if this object is disposed; only the avatar and the triggers need it alive.
class MavBuyItem : public Mav {
 public:
  MavBuyItem(Autocleaner* owner, const OptionsBuyItem& options);

  const OptionsBuyItem options;

  // The question to the player. Empty after a check has failed.
  PROPERTY(FString, stConfirmation)
  PROPERTY(std::optional<ErrorBuyItem>, error)
  PROPERTY(bool, fPurchaseInProgress)
  // Whether the server has agreed, and what was bought is put on.
  PROPERTY(bool, fPurchased)
  const std::vector<int32_t>& rgrankItemPurchased() const { return m_rgrankItemPurchased; }
  Charm* charmPurchased() const { return m_charmPurchased; }

  const Trig trig_dispose = trigNext(), trig_initialPurchase = trigNext();
  // Fire when the player has closed the last message: one of the first three, and then `trig_finished`.
  const Trig trig_success = trigNext(), trig_error = trigNext(), trig_cancel = trigNext(), trig_finished = trigNext();

  // Sends the purchase. Further calls do nothing.
  COMMAND(command_doTransaction)
  // Ends the purchase and fires its triggers. It does nothing while the answer is awaited.
  COMMAND(command_close)

 private:
  void onDispose() override;
  void send();
  void onCharm(const SretvalBuyCharm& sretval);
  void onItems(const SretvalBuyItems& sretval);
  void onItemsKnown(const SretvalInventory& sretval);
  void onOutfit(const SretvalBuyOutfit& sretval);
  void syncClothes();
  void updateImages();
  void complete(Kserror kserror);

  std::vector<int32_t> m_rgrankItemPurchased;
  Ref<Charm> m_charmPurchased;
  bool m_fFinished = false;
};

}  // namespace app
