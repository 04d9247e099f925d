#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/Callback.h"
#include "platform/formats/Json.h"

namespace platform {

// The web page that hosts a browser build: its script, and the windows of its browser. Texts, numbers, flags and null
// can be passed between page and client.
class WebPage {
 public:
  using Arguments = std::vector<Json>;

  virtual ~WebPage() = default;
  // A parameter that the page passes to the client; empty if there is none with that name.
  virtual std::string parameter(std::string_view name) = 0;
  // Calls a function of the page's script. Throws an Error if it doesn't exist or fails.
  virtual Json call(std::string_view function, const Arguments& arguments) = 0;
  // Makes a callback available to the page's script, which is called between frames. It replaces an earlier one with
  // that name.
  virtual void expose(std::string_view name, Callback<void(const Arguments&)> callback) = 0;
  // Opens an address in the browser window with that name. "_blank" is a new window.
  virtual void openWindow(std::string_view url, std::string_view window) = 0;
};

// The page that hosts the client; null in builds for desktops and phones.
WebPage* webPage();

// A page for which the test answers. While it exists, the client runs in it.
class ScriptedWebPage : public WebPage {
 public:
  ScriptedWebPage();
  ~ScriptedWebPage() override;

  std::string parameter(std::string_view name) override;
  Json call(std::string_view function, const Arguments& arguments) override;
  void expose(std::string_view name, Callback<void(const Arguments&)> callback) override;
  void openWindow(std::string_view url, std::string_view window) override;

  // The results of the page's functions. A function that isn't listed fails.
  std::map<std::string, Json, std::less<>> results;
  std::map<std::string, std::string, std::less<>> parameters;
  // All calls so far, with their arguments: "create_overlay(http://x, Wait)".
  std::vector<std::string> calls;
  std::vector<std::string> urlsOpened;
  // Calls the client like the page's script. Returns false if the client has no callback with that name.
  bool callClient(std::string_view name, const Arguments& arguments);

 private:
  std::map<std::string, Callback<void(const Arguments&)>, std::less<>> m_exposed;
  WebPage* m_pageBefore;
};

}  // namespace platform
