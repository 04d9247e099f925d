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

// Is told of everything that texture handles do, for a developers' tool.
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

// The texture handle of one owner: a view, a dialog, a button. All textures taken through it are released with the
// owner, unless they are released earlier. Textures are shared: many handles may hold the same picture, which is loaded
// once.
//
// Textures have their final size at once, and are transparent until they are loaded. Whoever minds can wait for that.
// One that fails to load counts as loaded.
class Txman : public virtual Object {
 public:
  explicit Txman(Autocleaner* autocleaner);

  // A picture by its name in the loaded manifests, cut from any atlas in use that holds it. For a name that isn't
  // listed, this logs an error and returns a texture in a plain colour.
  TextureSubExtended* create(const std::string& txname);
  // Any picture file, scaled to a size. This is for portraits and news, which may come late: `waitForAssetsToLoad` and
  // the like don't wait for them.
  TextureSubExtended* createFromPng(const std::string& url, double width, double height,
                                    const Kloadfail* kloadfail = nullptr);
  // The art of an item, scaled to fit the size, and centred.
  TextureSubExtended* createFromCask(const std::string& url, double width, double height, bool fSnapToPowerOfTwo);
  // Releases a texture that one of the functions above returned.
  void destroy(glaze::Texture* texture);

  // A width or height that isn't positive is the texture's own.
  Ref<ImageX> createImage(const std::string& txname, double width = -1, double height = -1);
  // An image without the texture's outermost pixels, into which a neighbour in the atlas may bleed.
  Ref<ImageX> createImageWithInsetTextureEdges(const std::string& txname, double insetLeft = 1, double insetTop = 1,
                                               double insetRight = 1, double insetBottom = 1, double width = -1,
                                               double height = -1);
  Ref<ImageX> createImageFromCask(const std::string& url, double width, double height, bool fSnapToPowerOfTwo);

  // Uses an atlas of a loaded manifest. Its pages are freed with the last use by anybody. With `fLazyLoad` a page is
  // only loaded when a picture is cut from it.
  void useAtlas(const std::string& txname, bool fLazyLoad = false);
  void releaseAtlas(const std::string& txname);

  // The bytes of a picture's file. Calls back later; the bytes are empty if the file can't be loaded. They stay until
  // they are released.
  using BytesLoaded = Callback<void(const std::string& txname, std::string_view bytes)>;
  void loadBytes(const std::string& txname, const BytesLoaded& functionComplete);
  // The bytes of a file that somebody has loaded already.
  std::string_view getBytes(const std::string& txname);
  void releaseBytes(std::string_view bytes);

  // A new figure (armature) of a skeletal animation; null if that has none of this name.
  Ref<glaze::Armature> buildArmature(const std::string& txname, const std::string& nameArmature,
                                     const std::string& nameAnimation = {});

  bool fLoadingAssets() const { return fLoading(true); }
  // These call back once everything is loaded that was taken through this handle; for `Children`, also through the
  // handles of all that the owner owns; for `Siblings`, also through the owner's other handles. Never from inside the
  // call.
  using Told = Callback<void(Txman* txman)>;
  void waitForAssetsToLoad(const Told& functionComplete) { wait(Own, functionComplete); }
  void waitForChildrenToLoad(const Told& functionComplete) { wait(Children, functionComplete); }
  void waitForChildrenAndSiblingsToLoad(const Told& functionComplete) { wait(ChildrenAndSiblings, functionComplete); }
  // No callback comes for a texture that is disposed meanwhile.
  static Ref<Cancellable> waitForTextureToLoad(Autocleaner* autocleaner, glaze::Texture* texture,
                                               const Callback<void(glaze::Texture*)>& functionCallback);

  // Slows down the pictures of a developer's own server, so that they come as they would to a player. Set by the
  // start-up.
  inline static bool fFuture = false;

  // For a developers' tool. There can be one at a time.
  static void subscribeDebugger(Ref<TxmanDebugger> debugger);
  static void unsubscribeDebugger() { s_debugger = nullptr; }
  static const std::vector<Txman*>& rgtxmanInUse() { return s_rgtxmanInUse; }
  const std::vector<Ref<TextureSubExtended>>& rgtextureCreated() const { return m_rgtextureCreated; }
  // The call stack where the handle was made; empty unless call-site tracking was on.
  const std::string& stLocationStackTrace() const { return m_stLocationStackTrace; }

 protected:
  void onDispose() override;

 private:
  enum Reach { Own, Children, ChildrenAndSiblings };
  struct Wait {
    std::vector<KeptCallback<void(Txman*)>> rgfunction;
    Ref<Delayer> delayer;  // until the next check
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
  int32_t m_cLoading = 0;  // byte arrays that are being loaded
  Ref<glaze::SkeletonFactory> m_factory;
  Wait m_rgwait[3];
  std::string m_stLocationStackTrace;

  inline static std::vector<Txman*> s_rgtxmanInUse;
  inline static Ref<TxmanDebugger> s_debugger;
};

}  // namespace display
