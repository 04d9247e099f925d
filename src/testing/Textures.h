#pragma once

#include <algorithm>
#include <map>
#include <string>

#include "core/helpers/HelperEnterFrame.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/texture_assets/Atlas.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "platform/background/Background.h"
#include "platform/glaze/Engine.h"
#include "platform/network/HttpClient.h"
#include "platform/picture/PictureFile.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"

namespace testing {

// Provides a stage to draw on, and a content server with the pictures that the test has added:
//
//   testing::Textures textures;
//   textures.add("shared/icons/lock", 80, 80);
//   textures.loadManifest();
//   … sprite->mkImage("shared/icons/lock") …
//   textures.settle();
//
// The screen has 1080 rows, half of the stage's height. So a picture has half as many pixels as its size in stage
// units.
class Textures {
 public:
  Textures() {
    std::swap(m_manifests, display::ManifestTexture::s_state);
    std::swap(m_atlases, display::Atlas::s_state);
    core::HelperEnterFrame::init();
    glazeInit->init(window, 800, 400, nullptr);
    frames.next();
    engine = glazeInit->engine();
    init();
  }
  ~Textures() {
    glazeInit->dispose();
    std::swap(m_manifests, display::ManifestTexture::s_state);
    std::swap(m_atlases, display::Atlas::s_state);
  }
  Textures(const Textures&) = delete;
  Textures& operator=(const Textures&) = delete;

  void init(const std::string& stFormat = "png", const std::string& stProduct = "zv",
            const std::string& stLanguage = "en", const std::string& stResolution = "1080") {
    display::ManifestTexture::init("http://web/", stFormat, stProduct, stLanguage, stResolution);
  }

  // Adds a picture of one colour to the server and to the manifest.
  void add(const std::string& txname, int width, int height, uint32_t argb = 0xFF808080) {
    mp_path_file["png/zv/en/1080/" + txname + ".png"] =
        platform::writePng(platform::Picture(width / 2, height / 2, argb), platform::PngSize::Quick);
    m_stTextures += base::text(m_stTextures.empty() ? "" : ",", R"({"name":")", txname, R"(","width":)", width,
                               R"(,"height":)", height, '}');
  }
  // Loads a manifest of everything that has been added so far.
  void loadManifest(const std::string& url = "test/manifest", const display::ManifestOptions& options = {}) {
    addManifest(url, m_stTextures);
    display::ManifestTexture::load(nullptr, url, nullptr, options);
    settle();
  }
  void addManifest(const std::string& url, std::string_view stTextures, std::string_view stAtlases = "") {
    mp_path_file["png/zv/en/2160/" + url + ".json"] =
        base::text(R"({"textures":[{"zv":[{"en":[)", stTextures, R"(]}]}],"atlases":[{"zv":[{"en":[{"1080":[)",
                   stAtlases, "]}]}]}]}");
  }

  // Runs frames and answers requests until everything has loaded, and all callbacks were called. Files that weren't
  // added aren't found.
  void settle() {
    for (int cframeLeft = 5; cframeLeft > 0; --cframeLeft) {
      frames.next(50);
      while (fLoading()) step();
    }
  }
  bool fLoading() const {
    if (services::Qloader::fAnyLoadingInProgress()) return true;
    for (const auto& manifest : display::ManifestTexture::s_state.rgmanifestInUse) {
      if (!manifest->fLoaded()) return true;
    }
    for (const display::Txman* txman : display::Txman::rgtxmanInUse()) {
      if (txman->fLoadingAssets()) return true;
    }
    return false;
  }
  // Lets the server answer, and runs a frame.
  void step() {
    for (; m_irequest < http.crequest(); ++m_irequest) {
      if (!http.fWaiting(m_irequest)) continue;
      std::string url = http.request(m_irequest).url;
      std::size_t ipath = url.find(kFolder);
      std::string path = url.substr(ipath == url.npos ? 0 : ipath + kFolder.size());
      rgpathAsked.push_back(path.substr(0, path.find('?')));
      auto file = mp_path_file.find(rgpathAsked.back());
      std::string other = file == mp_path_file.end() && functionOther ? functionOther(rgpathAsked.back()) : "";
      if (!other.empty()) {
        http.answer(m_irequest, std::move(other));
      } else if (file == mp_path_file.end()) {
        http.answer(m_irequest, {.status = 404});
      } else {
        http.answer(m_irequest, file->second);
      }
    }
    platform::handOverFinished(1);
    frames.next(50);
  }
  // How often a file was requested.
  int crequest(std::string_view path) const { return int(std::count(rgpathAsked.begin(), rgpathAsked.end(), path)); }

  // The server's files, by their paths below "i/assets/textures/".
  std::map<std::string, std::string> mp_path_file;
  std::vector<std::string> rgpathAsked;
  // Supplies files that weren't added. It returns an empty text for a file that doesn't exist.
  std::string (*functionOther)(std::string_view path) = nullptr;

  GameContext context;
  Frames frames;
  platform::ScriptedHttp http;
  base::Ref<platform::Window> window = base::make<platform::Window>(
      platform::WindowSettings{.title = "", .width = 400, .height = 200, .fOffscreen = true});
  base::Ref<display::HelperGlazeInit> glazeInit = base::make<display::HelperGlazeInit>();
  base::Ref<glaze::Engine> engine;

 private:
  static constexpr std::string_view kFolder = "i/assets/textures/";

  display::ManifestTexture::State m_manifests;
  display::Atlas::State m_atlases;
  std::string m_stTextures;
  int m_irequest = 0;
};

}  // namespace testing
