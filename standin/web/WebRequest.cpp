/*
 * Turns the bytes of a connection into requests, and answers into bytes. Received bytes gather in
 * the reader; next() takes one complete request from their front and leaves what follows, so it is
 * called until it returns none. The variables of address, form and browser language become one
 * list, which value() searches from the front. In the other direction, answerOfFile() wraps a
 * file's bytes and writeWebAnswer() puts the head before them.
 */
#include "standin/web/WebRequest.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "base/Error.h"

namespace standin {

namespace webRequest_cpp {

constexpr std::size_t kHeadMost = 64 << 10, kBodyMost = 32 << 20;
constexpr std::string_view kEndOfHead = "\r\n\r\n";

// The value of a header, whose name may be in any case. Empty if there is none.
std::string_view headerOf(std::string_view head, std::string_view stName) {
  // The search starts at the first line break, which skips the request line. The last header has
  // no break after it; its length then comes out huge, and substr() cuts it to the end. Names are
  // lowered before they are compared, so stName must be in lower case.
  for (std::size_t iline = head.find("\r\n"); iline != std::string_view::npos; iline = head.find("\r\n", iline + 2)) {
    std::string_view line = head.substr(iline + 2, head.find("\r\n", iline + 2) - iline - 2);
    std::size_t icolon = line.find(':');
    if (icolon == std::string_view::npos || base::lowerCase(line.substr(0, icolon)) != stName) continue;
    // A header without a value gives npos here, which min() turns into the line's length, so the
    // result is empty.
    line.remove_prefix(std::min(line.find_first_not_of(' ', icolon + 1), line.size()));
    return line.substr(0, line.find_last_not_of(' ') + 1);
  }
  return {};
}

std::string pathOf(std::string_view encoded) {
  // In a path, a plus is a normal character. It is encoded first, since it would be decoded as a blank.
  std::string plain;
  for (char character : encoded) {
    if (character == '+') {
      plain += "%2B";
    } else if (character != '/' || !plain.ends_with('/')) {
      plain += character;
    }
  }
  // The leading "=" makes the path the value of a variable without a name. Double slashes were
  // dropped before this decoding: "/qy//login" gives "/qy/login".
  platform::UrlVariables decoded = platform::formDecoded("=" + plain);
  return decoded.empty() ? "" : decoded[0].second;
}

std::string_view reasonOf(int status) {
  constexpr std::pair<int, std::string_view> kReasons[] = {
      {200, "OK"}, {400, "Bad Request"}, {404, "Not Found"}, {500, "Internal Server Error"}};
  auto found = std::find_if(std::begin(kReasons), std::end(kReasons), [&](auto& row) { return row.first == status; });
  return found == std::end(kReasons) ? "Status" : found->second;
}

}  // namespace webRequest_cpp

std::string_view WebRequest::value(std::string_view stName) const {
  for (const auto& [name, value] : variables) {
    if (name == stName) return value;
  }
  return {};
}

std::optional<WebRequest> WebRequestReader::next() {
  using namespace webRequest_cpp;
  m_fWaits = false;
  std::size_t ihead = m_bytes.find(kEndOfHead);
  if (ihead == std::string::npos) {
    if (m_bytes.size() > kHeadMost) throw base::Error("A request's head has no end");
    return std::nullopt;
  }
  std::string_view head = std::string_view(m_bytes).substr(0, ihead);
  std::string_view line = head.substr(0, head.find("\r\n"));
  std::size_t iaddress = line.find(' '), iversion = line.rfind(' ');
  // With fewer than two spaces in the line, both searches end at the same position or at npos.
  if (iaddress == iversion || !line.substr(iversion + 1).starts_with("HTTP/1.") || line[iaddress + 1] != '/') {
    throw base::Error("This is no request: ", line.substr(0, 100));
  }
  std::size_t cbyte = 0;
  if (std::string_view length = headerOf(head, "content-length"); !length.empty()) {
    auto [end, error] = std::from_chars(length.data(), length.data() + length.size(), cbyte);
    // The number is unsigned, so "-1" fails at its sign. "20x" fails because reading ends before
    // the x.
    if (error != std::errc() || end != length.data() + length.size() || cbyte > kBodyMost) {
      throw base::Error("A request can't be ", length, " bytes long");
    }
  }
  if (!headerOf(head, "transfer-encoding").empty()) throw base::Error("Requests in pieces are not understood");
  if (m_bytes.size() < ihead + kEndOfHead.size() + cbyte) {
    // Once a first byte of the body has come, the client is no longer waiting for leave to send
    // it.
    m_fWaits = !headerOf(head, "expect").empty() && m_bytes.size() == ihead + kEndOfHead.size();
    return std::nullopt;
  }

  WebRequest request;
  request.stMethod = line.substr(0, iaddress);
  std::string_view address = line.substr(iaddress + 1, iversion - iaddress - 1);
  std::size_t iquery = std::min(address.find('?'), address.size());
  request.stPath = pathOf(address.substr(0, iquery));
  if (iquery < address.size()) request.variables = platform::formDecoded(address.substr(iquery + 1));
  if (headerOf(head, "content-type").starts_with("application/x-www-form-urlencoded")) {
    for (auto& variable : platform::formDecoded(std::string_view(m_bytes).substr(ihead + kEndOfHead.size(), cbyte))) {
      request.variables.push_back(std::move(variable));
    }
  }
  // The browser's language is added last, so that a language in the client's own variables has priority.
  if (std::string_view stLanguage = headerOf(head, "accept-language"); !stLanguage.empty())
    request.variables.emplace_back("locale", base::lowerCase(stLanguage.substr(0, 2)));
  // The views of the head and the address point into m_bytes, so the bytes are removed last, after
  // all has been copied out. What remains begins with the next request.
  m_bytes.erase(0, ihead + kEndOfHead.size() + cbyte);
  return request;
}

bool WebRequestReader::fAsksToGoOn() {
  return std::exchange(m_fWaits, false);
}

WebAnswer answerOfFile(std::string_view stPath, std::string bytes) {
  constexpr std::pair<std::string_view, const char*> kTypes[] = {{".png", "image/png"},
                                                                 {".json", "application/json"},
                                                                 {".xml", "text/xml"},
                                                                 {".html", "text/html; charset=utf-8"}};
  WebAnswer answer{.stType = "application/octet-stream", .stBody = std::move(bytes)};
  for (const auto& [ending, stType] : kTypes) {
    if (stPath.ends_with(ending)) answer.stType = stType;
  }
  return answer;
}

std::string writeWebAnswer(const WebAnswer& answer) {
  using namespace webRequest_cpp;
  // The connection stays open, so the client needs the length to know where the answer ends.
  return base::text("HTTP/1.1 ", answer.status, " ", reasonOf(answer.status), "\r\nContent-Type: ", answer.stType,
                    "\r\nContent-Length: ", answer.stBody.size(), "\r\n\r\n", answer.stBody);
}

}  // namespace standin
