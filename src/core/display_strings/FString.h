#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "base/Text.h"

namespace core {

class DisplayText;

// A text that the player sees: final text (`FS`), or a key with parameters (`LS`) that is looked up in the string
// bundles each time the text is asked for, and so follows the player's language. An immutable value, cheap to copy and
// to keep.
//
// A display string that was never given is false and reads as the empty text.
class FString {
 public:
  FString() = default;
  explicit FString(std::string_view st);

  explicit operator bool() const { return bool(m_text); }
  std::string toString() const;
  // In 16-bit code units.
  uint32_t length() const { return uint32_t(countCodeUnits(toString())); }
  // Both show the same text at this moment.
  bool equals(const FString& other) const { return toString() == other.toString(); }
  // Both always show the same text: equal final texts, or equal keys and parameters.
  friend bool operator==(const FString& a, const FString& b);

  static const FString Empty, Space;

 protected:
  explicit FString(Ref<DisplayText> text) : m_text(std::move(text)) {}
  const DisplayText& displayText() const;

 private:
  Ref<DisplayText> m_text;
};

// A parameter's text, taken when the string is made. None leaves its placeholder in the text.
using LStringParam = std::optional<std::string>;
inline LStringParam lstringParam(std::nullptr_t) {
  return {};
}
inline LStringParam lstringParam(const FString& st) {
  return st ? LStringParam(st.toString()) : LStringParam();
}
inline LStringParam lstringParam(const TextPart& part) {
  return std::string(part.view());
}

// The keyed kind. It may be made before any string bundle is loaded; only its text needs them. Parameter 0 fills the
// first {0} of the text, and so on.
class LString : public FString {
 public:
  explicit LString(std::string_view stkey, std::vector<LStringParam> rgvalueParam = {});

  const std::string& stkey() const;
  // The text with its placeholders as they are written.
  std::string stRawValue() const;
  int32_t cvalueParam() const;
  const LStringParam& getParam(int32_t i) const;

  static bool fKeyExists(std::string_view stkey);

  // Gives a key's text in the player's language, or null when no string bundle holds the key. Installed with the first
  // bundle.
  using Lookup = const std::string* (*)(std::string_view stkey);
  static void functionLookup(Lookup lookup);
};

inline FString FS(std::string_view st) {
  return FString(st);
}

// LS("qy.poker.pot", cCoins)
template <class... Params>
LString LS(std::string_view stkey, const Params&... params) {
  return LString(stkey, {lstringParam(params)...});
}
inline LString LS(std::string_view stkey, const std::vector<std::string>& rgst) {
  return LString(stkey, std::vector<LStringParam>(rgst.begin(), rgst.end()));
}

struct F {
  static FString S(std::string_view st) { return FString(st); }
};

struct L {
  // As LS, for up to eight arguments, of which the last ones may be none. One that follows a none moves down into its
  // place with a warning; if the first is none, the string has no parameters.
  template <class... Args>
  requires(sizeof...(Args) <= 8) static LString S(std::string_view stkey, const Args&... args) {
    return collect(stkey, {lstringParam(args)...});
  }

 private:
  static LString collect(std::string_view stkey, std::vector<LStringParam> args);
};

}  // namespace core
