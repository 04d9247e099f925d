/*
 * Builds small archives in memory and checks which entry is extracted, and what happens when the
 * archive has none, is cut short or holds damaged data.
 */
#include "services/loading/HelperZip.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/formats/ByteWriter.h"
#include "platform/formats/Zlib.h"

namespace services {

namespace helperZipTest_cpp {

std::string entry(std::string_view name, int method, std::string_view bytes) {
  // The length is given because the literal contains null bytes, at which the string would
  // otherwise end.
  std::string header("PK\3\4\x14\0\0\0", 8);
  auto add = [&](std::size_t value, int cbyte) {
    // Writes the lowest byte first: 3 in two bytes becomes 03 00.
    for (; cbyte > 0; --cbyte, value >>= 8) header += char(value);
  };
  add(std::size_t(method), 2);
  add(0, 8);
  add(bytes.size(), 4);
  add(0, 4);
  add(name.size(), 2);
  // The extra field is the three bytes "xtr", which the reader must skip along with the name.
  add(3, 2);
  return header.append(name).append("xtr").append(bytes);
}

}  // namespace helperZipTest_cpp

TEST(HelperZip, takesTheFirstCompressedFile) {
  using helperZipTest_cpp::entry;
  std::string bytes = platform::deflate("strings", platform::Deflated::Raw);
  std::string zip = entry("folder/", 8, "") + entry("stored", 0, "as it is") + entry("s", 8, bytes) + "PK\1\2";
  EXPECT_EQ(HelperZip::extract(zip), "strings");
  EXPECT_EQ(HelperZip::extract(entry("stored", 0, "as it is") + "PK\1\2"), "");
  EXPECT_EQ(HelperZip::extract(""), "");
  // The smallest string bundle, in the form that the servers send.
  EXPECT_EQ(
      HelperZip::extract(std::string_view("PK\3\4\x14\0\0\0\x08\0\0\0\0\0\x94\xE5\x65\xE7\x0F\0\0\0\x0D\0\0\0\1\0\0\0s"
                                          "\x63\x60\x60\x60\x64\x60\x29\xAC\xD4\x4B\x64\x60\x74\x04\0",
                                          46)),
      std::string_view("\0\0\0\1\0\4qy.a\0\1A", 13));
  // Starts one byte short of the last entry's data, after dropping the four bytes of the closing
  // signature. A cut between two entries gives an empty result, and one inside an entry may throw.
  for (std::size_t cbyte = zip.size() - 5; cbyte > 4; cbyte -= 7) {
    std::string_view cut(zip.data(), cbyte);
    try {
      EXPECT_EQ(HelperZip::extract(cut), "");
    } catch (const Error&) {
    }
  }
  // The low three bits of 0xFF announce a final block of type 3, which deflate reserves.
  std::string damaged = entry("s", 8, "\xFF\xFF\xFF");
  EXPECT_THROW(HelperZip::extract(damaged), Error);
}

}  // namespace services
