#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "core/display_strings/HasNameUI.h"

namespace app {

class MavSelectable : public Mav {
 public:
  using Mav::Mav;

  PROPERTY(bool, fSelected)
  COMMAND(command_select)
  COMMAND(command_deselect)
  COMMAND(command_toggleSelect)
};

// A tab, with a name, an icon or both.
class MavTab : public MavSelectable, public HasNameUI {
 public:
  explicit MavTab(Autocleaner* autocleanerParent, FString name = {}, std::string txname = {});

  FString nameUI() const override { return m_nameUI; }
  const std::string txname;

 private:
  const FString m_nameUI;
};

// Keeps at most one Mav of a vector selected, and reports which. It reports null when the selected one has left the
// vector.
//
//   make<HelperMutuallyExclusiveMav>(this, m_rgmavTab.get(), HelperMutuallyExclusiveMav::Changed{this,
//   &MavShop::onTab});
class HelperMutuallyExclusiveMav : public SubscriberBase {
 public:
  using Changed = Callback<void(MavSelectable* mav)>;

  // The elements must be `MavSelectable`s, even if the vector has another type.
  template <class T>
  HelperMutuallyExclusiveMav(Autocleaner* autocleanerParent, MvectorOf_RO<T>* rgmav,
                             const Changed& functionSelectionChanged = nullptr)
      : SubscriberBase(autocleanerParent), m_rgmav(rgmav), m_functionSelectionChanged(functionSelectionChanged) {
    for (T* mav : *rgmav) watch(mav);
    subscribeVectorDetailed(rgmav, {this, &HelperMutuallyExclusiveMav::onVectorChanged<T>});
  }

  // Deselects all without telling the listener.
  void deselectAll() { deselectOthers(nullptr); }

 private:
  template <class T>
  void onVectorChanged(MvectorOf_RO<T>*, const MvectorList<T>& added, const MvectorList<T>& removed, Kvecchange) {
    for (T* mav : added) watchAdded(mav);
    bool fSelectedGone = false;
    for (T* mav : removed) fSelectedGone |= forget(mav);
    if (fSelectedGone) m_functionSelectionChanged(nullptr);
  }
  void watch(Mav* mav);
  void watchAdded(Mav* mav);
  // Stops watching a Mav, and returns whether it was selected.
  bool forget(Mav* mav);
  void onSelected(Broadcast* broadcast, bool fBefore, bool fSelected);
  void deselectOthers(const MavSelectable* mavKept);

  const Ref<Mvector> m_rgmav;
  const Changed m_functionSelectionChanged;
};

}  // namespace app
