#pragma once

#include "base/Callback.h"
#include "core/data_structures/Kenum.h"
#include "core/object_cleanup/Autoclean.h"

namespace app {

class Component;

// The features that are opened by name. Whoever opens one needs its row and its contract, but none of its classes. The
// rows stand in KcomponentRows.inc; all are compiled in. Typefaces have a table of their own, `Kfont`.
//
//   m_load = Kcomponent::Help.load({this, &Holder::onLoaded});
//   void Holder::onLoaded(Component* component) { m_mav = component->as<ComponentMav>()->buildMav(this); }
class Kcomponent : public TableRow<Kcomponent> {
 public:
  // Whether it is a dialog, which the shell opens above its room.
  const bool fDialog;

  std::string_view name() const { return valueBase(); }
  // None for an unknown name.
  static const Kcomponent* forName(std::string_view name) { return find(name); }

  // Makes the feature's entry object, which the caller keeps for as long as the feature is open. Calls back on the next
  // frame, unless it is cancelled.
  Ref<Cancellable> load(const Callback<void(Component* component)>& functionComplete) const;

  // Gives each row the function that makes its entry object. For the start-up and for tests.
  using FactoryComponent = Ref<Component> (*)();
  void setFactory(FactoryComponent factoryComponent) const { m_factoryComponent = factoryComponent; }
  template <class Cask>
  void setEntryClass() const {
    setFactory([]() -> Ref<Component> { return make<Cask>(); });
  }

 private:
  enum Kind { Other, Dialog };
  explicit Kcomponent(std::string_view name, Kind kind = Other) : TableRow(name), fDialog(kind == Dialog) {}

  mutable FactoryComponent m_factoryComponent = nullptr;

 public:
#define KCOMPONENT(row, ...) static const Kcomponent row;
#include "app/component_factory/KcomponentRows.inc"
#undef KCOMPONENT
};

}  // namespace app
