#pragma once

#include "app/model_view/DialogView.h"

namespace party_bouncer {

using namespace app;

class MavPartyBouncer;

// The bouncer, what he says, and buttons for the player's answers. Closing the dialog without paying leads to the
// lobby.
class DialogPartyBouncer : public DialogView {
 public:
  DialogPartyBouncer(Autocleaner* owner, MavPartyBouncer* mav);

 private:
  void addButtons();
  Ref<DisplayObject> mascotBubbleText(const FString& st);
  void addPassBalance();
  void onWaiting();
  Ref<Dialog> mkNotice(const std::string& stkeyError);
  void onErrorSeen();
  void cancel();

  const Ref<MavPartyBouncer> m_mav;
  std::vector<Ref<Button>> m_rgbutton;
};

}  // namespace party_bouncer
