#include "games/solitaire/klondike/managers/KlondikeAssetManager.h"

#include "gamekit/screens/ViewPanel.h"

namespace solitaire::klondike {
namespace klondike_asset_manager_cpp {

BuilderStyleButtonTx buildButton(std::string_view color, double sizeText = 80,
                                 const char* sound = KlondikeSoundManager::buttonClick) {
  return buildPanelButton(KlondikeAssetManager::tx(text("buttons/", color, "_")), Ktypeface::CurseCasual, sizeText)
      .ksoundClick(Ksound::mk(text("i/zv/world/solitaire_klondike_gpu/sounds/", sound)));
}

}  // namespace klondike_asset_manager_cpp

KlondikeAssetManager::KlondikeAssetManager(Autocleaner* owner)
    : SolitaireAssetManager(owner, tx("klondike")),
      sounds(make<KlondikeSoundManager>(owner)),
      buttonDefault(klondike_asset_manager_cpp::buildButton("default").finish()),
      buttonSecondary(klondike_asset_manager_cpp::buildButton("secondary").finish()),
      buttonGreen(klondike_asset_manager_cpp::buildButton("green").finish()),
      buttonBet(klondike_asset_manager_cpp::buildButton("secondary", 64, KlondikeSoundManager::betClick)
                    .styleSelected(buttonDefault)
                    .finish()) {}

}  // namespace solitaire::klondike
