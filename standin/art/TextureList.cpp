/*
 * Builds the texture list once, on first use, from built-in and file entries.
 */
#include "standin/art/TextureList.h"

#include "base/Text.h"
#include "standin/DataFiles.h"

namespace standin {

const TextureList& textureList() {
  static TextureList list(base::text(TextureList::stBuiltIn(), "\n", dataText("textures.txt")));
  return list;
}

}  // namespace standin
