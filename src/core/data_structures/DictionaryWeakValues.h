#pragma once

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "base/Ref.h"
#include "core/debugging/Output.h"

namespace core {

// Keys are numbers, texts, `Long`, or shared objects as `Ref`, which are compared by identity.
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

// A map of weak references to shared objects: an object is found for as long as anybody else holds it, and forgotten
// with its last `Ref`. The caches of server objects are built on this.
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
  // With `fDoNotCheckForExistingValue`, the caller guarantees that the key has no object.
  void setValue(const Key& key, T* valueToAdd, bool fDoNotCheckForExistingValue = false) {
    if (fDoNotCheckForExistingValue && Assert::fEnabled()) {
      Assert::check(!getValue(key).get(),
                    "setValue(fDoNotCheckForExistingValue == true) but a value for this key alredy exists!");
    }
    if (m_mpkey_value.size() >= m_ckeyBeforeSweep) forgetVanished();
    m_mpkey_value.insert_or_assign(key, Weak<T>(valueToAdd));
  }
  // Returns whether the key had an object.
  bool removeEntry(const Key& key) {
    auto node = m_mpkey_value.extract(key);
    return node && node.mapped().get();
  }

  // Visits the entries that are held when the visit begins, in no particular order. The visitor may change the
  // dictionary.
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

  // Removes keys whose objects are gone. A key may hold the last reference to an object whose end calls this
  // dictionary, so keys are freed after the map is in order.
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
