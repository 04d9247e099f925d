#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/text/FontFaces.h"

namespace platform {

enum class TextAlign { Left, Center, Right };
enum class TextValign { Top, Center, Bottom };

// The look of a text. Lengths are pixels.
struct TextFormat {
  std::string stFont = "Arial";
  double size = 12;
  uint32_t color = 0;  // 0xRRGGBB
  FontStyle style;
  bool fUnderline = false;
  bool fKerning = true;
  TextAlign align = TextAlign::Left;
  double leading = 0;        // extra space between lines
  double letterSpacing = 0;  // extra space after each character

  friend bool operator==(const TextFormat&, const TextFormat&) = default;
};

// A part of a text with the same format, up to the byte `end`.
struct TextRun {
  std::size_t end = 0;
  TextFormat format;
};

// Converts text with markup to plain text and formatted runs. It knows <font face size color>, <b>, <i>, <u>, <br>, <p
// align> and entities. Other elements are removed, but their text stays. Anything that isn't an element ("3 < 5", or an
// open bracket without its end) is copied. Sizes in the markup are multiplied by `scale`.
std::string readHtml(std::string_view html, const TextFormat& format, double scale, std::vector<TextRun>& runs);

}  // namespace platform
