#pragma once

#include <string>

#include "base/Callback.h"
#include "core/object_cleanup/Autoclean.h"

namespace display {
class HelperGlazeInit;
class Txman;
}  // namespace display
namespace glaze {
class Engine;
}
namespace platform {
class Window;
}

namespace services {
class Propbundle;
}

namespace developer {

class Benchsheet;

// The test bench: sheets of everything that screens are made of, to look at and to try out. Of the servers it only
// needs the one for content.
class Testbench : public virtual Object, public Autocleaner {
 public:
  // Begins with the sheet of that name. With an empty name it begins with the first.
  Testbench(platform::Window* window, const std::string& stSheet);

  glaze::Engine& engine();
  Autoclean& autoclean() override { return m_autoclean; }

  // Saves a picture of the sheet that it began with. If no sheet was named, it saves one of each: "bench.png" becomes
  // "bench_buttons.png", and so on. Failures are explained in the log.
  void writePictures(const std::string& path, const Callback<void(bool fWritten)>& functionComplete);

 private:
  void onDispose() override;
  void load();
  void onStrings(Propbundle* propbundle);
  void onLoaded();
  void showSheet(int isheet);
  void waitForRest(int cstepQuiet);
  void takePicture();
  void checkContext();

  Autoclean m_autoclean{nullptr, this};
  Ref<display::HelperGlazeInit> m_glazeInit;
  Ref<display::Txman> m_txman;
  Ref<Benchsheet> m_sheet;
  int m_isheet = 0;
  const bool m_fOneSheet;

  std::string m_pathPictures;
  bool m_fWritten = true;
  KeptCallback<void(bool)> m_functionPicturesWritten;
};

}  // namespace developer
