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

namespace helpersharedobject_cpp {

bool fWarned = false;

Ref<KeyValueStore> open(std::string_view name) {
  Ref<KeyValueStore> store = platform::openStore(name);
  if (!store && !std::exchange(fWarned, true)) {
    Output::warn("HelperSharedObject", "The local store ", name, " cannot be opened\n",
                 HelperStackTrace::getStacktTrace());
  }
  return store;
}

Ref<KeyValueStore> store() {
  return open("register");
}
// Of the football product's earlier client. It is read where the other has no value, and never written.
Ref<KeyValueStore> storeBefore() {
  return open("mbx__brannock");
}

}  // namespace helpersharedobject_cpp

void HelperSharedObject::write(const KstorageKey& key, const StoredValue& value, bool flush) {
  if (HelperCookie::fCookiesSupported()) return HelperCookie::setCookie(key, value);
  Ref<KeyValueStore> store = helpersharedobject_cpp::store();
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
  if (Ref<KeyValueStore> store = helpersharedobject_cpp::store()) value = store->read(key.name);
  if (value) return value;
  if (Ref<KeyValueStore> store = helpersharedobject_cpp::storeBefore()) value = store->read(key.name);
  return value;
}

void HelperSharedObject::remove(const KstorageKey& key) {
  if (HelperCookie::fCookiesSupported()) return HelperCookie::removeCookie(key);
  Ref<KeyValueStore> store = helpersharedobject_cpp::store();
  if (store) store->remove(key.name);
  if (Ref<KeyValueStore> before = helpersharedobject_cpp::storeBefore()) before->remove(key.name);
  if (store && Debugging::fVerifyCookiesAndSharedObjectSaves && store->read(key.name)) {
    Output::debug("HelperSharedObject", "Value still present after its removal: ", key.name);
  }
}

void HelperSharedObject::flush() {
  if (HelperCookie::fCookiesSupported()) return;
  if (Ref<KeyValueStore> store = helpersharedobject_cpp::store()) store->flush();
  if (Ref<KeyValueStore> store = helpersharedobject_cpp::storeBefore()) store->flush();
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
