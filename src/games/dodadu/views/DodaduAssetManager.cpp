#include "games/dodadu/views/DodaduAssetManager.h"

#include "display/styles/KstyleGame.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace dodadu {
namespace dodaduAssetManager_cpp {

using Assets = DodaduAssetManager;

BuilderStyleButtonTx buildButton(std::string_view name, Point size, bool fAllCaps) {
  return buildTextured(Assets::tx(text("buttons/", name, "_button_")))
      .centerXY()
      .widthMin(size.x)
      .heightMin(size.y)
      .alphaDisabled(0.5)
      .duIconSpacing(12)
      .styleText(StyleText::build()
                     .ktypeface(Assets::kBold)
                     .size(Assets::kMedium)
                     .numformat(Knumformat::Integer)
                     .fAllCaps(fAllCaps)
                     .centerXY()
                     .finish());
}

}  // namespace dodaduAssetManager_cpp

DodaduAssetManager::DodaduAssetManager(Autocleaner* owner)
    : sounds(make<Sounds>(owner, "i/zv/world/dodadu/sounds/")),
      mainButton(dodaduAssetManager_cpp::buildButton("main", kSizeMainButton, false).margins(0, 28, 0, 37).finish()),
      largeButton(dodaduAssetManager_cpp::buildButton("large", kSizeLargeButton, true).margins(20, 3, 0, 37).finish()),
      closeButton(buildTextured(tx("buttons/close_button_")).finish()) {}

Ref<StyleText> DodaduAssetManager::getSmallText() {
  return StyleText::build().ktypeface(kRegular).size(kSmall).finish();
}

}  // namespace dodadu
