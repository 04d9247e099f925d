/*
 * Expands one list of fields, PlayerFields.inc, with a different FIELD macro in each function, so
 * that both formats write and read the same values. PLAYER is defined while the list is expanded
 * for the player and undefined for its three items, which lets the list tell them apart. The
 * functions at the end pass one step each to measure(), which runs it in the timed loop and
 * reports allocations per step.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "Player.pb.h"
#include "platform/formats/Base64.h"
#include "platform/formats/ByteWriter.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

// Measures a player record of 60 fields with three items in the game server's format, and compares it with the same
// record in protobuf. A step either fills every field and writes the bytes, as a request does, or reads the bytes and
// gets every field, as an answer does. "Frame" adds the Base64 in which messages travel.

namespace messageBench_cpp {

using server::Tag;

// This function and the next three are picked by FIELD through the type's name: an entry of type
// Integer becomes body.addInteger(Tag::tag, toInteger(value)). Only toLong() changes the type by a
// call; the others fix it through their parameter.
int32_t toInteger(int32_t value) {
  return value;
}
core::Long toLong(int64_t value) {
  return core::Long::fromInt64(value);
}
bool toBoolean(bool value) {
  return value;
}
const char* toString(const char* value) {
  return value;
}

server::Message fillMessage() {
  server::Message msg = server::Message::makeMessage(server::MsgTag::kTagMessagePlayerInfo);
  server::MessageBody body = msg.getBody();
#define FIELD(type, tag, name, value) body.add##type(Tag::tag, to##type(value));
#define PLAYER
#include "PlayerFields.inc"
#undef PLAYER
  for (int i = 0; i < 3; ++i) {
    // From here body stands for the new child, so the same expansion fills an item instead of the
    // player.
    body = msg.createChild(Tag::kDBItems);
#include "PlayerFields.inc"
  }
#undef FIELD
  return msg;
}

std::string writeMessage() {
  platform::ByteWriter bytes;
  fillMessage().writeMessage(bytes);
  return bytes.take();
}

void askMessage(const server::Message& msg) {
// DoNotOptimize makes the compiler produce every value, although nothing uses it.
#define FIELD(type, tag, name, value) benchmark::DoNotOptimize(body.get##type(Tag::tag));
  const server::MessageBody& body = msg;
#define PLAYER
#include "PlayerFields.inc"
#undef PLAYER
  for (const server::MessageBody& body : msg.getChildren(Tag::kDBItems)) {
#include "PlayerFields.inc"
  }
#undef FIELD
}

// Takes the bytes by value because they are moved into the message. readOurs() keeps its string
// for the next step, so a copy of it is part of each step.
void readMessage(std::string bytes) {
  server::Message msg;
  msg.readMessage(std::move(bytes));
  askMessage(msg);
}

std::string writeProtobuf() {
  bench::Player player;
#define FIELD(type, tag, name, value) body.set_##name(value);
  bench::Player& body = player;
#define PLAYER
#include "PlayerFields.inc"
#undef PLAYER
  for (int i = 0; i < 3; ++i) {
    // This body hides the player's, and refers to an item that the player owns.
    bench::Item& body = *player.add_items();
#include "PlayerFields.inc"
  }
#undef FIELD
  return player.SerializeAsString();
}

void readProtobuf(const std::string& bytes) {
  bench::Player player;
  player.ParseFromString(bytes);
#define FIELD(type, tag, name, value) benchmark::DoNotOptimize(body.name());
  const bench::Player& body = player;
#define PLAYER
#include "PlayerFields.inc"
#undef PLAYER
  for (const bench::Item& body : player.items()) {
#include "PlayerFields.inc"
  }
#undef FIELD
}

// What a step captures is built by the caller before the first count is taken, so it adds neither
// time nor allocations. kAvgIterations divides the difference by the number of iterations.
template <class Step>
void measure(benchmark::State& state, Step step) {
  int64_t callocationBefore = callocation();
  for (auto _ : state) step();
  state.counters["allocations"] =
      benchmark::Counter(double(callocation() - callocationBefore), benchmark::Counter::kAvgIterations);
}

void writeOurs(benchmark::State& state) {
  measure(state, [] { benchmark::DoNotOptimize(writeMessage()); });
}
void writePeer(benchmark::State& state) {
  measure(state, [] { benchmark::DoNotOptimize(writeProtobuf()); });
}
void readOurs(benchmark::State& state) {
  measure(state, [bytes = writeMessage()] { readMessage(bytes); });
}
void readPeer(benchmark::State& state) {
  measure(state, [bytes = writeProtobuf()] { readProtobuf(bytes); });
}
void writeFrameOurs(benchmark::State& state) {
  measure(state, [] { benchmark::DoNotOptimize(server::writeFrame(fillMessage())); });
}
void writeFramePeer(benchmark::State& state) {
  measure(state, [] { benchmark::DoNotOptimize(platform::encodeBase64(writeProtobuf())); });
}
void readFrameOurs(benchmark::State& state) {
  std::string frame = server::writeFrame(fillMessage());
  // readFrame() gets the frame without the last character that writeFrame() put there.
  frame.pop_back();
  measure(state, [&] { askMessage(server::readFrame(frame)); });
}
void readFramePeer(benchmark::State& state) {
  measure(state, [frame = platform::encodeBase64(writeProtobuf())] { readProtobuf(platform::decodeBase64(frame)); });
}

// The part before the slash pairs the two formats, so a filter such as "read/" runs both sides of
// one comparison.
BENCHMARK(writeOurs)->Name("write/ours");
BENCHMARK(writePeer)->Name("write/protobuf");
BENCHMARK(readOurs)->Name("read/ours");
BENCHMARK(readPeer)->Name("read/protobuf");
BENCHMARK(writeFrameOurs)->Name("writeFrame/ours");
BENCHMARK(writeFramePeer)->Name("writeFrame/protobuf");
BENCHMARK(readFrameOurs)->Name("readFrame/ours");
BENCHMARK(readFramePeer)->Name("readFrame/protobuf");

}  // namespace messageBench_cpp

BENCHMARK_MAIN();
