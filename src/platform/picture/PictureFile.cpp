/*
 * Decodes PNG, JPEG and ATF bytes into a Picture and encodes a Picture as PNG. read() picks a
 * decoder by the first bytes; those for PNG and JPEG read the header, let begin() check the size
 * and allocate the picture, and then have the library write its rows straight into those pixels.
 * Input position, picture, row pointer and error text are members of the reader, where the library
 * callbacks reach them. A library error jumps back to the setjmp in decodePng or decodeJpeg, which
 * returns false, and the caller gets an empty picture.
 */
#include "platform/picture/PictureFile.h"

#include <csetjmp>
#include <cstddef>
#include <cstdio>
#include <cstring>
#include <vector>

#include <jpeglib.h>
#include <png.h>

#include "base/Error.h"
#include "base/Log.h"
#include "base/Text.h"
#include "platform/picture/BlockPicture.h"
#include "platform/picture/Pixels.h"

namespace platform {

// Both libraries report errors by longjmp. So everything that must be released is held by these classes, outside the
// functions that are left that way, and those have no objects with destructors.
class PictureReader {
 public:
  Picture read(std::string_view bytes) {
    m_rest = bytes;
    bool fRead = false;
    if (bytes.starts_with("\x89PNG\r\n\x1a\n")) {
      fRead = readPng();
    } else if (bytes.starts_with("\xFF\xD8")) {
      fRead = readJpeg();
    } else if (bytes.starts_with("ATF")) {
      fRead = readBlocks();
    } else {
      fail(bytes.empty() ? "it is empty" : "neither PNG nor JPEG");
    }
    // After a failure m_picture may hold some decoded rows, so it isn't returned.
    return fRead ? std::move(m_picture) : Picture();
  }

  const char* stError() const { return m_stError; }

 private:
  // Limits for files from the network, since a small file can claim any size.
  static constexpr unsigned kMaxSide = 16384, kMaxArea = 32 * 1024 * 1024;

  struct JpegFailure : jpeg_error_mgr {
    std::jmp_buf jump;
    PictureReader* reader;
  };
  struct JpegSource : jpeg_source_mgr {
    PictureReader* reader;
  };

  // Copies the text, cutting it to the buffer's size, because the caller's buffer may be gone
  // after the jump.
  void fail(const char* stError) { std::snprintf(m_stError, sizeof m_stError, "%s", stError); }

  bool begin(unsigned width, unsigned height, bool fOpaque) {
    if (width > kMaxSide || height > kMaxSide || uint64_t(width) * height > kMaxArea) {
      std::snprintf(m_stError, sizeof m_stError, "too large: %u x %u", width, height);
      return false;
    }
    m_picture = Picture(int(width), int(height));
    m_row = reinterpret_cast<unsigned char*>(m_picture.pixelsForWriting());
    // Must follow pixelsForWriting, which clears the flag.
    m_picture.m_fOpaque = fOpaque;
    return m_row;
  }

  bool readPng() {
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, this, pngFailed, pngWarned);
    if (!png) return false;
    png_infop info = png_create_info_struct(png);
    bool fRead = info && decodePng(png, info);
    png_destroy_read_struct(&png, &info, nullptr);
    return fRead;
  }

  bool decodePng(png_structp png, png_infop info) {
    if (setjmp(png_jmpbuf(png))) return false;
    png_set_read_fn(png, this, pngRead);
    // Limits the memory for a single chunk to 8 MiB. This and the size limits must be set before
    // png_read_info, which already reads chunks.
    png_set_chunk_malloc_max(png, 8 << 20);
    png_set_user_limits(png, kMaxSide, kMaxSide);
    png_read_info(png, info);
    // Taken from the file's own format, before png_read_update_info changes `info` to the
    // converted one. A palette or RGB file with a tRNS chunk has transparency too.
    bool fOpaque = !(png_get_color_type(png, info) & PNG_COLOR_MASK_ALPHA) && !png_get_valid(png, info, PNG_INFO_tRNS);
    // These conversions bring grey, palette, 16-bit and RGB data to 8-bit blue, green, red, alpha.
    // The filler 0xFF is added where the file has no alpha.
    png_set_expand(png);
    png_set_strip_16(png);
    png_set_gray_to_rgb(png);
    png_set_bgr(png);
    png_set_filler(png, 0xFF, PNG_FILLER_AFTER);
    int cpass = png_set_interlace_handling(png);
    unsigned width = png_get_image_width(png, info), height = png_get_image_height(png, info);
    if (!begin(width, height, fOpaque)) return false;
    png_read_update_info(png, info);
    // The rows are written at distances of width * 4 bytes, so a longer row would run past the end
    // of the picture.
    if (png_get_rowbytes(png, info) != width * std::size_t(4)) png_error(png, "unexpected pixels");
    // An interlaced file takes several passes. Each adds its pixels to the same rows, so these
    // must keep what earlier passes wrote.
    for (int ipass = 0; ipass < cpass; ++ipass) {
      for (unsigned y = 0; y < height; ++y) png_read_row(png, m_row + std::size_t(y) * width * 4, nullptr);
    }
    // Reads up to the end chunk, so a file that is cut off after its last row fails too.
    png_read_end(png, nullptr);
    if (!fOpaque) {
      auto* pixels = reinterpret_cast<uint32_t*>(m_row);
      for (std::size_t i = 0, count = std::size_t(width) * height; i < count; ++i) pixels[i] = premultiply(pixels[i]);
    }
    return true;
  }

