#pragma once

#include <string>
#include <vector>

#include "base/Callback.h"
#include "platform/formats/Xml.h"

namespace platform {
class Clip;
}
namespace services {
class Qloader;
}

namespace avatar {

class AvatarItemAtlas;
class MovieLoad;

// Reads the folder of an item: the package with its documents and the art of its parts, or if there is none, its
// document alone; and its atlas, if that is wanted. What was read is also made available to other loaders.
class ClothesItemLoader : public virtual Object {
 public:
  // Switches packages off, so that every part's art is loaded from a file of its own.
  inline static bool usePackage = true;

  struct Wanted {
    bool fPackage, fAtlas;
  };
  // What was read. It has no documents if the folder couldn't be read.
  struct Folder {
    std::vector<platform::Xml> rgxml;
    Ref<platform::Clip> package;
    Ref<AvatarItemAtlas> atlas;
  };

  // Calls back once, on a later frame, unless it is disposed before.
  ClothesItemLoader(const std::string& url, Wanted wanted, const Callback<void(const Folder&)>& functionComplete);

 protected:
  void onDispose() override;

 private:
  void onPackage(platform::Clip* package);
  void loadDocument();
  void onDocument(const platform::Xml& xml);
  void loadAtlas();
  void onAtlas(AvatarItemAtlas* atlas);
  void finish();

  const std::string m_url;
  const Wanted m_wanted;
  Callback<void(const Folder&)> m_functionComplete;
  Folder m_folder;
  Ref<MovieLoad> m_loadPackage;
  Ref<Qloader> m_loadDocument;
};

}  // namespace avatar
