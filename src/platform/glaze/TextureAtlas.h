#pragma once

#include <string>
#include <vector>

#include "platform/glaze/Texture.h"

namespace platform {
class Xml;
}

namespace glaze {

// Finds the pictures of a texture atlas by name. It doesn't own the texture, and its pictures remain valid after it.
class TextureAtlas : public virtual Object {
 public:
  // Reads the elements "SubTexture" of the description (docs/formats.md). Numbers are in the texture's units unless the
  // description has the page's size, to which they are then relative. Pictures that are invalid, or outside the
  // texture, are skipped and logged.
  TextureAtlas(Texture* texture, const platform::Xml& description);

  // Null for an unknown name. If two pictures have the same name, the first one counts.
  Texture* texture(std::string_view stName) const;
  // The picture's place on the page, and its size before trimming; empty for an unknown name.
  Rect region(std::string_view stName) const;
  Rect frame(std::string_view stName) const;

 private:
  struct Entry {
    std::string stName;
    Ref<SubTexture> texture;
    Rect region;
  };
  const Entry* find(std::string_view stName) const;

  std::vector<Entry> m_rgentry;  // sorted by name
};

}  // namespace glaze
