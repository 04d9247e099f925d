#pragma once

#include <string>
#include <vector>

#include "base/Event.h"
#include "platform/glaze/TextureAtlas.h"
#include "platform/glaze/skeleton/Armature.h"

namespace platform {
class Json;
class Picture;
}  // namespace platform

namespace glaze {

// Builds armatures from skeletons and their pictures, which are in an atlas with the skeleton's name.
//
// An armature can be built once both are known. If the picture was damaged, the armature shows nothing. Armatures
// outlive the factory, but lose the pictures that came from packed files.
class SkeletonFactory : public virtual Object {
 public:
  // Adds a skeleton under its own name or another, and replaces an earlier one with that name.
  void addSkeleton(SkeletonData* skeleton, std::string_view stName = {});
  // The texture still belongs to the caller.
  void addAtlas(Texture* texture, const platform::Json& description, std::string_view stName);
  void addAtlas(TextureAtlas* atlas, std::string_view stName);
  SkeletonData* skeleton(std::string_view stName) const;
  TextureAtlas* atlas(std::string_view stName) const;

  // Reads a packed file: a picture, followed by its atlas and the skeleton. The skeleton is known at once. The atlas is
  // known when `parsed` is fired, in a later frame, under the file's name (without folders and extension) and under the
  // skeleton's. `parsed` is fired for an invalid file too, whose skeleton has no armatures.
  Ref<SkeletonData> parse(std::string_view bytes, std::string_view stFile);
  Event<> parsed;

  // Builds an armature, at the beginning of the given animation or in its rest pose. Null if no skeleton, or not the
  // given one, has an armature with that name.
  Ref<Armature> build(std::string_view stArmature, std::string_view stAnimation = {}, std::string_view stSkeleton = {});

 protected:
  void onDispose() override;

 private:
  struct Entry {
    std::string stName;
    Ref<SkeletonData> skeleton;
    Ref<SkeletonSkin> skin;  // created with the first armature
  };
  struct Atlas {
    std::string stName;
    Ref<TextureAtlas> atlas;
  };

  struct Decoded;
  static Decoded decode(std::string& bytes);
  void onDecoded(const std::string& stFile, const std::string& stSkeleton, const platform::Json& atlas,
                 Decoded& decoded);

  std::vector<Entry> m_rgentry;
  std::vector<Atlas> m_rgatlas;
  std::vector<Ref<Texture>> m_rgtexture;  // textures of packed files
};

}  // namespace glaze
