/*
 * Holds the page that `webPage()` returns, and implements the page that answers for tests. A
 * scripted page makes itself the current one when it is created and brings back the one before
 * when it is destroyed, so nested ones must go in reverse order.
 */
#include "platform/web_page/WebPage.h"

#include "base/Error.h"

namespace platform {

namespace webPage_cpp {
WebPage* page = nullptr;
}

WebPage* webPage() {
  return webPage_cpp::page;
}

ScriptedWebPage::ScriptedWebPage() : m_pageBefore(webPage_cpp::page) {
  webPage_cpp::page = this;
}

ScriptedWebPage::~ScriptedWebPage() {
  webPage_cpp::page = m_pageBefore;
}

std::string ScriptedWebPage::parameter(std::string_view name) {
  auto found = parameters.find(name);
  return found == parameters.end() ? std::string() : found->second;
}

Json ScriptedWebPage::call(std::string_view function, const Arguments& arguments) {
  std::string stCall(function);
  for (const Json& argument : arguments) {
    // The address tells whether this is the first argument. Two texts a and b give "f(a, b)",
    // while a call without arguments is noted as "f".
    stCall += &argument == &arguments.front() ? "(" : ", ";
    stCall += argument.kind() == Json::Kind::Text ? argument.text() : argument.write();
  }
  calls.push_back(arguments.empty() ? stCall : stCall + ")");
  auto found = results.find(function);
  if (found == results.end()) throw Error(function, " is not a function");
  return found->second;
}

void ScriptedWebPage::expose(std::string_view name, Callback<void(const Arguments&)> callback) {
  m_exposed[std::string(name)] = std::move(callback);
}

void ScriptedWebPage::openWindow(std::string_view url, std::string_view window) {
  urlsOpened.push_back(text(url, " in ", window));
}

bool ScriptedWebPage::callClient(std::string_view name, const Arguments& arguments) {
  auto found = m_exposed.find(name);
  if (found == m_exposed.end()) return false;
  // Calls a copy, so that the callback can expose another one under its own name while it runs.
  Callback<void(const Arguments&)> callback = found->second;
  callback(arguments);
  return true;
}

}  // namespace platform
