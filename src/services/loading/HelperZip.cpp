/*
 * Walks through an archive's local headers from the front and inflates the first deflated entry
 * that has any bytes.
 */
#include "services/loading/HelperZip.h"

#include "base/Error.h"
#include "platform/formats/ByteReader.h"
#include "platform/formats/Zlib.h"

namespace services {

std::string HelperZip::extract(std::string_view rgbyteZip) {
  constexpr uint32_t kFileHeader = 0x04034B50;
  constexpr uint8_t kDeflated = 8;
  platform::ByteReader reader(rgbyteZip, std::endian::little);
  // The first other signature, such as that of the central directory, ends the search.
  while (!reader.fEnd() && reader.uint32() == kFileHeader) {
    reader.bytes(4);  // skips version and flags
    uint8_t method = uint8_t(reader.uint16());
    reader.bytes(8);  // skips date and checksum
    uint32_t cbyteCompressed = reader.uint32();
    reader.bytes(4);
    uint16_t cbyteName = reader.uint16(), cbyteExtra = reader.uint16();
    reader.bytes(std::size_t(cbyteName) + cbyteExtra);
    std::string_view bytes = reader.bytes(cbyteCompressed);
    if (reader.fFailed()) throw Error("The ZIP archive is cut off");
    // Stored entries and empty ones, such as folders, are passed over; the reader already stands
    // at the next header.
    if (method == kDeflated && !bytes.empty()) return platform::inflate(bytes, platform::Deflated::Raw);
  }
  return {};
}

}  // namespace services
