#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>

#include "core/data_structures/Long.h"
#include "platform/formats/Json.h"

// Lists the members of a struct that are stored. They may be numbers, flags, enumerations, texts or bytes, dates,
// structs with STORED members, and optionals, pairs and standard containers of all these. Members are stored under
// their names, so they can be added and removed; one that isn't found keeps its initial value.
#define STORED(...)                                         \
  static constexpr std::string_view kStored = #__VA_ARGS__; \
  auto stored() {                                           \
    return std::tie(__VA_ARGS__);                           \
  }

// The same for a state (Store.h), whose name comes first: STORED_AS("prize wheel spins", dayLast, cdayStreak). The
// store finds the state by that name, so it stays as it is, whatever the type, its file or its namespace are called
// later.
#define STORED_AS(name, ...)                          \
  static constexpr std::string_view kStoredAs = name; \
  STORED(__VA_ARGS__)

namespace standin {

template <class T>
concept Stored = requires {
  T::kStored;
};
template <class T>
concept StoredAs = Stored<T> && requires {
  T::kStoredAs;
};

namespace stored {

using platform::Json;

// Removes the first name from a list that is separated by commas, and returns it.
std::string_view takeName(std::string_view& names);
Json writeBytes(const std::string& bytes);
std::string readBytes(const Json& json);

template <class T>
Json write(const T& value) {
  if constexpr (Stored<T>) {
    Json json = Json::object();
    std::string_view names = T::kStored;
    std::apply([&](auto&... member) { (json.set(takeName(names), write(member)), ...); },
               const_cast<T&>(value).stored());
    return json;
  } else if constexpr (std::is_arithmetic_v<T>) {
    return value;
  } else if constexpr (std::is_enum_v<T>) {
    return int64_t(value);
  } else if constexpr (std::is_same_v<T, std::string>) {
    return writeBytes(value);
  } else if constexpr (std::is_same_v<T, core::Date>) {
    return value.milliseconds;
  } else if constexpr (std::is_same_v<T, core::Long>) {
    return value.toInt64();
  } else if constexpr (requires { value.has_value(); }) {
    return value ? write(*value) : Json();
  } else if constexpr (requires { value.second; }) {
    return Json::list({write(value.first), write(value.second)});
  } else {
    Json json = Json::list();
    for (const auto& element : value) json.add(write(element));
    return json;
  }
}

template <class T>
void read(const Json& json, T& value) {
  if constexpr (Stored<T>) {
    std::string_view names = T::kStored;
    auto readMember = [&](auto& member) {
      if (std::string_view name = takeName(names); json.has(name)) read(json[name], member);
    };
    std::apply([&](auto&... member) { (readMember(member), ...); }, value.stored());
  } else if constexpr (std::is_same_v<T, bool>) {
    value = json.flag();
  } else if constexpr (std::is_floating_point_v<T>) {
    value = json.number();
  } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
    value = T(json.whole64());
  } else if constexpr (std::is_same_v<T, std::string>) {
    value = readBytes(json);
  } else if constexpr (std::is_same_v<T, core::Date>) {
    value = {json.number()};
  } else if constexpr (std::is_same_v<T, core::Long>) {
    value = core::Long::fromInt64(json.whole64());
  } else if constexpr (requires { value.has_value(); }) {
    json.fNone() ? value.reset() : read(json, value.emplace());
  } else if constexpr (requires { value.second; }) {
    read(json[std::size_t(0)], value.first);
    read(json[std::size_t(1)], value.second);
  } else if constexpr (requires { value.clear(); }) {
    value.clear();
    for (const Json& element : json.elements()) {
      if constexpr (requires { typename T::mapped_type; }) {
        std::pair<typename T::key_type, typename T::mapped_type> entry{};
        read(element, entry);
        value.insert(std::move(entry));
      } else {
        typename T::value_type entry{};
        read(element, entry);
        value.insert(value.end(), std::move(entry));
      }
    }
  } else {
    for (std::size_t i = 0; i < value.size() && i < json.count(); ++i) read(json[i], value[i]);
  }
}

}  // namespace stored
}  // namespace standin
