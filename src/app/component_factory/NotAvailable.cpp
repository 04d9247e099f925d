/*
 * Logs what was asked for and shows a modal notice in its place.
 */
#include "app/component_factory/NotAvailable.h"

#include "core/debugging/Output.h"
#include "display/message_boxes/Messagebox.h"

namespace app {

void showNotAvailable(Autocleaner* autocleaner, std::string_view stWhat, const Callback<void()>& functionDismissed) {
  Output::warn("NotAvailable", stWhat, " isn't built yet");
  auto box = make<MessageboxNotice>(autocleaner, KstyleDialog::Standard, LS("qy.not_available.title"),
                                    LS("qy.not_available.text"));
  // Without a callback no trigger is added. Otherwise the trigger keeps its own copy of the
  // callback until the box closes, long after this function has returned, and is in place before
  // the box is shown.
  if (functionDismissed) {
    box->triggers().add(box->trig_close, box,
                        {box.get(), [](MessageboxNotice*, const KeptCallback<void()>& kept) { kept.callback()(); },
                         KeptCallback<void()>(functionDismissed)});
  }
  box->showModal(Kmodal::Shell);
}

}  // namespace app
