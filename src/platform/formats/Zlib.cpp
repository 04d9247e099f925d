/*
 * Wraps zlib for whole blocks in memory. A Stream holds the library's state and input, and frees
 * that state on every way out, including errors. Inflating grows its output step by step up to a
 * limit, while deflating reserves the largest possible size and finishes in one call.
 */
#include "platform/formats/Zlib.h"

#include <zlib.h>

#include <algorithm>

#include "base/Error.h"

namespace platform {
namespace zlib_cpp {

int windowBits(Deflated form) {
  // Negative window bits tell zlib to use neither header nor checksum.
  return form == Deflated::Raw ? -MAX_WBITS : MAX_WBITS;
}

// The library's state for one block of data, which is freed with this object.
struct Stream : z_stream {
  int (*end)(z_stream*);

  // The zeroed base makes zlib use its own memory functions, and lets `end` run harmlessly if
  // initialization fails.
  Stream(std::string_view bytes, int (*end)(z_stream*)) : z_stream(), end(end) {
    next_in = (Bytef*)bytes.data();
    avail_in = uInt(bytes.size());
    // zlib counts input in a narrower type, so a size that changes in the conversion is refused.
    if (avail_in != bytes.size()) throw Error("a block of ", bytes.size(), " bytes is too large");
  }
  Stream(const Stream&) = delete;
  ~Stream() { end(this); }

  // Makes the library's output continue after the first `cbyte` bytes of `out`.
  void giveRoom(std::string& out, std::size_t cbyte) {
    // Must be set again after each resize, which may move the text's memory.
    next_out = (Bytef*)out.data() + cbyte;
    avail_out = uInt(std::min<std::size_t>(out.size() - cbyte, UINT32_MAX));
  }
};

}  // namespace zlib_cpp

std::string inflate(std::string_view bytes, Deflated form, std::size_t cbyteMost) {
  zlib_cpp::Stream stream(bytes, inflateEnd);
  if (inflateInit2(&stream, zlib_cpp::windowBits(form)) != Z_OK) throw Error("no memory to inflate");
  std::string out;
  std::size_t cbyte = 0;
  while (true) {
    // One byte beyond the limit tells output that is too long from output that fits exactly. For
    // 10 bytes of input the room is 104 bytes, then doubles.
    out.resize(std::min(cbyteMost + 1, std::max(cbyte * 2, bytes.size() * 4 + 64)));
    stream.giveRoom(out, cbyte);
    int result = ::inflate(&stream, Z_NO_FLUSH);
    cbyte = std::size_t((char*)stream.next_out - out.data());
    if (cbyte > cbyteMost) throw Error("inflates to more than ", cbyteMost, " bytes");
    if (result == Z_STREAM_END) break;
    // Z_BUF_ERROR only means that no progress was possible; the next lines tell full output from
    // missing input.
    if (result != Z_OK && result != Z_BUF_ERROR) {
      throw Error("can't be inflated: ", stream.msg ? stream.msg : "unknown form", " after ", stream.total_in,
                  " bytes");
    }
    // Room is left but the stream hasn't ended, so the input has run out.
    if (stream.avail_out) throw Error("can't be inflated: cut off after ", bytes.size(), " bytes");
  }
  out.resize(cbyte);
  return out;
}

std::string deflate(std::string_view bytes, Deflated form) {
  zlib_cpp::Stream stream(bytes, deflateEnd);
  constexpr int kMemoryLevel = 8;  // the library's default
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, zlib_cpp::windowBits(form), kMemoryLevel,
                   Z_DEFAULT_STRATEGY) != Z_OK) {
    throw Error("no memory to deflate");
  }
  // With this much room a single call with Z_FINISH can complete the stream.
  std::string out(deflateBound(&stream, uLong(bytes.size())), '\0');
  stream.giveRoom(out, 0);
  if (::deflate(&stream, Z_FINISH) != Z_STREAM_END) throw Error("can't be deflated");
  out.resize(stream.total_out);
  return out;
}

uint32_t crc32(std::string_view bytes) {
  return uint32_t(::crc32_z(0, (const Bytef*)bytes.data(), bytes.size()));
}

}  // namespace platform
