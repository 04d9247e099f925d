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
namespace services {
class Qloader;
}
namespace platform {
class Json;
}
namespace testing {
class Textures;
}

namespace display {

// How a manifest is loaded.
struct ManifestOptions {
  // For skins: names that begin with `txnameOverrideSource` are looked up as if they began with `txnameOverrideDest`.
  // Pictures that the skin lacks are found in the standard manifest, if that is loaded too.
  std::string txnameOverrideSource, txnameOverrideDest;
  // The folder of the pictures, "768" to "2160"; empty: the one for this device.
  std::string stResolution;
  // Whether the skeletons of the manifest's animations are loaded with it.
  bool fLoadAnimations = true;
  // Whether the manifest may be missing. No error is logged then: the caller looks whether the names are there.
  bool fOptional = false;
};

// Every picture has a name, a path such as "shared/icons/coin_medium", and manifests list these names. Each feature
// loads the manifests that it needs before it builds its view, and unloads them when it closes.
//
//   ManifestTexture::load(this, "features/daily_coins/manifest", {this, &MavDailyCoins::onTextures});
//
// If several loaded manifests list a name, the one that was requested last counts. Sizes are design units, for a screen
// 2160 high.
class ManifestTexture : public virtual Object {
 public:
  // Called once, by the start-up. `stFileFormatAtlas` is the folder in which atlases lie: "png".
  static void init(const std::string& urlImagePathOffset, std::string stFileFormatAtlas, const std::string& stProduct,
                   const std::string& stLanguage, const std::string& stResolutionDefault);
  // Calls back when the manifest's names can be used, and also when it couldn't be loaded; never from inside the call.
  // A manifest that failed is loaded anew at the next request. Cancelling only cancels the callback.
  static Ref<Cancellable> load(Autocleaner* autocleaner, const std::string& url,
                               const Callback<void()>& functionComplete, const ManifestOptions& options = {});
  // Asks anew for a manifest that has been requested and whose file hasn't come yet.
  static void askAgain(const std::string& url);
  // Calls back once all manifests are loaded. One that was first loaded without its animations stays so.
  static Ref<Cancellable> loadBatch(Autocleaner* autocleaner, const std::vector<std::string>& rgurl,
                                    const Callback<void()>& functionComplete);
  // Loads one skeleton of a manifest that was loaded without them. If that fails, no callback comes.
  static void loadRigbone(Autocleaner* autocleaner, const std::string& txname,
                          const Callback<void()>& functionComplete);
  // Unloads the manifest for everyone who has loaded it. Textures made of its pictures stay.
  static void unload(const std::string& url);

  // The size of a picture. For a name that no manifest lists, this logs an error and returns `kSizeMissing`.
  static double getWidth(const std::string& txname);
  static double getHeight(const std::string& txname);
  static constexpr double kSizeMissing = 100;
  // Logs nothing if the name is missing, so it suits names that come from a server.
  static bool fTxnameInLoadedManifest(const std::string& txname) { return bool(getManifest(txname, false)); }

  static const std::string& urlImagePathOffset() { return s_state.urlImagePathOffset; }
  static const std::string& stFileFormatAtlas() { return s_state.stFileFormatAtlas; }
  // Pixels to a design unit at the device's resolution, for skeletons and for pictures that are painted at run time.
  static double pctTextureScaleForRigboneOnlyDoNotUse();
  // The folder of the files that all products, languages and resolutions share: manifests, particles, fonts.
  static std::string urlShared();

  struct Entry {
    double width = 0, height = 0;
    double pctSourceScale = 1;  // pixels to a design unit in the original file
    bool fLossy = false;
    bool fProductOverride = false, fLanguageOverride = false;
    bool fDoNotLoadFromAtlas = false;
  };
  // Where a picture was found.
  struct Found {
    const ManifestTexture* manifest = nullptr;
    std::string txname;  // the name in the manifest, which a skin may have changed
    Entry entry;

    explicit operator bool() const { return manifest; }
    std::string url() const { return manifest->buildAssetUrl(txname, entry); }
    std::string urlPng() const;
  };
  static Found getManifest(const std::string& txname, bool fReportMissing = true);

  bool fLoaded() const { return m_fManifestAndAtlasLoaded && m_fAnimationsLoaded; }
  double pctTextureScale() const { return m_pctTextureScale; }
  std::string getUrlRigboneDat(const std::string& txname) const;
  // Null, and an error in the log, if the texture is no animation.
  Ref<glaze::SkeletonData> getRigboneData(const std::string& txname) const;
  platform::Json getRigboneTextureAtlas(const std::string& txname) const;

 private:
  friend class testing::Textures;

  struct Rigbone;
  struct State {
    std::string urlImagePathOffset, stFileFormatAtlas, stProduct, stLanguage, stResolutionDefault;
    bool fInit = false;
    std::vector<Ref<ManifestTexture>> rgmanifestInUse;  // the one that was requested last comes first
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
  Ref<services::Qloader> m_qloader;  // until the file has come
  std::size_t m_crigboneLeft = 0;
  bool m_fManifestAndAtlasLoaded = false, m_fAnimationsLoaded = false;
  bool m_fMissing = false;  // the file couldn't be loaded, so there are no names

  static State s_state;
};

}  // namespace display
