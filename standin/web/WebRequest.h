#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

#include "platform/network/Url.h"

namespace standin {

// A request to the web server.
struct WebRequest {
  std::string stMethod;
  // The path relative to the host, decoded and without variables. Two slashes count as one.
  std::string stPath;
  // The variables of the address and of a form, in their order.
  platform::UrlVariables variables;

  // The first variable with this name, or an empty text.
  std::string_view value(std::string_view stName) const;
};

struct WebAnswer {
  int status = 200;
  std::string stType = "text/plain; charset=utf-8";
  std::string stBody;
};

// An answer with a file. Its type is that of the path's ending.
WebAnswer answerOfFile(std::string_view stPath, std::string bytes);

// Reads HTTP/1.1 requests from the bytes of a connection, one after the other.
class WebRequestReader {
 public:
  void add(std::string_view bytes) { m_bytes += bytes; }
  // Returns a request, or none until one is complete. Throws an Error for anything that isn't a request or has too many
  // bytes; nothing more can be read from the connection then.
  std::optional<WebRequest> next();
  // True, once, if the client has sent the head of a request and asks whether to send the rest ("Expect:
  // 100-continue").
  bool fAsksToGoOn();

 private:
  std::string m_bytes;
  bool m_fWaits = false;
};

// Writes an answer as bytes.
std::string writeWebAnswer(const WebAnswer& answer);

}  // namespace standin
