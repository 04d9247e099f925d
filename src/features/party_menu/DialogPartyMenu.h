#pragma once

#include "app/model_view/DialogView.h"

namespace party_menu {

using namespace app;

class MavPartyMenu;

// The list of parties below its headings. Below the list are the filter and the button for a party of one's own.
class DialogPartyMenu : public DialogView {
 public:
  DialogPartyMenu(Autocleaner* owner, MavPartyMenu* mav);

 private:
  void addList();
  void addFilter();
  void addPassBalance();
  void onInitialized();
  void onRows();
  void showNote(const Ref<DisplayObject>& note);
  void onHelp();
  void onCreate();
  void showBox(const Ref<Dialog>& messagebox);

  const Ref<MavPartyMenu> m_mav;
  Ref<DisplayObject> m_note;  // centred in the list
  Ref<Dialog> m_messagebox;
};

}  // namespace party_menu
