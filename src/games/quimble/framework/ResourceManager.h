#pragma once

#include <deque>

#include "games/quimble/framework/FObject.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"

namespace display {
class SpriteArmature;
class SpriteXAbstract;
class Txman;
}  // namespace display
namespace services {
class Asset;
class Ksound;
}  // namespace services

namespace quimble {

class PathResolver {
 public:
  static PathResolver current;

  void init(std::string base) { m_base = std::move(base); }
  // The full path of a file. A doubled "/" counts as one.
  std::string getPath(std::string_view path) const;

 private:
  std::string m_base;
};

// One of the game's files. The ending of its name says whether it is a sound, an XML document, or else a package
// (docs/formats.md).
class Resource : public SubscriberBase {
 public:
  Resource(Autocleaner* owner, std::string filename) : SubscriberBase(owner), filename(std::move(filename)) {}
  ~Resource() override;

  // Loads the file. `done` is fired once, and never during this call. For a sound it is fired before the file has
  // arrived.
  void load();
  Event<> done;
  bool fDone = false, fFailed = false;

  const std::string filename;
  platform::Xml XMLData;
  platform::Json package;
  Ref<Ksound> sound;

 private:
  void onDispose() override;
  void onFile(const Asset& asset);
  void finish(bool fSuccess);

  Ref<Cancellable> m_loading;
};
using Resources = std::vector<Ref<Resource>>;

// Registers what the loaded packages contain: the names of their manifests, and the pictures that have to be there from
// the start.
class ExportedAssetsVault : public FObject {
 public:
  inline static Weak<ExportedAssetsVault> instance;

  ExportedAssetsVault(Autocleaner* owner, Txman* txman);
  ~ExportedAssetsVault() override;

  using Added = Callback<void(bool fSuccess)>;
  void add(const platform::Json& package, const Added& functionAdded);

 private:
  void onManifests(const platform::Json& package, const Added& functionAdded);

  const Ref<Txman> m_txman;
};

class ResourceManager : public FObject {
 public:
  inline static Weak<ResourceManager> defaultManager;

  using FObject::FObject;

  struct Handlers {
    // Called once, with a resource for each address, even if some have failed.
    Callback<void(const Resources&)> completion;
    Callback<void(double fraction)> progress = {};
    Callback<void(Resource*)> failure = {};
  };
  void bulkLoad(const std::vector<std::string>& addresses, const Handlers& handlers);
  // The resource of this address; none unless it has been loaded.
  Resource* getResource(const std::string& address) const;
  void unload(const std::string& address);
  // Fetches the sounds. They are many, and nobody waits for them, so this is called when the game is already visible. A
  // sound that is played before is fetched at once.
  void loadSounds();

 private:
  void loadNextSound();

  std::map<std::string, Ref<Resource>> m_resources;
  std::deque<Ref<Ksound>> m_soundsToCome;
};

// The skeletons of the game's hosts.
class RigboneManager : public FObject {
 public:
  inline static Weak<RigboneManager> instance;
  static void init(Autocleaner* owner);

  using FObject::FObject;

  // Loads an armature, and calls back once, even if the file can't be loaded.
  void addArmature(const std::string& file, const std::string& name, const Callback<void()>& completion);
  // The name of an armature's skeleton among the textures; empty if it hasn't been loaded.
  std::string skeletonOf(const std::string& name) const;
  void destroy() { dispose(); }

 private:
  std::map<std::string, std::string> m_files;
};

class ArmatureFactory : public FObject {
 public:
  inline static Weak<ArmatureFactory> current;

  using FObject::FObject;
  // Makes an armature; none if it hasn't been loaded.
  virtual Ref<SpriteArmature> buildArmature(SpriteXAbstract* view, const std::string& name) = 0;
};

class GlazeArmatureFactory : public ArmatureFactory {
 public:
  using ArmatureFactory::ArmatureFactory;
  Ref<SpriteArmature> buildArmature(SpriteXAbstract* view, const std::string& name) override;
};

}  // namespace quimble
