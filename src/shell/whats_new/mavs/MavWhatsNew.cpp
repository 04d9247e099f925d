#include "shell/whats_new/mavs/MavWhatsNew.h"

#include "app/shell_communication/Linkshell.h"
#include "services/game_context/Systeminfo.h"

namespace shell {

void MavWhatsNewItem::command_goToLink() {
  Linkshell::instance().command_closeWhatsNew();
  if (dataItem.fLeadsSomewhere()) Linkshell::instance().gotoDeeplink(dataItem.link);
}

MavWhatsNew::MavWhatsNew(Autocleaner* owner) : Mav(owner) {
  m_rgmavWhatsNewItem->autocleaner(this);
  Systeminfo::instance()->updateTimeFromServer(this, {this, &MavWhatsNew::onTime});
}

void MavWhatsNew::onTime() {
  make<WreqWhatsNew>()->send(this, {this, &MavWhatsNew::onAnswer});
}

void MavWhatsNew::onAnswer(const WretvalWhatsNew& wretval) {
  if (!wretval.fSuccess()) return fFailed_(true);
  for (const DataWhatsNewItem& item : wretval.rgDataWhatsNewItem) {
    if (item.shouldShow(Systeminfo::instance()->dateCurrent()))
      m_rgmavWhatsNewItem->push(make<MavWhatsNewItem>(this, item));
  }
  fInitialized_(true);
}

}  // namespace shell
