#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "base/Text.h"

namespace core {

class DisplayText;

// A text that the player sees: final text (`FS`), or a key with parameters (`LS`). A key is looked up in the string
// bundles each time the text is needed, and so follows the player's language. An immutable value, cheap to copy and to
// keep.
//
// A default FString converts to false, and reads as the empty text.
class FString {
 public:
  FString() = default;
  explicit FString(std::string_view st);

  explicit operator bool() const { return bool(m_text); }
  std::string toString() const;
  // The length in UTF-16 code units.
  uint32_t length() const { return uint32_t(countCodeUnits(toString())); }
  // Whether both show the same text at this moment.
  bool equals(const FString& other) const { return toString() == other.toString(); }
  // Whether both always show the same text: equal final texts, or equal keys and parameters.
  friend bool operator==(const FString& a, const FString& b);

  static const FString Empty, Space;

 protected:
  explicit FString(Ref<DisplayText> text) : m_text(std::move(text)) {}
  const DisplayText& displayText() const;

 private:
  Ref<DisplayText> m_text;
};

// A text by its key. It may be made before any string bundle is loaded; only its text needs them. Parameter 0 replaces
// {0} in the text, and so on. A parameter is a text, a number, a flag or an FString, which is converted to text at
// once; a null leaves the placeholder in the text.
class LString : public FString {
 public:
  explicit LString(std::string_view stkey, std::vector<FString> rgvalueParam = {});

  const std::string& stkey() const;
  // The text with its placeholders.
  std::string stRawValue() const;
  int32_t cvalueParam() const;
  FString getParam(int32_t i) const;

  static bool fKeyExists(std::string_view stkey);

  // Returns a key's text in the player's language, or null when no string bundle has the key. Installed with the first
  // bundle.
  using Lookup = const std::string* (*)(std::string_view stkey);
  static void functionLookup(Lookup lookup);

  static FString param(std::nullptr_t) { return {}; }
  static FString param(const FString& st);
  static FString param(const TextPart& part) { return FString(part.view()); }
};

inline FString FS(std::string_view st) {
  return FString(st);
}

// LS("qy.poker.pot", cCoins)
template <class... Params>
LString LS(std::string_view stkey, const Params&... params) {
  return LString(stkey, {LString::param(params)...});
}
LString LS(std::string_view stkey, const std::vector<std::string>& rgst);

struct F {
  static FString S(std::string_view st) { return FString(st); }
};

struct L {
  // The same as `LS`, for up to eight arguments, the last of which may be null. A parameter after a null moves into its
  // place, with a warning; if the first is null, the text gets no parameters.
  template <class... Args>
  requires(sizeof...(Args) <= 8) static LString S(std::string_view stkey, const Args&... args) {
    return collect(stkey, {LString::param(args)...});
  }

 private:
  static LString collect(std::string_view stkey, std::initializer_list<FString> args);
};

}  // namespace core
