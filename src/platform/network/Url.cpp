#include "platform/network/Url.h"

#include <algorithm>
#include <cstring>

namespace platform {

namespace url_cpp {

bool fLetterOrDigit(unsigned char c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
}

void appendEncoded(std::string& text, unsigned char c) {
  constexpr char digits[] = "0123456789ABCDEF";
  text += '%';
  text += digits[c >> 4];
  text += digits[c & 15];
}

void appendFormText(std::string& text, std::string_view value) {
  for (unsigned char c : value) {
    if (c == ' ') {
      text += '+';
    } else if (fLetterOrDigit(c) || (c && std::strchr("*-._", c))) {
      text += char(c);
    } else {
      appendEncoded(text, c);
    }
  }
}

}  // namespace url_cpp

std::string formEncoded(const UrlVariables& variables) {
  std::string text;
  for (const auto& [name, value] : variables) {
    if (!text.empty()) text += '&';
    url_cpp::appendFormText(text, name);
    text += '=';
    url_cpp::appendFormText(text, value);
  }
  return text;
}

std::string urlWithVariables(std::string_view url, const UrlVariables& variables) {
  if (variables.empty()) return std::string(url);
  std::size_t ifragment = std::min(url.find('#'), url.size());
  std::string result(url.substr(0, ifragment));
  std::size_t iquery = result.find('?');
  if (iquery == std::string::npos) {
    result += '?';
  } else if (iquery + 1 < result.size() && result.back() != '&') {
    result += '&';
  }
  result += formEncoded(variables);
  result += url.substr(ifragment);
  return result;
}

std::string urlEncoded(std::string_view url) {
  std::string result;
  for (unsigned char c : url) {
    if (c <= ' ' || c >= 0x7F || std::strchr("\"<>\\^`{|}", c)) {
      url_cpp::appendEncoded(result, c);
    } else {
      result += char(c);
    }
  }
  return result;
}

std::string urlScheme(std::string_view url) {
  std::string scheme;
  for (unsigned char c : url) {
    if (c == ':') return scheme;
    if (!url_cpp::fLetterOrDigit(c) && c != '+' && c != '-' && c != '.') break;
    scheme += char(c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : c);
  }
  return std::string();
}

}  // namespace platform
