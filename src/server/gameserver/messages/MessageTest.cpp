/*
 * Checks messages against literal bytes, so a change of the wire format fails here even if reading
 * and writing still agree with each other. Most tests build a message or read one from bytes, then
 * compare getters, log lines and the bytes written again. The helpers put a fixed header before a
 * body, and comparisons from byte 11 on leave that header out.
 */
#include "server/gameserver/messages/Message.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "core/data_structures/IValueLong.h"
#include "platform/formats/ByteWriter.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "testing/Log.h"

using namespace std::literals;

namespace server {

// A gift with its kind and a greeting, and the friend who gets it, as received bytes.
const std::string kGift =
    "\0\0\0\x23\1\0\0\0\7\0\x15"
    "\x01\x86\xFF\xFE\x0D\x3A\0\0\0\2\x18\x15\0\2hi\0\1"
    "\x01\x4D\0\1\x0D\x2D\0\0\x04\xD2"s;

std::string written(const Message& msg) {
  platform::ByteWriter bytes;
  EXPECT_TRUE(msg.writeMessage(bytes));
  return bytes.take();
}

// A received message with this root body.
std::string withHeader(std::string_view body) {
  // The first 11 bytes are the length, format, message id and sender. The length stays at the
  // gift's 35 whatever the body's size, and reading accepts that.
  return kGift.substr(0, 11).append(body);
}

Message readBody(std::string_view body) {
  Message msg;
  EXPECT_TRUE(msg.readMessage(withHeader(body)));
  return msg;
}

TEST(Message, isWrittenAndReadAsAgreedWithTheServer) {
  Message msg;
  // The root's tag is 0x0186 = 390. Its field count 0xFFFE is -2: two fields, with children to
  // follow. The head 0x0D3A is type 3 (integer) with tag 314, and the child's 0x04D2 is 1234.
  ASSERT_TRUE(msg.readMessage(kGift));
  EXPECT_EQ(msg.getTag(), MsgTag::kTagMessageSendSocialGift);
  EXPECT_EQ(msg.getHeader().messageId, 7);
  EXPECT_EQ(msg.getSender(), 21);
  EXPECT_EQ(msg.getInteger(Tag::kDBType), 2);
  EXPECT_EQ(msg.getString(Tag::kTagText), "hi");
  ASSERT_EQ(msg.getNumberChildren(), 1);
  EXPECT_EQ(msg.getChildByTag(Tag::kDBFriends).getInteger(Tag::kDBUserId), 1234);
  EXPECT_EQ(written(msg), kGift);

  Message made = Message::makeMessage(MsgTag::kTagMessageSendSocialGift, 21);
  MessageBody receiver = made.createChild(Tag::kDBFriends);
  made.addInteger(Tag::kDBType, 2);
  receiver.addInteger(Tag::kDBUserId, 1234);  // the order in which bodies are filled doesn't matter
  made.addString(Tag::kTagText, "hi");
  // Skips the length, format and message id, since the id is a running number; the sender is still
  // compared.
  EXPECT_EQ(written(made).substr(9), kGift.substr(9));
  EXPECT_EQ(Message::makeMessage(MsgTag::kTagMessageAlive).getHeader().messageId, made.getHeader().messageId + 1);
}

// A negative count means that a count of children follows the fields. Zero has no sign, so a body
// without fields is always followed by that count, even if it is 0.
TEST(Message, tellsOfChildrenByTheSignOfItsFieldCount) {
  struct Case {
    int cfield, cchild;
    std::string_view bytes;
  };
  for (const Case& wanted : {Case{0, 0, "\0\x44\0\0\0\0"sv},
                             {1, 0, "\0\x44\0\1\x38\x15"sv},
                             {1, 1, "\0\x44\xFF\xFF\x38\x15\0\1\0\x16\0\0\0\0"sv},
                             {0, 1, "\0\x44\0\0\0\1\0\x16\0\0\0\0"sv}}) {
    Message msg = readBody(wanted.bytes);
    EXPECT_EQ(msg.getFields().size(), std::size_t(wanted.cfield));
    EXPECT_EQ(msg.getNumberChildren(), wanted.cchild);
    EXPECT_EQ(written(msg).substr(11), wanted.bytes);
  }
  // The count announces children, but there are none.
  EXPECT_EQ(written(readBody("\0\x44\xFF\xFF\x38\x15\0\0"sv)).substr(11), "\0\x44\0\1\x38\x15"sv);
}

TEST(Message, bringsValuesBackAsTheirTypesAllow) {
  struct Userid : core::IValueLong {
    core::Long v() const override { return core::Long(1, 2); }
  } userid;
  Message msg = Message::makeMessage(MsgTag::kTagMessagePlayerInfo);
  // Values too large for the signed type wrap around when read: 200 - 256 = -56, 40000 - 65536 =
  // -25536 and 70000 - 65536 = 4464.
  msg.addByte(Tag::kDBRank, 200);
  msg.addShort(Tag::kDBLevel, 40000);
  msg.addShort(Tag::kDBCount, 70000);
  msg.addInteger(Tag::kDBMoney, -5);
  msg.addBoolean(Tag::kDBMale, true);
  msg.addString(Tag::kDBName, "Zoë");
  msg.addByteArray(Tag::kTagImage, "\0\1"sv);
  msg.addFixedPoint(Tag::kDBBet, core::Fixp::fromFixed(-1234, 100));
  msg.addLong(Tag::kDBCoins, core::Long(-1, 7));
  msg.addLongValue(Tag::kDBUserId, userid);
  msg.addDate(Tag::kDBCreated, {1767225600000});

  Message read;
  ASSERT_TRUE(read.readMessage(written(msg)));
  // The getters must give the same results for a message that is still being written and for one
  // read from bytes.
  for (const MessageBody& body : {msg.getBody(), read.getBody()}) {
    EXPECT_EQ(body.getByte(Tag::kDBRank), -56);
    EXPECT_EQ(body.getShort(Tag::kDBLevel), -25536);
    EXPECT_EQ(body.getInteger(Tag::kDBCount), 4464);
    EXPECT_EQ(body.getLong(Tag::kDBMoney), core::Long::fromInt(-5));
    EXPECT_TRUE(body.getBoolean(Tag::kDBMale));
    // `integer` converts bytes, shorts and integers, so a true boolean gives 0 here and not 1.
    EXPECT_EQ(body.getInteger(Tag::kDBMale), 0);
    EXPECT_EQ(body.getString(Tag::kDBName), "Zoë");
    EXPECT_EQ(body.getInteger(Tag::kDBName), 0);
    EXPECT_TRUE(body.getBoolean(Tag::kDBName));
    EXPECT_EQ(body.getByteArray(Tag::kTagImage), "\0\1"sv);
    EXPECT_EQ(body.getFixedPoint(Tag::kDBBet), core::Fixp::fromFixed(-1234, 100));
    EXPECT_EQ(body.getLong(Tag::kDBCoins), core::Long(-1, 7));
    EXPECT_EQ(body.getLong(Tag::kDBUserId), core::Long(1, 2));
    EXPECT_EQ(body.getDate(Tag::kDBCreated).milliseconds, 1767225600000);
    EXPECT_THROW(body.getLong(Tag::kDBName), base::Error);
    EXPECT_THROW(body.getFixedPoint(Tag::kDBMoney), base::Error);
    EXPECT_THROW(body.getByteArray(Tag::kDBName), base::Error);
  }
  // The lower half of a long comes first.
  EXPECT_NE(written(msg).find("\0\0\0\2\0\0\0\1"sv), std::string::npos);

  testing::Log log;
  // The value is returned as text despite the logged error.
  EXPECT_EQ(msg.getString(Tag::kDBMoney), "-5");
  EXPECT_TRUE(
      log.took("Trying to convert non-string to string.  Use the proper get method instead for this value: -5"));
  // A byte is checked when it is added and may be 0 to 255, unlike a short, which took 70000
  // above.
  EXPECT_THROW(msg.addByte(Tag::kDBStatus, 256), base::Error);
  EXPECT_THROW(msg.addByte(Tag::kDBStatus, -1), base::Error);
  // 0x10000 is one more than the 16-bit length of a string can express.
  EXPECT_THROW(msg.addString(Tag::kDBStatus, std::string(0x10000, 'x')), base::Error);
  // The refused values must not leave a field behind, not even its head.
  EXPECT_FALSE(msg.fHasField(Tag::kDBStatus));
  EXPECT_THROW(msg.setSender(0x10000), base::Error);
}

TEST(Message, givesDefaultsForWhatIsMissingAndSaysSo) {
  testing::Log log;
  Message msg = Message::makeMessage(MsgTag::kTagMessagePlayerInfo);
  // The second body is a child that doesn't exist. It reads like a body without fields, so callers
  // needn't check for it first.
  for (const MessageBody& body : {msg.getBody(), msg.getChildByTag(Tag::kDBItems)}) {
    EXPECT_EQ(body.getInteger(Tag::kDBMoney), 0);
    EXPECT_TRUE(log.took("Missing field: kDBMoney"));
    EXPECT_EQ(body.getString(Tag::kDBName), "");
    EXPECT_EQ(body.getLong(Tag::kDBCoins), core::Long());
    EXPECT_EQ(body.getFixedPoint(Tag::kDBBet), core::Fixp());
    // A missing status counts as success, while an unrecognized one gives `Unknown`, as the end of
    // this test shows.
    EXPECT_EQ(body.getKserror(), Kserror::Success);
    EXPECT_FALSE(body.fHasField(Tag::kTagStatus));
    EXPECT_EQ(body.getNumberChildren(), 0);
    EXPECT_FALSE(body.getChild(3));
    for (const char* name : {"kDBName", "kDBCoins", "kDBBet", "kTagStatus"}) EXPECT_TRUE(log.took(name));
  }
  // Reading from a missing body is tolerated, but writing to it would lose the value, so it
  // throws.
  EXPECT_THROW(msg.getChildByTag(Tag::kDBItems).addInteger(Tag::kDBMoney, 1), base::Error);
  msg.addInteger(Tag::kTagStatus, 17);
  EXPECT_EQ(msg.getKserror(), Kserror::Unknown);
}

TEST(Message, holdsOneFieldATag) {
  Message msg = Message::makeMessage(MsgTag::kTagMessageChangeRoom);
  msg.addString(Tag::kTagType, "info");
  msg.addInteger(Tag::kTagRole, 5);
  msg.addInteger(Tag::kTagType, 4);
  // The second kTagType replaces the text and goes to the end, which puts kTagRole (0x0C42, tag
  // 66) before it (0x0C3C, tag 60).
  EXPECT_EQ(written(msg).substr(11), "\0\x3E\0\2\x0C\x42\0\0\0\5\x0C\x3C\0\0\0\4"sv);

  // If a field comes twice, the later one counts. One with an unknown tag (9) is dropped, but not its neighbours.
  testing::Log log;
  Message read = readBody("\0\x3E\0\4\x0C\x42\0\0\0\1\x18\x09\0\2hi\x08\x42\0\2\x0C\x3C\0\0\0\4"sv);
  // 6153 is 0x1809: type 6 (string) times 1024, plus tag 9. The size of the field is still known
  // from its type, so the next one can be found.
  EXPECT_TRUE(log.took("Invalid tag from tagAndType: 6153 and tag: 9"));
  EXPECT_EQ(read.getInteger(Tag::kTagRole), 2);
  EXPECT_EQ(written(read).substr(11), "\0\x3E\0\2\x08\x42\0\2\x0C\x3C\0\0\0\4"sv);
  read.addInteger(Tag::kTagSource, 21);
  read.addInteger(Tag::kTagRole, 3);
  // Writing to a received body copies its fields first. The old role is then removed and the new
  // one comes last, behind the added source.
  EXPECT_EQ(written(read).substr(11), "\0\x3E\0\3\x0C\x3C\0\0\0\4\x0C\x14\0\0\0\x15\x0C\x42\0\0\0\3"sv);
}

TEST(Message, sharesBodiesAndKeepsThem) {
  Message first = Message::makeMessage(MsgTag::kTagMessageChangeRoom);
  MessageBody details = MessageBody::makeBody(Tag::kTagDetails), chat;
  {
    Message second = Message::makeMessageFromBody(MessageBody::makeBody(getValue(MsgTag::kTagMessageChangeRoom)));
    // Both messages refer to the same body, so the field added afterwards must appear in both.
    first.addChild(details);
    second.addChild(details);
    details.addInteger(Tag::kTagGameID, 5);
    EXPECT_EQ(written(first).substr(11), written(second).substr(11));
    chat = second.createChild(Tag::kTagChat);
    chat.addString(Tag::kTagText, "still here");
    EXPECT_EQ(second.getChildren().size(), 2u);
    EXPECT_EQ(second.getChildren(Tag::kTagDetails), std::vector{details});
    // Two tags share a number here; a child is found by the newer one.
    EXPECT_TRUE(second.fHasChild(Tag::kTagChat));
    EXPECT_FALSE(second.fHasChild(Tag::kTagReconnect));
    // An index past the end throws if there are children, while a body without any gives an empty
    // child.
    EXPECT_THROW(second.getChild(2), base::Error);
  }
  // `second` is gone by now, so the handle alone must keep the body's memory alive.
  EXPECT_EQ(chat.getString(Tag::kTagText), "still here");
  // `chat` was never a child of `first`, so removing it changes nothing.
  first.removeChild(chat);
  EXPECT_TRUE(first.hasChildren());
  first.removeChild(details);
  EXPECT_FALSE(first.hasChildren());
}

TEST(Message, refusesWhatItCannotRead) {
  testing::Log log;
  // A truncated message is neither read beyond its end nor taken for complete.
  for (std::size_t length = 0; length < kGift.size(); ++length) {
    Message msg;
    // A message that is cut short throws, while one with invalid content makes `readMessage`
    // return false and keeps what came before the error.
    EXPECT_THROW(msg.readMessage(kGift.substr(0, length)), base::Error) << length;
    EXPECT_FALSE(msg);
  }

  // An integer, followed by a field of an unsupported type (float). The integer is kept.
  Message msg;
  // 0x1415 is type 5, the float, with tag 21. Its size isn't known, so reading can't continue
  // behind it.
  EXPECT_FALSE(msg.readMessage(withHeader("\0\x3E\0\2\x0C\x42\0\0\0\1\x14\x15\0\0\0\0"sv)));
  EXPECT_EQ(msg.getInteger(Tag::kTagRole), 1);
  EXPECT_EQ(written(msg).substr(11), "\0\x3E\0\1\x0C\x42\0\0\0\1"sv);
  EXPECT_TRUE(log.took("ERROR: FLOAT not supported yet"));
  EXPECT_FALSE(msg.readMessage(withHeader("\0\x3E\0\1\x80\x15"sv)));
  // As a signed number 0x8015 is -0x7feb, and shifted right by 10 it is -32.
  EXPECT_TRUE(log.took("Invalid type from tagAndType of 0x-7feb and type -32"));
  EXPECT_TRUE(log.took("ERROR: TYPE NOT SUPPORTED Invalid"));

  // Counts larger than the message can hold.
  for (std::string_view body : {"\0\x3E\0\1\x1C\x15\x7F\xFF\xFF\xFF"sv, "\0\x3E\0\1\x24\x15\x40\0\0\1"sv,
                                "\0\x3E\0\1\x30\x15\x7F\xFF\xFF\xFF\0\0"sv, "\0\x3E\x80\0"sv, "\0\x3E\0\0\x7F\xFF"sv}) {
    // 0x40000001 integers would take 0x100000004 bytes, which is just 4 in 32 bits, so the count
    // must be checked before it is multiplied. The field count 0x8000 is -32768, whose positive
    // value doesn't fit into 16 bits. The others announce 0x7FFFFFFF bytes, as many strings, and
    // 0x7FFF children.
    EXPECT_THROW(msg.readMessage(withHeader(body)), base::Error);
  }
  // A count of -1 is read as an empty array and isn't an error.
  EXPECT_EQ(readBody("\0\x3E\0\1\x1C\x15\xFF\xFF\xFF\xFF"sv).getByteArray(Tag::kTagText), "");

  std::string nested;
  // Each six bytes are a body with no fields and one child, so this would nest 100,000 levels
  // deep, where `kMostNested` allows 64.
  for (int i = 0; i < 100'000; ++i) nested += "\0\x3E\0\0\0\1"sv;
  EXPECT_FALSE(msg.readMessage(withHeader(nested)));
  EXPECT_TRUE(log.took("Refused a message whose bodies are too many"));

  // A body that contains itself can't be written.
  Message endless = Message::makeMessage(MsgTag::kTagMessageChangeRoom);
  endless.addChild(endless);
  platform::ByteWriter bytes;
  // Writing descends into each child, so without a limit on the depth a cycle would never end. The
  // failure is returned and not thrown.
  EXPECT_FALSE(endless.writeMessage(bytes));
  EXPECT_TRUE(log.took("nested too deep"));
}

TEST(Message, showsItselfInTheLogWithoutSecrets) {
  Message msg;
  ASSERT_TRUE(msg.readMessage(kGift));
  // Tag 90 is one of the secret ones, so its text must be hidden in both forms below, while its
  // type is still shown.
  msg.addString(Tag::kTagSessionID, "s1001");
  // This form just counts the children. The debug form below descends into them and adds one "> "
  // per level.
  EXPECT_EQ(msg.toString(),
            "[Message Header: [MsgHeader Format: 1 MsgID: 7 Sender: 21] Message Body: [MessageBody Tag: [Tag 390] "
            "Children: 1 Fields: [314] = 2(integer), [21] = hi(string), [90] = (hidden)(string)]]");
  EXPECT_EQ(msg.toDebugString(),
            "MessageBody Debug String for Root Tag [Tag 390]:\n"
            "> Child: [Tag 390]\n"
            "> * Field: [MessageField Tag: [Tag 314] Type: integer Value: 2]\n"
            "> * Field: [MessageField Tag: [Tag 21] Type: string Value: hi]\n"
            "> * Field: [MessageField Tag: [Tag 90] Type: string Value: (hidden)]\n"
            "> > Child: [Tag 333]\n"
            "> > * Field: [MessageField Tag: [Tag 301] Type: integer Value: 1234]\n"
            "> > > No children.\n");
}

TEST(Message, hasAnotherFormForStoring) {
  Message msg, restored;
  ASSERT_TRUE(msg.readMessage(kGift));
  platform::ByteWriter bytes;
  ASSERT_TRUE(msg.writeExternal(bytes));
  ASSERT_TRUE(restored.readExternal(bytes.take()));
  // The stored form keeps the header too: message id and sender come back unchanged.
  EXPECT_EQ(written(restored), kGift);
}

}  // namespace server
