#include "standin/art/BlockPicture.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include <gtest/gtest.h>

#include "platform/picture/PictureFile.h"
#include "standin/art/Brush.h"

namespace standin {

TEST(BlockPicture, isReadAsItWasPainted) {
  Brush brush(300, 90, 1);
  brush.text("Corvella", {100, 10, 190, 70});
  brush.symbol("🎲", {10, 10, 70, 70});
  Picture picture = brush.finish();
  std::string stError, file = writeBlockPicture(picture);
  Picture back = platform::decodePicture(file, stError);
  ASSERT_EQ(stError, "");
  EXPECT_EQ(back.width(), 512);
  EXPECT_EQ(back.height(), 128);
  double sum = 0;
  for (int i = 0; i < 300 * 90; ++i) {
    uint32_t a = picture.pixels()[i], b = back.pixels()[i / 300 * 512 + i % 300];
    for (int shift : {0, 8, 16, 24}) sum += std::abs(int(a >> shift & 255) - int(b >> shift & 255));
  }
  EXPECT_LT(sum / (300 * 90 * 4), 2);

  for (std::size_t length = 0; length < file.size() - 8; length += 1 + length / 8) {
    EXPECT_TRUE(platform::decodePicture(std::string_view(file).substr(0, length), stError).fEmpty()) << length;
    EXPECT_NE(stError, "");
  }
}

// The test blocks are written as other programs do it.
TEST(BlockPicture, knowsBothKindsOfBlocks) {
  using namespace std::string_literals;
  std::string head = "ATF\0\0\0\xFF\x03\0\0\0\x18"s, end(8, '\0');
  std::string red = "\x00\xF8"s, blue = "\x1F\x00"s, choices = "\xE4\xE4\xE4\xE4"s;  // 0 1 2 3 in each row
  std::string stError;
  auto row = [&](const std::string& kind, const std::string& block) {
    Picture picture =
        platform::decodePicture(head + kind + "\2\2\1"s + "\0\0\0"s + char(block.size()) + block + end, stError);
    EXPECT_EQ(stError, "");
    std::vector<uint32_t> pixels;
    for (int x = 0; x < 4; ++x) pixels.push_back(picture.pixel(x, 0));
    return pixels;
  };
  using Row = std::vector<uint32_t>;
  EXPECT_EQ(row("\3", red + blue + choices), (Row{0xFFFF0000, 0xFF0000FF, 0xFFAA0055, 0xFF5500AA}));
  EXPECT_EQ(row("\3", blue + red + choices), (Row{0xFF0000FF, 0xFFFF0000, 0xFF7F007F, 0xFF000000}));
  std::string allOpaque = "\xFF\xFF"s + std::string(6, '\0');
  EXPECT_EQ(row("\5", allOpaque + blue + red + choices), (Row{0xFF0000FF, 0xFFFF0000, 0xFF5500AA, 0xFFAA0055}));
}

}  // namespace standin
