#pragma once

#include "services/texture_names/TextureList.h"

namespace standin {

using services::ListedArmature;
using services::listedNames;
using services::TextureList;

// All textures of the content server: those that the client's textures.txt files list, and those that features add from
// their tables.
const TextureList& textureList();

}  // namespace standin
