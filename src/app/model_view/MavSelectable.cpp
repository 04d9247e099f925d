/*
 * Implements selection for models, and the helper that keeps at most one element of a vector
 * selected. The commands only set `fSelected`; the helper hears that change, deselects the other
 * elements and then tells its listener.
 */
#include "app/model_view/MavSelectable.h"

#include "core/debugging/Output.h"

namespace app {

void MavSelectable::command_select() {
  fSelected_(true);
}

void MavSelectable::command_deselect() {
  fSelected_(false);
}

void MavSelectable::command_toggleSelect() {
  fSelected_(!fSelected());
}

MavTab::MavTab(Autocleaner* autocleanerParent, FString name, std::string txnameIcon)
    : MavSelectable(autocleanerParent), txname(std::move(txnameIcon)), m_nameUI(std::move(name)) {
  Assert::check(m_nameUI || !txname.empty(), "It doesn't make sense for both name and txname to be null.");
}

void HelperMutuallyExclusiveMav::watch(Mav* mav) {
  auto& selectable = dynamic_cast<MavSelectable&>(*mav);
  subscribeDetailed(mav, selectable.prop_fSelected, {this, &HelperMutuallyExclusiveMav::onSelected});
}

void HelperMutuallyExclusiveMav::watchAdded(Mav* mav) {
  watch(mav);
  Assert::check(!dynamic_cast<MavSelectable&>(*mav).fSelected(),
                "Cannot add mavs that are already selected to our list.");
}

bool HelperMutuallyExclusiveMav::forget(Mav* mav) {
  // From here on, selecting the removed Mav no longer affects the vector's elements.
  unsubscribeBroadcast(mav);
  return dynamic_cast<MavSelectable&>(*mav).fSelected();
}

void HelperMutuallyExclusiveMav::onSelected(Broadcast* broadcast, bool, bool fSelected) {
  // Deselecting the others leads back here with false. Returning ends that round, and keeps it
  // from the listener.
  if (!fSelected) return;
  auto* mav = dynamic_cast<MavSelectable*>(broadcast);
  // The others are deselected first, so that the listener finds a single selected Mav.
  deselectOthers(mav);
  m_functionSelectionChanged(mav);
}

// With null no element is kept, which is how `deselectAll` works.
void HelperMutuallyExclusiveMav::deselectOthers(const MavSelectable* mavKept) {
  for (int32_t imav = 0; imav < m_rgmav->length(); ++imav) {
    auto* mav = m_rgmav->getAtGeneric(imav).as<MavSelectable*>();
    if (mav != mavKept) mav->command_deselect();
  }
}

}  // namespace app
