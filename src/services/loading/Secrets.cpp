#include "services/loading/Secrets.h"

#include <algorithm>

#include "base/Text.h"

namespace services {

namespace secrets_cpp {

constexpr std::string_view kNames[] = {"password", "sessionid", "loginid", "machine-id", "access_token", "accesstoken",
                                       "token", "pin",
                                       // of a device, for which the web server returns its machine id
                                       "finger1", "finger2",
                                       // of a card, and the proofs that a phone's store has been paid
                                       "cccvv2", "stcvv", "purchasetoken", "receipt", "signature", "jsondata"};
constexpr std::string_view kMask = "********";

bool fPartOfName(char c) {
  return fLetter(c) || fDigit(c) || c == '_' || c == '-';
}

bool fSecret(std::string_view name) {
  return std::find(std::begin(kNames), std::end(kNames), lowerCase(name)) != std::end(kNames);
}

}  // namespace secrets_cpp

// Recognises name=value in queries and forms, "name":"value" in JSON, and <name>value</name> in XML.
std::string withoutSecrets(std::string_view text) {
  using namespace secrets_cpp;
  std::string result;
  std::size_t position = 0;
  while (position < text.size()) {
    std::size_t end = position;
    while (end < text.size() && fPartOfName(text[end])) ++end;
    bool fName = fSecret(text.substr(position, end - position));
    end = std::max(end, position + 1);
    auto skip = [&](std::string_view stSkipped) {
      end = std::min(text.find_first_not_of(stSkipped, end), text.size());
    };
    if (fName) {
      skip("\"' \t\r\n");
      std::size_t separator = end;
      skip(":=>");
      fName = end > separator;
    }
    if (fName) skip(" \t\r\n");
    bool fQuoted = fName && end < text.size() && (text[end] == '"' || text[end] == '\'');
    end += fQuoted;
    result += text.substr(position, end - position);
    position = end;
    if (!fName) continue;
    position = fQuoted ? text.find(text[end - 1], end) : text.find_first_of("\"'&;,<}] \t\r\n", end);
    position = std::min(position, text.size());
    if (position > end) result += kMask;
  }
  return result;
}

std::string withoutSecrets(std::string_view name, std::string_view value) {
  return std::string(secrets_cpp::fSecret(name) ? secrets_cpp::kMask : value);
}

}  // namespace services
