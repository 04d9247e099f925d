#include "platform/formats/ByteWriter.h"

#include "base/Error.h"

namespace platform {

void ByteWriter::text(std::string_view text) {
  if (text.size() > 0xFFFF) throw Error("a text of ", text.size(), " bytes is too long to be written");
  int16(int64_t(text.size()));
  bytes(text);
}

void ByteWriter::setInt32(std::size_t position, int32_t value) {
  if (position + 4 > m_bytes.size()) throw Error("nothing was written yet at ", position);
  for (int i = 0; i < 4; ++i) m_bytes[position + i] = char(uint32_t(value) >> (24 - 8 * i));
}

}  // namespace platform
