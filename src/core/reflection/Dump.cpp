/*
 * Turns JSON values and runtime values into one-line text, and copies JSON scalars onto an
 * object's properties. The JSON overload recurses through lists and objects itself and hands its
 * leaves to the Value overload, so both kinds of input share the rules for null and quotes. For an
 * observable object, the private overload walks the members of its model and recurses into their
 * values. A list of the objects being written travels along that recursion, and it stops cycles
 * and limits the depth.
 */
#include "core/reflection/Dump.h"

#include <algorithm>

#include "core/broadcasting/Broadcast.h"
#include "core/debugging/Output.h"
#include "platform/formats/Json.h"

namespace core {

using platform::Json;

namespace dump_cpp {

// How deeply nested objects are written.
constexpr std::size_t kDepthMost = 4;

Value scalar(const Json& value) {
  switch (value.kind()) {
    case Json::Kind::Flag:
      return value.flag();
    case Json::Kind::Number:
      return value.number();
    case Json::Kind::Text:
      return value.text();
    default:
      return {};
  }
}

bool fContainer(const Json& value) {
  return value.kind() == Json::Kind::List || value.kind() == Json::Kind::Object;
}

// Whether the value counts as false; NaN does, which differs even from itself.
bool fFalse(const Value& value) {
  // Texts are settled first, because equality between a text and a number goes by content: "0"
  // equals 0 and would otherwise be written as null instead of "0" in quotes.
  if (value.kind() == Value::Kind::Text) return value == Value("");
  return value.kind() == Value::Kind::None || value == Value(0) || !(value == value);
}

// Joins members or elements between brackets.
class Parts {
 public:
  Parts(const char* begin, std::string_view delimiter) : m_result(begin), m_delimiter(delimiter) {}
  void add(const std::string& part) {
    // The exchange returns the old flag, so the delimiter precedes every part but the first.
    if (std::exchange(m_fAny, true)) m_result += m_delimiter;
    m_result += part;
  }
  std::string end(const char* end) { return m_result + end; }

 private:
  std::string m_result;
  std::string_view m_delimiter;
  bool m_fAny = false;
};

}  // namespace dump_cpp

std::string Dump::toString(const Json& value) const {
  using namespace dump_cpp;
  auto fLeftOut = [&](const Json& part) {
    // A container is judged by its own count, before its members are stripped. So {"a":{"b":0}}
    // becomes { a:{  } }: a has one member and stays, though nothing of it is written.
    return stripEmptyValues && (fContainer(part) ? part.count() == 0 : fFalse(scalar(part)));
  };
  if (value.kind() == Json::Kind::Object) {
    Parts parts("{ ", delimiter);
    for (const auto& [stKey, part] : value.entries()) {
      if (!fLeftOut(part)) parts.add(text(stKey, ":", toString(part)));
    }
    return parts.end(" }");
  }
  if (value.kind() == Json::Kind::List) {
    // Lists keep the comma whatever the delimiter is, since that applies to members of objects.
    Parts parts("[ ", ", ");
    for (const Json& part : value.elements()) {
      if (!fLeftOut(part)) parts.add(toString(part));
    }
    return parts.end(" ]");
  }
  return toString(scalar(value));
}

std::string Dump::toString(const Value& value) const {
  Inside rgobjectInside;
  return toString(value, rgobjectInside);
}

std::string Dump::toString(const Value& value, Inside& rgobjectInside) const {
  using namespace dump_cpp;
  if (fFalse(value)) return "null";
  if (value.kind() == Value::Kind::Text || value.kind() == Value::Kind::Row) return text("\"", value.toString(), "\"");
  if (value.kind() != Value::Kind::Thing) return value.toString();

  auto* object = value.as<Object*>();
  std::string result = text("[object ", Source(object).name(), "]");
  auto* broadcast = dynamic_cast<Broadcast*>(object);
  // The list holds just the path from the outermost object to this one, as each object is popped
  // when its members are done. An object met twice side by side is therefore written in full both
  // times, while one that contains itself ends as its bare name.
  bool fInside = std::find(rgobjectInside.begin(), rgobjectInside.end(), object) != rgobjectInside.end();
  if (!broadcast || fInside || rgobjectInside.size() == kDepthMost) return result;
  rgobjectInside.push_back(object);
  Parts parts(" { ", delimiter);
  for (const ModelMember* member : broadcast->listeners().model()->members()) {
    if (member->kind == ModelMember::Kind::Command) continue;
    // The kept value must outlive the recursive call below, because the views that value() returns
    // can point into it.
    KeptValue part = reflection::read(*broadcast, *member);
    if (stripEmptyValues && fFalse(part.value())) continue;
    parts.add(text(member->name, ":", toString(part.value(), rgobjectInside)));
  }
  rgobjectInside.pop_back();
  return result + parts.end(" }");
}

void Dump::applyObjectValues(Broadcast& instance, const Json& object) {
  for (const auto& [stKey, value] : object.entries()) {
    const ModelMember* member = instance.listeners().model()->find(stKey);
    // Lists and objects are skipped because scalar() would turn them into an empty value, which
    // would then overwrite the property. A JSON null does get through as an empty value.
    if (member && !dump_cpp::fContainer(value)) reflection::write(instance, *member, dump_cpp::scalar(value));
  }
}

}  // namespace core
