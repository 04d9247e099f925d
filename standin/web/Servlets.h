#pragma once

#include <string>
#include <string_view>

#include "platform/formats/Json.h"
#include "standin/World.h"
#include "standin/web/WebRequest.h"

namespace standin {

// A call of a servlet, and the answer that is being written.
struct WebCall {
  World& world;
  const WebRequest& request;
  // The ports of the stand-in's servers.
  const int portWeb, portGame;
  WebAnswer answer;

  std::string_view value(std::string_view stName) const { return request.value(stName); }
  // A parameter as a number; 0 if it isn't one.
  int32_t number(std::string_view stName) const;
  // The player whose session the request names; none for an unknown session.
  Player* signedIn() const;
  void json(const platform::Json& json);
  void xml(std::string_view text);
  // Answers with a simple web page.
  void page(std::string_view stTitle, std::string_view stText);
  // Adds a row of buttons to the page, from values and texts. A button that is pressed posts its value to the page's
  // own address, as "button".
  void buttons(const platform::UrlVariables& buttons);
  // Answers with a file, whose type is that of the path's ending.
  void file(std::string bytes);
};

using ServletFunction = void (*)(WebCall& call);

// A row for something that the web server answers from the world's state.
struct Servlet {
  // The path relative to the main URL, or with a slash in front relative to the host. '*' stands for any characters.
  std::string_view path;
  ServletFunction function = nullptr;
  std::string_view stAnswer = {};  // a fixed answer, in place of a function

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
