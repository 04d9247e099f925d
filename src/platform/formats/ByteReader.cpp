#include "platform/formats/ByteReader.h"

namespace platform {

uint64_t ByteReader::unsignedOf(std::size_t cbyte) {
  std::string_view taken = bytes(cbyte);
  uint64_t value = 0;
  for (std::size_t i = 0; i < taken.size(); ++i) {
    value = value << 8 | (unsigned char)taken[m_order == std::endian::big ? i : taken.size() - 1 - i];
  }
  return value;
}

std::string_view ByteReader::bytes(std::size_t count) {
  if (count > remaining()) fail();
  if (m_fFailed) return {};
  std::string_view taken = m_bytes.substr(m_position, count);
  m_position += count;
  return taken;
}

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

void ByteReader::fail() {
  m_fFailed = true;
  m_position = m_bytes.size();
}

}  // namespace platform
