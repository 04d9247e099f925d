#include "platform/network/Url.h"

#include <algorithm>
#include <cstring>

#include "base/Text.h"

namespace platform {

namespace url_cpp {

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
    } else if (fLetter(c) || fDigit(c) || (c && std::strchr("*-._", c))) {
      text += char(c);
    } else {
      appendEncoded(text, c);
    }
  }
}

int hexadecimalDigit(char c) {
  return c >= '0' && c <= '9'   ? c - '0'
         : c >= 'a' && c <= 'f' ? c - 'a' + 10
         : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                : -1;
}

std::string formTextDecoded(std::string_view text) {
  std::string decoded;
  for (std::size_t i = 0; i < text.size(); ++i) {
    int high = text[i] == '%' && i + 2 < text.size() ? hexadecimalDigit(text[i + 1]) : -1;
    int low = high >= 0 ? hexadecimalDigit(text[i + 2]) : -1;
    if (low >= 0) {
      decoded += char(high * 16 + low);
      i += 2;
    } else {
      decoded += text[i] == '+' ? ' ' : text[i];
    }
  }
  return decoded;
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

UrlVariables formDecoded(std::string_view text) {
  UrlVariables variables;
  while (!text.empty()) {
    std::string_view variable = text.substr(0, text.find('&'));
    text.remove_prefix(std::min(variable.size() + 1, text.size()));
    if (variable.empty()) continue;
    std::size_t iequals = variable.find('=');
    std::string_view value = iequals == variable.npos ? std::string_view() : variable.substr(iequals + 1);
    variables.push_back({url_cpp::formTextDecoded(variable.substr(0, iequals)), url_cpp::formTextDecoded(value)});
  }
  return variables;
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
    if (!fLetter(c) && !fDigit(c) && c != '+' && c != '-' && c != '.') break;
    scheme += char(c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : c);
  }
  return std::string();
}

}  // namespace platform
