#pragma once

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "base/Ref.h"
#include "core/debugging/Output.h"

namespace core {

// Keys are numbers, texts, `Long`, or shared objects as Ref, which are told apart by identity.
struct KeyHash {
  template <class Key>
  std::size_t operator()(const Key& key) const {
    if constexpr (requires { key.object(); }) {
      return std::hash<const void*>()(key.get());
    } else {
      return std::hash<Key>()(key);
    }
  }
};

// Shared objects by key, none of which it keeps alive: an object keeps its identity for as long as anybody holds it,
// and is forgotten with its last Ref. The caches of server objects stand on this.
//
//   DictionaryWeakValues<int32_t, Player> mp_userid_player;
template <class Key, class T>
class DictionaryWeakValues {
 public:
  // The object, or null.
  Ref<T> getValue(const Key& key) {
    auto found = m_mpkey_value.find(key);
    if (found == m_mpkey_value.end()) return {};
    Ref<T> value = found->second.get();
    if (!value) m_mpkey_value.extract(found);
    return value;
  }
  // With the flag the caller promises that there is no object for the key.
  void setValue(const Key& key, T* valueToAdd, bool fDoNotCheckForExistingValue = false) {
    if (fDoNotCheckForExistingValue && Assert::fEnabled()) {
      Assert::check(!getValue(key).get(),
                    "setValue(fDoNotCheckForExistingValue == true) but a value for this key alredy exists!");
    }
    if (m_mpkey_value.size() >= m_ckeyBeforeSweep) forgetVanished();
    m_mpkey_value.insert_or_assign(key, Weak<T>(valueToAdd));
  }
  // Whether there was an object for the key.
  bool removeEntry(const Key& key) {
    auto node = m_mpkey_value.extract(key);
    return node && node.mapped().get();
  }

  // Visits what is held when the visit begins, in no particular order. The visitor may change the dictionary.
  template <class Visit>
  void iterateKeys(Visit&& functionVisit) const {
    std::vector<Key> rgkey;
    for (auto& [key, value] : m_mpkey_value) {
      if (value.get()) rgkey.push_back(key);
    }
    for (const Key& key : rgkey) functionVisit(key);
  }
  template <class Visit>
  void iterateValues(Visit&& functionVisit) const {
    std::vector<Ref<T>> rgvalue;
    for (auto& [key, value] : m_mpkey_value) {
      if (value.get()) rgvalue.push_back(value.get());
    }
    for (const Ref<T>& value : rgvalue) functionVisit(value.get());
  }

  void dispose(bool fCallDisposeOnDisposables) {
    if (fCallDisposeOnDisposables) iterateValues([](T* value) { value->dispose(); });
    Map().swap(m_mpkey_value);
  }

 private:
  using Map = std::unordered_map<Key, Weak<T>, KeyHash>;

  // Keys of objects that vanished and are never asked for again. A key may be the last to hold an object that looks
  // into this dictionary when it ends, so keys go when the map is in order again.
  void forgetVanished() {
    std::vector<typename Map::node_type> vanished;
    for (auto entry = m_mpkey_value.begin(); entry != m_mpkey_value.end();) {
      auto following = std::next(entry);
      if (!entry->second.get()) vanished.push_back(m_mpkey_value.extract(entry));
      entry = following;
    }
    m_ckeyBeforeSweep = std::max<std::size_t>(16, 2 * m_mpkey_value.size());
  }

  Map m_mpkey_value;
  std::size_t m_ckeyBeforeSweep = 16;
};

}  // namespace core