  static void pngRead(png_structp png, png_bytep out, std::size_t count) {
    std::string_view& rest = static_cast<PictureReader*>(png_get_io_ptr(png))->m_rest;
    if (count > rest.size()) png_error(png, "it is cut off");
    std::memcpy(out, rest.data(), count);
    rest.remove_prefix(count);
  }
  static void pngFailed(png_structp png, png_const_charp stError) {
    static_cast<PictureReader*>(png_get_error_ptr(png))->fail(stError);
    png_longjmp(png, 1);
  }
  // Without this function libpng would print its warnings to stderr.
  static void pngWarned(png_structp, png_const_charp) {}

  bool readJpeg() {
    jpeg_decompress_struct jpeg;
    JpegFailure failure;
    JpegSource source;
    jpeg.err = jpeg_std_error(&failure);
    failure.reader = this;
    failure.error_exit = jpegFailed;
    failure.output_message = [](j_common_ptr) {};
    jpeg_create_decompress(&jpeg);
    // The number of passes is limited: a small file can have thousands over a large picture, and would keep the decoder
    // busy for minutes.
    jpeg_progress_mgr progress{};
    progress.progress_monitor = [](j_common_ptr common) {
      if (reinterpret_cast<j_decompress_ptr>(common)->input_scan_number > 100) common->err->error_exit(common);
    };
    // Set after jpeg_create_decompress, which clears the structure except for a few members such
    // as `err`.
    jpeg.progress = &progress;
    jpeg.src = &source;
    source.reader = this;
    source.next_input_byte = reinterpret_cast<const JOCTET*>(m_rest.data());
    source.bytes_in_buffer = m_rest.size();
    source.init_source = source.term_source = [](j_decompress_ptr) {};
    source.resync_to_restart = jpeg_resync_to_restart;
    source.fill_input_buffer = jpegCutOff;
    source.skip_input_data = jpegSkip;
    bool fRead = decodeJpeg(jpeg, failure);
    jpeg_destroy_decompress(&jpeg);
    return fRead;
  }

