/*
 * Appends to a buffer kept longer than its content, with `m_size` marking where the content ends.
 * Appending first checks the room left and calls grow() if it is too small; take() cuts off the
 * spare room.
 */
#include "platform/formats/ByteWriter.h"

#include <algorithm>

#include "base/Error.h"

namespace platform {

void ByteWriter::text(std::string_view text) {
  if (text.size() > 0xFFFF) throw Error("a text of ", text.size(), " bytes is too long to be written");
  int16(int64_t(text.size()));
  bytes(text);
}

void ByteWriter::bytes(std::string_view bytes) {
  if (m_buffer.size() - m_size < bytes.size()) grow(bytes.size());
  std::copy_n(bytes.data(), bytes.size(), m_buffer.data() + m_size);
  m_size += bytes.size();
}

void ByteWriter::setInt32(std::size_t position, int32_t value) {
  if (position + 4 > m_size) throw Error("nothing was written yet at ", position);
  for (std::size_t i = 0; i < 4; ++i) m_buffer[position + i] = char(uint32_t(value) >> (24 - 8 * i));
}

std::string ByteWriter::take() {
  m_buffer.resize(std::exchange(m_size, 0));
  return std::exchange(m_buffer, {});
}

void ByteWriter::grow(std::size_t cbyte) {
  // Doubling keeps repeated appends cheap: an empty buffer that needs 8 bytes gets 240, the next
  // growth 720.
  m_buffer.resize(std::max(m_size + cbyte, 2 * m_buffer.size() + 240));
}

}  // namespace platform
