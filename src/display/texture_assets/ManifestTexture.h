#pragma once

#include <any>
#include <deque>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/helpers/Delayer.h"

namespace glaze {
class SkeletonData;
}
namespace platform {
class Json;
}
namespace testing {
class Textures;
}

namespace display {

// What a manifest may be loaded with.
struct ManifestOptions {
  // Answers names that begin with the first as if they began with the second: the pictures of a skin take the place of
  // the standard ones. Those that the skin lacks are found in the standard manifest, if that is loaded too.
  std::string txnameOverrideSource, txnameOverrideDest;
  // The folder of the pictures, "768" to "2160": the device's, unless given.
  std::string stResolution;
  // Skeletons belong to a manifest's animations and are loaded with it.
  bool fLoadAnimations = true;
  // Its failure is no error: who asks looks whether the names are there, and tells the player himself.
  bool fOptional = false;
};

// Every picture has a name, a path such as "shared/icons/coin_medium". Manifests list them: each feature loads those
// that it needs before it builds its view, and unloads them when it closes.
//
//   ManifestTexture::load(this, "features/daily_coins/manifest", {this, &MavDailyCoins::onTextures});
//
// A name that several loaded manifests list is answered by the one that was asked for last. Sizes are design units, of
// a screen 2160 high.
class ManifestTexture : public virtual Object {
 public:
  // Once, by the start-up. The format is the folder family of atlases: "png".
  static void init(const std::string& urlImagePathOffset, std::string stFileFormatAtlas, const std::string& stProduct,
                   const std::string& stLanguage, const std::string& stResolutionDefault);
  // Calls back when the manifest's names can be used, also when it couldn't be loaded and has none; never from inside
  // the call. The next one who asks for a manifest that couldn't be loaded has it loaded anew. Cancelling only cancels
  // the callback.
  static Ref<Cancellable> load(Autocleaner* autocleaner, const std::string& url,
                               const Callback<void()>& functionComplete, const ManifestOptions& options = {});
  // Calls back once all of them are loaded. One that was asked for without its animations stays so.
  static Ref<Cancellable> loadBatch(Autocleaner* autocleaner, const std::vector<std::string>& rgurl,
                                    const Callback<void()>& functionComplete);
  // One skeleton of a manifest that was loaded without them. No callback comes if it can't be had.
  static void loadRigbone(Autocleaner* autocleaner, const std::string& txname,
                          const Callback<void()>& functionComplete);
  // Whoever else loaded it loses it too. What was made of its pictures stays.
  static void unload(const std::string& url);

  // The size of a picture. One that no manifest lists is an error in the log, and measures `kSizeMissing`.
  static double getWidth(const std::string& txname);
  static double getHeight(const std::string& txname);
  static constexpr double kSizeMissing = 100;
  // For names that come from a server.
  static bool fTxnameInLoadedManifest(const std::string& txname) { return bool(getManifest(txname, false)); }

  static const std::string& urlImagePathOffset() { return s_state.urlImagePathOffset; }
  static const std::string& stFileFormatAtlas() { return s_state.stFileFormatAtlas; }
  // Pixels to a design unit at the device's resolution: for skeletons, and pictures that are drawn.
  static double pctTextureScaleForRigboneOnlyDoNotUse();
  // The folder that holds what every product, language and resolution shares: manifests, particles, fonts.
  static std::string urlShared();

  struct Entry {
    double width = 0, height = 0;
    double pctSourceScale = 1;  // pixels to a design unit, as the picture was made
    bool fLossy = false;
    bool fProductOverride = false, fLanguageOverride = false;
    bool fDoNotLoadFromAtlas = false;
  };
  // A picture as it was found.
  struct Found {
    const ManifestTexture* manifest = nullptr;
    std::string txname;  // under which the manifest lists it
    Entry entry;

    explicit operator bool() const { return manifest; }
    std::string url() const { return manifest->buildAssetUrl(txname, entry); }
    std::string urlPng() const;
  };
  static Found getManifest(const std::string& txname, bool fReportMissing = true);

  bool fLoaded() const { return m_fManifestAndAtlasLoaded && m_fAnimationsLoaded; }
  double pctTextureScale() const { return m_pctTextureScale; }
  std::string getUrlRigboneDat(const std::string& txname) const;
  // None, and an error in the log, for what is no animation.
  Ref<glaze::SkeletonData> getRigboneData(const std::string& txname) const;
  platform::Json getRigboneTextureAtlas(const std::string& txname) const;

 private:
  friend class testing::Textures;

  struct Rigbone;
  struct State {
    std::string urlImagePathOffset, stFileFormatAtlas, stProduct, stLanguage, stResolutionDefault;
    bool fInit = false;
    std::vector<Ref<ManifestTexture>> rgmanifestInUse;  // the one that was asked for last first
  };

  ManifestTexture(const std::string& url, const ManifestOptions& options);
  ~ManifestTexture() override;
  void fetch();
  void onFile(const platform::Json& json);
  void onFileFailed();
  void onAtlases();
  void onRigbone(const std::string& txname, const std::any& rigbone);
  void onLateRigbone(const std::string& txname, CancellableCallback<>* callback, const std::any& rigbone);
  void keepRigbone(const std::string& txname, const std::any& rigbone);
  void callWaiting();

  void readTextures(const platform::Json& json, bool fProductOverride, bool fLanguageOverride);
  void loadAtlases(const platform::Json& json);
  void loadAnimations();
  const Rigbone* rigbone(const std::string& txname) const;

  std::string getOverrideName(const std::string& txname) const;
  std::string buildAssetUrl(const std::string& txname, const Entry& entry) const;
  std::string buildUrl(std::string_view stFamily, bool fProductOverride, bool fLanguageOverride,
                       std::string_view stPath) const;

  const std::string m_urlManifest;
  ManifestOptions m_options;
  const double m_pctTextureScale;
  std::unordered_map<std::string, Entry> m_mp_txname_entry;
  std::unordered_map<std::string, std::unique_ptr<Rigbone>> m_mp_txname_rigbone;
  std::deque<Ref<CancellableCallback<>>> m_rgwaiting;
  std::size_t m_crigboneLeft = 0;
  bool m_fManifestAndAtlasLoaded = false, m_fAnimationsLoaded = false;
  bool m_fMissing = false;  // it couldn't be loaded, and has no names

  static State s_state;
};

}  // namespace display
