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

// A font whose letters are cut out of one texture: the number fonts of the slot machines and the like. Texts name it as
// they name any typeface, once it is registered.
class BitmapFont : public virtual Object {
 public:
  // Lengths are those of the texture.
  struct Letter {
    Rect rcTexture;
    double dx = 0, dy = 0;  // of the letter's picture, from the pen and from the top of the line
    double dxAdvance = 0;
  };

  BitmapFont(std::string name, double size, double heightLine)
      : size(size), heightLine(heightLine), m_name(std::move(name)) {}
  // Reads a font description (docs/formats.md). Throws an Error for what isn't one.
  static Ref<BitmapFont> read(Texture* texture, const platform::Xml& description);

  const double size, heightLine;
  const std::string& name() const { return m_name; }
  // What lives with the font keeps the texture; texts made of a disposed one draw nothing.
  Texture* texture() const { return m_texture; }
  void setTexture(Texture* texture) { m_texture = texture; }
  const Letter* letter(char32_t character) const;
  // Both replace what was said before.
  void setLetter(char32_t character, const Letter& letter) { m_mpch_letter[character] = letter; }
  void setKerning(char32_t before, char32_t character, double dx) { m_mppair_dx[pair(before, character)] = dx; }

  struct Layout {
    // The box that the text stands in; a negative length has no end. Lines break at its width, and those that don't fit
    // its height are left out.
    double width = -1, height = -1;
    double size = -1;  // negative: the font's own
    uint32_t color = 0xFFFFFF;
    platform::TextAlign align = platform::TextAlign::Left;
    platform::TextValign valign = platform::TextValign::Top;
    bool fAutoScale = false;  // takes a smaller size until the whole text fits
    bool fKerning = true;
    double leading = 0;  // extra space between lines
  };
  // Adds the letters to what the batch holds. Characters that the font lacks are left out, with a line in the log.
  void fill(QuadBatch& batch, std::string_view text, const Layout& layout) const;

  // Fonts by name, in any case. The registry keeps a font until it is unregistered; "mini", for small print, is always
  // there. Returns the name: the font's own unless one is given.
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
  mutable std::u32string m_missed;  // characters that the log already knows of
};

}  // namespace glaze
