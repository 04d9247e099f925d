/*
 * Converts tables of texts from and to their file formats. The binary one is a ZIP archive with a
 * number of pairs, followed by each key and its value; writeStringBundle() produces what
 * readStringBundle() accepts. The editable one has a line "key = value" for each text, which
 * parseProperties() divides and trims before unescape() resolves the backslashes. Damaged binary
 * data throws, whereas unusable lines are passed over.
 */
#include "services/localization/StringTable.h"

#include <algorithm>
#include <cctype>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "platform/formats/ByteReader.h"
#include "platform/formats/ByteWriter.h"
#include "platform/formats/Zlib.h"
#include "services/loading/HelperZip.h"

namespace services {

StringTable readStringBundle(std::string_view rgbyteZip) {
  std::string bytes = HelperZip::extract(rgbyteZip);
  platform::ByteReader reader(bytes);
  StringTable mp_stkey_stValue;
  std::size_t cpair = reader.count(4);
  mp_stkey_stValue.reserve(cpair);
  while (cpair-- > 0 && !reader.fFailed()) {
    // Read in a statement of its own, because the order in which arguments are evaluated is not
    // fixed, and the value could otherwise be read before the key.
    std::string_view stkey = reader.text();
    mp_stkey_stValue.insert_or_assign(std::string(stkey), std::string(reader.text()));
  }
  // Checked after the loop too, since the last pair may be the one that is cut off.
  if (reader.fFailed()) throw Error("The string bundle holds no whole table");
  return mp_stkey_stValue;
}

std::string writeStringBundle(const StringTable& mp_stkey_stValue) {
  platform::ByteWriter table;
  table.int32(int64_t(mp_stkey_stValue.size()));
  for (const auto& [stkey, stValue] : mp_stkey_stValue) {
    table.text(stkey);
    table.text(stValue);
  }
  // Raw, because a ZIP archive holds deflated data without the zlib header and checksum.
  std::string bytes = platform::deflate(table.result(), platform::Deflated::Raw);

  // The archive consists of one file without a directory, which its reader doesn't need.
  std::string zip = "PK\3\4";
  // Appends the lowest byte first, as ZIP requires: number(20, 2) gives the bytes 20 and 0.
  auto number = [&](std::size_t value, int cbyte) {
    for (; cbyte > 0; --cbyte, value >>= 8) zip += char(value);
  };
  number(20, 2);  // the ZIP version that is needed to read it
  number(0, 2);
  number(8, 2);  // the compression method: deflate
  number(0, 4);
  // The checksum and the second size are those of the table before compression; the first size is
  // that of the compressed bytes.
  number(platform::crc32(table.result()), 4);
  number(bytes.size(), 4);
  number(table.size(), 4);
  number(0, 4);  // the lengths of the file's name and of its extra field
  return zip + bytes;
}

namespace stringTable_cpp {

// Cuts off up to four hexadecimal digits, and returns their value.
char32_t takeCode(std::string_view& rest) {
  char32_t code = 0;
  for (int i = 0; i < 4 && !rest.empty() && std::isxdigit(uint8_t(rest[0])); ++i) {
    // Setting the bit 0x20 turns capitals into small letters: 'E' becomes 'e', which gives 14.
    code = code * 16 + char32_t(rest[0] <= '9' ? rest[0] - '0' : (rest[0] | 0x20) - 'a' + 10);
    rest.remove_prefix(1);
  }
  return code;
}

// Characters from U+10000 on are written as two codes (a surrogate pair).
char32_t takeCharacter(std::string_view& rest) {
  char32_t code = takeCode(rest);
  // Returned as it is unless a first half is followed by another code.
  if (code < 0xD800 || code > 0xDBFF || !rest.starts_with("\\u")) return code;
  std::string_view after = rest.substr(2);
  char32_t second = takeCode(after);
  // `rest` has not moved past the second code here, so that one is read as a character of its own.
  if (second < 0xDC00 || second > 0xDFFF) return code;
  rest = after;
  return 0x10000 + ((code - 0xD800) << 10) + (second - 0xDC00);
}

std::string unescape(std::string_view st) {
  std::string result;
  for (std::size_t i = 0; i < st.size(); ++i) {
    if (st[i] != '\\') {
      result += st[i];
      continue;
    }
    // A backslash at the very end stands for itself.
    char next = ++i < st.size() ? st[i] : '\\';
    if (next == 'u') {
      std::string_view rest = st.substr(i + 1);
      appendCharacter(result, takeCharacter(rest));
      i = st.size() - rest.size() - 1;
    } else if (next == 'r') {
      result += '\r';
      // A line break of two characters counts as one.
      if (st.substr(i + 1).starts_with("\\n")) i += 2;
    } else {
      result += next == 'n' ? '\n' : next == 't' ? '\t' : next;
    }
  }
  return result;
}

}  // namespace stringTable_cpp

StringTable parseProperties(std::string_view text) {
  constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
  if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
  StringTable mp_stkey_stValue;
  while (!text.empty()) {
    std::size_t end = std::min(text.find('\n'), text.size());
    std::string_view line = text.substr(0, end);
    // The last line may lack a line break; then `end` is the size, and one more would be out of
    // range.
    text.remove_prefix(std::min(end + 1, text.size()));
    std::size_t equals = line.find('=');
    if (line.starts_with('#') || equals == 0 || equals == std::string_view::npos) continue;
    std::string stkey = HelperString::trim(line.substr(0, equals));
    if (stkey.find('\\') != std::string::npos) {
      Output::warn("Propbundle", "ignoring invalid key ", stkey);
      continue;
    }
    // Trimmed before the escapes are resolved, so that a line break written as \n at the end of a
    // text survives, while the carriage return of a file's line ending goes.
    mp_stkey_stValue[stkey] = stringTable_cpp::unescape(HelperString::trim(line.substr(equals + 1)));
  }
  return mp_stkey_stValue;
}

}  // namespace services
