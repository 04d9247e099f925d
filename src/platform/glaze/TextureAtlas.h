#pragma once

#include <string>
#include <vector>

#include "platform/glaze/Texture.h"

namespace platform {
class Xml;
}

namespace glaze {

// Many pictures on one texture, found by their names. It doesn't own the texture, and its pictures outlive it.
class TextureAtlas : public virtual Object {
 public:
  // The elements "SubTexture" of the description (docs/formats.md). Its numbers are units of the texture, unless it
  // tells the size of the whole page in its own. What can't be read, or lies outside the texture, is left out and
  // logged.
  TextureAtlas(Texture* texture, const platform::Xml& description);

  // Null for an unknown name. Of two pictures with one name the first counts.
  Texture* texture(std::string_view stName) const;
  // Where it lies on the page, and its rectangle before its transparent border was cut off; empty for an unknown name.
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
