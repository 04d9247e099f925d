#pragma once

#include "base/Namespaces.h"

namespace server {

// When on, reading a missing field is an error even without the future flag. For tests of the client in the state in
// which players have it.
inline bool fAlwaysReportMissingFields = false;

}  // namespace server
