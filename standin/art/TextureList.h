#pragma once

#include "services/texture_names/TextureList.h"

namespace standin {

using services::ListedArmature;
using services::listedNames;
using services::TextureList;

// What the content server has: all that the client lists, and what features add from their tables.
const TextureList& textureList();

}  // namespace standin
