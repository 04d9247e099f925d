#pragma once

#include "app/shell_communication/Linkshell.h"
#include "core/broadcasting/SubscriberBase.h"
#include "server/audio/Jukebox.h"
#include "server/chat/Chatman.h"

namespace app {

// Takes the shell's place while a developer runs one component without a shell: its operations do nothing, and nothing
// is reported. Like a shell it brings the chat and the radio.
class LinkshellStandalone : public Linkshell, public SubscriberBase {
 public:
  explicit LinkshellStandalone(Autocleaner* autocleanerParent) : SubscriberBase(autocleanerParent) {
    init(this);
    Chatman::initInstance(this);
    Jukebox::initInstance(this);
  }

  bool gotoParty(Party*) override { return true; }

 private:
  void onNotOffered(std::string_view) const override {}
};

}  // namespace app
