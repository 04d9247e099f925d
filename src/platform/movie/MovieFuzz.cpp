#include <cstddef>
#include <cstdint>

#include "base/Error.h"
#include "platform/movie/Movie.h"

// Item art may be rejected, but any file that is accepted can be built and drawn. Input that isn't an archive is taken
// as the movie.json of one: otherwise the archive's checksum would reject almost every change.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, std::size_t size) {
  using namespace platform;
  std::string_view bytes((const char*)data, size);
  try {
    Movie movie =
        fZip(bytes) ? Movie::read(bytes) : Movie::read({{"movie.json", std::string(bytes)}, {"a.xml", "<a/>"}});
    movie.drawFitted(32, 32);
  } catch (const Error&) {
  }
  return 0;
}
