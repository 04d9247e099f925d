#include "standin/Random.h"

#include <glib.h>

#include <memory>
#include <random>

#include "base/Error.h"

namespace standin {
namespace random_cpp {

// A keyed hash (HMAC). Its results don't reveal the key, and can't be predicted without it.
template <class Block>
Block hashOf(const void* key, std::size_t cbyteKey, const void* bytes, std::size_t cbyte) {
  std::unique_ptr<GHmac, decltype(&g_hmac_unref)> hmac(
      g_hmac_new(G_CHECKSUM_SHA256, static_cast<const guchar*>(key), cbyteKey), &g_hmac_unref);
  g_hmac_update(hmac.get(), static_cast<const guchar*>(bytes), gssize(cbyte));
  Block block;
  gsize cbyteBlock = sizeof block;
  g_hmac_get_digest(hmac.get(), reinterpret_cast<guint8*>(block.data()), &cbyteBlock);
  return block;
}

}  // namespace random_cpp

Random::Random(std::string_view key, std::string_view name)
    : m_key(random_cpp::hashOf<Block>(key.data(), key.size(), name.data(), name.size())) {}

int32_t Random::nextInt() {
  if (m_seeded) return m_seeded->nextInt();
  std::size_t index = m_cdrawn % m_block.size();
  if (index == 0) m_block = random_cpp::hashOf<Block>(&m_key, sizeof m_key, &m_cdrawn, sizeof m_cdrawn);
  ++m_cdrawn;
  return m_block[index];
}

int32_t Random::nextIntRange(int32_t n) {
  if (m_seeded) return m_seeded->nextIntRange(n);
  if (n <= 0) throw base::Error("n must be positive");
  return int32_t(uint64_t(uint32_t(nextInt())) * uint64_t(n) >> 32);
}

std::string Random::newKey() {
  std::random_device device;
  std::string key;
  while (key.size() < sizeof(Block)) {
    uint32_t bits = device();
    key.append(reinterpret_cast<const char*>(&bits), sizeof bits);
  }
  return key;
}

}  // namespace standin
