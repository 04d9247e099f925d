#include "platform/phone/Phone.h"

namespace platform {

Phone& phone() {
  static Phone phone;
  return phone;
}

}  // namespace platform
