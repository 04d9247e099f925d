#pragma once

#include <string>

#include "app/component_factory/Component.h"
#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"

namespace app {
class Kcomponent;
}

namespace profile {

using namespace app;

class MavComponentTabContainer;

// What a tab keeps while it is hidden. Each value also keeps what the values before it do.
enum class Kviewkeep { None, ComponentOnly, MavAndComponent, All };

// A tab whose page comes from a component, which is loaded when the tab is shown.
class MavComponentTab : public Mav {
 public:
  MavComponentTab(Autocleaner* owner, MavComponentTabContainer* container, const Kcomponent* kcomponent,
                  const FString& name, std::string_view txnameIcon, Kviewkeep kviewkeep);

  const FString name;
  const std::string txnameIcon;
  const Kviewkeep kviewkeep;
  PROPERTY(Ref<Component>, component)
  PROPERTY(Ref<Mav>, mavPage)
  PROPERTY(bool, fVisible)

  COMMAND(command_select)
  // Disposes the page, and builds another if the tab is visible.
  void rebuildMavPage();

 protected:
  void onDispose() override;
  // Called with a new page before it is announced.
  virtual void initMavPage(Mav*) {}

 private:
  friend class MavComponentTabContainer;

  void show();
  void hide();
  void cancelLoad();
  void onLoaded(Component* componentLoaded);
  void disposePage();

  MavComponentTabContainer* const m_container;
  const Kcomponent* const m_kcomponent;
  Ref<Cancellable> m_load;
};

// A row of tabs whose pages come from components. One tab is selected.
class MavComponentTabContainer : public Mav {
 public:
  using Mav::Mav;

  MvectorOf<MavComponentTab>* rgmavComponentTab() const { return m_rgmavComponentTab; }
  PROPERTY(Ref<MavComponentTab>, mavTabSelected)

  // Builds the pages of all tabs again.
  COMMAND(command_refresh)

 protected:
  friend class MavComponentTab;

  // Called when the player clicks a tab.
  virtual void requestTab(MavComponentTab* mavTab) { selectTab(mavTab); }
  void selectTab(MavComponentTab* mavTab);

 private:
  const Ref<MvectorOf<MavComponentTab>> m_rgmavComponentTab = make<MvectorOf<MavComponentTab>>(true);
};

}  // namespace profile
