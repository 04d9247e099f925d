#pragma once

#include <set>

#include "avatar/animation/AnimationManager.h"
#include "avatar/clothing/ClothingManager.h"
#include "avatar/person/Person.h"
#include "display/display3d/Camera3D.h"
#include "platform/formats/Json.h"
#include "platform/formats/Zip.h"
#include "testing/Log.h"
#include "testing/Textures.h"

namespace testing {

// A woman at the origin, with one of her units being one of the stage, and a content server with clothes for her. Any
// path is an item that consists of one square, unless it contains "missing" or the test has put something else there.
// Paths are relative to the images' address.
class Dressing {
 public:
  // A part of an item: the attributes of its element, and the children of each of its views as JSON. The JSON may refer
  // to the shape "square", which is grey, 20 wide, and centred on the origin, and to the clip "frames", which shows it
  // on the second of its two frames.
  struct Part {
    std::string stAttributes = R"(category="pelvis_marker" layer="10")";
    std::string stChildren = R"({"name": "skin", "shape": "square"})";
    std::string stSource = "part.cask";
  };

  Dressing() {
    services::WebServerSettings::mkFromJSON(services::HelperDeveloper::genWebserverJson());
    textures.functionOther = [](std::string_view url) -> std::string {
      if (!url.ends_with("/package.cask") || url.find("missing") != url.npos) return {};
      return package(url.substr(0, url.rfind('/')), "", {Part()});
    };
    person = base::make<avatar::Person>(avatar::kFemale, 7);
    auto camera = base::make<display::Camera3D>();
    camera->setPosition({0, -1000, 0});
    person->setCamera(camera);
    moves = base::make<avatar::AnimationManager>(person);
  }
  ~Dressing() {
    moves->dispose();
    person->dispose();
    settle();
  }

  static std::string url(std::string_view path) { return base::text(services::URLs::urlImage(), "i/", path); }
  static std::string document(std::string_view stName, const std::vector<Part>& rgpart) {
    std::string xml = base::text("<item name=\"", stName, "\">");
    for (const Part& part : rgpart)
      xml += base::text("<part ", part.stAttributes, "><view source=\"", part.stSource, "\"/></part>");
    return xml + "</item>";
  }
  // A movie file. With `urlItem` its root is a package with these parts, otherwise the first part.
  static std::string movieJson(std::string_view urlItem, const std::vector<Part>& rgpart) {
    std::string stClips, stRoot = R"({"name": "itemxml", "text": "item.xml"})";
    for (const Part& part : rgpart) {
      std::string stViews;
      for (std::string_view stView : {"left_", "left34_", "front_", "right34_", "right_", "back_"})
        stViews +=
            base::text(stViews.empty() ? "" : ",", R"({"name": ")", stView, R"(", "clip": "v)", part.stSource, "\"}");
      stClips += base::text("\"v", part.stSource, R"(": {"children": [)", part.stChildren, R"(]}, ")", part.stSource,
                            R"(": {"children": [)", stViews, "]},");
      std::string_view stFolder = urlItem.substr(urlItem.find("/i/") + 1);
      stRoot += base::text(R"(, {"name": ")", stFolder, "/", part.stSource, R"(", "clip": ")", part.stSource, "\"}");
    }
    return base::text(R"({"format": 1, "root": ")", urlItem.empty() ? rgpart[0].stSource : "root", R"(", "clips": {)",
                      stClips, R"("frames": {"frames": 2, "children": [{"shape": "square", "frames": [2, 2]}]},
        "root": {"children": [)",
                      stRoot, R"(]}},
        "shapes": {"square": [{"d": "M-10 -10 L10 -10 L10 10 L-10 10 Z", "fill": "#808080"}]}})");
  }
  static std::string package(std::string_view urlItem, std::string_view stName, const std::vector<Part>& rgpart) {
    return platform::writeZip({{"movie.json", movieJson(urlItem, rgpart)},
                               {"item.xml", base::text("<items>", document(stName, rgpart), "</items>")}});
  }
  void put(std::string_view path, const std::vector<Part>& rgpart, std::string_view stName = "") {
    textures.mp_path_file[url(path) + "/package.cask"] = package(url(path), stName, rgpart);
  }
  // Puts an item without a package on the server: its document alone.
  void putDocument(std::string_view path, const std::string& xml) {
    textures.mp_path_file[url(path) + "/package.cask"] = "no archive";
    textures.mp_path_file[url(path) + "/item.xml"] = xml;
  }
  void settle() { textures.settle(); }

  // The names of the items that are shown: the last folder of each address.
  std::set<std::string> shown() const {
    std::set<std::string> names;
    person->forEachShownPart([&](avatar::PersonPart& part, const base::Matrix&) {
      names.insert(part.getUrl().substr(part.getUrl().rfind('/') + 1));
    });
    return names;
  }

  Log log;
  Textures textures;
  base::Ref<avatar::Person> person;
  base::Ref<avatar::AnimationManager> moves;
};

}  // namespace testing
