#pragma once

#include <string>
#include <string_view>

#include "platform/formats/Json.h"
#include "standin/World.h"
#include "standin/web/WebRequest.h"

namespace standin {

// One call of a servlet, and what it is answered with.
struct WebCall {
  World& world;
  const WebRequest& request;
  // Where the stand-in's servers listen.
  const int portWeb, portGame;
  WebAnswer answer;

  std::string_view value(std::string_view stName) const { return request.value(stName); }
  // 0 for what is no number.
  int32_t number(std::string_view stName) const;
  // Whose session the request names; none for an unknown one.
  Player* signedIn() const;
  void json(const platform::Json& json);
  void xml(std::string_view text);
  // A plain page for a browser.
  void page(std::string_view stTitle, std::string_view stText);
  // Adds a row of them to the page, by their values and texts. One that is pressed posts its value to the page's own
  // address, as "button".
  void buttons(const platform::UrlVariables& buttons);
  // Of the type that the path's ending tells.
  void file(std::string bytes);
};

using ServletFunction = void (*)(WebCall& call);

// A row for what the web server answers from the world's state.
struct Servlet {
  // Below the main URL, or, with a slash in front, below the host. '*' stands for any characters.
  std::string_view path;
  ServletFunction function = nullptr;
  std::string_view stAnswer = {};  // instead of a function: always this

  void add() const;
  static const Servlet* find(std::string_view path);
};

inline Servlet servlet(std::string_view path, ServletFunction function) {
  return {path, function};
}
inline Servlet servlet(std::string_view path, std::string_view stAnswer) {
  return {path, nullptr, stAnswer};
}

}  // namespace standin
