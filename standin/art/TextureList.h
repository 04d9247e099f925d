#pragma once

#include "services/texture_names/TextureList.h"

namespace standin {

using services::ListedArmature;
using services::listedNames;
using services::TextureList;

// What the content server has: the client's own list, and the features' textures.txt after it.
const TextureList& textureList();

}  // namespace standin
