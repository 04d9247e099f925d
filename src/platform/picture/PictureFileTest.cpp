/*
 * Tests reading and writing by round trips and by damaged input. A gradient picture and JPEG files
 * made in memory by writeJpeg go through the reader, and the results are compared by pixels and by
 * the opaque flag. Damaged files are made from correct ones by cutting them at many lengths and by
 * changing one byte at a time.
 */
#include "platform/picture/PictureFile.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <cstdio>

#include <gtest/gtest.h>
#include <jpeglib.h>

#include <cstdlib>

#include "platform/picture/Canvas.h"

namespace platform {

namespace pictureFileTest_cpp {

Picture sample() {
  Canvas canvas(24, 16);
  canvas.fill(Path({0, 0, 24, 16}), Paint::linear({0, 0}, {24, 0}, {{0, 0xFF0000}, {1, 0x00FF00, 0.25}}));
  return canvas.finish();
}

std::string writeJpeg(const Picture& picture, bool fProgressive) {
  jpeg_compress_struct jpeg;
  jpeg_error_mgr errors;
  jpeg.err = jpeg_std_error(&errors);
  jpeg_create_compress(&jpeg);
  unsigned char* bytes = nullptr;
  unsigned long count = 0;
  jpeg_mem_dest(&jpeg, &bytes, &count);
  jpeg.image_width = JDIMENSION(picture.width());
  jpeg.image_height = JDIMENSION(picture.height());
  jpeg.input_components = 4;
  jpeg.in_color_space = JCS_EXT_BGRA;
  // Derives its defaults from in_color_space, so that must be set before.
  jpeg_set_defaults(&jpeg);
  if (fProgressive) jpeg_simple_progression(&jpeg);
  jpeg_start_compress(&jpeg, TRUE);
  while (jpeg.next_scanline < jpeg.image_height) {
    auto* row =
        reinterpret_cast<JSAMPROW>(const_cast<uint32_t*>(picture.pixels()) + jpeg.next_scanline * jpeg.image_width);
    jpeg_write_scanlines(&jpeg, &row, 1);
  }
  // The final size is stored in `count` here, so the bytes can be copied only afterwards. The
  // buffer comes from malloc, and this function has to free it.
  jpeg_finish_compress(&jpeg);
  jpeg_destroy_compress(&jpeg);
  std::string file(reinterpret_cast<char*>(bytes), count);
  std::free(bytes);
  return file;
}

// Gives the largest difference in one of the four channels: 0xFF40A0E0 and 0xFF42A0DD differ by 2
// in red and 3 in blue, so the result is 3.
int distance(uint32_t a, uint32_t b) {
  int worst = 0;
  for (int shift = 0; shift < 32; shift += 8) {
    worst = std::max(worst, std::abs(int(a >> shift & 255) - int(b >> shift & 255)));
  }
  return worst;
}

}  // namespace pictureFileTest_cpp

using namespace pictureFileTest_cpp;

TEST(PictureFile, pngKeepsEveryPixel) {
  Picture picture = sample();
  for (PngSize size : {PngSize::Small, PngSize::Quick}) {
    Picture back = readPicture(writePng(picture, size), "test");
    EXPECT_EQ(back, picture);
    EXPECT_FALSE(back.fOpaque());
  }
  EXPECT_EQ(writePng(Picture()), "");
}

TEST(PictureFile, jpegIsReadAndStaysOpaque) {
  Picture picture(20, 30, 0xFF40A0E0);
  for (bool fProgressive : {false, true}) {
    Picture back = readPicture(writeJpeg(picture, fProgressive), "test");
    ASSERT_EQ(back.width(), 20);
    ASSERT_EQ(back.height(), 30);
    // JPEG loses some accuracy, so small differences are accepted.
    EXPECT_LE(distance(back.pixel(10, 10), 0xFF40A0E0), 3);
    EXPECT_TRUE(back.fOpaque());
    Picture again = readPicture(writePng(back), "test");
    EXPECT_TRUE(again.fOpaque());
    EXPECT_EQ(again, back);
    again.setPixel(0, 0, 0);
    EXPECT_FALSE(again.fOpaque());
  }
}

TEST(PictureFile, brokenFilesGiveAnEmptyPictureAndAReason) {
  std::string png = writePng(sample()), stError;
  for (const std::string& file : {png, writeJpeg(sample(), false), writeJpeg(sample(), true)}) {
    // For a file of 100 bytes the lengths are 0 to 97, so at least three bytes are missing.
    for (std::size_t length = 0; length + 2 < file.size(); ++length) {
      EXPECT_TRUE(decodePicture(std::string_view(file).substr(0, length), stError).fEmpty()) << length;
      EXPECT_NE(stError, "");
    }
    // A changed byte may change the picture, but must not cause access outside its memory.
    for (std::size_t i = 0; i < file.size(); ++i) {
      std::string changed = file;
      // The mask runs from 1 to 255 and is never 0, so the byte really changes; for i = 7 it is 5.
      changed[i] = char(changed[i] ^ (1 + i * 37 % 255));
      decodePicture(changed, stError);
    }
  }
  // A header that claims 60000 x 60000 pixels, with a correct checksum.
  std::string bomb = png;
  bomb.replace(16, 8, std::string("\0\0\xEA\x60\0\0\xEA\x60", 8));
  EXPECT_TRUE(decodePicture(bomb, stError).fEmpty());
}

}  // namespace platform
