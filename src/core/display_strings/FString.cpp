/*
 * Holds display texts that are either final or a key with parameters. A keyed text is looked up
 * anew at each `toString`, and its parameters, which may be keyed themselves, are resolved on the
 * way. Copies can share one `DisplayText`, since its fields are const. The lookup function has to
 * be installed before a key is resolved, but not before an `LString` is made.
 */
#include "core/display_strings/FString.h"

#include <algorithm>
#include <set>

#include "core/debugging/Output.h"
#include "core/display_strings/Placeholder.h"
#include "core/display_strings/TextOr.h"

namespace core {

class DisplayText : public virtual Object {
 public:
  explicit DisplayText(std::string_view st) : st(st) {}
  DisplayText(std::string_view stkey, std::vector<FString> rgvalueParam)
      : st(stkey), fKeyed(true), rgvalueParam(std::move(rgvalueParam)) {}

  // The final text, or the key.
  const std::string st;
  const bool fKeyed = false;
  const std::vector<FString> rgvalueParam;
};

namespace fString_cpp {

LString::Lookup lookup = nullptr;

// Null both for an unknown key and while no lookup is installed; the latter also fails the
// assertion.
const std::string* find(std::string_view stkey) {
  Assert::check(lookup, "Propbundle needs to be added before you can use LString");
  return lookup ? lookup(stkey) : nullptr;
}

std::string resolve(const std::string& stkey, const std::vector<FString>& rgvalueParam) {
  const std::string* found = find(stkey);
  if (!found) return text("INVALID: ", stkey);
  std::string result = *found;
  for (std::size_t i = 0; i < rgvalueParam.size(); ++i) {
    // A null parameter is skipped but keeps its index, so those after it still fill their own
    // placeholders.
    if (rgvalueParam[i]) fillPlaceholder(result, i, rgvalueParam[i].toString());
  }
  return result;
}

void checkKey(std::string_view stkey) {
  static constexpr std::string_view kValidKeyPrefixes[] = {
      "qy.",      "item", "Player.",     "quest", "corvella_hotel", "ach00", "profile.country",
      "language", "game", "whatsnew_zv",
  };
  auto fBegins = [&](std::string_view prefix) { return stkey.starts_with(prefix); };
  // While warnings are hidden, the key isn't recorded either, so it can still be reported once
  // they are shown.
  if (std::any_of(std::begin(kValidKeyPrefixes), std::end(kValidKeyPrefixes), fBegins) || !Output::fShowWarn) return;
  static std::set<std::string, std::less<>> warned;
  if (!warned.emplace(stkey).second) return;
  Output::warn("LString", "LString - String keys in Qylon must start with \"qy.\".  This key is invalid: ", stkey);
}

}  // namespace fString_cpp

const FString FString::Empty(""), FString::Space(" ");

FString::FString(std::string_view st) : m_text(make<DisplayText>(st)) {}

const DisplayText& FString::displayText() const {
  return *m_text;
}

std::string FString::toString() const {
  if (!m_text) return {};
  return m_text->fKeyed ? fString_cpp::resolve(m_text->st, m_text->rgvalueParam) : m_text->st;
}

// Compares keys and parameters, not resolved texts: a keyed text never equals a final one, even if
// both read the same.
bool operator==(const FString& a, const FString& b) {
  if (a.m_text == b.m_text) return true;
  return a.m_text && b.m_text && a.m_text->fKeyed == b.m_text->fKeyed && a.m_text->st == b.m_text->st &&
         a.m_text->rgvalueParam == b.m_text->rgvalueParam;
}

LString::LString(std::string_view stkey, std::vector<FString> rgvalueParam)
    : FString(make<DisplayText>(stkey, std::move(rgvalueParam))) {
  fString_cpp::checkKey(stkey);
}

const std::string& LString::stkey() const {
  return displayText().st;
}

// Without parameters, the placeholders stay in the text.
std::string LString::stRawValue() const {
  return fString_cpp::resolve(stkey(), {});
}

int32_t LString::cvalueParam() const {
  return int32_t(displayText().rgvalueParam.size());
}

FString LString::getParam(int32_t i) const {
  // `at` throws for an index out of range, also for a negative one, which becomes a huge unsigned
  // number.
  return displayText().rgvalueParam.at(std::size_t(i));
}

bool LString::fKeyExists(std::string_view stkey) {
  return fString_cpp::find(stkey);
}

void LString::functionLookup(Lookup lookup) {
  fString_cpp::lookup = lookup;
}

// Resolves a keyed text now, so the result no longer depends on the lookup.
FString LString::param(const FString& st) {
  return st ? FString(st.toString()) : FString();
}

std::string textOr(std::string_view stkey, std::string_view stOtherwise) {
  // Asks the lookup directly, so that no assertion fails when none is installed yet.
  const std::string* found = fString_cpp::lookup ? fString_cpp::lookup(stkey) : nullptr;
  return found ? *found : std::string(stOtherwise);
}

LString LS(std::string_view stkey, const std::vector<std::string>& rgst) {
  return LString(stkey, std::vector<FString>(rgst.begin(), rgst.end()));
}

LString L::collect(std::string_view stkey, std::initializer_list<FString> args) {
  std::vector<FString> rgvalueParam;
  std::size_t i = 0, cgiven = 0;
  for (const FString& arg : args) {
    if (arg) {
      // For (a, null, c), c arrives with `i` 2 and `cgiven` 1: this warns, and c becomes the
      // second parameter. If the first argument is null, none are kept.
      if (cgiven++ != i) Output::warn("L", "Cannot specify arg", i, " while previous args are null");
      if (*args.begin()) rgvalueParam.push_back(arg);
    }
    ++i;
  }
  return LString(stkey, std::move(rgvalueParam));
}

}  // namespace core
