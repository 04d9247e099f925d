#include "platform/formats/Json.h"

#include <nlohmann/json.hpp>
#include <utility>
#include <vector>

#include "base/Error.h"

namespace platform {
namespace jsonReader_cpp {

// Builds the value while the parser reads, without an intermediate document.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  explicit Builder(std::size_t cvalueMost) : m_cvalueLeft(cvalueMost) {}

  Json root;

  bool null() override { return take({}); }
  bool boolean(bool value) override { return take(value); }
  bool number_integer(int64_t value) override { return take(value); }
  bool number_unsigned(uint64_t value) override { return take(value); }
  bool number_float(double value, const std::string&) override { return take(value); }
  // Texts are copied, so that the parser can reuse its buffer.
  bool string(std::string& value) override { return take(std::string_view(value)); }
  bool binary(nlohmann::json::binary_t&) override { return false; }
  bool start_object(std::size_t) override { return open(Json::object()); }
  bool start_array(std::size_t) override { return open(Json::list()); }
  bool end_object() override { return close(); }
  bool end_array() override { return close(); }
  bool key(std::string& stKey) override {
    m_opened.back().stKey = stKey;
    return true;
  }

  bool parse_error(std::size_t, const std::string&, const nlohmann::json::exception& error) override {
    // The message is "[kind] parse error at line 1, column 5: …, last read: '…'". The last part may be long, so it is
    // cut off.
    std::string_view message = error.what();
    for (std::string_view head : {"] ", "parse error at "}) {
      if (std::size_t at = message.find(head); at < 60) message.remove_prefix(at + head.size());
    }
    throw Error(firstCodeUnits(message, 250));
  }

 private:
  // A list or object that is being read, and the name of its next member.
  struct Opened {
    Json json;
    std::string stKey;
  };

  bool take(Json value) {
    if (m_cvalueLeft-- == 0) throw Error("too large");
    if (m_opened.empty()) {
      root = std::move(value);
    } else if (Opened& parent = m_opened.back(); parent.json.kind() == Json::Kind::List) {
      parent.json.add(std::move(value));
    } else {
      parent.json.set(parent.stKey, std::move(value));
    }
    return true;
  }

  bool open(Json json) {
    if (m_opened.size() >= std::size_t(Json::kDepthMost))
      throw Error("nested deeper than ", Json::kDepthMost, " levels");
    m_opened.push_back({std::move(json), {}});
    return true;
  }

  bool close() {
    Json json = std::move(m_opened.back().json);
    m_opened.pop_back();
    return take(std::move(json));
  }

  std::vector<Opened> m_opened;
  std::size_t m_cvalueLeft;
};

}  // namespace jsonReader_cpp

Json Json::parse(std::string_view text, std::size_t cvalueMost) {
  jsonReader_cpp::Builder builder(cvalueMost);
  nlohmann::json::sax_parse(text.begin(), text.end(), &builder);
  return std::move(builder.root);
}

}  // namespace platform
