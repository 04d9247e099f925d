/*
 * Keeps the table of servlets by path, and has the helpers with which a servlet writes its answer.
 * Rows enter through Servlet::add(), and Servlet::find() picks the one for a request. The helpers
 * of WebCall write to the same answer and replace its type and body, so the last call counts. Only
 * buttons() appends, and so has to come after page().
 */
#include "standin/web/Servlets.h"

#include <cstdlib>
#include <map>

#include "standin/DataFiles.h"
#include "standin/World.h"
#include "standin/players/Language.h"

namespace standin {

namespace servlets_cpp {

// The tables register themselves before main(), in no certain order. So this is made when it is first used.
std::map<std::string_view, Servlet>& all() {
  static std::map<std::string_view, Servlet> all;
  return all;
}

// The style of all pages, in the game's colours. Everything that a servlet adds to its page is in the same frame.
constexpr std::string_view kStyle = R"(<meta name=viewport content="width=device-width">
<link rel=icon href="data:,"><style>
html{background:#1b0f18}
body{max-width:560px;margin:12vh auto;padding:16px 32px 24px;border:3px solid #d8a548;border-radius:16px;
background:#4a2a44;color:#fff5e3;font:20px/1.5 sans-serif;text-align:center}
h1{margin:.4em 0}
form,form p{margin:14px 0}
button{font:inherit;font-weight:bold;margin:4px;padding:10px 28px;border:0;border-radius:10px;background:#d9532a;
color:#fff;cursor:pointer}
button:hover{filter:brightness(1.15)}
button+button{background:#68546e}
</style>)";

}  // namespace servlets_cpp

int32_t WebCall::number(std::string_view stName) const {
  // atoi() needs a zero byte at the end, which a view doesn't promise, hence the copy. "12abc"
  // gives 12.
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
  answer.stBody = text("<!DOCTYPE html><html lang=", localeOf(*this), "><title>", stTitle, "</title>",
                       servlets_cpp::kStyle, "<h1>", stTitle, "</h1><p>", stText, "</p>");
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
  // emplace() doesn't replace a row that is there already, but returns false. The key is a view,
  // so the text of the path must outlive the table.
  if (!servlets_cpp::all().emplace(path, *this).second) throw Error("There are two servlets at ", path);
}

const Servlet* Servlet::find(std::string_view path) {
  // An exact path wins over any pattern. Among patterns the first in the map's order wins: for
  // "abc", "a*" comes before "ab*".
  if (auto found = servlets_cpp::all().find(path); found != servlets_cpp::all().end()) return &found->second;
  for (const auto& [pattern, servlet] : servlets_cpp::all()) {
    if (fMatches(pattern, path)) return &servlet;
  }
  return nullptr;
}

}  // namespace standin
