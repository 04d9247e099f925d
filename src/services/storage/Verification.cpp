#include "services/storage/Verification.h"

#include "core/debugging/Output.h"
#include "services/storage/KstorageKey.h"

namespace services::verification {

std::string stValue(std::string_view stKey, const platform::StoredValue& value) {
  if (!value) return "none";
  if (KstorageKey{std::string(stKey)}.fCredential()) return "(secret)";
  if (value.kind == platform::StoredValue::Text) return value.text;
  return value.kind == platform::StoredValue::Flag ? text(value.number != 0) : text(value.number);
}

void compare(std::string_view stKind, std::string_view stKey, const platform::StoredValue& written,
             const platform::StoredValue& read) {
  if (written == read) {
    Output::debug("HelperSharedObject", "Saved ", stKind, " ", stKey, ": ", stValue(stKey, written));
    return;
  }
  Output::debug("HelperSharedObject", "MISMATCH of saved ", stKind, " ", stKey);
  Output::debug("HelperSharedObject", "  written: ", stValue(stKey, written));
  Output::debug("HelperSharedObject", "  read: ", stValue(stKey, read));
}

}  // namespace services::verification
