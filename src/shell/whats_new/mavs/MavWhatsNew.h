#pragma once

#include "app/model_view/Mav.h"
#include "shell/whats_new/server/WreqWhatsNew.h"

namespace shell {

class MavWhatsNewItem : public Mav {
 public:
  MavWhatsNewItem(Autocleaner* owner, const DataWhatsNewItem& dataItem) : Mav(owner), dataItem(dataItem) {}

  const DataWhatsNewItem dataItem;
  // Closes the dialog first.
  COMMAND(command_goToLink)
};

// The news of this moment by the servers' clock, fetched when it is made.
class MavWhatsNew : public Mav {
 public:
  explicit MavWhatsNew(Autocleaner* owner);

  MvectorOf_RO<MavWhatsNewItem>* rgmavWhatsNewItem() const { return m_rgmavWhatsNewItem; }
  // One of the two ends the wait.
  PROPERTY(bool, fInitialized)
  PROPERTY(bool, fFailed)

 private:
  void onTime();
  void onAnswer(const WretvalWhatsNew& wretval);

  const Ref<MvectorOf<MavWhatsNewItem>> m_rgmavWhatsNewItem = make<MvectorOf<MavWhatsNewItem>>(true);
};

}  // namespace shell
