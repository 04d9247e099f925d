/*
 * Gives each of the game's typefaces a bitmap font that the renderer can find by name. The
 * constructor makes one record per typeface; loadFontFiles fills its texture and description,
 * registerBitmapFonts turns these two into a registered font, and unloadFonts withdraws it again.
 * Registering must wait for the callback of loadFontFiles, since it reads what the loading has
 * stored in the records.
 */
#include "games/slotmachine/hidden_object/FontsManager.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "platform/glaze/BitmapFont.h"
#include "services/loading/Qloadmgr.h"

namespace slotmachine::hidden {

constinit const Ktypeface FontsManager::BGT_90{"BenchGrinderTitling_90"}, FontsManager::BSFB_70{"BerlinSansFB_70"},
    FontsManager::DPB_70{"DayPosterBlack_70"}, FontsManager::DPB_75{"DayPosterBlack_75"},
    FontsManager::DPB_114{"DayPosterBlack_114"}, FontsManager::DPB_127{"DayPosterBlack_127"};

namespace fontsManager_cpp {

constexpr const Ktypeface* kTypefaces[] = {&FontsManager::BGT_90, &FontsManager::BSFB_70, &FontsManager::DPB_70,
                                           &FontsManager::DPB_75, &FontsManager::DPB_114, &FontsManager::DPB_127};

}  // namespace fontsManager_cpp

const Ktypeface* FontsManager::getKtypefaceByName(std::string_view name) {
  using fontsManager_cpp::kTypefaces;
  // The projection reads the name through each pointer, and only an exact match counts, case
  // included.
  auto found = std::ranges::find(kTypefaces, name, &Ktypeface::nameVellumFont);
  return found != std::end(kTypefaces) ? *found : nullptr;
}

FontsManager::FontsManager() {
  for (const Ktypeface* ktypeface : fontsManager_cpp::kTypefaces) m_rgfont.push_back({ktypeface});
}

FontsManager::~FontsManager() = default;

void FontsManager::loadFontFiles(Txman* txman, const Callback<void()>& fontsLoaded) {
  auto callBack = [](FontsManager*, const Callback<void()>& function) { function(); };
  auto queue = make<Qloadmgr>(int32_t(m_rgfont.size()), Callback<void(Qloadmgr*)>{this, callBack, fontsLoaded});
  // Each callback carries its index, so a description reaches its own record in whatever order the
  // files arrive.
  for (int ifont = 0; ifont < std::ssize(m_rgfont); ++ifont) {
    // Texture and description share one name: BerlinSansFB_70 gives "font/berlinsansfb_70" below
    // the game's folder, with ".fnt" added for the description.
    std::string txname = tx("font/" + lowerCase(m_rgfont[ifont].ktypeface->nameVellumFont));
    m_rgfont[ifont].texture = txman->create(txname);
    queue->pushFile(text(ManifestTexture::urlShared(), txname, ".fnt"), {this, &FontsManager::onDescription, ifont});
  }
}

void FontsManager::registerBitmapFonts() {
  for (Font& font : m_rgfont) {
    try {
      // If reading throws, `registered` isn't assigned, so unloadFonts passes over this font while
      // the loop goes on to the next.
      font.registered = glaze::BitmapFont::read(font.texture, std::exchange(font.description, {}));
      glaze::BitmapFont::registerBitmapFont(font.registered, font.ktypeface->nameVellumFont);
    } catch (const Error& error) {
      Output::warn(this, "No font ", font.ktypeface->nameVellumFont, ": ", error.what());
    }
  }
}

void FontsManager::unloadFonts() {
  for (Font& font : m_rgfont) {
    // Clearing the reference first makes a second call harmless.
    if (std::exchange(font.registered, nullptr))
      glaze::BitmapFont::unregisterBitmapFont(font.ktypeface->nameVellumFont);
  }
}

}  // namespace slotmachine::hidden
