#pragma once

#include "display/lazy_list/SpriteRow.h"
#include "server/chat/StyleChatmsg.h"

namespace shell {

// A line of chat on a bubble, both in its style: wrapped, with faces for its emoticons, and no wider than it needs.
class SpriteChatBubble : public SpriteRow {
 public:
  SpriteChatBubble(Autocleaner* owner, std::string_view stChat, const StyleChatmsg& style, double widthMost);

 private:
  void addText(std::string_view st, bool fFaceFollows);
  void goOnBehind(std::string_view st, double height);
  void addFace(const std::string& txname, double size);
  void place(DisplayObject* dob);
  void breakLine();

  const Ref<StyleText> m_styleText;
  const double m_widthText;
  std::vector<DisplayObject*> m_rgdobLine;
  Point m_at;
  double m_heightLine = 0;  // of a text whose last line this is, or 0
  double m_widthUsed = 0;
};

}  // namespace shell
