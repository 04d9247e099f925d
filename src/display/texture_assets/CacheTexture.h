#pragma once

#include <string_view>
#include <unordered_map>

#include "display/texture_assets/TextureMaster.h"
#include "services/loading/Qloadmgr.h"

namespace display {

// All pictures in use. A file that is requested again at the same size is loaded and held once, and freed with the last
// texture that was made of it.
class CacheTexture {
 public:
  static CacheTexture& instance();

  // To give the texture back, dispose it.
  Ref<TextureSubExtended> createTexture(std::string_view txnameDebug, const TextureFile& file,
                                        const TexturePart& part = {});

  int64_t cbyteTotalMemory() const;
  int32_t ctextureMaster() const { return int32_t(m_mp_url_textureMaster.size()); }
  // Loads all files anew.
  void reload();

 private:
  friend class TextureMasterConcrete;
  friend class TextureSubExtended;

  void textureMade(TextureMasterConcrete* master) { ++master->m_cshare; }
  void textureGone(TextureMasterConcrete* master);

  const Ref<Qloadmgr> m_qloadmgr = make<Qloadmgr>(10);
  // Each key points into the url that its texture holds.
  std::unordered_multimap<std::string_view, Ref<TextureMasterConcrete>> m_mp_url_textureMaster;
};

}  // namespace display
