#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// How deflated data is wrapped: as a zlib stream with a checksum (RFC 1950), or not at all, as in ZIP archives.
enum class Deflated { Zlib, Raw };

// What inflated data may take up. A few kilobytes can be made to grow a thousandfold.
constexpr std::size_t kInflatedMost = 256 << 20;

// Throws an Error when the data is damaged, cut off or grows beyond `cbyteMost`. Bytes behind its end are ignored.
std::string inflate(std::string_view bytes, Deflated form = Deflated::Zlib, std::size_t cbyteMost = kInflatedMost);
std::string deflate(std::string_view bytes, Deflated form = Deflated::Zlib);

uint32_t crc32(std::string_view bytes);

}  // namespace platform
