#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

#include "platform/network/Url.h"

namespace standin {

// What a client asks of the web server.
struct WebRequest {
  std::string stMethod;
  // Below the host, decoded and without variables. Two slashes count as one.
  std::string stPath;
  // Of the address and of a form, in their order.
  platform::UrlVariables variables;

  // The first of that name, or nothing.
  std::string_view value(std::string_view stName) const;
};

struct WebAnswer {
  int status = 200;
  std::string stType = "text/plain; charset=utf-8";
  std::string stBody;
};

// Of the type that the path's ending tells.
WebAnswer answerOfFile(std::string_view stPath, std::string bytes);

// Takes HTTP/1.1 requests out of the bytes of a connection, one after the other.
class WebRequestReader {
 public:
  void add(std::string_view bytes) { m_bytes += bytes; }
  // Nothing until a request is complete. Throws an Error for what is no request, or one of too many bytes; the
  // connection can't be understood from then on.
  std::optional<WebRequest> next();
  // The client has sent the head of a request and asks whether it may send the rest. Tells so once.
  bool fAsksToGoOn();

 private:
  std::string m_bytes;
  bool m_fWaits = false;
};

// The bytes of an answer.
std::string writeWebAnswer(const WebAnswer& answer);

}  // namespace standin
