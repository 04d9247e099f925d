#pragma once

#include "platform/web_page/WebPage.h"

namespace client {

// Imitates the hosting page of a browser build on a desktop, so that developers can test the page's variables. Its
// cookies last as long as the run; its other functions do nothing.
class PlayedPage : public platform::ScriptedWebPage {
 public:
  explicit PlayedPage(const std::string& stQuery);

  platform::Json call(std::string_view function, const Arguments& arguments) override;
  void openWindow(std::string_view url, std::string_view window) override;

 private:
  void answerEvercookie(const std::string& name);

  std::map<std::string, platform::Json> m_cookies;
};

}  // namespace client
