#pragma once

#include "core/data_structures/DictionaryWeakValues.h"
#include "server/server_objects/Cache.h"

namespace server {

// The objects of one class by their ids on the server. There is one object for each id, which lives as long as anybody
// holds it.
template <class Key, class T>
class Live : public Cache<Live<Key, T>> {
 public:
  static Ref<T> find(const Key& key) { return Live::instance()->m_mp_key_value.getValue(key); }

  // Returns the object of that id, or constructs it from the arguments.
  template <class... Args>
  static Ref<T> findOrMake(const Key& key, Args&&... args) {
    Ref<T> value = find(key);
    if (!value) Live::instance()->m_mp_key_value.setValue(key, value = make<T>(std::forward<Args>(args)...));
    return value;
  }

 private:
  DictionaryWeakValues<Key, T> m_mp_key_value;
};

}  // namespace server
