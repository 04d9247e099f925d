#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/helpers/Delayer.h"

namespace glaze {
class Armature;
class SkeletonFactory;
class Texture;
}  // namespace glaze
namespace services {
class Kloadfail;
}

namespace display {

class Atlas;
class ImageX;
class TextureSubExtended;
class Txman;
struct TextureFile;
struct TexturePart;

// Hears what all texture handles do, for a developers' tool.
class TxmanDebugger : public virtual Object {
 public:
  virtual void txmanAdded(Txman*) {}
  virtual void txmanRemoved(Txman*) {}
  virtual void textureCreated(Txman*, TextureSubExtended*) {}
  virtual void textureDestroyed(Txman*, TextureSubExtended*) {}
  virtual void byteArrayCreated(Txman*, const std::string& /*txname*/, std::string_view /*bytes*/) {}
  virtual void byteArrayDestroyed(Txman*, const std::string& /*txname*/, std::string_view /*bytes*/) {}
  virtual void atlasesChanged(Txman*) {}
};

// The texture handle of one owner: a view, a dialog, a button. Whatever is taken through it is given back when it is
// asked to, or else with its owner. Textures are shared: many handles may hold the same picture, which is loaded once.
//
// Textures have their final size at once and are transparent until they are loaded. Whoever minds waits for them. One
// that can't be had doesn't keep anybody waiting.
class Txman : public virtual Object {
 public:
  explicit Txman(Autocleaner* autocleaner);

  // A picture by its name in the loaded manifests, cut from an atlas that anybody has in use, if one holds it. A name
  // that isn't listed is an error in the log and gives a texture in a plain colour.
  TextureSubExtended* create(const std::string& txname);
  // Any picture file, fitted to a size. Such pictures, of people and news, come when they come: those who wait for a
  // whole screen don't wait for them.
  TextureSubExtended* createFromPng(const std::string& url, double width, double height,
                                    const Kloadfail* kloadfail = nullptr);
  // The art of an item, as large as it fits into a size, in its middle.
  TextureSubExtended* createFromCask(const std::string& url, double width, double height, bool fSnapToPowerOfTwo);
  // Gives back one of the above.
  void destroy(glaze::Texture* texture);

  // Lengths that aren't positive are the texture's own.
  Ref<ImageX> createImage(const std::string& txname, double width = -1, double height = -1);
  // Without the texture's edges, where a neighbour may shine through.
  Ref<ImageX> createImageWithInsetTextureEdges(const std::string& txname, double insetLeft = 1, double insetTop = 1,
                                               double insetRight = 1, double insetBottom = 1, double width = -1,
                                               double height = -1);
  Ref<ImageX> createImageFromCask(const std::string& url, double width, double height, bool fSnapToPowerOfTwo);

  // An atlas of a loaded manifest. Uses are counted; the pages go with the last one anywhere. With `fLazyLoad` a page
  // is only loaded when a picture is cut from it.
  void useAtlas(const std::string& txname, bool fLazyLoad = false);
  void releaseAtlas(const std::string& txname);

  // The file of a picture as it is. Calls back later, without bytes when it can't be had. The bytes are there until
  // they are released.
  using BytesLoaded = Callback<void(const std::string& txname, std::string_view bytes)>;
  void loadBytes(const std::string& txname, const BytesLoaded& functionComplete);
  // The same for a file that somebody has loaded.
  std::string_view getBytes(const std::string& txname);
  void releaseBytes(std::string_view bytes);

  // A new figure of an animation's skeleton; none for an unknown armature.
  Ref<glaze::Armature> buildArmature(const std::string& txname, const std::string& nameArmature,
                                     const std::string& nameAnimation = {});

  bool fLoadingAssets() const { return fLoading(true); }
  // Call back once everything is loaded that this handle took; that, and what the handles of everything below the owner
  // took; that, and what the owner's other handles took. Never from inside the call.
  using Told = Callback<void(Txman* txman)>;
  void waitForAssetsToLoad(const Told& functionComplete) { wait(Own, functionComplete); }
  void waitForChildrenToLoad(const Told& functionComplete) { wait(Children, functionComplete); }
  void waitForChildrenAndSiblingsToLoad(const Told& functionComplete) { wait(ChildrenAndSiblings, functionComplete); }
  // A texture that is disposed meanwhile is never told of.
  static Ref<Cancellable> waitForTextureToLoad(Autocleaner* autocleaner, glaze::Texture* texture,
                                               const Callback<void(glaze::Texture*)>& functionCallback);

  // Set by the start-up: pictures of a developer's own server come as slowly as they would to a player.
  inline static bool fFuture = false;

  // For developers' tools; one at a time.
  static void subscribeDebugger(Ref<TxmanDebugger> debugger);
  static void unsubscribeDebugger() { s_debugger = nullptr; }
  static const std::vector<Txman*>& rgtxmanInUse() { return s_rgtxmanInUse; }
  const std::vector<Ref<TextureSubExtended>>& rgtextureCreated() const { return m_rgtextureCreated; }
  // Where it was made; empty unless call-site tracking was on.
  const std::string& stLocationStackTrace() const { return m_stLocationStackTrace; }

 protected:
  void onDispose() override;

 private:
  enum Reach { Own, Children, ChildrenAndSiblings };
  struct Wait {
    std::vector<KeptCallback<void(Txman*)>> rgfunction;
    Ref<Delayer> delayer;  // the next check
  };
  struct Bytes {
    std::string txname;
    std::string_view bytes;
  };
  struct AtlasUse {
    Atlas* atlas;
    bool fLazyLoad;
  };

  TextureSubExtended* record(std::string_view txnameDebug, const TextureFile& file, const TexturePart& part);
  void destroyAt(std::size_t itexture);
  void releaseAtlasAt(std::size_t iatlas);
  void onBytes(const std::string& txname, const KeptCallback<void(const std::string&, std::string_view)>& complete,
               std::string_view bytes);
  bool fLoading(bool fLateOnes) const;
  void wait(Reach reach, const Told& functionComplete);
  void check(const Reach& reach);
  bool fTreeLoading(const Autoclean& autoclean, bool fSiblings) const;

  OwnedBy m_owner;
  std::vector<Ref<TextureSubExtended>> m_rgtextureCreated;
  std::vector<AtlasUse> m_rgatlas;
  std::vector<Bytes> m_rgbytes;
  int32_t m_cLoading = 0;  // of bytes
  Ref<glaze::SkeletonFactory> m_factory;
  Wait m_rgwait[3];
  std::string m_stLocationStackTrace;

  inline static std::vector<Txman*> s_rgtxmanInUse;
  inline static Ref<TxmanDebugger> s_debugger;
};

}  // namespace display
