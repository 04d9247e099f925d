#include "games/brannock/lobby/StoreTab.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Debugging.h"
#include "core/helpers/HelperNumber.h"
#include "games/brannock/lobby/Dialogs.h"
#include "server/chat/Chatman.h"

namespace brannock {
namespace storeTab_cpp {

constexpr Rect kRcOffer{0, 0, 840, 1380};
constexpr double kXMiddle = kRcOffer.width / 2;

}  // namespace storeTab_cpp

Purchasable::Purchasable(Context& context, int32_t cpack) : LobbyView(context) {
  using namespace storeTab_cpp;
  addPanel("frame/all_rounded_glass", kRcOffer);
  addText(say(cpack == 1 ? "lobby.store.pack" : "lobby.store.packs", cpack), sized(TextStyles::HEADER_WORD_ONE, 96),
          around({kXMiddle, 110}, 760, 130));
  int32_t cshown = std::min(cpack / 2 + 1, 5);
  for (int32_t i = 0; i < cshown; ++i) {
    ImageX* pack = addImage("lobby/frame/pack", {kXMiddle, 950, 400, 565});
    pack->alignPivot(0.5, 1.15);
    pack->setRotation((i - (cshown - 1) / 2.) * 0.16);
  }
  auto addPrice = [&](const std::string& txname, const FString& st, double y) {
    Ref<ImageX> icon = mkImage(txname, 84, 84);
    icon->setPosition(170, y);
    addChild(icon);
    addText(st, sized(TextStyles::COLLECTION_WHITE_TITLE, 62), {285, y, 500, 84});
  };
  addPrice("shared/icons/gem_large", say("lobby.store.gems", cpack * Prices::kGemsPack), 950);
  addPrice(tx("icons/star_currency"), say("lobby.store.or_stars", cpack * Prices::kStarsPack), 1050);
  addButton(KstyleButtonStyles::GREEN_BUTTON_BOLD, say("lobby.store.buy"), around({kXMiddle, 1255}, 620, 150),
            opening<DialogPurchasePacks>(this, {.count = cpack}));
}

StoreTab::StoreTab(Context& context) : LobbyView(context) {
  double x = 120;
  for (int32_t cpack : Prices::kPacksSold) {
    add<Purchasable>({x, 50}, cpack);
    x += storeTab_cpp::kRcOffer.width + 60;
  }
  bool fCheats = Future::fEnabled() && Chatman::fCheats;
  auto percent = [](Krarity rarity) { return HelperNumber::format(Prices::kPermilles[int(rarity)] / 10., 1); };
  addPanel("frame/all_rounded_glass", {120, 1480, 2640, 360});
  addParagraph(say("lobby.store.odds", Prices::kCardsInPack, percent(Krarity::Common), percent(Krarity::Uncommon),
                   percent(Krarity::Rare), percent(Krarity::Epic)),
               TextStyles::COLLECTION_WHITE_TITLE, {190, 1500, 1850, 320});
  addButton(KstyleButtonStyles::SILVER_BUTTON, say("lobby.store.earn"), {2120, fCheats ? 1520. : 1595., 570, 130},
            opening<DialogDailyWorkouts>(this));
  if (!fCheats) return;
  addButton(KstyleButtonStyles::SILVER_BUTTON, FS("Cheat Gems"), {2120, 1675, 570, 130},
            [] { BrannockLinkShell::instance().command_openCheatCoinsAndGems(); });
}

}  // namespace brannock
