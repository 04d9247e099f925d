#pragma once

#include <vector>

#include "display/text_rendering/Ktypeface.h"
#include "platform/formats/Xml.h"

namespace display {
class Txman;
}
namespace glaze {
class BitmapFont;
class Texture;
}  // namespace glaze

namespace slotmachine::hidden {

using namespace display;

// The game's six fonts, whose letters are pictures. If one can't be loaded, its texts appear in an ordinary typeface.
class FontsManager : public virtual Object {
 public:
  static const Ktypeface BGT_90, BSFB_70, DPB_70, DPB_75, DPB_114, DPB_127;
  static constexpr uint32_t COLOR_WHITE = 0xFFFFFF, COLOR_RED = 0xFF0000, COLOR_DARK_GREEN = 0x474F2A,
                            COLOR_DARK_BROWN = 0x1E0605, COLOR_GOLD = 0xF5D27A;
  // Finds a font of the game; none for any other name.
  static const Ktypeface* getKtypefaceByName(std::string_view name);

  FontsManager();
  ~FontsManager() override;

  void loadFontFiles(Txman* txman, const Callback<void()>& fontsLoaded);
  void registerBitmapFonts();
  void unloadFonts();

 private:
  struct Font {
    const Ktypeface* ktypeface;
    glaze::Texture* texture = nullptr;
    platform::Xml description;
    Ref<glaze::BitmapFont> registered;
  };
  void onDescription(int ifont, const platform::Xml& description) { m_rgfont[ifont].description = description; }

  std::vector<Font> m_rgfont;
};

}  // namespace slotmachine::hidden
