/*
 * Builds the button styles and the small text style that the game's views share. Both helpers
 * return an unfinished builder, so that each initializer of the constructor can still add margins
 * or slices before finish(). The texture names come from static functions, so they can be used
 * while the object is being constructed.
 */
#include "games/dodadu/views/DodaduAssetManager.h"

#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/number_formatting/Numformat.h"

namespace dodadu {
namespace dodaduAssetManager_cpp {

using Assets = DodaduAssetManager;

// The size is a minimum, so a long label can make a button wider than that.
BuilderStyleButtonTx buildButton(const std::string& txnameStart, Point size, bool fAllCaps) {
  return buildTextured(txnameStart)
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

BuilderStyleButtonTx buildQuiet(Point size, bool fAllCaps) {
  return buildButton("shared/ui/buttons/secondary/", size, fAllCaps).slice(Slice9(40, 40, 40, 40));
}

}  // namespace dodaduAssetManager_cpp

// The large quiet style is 24 lower than the large coloured one: 155 - 24 = 131.
DodaduAssetManager::DodaduAssetManager(Autocleaner* owner)
    : sounds(make<Sounds>(owner, "i/zv/world/dodadu/sounds/")),
      mainButton(dodaduAssetManager_cpp::buildButton(tx("buttons/main_button_"), kSizeMainButton, false)
                     .margins(0, 28, 0, 37)
                     .finish()),
      largeButton(dodaduAssetManager_cpp::buildButton(tx("buttons/large_button_"), kSizeLargeButton, true)
                      .margins(20, 3, 0, 37)
                      .finish()),
      quietButton(dodaduAssetManager_cpp::buildQuiet(kSizeMainButton, false).finish()),
      quietLargeButton(
          dodaduAssetManager_cpp::buildQuiet({kSizeLargeButton.x, kSizeLargeButton.y - 24}, true).finish()),
      closeButton(buildTextured(tx("buttons/close_button_")).finish()) {}

// Builds a new style on each call, and callers clone it to change the size or the spacing.
Ref<StyleText> DodaduAssetManager::getSmallText() {
  return StyleText::build().ktypeface(kRegular).size(kSmall).finish();
}

}  // namespace dodadu
