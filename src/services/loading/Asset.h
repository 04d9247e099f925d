#pragma once

#include <any>
#include <memory>
#include <string>
#include <string_view>

#include "base/Ref.h"

namespace platform {
class Json;
class Picture;
class Sound;
class Xml;
}  // namespace platform

namespace services {

// The result of a load. The receiver takes it as the type that suits the file:
//
//   void onManifest(const Json& json);             .json .jsn
//   void onAtlas(const Xml& xml);                  .xml .fnt .pex
//   void onPicture(const Picture& picture);        .png .jpg
//   void onSound(const Ref<Sound>& sound);         .mp3
//   void onStrings(const std::string& bytes);      everything else
//   void onLevel(const std::any& level);           what the caller's own `LoadOptions::read` has made
//
// After a failure, each of these is null or empty. A receiver that must know the difference takes `const Asset&`, which
// converts to bool. Copies share their content.
class Asset {
 public:
  Asset() = default;
  template <class T>
  explicit Asset(T content);

  // True if the load has succeeded.
  explicit operator bool() const { return bool(m_content); }

  operator const platform::Json&() const;
  operator const platform::Xml&() const;
  operator const platform::Picture&() const;
  operator const Ref<platform::Sound>&() const;
  operator const std::string&() const;
  operator const std::any&() const;
  operator std::string_view() const { return static_cast<const std::string&>(*this); }
  // The text for a log, also if the caller's own `read` has made it; empty for anything but text.
  std::string_view stForLog() const;

 private:
  struct Content;
  template <class T>
  const T& as() const;

  std::shared_ptr<const Content> m_content;
};

}  // namespace services
