#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/Callback.h"
#include "platform/formats/Json.h"

namespace platform {

// The web page that hosts a browser build: its script, and the windows of its browser. What passes between page and
// client are texts, numbers, flags, and none.
class WebPage {
 public:
  using Arguments = std::vector<Json>;

  virtual ~WebPage() = default;
  // What the page hands the client on its way; empty when it has nothing of that name.
  virtual std::string parameter(std::string_view name) = 0;
  // Calls a function of the page's script. Throws an Error when it fails or doesn't exist.
  virtual Json call(std::string_view function, const Arguments& arguments) = 0;
  // Lets the page's script call the client, between frames. The latest callback of a name counts.
  virtual void expose(std::string_view name, Callback<void(const Arguments&)> callback) = 0;
  // Opens an address in the browser's window of that name. "_blank" is a new one.
  virtual void openWindow(std::string_view url, std::string_view window) = 0;
};

// The page that the client runs in. None in builds for the desktop and for phones, which run in no page.
WebPage* webPage();

// A page that a test plays. While it lives, the client runs in it.
class ScriptedWebPage : public WebPage {
 public:
  ScriptedWebPage();
  ~ScriptedWebPage() override;

  std::string parameter(std::string_view name) override;
  Json call(std::string_view function, const Arguments& arguments) override;
  void expose(std::string_view name, Callback<void(const Arguments&)> callback) override;
  void openWindow(std::string_view url, std::string_view window) override;

  // What the page's functions answer. One that isn't here fails.
  std::map<std::string, Json, std::less<>> results;
  std::map<std::string, std::string, std::less<>> parameters;
  // All calls so far: the function's name and its arguments, "create_overlay(http://x, Wait)".
  std::vector<std::string> calls;
  std::vector<std::string> urlsOpened;
  // Calls the client as the page's script does. False when it exposed nothing of that name.
  bool callClient(std::string_view name, const Arguments& arguments);

 private:
  std::map<std::string, Callback<void(const Arguments&)>, std::less<>> m_exposed;
  WebPage* m_pageBefore;
};

}  // namespace platform
