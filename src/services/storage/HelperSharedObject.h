#pragma once

#include <string>
#include <string_view>

#include "platform/storage/KeyValueStore.h"
#include "services/storage/KstorageKey.h"

namespace testing {
class GameContext;
}

namespace services {

// Values that the client keeps between runs: on the device, in a file that only its user can read; in browser builds,
// in cookies of the hosting page. Nothing is cached here. If the store can't be opened, writing does nothing and
// reading finds nothing.
class HelperSharedObject {
 public:
  using StoredValue = platform::StoredValue;

  // `flush` writes the value to the disk at once, so that not even a power failure loses it.
  static void write(const KstorageKey& key, const StoredValue& value, bool flush = false);
  static StoredValue read(const KstorageKey& key);
  static void remove(const KstorageKey& key);
  static void flush();
  // A stored false or 0 counts as a value, too.
  static bool hasValue(const KstorageKey& key) { return bool(read(key)); }

  // These return "", 0 or false if the value is absent, null, false, 0 or empty.
  static std::string readString(const KstorageKey& key);
  // Also reads a text that begins with a number; any other text gives NaN.
  static double readNumber(const KstorageKey& key);
  // Whether the value reads "true".
  static bool readBoolean(const KstorageKey& key);

 private:
  friend class testing::GameContext;
  static constexpr std::string_view kStore = "register";
  // The store of an older client of the football product. It is read where the other has no value, and never written.
  static constexpr std::string_view kStoreBefore = "mbx__brannock";
  static Ref<platform::KeyValueStore> open(std::string_view name);
  inline static bool s_fWarned = false;  // whether a store that can't be opened was reported in this run
};

}  // namespace services
