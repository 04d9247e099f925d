#include <gtest/gtest.h>
#include <utility>

#include <set>
#include <vector>

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"

namespace server {

TEST(ProtocolTypes, holdsEveryRowOnceUnderItsNumber) {
  const std::vector<std::pair<Tag, std::string_view>> rgtag{
#define TAG(name, number, ...) {Tag::name, #name},
#include "server/gameserver/messages/TagRows.inc"
#undef TAG
  };
  const std::vector<std::pair<MsgTag, std::string_view>> rgmsgtag{
#define MSGTAG(name, number, ...) {MsgTag(number), #name},
#include "server/gameserver/messages/FeatureMsgTagRows.inc"
#include "server/gameserver/messages/MsgTagRows.inc"
#undef MSGTAG
  };
  const std::vector<Kserror> rgkserror{
#define KSERROR(name, number) Kserror::name,
#include "server/gameserver/messages/KserrorRows.inc"
#undef KSERROR
  };

  std::set<int32_t> tags, msgtags;
  for (auto [tag, name] : rgtag) {
    if (!tags.insert(getValue(tag)).second) continue;
    EXPECT_LT(getValue(tag), 1024) << name;  // a tag has ten bits in messages
    if (tag != Tag::kTagReconnect && tag != Tag::kDBTitleName) {
      EXPECT_EQ(makeTag(getValue(tag)), tag) << name;
      EXPECT_EQ(toDebugString(tag), name);
    }
  }
  EXPECT_EQ(rgtag.size() - tags.size(), 2u) << "only 125 and 857 have two names";
  for (auto [msgtag, name] : rgmsgtag) {
    EXPECT_TRUE(msgtags.insert(getValue(msgtag)).second) << name;
    EXPECT_EQ(makeMsgTag(getValue(msgtag)), msgtag) << name;
    EXPECT_EQ(toDebugString(msgtag), name);
  }
  for (Kserror kserror : rgkserror) {
    EXPECT_EQ(kserrorFromCode(getCode(kserror)), kserror);
    EXPECT_EQ(fSuccess(kserror), kserror == Kserror::Success);
  }
}

TEST(ProtocolTypes, knowsNumbersThatNoRowCarries) {
  EXPECT_EQ(makeTag(0), Tag::kInvalidTag);
  EXPECT_EQ(makeTag(1), Tag::kMinTag);
  EXPECT_EQ(makeTag(125), Tag::kTagChat);
  for (int32_t unknown : {9, 1023, 1024, 1 << 30}) EXPECT_EQ(makeTag(unknown), Tag{}) << unknown;

  EXPECT_EQ(makeMsgTag(-5), MsgTag::kInvalidMsgTag);
  EXPECT_EQ(makeMsgTag(480), MsgTag::kTagMessageReportCoinMismatch);
  for (int32_t unknown : {2, 9999, 1 << 30}) EXPECT_EQ(makeMsgTag(unknown), MsgTag{}) << unknown;

  for (int32_t unknown : {-2, -1, 17, 52}) EXPECT_EQ(kserrorFromCode(unknown), Kserror::Unknown) << unknown;

  EXPECT_EQ(toString(Tag::kTagStatus), "[Tag 118]");
  EXPECT_EQ(toString(MsgTag::kTagMessageAlive), "[MsgTag 68]");
  EXPECT_EQ(toString(Kserror::InsufficientMoney), "Kserror(3)");
  EXPECT_EQ(answerRule(MsgTag::kTagMessageMoveRequest), AnswerRule::NoAnswer);
  EXPECT_EQ(answerRule(MsgTag::kTagMessageLog), AnswerRule::Answered);
}

}  // namespace server
