/*
 * Loads the game's files and makes their contents available by address. ResourceManager keeps one
 * Resource for each address, and a BulkLoad waits for those that a call asked for. A package also
 * passes through ExportedAssetsVault, which loads its manifests and then its textures before the
 * resource counts as done. Sounds count as done early and are fetched through loadSounds().
 * RigboneManager and GlazeArmatureFactory build on this to find a loaded skeleton by name.
 */
#include "games/quimble/framework/ResourceManager.h"

#include <algorithm>

#include "core/helpers/Delayer.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "services/audio/Ksound.h"
#include "services/font_loading/Kfont.h"
#include "services/loading/Kfiletype.h"
#include "services/loading/Qloader.h"
#include "services/loading/Qloadmgr.h"

namespace quimble {
namespace resourceManager_cpp {

// Waits for the resources of one bulkLoad() call. Each that finishes triggers check(), which
// counts afresh rather than keeping a tally, so those that were done beforehand are included.
class BulkLoad : public SubscriberBase {
 public:
  BulkLoad(Autocleaner* owner, Resources resources, const ResourceManager::Handlers& handlers)
      : SubscriberBase(owner), m_resources(std::move(resources)), m_handlers(handlers) {
    for (const Ref<Resource>& resource : m_resources) resource->done.add({this, &BulkLoad::check});
    // Needed if nothing is left to wait for: with no resources, or only finished ones, no `done`
    // would come.
    after(this, 1, {this, &BulkLoad::check});
  }

 private:
  void check() {
    if (fDisposed()) return;
    auto cdone = std::ranges::count_if(m_resources, [](const Ref<Resource>& resource) { return resource->fDone; });
    // With 2 of 4 done this reports 0.5. An empty list doesn't get here, which avoids a division
    // by zero.
    if (cdone) m_handlers.progress(double(cdone) / double(m_resources.size()));
    if (cdone < std::ssize(m_resources)) return;
    // Comes before the handlers, so that a check that they set off can't report completion again.
    dispose();
    for (const Ref<Resource>& resource : m_resources) {
      if (resource->fFailed) m_handlers.failure(resource.get());
    }
    m_handlers.completion(m_resources);
  }

