/*
 * Loads manifests, JSON lists of textures and atlases, and answers from them how large a picture
 * is and where its file lies. init must come first, because urls are built from the settings it
 * stores. load starts a manifest or joins one that is known; onFile then reads the entries and
 * requests skeletons and atlases, and the waiting callbacks run when both are done. Lookups go
 * through getManifest, which searches the shared list from the front, where load puts the manifest
 * that was asked for last.
 */
#include "display/texture_assets/ManifestTexture.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/Countdown.h"
#include "display/rigbone/HelperRigbone.h"
#include "display/texture_assets/Atlas.h"
#include "platform/formats/Json.h"
#include "platform/glaze/skeleton/SkeletonData.h"
#include "services/loading/Qloadmgr.h"

namespace display {

using platform::Json;

namespace manifestTexture_cpp {

// The product and the language whose folders hold everything. The folders of others only hold what differs.
constexpr const char *stProductDefault = "zv", *stLanguageDefault = "en";
constexpr double kResolution = 2160;  // the height of the screen at which a pixel is a design unit

double textureScale(const std::string& stResolution) {
  // "1080" gives 1080 / 2160 = 0.5. Text that doesn't begin with a number reads as 0 and, like a
  // negative number, falls back to a scale of 1, so nobody divides by zero.
  double resolution = std::strtod(stResolution.c_str(), nullptr);
  return resolution > 0 ? resolution / kResolution : 1;
}

std::string orNull(const std::string& st) {
  return st.empty() ? "null" : st;
}

}  // namespace manifestTexture_cpp

struct ManifestTexture::Rigbone {
  Json skeleton, atlas;
  mutable Ref<glaze::SkeletonData> data;  // made of the skeleton when it is first needed

