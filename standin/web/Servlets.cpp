#include "standin/web/Servlets.h"

#include <map>

namespace standin {

namespace servlets_cpp {

// The tables register themselves before main(), in no certain order.
std::map<std::string_view, Servlet>& all() {
  static std::map<std::string_view, Servlet> all;
  return all;
}

}  // namespace servlets_cpp

void WebCall::json(const platform::Json& json) {
  answer.stType = "application/json";
  answer.stBody = json.write();
}

void WebCall::xml(std::string_view text) {
  answer.stType = "text/xml; charset=utf-8";
  answer.stBody = text;
}

Servlets::Servlets(std::initializer_list<Servlet> rgservlet) {
  for (const Servlet& servlet : rgservlet) servlets_cpp::all().emplace(servlet.path, servlet);
}

const Servlet* Servlets::find(std::string_view path) {
  auto found = servlets_cpp::all().find(path);
  return found == servlets_cpp::all().end() ? nullptr : &found->second;
}

}  // namespace standin
