#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "base/Namespaces.h"

struct hb_blob_t;
struct hb_font_t;
struct FT_FaceRec_;

namespace platform {

struct FontStyle {
  bool fBold = false, fItalic = false;

  friend bool operator==(const FontStyle&, const FontStyle&) = default;
};

// An open font file. Lengths are fractions of the font size.
class FontFace {
 public:
  ~FontFace();

  const std::string& stFamily() const { return m_stFamily; }
  FontStyle style() const { return m_style; }
  // Whether the letters are bold, whatever style the font was registered with. Missing letters then come from a bold
  // font.
  bool fHeavy() const { return m_fHeavy; }
  int iface() const { return m_iface; }

  double ascent() const { return m_ascent; }
  double descent() const { return m_descent; }
  double underlineTop() const { return m_underlineTop; }
  double underlineThickness() const { return m_underlineThickness; }

  bool has(char32_t character) const;
  // The font for HarfBuzz, which shapes text. Its unit is 1/64 of a pixel.
  hb_font_t* shaper(double size) const;
  FT_FaceRec_* outlines() const { return m_face; }

 private:
  friend class FontFaces;
  FontFace() = default;

  std::string m_stFamily;
  FontStyle m_style;
  bool m_fHeavy = false;
  int m_iface = 0;
  double m_ascent = 0, m_descent = 0, m_underlineTop = 0, m_underlineThickness = 0;
  hb_blob_t* m_blob = nullptr;
  hb_font_t* m_font = nullptr;
  FT_FaceRec_* m_face = nullptr;
};

// All fonts for texts, by the name of their family. Some are always registered: the device's default font "Arial",
// which replaces unknown families, and fallback fonts for letters that others lack (Greek, Cyrillic, symbols, emoji).
// For all other scripts the system is asked, when somebody first writes in one. Fonts are never removed.
class FontFaces {
 public:
  static FontFaces& instance();

  // Registers a font that comes with the client, by its name in the table of ShippedFonts.cpp. Doing so again has no
  // effect.
  bool addShipped(std::string_view name);
  // If the file isn't a TrueType or OpenType font, logs that and returns false.
  bool addFile(std::string_view family, FontStyle style, const std::string& path);

  bool fRegistered(std::string_view family) const;
  // The font of that family with the nearest style, or one of the device's default font; null only if the device has no
  // fonts.
  const FontFace* find(std::string_view family, FontStyle style);
  // The given font if it has the character, or else the first fallback font that has it. If there is none, the given
  // font, which then shows its sign for missing characters. `fPicture` prefers a coloured emoji.
  const FontFace* findFor(char32_t character, const FontFace* wanted, FontStyle style, bool fPicture);
  const FontFace* face(int iface) const { return m_faces[std::size_t(iface)].get(); }

 private:
  FontFaces() = default;

  const FontFace* add(std::string_view family, FontStyle style, hb_blob_t* blob, std::string_view source,
                      int index = 0);
  const FontFace* nearest(std::string_view family, FontStyle style) const;
  void addDeviceFonts();
  const FontFace* lentBySystem(char32_t character, bool fBold);

  std::vector<std::unique_ptr<FontFace>> m_faces;
  struct Lent {
    const FontFace* face;
    bool fBold;  // as it was asked for: there may be no bold one
  };
  std::vector<Lent> m_lent;
  std::unordered_set<char32_t> m_charactersMissed;
  std::vector<std::string> m_namesAdded, m_familiesMissed;
  bool m_fDeviceFonts = false;
};

// A font file that comes with the client, or is expected on the device.
struct ShippedFont {
  const char* name;    // the name of the font in the client
  const char* family;  // the name in text styles
  FontStyle style;
  const char* file;  // path below the device's font folder
};

std::span<const ShippedFont> shippedFonts();
// Fonts that are always registered. The first family is the default one. The others are fallback fonts, in this order,
// of which the last has coloured emoji.
std::span<const ShippedFont> deviceFonts();

}  // namespace platform
