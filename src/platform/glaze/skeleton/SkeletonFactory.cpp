/*
 * Keeps skeletons and atlases in two lists that are matched by name, and builds armatures from
 * each pair. A packed file passes through parse, which registers its skeleton at once and hands
 * the picture to a background calculation. onDecoded then makes the texture, registers the atlas
 * and fires `parsed`. The skin that joins a skeleton to its atlas is made by the first build and
 * dropped when either of them is replaced.
 */
#include "platform/glaze/skeleton/SkeletonFactory.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "base/Log.h"
#include "platform/background/Calculation.h"
#include "platform/glaze/Description.h"
#include "platform/picture/PictureFile.h"

namespace glaze {

using platform::Json;

namespace skeletonFactory_cpp {

// Works without a folder or extension too, since npos + 1 is 0 and a length of npos takes the
// rest. "games/robots/robot.png" gives "robot", and "a.b.png" gives "a.b".
std::string_view stem(std::string_view stFile) {
  stFile = stFile.substr(stFile.find_last_of("/\\") + 1);
  return stFile.substr(0, stFile.rfind('.'));
}

// The skin has one entry per picture of the skeleton, in the same order, so that a bone's picture
// index fits both. A picture that the atlas lacks keeps its place with a null texture.
Ref<SkeletonSkin> skinOf(const SkeletonData& skeleton, const TextureAtlas& atlas) {
  Ref<SkeletonSkin> skin = make<SkeletonSkin>();
  for (const SkeletonData::Picture& picture : skeleton.rgpicture) {
    Ref<Texture> texture = atlas.texture(picture.name);
    Rect rect;
    if (texture) {
      const Rect& frame = texture->frame();
      double x = std::isnan(picture.x) ? frame.width / 2 : picture.x;
      double y = std::isnan(picture.y) ? frame.height / 2 : picture.y;
      // Places the picture so that its anchor is at the bone's origin, including the margin that
      // was trimmed. For a frame of {-4, 0, 40, 32} without an anchor, the centre is (20, 16), and
      // the picture begins at (-16, -16).
      rect = {-frame.x - x, -frame.y - y, texture->width(), texture->height()};
    }
    skin->rgpicture.push_back({texture, rect});
  }
  return skin;
}

template <class List>
auto find(List& list, std::string_view stName) {
  return std::find_if(list.begin(), list.end(), [&](const auto& each) { return each.stName == stName; });
}

}  // namespace skeletonFactory_cpp

// Only textures made from packed files are disposed. Those given to addAtlas are merely released.
void SkeletonFactory::onDispose() {
  parsed.clear();
  m_rgentry.clear();
  m_rgatlas.clear();
  for (const Ref<Texture>& texture : m_rgtexture) texture->dispose();
  m_rgtexture.clear();
}

void SkeletonFactory::addSkeleton(SkeletonData* skeleton, std::string_view stName) {
  // The new entry has no skin, because a skin follows the picture list of its own skeleton. A
  // replaced entry keeps its place in the list, which decides the order of search in build.
  Entry entry{std::string(stName.empty() ? skeleton->name : stName), skeleton, nullptr};
  auto before = skeletonFactory_cpp::find(m_rgentry, entry.stName);
  if (before == m_rgentry.end()) {
    m_rgentry.push_back(std::move(entry));
  } else {
    *before = std::move(entry);
  }
}

void SkeletonFactory::addAtlas(Texture* texture, const Json& description, std::string_view stName) {
  Ref<TextureAtlas> atlas = make<TextureAtlas>(texture, descriptionOf(description));
  addAtlas(atlas, stName);
}

void SkeletonFactory::addAtlas(TextureAtlas* atlas, std::string_view stName) {
  auto before = skeletonFactory_cpp::find(m_rgatlas, stName);
  if (before == m_rgatlas.end()) {
    m_rgatlas.push_back({std::string(stName), atlas});
  } else {
    before->atlas = atlas;
  }
  // The skin refers to textures of the former atlas, so the next build has to make a new one.
  auto entry = skeletonFactory_cpp::find(m_rgentry, stName);
  if (entry != m_rgentry.end()) entry->skin = nullptr;
}

SkeletonData* SkeletonFactory::skeleton(std::string_view stName) const {
  auto entry = skeletonFactory_cpp::find(m_rgentry, stName);
  return entry == m_rgentry.end() ? nullptr : entry->skeleton.get();
}

TextureAtlas* SkeletonFactory::atlas(std::string_view stName) const {
  auto atlas = skeletonFactory_cpp::find(m_rgatlas, stName);
  return atlas == m_rgatlas.end() ? nullptr : atlas->atlas.get();
}

Ref<SkeletonData> SkeletonFactory::parse(std::string_view bytes, std::string_view stFile) {
  Ref<SkeletonData> skeleton;
  Json atlas;
  try {
    // Each call shortens `bytes`: the skeleton is last, the atlas before it, and what remains is
    // the picture. After an error the remainder is still decoded, so that `parsed` follows in that
    // case too.
    Json description = takeLastObject(bytes);
    atlas = takeLastObject(bytes);
    skeleton = SkeletonData::read(description);
  } catch (const Error& error) {
    logLine(LogLevel::Warn, "SkeletonFactory", text("SkeletonFactory: ", stFile, ": ", error.what()));
    skeleton = make<SkeletonData>();
  }
  // An invalid or nameless skeleton gets the file's name, so that it can be looked up.
  if (skeleton->name.empty()) skeleton->name = skeletonFactory_cpp::stem(stFile);
  addSkeleton(skeleton);
  // The bytes are copied, since the view may not outlive this call.
  platform::calculate(&decode, std::string(bytes),
                      {this, &SkeletonFactory::onDecoded, std::string(stFile), skeleton->name, atlas});
  return skeleton;
}

// Carries the error text along with the picture, so that a failure is reported in onDecoded, where
// the file's name is known.
struct SkeletonFactory::Decoded {
  platform::Picture picture;
  std::string stError;
};

SkeletonFactory::Decoded SkeletonFactory::decode(std::string& bytes) {
  Decoded decoded;
  decoded.picture = platform::decodePicture(bytes, decoded.stError);
  return decoded;
}

void SkeletonFactory::onDecoded(const std::string& stFile, const std::string& stSkeleton, const Json& atlas,
                                Decoded& decoded) {
  // After disposal the texture would be added to a list that was already emptied, and nothing
  // would dispose it.
  if (fDisposed()) return;
  platform::Xml description = descriptionOf(atlas);
  Ref<GpuTexture> texture;
  try {
    if (decoded.picture.fEmpty()) throw Error(decoded.stError);
    double scale = numberIn(description, "scale", 1);
    texture = GpuTexture::fromPicture(decoded.picture, scale);
    m_rgtexture.push_back(texture);
  } catch (const Error& error) {
    logLine(LogLevel::Warn, "SkeletonFactory", text("SkeletonFactory: ", stFile, ": ", error.what()));
  }
  // Made even if the texture is null, because build refuses a skeleton without an atlas. A damaged
  // picture thus gives an invisible figure instead of none.
  Ref<TextureAtlas> pictures = make<TextureAtlas>(texture, description);
  addAtlas(pictures, skeletonFactory_cpp::stem(stFile));
  addAtlas(pictures, stSkeleton);
  // Fired last, so that listeners can build at once.
  parsed.fire();
}

Ref<Armature> SkeletonFactory::build(std::string_view stArmature, std::string_view stAnimation,
                                     std::string_view stSkeleton) {
  // The first entry that has both the armature and an atlas wins. One whose atlas is still awaited
  // is passed over, so a later skeleton with an armature of that name can be used.
  for (Entry& entry : m_rgentry) {
    if (!stSkeleton.empty() && entry.stName != stSkeleton) continue;
    const std::vector<SkeletonArmature>& rgarmature = entry.skeleton->rgarmature;
    auto data = std::find_if(rgarmature.begin(), rgarmature.end(),
                             [&](const SkeletonArmature& armature) { return armature.name == stArmature; });
    const TextureAtlas* atlas = this->atlas(entry.stName);
    if (data == rgarmature.end() || !atlas) continue;
    // Shared by all armatures built from this entry until it is reset.
    if (!entry.skin) entry.skin = skeletonFactory_cpp::skinOf(*entry.skeleton, *atlas);
    Ref<Armature> armature = make<Armature>(entry.skeleton, int(data - rgarmature.begin()), entry.skin);
    if (!stAnimation.empty()) armature->gotoAndStop(stAnimation);
    return armature;
  }
  return nullptr;
}

}  // namespace glaze
