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
  // A doubled "/" in the path counts as one.
  std::string getPath(std::string_view path) const;

 private:
  std::string m_base;
};

// A file of the game. Its ending tells what it is: a sound, an XML document, or else a package (docs/formats.md).
class Resource : public SubscriberBase {
 public:
  Resource(Autocleaner* owner, std::string filename) : SubscriberBase(owner), filename(std::move(filename)) {}
  ~Resource() override;

  // `done` is fired once, never from inside this call. A sound is done before its file has come.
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

// Keeps what the loaded packages offer: their manifests' names, and the pictures that mustn't come late.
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
    // Once, with a resource for each address, also when some have failed.
    Callback<void(const Resources&)> completion;
    Callback<void(double fraction)> progress = {};
    Callback<void(Resource*)> failure = {};
  };
  void bulkLoad(const std::vector<std::string>& addresses, const Handlers& handlers);
  // None unless it is loaded.
  Resource* getResource(const std::string& address) const;
  void unload(const std::string& address);
  // There are many, and nobody waits for them: they follow when the game can be seen. One that is played earlier is
  // fetched at once.
  void loadSounds();

 private:
  void loadNextSound();

  std::map<std::string, Ref<Resource>> m_resources;
  std::deque<Ref<Ksound>> m_soundsToCome;
};

// The skeletons of the hosts.
class RigboneManager : public FObject {
 public:
  inline static Weak<RigboneManager> instance;
  static void init(Autocleaner* owner);

  using FObject::FObject;

  // Calls back once, also when the file can't be had.
  void addArmature(const std::string& file, const std::string& name, const Callback<void()>& completion);
  // Its name among the textures; empty if it isn't loaded.
  std::string skeletonOf(const std::string& name) const;
  void destroy() { dispose(); }

 private:
  std::map<std::string, std::string> m_files;
};

class ArmatureFactory : public FObject {
 public:
  inline static Weak<ArmatureFactory> current;

  using FObject::FObject;
  // None for an armature that isn't loaded.
  virtual Ref<SpriteArmature> buildArmature(SpriteXAbstract* view, const std::string& name) = 0;
};

class GlazeArmatureFactory : public ArmatureFactory {
 public:
  using ArmatureFactory::ArmatureFactory;
  Ref<SpriteArmature> buildArmature(SpriteXAbstract* view, const std::string& name) override;
};

}  // namespace quimble
