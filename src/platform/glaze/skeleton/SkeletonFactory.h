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

// Builds armatures from skeletons and the pictures that belong to them: those of an atlas with the skeleton's name.
//
// An armature can be built once both are there, also when the picture turned out to be broken: then it shows nothing.
// Armatures live on when the factory is disposed, but lose the pictures that came from packed files.
class SkeletonFactory : public virtual Object {
 public:
  // Keeps a skeleton, under its own name or another; what had that name before goes.
  void addSkeleton(SkeletonData* skeleton, std::string_view stName = {});
  // The atlas doesn't own the texture.
  void addAtlas(Texture* texture, const platform::Json& description, std::string_view stName);
  void addAtlas(TextureAtlas* atlas, std::string_view stName);
  SkeletonData* skeleton(std::string_view stName) const;
  TextureAtlas* atlas(std::string_view stName) const;

  // Takes a packed file: a picture that has its atlas and the skeleton behind it. The skeleton is known at once, the
  // atlas under the file's name (without folders and ending) and the skeleton's when `parsed` is fired, on a later
  // frame. That always comes, also for a broken file, whose skeleton is without armatures.
  Ref<SkeletonData> parse(std::string_view bytes, std::string_view stFile);
  Event<> parsed;

  // Null when no skeleton, or not the named one, has such an armature. It stands at the beginning of the named
  // animation, or at rest.
  Ref<Armature> build(std::string_view stArmature, std::string_view stAnimation = {}, std::string_view stSkeleton = {});

 protected:
  void onDispose() override;

 private:
  struct Entry {
    std::string stName;
    Ref<SkeletonData> skeleton;
    Ref<SkeletonSkin> skin;  // made for the first armature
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
  std::vector<Ref<Texture>> m_rgtexture;  // those of packed files
};

}  // namespace glaze
