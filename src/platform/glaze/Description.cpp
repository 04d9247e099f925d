/*
 * Turns a JSON object into the XML form that descriptions are read from, so that one reader can
 * serve both, and reads numbers from such elements with a check.
 */
#include "platform/glaze/Description.h"

#include <cmath>

#include "base/Error.h"

namespace glaze {

using platform::Json;
using platform::Xml;

namespace description_cpp {

// No description has as many members. The limit is there because each new attribute is compared with all others.
constexpr std::size_t kMembersMost = 100;

// Plain values become attributes, objects become child elements, and a list becomes one child per
// entry under the same name: {"letter": [{"x": 1}, {"x": 2}]} gives two "letter" elements. A null
// is left out, so it reads like a missing attribute. An object over the limit leaves its element
// empty.
void fill(Xml element, const Json& object) {
  if (object.count() > kMembersMost) return;
  for (const auto& [stKey, value] : object.entries()) {
    switch (value.kind()) {
      case Json::Kind::Flag:
        element.set(stKey, value.flag());
        break;
      case Json::Kind::Number:
        element.set(stKey, value.number());
        break;
      case Json::Kind::Text:
        element.set(stKey, value.text());
        break;
      case Json::Kind::List:
        for (const Json& each : value.elements()) fill(element.add(stKey), each);
        break;
      case Json::Kind::Object:
        fill(element.add(stKey), value);
        break;
      case Json::Kind::None:
        break;
    }
  }
}

}  // namespace description_cpp

Xml descriptionOf(const Json& object) {
  if (object.kind() != Json::Kind::Object) return {};
  Xml description("description");
  description_cpp::fill(description, object);
  return description;
}

double numberIn(const Xml& element, std::string_view stAttribute, double fallback) {
  if (!element.has(stAttribute)) return fallback;
  double value = element.number(stAttribute, NAN);
  // NAN fails this comparison, so text that is no number ends in the error, as do values of 1e7
  // and more. The fallback isn't checked.
  if (std::abs(value) < 1e7) return value;
  throw Error("\"", stAttribute, "\" of a \"", element.name(), "\" is no number: ", element.attribute(stAttribute));
}

}  // namespace glaze
