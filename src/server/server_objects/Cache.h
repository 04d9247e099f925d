#pragma once

#include "core/broadcasting/SubscriberBase.h"

namespace server {

// Owns every cache.
class Caches {
 public:
  static Autocleaner* owner();
  // For tests: all that the client has learnt from the server is forgotten.
  static void reset();
};

// The base of what keeps the server's objects for the whole run. There is one of each, made when it is first used:
//
//   class CacheOutfits : public Cache<CacheOutfits> { … };
//
// All caches answer alike. What they hold is handed over on the next frame, never inside the call; what they lack, when
// the server has answered. They call back also when no answer comes, with none or with what they had. The caller's end
// drops only its callback: requests have no owner, so that the cache follows every answer.
template <class T>
class Cache : public SubscriberBase {
 public:
  static T* instance() { return s_instance ? s_instance : (s_instance = make<T>().get()); }

 protected:
  Cache() : SubscriberBase(Caches::owner()) {}
  void onDispose() override {
    SubscriberBase::onDispose();
    s_instance = nullptr;
  }

 private:
  inline static T* s_instance = nullptr;
};

}  // namespace server
