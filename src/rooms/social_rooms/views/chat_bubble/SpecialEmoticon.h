#pragma once

#include "display/lazy_list/SpriteRow.h"

namespace rooms {

// One of the emoticons that players buy, moving on a bubble of its own. Its animation comes with the shared textures.
class SpecialEmoticon : public SpriteRow {
 public:
  // By the first of their words that is in the address; -1 if there is none.
  static int32_t itemIdFromUrl(std::string_view url);

  explicit SpecialEmoticon(Autocleaner* owner);

  // For an id that is none of theirs, the bubble stays blank.
  void show(int32_t itemId);

 private:
  Ref<SpriteArmature> m_armature;
};

}  // namespace rooms
