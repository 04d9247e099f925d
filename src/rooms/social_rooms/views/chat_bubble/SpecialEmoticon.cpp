/*
 * Finds the id of an emoticon from the address of its item, and plays the animation that belongs
 * to an id. Both directions go through the one table kEmoticons.
 */
#include "rooms/social_rooms/views/chat_bubble/SpecialEmoticon.h"

#include "base/Text.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/ImageX.h"

namespace rooms {

namespace specialEmoticon_cpp {

struct Emoticon {
  int32_t itemId;
  // The name of the textures is the word itself unless the entry gives another, as "surprise" does
  // with "surprise2".
  std::string_view word, name = word;
};

// The words are searched for in this order.
constexpr Emoticon kEmoticons[] = {
    {26000, "devil"},   {26002, "laugh"},    {26004, "mystery"},
    {26006, "sad"},     {26008, "sick"},     {26010, "surprise", "surprise2"},
    {26012, "wink"},    {26001, "electric"}, {26003, "mad"},
    {26005, "ninja"},   {26007, "sassy"},    {26009, "sleepy"},
    {26011, "twoface"},
};

}  // namespace specialEmoticon_cpp

int32_t SpecialEmoticon::itemIdFromUrl(std::string_view url) {
  for (const auto& emoticon : specialEmoticon_cpp::kEmoticons) {
    // The first word found anywhere in the address wins, even inside a longer one.
    if (url.find(emoticon.word) != url.npos) return emoticon.itemId;
  }
  return -1;
}

SpecialEmoticon::SpecialEmoticon(Autocleaner* owner) : SpriteRow(owner) {
  addChild(mkImage("shared/emoticons/bubble_blank"));
}

void SpecialEmoticon::show(int32_t itemId) {
  // The old animation goes before the search, so an id without an entry, such as -1, leaves only
  // the bubble.
  removeChild(std::exchange(m_armature, nullptr).get(), true);
  for (const auto& emoticon : specialEmoticon_cpp::kEmoticons) {
    if (emoticon.itemId != itemId) continue;
    m_armature = mkSpriteArmature(text("shared/emoticons/animations/", emoticon.name), text("emoji_", emoticon.name));
    m_armature->setScale(0.5);
    m_armature->setPosition(30, 10);
    m_armature->alignPivot(0, 0);
    addChild(m_armature);
    m_armature->playLoop("anim");
  }
}

}  // namespace rooms
