/*
 * Holds two constant tables that link a font family and a style to a font file, and hands each out
 * as a span. A row is only data: nothing here opens a file or checks that it exists. The same file
 * may stand in several rows, and a family may have one row per style, so family and style together
 * tell rows apart. The paths are relative, so whoever opens a file must put a directory before
 * them.
 */
#include "platform/text/FontFaces.h"

namespace platform {

namespace shippedFonts_cpp {

// The first flag means bold and the second italic. A bold face with a family name of its own, such
// as "Aller Bold", is listed as kPlain, because a text asks for it by that name and not by the
// style.
constexpr FontStyle kPlain{}, kBold{true, false}, kItalic{false, true}, kBoldItalic{true, true};

// Free fonts with the same character as the names suggest. To add a font, add a row: it is opened when a text first
// uses its family. tools/setup installs the packages with the files.
constexpr ShippedFont kShipped[] = {
    // name, family, style, file
    {"FontAHDN", "AHDN", kPlain, "truetype/roboto/unhinted/RobotoCondensed-Bold.ttf"},
    {"FontCurseCasual", "CurseCasual", kPlain, "opentype/lobster/lobster.otf"},
    {"FontAllerBold", "Aller Bold", kPlain, "truetype/lato/Lato-Bold.ttf"},
    {"FontAllerRegular", "Aller Regular", kPlain, "truetype/lato/Lato-Regular.ttf"},
    {"FontUniversLTPro45Light", "Univers LT Pro 45 Light", kPlain,
     "truetype/roboto/unhinted/RobotoTTF/Roboto-Light.ttf"},
    {"FontVerveine", "Verveine", kPlain, "opentype/kaushanscript/KaushanScript-Regular.otf"},
    {"FontVinque", "Vinque", kPlain, "truetype/adf/OldaniaADFStd-Bold.otf"},
    {"FontArialBlack", "Arial Black", kPlain, "truetype/roboto/unhinted/RobotoTTF/Roboto-Black.ttf"},
    {"FontDigital", "Digital-7", kPlain, "truetype/dseg/DSEG14Classic-Bold.ttf"},
    {"FontDigitalItalic", "Digital-7", kItalic, "truetype/dseg/DSEG14Classic-BoldItalic.ttf"},
    {"FontNeuzeitGro", "NeuzeitGro", kPlain, "truetype/manrope/Manrope-Medium.ttf"},
    {"FontNeuzeitGroBold", "NeuzeitGro Bold", kPlain, "truetype/manrope/Manrope-Bold.ttf"},
    {"FontNeuzeitGroFamilyBold", "NeuzeitGro", kBold, "truetype/manrope/Manrope-Bold.ttf"},
    {"FontNeuzeitGroBla", "NeuzeitGroBla", kPlain, "truetype/manrope/Manrope-ExtraBold.ttf"},
    {"FontNeuzeitGroLig", "NeuzeitGroLig", kPlain, "truetype/manrope/Manrope-Light.ttf"},
    {"FontCalibriBold", "CalibriBold", kPlain, "truetype/crosextra/Carlito-Bold.ttf"},
    {"FontCalibriRegular", "CalibriRegular", kPlain, "truetype/crosextra/Carlito-Regular.ttf"},
    {"FontAleo", "Aleo", kPlain, "opentype/roboto/slab/RobotoSlab-Regular.otf"},
    {"FontArvoBold", "Arvo Bold", kPlain, "opentype/roboto/slab/RobotoSlab-Bold.otf"},
    {"FontLiberator", "Liberator", kPlain, "opentype/bebas-neue/BebasNeue-Bold.otf"},
    {"FontLiberatorHeavy", "Liberator Heavy", kPlain, "opentype/bebas-neue/BebasNeue-Bold.otf"},
    {"FontLiberatorMedium", "Liberator Medium", kPlain, "opentype/bebas-neue/BebasNeue-Regular.otf"},
    {"FontLiberatorLight", "Liberator Light", kPlain, "opentype/bebas-neue/BebasNeue-Book.otf"},
    {"FontTitilliumWeb", "Titillium Web", kPlain, "opentype/cabin/Cabin-Regular.otf"},
    {"FontTitilliumWebSemiBold", "Titillium WebSemiBold", kPlain, "opentype/cabin/Cabin-SemiBold.otf"},
    {"FontTitilliumWebBold", "Titillium WebBold", kPlain, "opentype/cabin/Cabin-Bold.otf"},
    {"FontTitilliumWebBlack", "Titillium WebBlack", kPlain, "truetype/lato/Lato-Black.ttf"},
};

// These rows have an empty name and are found by family. "Arial", the default family of
// TextFormat, has all four styles here, while "courier" and "emoji" have just the plain one.
constexpr ShippedFont kDevice[] = {
    {"", "Arial", kPlain, "truetype/croscore/Arimo-Regular.ttf"},
    {"", "Arial", kBold, "truetype/croscore/Arimo-Bold.ttf"},
    {"", "Arial", kItalic, "truetype/croscore/Arimo-Italic.ttf"},
    {"", "Arial", kBoldItalic, "truetype/croscore/Arimo-BoldItalic.ttf"},
    {"", "courier", kPlain, "truetype/croscore/Cousine-Regular.ttf"},
    {"", "symbols", kPlain, "truetype/dejavu/DejaVuSans.ttf"},
    {"", "symbols", kBold, "truetype/dejavu/DejaVuSans-Bold.ttf"},
    {"", "emoji", kPlain, "truetype/noto/NotoColorEmoji.ttf"},
};

}  // namespace shippedFonts_cpp

// The span takes its length from the array, so a new row needs no count to be changed. It stays
// valid until the program ends.
std::span<const ShippedFont> shippedFonts() {
  return shippedFonts_cpp::kShipped;
}

// Kept apart from shippedFonts(), so that a caller can treat the rows without names differently.
std::span<const ShippedFont> deviceFonts() {
  return shippedFonts_cpp::kDevice;
}

}  // namespace platform
