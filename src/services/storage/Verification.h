#pragma once

#include <string>
#include <string_view>

#include "platform/storage/KeyValueStore.h"

// What is written when a developer has every saved value read back.
namespace services::verification {

// A value for the log. Those that sign somebody in aren't written out.
std::string stValue(std::string_view stKey, const platform::StoredValue& value);

void compare(std::string_view stKind, std::string_view stKey, const platform::StoredValue& written,
             const platform::StoredValue& read);

}  // namespace services::verification
