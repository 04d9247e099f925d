#include "platform/device/Quit.h"

namespace platform {

Event<>& quitAsked() {
  static Event<> event;
  return event;
}

Event<>& restartAsked() {
  static Event<> event;
  return event;
}

}  // namespace platform
