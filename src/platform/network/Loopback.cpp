#include "platform/network/Loopback.h"

#include <arpa/inet.h>

#include <string>

#include "base/Text.h"
#include "platform/network/Url.h"

namespace platform {

bool fOnThisMachine(std::string_view url) {
  std::string_view rest = url.substr(urlScheme(url).size());
  if (rest.size() == url.size() || !rest.starts_with("://")) return false;
  rest.remove_prefix(3);

  // Anything else before the path, such as a user's name, is left in the host, which then doesn't match.
  std::string host = lowerCase(rest.substr(0, rest.find_first_of("/?#")));
  if (std::size_t icolon = host.find_last_not_of("0123456789"); icolon != host.npos && host[icolon] == ':') {
    host.resize(icolon);
  }
  if (host == "localhost" || host == "[::1]") return true;
  in_addr address;
  return host.starts_with("127.") && host.find('\0') == host.npos && inet_pton(AF_INET, host.c_str(), &address) == 1;
}

}  // namespace platform
