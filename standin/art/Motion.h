#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "services/texture_names/TextureList.h"
#include "standin/art/Look.h"
#include "standin/art/Rig.h"

namespace standin {

// A row for a kind of skeleton, which looks.txt can name. Its function is told the armatures and animations from
// textures.txt.
struct RigKind {
  std::string_view name;
  Rig (*make)(const Look& look, std::span<const services::ListedArmature> listed);

  void add() const;
};

// The rig of a skeleton with several pictures: it has a `RigKind`, or armatures with looks of their own. None for any
// other texture.
std::optional<Rig> rigOf(std::string_view stTexture);

// The data file of a texture that is a skeleton. Without a rig, each armature shows the whole texture and moves it a
// little. docs/formats.md describes both files.
std::string skeletonFile(std::string_view stTexture);
// The data file of a skeleton whose armatures a feature describes itself. Their bones call the texture "whole".
std::string skeletonFile(std::string_view stTexture, const platform::Json& armatures);

// A particle effect, which is as lively as its name says.
std::string effectFile(std::string_view stName);

}  // namespace standin
