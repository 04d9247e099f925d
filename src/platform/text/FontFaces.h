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

// One opened font file. Measures are parts of the font size.
class FontFace {
 public:
  ~FontFace();

  const std::string& stFamily() const { return m_stFamily; }
  FontStyle style() const { return m_style; }
  // Its letters are heavy, whatever style it was registered as: those that it lacks are then borrowed from a bold face.
  bool fHeavy() const { return m_fHeavy; }
  int iface() const { return m_iface; }

  double ascent() const { return m_ascent; }
  double descent() const { return m_descent; }
  double underlineTop() const { return m_underlineTop; }
  double underlineThickness() const { return m_underlineThickness; }

  bool has(char32_t character) const;
  // Scaled for shaping: in 1/64 of a pixel.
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

// The typefaces that texts are drawn with, found by their family's name. Some are always there: the device's plain
// font, "Arial", which stands in for families that nobody registered, and those that lend letters that a face lacks
// (Greek, Cyrillic, symbols, emoji). For all other scripts the system is asked, when somebody first writes in one.
// Nothing is ever unregistered.
class FontFaces {
 public:
  static FontFaces& instance();

  // A font that comes with the client, by its name in the table of ShippedFonts.cpp. Registering it again does nothing.
  bool addShipped(std::string_view name);
  // False, with a line in the log, for what is no TrueType or OpenType font.
  bool addFile(std::string_view family, FontStyle style, const std::string& path);

  bool fRegistered(std::string_view family) const;
  // The family's face nearest to the style, else one of the device's font; none only on a device without any font.
  const FontFace* find(std::string_view family, FontStyle style);
  // The given face if it has the character, else the first that does; else the given one, which shows its own sign for
  // what is missing. `fPicture` asks for a coloured emoji where there is a choice.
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

// One row a font file that the client brings along or expects on the device.
struct ShippedFont {
  const char* name;    // as the client's font modules are named
  const char* family;  // as text styles name it
  FontStyle style;
  const char* file;  // below the device's font folder
};

std::span<const ShippedFont> shippedFonts();
// Registered without being asked for. The first family is the plain one; the others lend letters, in this order, the
// last one coloured pictures.
std::span<const ShippedFont> deviceFonts();

}  // namespace platform
