#include "standin/art/BlockPicture.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <cstdlib>

#include "platform/formats/ByteWriter.h"

namespace standin {

namespace blockPicture_cpp {

using platform::Picture;
using Block = std::array<uint32_t, 16>;

int channel(uint32_t pixel, int shift) {
  return int(pixel >> shift & 255);
}

int distance(uint32_t a, uint32_t b) {
  int sum = 0;
  for (int shift : {0, 8, 16}) sum += std::abs(channel(a, shift) - channel(b, shift));
  return sum;
}

uint16_t bitsOf(uint32_t color) {
  return uint16_t(channel(color, 16) >> 3 << 11 | channel(color, 8) >> 2 << 5 | channel(color, 0) >> 3);
}

// Appends a number in the file's byte order, little-endian.
void writeNumber(std::string& file, uint64_t value, int cbyte) {
  for (; cbyte > 0; --cbyte, value >>= 8) file += char(value & 255);
}

// Writes a block's alphas, as steps on a scale of eight between the lowest and the highest.
void writeAlphas(std::string& file, const Block& block) {
  auto [least, most] = std::ranges::minmax(block, {}, [](uint32_t pixel) { return pixel >> 24; });
  int low = channel(least, 24), high = channel(most, 24);
  uint64_t choices = 0;
  for (std::size_t i = 0; high > low && i < block.size(); ++i) {
    uint64_t step = uint64_t(((high - channel(block[i], 24)) * 7 * 2 + high - low) / (2 * (high - low)));
    choices |= (step == 0 ? 0 : step == 7 ? 1 : step + 1) << (3 * i);
  }
  writeNumber(file, uint64_t(high), 1);
  writeNumber(file, uint64_t(low), 1);
  writeNumber(file, choices, 6);
}

// Writes a block's colours, as steps on a scale of four between the two that differ most.
void writeColors(std::string& file, const Block& block) {
  uint32_t first = block[0], second = block[0];
  for (std::size_t i = 0; i < block.size(); ++i) {
    for (std::size_t j = i + 1; j < block.size(); ++j) {
      if (distance(block[i], block[j]) > distance(first, second)) first = block[i], second = block[j];
    }
  }
  if (bitsOf(first) < bitsOf(second)) std::swap(first, second);
  int whole = distance(first, second);
  uint32_t choices = 0;
  for (std::size_t i = 0; bitsOf(first) != bitsOf(second) && i < block.size(); ++i) {
    constexpr uint32_t kCodes[] = {0, 2, 3, 1};
    int step = (distance(first, block[i]) * 3 * 2 + whole) / (2 * whole);
    choices |= kCodes[std::min(step, 3)] << (2 * i);
  }
  writeNumber(file, bitsOf(first), 2);
  writeNumber(file, bitsOf(second), 2);
  writeNumber(file, choices, 4);
}

}  // namespace blockPicture_cpp

std::string writeBlockPicture(const platform::Picture& picture) {
  using namespace blockPicture_cpp;
  unsigned width = std::bit_ceil(unsigned(picture.width())), height = std::bit_ceil(unsigned(picture.height()));
  std::string blocks;
  for (int y = 0; y < int(height); y += 4) {
    for (int x = 0; x < int(width); x += 4) {
      Block block{};
      for (int i = 0; i < 16; ++i) {
        if (x + i % 4 < picture.width() && y + i / 4 < picture.height())
          block[std::size_t(i)] = picture.pixels()[std::ptrdiff_t(y + i / 4) * picture.width() + x + i % 4];
      }
      if (!picture.fOpaque()) writeAlphas(blocks, block);
      writeColors(blocks, block);
    }
  }
  constexpr std::size_t kLengthHead = 12;
  constexpr int kVersion = 3;
  platform::ByteWriter file;
  file.bytes("ATF");
  file.int32(0xFF);
  file.int8(kVersion);
  file.int32(0);
  file.int8(picture.fOpaque() ? 3 : 5);
  file.int8(std::countr_zero(width));
  file.int8(std::countr_zero(height));
  file.int8(1);
  file.int32(int64_t(blocks.size()));
  file.bytes(blocks);
  for (int i = 0; i < 2; ++i) file.int32(0);  // there is no data for phones' GPUs
  file.setInt32(kLengthHead - 4, int32_t(file.size() - kLengthHead));
  return file.take();
}

}  // namespace standin
