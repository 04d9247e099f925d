#pragma once

#include <optional>
#include <string>

#include "platform/network/HttpClient.h"
#include "testing/WaitUntil.h"

namespace testing {

// What a browser gets from an address of the stand-in; or from pressing the page's button of that value.
inline std::string browse(const std::string& url, const std::string& stButton = {}) {
  struct Page : virtual base::Object {
    void onAnswer(platform::HttpAnswer& answer) { st = answer.body; }
    std::optional<std::string> st;
  };
  platform::HttpRequest request{.url = url};
  if (!stButton.empty())
    request = {.url = url, .method = platform::HttpMethod::Post, .variables = {{"button", stButton}}};
  auto page = base::make<Page>();
  platform::http().send(request, {page.get(), &Page::onAnswer});
  waitUntil([&] { return page->st.has_value(); });
  return page->st.value_or("");
}

}  // namespace testing
