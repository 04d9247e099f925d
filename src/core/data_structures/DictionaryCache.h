#pragma once

#include "base/Error.h"
#include "core/data_structures/DictionaryWeakValues.h"

namespace core {

// An LRU cache of shared objects. It keeps the last `cvalueMaxStrong` objects alive that were set or read. Others are
// found for as long as anybody else holds them; reading them doesn't bring them back among the kept ones.
template <class Key, class T>
class DictionaryCache {
 public:
  explicit DictionaryCache(int32_t cvalueMaxStrong) : m_cvalueMaxStrong(std::size_t(cvalueMaxStrong)) {
    if (cvalueMaxStrong < 0) throw Error("cvalueMaxStrong cannot be < 0");
  }

  Ref<T> getValue(const Key& key) {
    auto found = find(key);
    if (found == m_rgentryStrong.end()) return m_mpkey_valueWeak.getValue(key);
    std::rotate(found, found + 1, m_rgentryStrong.end());
    return m_rgentryStrong.back().value;
  }
  void setValue(const Key& key, T* value) {
    if (m_cvalueMaxStrong == 0) return m_mpkey_valueWeak.setValue(key, value);
    // Freed last: the end of the object that this drops may call the cache.
    Entry dropped{key, value};
    auto found = find(key);
    if (found != m_rgentryStrong.end()) {
      std::swap(found->value, dropped.value);
      std::rotate(found, found + 1, m_rgentryStrong.end());
      return;
    }
    m_mpkey_valueWeak.removeEntry(key);
    m_rgentryStrong.push_back(dropped);
    if (m_rgentryStrong.size() <= m_cvalueMaxStrong) return;
    dropped = std::move(m_rgentryStrong.front());
    m_rgentryStrong.erase(m_rgentryStrong.begin());
    m_mpkey_valueWeak.setValue(dropped.key, dropped.value);
  }

  // Visits the keys that are held when the visit begins: the kept ones, least recently used first, then the others. The
  // visitor may change the cache.
  template <class Visit>
  void iterateKeys(Visit&& functionVisit) const {
    std::vector<Key> rgkey;
    for (const Entry& entry : m_rgentryStrong) rgkey.push_back(entry.key);
    m_mpkey_valueWeak.iterateKeys([&](const Key& key) { rgkey.push_back(key); });
    for (const Key& key : rgkey) functionVisit(key);
  }

 private:
  struct Entry {
    Key key;
    Ref<T> value;
  };
  auto find(const Key& key) {
    return std::find_if(m_rgentryStrong.begin(), m_rgentryStrong.end(),
                        [&](const Entry& entry) { return entry.key == key; });
  }

  std::size_t m_cvalueMaxStrong;
  std::vector<Entry> m_rgentryStrong;  // least recently used first
  DictionaryWeakValues<Key, T> m_mpkey_valueWeak;
};

}  // namespace core
