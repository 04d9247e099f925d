/*
 * Turns an object into a tree of named properties for the view debugger. A question for the
 * properties leads to parse if something has changed, which reads each accessor of the type and
 * passes the value to convert. That makes a list, a child debugger or a line of text of it. While
 * reading, it subscribes to the object and its vectors, and a change in them only marks the
 * reading as stale, so the next question starts again.
 */
#include "developer/view_debugger/mavs/MavDebugger.h"

#include <algorithm>

#include "app/model_view/debugger/MavDebugRoundtrip.h"
#include "core/debugging/Output.h"
#include "core/display_strings/HasNameUI.h"
#include "services/loading/Secrets.h"

namespace developer {

namespace mavDebugger_cpp {

// Reads a property. Some accessors throw in some states; the error is then shown in place of the value, and opens no
// exception panel.
KeptValue read(const Type::Accessor& accessor, const Value& object, std::string& stFailure) {
  KeptValue value;
  // The flag is global, so its earlier value is put back after the reading, whatever it was.
  bool fEnableErrorDialog = std::exchange(Output::fEnableErrorDialog, false);
  try {
    value = accessor.read(object);
  } catch (const std::exception& exception) {
    stFailure = text("Exception ", exception.what());
  }
  Output::fEnableErrorDialog = fEnableErrorDialog;
  return value;
}

}  // namespace mavDebugger_cpp

MavDebugger::MavDebugger(MavDebugger* mavParent, const Value& debugmav)
    : Mav(mavParent), m_mavParent(mavParent), m_debugmav(debugmav), m_type(Type::fromInstance(debugmav)) {}

// The first of these names that the type has decides, even if its value is empty: an object with
// both a name and a url is described by its name.
std::string MavDebugger::stHint() const {
  for (std::string_view name : {"name", "nameDisplay", "stMsgTag", "url", "kcomponent"}) {
    auto accessor = std::ranges::find(m_type->rgaccessor, name, &Type::Accessor::name);
    std::string stFailure;
    if (accessor == m_type->rgaccessor.end()) continue;
    return withoutSecrets(mavDebugger_cpp::read(*accessor, debugmav(), stFailure).value().toString());
  }
  return {};
}

const std::vector<Propertyval>& MavDebugger::rg_propertyval() {
  // The mark is cleared before the reading, so a change that arrives during it makes the result
  // stale again.
  if (std::exchange(m_fStale, false)) parse();
  return m_rg_propertyval;
}

void MavDebugger::onGlobalChange() {
  if (!std::exchange(m_fStale, true)) listeners().fireGlobalRefresh();
}

void MavDebugger::parse() {
  // Without this, each reading would add a second set of subscriptions and keep those to vectors
  // that the object no longer holds.
  unsubscribeAll();
  Broadcast* broadcast = debugmav().as<Broadcast*>();
  if (broadcast && !broadcast->fDisposed()) subscribeGlobal(broadcast, {this, &MavDebugger::onGlobalChange});

  // With children A and B and properties that now hold B and C, both go to the cache, B is taken
  // back, C is made, and A is left to be disposed at the end.
  m_rgmavDebuggerCache = std::exchange(m_rgmavDebugger, {});
  m_rg_propertyval.clear();
  for (const Type::Accessor& accessor : m_type->rgaccessor) {
    std::string stFailure;
    KeptValue value = mavDebugger_cpp::read(accessor, debugmav(), stFailure);
    m_rg_propertyval.push_back(convert(accessor.name, value.value()));
    if (!stFailure.empty()) m_rg_propertyval.back().stValue = stFailure;
  }
  for (const Ref<MavDebugger>& mavLeft : std::exchange(m_rgmavDebuggerCache, {})) mavLeft->dispose();
}

Propertyval MavDebugger::convert(std::string_view name, const Value& value) {
  Propertyval propertyval{std::string(name)};
  auto addElement = [&](const Value& element) {
    // Elements are named by their index, the size before the push: the third is "2". Lists within
    // lists go through convert too.
    propertyval.rgelement.push_back(convert(text(propertyval.rgelement.size()), element));
  };
  if (Mvector* mvector = value.as<Mvector*>()) {
    if (!mvector->fDisposed()) subscribeVector(mvector, {this, &MavDebugger::onGlobalChange});
    for (int32_t i = 0; i < mvector->length(); ++i) addElement(mvector->getAtGeneric(i));
    propertyval.stValue = text("[", mvector->length(), "]");
  } else if (ValueList* list = value.as<ValueList*>()) {
    for (const KeptValue& element : list->rgvalue) addElement(element.value());
    propertyval.stValue = text("[", list->rgvalue.size(), "]");
  } else if (Type::fromInstance(value) && !fHasAncestor(value)) {
    propertyval.mavDebugger = ensureMavDebugger(value);
  } else {
    propertyval.stValue = withoutSecrets(name, formatValue(value));
  }
  return propertyval;
}

// Looks among the children found in this reading first, so two properties with the same object
// share one child.
MavDebugger* MavDebugger::ensureMavDebugger(const Value& debugmav) {
  auto fShowsIt = [&](const Ref<MavDebugger>& mav) { return mav->debugmav() == debugmav; };
  if (auto found = std::ranges::find_if(m_rgmavDebugger, fShowsIt); found != m_rgmavDebugger.end()) return *found;
  if (auto found = std::ranges::find_if(m_rgmavDebuggerCache, fShowsIt); found != m_rgmavDebuggerCache.end()) {
    m_rgmavDebugger.push_back(*found);
    m_rgmavDebuggerCache.erase(found);
  } else {
    m_rgmavDebugger.push_back(make<MavDebugger>(this, debugmav));
  }
  return m_rgmavDebugger.back();
}

// Climbs to the root, which has no parent. This ends the descent where objects refer back to each
// other.
bool MavDebugger::fHasAncestor(const Value& debugmav) const {
  return m_mavParent && (m_mavParent->debugmav() == debugmav || m_mavParent->fHasAncestor(debugmav));
}

std::string MavDebugger::formatValue(const Value& value) {
  if (value.kind() == Value::Kind::Text || value.as<FString>()) return text('"', value.toString(), '"');
  if (const HasNameUI* named = value.as<const HasNameUI*>()) return named->nameUI().toString();
  // A text that isn't null has been returned above, so only a null FString equals its own
  // conversion here.
  if (value == Value(value.as<FString>())) return "null";
  // Converting back and comparing tells a real date from a value that merely yields some Date when
  // asked for one.
  if (Date date = value.as<Date>(); value == Value(date)) return MavRoundtrip::formatTimestamp(date);
  return value.toString();
}

}  // namespace developer
