#pragma once

#include "app/model_view/Mav.h"
#include "shell/whats_new/server/WreqWhatsNew.h"

namespace shell {

class MavWhatsNewItem : public Mav {
 public:
  MavWhatsNewItem(Autocleaner* owner, const DataWhatsNewItem& dataItem) : Mav(owner), dataItem(dataItem) {}

  const DataWhatsNewItem dataItem;
  // Closes the dialog, and then follows the link.
  COMMAND(command_goToLink)
};

// The news that are valid now, by the servers' clock. They are loaded when this is made.
class MavWhatsNew : public Mav {
 public:
  explicit MavWhatsNew(Autocleaner* owner);

  MvectorOf_RO<MavWhatsNewItem>* rgmavWhatsNewItem() const { return m_rgmavWhatsNewItem; }
  // Loading has ended when one of the two is set.
  PROPERTY(bool, fInitialized)
  PROPERTY(bool, fFailed)

 private:
  void onTime();
  void onAnswer(const WretvalWhatsNew& wretval);

  const Ref<MvectorOf<MavWhatsNewItem>> m_rgmavWhatsNewItem = make<MvectorOf<MavWhatsNewItem>>(true);
};

}  // namespace shell
