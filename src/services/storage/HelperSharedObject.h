#pragma once

#include <string>
#include <string_view>

#include "platform/storage/KeyValueStore.h"
#include "services/storage/KstorageKey.h"

namespace testing {
class GameContext;
}

namespace services {

// What the client keeps between runs: on the device, in a file that only its user can read; in browser builds in the
// hosting page's cookies. Nothing is cached here. Where the store can't be reached, writes are lost and nothing is
// read.
class HelperSharedObject {
 public:
  using StoredValue = platform::StoredValue;

  // `flush` makes sure that not even a power cut takes the value.
  static void write(const KstorageKey& key, const StoredValue& value, bool flush = false);
  static StoredValue read(const KstorageKey& key);
  static void remove(const KstorageKey& key);
  static void flush();
  // A stored false or 0 is a value, too.
  static bool hasValue(const KstorageKey& key) { return bool(read(key)); }

  // These turn what is absent into "", 0 or false, and so does what is null, false, 0 or empty.
  static std::string readString(const KstorageKey& key);
  // A text counts by the number at its beginning; without one it is not a number.
  static double readNumber(const KstorageKey& key);
  // Whether the value reads "true".
  static bool readBoolean(const KstorageKey& key);

 private:
  friend class testing::GameContext;
  static constexpr std::string_view kStore = "register";
  // Of the football product's earlier client. It is read where the other has no value, and never written.
  static constexpr std::string_view kStoreBefore = "mbx__brannock";
  static Ref<platform::KeyValueStore> open(std::string_view name);
  inline static bool s_fWarned = false;  // of a store that can't be opened, once a run
};

}  // namespace services
