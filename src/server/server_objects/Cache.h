#pragma once

#include "core/broadcasting/SubscriberBase.h"

namespace server {

// Owns all caches.
class Caches {
 public:
  static Autocleaner* owner();
  // Deletes all caches, and with them everything that the client has learnt from the server. For tests.
  static void reset();
};

// The base of caches, which keep the server's objects for the whole run. There is one of each, created at its first
// use:
//
//   class CacheOutfits : public Cache<CacheOutfits> { … };
//
// All caches call back in the same way: in the next frame if they have the objects, otherwise when the server has
// answered; never from inside the call. Without an answer, a list has what it had (`fListLoaded`); an object is null.
// When the caller ends, only its callback is dropped: requests have no owner, so that the cache gets every answer.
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
