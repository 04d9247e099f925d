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

// How text looks. Lengths are pixels of the drawn text.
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

// A stretch of text in one format, up to the byte `end`.
struct TextRun {
  std::size_t end = 0;
  TextFormat format;
};

// Reads text with the markup that texts of the game carry: <font face size color>, <b>, <i>, <u>, <br>, <p
// align> and entities. Returns the plain text and fills in its runs. Other elements leave their text; what is no
// element at all ("3 < 5", an open bracket without its end) stands as it is. Sizes in the markup are multiplied by
// `scale`.
std::string readHtml(std::string_view html, const TextFormat& format, double scale, std::vector<TextRun>& runs);

}  // namespace platform
