/*
 * Holds the table of fonts and registers them with the platform by the text of their row.
 * Registering is done at once, while the callback always waits for the next frame, so callers meet
 * the same order whether or not a font was registered before.
 */
#include "services/font_loading/Kfont.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "platform/text/FontFaces.h"

namespace services {

// The text is what `addShipped` receives, so it must match the name under which the font is
// shipped, not the constant's name.
const Kfont Kfont::AHDN{"FontAHDN"};
const Kfont Kfont::CurseCasual{"FontCurseCasual"};
const Kfont Kfont::AllerBold{"FontAllerBold"};
const Kfont Kfont::AllerRegular{"FontAllerRegular"};
const Kfont Kfont::UniversLTPro45Light{"FontUniversLTPro45Light"};
const Kfont Kfont::Verveine{"FontVerveine"};
const Kfont Kfont::Vinque{"FontVinque"};
const Kfont Kfont::ArialBlack{"FontArialBlack"};
const Kfont Kfont::Digital{"FontDigital"};
const Kfont Kfont::NeuzeitGro{"FontNeuzeitGro"};
const Kfont Kfont::NeuzeitGroBold{"FontNeuzeitGroBold"};
const Kfont Kfont::NeuzeitGroFamilyBold{"FontNeuzeitGroFamilyBold"};
const Kfont Kfont::NeuzeitGroBla{"FontNeuzeitGroBla"};
const Kfont Kfont::NeuzeitGroLig{"FontNeuzeitGroLig"};
const Kfont Kfont::CalibriBold{"FontCalibriBold"};
const Kfont Kfont::CalibriRegular{"FontCalibriRegular"};

void Kfont::ensureRegistered(const Callback<void()>& functionComplete) const {
  platform::FontFaces::instance().addShipped(valueBase());
  if (functionComplete) Delayer::nextFrame(functionComplete);
}

void Kfont::ensureMultipleRegister(const std::vector<const Kfont*>& rgkfont, const Callback<void()>& functionComplete) {
  Assert::check(!rgkfont.empty(), "Need to pass in fonts to register");
  // Passes no callback, so `functionComplete` runs once for the whole list and not once for each
  // font.
  for (const Kfont* kfont : rgkfont) kfont->ensureRegistered(nullptr);
  if (functionComplete) Delayer::nextFrame(functionComplete);
}

}  // namespace services
