#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// The format around deflated data: a zlib stream with a checksum (RFC 1950), or nothing, as in ZIP archives.
enum class Deflated { Zlib, Raw };

// The limit for inflated data, since a few kilobytes can expand a thousandfold.
constexpr std::size_t kInflatedMost = 256 << 20;

// Throws an Error if the data is damaged, truncated or exceeds `cbyteMost`. Bytes after its end are ignored.
std::string inflate(std::string_view bytes, Deflated form = Deflated::Zlib, std::size_t cbyteMost = kInflatedMost);
std::string deflate(std::string_view bytes, Deflated form = Deflated::Zlib);

uint32_t crc32(std::string_view bytes);

}  // namespace platform
