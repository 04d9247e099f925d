/*
 * Turns messages into text frames and back, and cuts a received stream into frames at its zero
 * bytes. On the way out, `writeFrame` has the message write its bytes and `frameOf` wraps them in
 * Base64. On the way in, `FrameSplitter` keeps bytes until a frame is complete, and `readFrame`
 * decodes that frame and hands the bytes to `Message`. Errors thrown while reading are caught
 * here, so a bad frame costs one message and not the connection's loop.
 */
#include "server/gameserver/messages/MessageFrame.h"

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "platform/formats/Base64.h"
#include "platform/formats/ByteWriter.h"

namespace server {

namespace messageFrame_cpp {

using core::Output;

constexpr std::string_view kBegin = "<m>", kEnd = "</m>";

// The beginning of the received bytes, in a form that can be logged.
std::string excerpt(std::string_view bytes) {
  std::string result(bytes.substr(0, 1000));
  for (char& character : result) {
    // Without the cast, bytes from 0x80 on would be negative where `char` is signed, and would be
    // replaced as well.
    if (uint8_t(character) < ' ' || character == 127) character = '.';
  }
  return result;
}

std::string decode(std::string_view frame) {
  std::string_view payload = frame;
  while (payload.starts_with(kBegin)) payload.remove_prefix(kBegin.size());
  // The first end marker counts, and whatever follows it is ignored.
  std::size_t end = payload.find(kEnd);
  if (end == payload.npos) throw Error("it has no end");
  return platform::decodeBase64(payload.substr(0, end));
}

}  // namespace messageFrame_cpp

std::string writeFrame(const Message& msg) {
  platform::ByteWriter bytes;
  if (!msg.writeMessage(bytes)) throw Error("Error writing message to byte array");
  return frameOf(bytes.result());
}

std::string frameOf(std::string_view bytes) {
  using namespace messageFrame_cpp;
  std::string frame;
  // Base64 makes four characters of every three bytes begun: 17 bytes give (17 + 2) / 3 * 4 = 24
  // characters, and the frame has 3 + 24 + 4 + 1 = 32.
  frame.reserve(kBegin.size() + (bytes.size() + 2) / 3 * 4 + kEnd.size() + 1);
  frame += kBegin;
  platform::appendBase64(frame, bytes);
  frame += kEnd;
  frame += '\0';
  return frame;
}

Message readFrame(std::string_view frame, bool* fWhole) {
  using namespace messageFrame_cpp;
  // The two markers alone take 7 characters, so anything shorter than 8 has no content.
  if (frame.size() < 8) {
    Output::error("MessageFrame", "invalid data length ", frame.size());
    return {};
  }
  try {
    Message msg;
    if (msg.readMessage(decode(frame))) return msg;
    // A dropped frame leaves the flag as it was, so the caller has to set it to true beforehand.
    if (fWhole) *fWhole = false;
    Output::error("MessageFrame", "--------------BAD MESSAGE------------");
    Output::error("MessageFrame", excerpt(msg.toString()));
    Output::error("MessageFrame", "sData: ", excerpt(frame));
    Output::error("MessageFrame", "decoded: ", excerpt(decode(frame)));
    return msg;
  } catch (const Error& error) {
    Output::error("MessageFrame", "Dropped a frame of ", frame.size(), " characters: ", error.what());
    return {};
  }
}

Message readStartOfFrame(std::string_view frame) {
  using namespace messageFrame_cpp;
  // Length, header and type take 13 bytes. 20 characters of Base64 contain these, and end with a complete group.
  constexpr std::size_t kCharacters = 20;
  if (!frame.starts_with(kBegin)) return {};
  std::string_view payload = frame.substr(kBegin.size(), kCharacters);
  try {
    // A short frame may have its end marker within these characters, so the text is cut at the
    // first '<'.
    std::string bytes = platform::decodeBase64(payload.substr(0, payload.find('<')));
    Message msg;
    // Adds the counts for no fields and no children.
    if (bytes.size() >= 13) msg.readMessage(bytes.substr(0, 13) + std::string(4, '\0'));
    return msg;
  } catch (const Error&) {
    return {};
  }
}

void FrameSplitter::add(std::string_view bytes) {
  // Returned frames are removed here and not in `next`, because their views point into this
  // buffer. `m_positionSearched` is never less than `m_positionNext`, so the subtraction can't
  // wrap around.
  m_received.erase(0, m_positionNext);
  m_positionSearched -= m_positionNext;
  m_positionNext = 0;
  m_received += bytes;
}

bool FrameSplitter::next(std::string_view& frame) {
  for (;;) {
    // Continues where the last search stopped, so a long frame that arrives in many pieces is
    // searched only once.
    std::size_t end = m_received.find('\0', m_positionSearched);
    if (end == m_received.npos) break;
    frame = std::string_view(m_received).substr(m_positionNext, end - m_positionNext);
    m_positionNext = m_positionSearched = end + 1;
    // The zero byte that ends a skipped frame clears the flag. The remainder before it is dropped,
    // and the search goes on with the frame behind it.
    if (!std::exchange(m_fSkipping, false)) return true;
  }
  m_positionSearched = m_received.size();
  if (m_received.size() - m_positionNext > kLargestFrame) {
    if (!m_fSkipping) core::Output::error("MessageFrame", "Skipped a frame longer than ", kLargestFrame, " characters");
    m_fSkipping = true;
    // Gives up what has arrived so far, so that the next `add` frees it. The flag stays set until
    // the end of the frame is found, which also keeps the log to one line per frame.
    m_positionNext = m_positionSearched;
  }
  return false;
}

}  // namespace server
