#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

#include "platform/glaze/Texture.h"
#include "platform/text/TextFormat.h"

namespace platform {
class Xml;
}

namespace glaze {

class QuadBatch;

// A font whose letters are parts of one texture, such as the slot machines' number fonts. Once it is registered, texts
// can name it like any typeface.
class BitmapFont : public virtual Object {
 public:
  // Lengths are in the texture's units.
  struct Letter {
    Rect rcTexture;
    double dx = 0, dy = 0;  // the picture's offset from the pen and from the top of the line
    double dxAdvance = 0;
  };

  BitmapFont(std::string name, double size, double heightLine)
      : size(size), heightLine(heightLine), m_name(std::move(name)) {}
  // Reads a font description (docs/formats.md). Throws an Error if it is invalid.
  static Ref<BitmapFont> read(Texture* texture, const platform::Xml& description);

  const double size, heightLine;
  const std::string& name() const { return m_name; }
  // The font keeps the texture alive; if that is disposed, texts draw nothing.
  Texture* texture() const { return m_texture; }
  void setTexture(Texture* texture) { m_texture = texture; }
  const Letter* letter(char32_t character) const;
  // These replace earlier values for the same characters.
  void setLetter(char32_t character, const Letter& letter) { m_mpch_letter[character] = letter; }
  void setKerning(char32_t before, char32_t character, double dx) { m_mppair_dx[pair(before, character)] = dx; }

  struct Layout {
    // The text's box; a negative width or height means no limit. Lines wrap at its width, and lines beyond its height
    // are left out.
    double width = -1, height = -1;
    double size = -1;  // negative: the font's own size
    uint32_t color = 0xFFFFFF;
    platform::TextAlign align = platform::TextAlign::Left;
    platform::TextValign valign = platform::TextValign::Top;
    bool fAutoScale = false;  // reduces the size until the whole text fits
    bool fKerning = true;
    double leading = 0;  // extra space between lines
  };
  // Appends the letters to the batch. Characters that the font lacks are left out and logged.
  void fill(QuadBatch& batch, std::string_view text, const Layout& layout) const;

  // Registered fonts are found by name, in any case. The registry keeps a font alive until it is unregistered. "mini",
  // a font for small text, is built in. Returns the name: the font's own unless one is given.
  static std::string registerBitmapFont(BitmapFont* font, std::string_view name = {});
  static void unregisterBitmapFont(std::string_view name, bool fDispose = true);
  static BitmapFont* getBitmapFont(std::string_view name);

 protected:
  void onDispose() override { m_texture = nullptr; }

 private:
  static uint64_t pair(char32_t before, char32_t character) { return uint64_t(before) << 32 | character; }
  bool breakLines(std::u32string_view characters, double width, double height, double leading, bool fKerning) const;

  std::string m_name;
  Ref<Texture> m_texture;
  std::unordered_map<char32_t, Letter> m_mpch_letter;
  std::unordered_map<uint64_t, double> m_mppair_dx;
  mutable std::u32string m_missed;  // missing characters that were logged already
};

}  // namespace glaze
