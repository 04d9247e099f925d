#include "standin/web/Servlets.h"

#include <cstdlib>
#include <map>

#include "standin/DataFiles.h"
#include "standin/World.h"

namespace standin {

namespace servlets_cpp {

// The tables register themselves before main(), in no certain order.
std::map<std::string_view, Servlet>& all() {
  static std::map<std::string_view, Servlet> all;
  return all;
}

}  // namespace servlets_cpp

int32_t WebCall::number(std::string_view stName) const {
  return std::atoi(std::string(value(stName)).c_str());
}

Player* WebCall::signedIn() const {
  return world.playerOfSession(value("sessionID"));
}

void WebCall::json(const platform::Json& json) {
  answer.stType = "application/json";
  answer.stBody = json.write();
}

void WebCall::xml(std::string_view text) {
  answer.stType = "text/xml; charset=utf-8";
  answer.stBody = text;
}

void WebCall::page(std::string_view stTitle, std::string_view stText) {
  answer.stType = "text/html; charset=utf-8";
  answer.stBody = text("<!DOCTYPE html><title>", stTitle, "</title><h1>", stTitle, "</h1><p>", stText, "</p>");
}

void WebCall::buttons(const platform::UrlVariables& buttons) {
  answer.stBody += "<form method=post><p>";
  for (const auto& [stValue, st] : buttons)
    answer.stBody += text("<button name=button value=", stValue, ">", st, "</button> ");
  answer.stBody += "</form>";
}

void WebCall::file(std::string bytes) {
  answer = answerOfFile(request.stPath, std::move(bytes));
}

void Servlet::add() const {
  if (!servlets_cpp::all().emplace(path, *this).second) throw Error("There are two servlets at ", path);
}

const Servlet* Servlet::find(std::string_view path) {
  if (auto found = servlets_cpp::all().find(path); found != servlets_cpp::all().end()) return &found->second;
  for (const auto& [pattern, servlet] : servlets_cpp::all()) {
    if (fMatches(pattern, path)) return &servlet;
  }
  return nullptr;
}

}  // namespace standin
