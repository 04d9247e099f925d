#pragma once

#include <optional>
#include <string>

#include "platform/network/HttpClient.h"
#include "testing/WaitUntil.h"

namespace testing {

// Opens an address of the stand-in as a browser would, and returns the page. With `stButton` it presses the button with
// that value instead.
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
