#include "platform/formats/ByteReader.h"

namespace platform {

std::size_t ByteReader::count(std::size_t cbyteEach) {
  int32_t count = int32();
  if (count <= 0) return 0;
  if (cbyteEach && std::size_t(count) > remaining() / cbyteEach) fail();
  return m_fFailed ? 0 : std::size_t(count);
}

void ByteReader::setPosition(std::size_t position) {
  if (position > m_bytes.size()) fail();
  if (!m_fFailed) m_position = position;
}

}  // namespace platform
