/*
 * Builds the sound manager and the button styles that Klondike's screens share. The styles all
 * come from one helper, so they differ only in texture, text size and click sound. The bet button
 * also carries a second style for when it is selected.
 */
#include "games/solitaire/klondike/managers/KlondikeAssetManager.h"

#include "gamekit/screens/ViewPanel.h"

namespace solitaire::klondike {
namespace klondikeAssetManager_cpp {

BuilderStyleButtonTx buildButton(std::string_view color, double sizeText = 80,
                                 const char* sound = KlondikeSoundManager::buttonClick) {
  // The texture name ends in an underscore: "green" gives
  // "games/solitaire/klondike/buttons/green_".
  return buildPanelButton(KlondikeAssetManager::tx(text("buttons/", color, "_")), Ktypeface::CurseCasual, sizeText)
      .ksoundClick(Ksound::mk(text("i/zv/world/solitaire_klondike_gpu/sounds/", sound)));
}

}  // namespace klondikeAssetManager_cpp

KlondikeAssetManager::KlondikeAssetManager(Autocleaner* owner)
    : SolitaireAssetManager(owner, tx("klondike")),
      sounds(make<KlondikeSoundManager>(owner)),
      buttonSecondary(klondikeAssetManager_cpp::buildButton("secondary").finish()),
      buttonGreen(klondikeAssetManager_cpp::buildButton("green").finish()),
      buttonBet(klondikeAssetManager_cpp::buildButton("secondary", 64, KlondikeSoundManager::betClick)
                    .styleSelected(klondikeAssetManager_cpp::buildButton("default").finish())
                    .finish()) {}

}  // namespace solitaire::klondike
