#include <cstddef>
#include <cstdint>
#include <stdexcept>

#include "base/Error.h"
#include "core/debugging/OutputDelegates.h"
#include "platform/formats/ByteWriter.h"
#include "server/gameserver/messages/MessageFrame.h"

// Any bytes that a connection receives may be rejected, but must do no harm. A message that was read is written again
// unchanged. tools/fuzz looks for bytes that break this; MessageFuzzTest tries those in MessageFuzzCorpus/, and
// variations of them.

namespace messageFuzz_cpp {

using namespace server;

// Reads every field as every type.
void readAll(const MessageBody& body) {
  for (const MessageField& field : body.getFields()) {
    if (!body.fHasField(field.tag())) throw std::logic_error("a field isn't found");
    field.integer();
    field.boolean();
    field.string();
    field.toString();
    for (int i = 0; i < 3; ++i) {
      try {
        i == 0 ? void(field.longValue()) : i == 1 ? void(field.fixedPoint()) : void(field.byteArray());
      } catch (const base::Error&) {
        // The field has another type.
      }
    }
  }
  for (const MessageBody& child : body.getChildren()) readAll(child);
}

std::string write(const Message& msg, bool (Message::*form)(platform::ByteWriter&) const) {
  platform::ByteWriter bytes;
  if (!(msg.*form)(bytes)) throw std::logic_error("a message that was read can't be written");
  return bytes.take();
}

void check(const Message& msg) {
  if (!msg) return;
  readAll(msg);
  std::string bytes = write(msg, &Message::writeMessage);
  Message again, restored;
  if (!again.readMessage(bytes) || write(again, &Message::writeMessage) != bytes) {
    throw std::logic_error("a message changes when it is written");
  }
  if (!restored.readExternal(write(msg, &Message::writeExternal)) || write(restored, &Message::writeMessage) != bytes) {
    throw std::logic_error("a message changes when it is stored");
  }
}

}  // namespace messageFuzz_cpp

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, std::size_t size) {
  using namespace messageFuzz_cpp;
  struct Muted {
    Muted() { core::DefaultOutputDelegate::fMuted = true; }
    ~Muted() { core::DefaultOutputDelegate::fMuted = false; }
  } muted;
  std::string_view bytes((const char*)data, size);

  FrameSplitter frames;
  frames.add(bytes.substr(0, size / 2));
  frames.add(bytes.substr(size / 2));
  for (std::string_view frame; frames.next(frame);) check(readFrame(frame));

  Message msg;
  try {
    msg.readMessage(std::string(bytes));
  } catch (const base::Error&) {
    // The message is cut short.
  }
  check(msg);
  return 0;
}
