#pragma once

#include "base/Namespaces.h"

namespace server {

// To read a field that a message lacks is an error under the future flag, and with this always: for whoever tests the
// client as players have it.
inline bool fAlwaysReportMissingFields = false;

}  // namespace server
