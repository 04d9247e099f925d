#include "services/storage/HelperSharedObject.h"

#include "core/debugging/Debugging.h"
#include "core/debugging/HelperStackTrace.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "services/storage/HelperCookie.h"
#include "services/storage/Verification.h"

namespace services {

using platform::KeyValueStore;
using platform::StoredValue;

Ref<KeyValueStore> HelperSharedObject::open(std::string_view name) {
  Ref<KeyValueStore> store = platform::openStore(name);
  if (!store && !std::exchange(s_fWarned, true)) {
    Output::warn("HelperSharedObject", "The local store ", name, " cannot be opened\n",
                 HelperStackTrace::getStacktTrace());
  }
  return store;
}

void HelperSharedObject::write(const KstorageKey& key, const StoredValue& value, bool flush) {
  if (HelperCookie::fCookiesSupported()) return HelperCookie::setCookie(key, value);
  Ref<KeyValueStore> store = open(kStore);
  if (!store) return;
  store->write(key.name, value);
  if (!flush) return;
  store->flush();
  if (Debugging::fVerifyCookiesAndSharedObjectSaves) {
    verification::compare("value", key.name, value, store->read(key.name));
  }
}

StoredValue HelperSharedObject::read(const KstorageKey& key) {
  if (HelperCookie::fCookiesSupported()) return HelperCookie::getCookie(key);
  StoredValue value;
  if (Ref<KeyValueStore> store = open(kStore)) value = store->read(key.name);
  if (value) return value;
  if (Ref<KeyValueStore> store = open(kStoreBefore)) value = store->read(key.name);
  return value;
}

void HelperSharedObject::remove(const KstorageKey& key) {
  if (HelperCookie::fCookiesSupported()) return HelperCookie::removeCookie(key);
  Ref<KeyValueStore> store = open(kStore);
  if (store) store->remove(key.name);
  if (Ref<KeyValueStore> before = open(kStoreBefore)) before->remove(key.name);
  if (store && Debugging::fVerifyCookiesAndSharedObjectSaves && store->read(key.name)) {
    Output::debug("HelperSharedObject", "Value still present after its removal: ", key.name);
  }
}

void HelperSharedObject::flush() {
  if (HelperCookie::fCookiesSupported()) return;
  if (Ref<KeyValueStore> store = open(kStore)) store->flush();
  if (Ref<KeyValueStore> store = open(kStoreBefore)) store->flush();
}

std::string HelperSharedObject::readString(const KstorageKey& key) {
  StoredValue value = read(key);
  if (value.kind == StoredValue::Flag) return value.number ? "true" : "";
  if (value.kind == StoredValue::Number) return value.number ? text(value.number) : "";
  return value.text;
}

double HelperSharedObject::readNumber(const KstorageKey& key) {
  std::string st = readString(key);
  return st.empty() ? 0 : HelperNumber::parse(st);
}

bool HelperSharedObject::readBoolean(const KstorageKey& key) {
  return readString(key) == "true";
}

}  // namespace services
