/*
 * Shows the store from the properties of its MavCharmStore. The tile area has one content at a
 * time: the loading or failure display, the label for an empty shop, or a grid of charms, and each
 * handler clears it before filling it. The first grid is hidden until its textures have loaded and
 * then pops in; later ones replace it at once.
 */
#include "features/charm_store/ViewCharmStore.h"

#include "app/charms/views/ViewCharm.h"
#include "app/shopping/items/SpriteItemForSale.h"
#include "core/debugging/Debugging.h"
#include "core/helpers/HelperString.h"
#include "core/helpers/PRandom.h"
#include "display/buttons/ButtonText.h"
#include "display/mascots/SpriteMascot.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/Txman.h"
#include "features/charm_store/MavCharmStore.h"
#include "services/tweening/Tweener.h"

namespace charm_store {

namespace viewCharmStore_cpp {
constexpr int32_t kcolumn = 4;
// A cell is larger than its tile, which leaves gaps of 25 across and 40 down.
constexpr double kSizeTile = 480, kDxCell = 505, kDyCell = 520;
}  // namespace viewCharmStore_cpp

// The tile area is 4 * 505 - 40 = 1980 wide and ends at the right edge of the view.
ViewCharmStore::ViewCharmStore(Autocleaner* owner, MavCharmStore* mav, double width, double height)
    : SpriteView(owner),
      m_mav(mav),
      m_rcTiles{width - viewCharmStore_cpp::kcolumn * viewCharmStore_cpp::kDxCell + 40, 60,
                viewCharmStore_cpp::kcolumn * viewCharmStore_cpp::kDxCell - 40, height - 60} {
  addChild(m_labelTime = mkLabel({}, KstyleText::T2->clone().color(0xFFFFFF).finish()));
  m_labelTime->setPosition(40, 20);
  Ref<SpriteMascot> mascot = mkMascot(KstyleMascot::Pellora);
  mascot->setPosition(0, 700);
  mascot->setSpeech(mav->stMascotMessage, 150, -125, 600);
  addChild(mascot);
  if (Future::fEnabled()) {
    Ref<Button> button = mkButtonText(KstyleGame::Secondary, FS("Cheat Next Selection"), -1, 100,
                                      {mav, &MavCharmStore::command_cheatRequestNextCharms});
    // The button is between the tabs and the balances.
    button->setPosition((width - button->width()) / 2 + 170, -button->height() - 20);
    button->setAlpha(0.5);
    addChild(button);
  }
  m_tiles->setPosition(m_rcTiles.x, m_rcTiles.y);
  addChild(m_tiles);
  subscribe(mav, mav->prop_secondsNextCharmSelection, {this, &ViewCharmStore::onSeconds}, true);
  // Comes before the charms, because onLoading clears the tile area: in the other order it could
  // wipe out a selection that is already there.
  subscribe(mav, mav->prop_fLoadFailed, {this, &ViewCharmStore::onLoading}, true);
  subscribe(mav, mav->prop_rgdefForSale, {this, &ViewCharmStore::onCharms}, true);
}

void ViewCharmStore::onSeconds() {
  auto twoDigits = [](int32_t value) { return HelperString::padLeft(value, 2); };
  // 930 seconds are shown as 15 and 30.
  int32_t seconds = m_mav->secondsNextCharmSelection();
  m_labelTime->setSt(
      LS("qy.dialog.buy_totems_direct.time_remaining", twoDigits(seconds / 60), twoDigits(seconds % 60)));
}

void ViewCharmStore::onLoading() {
  m_tiles->removeChildren(true);
  // The same display serves for loading and for failure, and is given command_load as the way to
  // try again.
  m_tiles->addChild(mkLoading(this, m_mav->fLoadFailed(), {m_mav.get(), &MavCharmStore::command_load}, m_rcTiles.width,
                              m_rcTiles.height));
}

void ViewCharmStore::onCharms() {
  using namespace viewCharmStore_cpp;
  MvectorDefItem_RO* rgdef = m_mav->rgdefForSale();
  // Before the first selection, what onLoading has put up must stay.
  if (!rgdef) return;
  m_tiles->removeChildren(true);
  if (rgdef->length() == 0)
    return m_tiles->addChild(KstyleGame::mkLabelEmpty(this, LS("qy.shop.empty"), m_rcTiles.width, m_rcTiles.height));
  for (int32_t itile = 0; DefItemShop * def : *rgdef) {
    auto tile = make<SpriteItemForSale>(this, def, kSizeTile, kSizeTile,
                                        Callback<void(DefItemShop*)>{m_mav.get(), &MavCharmStore::buy});
    // The pivot is in the middle so that popIn scales a tile about its centre, and the position
    // has to include half a tile. Tile 5 is in column 1 and row 1, at 505 + 240 = 745 and 520 +
    // 240 = 760.
    tile->setPivotX(kSizeTile / 2), tile->setPivotY(kSizeTile / 2);
    tile->setPosition(itile % kcolumn * kDxCell + kSizeTile / 2, itile / kcolumn * kDyCell + kSizeTile / 2);
    m_tiles->addChild(tile);
    ++itile;
  }
  // An empty selection returns earlier, so the animation is kept for the first one that has tiles.
  if (std::exchange(m_fShownBefore, true)) return;
  m_tiles->setVisible(false);
  waitForAllTextureAssetsToLoad({this, &ViewCharmStore::popIn});
}

void ViewCharmStore::popIn() {
  m_tiles->setVisible(true);
  for (int32_t i = 0; i < m_tiles->cchild(); ++i) {
    // Each tile gets a duration of its own, from 200 to about 800, so that they don't grow in
    // step.
    mkTweener(m_tiles->childAt(i), int32_t(200 + 600 * randomFraction()), &EasingSine::easeInOut)
        ->tweenFromTo("scaleX", 0.1, 1)
        ->tweenFromTo("scaleY", 0.1, 1)
        ->start();
  }
}

}  // namespace charm_store
