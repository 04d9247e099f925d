#pragma once

#include <optional>

#include "app/model_view/Mav.h"
#include "developer/view_debugger/reflection/Type.h"

namespace developer {

class MavDebugger;

// A property, or an element of a list, with what is shown for it: an object that can be opened, a list, or a line of
// text.
struct Propertyval {
  std::string name;
  Ref<MavDebugger> mavDebugger;
  std::vector<Propertyval> rgelement;
  std::string stValue;
};

// Reads one object for the view debugger. Each object that it finds there gets a debugger of its own, unless one of the
// enclosing debuggers shows it already.
//
// Paths lead from the shell to everything, so nothing is read until it is asked for. After a reading, the first change
// causes a global refresh, and the next question reads the object again.
class MavDebugger : public Mav {
 public:
  // The object must have a `Type`.
  MavDebugger(MavDebugger* mavParent, const Value& debugmav);

  Value debugmav() const { return m_debugmav.value(); }
  const std::string& nameDebugging() const { return m_type->name; }
  // What distinguishes the object from others of its class: its name or address, if it has one.
  std::string stHint() const;
  // Reads the object's properties. A child keeps its debugger for as long as some property holds it.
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
  // The children of the latest reading. During a reading, the cache holds those of the one before that haven't been
  // found again yet.
  std::vector<Ref<MavDebugger>> m_rgmavDebugger, m_rgmavDebuggerCache;
};

}  // namespace developer
