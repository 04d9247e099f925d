#include "shell/social/views/SpriteChatBubble.h"

#include <algorithm>
#include <utility>

#include "app/chat/EmoticonsGpu.h"
#include "core/helpers/HelperString.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"

namespace shell {
namespace spriteChatBubble_cpp {

constexpr double kMarginX = 20, kMarginY = 12, kSpace = 10;
// Longer lines are cut, whatever the server lets through.
constexpr std::size_t kLongest = 500;

}  // namespace spriteChatBubble_cpp

SpriteChatBubble::SpriteChatBubble(Autocleaner* owner, std::string_view stChat, const StyleChatmsg& style,
                                   double widthMost)
    : SpriteRow(owner),
      m_styleText(StyleText::build()
                      .ktypeface(style.fBold ? Ktypeface::AllerBold : Ktypeface::AllerRegular)
                      .size(style.size)
                      .color(style.colorText)
                      .finish()),
      m_widthText(widthMost - 2 * spriteChatBubble_cpp::kMarginX) {
  using namespace spriteChatBubble_cpp;
  Ref<SpriteSlice> bubble = mkSlice("shell_new/frames/chatbubble_room", Slice9(26, 26, 26, 26));
  bubble->setColor(style.colorBubble);
  addChild(bubble);

  if (std::string_view name = EmoticonsGpu::specialEmoticonOf(stChat); !name.empty()) {
    addFace(text("shared/emoticons/icons/", name), 120);
  } else {
    std::vector<std::string> pieces = EmoticonsGpu::splitByEmoticons(firstCodeUnits(stChat, kLongest));
    for (const std::string& piece : pieces) {
      std::string txname = EmoticonsGpu::getTextureFromEmoticon(piece);
      txname.empty() ? addText(HelperString::trim(piece), &piece != &pieces.back())
                     : addFace(txname, style.size * 1.25);
    }
  }
  breakLine();
  bubble->setWidth(std::max(m_widthUsed, 30.) + 2 * kMarginX);
  bubble->setHeight(std::max(m_at.y, 30.) + 2 * kMarginY);
}

// Adds a text. If it needs several lines, it becomes one label that wraps, and an emoticon after it goes into its last
// line.
void SpriteChatBubble::addText(std::string_view st, bool fFaceFollows) {
  if (st.empty()) return;
  Ref<LabelString> label = mkLabelString(st, m_styleText);
  if (m_at.x + label->width() > m_widthText) breakLine();
  if (label->width() <= m_widthText) return place(label);

  label->setFAutosizeWidth(false);
  label->setWidthLayout(m_widthText);
  place(label);
  breakLine();
  if (fFaceFollows) goOnBehind(st, label->height());
}

// Finds the end of the wrapped text's last line, for the emoticon that follows. The words are removed one by one until
// the text needs a line less: those words are the last line.
void SpriteChatBubble::goOnBehind(std::string_view st, double height) {
  Ref<LabelString> measure = mkLabelString(st, m_styleText, m_widthText);
  std::size_t end = st.rfind(' ');
  for (; end != std::string_view::npos && end > 0; end = st.rfind(' ', end - 1)) {
    measure->setSt(st.substr(0, end));
    if (measure->height() < height) break;
  }
  bool fFound = measure->height() < height;
  takeAway(measure);
  if (!fFound) return;
  measure = mkLabelString(st.substr(end + 1), m_styleText);
  Point size{measure->width(), measure->height()};
  takeAway(measure);
  // A single word longer than a line can be broken anywhere, so its end isn't known.
  if (size.x > m_widthText) return;
  m_at = {size.x + spriteChatBubble_cpp::kSpace, m_at.y - size.y};
  m_heightLine = size.y;
}

void SpriteChatBubble::addFace(const std::string& txname, double size) {
  if (m_at.x + size > m_widthText) breakLine();
  place(mkImage(txname, size, size).get());
}

void SpriteChatBubble::place(DisplayObject* dob) {
  addChild(dob);
  m_rgdobLine.push_back(dob);
  dob->setX(spriteChatBubble_cpp::kMarginX + m_at.x);
  m_widthUsed = std::max(m_widthUsed, m_at.x + dob->width());
  m_at.x += dob->width() + spriteChatBubble_cpp::kSpace;
}

void SpriteChatBubble::breakLine() {
  double height = std::exchange(m_heightLine, 0);
  if (height == 0) {
    for (DisplayObject* dob : m_rgdobLine) height = std::max(height, dob->height());
  }
  for (DisplayObject* dob : m_rgdobLine)
    dob->setY(spriteChatBubble_cpp::kMarginY + m_at.y + (height - dob->height()) / 2);
  m_rgdobLine.clear();
  m_at = {0, m_at.y + height};
}

}  // namespace shell