  // Reads the file into an std::any that keepRigbone unpacks. Both calls work on the same `rest`,
  // so their order must match the file: first the skeleton, then its atlas.
  static std::any read(std::string& bytes) {
    std::string_view rest = bytes;
    Rigbone rigbone;
    rigbone.skeleton = HelperRigbone::readObject(rest);
    rigbone.atlas = HelperRigbone::readObject(rest);
    return rigbone;
  }
};

ManifestTexture::State ManifestTexture::s_state;

void ManifestTexture::init(const std::string& urlImagePathOffset, std::string stFileFormatAtlas,
                           const std::string& stProduct, const std::string& stLanguage,
                           const std::string& stResolutionDefault) {
  // The format is compared with lower-case names and used as a folder name later on, so "PNG" has
  // to become "png" here.
  stFileFormatAtlas = lowerCase(stFileFormatAtlas);
  bool fKnown = stFileFormatAtlas == "png" || stFileFormatAtlas == "dxt" || stFileFormatAtlas == "etc1" ||
                stFileFormatAtlas == "pvr";
  Assert::check(fKnown, "Invalid atlas file format: ", stFileFormatAtlas);
  s_state.urlImagePathOffset = urlImagePathOffset;
  s_state.stFileFormatAtlas = std::move(stFileFormatAtlas);
  s_state.stProduct = stProduct;
  s_state.stLanguage = stLanguage;
  s_state.stResolutionDefault = stResolutionDefault;
  s_state.fInit = true;
}

double ManifestTexture::pctTextureScaleForRigboneOnlyDoNotUse() {
  return manifestTexture_cpp::textureScale(s_state.stResolutionDefault);
}

std::string ManifestTexture::urlShared() {
  using namespace manifestTexture_cpp;
  // The folder is fixed, whatever product, language and resolution are set: a manifest's file
  // contains the lists for all of them, and readTextures and loadAtlases pick out what applies.
  return text(s_state.urlImagePathOffset, "i/assets/textures/png/", stProductDefault, '/', stLanguageDefault, "/2160/");
}

// The returned handle belongs to the callback alone: cancelling it doesn't stop the manifest from
// loading. Without a callback the caller gets a flag that nothing here looks at.
Ref<Cancellable> ManifestTexture::load(Autocleaner* autocleaner, const std::string& url,
                                       const Callback<void()>& functionComplete, const ManifestOptions& options) {
  using namespace manifestTexture_cpp;
  Ref<CancellableCallback<>> callback;
  if (functionComplete) callback = make<CancellableCallback<>>(autocleaner, functionComplete);
  std::string stResolution = options.stResolution.empty() ? s_state.stResolutionDefault : options.stResolution;

  std::vector<Ref<ManifestTexture>>& rgmanifest = s_state.rgmanifestInUse;
  // A manifest whose file was missing is forgotten at this point, so that asking for it again
  // sends a new request instead of joining the empty one.
  std::erase_if(rgmanifest, [&](auto& manifest) { return manifest->m_urlManifest == url && manifest->m_fMissing; });
  auto found = std::ranges::find(rgmanifest, url, &ManifestTexture::m_urlManifest);
  bool fNew = found == rgmanifest.end();
  if (fNew) {
    Assert::check(options.txnameOverrideSource.empty() || !options.txnameOverrideDest.empty(),
                  "Cannot specify override source override string and not the dest override string");
    ManifestOptions all = options;
    // The resolution is stored as resolved, so that a later load that leaves it out matches one
    // that names the default.
    all.stResolution = stResolution;
    rgmanifest.insert(rgmanifest.begin(), Ref<ManifestTexture>::adopt(new ManifestTexture(url, all)));
  } else {
    // Moves the manifest to the front and keeps the order of the others: asking for C in A, B, C
    // gives C, A, B. As getManifest takes the first match, the manifest asked for last wins when
    // two list the same name.
    std::rotate(rgmanifest.begin(), found, found + 1);
  }
  Ref<ManifestTexture> manifest = rgmanifest.front();
  // A manifest is held once per url, so everybody who loads it must agree on the options. One that
  // was made just now passes, since it has them from this very call.
  const ManifestOptions& before = manifest->m_options;
  Assert::check(before.txnameOverrideSource == options.txnameOverrideSource,
                "Cannot change source override of already loaded manifest: ", url,
                "current source: ", orNull(before.txnameOverrideSource),
                " new source: ", orNull(options.txnameOverrideSource));
  Assert::check(before.txnameOverrideDest == options.txnameOverrideDest,
                "Cannot change the dest override of already loaded manifest: ", url,
                "current dest: ", orNull(before.txnameOverrideDest), " new dest: ", orNull(options.txnameOverrideDest));
  Assert::check(before.stResolution == stResolution,
                "Cannot change the resolution of an already loaded manifest: ", url);
  Assert::check(before.fLoadAnimations == options.fLoadAnimations,
                "fLoadAnimations mismatch between loaded manifest and one that is being asked to load");

  if (callback && manifest->fLoaded()) {
    // Delayed by a frame so that the caller has the handle before its function runs.
    callback->doCallbackNextFrame();
  } else if (callback) {
    manifest->m_rgwaiting.push_back(callback);
  }
  // The request goes out after the callback has joined the waiting list, so no answer can come too
  // early for it.
  if (fNew) manifest->fetch();
  if (callback) return callback;
  return make<CancellableFlag>();
}

void ManifestTexture::askAgain(const std::string& url) {
  auto found = std::ranges::find(s_state.rgmanifestInUse, url, &ManifestTexture::m_urlManifest);
  Ref<ManifestTexture> manifest = found == s_state.rgmanifestInUse.end() ? nullptr : *found;
  // onFile clears m_qloader, so only a manifest whose file is still awaited is requested anew. Its
  // waiting callbacks stay in the list and are served by the new request.
  if (!manifest || !manifest->m_qloader) return;
  manifest->m_qloader->cancel();
  manifest->fetch();
}

Ref<Cancellable> ManifestTexture::loadBatch(Autocleaner* autocleaner, const std::vector<std::string>& rgurl,
                                            const Callback<void()>& functionComplete) {
  auto all = make<Countdown>(autocleaner, functionComplete, rgurl.size());
  for (const std::string& url : rgurl) {
    auto known = std::ranges::find(s_state.rgmanifestInUse, url, &ManifestTexture::m_urlManifest);
    // A known manifest is asked for with the flag it already has, as load checks that the two
    // agree. An unknown one is loaded with its animations.
    load(autocleaner, url, {all.get(), &Countdown::oneFinished},
         {.fLoadAnimations = known == s_state.rgmanifestInUse.end() || (*known)->m_options.fLoadAnimations});
  }
  return all;
}

void ManifestTexture::loadRigbone(Autocleaner* autocleaner, const std::string& txname,
                                  const Callback<void()>& functionComplete) {
  Found found = getManifest(txname);
  // For a name that no loaded manifest lists, the function ends without calling functionComplete.
  if (!found) return;
  auto callback = make<CancellableCallback<>>(autocleaner, functionComplete);
  if (found.manifest->m_mp_txname_rigbone.contains(found.txname)) return callback->doCallbackNextFrame();
  // Two calls for the same name may both get this far and load the file twice; keepRigbone then
  // keeps the first result.
  Qloadmgr::addFile(
      found.manifest->getUrlRigboneDat(found.txname),
      {const_cast<ManifestTexture*>(found.manifest), &ManifestTexture::onLateRigbone, found.txname, callback},
      {.read = &Rigbone::read});
}

void ManifestTexture::onLateRigbone(const std::string& txname, CancellableCallback<>* callback,
                                    const std::any& rigbone) {
  keepRigbone(txname, rigbone);
  // Success is judged by whether the skeleton is held now. After a failed load the callback is
  // cancelled, so functionComplete can rely on the data being there.
  m_mp_txname_rigbone.contains(txname) ? callback->doCallback() : callback->cancel();
}

void ManifestTexture::keepRigbone(const std::string& txname, const std::any& rigbone) {
  // The cast gives null if the load brought no Rigbone, and then nothing is stored. try_emplace
  // leaves an existing skeleton in place, so pointers handed out by rigbone() stay valid.
  auto* read = std::any_cast<Rigbone>(&rigbone);
  if (read) m_mp_txname_rigbone.try_emplace(txname, std::make_unique<Rigbone>(*read));
}

void ManifestTexture::unload(const std::string& url) {
  std::vector<Ref<ManifestTexture>>& rgmanifest = s_state.rgmanifestInUse;
  auto found = std::ranges::find(rgmanifest, url, &ManifestTexture::m_urlManifest);
  if (found == rgmanifest.end()) {
    return Output::error("ManifestTexture", "Trying to unload manifest that is not in memory: ", url);
  }
  // Keeps the manifest alive past the erase, since the check below still reads it. Its atlases
  // aren't touched: Atlas keeps them known.
  Ref<ManifestTexture> manifest = *found;
  rgmanifest.erase(found);
  Assert::check(manifest->fLoaded(), "Cannot unload manifest while it is in the process of loading: ", url);
}

ManifestTexture::Found ManifestTexture::getManifest(const std::string& txname, bool fReportMissing) {
  for (const Ref<ManifestTexture>& manifest : s_state.rgmanifestInUse) {
    if (!manifest->fLoaded()) continue;
    // The override belongs to the manifest, so the name is translated anew for each one. The
    // result carries the translated name, which is the one that urls are built from.
    std::string txnameListed = manifest->getOverrideName(txname);
    auto found = manifest->m_mp_txname_entry.find(txnameListed);
    if (found != manifest->m_mp_txname_entry.end()) return {manifest, std::move(txnameListed), found->second};
  }
  if (fReportMissing) {
    std::string stManifests, stForgotten;
    for (const Ref<ManifestTexture>& manifest : s_state.rgmanifestInUse) {
      const std::string& url = manifest->m_urlManifest;
      stManifests += text(url, " Loaded: ", manifest->fLoaded(), "\r\n");
      // For the manifest "shop/textures" the prefix is "shop/", so a missing "shop/coin" gets a
      // hint that this manifest should have listed it.
      if (manifest->fLoaded() && txname.starts_with(url.substr(0, url.rfind('/') + 1))) {
        stForgotten += text(url, " is loaded and doesn't list it: is it missing in its feature's textures.txt?\r\n");
      }
    }
    Output::error("ManifestTexture", "Could not find texture in our loaded manifests: ", txname,
                  "\r\nDo you need to load a manifest or wait for an existing one to finish loading?  These are the "
                  "current manifests:\r\n",
                  stManifests, stForgotten);
  }
  return {};
}

double ManifestTexture::getWidth(const std::string& txname) {
  Found found = getManifest(txname);
  // The size comes from the manifest, in design units, and so is known before the picture itself
  // is loaded.
  return found ? found.entry.width : kSizeMissing;
}

double ManifestTexture::getHeight(const std::string& txname) {
  Found found = getManifest(txname);
  return found ? found.entry.height : kSizeMissing;
}

ManifestTexture::ManifestTexture(const std::string& url, const ManifestOptions& options)
    : m_urlManifest(url),
      m_options(options),
      m_pctTextureScale(manifestTexture_cpp::textureScale(options.stResolution)) {}

ManifestTexture::~ManifestTexture() = default;

void ManifestTexture::fetch() {
  Assert::check(s_state.fInit, "You must call ManifestTexture.init before using this API");
  // The request is kept so that askAgain can cancel it. A missing file is only a warning if the
  // manifest is optional.
  m_qloader = Qloadmgr::addFile(text(urlShared(), m_urlManifest, ".json"), {this, &ManifestTexture::onFile},
                                {.kloadfail = m_options.fOptional ? Kloadfail::Warning : Kloadfail::Error,
                                 .functionError = {this, &ManifestTexture::onFileFailed}});
}

void ManifestTexture::onFileFailed() {
  if (!m_options.fOptional) Output::error(this, "Could not load manifest: ", m_urlManifest);
}

void ManifestTexture::onFile(const Json& json) {
  using namespace manifestTexture_cpp;
  m_qloader = nullptr;
  // The steps below also run for a missing file, with empty lists, because they are what brings
  // the manifest to its loaded state and releases the waiting callbacks.
  m_fMissing = json.fNone();
  Assert::check(!m_fMissing || m_options.fOptional, "Could not load or parse json from file: ", urlShared(),
                m_urlManifest, ".json");
  const std::string &stProduct = s_state.stProduct, &stLanguage = s_state.stLanguage;
  // Goes from the general to the special, and later passes replace earlier ones. With product "ab"
  // and language "fr" the order is zv/en, zv/fr, ab/en, ab/fr, so a picture of ab/en wins over one
  // of zv/fr.
  readTextures(json["textures"], false, false);
  if (stLanguage != stLanguageDefault) readTextures(json["textures"], false, true);
  if (stProduct != stProductDefault) readTextures(json["textures"], true, false);
  if (stProduct != stProductDefault && stLanguage != stLanguageDefault) readTextures(json["textures"], true, true);
  // Needs the finished entries, as it picks the animations out of them by name.
  loadAnimations();
  loadAtlases(json["atlases"]);
}

// Replaces an entry of the same name from an earlier call: first come the common pictures, then a product's or
// language's own.
void ManifestTexture::readTextures(const Json& json, bool fProductOverride, bool fLanguageOverride) {
  using namespace manifestTexture_cpp;
  const char* stProduct = fProductOverride ? s_state.stProduct.c_str() : stProductDefault;
  const char* stLanguage = fLanguageOverride ? s_state.stLanguage.c_str() : stLanguageDefault;
  // The JSON nests lists of objects: the outer ones have products as keys, the inner ones
  // languages, and below these is the list of textures. The first list found for the pair is read
  // and the search ends there.
  for (const Json& product : json.elements()) {
    for (const Json& language : product[stProduct].elements()) {
      if (!language.has(stLanguage)) continue;
      const Json rgtexture = language[stLanguage];
      m_mp_txname_entry.reserve(m_mp_txname_entry.size() + rgtexture.count());
      for (const Json& texture : rgtexture.elements()) {
        double sourceScale = texture["sourceScale"].number(kResolution);
        Entry entry;
        // The source scale is given as a screen height. A picture drawn for 1080 has 1080 / 2160 =
        // 0.5, so 100 pixels of width become 200 design units. Without a value the scale is 1, and
        // zero or less is treated likewise, which keeps the divisions below valid.
        entry.pctSourceScale = sourceScale > 0 ? sourceScale / kResolution : 1;
        entry.width = std::max(texture["width"].number(), 0.) / entry.pctSourceScale;
        entry.height = std::max(texture["height"].number(), 0.) / entry.pctSourceScale;
        entry.fLossy = texture["format"].text() == "lossy";
        entry.fProductOverride = fProductOverride;
        entry.fLanguageOverride = fLanguageOverride;
        // When the format is png, buildAssetUrl sends lossy pictures to jpg files of their own.
        entry.fDoNotLoadFromAtlas = entry.fLossy && s_state.stFileFormatAtlas == "png";
        // An entry that is already there is overwritten below, also when one list has the same
        // name twice.
        auto [listed, fAdded] = m_mp_txname_entry.try_emplace(texture["name"].text(), entry);
        if (fAdded) continue;
        entry.fDoNotLoadFromAtlas = true;  // the atlas holds the picture that was replaced
        listed->second = entry;
      }
      return;
    }
  }
}

void ManifestTexture::loadAtlases(const Json& json) {
  using namespace manifestTexture_cpp;
  Json rgatlas;
  for (const Json& product : json.elements()) {
    for (const Json& language : product[stProductDefault].elements()) {
      for (const Json& resolution : language[stLanguageDefault].elements()) {
        // Takes the first list for this resolution that isn't empty. Atlases are looked up for the
        // default product and language only, which is why replaced pictures must not come from
        // them.
        if (rgatlas.count() == 0) rgatlas = resolution[m_options.stResolution];
      }
    }
  }
  // The atlases of this manifest get a queue of their own, so that its completion tells when their
  // descriptions are done.
  Ref<Qloadmgr> qloadmgr = make<Qloadmgr>(5, Callback<void(Qloadmgr*)>{this, &ManifestTexture::onAtlases});
  for (const Json& atlas : rgatlas.elements()) {
    for (const auto& [stKey, rgpage] : atlas.entries()) {
      std::string txname = stKey;
      std::replace(txname.begin(), txname.end(), '\\', '/');
      // Another manifest may have brought this atlas already, and known atlases are shared.
      if (Atlas::getByName(txname)) continue;
      std::vector<Atlas::Page> rgatlaspage;
      for (const Json& page : rgpage.elements()) {
        // The picture and its description differ only in the extension, .xml beside .png or .atf.
        std::string url = buildUrl(s_state.stFileFormatAtlas, false, false, page["path"].text());
        rgatlaspage.push_back({url + ".xml", url + (s_state.stFileFormatAtlas == "png" ? ".png" : ".atf"),
                               page["width"].number(), page["height"].number()});
      }
      Atlas::loadFromUrls(qloadmgr, txname, std::move(rgatlaspage), m_pctTextureScale);
    }
  }
  // If every atlas was known or none is listed, the queue has nothing to finish, so the next step
  // is scheduled by hand. Otherwise the manifest would never count as loaded.
  if (qloadmgr->rgqloader().empty()) Delayer::nextFrame({this, &ManifestTexture::onAtlases});
}

void ManifestTexture::onAtlases() {
  m_fManifestAndAtlasLoaded = true;
  callWaiting();
}

void ManifestTexture::loadAnimations() {
  std::vector<std::string> rgtxname;
  for (const auto& [txname, entry] : m_mp_txname_entry) {
    if (m_options.fLoadAnimations && txname.find("/animations/") != txname.npos) rgtxname.push_back(txname);
  }
  // The count is complete before the first request, as onRigbone counts it down. With no
  // animations to load, this part is finished at once.
  m_crigboneLeft = rgtxname.size();
  m_fAnimationsLoaded = rgtxname.empty();
  for (const std::string& txname : rgtxname) {
    Qloadmgr::addFile(getUrlRigboneDat(txname), {this, &ManifestTexture::onRigbone, txname}, {.read = &Rigbone::read});
  }
}

void ManifestTexture::onRigbone(const std::string& txname, const std::any& rigbone) {
  keepRigbone(txname, rigbone);
  // Counts the answer even if keepRigbone could store nothing, so that one unreadable skeleton
  // doesn't hold up the whole manifest.
  m_fAnimationsLoaded = --m_crigboneLeft == 0;
  callWaiting();
}

void ManifestTexture::callWaiting() {
  // Both onAtlases and onRigbone come here, and the one that finishes last gets past the
  // condition. Each callback leaves the list before it runs, so a nested call can't run it twice,
  // and the condition is asked anew every time because callbacks may change the list.
  while (fLoaded() && !m_rgwaiting.empty()) {
    Ref<CancellableCallback<>> callback = std::move(m_rgwaiting.front());
    m_rgwaiting.pop_front();
    Guard::run(this, "Exception after loading a manifest: ", [&] { callback->doCallback(); });
  }
}

const ManifestTexture::Rigbone* ManifestTexture::rigbone(const std::string& txname) const {
  auto found = m_mp_txname_rigbone.find(txname);
  bool fFound = found != m_mp_txname_rigbone.end();
  Assert::check(fFound, "There is no skeleton data for: ", txname);
  // Null if the check above lets a missing name pass; the two callers below test for it.
  return fFound ? found->second.get() : nullptr;
}

Ref<glaze::SkeletonData> ManifestTexture::getRigboneData(const std::string& txname) const {
  const Rigbone* rigbone = this->rigbone(txname);
  // Parsed at the first request and then shared by later callers, so a manifest full of animations
  // costs no parsing for those that nobody shows.
  if (rigbone && !rigbone->data) rigbone->data = glaze::SkeletonData::read(rigbone->skeleton);
  return rigbone ? rigbone->data : nullptr;
}

Json ManifestTexture::getRigboneTextureAtlas(const std::string& txname) const {
  const Rigbone* rigbone = this->rigbone(txname);
  return rigbone ? rigbone->atlas : Json();
}

std::string ManifestTexture::getOverrideName(const std::string& txname) const {
  const std::string& txnameSource = m_options.txnameOverrideSource;
  // Replaces a prefix only: with source "shop/" and destination "event/shop/", "shop/coin" becomes
  // "event/shop/coin". Other names, and all names if no source is set, stay as they are.
  if (txnameSource.empty() || !txname.starts_with(txnameSource)) return txname;
  return m_options.txnameOverrideDest + txname.substr(txnameSource.size());
}

std::string ManifestTexture::buildUrl(std::string_view stFamily, bool fProductOverride, bool fLanguageOverride,
                                      std::string_view stPath) const {
  using namespace manifestTexture_cpp;
  std::string_view stProduct = fProductOverride ? std::string_view(s_state.stProduct) : stProductDefault;
  std::string_view stLanguage = fLanguageOverride ? std::string_view(s_state.stLanguage) : stLanguageDefault;
  // For the png family, defaults and 2160, "ui/coin" gives
  // i/assets/textures/png/zv/en/2160/ui/coin after the offset. The extension is left to the
  // caller, since it doesn't always match the family.
  return text(s_state.urlImagePathOffset, "i/assets/textures/", stFamily, '/', stProduct, '/', stLanguage, '/',
              m_options.stResolution, '/', stPath);
}

std::string ManifestTexture::getUrlRigboneDat(const std::string& txname) const {
  // Skeletons are read from the folders of the default product and language, even when the entry
  // itself was replaced.
  return buildUrl(s_state.stFileFormatAtlas, false, false, txname) + ".dat";
}

std::string ManifestTexture::buildAssetUrl(const std::string& txname, const Entry& entry) const {
  const std::string& stFormat = s_state.stFileFormatAtlas;
  // With dxt, a lossy picture or an animation comes from the dxt folder as .atf, and other
  // pictures stay png. With png nothing is compressed, and a lossy picture comes from the jpg
  // folder as .jpg.
  bool fCompressed = stFormat != "png" && (entry.fLossy || txname.find("/animations/") != txname.npos);
  std::string_view stFamily = fCompressed ? std::string_view(stFormat) : entry.fLossy ? "jpg" : "png";
  return text(buildUrl(stFamily, entry.fProductOverride, entry.fLanguageOverride, txname), '.',
              fCompressed ? "atf" : stFamily);
}

std::string ManifestTexture::Found::urlPng() const {
  // Gives the png whatever the atlas format is and even for a lossy picture, but follows the same
  // product and language overrides as buildAssetUrl.
  return manifest->buildUrl("png", entry.fProductOverride, entry.fLanguageOverride, txname) + ".png";
}

}  // namespace display
