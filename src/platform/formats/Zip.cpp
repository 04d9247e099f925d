/*
 * Reads and writes ZIP archives held in memory. Reading starts at the end record, which leads to
 * the directory; each directory entry then leads to its file's packed bytes, which are unpacked
 * and checked against size and checksum. Writing goes the other way: packed files first, then the
 * directory with their positions, then the end record.
 */
#include "platform/formats/Zip.h"

#include <algorithm>
#include <cstdint>
#include <initializer_list>

#include "base/Error.h"
#include "platform/formats/ByteReader.h"
#include "platform/formats/Zlib.h"

namespace platform {

namespace zip_cpp {

constexpr std::string_view kFile = "PK\3\4", kDirectoryEntry = "PK\1\2", kDirectoryEnd = "PK\5\6";
constexpr uint16_t kStored = 0, kDeflated = 8;

// Appends each number with its lowest byte first, so 0x800 in two bytes becomes 00 08.
void put(std::string& bytes, int cbyteEach, std::initializer_list<std::size_t> numbers) {
  for (std::size_t number : numbers) {
    for (int i = 0; i < cbyteEach; ++i) bytes += char(number >> 8 * i);
  }
}

// Finds a file's packed bytes behind its own header. The lengths of name and extra data are taken
// from that header, since they may differ from those in the directory.
std::string_view packedAt(std::string_view bytes, uint32_t position, uint32_t cbyte) {
  ByteReader reader(bytes, std::endian::little);
  reader.bytes(position);
  bool fFile = reader.bytes(4) == kFile;
  reader.bytes(22);  // skips what the directory has told already
  std::size_t cbyteName = reader.uint16(), cbyteExtra = reader.uint16();
  reader.bytes(cbyteName + cbyteExtra);
  std::string_view packed = reader.bytes(cbyte);
  if (!fFile || reader.fFailed()) throw Error("a file isn't where the ZIP archive's directory says");
  return packed;
}

}  // namespace zip_cpp

ZipFiles readZip(std::string_view bytes, std::size_t cbyteMost) {
  using namespace zip_cpp;
  // Searches backwards because the end record comes after all files and the directory.
  std::size_t end = bytes.rfind(kDirectoryEnd);
  if (end == bytes.npos) throw Error("no ZIP archive, or one that is cut off");
  ByteReader reader(bytes, std::endian::little);
  // Skips the signature, two disk numbers and the count for this disk, 4 + 2 + 2 + 2 bytes, to
  // reach the total count.
  reader.bytes(end + 10);
  uint16_t cfile = reader.uint16();
  reader.bytes(4);
  reader.setPosition(reader.uint32());

  ZipFiles files;
  while (cfile--) {
    bool fEntry = reader.bytes(4) == kDirectoryEntry;
    reader.bytes(6);  // skips versions and flags
    uint16_t method = reader.uint16();
    reader.bytes(4);  // skips the date
    uint32_t checksum = reader.uint32(), cbytePacked = reader.uint32(), cbyte = reader.uint32();
    std::size_t cbyteName = reader.uint16(), cbyteExtra = reader.uint16(), cbyteComment = reader.uint16();
    reader.bytes(8);  // skips disk and attributes
    uint32_t position = reader.uint32();
    std::string_view stName = reader.bytes(cbyteName);
    reader.bytes(cbyteExtra + cbyteComment);
    if (!fEntry || reader.fFailed()) throw Error("the ZIP archive's directory is damaged");
    if (method != kStored && method != kDeflated) throw Error(stName, " is packed in an unknown way");
    // Several entries may share the same packed bytes, so the packed size counts as well.
    if (std::max(cbyte, cbytePacked) > cbyteMost) throw Error("the ZIP archive is too large");
    // Can't wrap below zero after the check above. With 100 bytes allowed, a file of 60 leaves 40
    // for the rest.
    cbyteMost -= std::max(cbyte, cbytePacked);

    std::string_view packed = packedAt(bytes, position, cbytePacked);
    // The size from the directory is also the limit for inflating, so a file can't grow beyond
    // what was counted.
    std::string content = method == kStored ? std::string(packed) : inflate(packed, Deflated::Raw, cbyte);
    if (content.size() != cbyte || crc32(content) != checksum) throw Error(stName, " is damaged");
    // If a name occurs twice, the first file stays.
    files.emplace(stName, std::move(content));
  }
  return files;
}

std::string writeZip(const ZipFiles& files) {
  using namespace zip_cpp;
  constexpr std::size_t kVersion = 20, kNamesInUtf8 = 0x800, kFirstDay = 0x21;
  std::string bytes, directory;
  // The map's order by name and the constant date make the result depend on the files alone.
  for (const auto& [stName, content] : files) {
    std::string packed = deflate(content, Deflated::Raw), header;
    // These 26 bytes are the same in a file's header and in its directory entry, so they are built
    // once.
    put(header, 2, {kVersion, kNamesInUtf8, kDeflated, 0, kFirstDay});
    put(header, 4, {crc32(content), packed.size(), content.size()});
    put(header, 2, {stName.size(), 0});

    directory += kDirectoryEntry;
    put(directory, 2, {kVersion});
    directory += header;
    put(directory, 2, {0, 0, 0});
    // The position must be taken before the file is appended to `bytes` below.
    put(directory, 4, {0, bytes.size()});
    directory += stName;
    bytes.append(kFile).append(header).append(stName).append(packed);
  }
  std::size_t position = bytes.size();
  bytes.append(directory).append(kDirectoryEnd);
  put(bytes, 2, {0, 0, files.size(), files.size()});
  put(bytes, 4, {directory.size(), position});
  put(bytes, 2, {0});
  return bytes;
}

}  // namespace platform
