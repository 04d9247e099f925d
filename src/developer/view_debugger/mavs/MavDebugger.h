#pragma once

#include <optional>

#include "app/model_view/Mav.h"
#include "developer/view_debugger/reflection/Type.h"

namespace developer {

class MavDebugger;

// A property, or an element of a list, and what is shown for it: an object to open, a list, or else a line of text.
struct Propertyval {
  std::string name;
  Ref<MavDebugger> mavDebugger;
  std::vector<Propertyval> rgelement;
  std::string stValue;
};

// Reads one object for the view debugger. Each object that it finds there gets a debugger of its own, unless an
// enclosing one shows it already.
//
// From the shell there are paths to everything, so nothing is read until it is asked for. The first change after a
// reading is told by a global refresh, and the next question reads anew.
class MavDebugger : public Mav {
 public:
  // For an object that has a `Type`.
  MavDebugger(MavDebugger* mavParent, const Value& debugmav);

  Value debugmav() const { return m_debugmav.value(); }
  const std::string& nameDebugging() const { return m_type->name; }
  // What tells it from others of its class: its name or address, if it has one.
  std::string stHint() const;
  // An object keeps its debugger for as long as some property holds it.
  const std::vector<Propertyval>& rg_propertyval();
  const std::vector<const ModelMember*>& rgmethodCommand() const { return m_type->rgmethodCommand; }

  static std::string formatValue(const Value& value);

 private:
  void onGlobalChange();
  void parse();
  Propertyval convert(std::string_view name, const Value& value);
  MavDebugger* ensureMavDebugger(const Value& debugmav);
  bool fHasAncestor(const Value& debugmav) const;

  MavDebugger* const m_mavParent;
  const KeptValue m_debugmav;
  const Type* const m_type;
  bool m_fStale = true;
  std::vector<Propertyval> m_rg_propertyval;
  // The children of this reading; while it runs, also those of the one before that weren't met again yet.
  std::vector<Ref<MavDebugger>> m_rgmavDebugger, m_rgmavDebuggerCache;
};

}  // namespace developer
