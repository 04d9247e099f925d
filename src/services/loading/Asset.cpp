/*
 * Keeps a load's result as one of the alternatives of a variant, behind a shared pointer to
 * constant content. The constructor moves the value in, and the conversion operators lend it out
 * again through `as`. An asset without content converts to an empty value of the requested type.
 */
#include "services/loading/Asset.h"

#include <variant>

#include "core/debugging/Output.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/picture/Picture.h"
#include "platform/sound/Sound.h"

namespace services {

using platform::Json, platform::Picture, platform::Sound, platform::Xml;

struct Asset::Content {
  std::variant<std::string, Json, Xml, Picture, Ref<Sound>, std::any> value;
};

template <class T>
Asset::Asset(T content) : m_content(std::make_shared<const Content>(Content{std::move(content)})) {}

// `Content` is complete only in this file, so the constructor must be instantiated here for each
// alternative.
template Asset::Asset(std::string);
template Asset::Asset(Json);
template Asset::Asset(Xml);
template Asset::Asset(Picture);
template Asset::Asset(Ref<Sound>);
template Asset::Asset(std::any);

template <class T>
const T& Asset::as() const {
  // Created once per type and never deleted, so the returned reference stays valid even during
  // shutdown.
  static const T& nothing = *new T();
  const T* content = m_content ? std::get_if<T>(&m_content->value) : nullptr;
  Assert::check(content || !m_content, "A file that was loaded is not of the kind that its receiver takes");
  return content ? *content : nothing;
}

std::string_view Asset::stForLog() const {
  if (!m_content) return {};
  const std::any* made = std::get_if<std::any>(&m_content->value);
  // Both casts take a pointer and give null for another type, where casting a reference would
  // throw.
  const std::string* st = made ? std::any_cast<std::string>(made) : std::get_if<std::string>(&m_content->value);
  return st ? *st : std::string_view();
}

Asset::operator const Json&() const {
  return as<Json>();
}
Asset::operator const Xml&() const {
  return as<Xml>();
}
Asset::operator const Picture&() const {
  return as<Picture>();
}
Asset::operator const Ref<Sound>&() const {
  return as<Ref<Sound>>();
}
Asset::operator const std::string&() const {
  return as<std::string>();
}
Asset::operator const std::any&() const {
  return as<std::any>();
}

}  // namespace services
