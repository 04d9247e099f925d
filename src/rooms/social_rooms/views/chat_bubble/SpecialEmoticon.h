#pragma once

#include "display/lazy_list/SpriteRow.h"

namespace rooms {

// An animated emoticon, one of those that players buy, on a bubble of its own. Its animation is among the shared
// textures.
class SpecialEmoticon : public SpriteRow {
 public:
  // Finds the emoticon by its word in the address; -1 if there is none.
  static int32_t itemIdFromUrl(std::string_view url);

  explicit SpecialEmoticon(Autocleaner* owner);

  // An unknown id leaves the bubble blank.
  void show(int32_t itemId);

 private:
  Ref<SpriteArmature> m_armature;
};

}  // namespace rooms
