#include "main/Options.h"

#include <cstdio>

#include "base/Error.h"

namespace client {

const char* const Options::kUsage = R"(corvella: a casino, and a world around it.

  --size 1280x720  how large the window is
  --offscreen      draws into memory, without a screen
  --bench [SHEET]  shows the test bench, and that sheet of it
  --picture FILE   writes the sheet as a PNG, or one for each sheet, and ends

CORVELLA_SERVERS="web=8080 game=9310" names the servers; ./play starts some of its own.
)";

Options Options::read(const std::vector<std::string>& rgst) {
  Options options;
  for (std::size_t i = 0; i < rgst.size(); ++i) {
    const std::string& name = rgst[i];
    bool fValue = i + 1 < rgst.size() && !rgst[i + 1].starts_with('-');
    if (name == "--offscreen") {
      options.window.fOffscreen = true;
    } else if (name == "--bench") {
      options.fBench = true;
      if (fValue) options.stSheet = rgst[++i];
    } else if (name == "--picture" && fValue) {
      options.stPicture = rgst[++i];
    } else if (name == "--size" && fValue) {
      int& width = options.window.width;
      int& height = options.window.height;
      char end;
      bool fRead = std::sscanf(rgst[++i].c_str(), "%dx%d%c", &width, &height, &end) == 2;
      if (!fRead || width < 1 || height < 1) throw base::Error("No size: ", rgst[i]);
    } else {
      throw base::Error("What is ", name, "?");
    }
  }
  return options;
}

}  // namespace client
