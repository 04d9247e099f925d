#include "services/session/HelperJSON.h"

#include "base/Error.h"
#include "core/helpers/HelperNumber.h"
#include "services/loading/Secrets.h"

namespace services {

platform::Json HelperJSON::parse(std::string_view stJSONData) {
  try {
    return platform::Json::parse(stJSONData);
  } catch (const Error& error) {
    return platform::Json::object({{"parseError", error.what()}});
  }
}

// The message is shortened, since the player reads it, too, and the answer may be a whole web page.
std::string HelperJSON::stUnusable(std::string_view stAnswer) {
  constexpr std::size_t kMost = 500;
  return text("Could not parse: ", stAnswer.empty() ? "null" : withoutSecrets(firstCodeUnits(stAnswer, kMost)));
}

int32_t HelperJSON::toInt(const platform::Json& value) {
  return HelperNumber::wrapToInt(value.number(HelperNumber::parse(value.text())));
}

std::string HelperJSON::toText(const platform::Json& value) {
  return value.kind() == platform::Json::Kind::Text || value.fNone() ? value.text() : value.write();
}

}  // namespace services