  bool decodeJpeg(jpeg_decompress_struct& jpeg, JpegFailure& failure) {
    if (setjmp(failure.jump)) return false;
    jpeg_read_header(&jpeg, TRUE);
    // jpeg_read_header sets a default here, so the choice must come after it and before
    // jpeg_start_decompress. The library fills the alpha byte with 0xFF, so no premultiplying is
    // needed.
    jpeg.out_color_space = JCS_EXT_BGRA;
    if (!begin(jpeg.image_width, jpeg.image_height, true)) return false;
    jpeg_start_decompress(&jpeg);
    while (jpeg.output_scanline < jpeg.output_height) {
      JSAMPROW row = m_row + std::size_t(jpeg.output_scanline) * jpeg.output_width * 4;
      jpeg_read_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_decompress(&jpeg);
    return true;
  }

  static void jpegFailed(j_common_ptr jpeg) {
    auto* failure = static_cast<JpegFailure*>(jpeg->err);
    char stError[JMSG_LENGTH_MAX];
    failure->format_message(jpeg, stError);
    // jpegCutOff has already stored its reason when it gets here, and the library's general
    // message must not replace it.
    if (!*failure->reader->m_stError) failure->reader->fail(stError);
    std::longjmp(failure->jump, 1);
  }
  // The whole file is in memory, so if the library asks for more, the file is truncated.
  static boolean jpegCutOff(j_decompress_ptr jpeg) {
    static_cast<JpegSource*>(jpeg->src)->reader->fail("it is cut off");
    jpeg->err->error_exit(reinterpret_cast<j_common_ptr>(jpeg));
    return FALSE;
  }
  static void jpegSkip(j_decompress_ptr jpeg, long count) {
    if (count <= 0) return;
    // jpegCutOff leaves by longjmp, so the subtraction below can't wrap around.
    if (std::size_t(count) > jpeg->src->bytes_in_buffer) jpegCutOff(jpeg);
    jpeg->src->next_input_byte += count;
    jpeg->src->bytes_in_buffer -= std::size_t(count);
  }

  // This decoder reports errors by exception, which is turned into a false result and a reason, as
  // with the other two.
  bool readBlocks() {
    try {
      m_picture = readBlockPicture(m_rest);
    } catch (const Error& error) {
      fail(error.what());
    }
    return !m_picture.fEmpty();
  }

  std::string_view m_rest;
  Picture m_picture;
  unsigned char* m_row = nullptr;
  char m_stError[JMSG_LENGTH_MAX] = "";
};

namespace pictureFile_cpp {

void append(png_structp png, png_bytep bytes, std::size_t count) {
  static_cast<std::string*>(png_get_io_ptr(png))->append(reinterpret_cast<const char*>(bytes), count);
}

bool encode(png_structp png, png_infop info, const Picture& picture, PngSize size, unsigned char* row) {
  if (setjmp(png_jmpbuf(png))) return false;
  unsigned width = unsigned(picture.width()), height = unsigned(picture.height());
  png_set_compression_level(png, size == PngSize::Quick ? 1 : 6);
  if (size == PngSize::Quick) png_set_filter(png, 0, PNG_FILTER_SUB);
  // Opaque pictures are written without alpha, from which decodePng recognises them as opaque
  // again.
  png_set_IHDR(png, info, width, height, 8, picture.fOpaque() ? PNG_COLOR_TYPE_RGB : PNG_COLOR_TYPE_RGB_ALPHA,
               PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
  png_write_info(png, info);
  for (unsigned y = 0; y < height; ++y) {
    const uint32_t* pixels = picture.pixels() + std::size_t(y) * width;
    unsigned char* out = row;
    for (unsigned x = 0; x < width; ++x) {
      // PNG stores colours that aren't premultiplied. With alpha 128 a premultiplied 50 is written
      // as 100, and reading turns it back into 50.
      uint32_t argb = unpremultiply(pixels[x]);
      *out++ = (unsigned char)(argb >> 16);
      *out++ = (unsigned char)(argb >> 8);
      *out++ = (unsigned char)argb;
      if (!picture.fOpaque()) *out++ = (unsigned char)(argb >> 24);
    }
    png_write_row(png, row);
  }
  png_write_end(png, info);
  return true;
}

}  // namespace pictureFile_cpp

Picture decodePicture(std::string_view bytes, std::string& stError) {
  PictureReader reader;
  Picture picture = reader.read(bytes);
  stError = picture.fEmpty() ? reader.stError() : "";
  return picture;
}

Picture readPicture(std::string_view bytes, std::string_view source) {
  std::string stError;
  Picture picture = decodePicture(bytes, stError);
  if (picture.fEmpty()) {
    logLine(LogLevel::Warn, "Picture", text("Picture: can't read ", source, ": ", stError));
  }
  return picture;
}

std::string writePng(const Picture& picture, PngSize size) {
  std::string bytes;
  if (picture.fEmpty()) return bytes;
  // Room for four bytes per pixel; opaque pictures use three. It lives here, since a jump inside
  // encode would skip its destructor there.
  std::vector<unsigned char> row(std::size_t(picture.width()) * 4);
  png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
  png_infop info = png ? png_create_info_struct(png) : nullptr;
  if (info) {
    png_set_write_fn(png, &bytes, pictureFile_cpp::append, nullptr);
    // After an error some output may have been appended already; an empty string tells the caller
    // of the failure.
    if (!pictureFile_cpp::encode(png, info, picture, size, row.data())) bytes.clear();
  }
  png_destroy_write_struct(&png, &info);
  return bytes;
}

}  // namespace platform
