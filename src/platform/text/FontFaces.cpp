/*
 * Opens font files and picks one for a family, a style or a single character. Registration ends in
 * add(), which hands the same bytes to FreeType for outlines and to HarfBuzz for shaping, then
 * appends the face to m_faces; as nothing is removed, its index and address stay valid. find()
 * tries the registered faces, then the shipped fonts, then the device's. findFor() starts from a
 * face that find() gave and goes on to the fallback fonts and the system. Failures are remembered,
 * so that drawing a text again doesn't repeat the search on disk.
 */
#include "platform/text/FontFaces.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include <algorithm>

#include "base/Log.h"
#include "base/Text.h"
#include "platform/text/MarkedLetters.h"
#include "platform/text/SystemFont.h"

namespace platform {

namespace fontFaces_cpp {

constexpr std::string_view kFontFolder = "/usr/share/fonts/";

FT_Library library() {
  // One FreeType library is made on first use and shared by all faces.
  static FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

void warn(std::string_view line) {
  logLine(LogLevel::Warn, "FontFaces", text("FontFaces: ", line));
}

}  // namespace fontFaces_cpp

FontFace::~FontFace() {
  // A face that add() rejected may lack the font and the outlines. FreeType reads straight from
  // the blob's memory, so the blob has to be released last.
  if (m_font) hb_font_destroy(m_font);
  if (m_face) FT_Done_Face(m_face);
  hb_blob_destroy(m_blob);
}

bool FontFace::has(char32_t character) const {
  hb_codepoint_t glyph;
  return hb_font_get_nominal_glyph(m_font, character, &glyph);
}

// There is one HarfBuzz font per face, and its scale is changed in place: shape the text before
// asking for another size. A size of 12.3 gives 787.2, rounded to 787. Comparing the horizontal
// scale is enough, since both are set together.
hb_font_t* FontFace::shaper(double size) const {
  int scale = int(size * 64 + 0.5), now = 0;
  hb_font_get_scale(m_font, &now, nullptr);
  if (now != scale) hb_font_set_scale(m_font, scale, scale);
  return m_font;
}

FontFaces& FontFaces::instance() {
  // Never freed, since texts may be drawn until the very end of the process.
  static FontFaces* faces = new FontFaces;
  return *faces;
}

bool FontFaces::addShipped(std::string_view name) {
  if (std::find(m_namesAdded.begin(), m_namesAdded.end(), name) != m_namesAdded.end()) return true;
  for (const ShippedFont& font : shippedFonts()) {
    if (font.name != name) continue;
    // A name is noted only after its file was opened, so a failed one is tried again at the next
    // call.
    if (!addFile(font.family, font.style, text(fontFaces_cpp::kFontFolder, font.file))) return false;
    m_namesAdded.emplace_back(name);
    return true;
  }
  fontFaces_cpp::warn(text("no font named ", name));
  return false;
}

bool FontFaces::addFile(std::string_view family, FontStyle style, const std::string& path) {
  return add(family, style, hb_blob_create_from_file_or_fail(path.c_str()), path);
}

const FontFace* FontFaces::add(std::string_view family, FontStyle style, hb_blob_t* blob, std::string_view source,
                               int index) {
  // The constructor is private, which rules out std::make_unique. From the next line on the face
  // owns the blob, so the early return below releases it too.
  auto face = std::unique_ptr<FontFace>(new FontFace);
  face->m_blob = blob;
  unsigned count = 0;
  auto* data = reinterpret_cast<const FT_Byte*>(blob ? hb_blob_get_data(blob, &count) : nullptr);
  // A file that couldn't be read arrives as a null blob and stops at the first test. FreeType also
  // opens formats without the sfnt tables that HarfBuzz reads, hence the last test.
  if (!data || FT_New_Memory_Face(fontFaces_cpp::library(), data, FT_Long(count), index, &face->m_face) ||
      !FT_IS_SFNT(face->m_face)) {
    fontFaces_cpp::warn(text("can't read the font ", family, " from ", source));
    return nullptr;
  }
  hb_face_t* shaped = hb_face_create(blob, unsigned(index));
  face->m_font = hb_font_create(shaped);
  // The HarfBuzz font holds its own reference to this face.
  hb_face_destroy(shaped);

  FT_Face outlines = face->m_face;
  // A new HarfBuzz font is scaled to its units per em, so the extents are in font units here,
  // before shaper() changes the scale. With 1000 units, an ascender of 800, a descender of -200
  // and a line gap of 100 give an ascent of 0.85 and a descent of 0.25.
  double unit = 1. / hb_face_get_upem(hb_font_get_face(face->m_font));
  hb_font_extents_t extents{};
  hb_font_get_h_extents(face->m_font, &extents);
  face->m_stFamily = family;
  face->m_style = style;
  face->m_fHeavy = style.fBold || (outlines->style_flags & FT_STYLE_FLAG_BOLD);
  // The index in m_faces, which face() takes back. Glyph keys store it in 16 bits.
  face->m_iface = int(m_faces.size());
  // Half of the font's line gap is added above and half below, so that a single line is centred.
  face->m_ascent = (extents.ascender + extents.line_gap / 2.) * unit;
  face->m_descent = (-extents.descender + extents.line_gap / 2.) * unit;
  face->m_underlineThickness = std::max(outlines->underline_thickness * unit, 0.04);
  // FreeType gives the middle of the line, with y upwards. At 1000 units, a position of -100 and a
  // thickness of 50 put the top at 0.1 - 0.025 = 0.075 below the baseline.
  face->m_underlineTop = -outlines->underline_position * unit - face->m_underlineThickness / 2;
  m_faces.push_back(std::move(face));
  return m_faces.back().get();
}

void FontFaces::addDeviceFonts() {
  if (m_fDeviceFonts) return;
  // Set before the loop, so missing files are reported once and not tried again.
  m_fDeviceFonts = true;
  for (const ShippedFont& font : deviceFonts()) {
    addFile(font.family, font.style, text(fontFaces_cpp::kFontFolder, font.file));
  }
}

const FontFace* FontFaces::nearest(std::string_view family, FontStyle style) const {
  const FontFace* best = nullptr;
  int matchBest = -1;
  for (const auto& face : m_faces) {
    if (face->m_stFamily != family) continue;
    // The right weight counts more than the right slant: 3 is an exact match, 2 has just the
    // weight, 1 just the slant. Even 0 beats the initial -1, so a known family gives some face. On
    // a tie the face registered first stays.
    int match = 2 * (face->m_style.fBold == style.fBold) + (face->m_style.fItalic == style.fItalic);
    if (match > matchBest) {
      matchBest = match;
      best = face.get();
    }
  }
  return best;
}

bool FontFaces::fRegistered(std::string_view family) const {
  return nearest(family, {});
}

const FontFace* FontFaces::find(std::string_view family, FontStyle style) {
  if (const FontFace* face = nearest(family, style)) return face;
  for (const ShippedFont& font : shippedFonts()) {
    // Adds the family in all its shipped styles, so that nearest() has a choice. A family already
    // missed isn't opened again.
    if (font.family == family && !std::ranges::count(m_familiesMissed, family)) addShipped(font.name);
  }
  addDeviceFonts();
  if (const FontFace* face = nearest(family, style)) return face;
  if (std::find(m_familiesMissed.begin(), m_familiesMissed.end(), family) == m_familiesMissed.end()) {
    m_familiesMissed.emplace_back(family);
    fontFaces_cpp::warn(text("nobody registered the font ", family, ", the device's is used"));
  }
  for (const ShippedFont& font : deviceFonts()) {
    if (const FontFace* face = nearest(font.family, style)) return face;
  }
  return m_faces.empty() ? nullptr : m_faces.front().get();
}

const FontFace* FontFaces::findFor(char32_t character, const FontFace* wanted, FontStyle style, bool fPicture) {
  // A letter that can be composed from a plain one and a mark counts as present, which keeps the
  // word in one font. `wanted` must not be null.
  if (!fPicture && (wanted->has(character) || markedLetter(*wanted, character))) return wanted;
  addDeviceFonts();
  style.fBold = style.fBold || wanted->fHeavy();
  const FontFace* found = nullptr;
  for (const ShippedFont& font : deviceFonts()) {
    const FontFace* face = nearest(font.family, style);
    // The last font with the character has a coloured emoji, the first one a letter.
    if (face && face->has(character) && (!found || fPicture)) found = face;
  }
  if (!found) found = lentBySystem(character, style.fBold);
  return found ? found : wanted;
}

const FontFace* FontFaces::lentBySystem(char32_t character, bool fBold) {
  for (const Lent& lent : m_lent) {
    if (lent.fBold == fBold && lent.face->has(character)) return lent.face;
  }
  // A miss holds for both weights.
  if (m_charactersMissed.contains(character)) return nullptr;
  SystemFont font = systemFontFor(character, fBold);
  // Lent fonts are registered with their path as the family, so a file that is already open is
  // found again for further characters.
  const FontFace* face = nearest(font.path, {});
  if (!face && !font.path.empty()) {
    face = add(font.path, {}, hb_blob_create_from_file_or_fail(font.path.c_str()), font.path, font.index);
  }
  if (face && face->has(character)) return m_lent.emplace_back(Lent{face, fBold}).face;
  m_charactersMissed.insert(character);
  return nullptr;
}

}  // namespace platform
