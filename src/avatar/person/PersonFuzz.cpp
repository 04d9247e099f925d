#include <cstddef>
#include <cstdint>
#include <stdexcept>

#include "avatar/bitmap/Person.h"
#include "avatar/views/SpritePersonGpu.h"
#include "testing/Dressing.h"
#include "testing/Headless.h"

// A fuzz target: whatever an item's folder holds, a person of either renderer wears it or lets it go, and can be turned
// and drawn.
//
// The input is the folder: its name, and then files, each after a line "==path". "movie.json" and "package.xml" are
// packed together, the atlas has a fixed picture, and "sequence.xml" is played.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, std::size_t size) {
  using namespace avatar;
  static testing::Dressing& dressing = *(testing::runHeadless(), new testing::Dressing);
  static const std::string kPage = writePng(platform::Picture(40, 20, 0xFFFFFFFF));
  static int cinput = 0;

  std::map<std::string_view, std::string> files;
  std::string_view rest((const char*)data, size);
  for (std::string_view path = "name"; !rest.empty();) {
    std::string_view line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(line.size() + 1, rest.size()));
    line.starts_with("==") ? void(path = line.substr(2)) : void(files[path] += line);
  }
  std::erase_if(files["name"], [](char c) { return c < '0' || c > 'z' || c == '?'; });
  // Each input gets a folder of its own, so that nothing is remembered from the inputs before it.
  std::string url = text(URLs::urlImage(), ++cinput, "/i/", files["name"]);
  auto& served = dressing.textures.mp_path_file;
  served = {{url + "/textures/png/atlas.png", kPage}};
  for (auto& [path, bytes] : files) served[text(url, "/", path)] = bytes;
  served[url + "/package.cask"] =
      platform::writeZip({{"movie.json", files["movie.json"]}, {"item.xml", files["package.xml"]}});
  dressing.textures.functionOther = nullptr;

  Ref<Person> person = files.contains("item.xml") ? make<bitmap::Person>(kFemale) : make<Person>(kFemale);
  auto moves = make<AnimationManager>(person);
  person->setCamera(dressing.person->getCamera());
  person->addItem(url);
  if (files.contains("sequence.xml")) person->animations().addAnimationSequence(url + "/sequence.xml");
  dressing.textures.step();
  dressing.settle();
  if (!person->isAllWornItemsLoaded()) throw std::logic_error("an item neither comes nor fails");

  for (int view = 1; view <= PersonPartView::kNumViews; ++view) {
    person->startAnimation("sequence");
    dressing.textures.frames.next(400);
    person->setView(view);
    person->drawPicture(0.1);
  }
  make<SpritePersonGpu>(person)->prepare(Matrix::scaling(0.1, 0.1));
  moves->dispose();
  person->dispose();
  return 0;
}
