/*
 * Shares one master among the textures that are made of the same file at the same size.
 * createTexture finds or makes the master and wraps it in a new texture; textureMade and
 * textureGone count the shares, and the last one to go removes the master from the map and
 * disposes it.
 */
#include "display/texture_assets/CacheTexture.h"

#include <vector>

namespace display {

CacheTexture& CacheTexture::instance() {
  static CacheTexture* const instance = new CacheTexture;  // never freed, so that it outlives all textures
  return *instance;
}

Ref<TextureSubExtended> CacheTexture::createTexture(std::string_view txnameDebug, const TextureFile& file,
                                                    const TexturePart& part) {
  Ref<TextureMasterConcrete> master;
  auto [begin, end] = m_mp_url_textureMaster.equal_range(file.url);
  for (auto found = begin; found != end && !master; ++found) {
    const TextureFile& held = found->second->m_file;
    // One url can have several masters, one for each size, hence the multimap.
    if (held.width == file.width && held.height == file.height) master = found->second;
  }
  if (!master) {
    master = make<TextureMasterConcrete>(file);
    // The key must come from the master's own url, since the caller's file may be gone sooner than
    // the entry.
    m_mp_url_textureMaster.emplace(master->url(), master);
  }
  return make<TextureSubExtended>(txnameDebug, master, part);
}

void CacheTexture::textureGone(TextureMasterConcrete* master) {
  if (--master->m_cshare > 0) return;
  auto [begin, end] = m_mp_url_textureMaster.equal_range(master->url());
  for (auto found = begin; found != end; ++found) {
    if (found->second != master) continue;
    // Keeps the master alive past the erase, so that it can be disposed once the map no longer
    // offers it.
    Ref<TextureMasterConcrete> gone = found->second;
    m_mp_url_textureMaster.erase(found);
    return gone->dispose();
  }
}

int64_t CacheTexture::cbyteTotalMemory() const {
  int64_t cbyte = 0;
  for (const auto& [url, master] : m_mp_url_textureMaster) cbyte += master->cbyteMemorySize();
  return cbyte;
}

void CacheTexture::reload() {
  for (const auto& [url, master] : m_mp_url_textureMaster) master->loadFile();
}

}  // namespace display
