// The client. Until it has a start-up of its own, it opens the developers' test bench.

#include <cstdio>
#include <cstdlib>
#include <string>
#include <string_view>

#include "base/Error.h"
#include "base/Log.h"
#include "developer/test_bench/Testbench.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Engine.h"
#include "platform/window/Window.h"

namespace {

constexpr const char* kUsage = R"(corvella: a casino, and a world around it.

  --size 1280x720  how large the window is
  --offscreen      draws into memory, without a screen
  --bench [SHEET]  shows the test bench, and that sheet of it
  --picture FILE   writes the sheet as a PNG, or one for each sheet, and ends

CORVELLA_SERVERS="web=8080 game=9310" names the servers; ./play starts some of its own.
)";

struct Options {
  platform::WindowSettings window{.title = "Corvella"};
  bool fBench = false;
  std::string stSheet, stPicture;
};

Options readArguments(int argc, char** argv) {
  Options options;
  for (int i = 1; i < argc; ++i) {
    std::string_view name = argv[i];
    bool fValue = i + 1 < argc && argv[i + 1][0] != '-';
    if (name == "--offscreen") {
      options.window.fOffscreen = true;
    } else if (name == "--bench") {
      options.fBench = true;
      if (fValue) options.stSheet = argv[++i];
    } else if (name == "--picture" && fValue) {
      options.stPicture = argv[++i];
    } else if (name == "--size" && fValue) {
      int& width = options.window.width;
      int& height = options.window.height;
      char end;
      bool fRead = std::sscanf(argv[++i], "%dx%d%c", &width, &height, &end) == 2;
      if (!fRead || width < 1 || height < 1) throw base::Error("No size: ", argv[i]);
    } else {
      throw base::Error("What is ", name, "?");
    }
  }
  return options;
}

struct Client : base::Object {
  int run(const Options& options) {
    if (!options.fBench) {
      base::logLine(base::LogLevel::Warn, "main", "main: the start-up isn't built yet, this is the test bench");
    }
    base::Ref<platform::Window> window = base::make<platform::Window>(options.window);
    window->closeAsked.add({this, &Client::end});
    base::Ref<developer::Testbench> bench = base::make<developer::Testbench>(window, options.stSheet);
    if (!options.stPicture.empty()) bench->writePictures(options.stPicture, {this, &Client::onPictures});
    while (!m_fEnded) {
      window->poll();
      platform::frameEvent().fire();
      bench->engine().advance();
      bench->engine().render();
    }
    bench->dispose();
    window->dispose();
    return m_fFailed;
  }

 private:
  void end() { m_fEnded = true; }
  void onPictures(bool fWritten) {
    m_fFailed = !fWritten;
    end();
  }

  bool m_fEnded = false, m_fFailed = false;
};

}  // namespace

int main(int argc, char** argv) {
  if (argc == 2 && std::string_view(argv[1]) == "--help") return std::puts(kUsage) < 0;
  try {
    return base::make<Client>()->run(readArguments(argc, argv));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
