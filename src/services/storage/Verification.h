#pragma once

#include <string>
#include <string_view>

#include "platform/storage/KeyValueStore.h"

// Log lines for a developer who has every stored value read back after writing.
namespace services::verification {

// The value as it is logged. One that could sign somebody in is masked.
std::string stValue(std::string_view stKey, const platform::StoredValue& value);

void compare(std::string_view stKind, std::string_view stKey, const platform::StoredValue& written,
             const platform::StoredValue& read);

}  // namespace services::verification
