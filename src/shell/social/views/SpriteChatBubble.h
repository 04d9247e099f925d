#pragma once

#include "display/lazy_list/SpriteRow.h"
#include "server/chat/StyleChatmsg.h"

namespace shell {

// A line of chat in its own style, on a bubble that is no wider than needed. It is wrapped, and emoticon codes become
// pictures.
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
  double m_heightLine = 0;  // the height of the last line, if that is the end of a wrapped text, else 0
  double m_widthUsed = 0;
};

}  // namespace shell
