#include "games/solitaire/klondike/managers/KlondikeAssetManager.h"

#include "display/styles/KstyleGame.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace solitaire::klondike {
namespace klondike_asset_manager_cpp {

BuilderStyleButtonTx buildButton(std::string_view color, double sizeText = 80,
                                 const char* sound = KlondikeSoundManager::buttonClick) {
  return buildTextured(KlondikeAssetManager::tx(text("buttons/", color, "_")))
      .slice(Slice9(40, 40, 40, 40))
      .centerXY()
      .marginBottom(10)
      .duIconSpacing(12)
      .ksoundClick(Ksound::mk(text("i/zv/world/solitaire_klondike_gpu/sounds/", sound)))
      .styleText(StyleText::build()
                     .ktypeface(Ktypeface::CurseCasual)
                     .size(sizeText)
                     .numformat(Knumformat::Integer)
                     .centerXY()
                     .finish());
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
