#include "platform/picture/BlockPicture.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>

#include "base/Error.h"
#include "platform/formats/ByteReader.h"

namespace platform {

namespace blockPicture_cpp {

constexpr int kSide = 4, kPowerMost = 12;
using Block = std::array<uint32_t, kSide * kSide>;  // row by row

// Converts a colour with five, six and five bits.
uint32_t colorOf(uint16_t bits) {
  uint32_t red = bits >> 11, green = bits >> 5 & 63, blue = bits & 31;
  return (red << 3 | red >> 2) << 16 | (green << 2 | green >> 4) << 8 | (blue << 3 | blue >> 2);
}

uint32_t mixed(uint32_t first, uint32_t second, uint32_t sixthsOfSecond) {
  auto channel = [&](int shift) {
    return ((first >> shift & 255) * (6 - sixthsOfSecond) + (second >> shift & 255) * sixthsOfSecond) / 6 << shift;
  };
  return channel(16) | channel(8) | channel(0);
}

// Reads the colours of a block: two stored ones and two between them, from which two bits per pixel choose. Without an
// alpha channel, the order of the stored colours may mean that there is only one in between, and black.
void readColors(ByteReader& reader, Block& block, bool fWithAlpha) {
  uint16_t bitsFirst = reader.uint16(), bitsSecond = reader.uint16();
  uint32_t first = colorOf(bitsFirst), second = colorOf(bitsSecond);
  bool fFour = fWithAlpha || bitsFirst > bitsSecond;
  uint32_t colors[] = {first, second, mixed(first, second, fFour ? 2 : 3), fFour ? mixed(first, second, 4) : 0};
  uint32_t choices = reader.uint32();
  for (uint32_t& pixel : block) {
    pixel |= colors[choices & 3];
    choices >>= 2;
  }
}

// Reads the alpha values of a block: two stored ones and six between them, or four and the extremes. Three bits per
// pixel choose.
void readAlphas(ByteReader& reader, Block& block) {
  uint32_t first = reader.uint8(), second = reader.uint8();
  std::array<uint32_t, 8> alphas = {first, second, 0, 0, 0, 0, 0, 255};
  uint32_t cstep = first > second ? 7 : 5;
  for (uint32_t i = 1; i < cstep; ++i) alphas[i + 1] = (first * (cstep - i) + second * i) / cstep;
  uint64_t choices = reader.uint16();
  choices |= uint64_t(reader.uint32()) << 16;
  for (uint32_t& pixel : block) {
    pixel |= alphas[choices & 7] << 24;
    choices >>= 3;
  }
}

}  // namespace blockPicture_cpp

Picture readBlockPicture(std::string_view bytes) {
  using namespace blockPicture_cpp;
  constexpr std::size_t kLengthSignature = 12;
  constexpr int kOpaque = 3, kWithAlpha = 5;
  ByteReader reader(bytes);
  reader.bytes(kLengthSignature);
  int kind = reader.uint8(), powerWidth = reader.uint8(), powerHeight = reader.uint8();
  reader.uint8();  // skips the number of sizes (mipmaps); the full one comes first
  std::string_view blocks = reader.bytes(reader.uint32());
  if (reader.fFailed()) throw Error("it is cut off");
  if (kind != kOpaque && kind != kWithAlpha) throw Error("its blocks are of an unknown kind, ", kind);
  if (powerWidth > kPowerMost || powerHeight > kPowerMost) throw Error("it is too large");

  Picture picture(1 << powerWidth, 1 << powerHeight);
  uint32_t* pixels = picture.pixelsForWriting();
  ByteReader in(blocks, std::endian::little);
  for (int y = 0; y < picture.height(); y += kSide) {
    for (int x = 0; x < picture.width(); x += kSide) {
      Block block{};
      if (kind == kWithAlpha) {
        readAlphas(in, block);
      } else {
        block.fill(0xFF000000);
      }
      readColors(in, block, kind == kWithAlpha);
      for (int row = 0; row < std::min(kSide, picture.height() - y); ++row) {
        std::copy_n(&block[std::size_t(row * kSide)], std::min(kSide, picture.width() - x),
                    pixels + std::ptrdiff_t(y + row) * picture.width() + x);
      }
    }
  }
  if (in.fFailed()) throw Error("it has no blocks for this GPU, or too few");
  return picture;
}

}  // namespace platform