  const Resources m_resources;
  const ResourceManager::Handlers m_handlers;
};

void registerFonts(const platform::Json& names) {
  for (const platform::Json& name : names.elements()) {
    if (name.text() == "CurseCasual") Kfont::CurseCasual.ensureRegistered(nullptr);
    if (name.text() == "AllerBold") Kfont::AllerBold.ensureRegistered(nullptr);
  }
}

}  // namespace resourceManager_cpp

PathResolver PathResolver::current;

std::string PathResolver::getPath(std::string_view path) const {
  std::string address = m_base;
  for (char ch : path) {
    // Only slashes from the path are dropped: the base "a/" and the path "/b//c" give "a/b/c",
    // while a "//" within the base stays.
    if (ch != '/' || !address.ends_with('/')) address += ch;
  }
  return address;
}

Resource::~Resource() = default;

void Resource::load() {
  if (filename.ends_with(".mp3")) {
    sound = make<Ksound>(filename);
    // The delay leaves the caller time to subscribe to `done`.
    after(this, 1, {this, &Resource::finish, true});
    return;
  }
  LoadOptions options;
  // onFile() tells the types apart by the same ending, so the two tests have to agree.
  if (!filename.ends_with(".xml")) options.kfiletype = Kfiletype::JSON;
  m_loading = Qloadmgr::addFile(filename, {this, &Resource::onFile}, options);
}

void Resource::onDispose() {
  cancelAndClear(m_loading);
  if (sound) sound->dispose();
  SubscriberBase::onDispose();
}

void Resource::onFile(const Asset& asset) {
  m_loading = nullptr;
  if (!asset) return finish(false);
  if (filename.ends_with(".xml")) {
    XMLData = static_cast<const platform::Xml&>(asset);
    return finish(true);
  }
  package = static_cast<const platform::Json&>(asset);
  resourceManager_cpp::registerFonts(package["fonts"]);
  ExportedAssetsVault::instance->add(package, {this, &Resource::finish});
}

void Resource::finish(bool fSuccess) {
  if (fDisposed()) return;
  // Set before the event, since BulkLoad::check() counts by these flags.
  fDone = true;
  fFailed = !fSuccess;
  done.fire();
}

ExportedAssetsVault::ExportedAssetsVault(Autocleaner* owner, Txman* txman) : FObject(owner), m_txman(txman) {}

ExportedAssetsVault::~ExportedAssetsVault() = default;

void ExportedAssetsVault::add(const platform::Json& package, const Added& functionAdded) {
  std::vector<std::string> manifests;
  for (const platform::Json& url : package["manifests"].elements()) manifests.push_back(url.text());
  if (manifests.empty()) return functionAdded(true);
  ManifestTexture::loadBatch(this, manifests, {this, &ExportedAssetsVault::onManifests, package, functionAdded});
}

void ExportedAssetsVault::onManifests(const platform::Json& package, const Added& functionAdded) {
  for (const platform::Json& txname : package["textures"].elements()) {
    // One unknown texture fails the whole package; those created before it aren't undone here.
    if (!ManifestTexture::fTxnameInLoadedManifest(txname.text())) return functionAdded(false);
    m_txman->create(txname.text());
  }
  m_txman->waitForAssetsToLoad({this, [](ExportedAssetsVault*, const Added& added) { added(true); }, functionAdded});
}

void ResourceManager::bulkLoad(const std::vector<std::string>& addresses, const Handlers& handlers) {
  Resources resources;
  for (const std::string& address : addresses) {
    // A resource from an earlier call is used again, even one that failed, until unload() removes
    // it.
    Ref<Resource>& resource = m_resources[address];
    if (!resource) {
      (resource = make<Resource>(this, address))->load();
      if (resource->sound) m_soundsToCome.push_back(resource->sound);
    }
    resources.push_back(resource);
  }
  make<resourceManager_cpp::BulkLoad>(this, std::move(resources), handlers);
}

void ResourceManager::loadSounds() {
  constexpr int kAtOnce = 4;
  // Each call starts a chain in which a finished sound fetches the next: of 6 sounds, 4 start at
  // once and 2 follow.
  for (int i = 0; i < kAtOnce; ++i) loadNextSound();
}

void ResourceManager::loadNextSound() {
  if (fDisposed() || m_soundsToCome.empty()) return;
  Ref<Ksound> sound = m_soundsToCome.front();
  m_soundsToCome.pop_front();
  sound->load(this, {this, [](ResourceManager* manager, Ksound*) { manager->loadNextSound(); }});
}

Resource* ResourceManager::getResource(const std::string& address) const {
  auto found = m_resources.find(address);
  return found != m_resources.end() && found->second->fDone && !found->second->fFailed ? found->second.get() : nullptr;
}

void ResourceManager::unload(const std::string& address) {
  // Taken out of the map first, so a later bulkLoad() loads the file afresh. An unknown address is
  // ignored.
  if (auto node = m_resources.extract(address)) node.mapped()->dispose();
}

void RigboneManager::init(Autocleaner* owner) {
  if (!instance) instance = make<RigboneManager>(owner).get();
}

void RigboneManager::addArmature(const std::string& file, const std::string& name, const Callback<void()>& completion) {
  m_files[name] = file;
  // No failure handler is needed: BulkLoad completes either way, and skeletonOf() gives an empty
  // name after a failure.
  ResourceManager::defaultManager->bulkLoad(
      {file}, {.completion = {this, [](RigboneManager*, const Callback<void()>& call) { call(); }, completion}});
}

std::string RigboneManager::skeletonOf(const std::string& name) const {
  auto found = m_files.find(name);
  Resource* resource = found == m_files.end() ? nullptr : ResourceManager::defaultManager->getResource(found->second);
  return resource ? resource->package["skeleton"].text() : std::string();
}

Ref<SpriteArmature> GlazeArmatureFactory::buildArmature(SpriteXAbstract* view, const std::string& name) {
  std::string txname = RigboneManager::instance->skeletonOf(name);
  return txname.empty() ? nullptr : view->mkSpriteArmature(txname, "host", "idle");
}

}  // namespace quimble
