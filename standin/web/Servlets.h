#pragma once

#include <initializer_list>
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
  void json(const platform::Json& json);
  void xml(std::string_view text);
};

using ServletFunction = void (*)(WebCall& call);

struct Servlet {
  std::string_view path;  // below the main URL, or, with a slash in front, below the host
  ServletFunction function = nullptr;
  std::string_view stAnswer = {};  // instead of a function: always this
};

// What the web server's servlets answer, beside what the game server does (Answers.h):
//
//   static const Servlets servlets{
//       {"config/whatsnew", nullptr, "[]"},
//       {"validsession", [](WebCall& call) { call.json(…); }},
//   };
class Servlets {
 public:
  Servlets(std::initializer_list<Servlet> rgservlet);
  static const Servlet* find(std::string_view path);
};

}  // namespace standin
