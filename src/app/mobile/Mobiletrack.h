#pragma once

#include <string>

#include "base/Ref.h"

namespace app {

// Tells the install-attribution service who plays, and what they buy.
class Mobiletrack : public virtual Object {
 public:
  // After the sign-in.
  void init();
  // Dropped while the service isn't available.
  void sendEvent(const std::string& name, const std::string& value);

 private:
  bool m_fAvailable = false;
};

}  // namespace app
