#pragma once

#include <string>

#include "base/Ref.h"

namespace app {

// Tells the install-attribution service who plays, and what they buy.
class Mobiletrack : public virtual Object {
 public:
  // Connects to the service after the sign-in.
  void init();
  // Events are dropped while the service isn't available.
  void sendEvent(const std::string& name, const std::string& value);

 private:
  bool m_fAvailable = false;
};

}  // namespace app
