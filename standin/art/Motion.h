#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "services/texture_names/TextureList.h"
#include "standin/art/Look.h"
#include "standin/art/Rig.h"

namespace standin {

// A kind that looks.txt can give to a skeleton, as a row of a feature's table. It is told the armatures and animations
// that textures.txt lists.
struct RigKind {
  std::string_view name;
  Rig (*make)(const Look& look, std::span<const services::ListedArmature> listed);

  void add() const;
};

// Of a skeleton with several pictures: one of such a kind, or one whose armatures have looks of their own. None for any
// other texture.
std::optional<Rig> rigOf(std::string_view stTexture);

// The data beside a texture that is a skeleton. Without a rig, each armature shows the whole texture and moves it a
// little. Forms of both files: docs/formats.md.
std::string skeletonFile(std::string_view stTexture);
// The same with a feature's own list of armatures, whose bones call the texture "whole".
std::string skeletonFile(std::string_view stTexture, const platform::Json& armatures);

// An effect, as lively as its name.
std::string effectFile(std::string_view stName);

}  // namespace standin
