/*
 * Checks the text form of messages in both directions, the log lines for frames that can't be
 * read, and the splitting of a stream. `testing::Log` captures what the reader logs, so each kind
 * of fault can be told from the others by its text.
 */
#include "server/gameserver/messages/MessageFrame.h"

#include <gtest/gtest.h>

#include <vector>

#include "base/Text.h"
#include "server/gameserver/messages/MsgTag.h"
#include "testing/Log.h"

using namespace std::literals;

namespace server {

// Decoded, these are 17 bytes: the length 13 (what follows the length itself), format 1, message
// id 1, sender 0, tag 65, and zero for the counts of fields and children.
constexpr std::string_view kAccepted = "<m>AAAADQEAAAABAAAAQQAAAAA=</m>";

TEST(MessageFrame, carriesAMessageAsText) {
  Message msg = readFrame(kAccepted);
  EXPECT_EQ(msg.getTag(), MsgTag::kTagMessageAcceptedConnection);
  EXPECT_EQ(writeFrame(msg), std::string(kAccepted) + '\0');
  // Only the text between the last "<m>" and the first "</m>" counts.
  for (std::string frame : {text("<m><m>", kAccepted, "rest</m>"), std::string(kAccepted.substr(3))}) {
    // The second frame has lost its "<m>" and is accepted all the same.
    EXPECT_EQ(readFrame(frame).getTag(), MsgTag::kTagMessageAcceptedConnection) << frame;
  }
}

TEST(MessageFrame, dropsWhatHoldsNoMessageAndSaysWhy) {
  testing::Log log;
  struct Case {
    std::string_view frame, line;
  };
  // The last three differ in their Base64: one has a foreign character, one has 23 characters and
  // so an incomplete group, and one is valid but holds 12 of the 17 bytes.
  for (const Case& bad : {Case{"<m></m>", "invalid data length 7"},
                          {"", "invalid data length 0"},
                          {"<m>AAAADQEAAAABAAAAQQAAAAA=", "it has no end"},
                          {"<m>AAAADQEAAAAB*AAAQQAAAAA=</m>", "not Base64"},
                          {"<m>AAAADQEAAAABAAAAQQAAAA=</m>", "not Base64"},
                          {"<m>AAAADQEAAAABAAAA</m>", "ends before the message does"}}) {
    EXPECT_FALSE(readFrame(bad.frame)) << bad.frame;
    EXPECT_TRUE(log.took(std::string(bad.line))) << bad.line;
  }
  // An unknown field type: the message has the parts before that.
  bool fWhole = true;
  // One field is announced, and its head is 0x8015. The upper six bits read as -32, which is no
  // type.
  Message msg = readFrame("<m>AAAADQEAAAABAAAAQQABgBUAAAAA</m>", &fWhole);
  EXPECT_FALSE(fWhole);
  EXPECT_EQ(msg.getTag(), MsgTag::kTagMessageAcceptedConnection);
  for (const char* line : {"Invalid type", "BAD MESSAGE", "[Message Header: ", "sData: <m>AAAADQ", "decoded: ...."}) {
    EXPECT_TRUE(log.took(line)) << line;
  }
}

TEST(FrameSplitter, findsFramesHoweverTheyArrive) {
  // Two zero bytes in a row enclose an empty frame, which is returned like the others. "fo" has no
  // end yet and must not appear.
  const std::string stream = "one\0\0two\0three\0fo"s;
  for (std::size_t cbyte = 1; cbyte <= stream.size(); ++cbyte) {
    FrameSplitter frames;
    std::vector<std::string> rgframe;
    for (std::size_t at = 0; at < stream.size(); at += cbyte) {
      frames.add(std::string_view(stream).substr(at, cbyte));
      // Each frame is copied, since the next `add` makes its view invalid.
      for (std::string_view frame; frames.next(frame);) rgframe.emplace_back(frame);
    }
    EXPECT_EQ(rgframe, (std::vector<std::string>{"one", "", "two", "three"})) << cbyte;
  }
}

TEST(FrameSplitter, skipsAFrameWithoutEnd) {
  testing::Log log;
  FrameSplitter frames;
  std::string_view frame;
  const std::string much(1 << 20, 'x');
  // The limit is 8 MiB, so the ninth piece exceeds it and is logged. The rest accumulates anew and
  // is discarded once more at the eighteenth piece, without a second line.
  for (int i = 0; i < 20; ++i) {
    frames.add(much);
    EXPECT_FALSE(frames.next(frame));
  }
  EXPECT_TRUE(log.took("Skipped a frame"));
  // "rest" still belongs to the skipped frame, so the first frame returned is the one after it.
  frames.add("rest\0next\0"sv);
  ASSERT_TRUE(frames.next(frame));
  EXPECT_EQ(frame, "next");
  EXPECT_FALSE(frames.next(frame));
}

}  // namespace server
