#pragma once

#include <algorithm>
#include <cstdint>

// The colours of everything that the stand-in draws: a hotel at night, wine and plum, lit by brass lamps. The client
// lays white texts on what is dark here and on buttons, and black ones on cream.
namespace standin::theme {

constexpr uint32_t kNight = 0x1B0F18;  // behind everything
constexpr uint32_t kPlum = 0x4A2A44;   // panels
constexpr uint32_t kWine = 0x8A2344;
constexpr uint32_t kBrass = 0xD8A548;  // frames, light, money
constexpr uint32_t kCream = 0xFFF5E3;  // paper and the like, for dark texts
constexpr uint32_t kInk = 0x2B1724;    // dark texts

// The colours of buttons, by what they do.
constexpr uint32_t kGo = 0xD9532A;
constexpr uint32_t kBuy = 0x1E8E5E;
constexpr uint32_t kStay = 0x68546E;
constexpr uint32_t kLeave = 0xC8323C;

// Colours for things whose names contain one.
constexpr uint32_t kBlue = 0x2B74BE;
constexpr uint32_t kGreen = 0x23935B;
constexpr uint32_t kYellow = 0xE0A21B;
constexpr uint32_t kOrange = 0xE2711D;
constexpr uint32_t kRed = 0xC62F3B;
constexpr uint32_t kPink = 0xD94B86;
constexpr uint32_t kPurple = 0x7B46B8;
constexpr uint32_t kGrey = 0x857C88;
constexpr uint32_t kBrown = 0x7A4A2B;
constexpr uint32_t kSilver = 0xB9BCC8;
constexpr uint32_t kBronze = 0xB9713B;
constexpr uint32_t kTeal = 0x1F8C93;

// The client's names of typefaces: for signs, and for texts that must be easy to read.
constexpr const char* kSignFont = "CurseCasual";
constexpr const char* kPlainFont = "Aller Bold";
constexpr const char* kHeavyFont = "Arial Black";

// Mixes two colours: a share of 0 gives the first, and 1 the second.
constexpr uint32_t mix(uint32_t from, uint32_t to, double share) {
  uint32_t color = 0;
  for (int shift = 0; shift < 24; shift += 8) {
    double a = from >> shift & 255, b = to >> shift & 255;
    color |= uint32_t(a + (b - a) * std::clamp(share, 0., 1.) + 0.5) << shift;
  }
  return color;
}
constexpr uint32_t lighter(uint32_t color, double share) {
  return mix(color, 0xFFF3DC, share);
}
constexpr uint32_t darker(uint32_t color, double share) {
  return mix(color, 0x16060F, share);
}

}  // namespace standin::theme
