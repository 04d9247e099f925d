#include "server/chat/StyleChatmsg.h"

#include <algorithm>
#include <cstdlib>

#include "base/Text.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "services/storage/HelperSharedObject.h"

namespace server {
namespace styleChatmsg_cpp {

// The default size has other values in messages and in the store.
constexpr int32_t kSizeOnWire = 11, kSizeInStore = 42;

// Writes a style in the form "FFF_LT55,11,0,regular,16777215".
std::string write(const StyleChatmsg& style, int32_t sizeDefault) {
  return text(style.fBold ? "FFF_LT65Bold," : "FFF_LT55,", (style.size * sizeDefault + 21) / 42, ",",
              hexadecimal(style.colorText), style.fBold ? ",bold," : ",regular,", style.colorBubble);
}

StyleChatmsg read(std::string_view st, int32_t sizeDefault) {
  if (st.empty()) return {};
  std::vector<std::string> rgfield(1);
  for (char character : st) character == ',' ? (void)rgfield.emplace_back() : rgfield.back().push_back(character);
  bool fHasBubble = rgfield.size() >= 5;
  rgfield.resize(5);
  auto number = [&](int ifield, int base) { return std::strtoll(rgfield[ifield].c_str(), nullptr, base); };
  return {.size = int32_t(std::clamp<double>(double(number(1, 10)) * 42 / sizeDefault, StyleChatmsg::kSizeLeast,
                                             StyleChatmsg::kSizeMost)),
          .fBold = rgfield[3] == "bold",
          .colorText = uint32_t(number(2, 16) & 0xFFFFFF),
          .colorBubble = fHasBubble ? uint32_t(number(4, 10) & 0xFFFFFF) : 0xFFFFFF};
}

}  // namespace styleChatmsg_cpp

StyleChatmsg StyleChatmsg::styleChatmsgMe() {
  using namespace styleChatmsg_cpp;
  return read(HelperSharedObject::readString(KstorageKey::ChatStyle), kSizeInStore);
}

void StyleChatmsg::styleChatmsgMe(const StyleChatmsg& style) {
  using namespace styleChatmsg_cpp;
  HelperSharedObject::write(KstorageKey::ChatStyle, write(style, kSizeInStore), true);
}

StyleChatmsg StyleChatmsg::fromMsgbody(const MessageBody& msgbody) {
  using namespace styleChatmsg_cpp;
  return read(msgbody.getString(Tag::kTagFormat, ""), kSizeOnWire);
}

void StyleChatmsg::addToMessage(MessageBody& msg) const {
  using namespace styleChatmsg_cpp;
  msg.addString(Tag::kTagFormat, write(*this, kSizeOnWire));
}

}  // namespace server
