/*
 * Hands out textures, images, atlas uses and raw file bytes for one owner, and notes them in the
 * handle's lists so that disposal can give them back. Textures of whatever origin pass through
 * `record`, which gets a view from the cache that all handles share. Raw bytes come from a second
 * cache, at once or through `onBytes`. The debugger is static, so common to all handles, and is
 * told after a list has changed.
 */
#include "display/texture_assets/Txman.h"

#include <algorithm>
#include <bit>

#include "core/debugging/Debugging.h"
#include "core/debugging/HelperStackTrace.h"
#include "core/debugging/Output.h"
#include "display/SpriteX.h"
#include "display/texture_assets/Atlas.h"
#include "display/texture_assets/CacheByteArray.h"
#include "display/texture_assets/CacheTexture.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "platform/formats/Json.h"
#include "platform/glaze/skeleton/SkeletonFactory.h"

namespace display {

namespace txman_cpp {

// Each side is set by itself, so proportions may change: an 80 by 60 texture with only a `width`
// of 200 becomes 200 by 60.
Ref<ImageX> imageOf(glaze::Texture* texture, double width, double height) {
  Ref<ImageX> image = make<ImageX>(texture);
  if (width > 0) image->setWidth(width);
  if (height > 0) image->setHeight(height);
  return image;
}

}  // namespace txman_cpp

Txman::Txman(Autocleaner* autocleaner) : m_owner(autocleaner, this) {
  if (Debugging::fEnableCallstackLocationTracking()) m_stLocationStackTrace = HelperStackTrace::getStacktTrace();
  s_rgtxmanInUse.push_back(this);
  if (s_debugger) s_debugger->txmanAdded(this);
}

// The loops rely on each helper to remove one entry. `destroyAt` is called rather than `destroy`,
// which refuses to work for a disposed handle.
void Txman::onDispose() {
  std::erase(s_rgtxmanInUse, this);
  if (s_debugger) s_debugger->txmanRemoved(this);
  m_owner.leave();
  while (!m_rgtextureCreated.empty()) destroyAt(m_rgtextureCreated.size() - 1);
  while (!m_rgatlas.empty()) releaseAtlasAt(0);
  while (!m_rgbytes.empty()) releaseBytes(m_rgbytes.back().bytes);
  if (m_factory) m_factory->dispose();
  // Cancelling the next check and dropping the callbacks keeps a pending wait from calling back
  // for a handle that is gone.
  for (Wait& wait : m_rgwait) {
    if (wait.delayer) wait.delayer->cancel();
    wait.rgfunction.clear();
  }
}

void Txman::subscribeDebugger(Ref<TxmanDebugger> debugger) {
  Assert::check(!s_debugger,
                "Two things can not subscribe to the change listeners at once.  Something probably did not unsubscribe "
                "properly.");
  s_debugger = std::move(debugger);
}

// The result is a plain pointer, kept valid by the reference in the list until `destroy` or the
// handle's disposal.
TextureSubExtended* Txman::record(std::string_view txnameDebug, const TextureFile& file, const TexturePart& part) {
  Ref<TextureSubExtended> texture = CacheTexture::instance().createTexture(txnameDebug, file, part);
  m_rgtextureCreated.push_back(texture);
  if (s_debugger) s_debugger->textureCreated(this, texture);
  return m_rgtextureCreated.back();
}

TextureSubExtended* Txman::create(const std::string& txname) {
  ManifestTexture::Found found = ManifestTexture::getManifest(txname);
  if (!found) {
    constexpr double kSize = ManifestTexture::kSizeMissing;
    return record(txname, {.width = kSize, .height = kSize}, {});
  }
  const ManifestTexture::Entry& entry = found.entry;
  // The atlases in use by any handle are searched, and the first that holds the picture wins. An
  // atlas that comes into use later doesn't change a texture that exists.
  if (!entry.fDoNotLoadFromAtlas) {
    for (const Atlas* atlas : Atlas::rgatlasInUse()) {
      const Subsection* subsection = atlas->getSubsection(found.txname);
      if (!subsection) continue;
      // A page at 0.5 pixels to a unit and a source made at 0.25 give 2, so 32 pixels are shown
      // 128 units wide instead of 64. A finer source would give less than 1, which is raised to 1.
      return record(txname, atlas->file(subsection->itexture),
                    {.rcRegion = subsection->rcRegion,
                     .rcFrame = subsection->rcFrame,
                     .fRotated = subsection->fRotated,
                     .pctEnlarged = std::max(atlas->pctTextureScale() / entry.pctSourceScale, 1.)});
    }
  }
  // The smaller scale wins: with 0.5 for the manifest and 0.25 for the source, the picture is held
  // at 0.25 pixels to a unit.
  return record(txname,
                {.url = found.url(),
                 .width = entry.width,
                 .height = entry.height,
                 .scale = std::min(found.manifest->pctTextureScale(), entry.pctSourceScale),
                 .fFromManifest = true},
                {});
}

TextureSubExtended* Txman::createFromPng(const std::string& url, double width, double height,
                                         const Kloadfail* kloadfail) {
  return record(url, {.url = url, .width = width, .height = height, .fComesLate = true, .kloadfail = kloadfail}, {});
}

TextureSubExtended* Txman::createFromCask(const std::string& url, double width, double height, bool fSnapToPowerOfTwo) {
  double scale = ManifestTexture::pctTextureScaleForRigboneOnlyDoNotUse();
  // With a scale of 0.5, a width of 80 is 40 pixels, rounded up to 64, which is 128 units; a
  // height of 80 grows to 128 as well. The height must be changed first, while `width` has its old
  // value. Fractions of a pixel are cut off before rounding, and widths above 8192 pixels shrink
  // to 8192.
  if (fSnapToPowerOfTwo && width > 0) {
    double widthSnapped = std::bit_ceil(uint32_t(std::min(width * scale, 8192.))) / scale;
    height *= widthSnapped / width;
    width = widthSnapped;
  }
  return record(url, {.url = url, .width = width, .height = height, .scale = scale}, {});
}

void Txman::destroy(glaze::Texture* texture) {
  Assert::check(!fDisposed(),
                "Either the wrong Txman is being asked to dispose of this texture or this Txman has already been "
                "disposed of.");
  if (fDisposed()) return;
  for (std::size_t i = m_rgtextureCreated.size(); i-- > 0;) {
    if (m_rgtextureCreated[i].get() == texture) return destroyAt(i);
  }
  Assert::check(false,
                "Cannot find texture that we are trying to destroy.  Are you passing in a SubTexture of the one that "
                "you are trying to destroy?");
}

void Txman::destroyAt(std::size_t itexture) {
  // Moving the reference out keeps the texture alive after its entry is erased, so that it can be
  // disposed and the debugger can still read its name.
  Ref<TextureSubExtended> texture = std::move(m_rgtextureCreated[itexture]);
  m_rgtextureCreated.erase(m_rgtextureCreated.begin() + std::ptrdiff_t(itexture));
  texture->dispose();
  if (s_debugger) s_debugger->textureDestroyed(this, texture);
}

Ref<ImageX> Txman::createImage(const std::string& txname, double width, double height) {
  return txman_cpp::imageOf(create(txname), width, height);
}

Ref<ImageX> Txman::createImageWithInsetTextureEdges(const std::string& txname, double insetLeft, double insetTop,
                                                    double insetRight, double insetBottom, double width,
                                                    double height) {
  glaze::Texture* texture = create(txname);
  // Where a unit is less than half a pixel, a larger inset is needed to keep the neighbour out.
  double insetLeast = 0.5 / texture->pixelsPerUnit();
  // An inset of zero or less stays as it is, so that side isn't trimmed. At 0.25 pixels to a unit
  // the least inset is 2 units, and the default of 1 becomes 2.
  for (double* inset : {&insetLeft, &insetTop, &insetRight, &insetBottom}) {
    if (*inset > 0) *inset = std::max(*inset, insetLeast);
  }
  // This second view isn't recorded, only the texture it is cut from. `destroy` therefore knows
  // the parent, not the image's own texture.
  Ref<glaze::SubTexture> inside = make<glaze::SubTexture>(
      texture,
      Rect{insetLeft, insetTop, texture->width() - insetLeft - insetRight, texture->height() - insetTop - insetBottom});
  return txman_cpp::imageOf(inside, width, height);
}

Ref<ImageX> Txman::createImageFromCask(const std::string& url, double width, double height, bool fSnapToPowerOfTwo) {
  // The texture already has its final, perhaps snapped size; setting the requested one here would
  // undo the snapping.
  return txman_cpp::imageOf(createFromCask(url, width, height, fSnapToPowerOfTwo), -1, -1);
}

void Txman::useAtlas(const std::string& txname, bool fLazyLoad) {
  Atlas* atlas = Atlas::getByName(txname);
  Assert::check(atlas, "Cannot use atlas that is not part of an already loaded manifest: ", txname);
  if (!atlas || fDisposed()) return;
  atlas->use(fLazyLoad);
  // There is one entry for each call, so an atlas used twice through this handle must be released
  // twice.
  m_rgatlas.push_back({atlas, fLazyLoad});
  if (s_debugger) s_debugger->atlasesChanged(this);
}

void Txman::releaseAtlas(const std::string& txname) {
  Assert::check(!m_rgatlas.empty(), "Cannot release an atlas when there have not been any useAtlas calls: ", txname);
  if (m_rgatlas.empty()) return;
  for (std::size_t i = 0; i < m_rgatlas.size(); ++i) {
    if (m_rgatlas[i].atlas->txname() == txname) return releaseAtlasAt(i);
  }
  Assert::check(false, "Cannot find a use of atlas: ", txname);
}

void Txman::releaseAtlasAt(std::size_t iatlas) {
  Atlas* atlas = m_rgatlas[iatlas].atlas;
  m_rgatlas.erase(m_rgatlas.begin() + std::ptrdiff_t(iatlas));
  atlas->release();
  if (s_debugger) s_debugger->atlasesChanged(this);
}

void Txman::loadBytes(const std::string& txname, const BytesLoaded& functionComplete) {
  ManifestTexture::Found found = ManifestTexture::getManifest(txname);
  KeptCallback<void(const std::string&, std::string_view)> complete = functionComplete;
  // Counted before the ways part, since both end in `onBytes`, which counts down. For an unlisted
  // name the callback waits for the next frame, so it doesn't run inside this call.
  ++m_cLoading;
  if (!found) {
    Delayer::nextFrame({this, &Txman::onBytes, txname, complete, std::string()});
    return;
  }
  CacheByteArray::instance().loadBytes(found.urlPng(), {this, &Txman::onBytes, txname, complete});
}

void Txman::onBytes(const std::string& txname, const KeptCallback<void(const std::string&, std::string_view)>& complete,
                    std::string_view bytes) {
  --m_cLoading;
  // This handle won't release anything any more, so bytes that come too late go straight back to
  // the cache.
  if (fDisposed()) {
    if (!bytes.empty()) CacheByteArray::instance().releaseBytes(bytes);
    return Output::error(this, "Load bytes finished after we have been disposed.");
  }
  if (!bytes.empty()) m_rgbytes.push_back({txname, bytes});
  complete.callback()(txname, bytes);
  if (s_debugger) s_debugger->byteArrayCreated(this, txname, bytes);
}

std::string_view Txman::getBytes(const std::string& txname) {
  ManifestTexture::Found found = ManifestTexture::getManifest(txname);
  std::string_view bytes = found ? CacheByteArray::instance().getBytes(found.urlPng()) : std::string_view();
  if (bytes.empty()) return {};
  // Each successful call adds an entry and needs its own `releaseBytes`, even if the handle
  // already holds the same bytes.
  m_rgbytes.push_back({txname, bytes});
  if (s_debugger) s_debugger->byteArrayCreated(this, txname, bytes);
  return bytes;
}

void Txman::releaseBytes(std::string_view bytes) {
  // Bytes are found by their address, not their content, so a copy isn't recognised. Of several
  // entries for the same bytes, one goes.
  auto found = std::find_if(m_rgbytes.begin(), m_rgbytes.end(),
                            [&](const Bytes& held) { return held.bytes.data() == bytes.data(); });
  Assert::check(found != m_rgbytes.end(),
                "Cannot release bytes that we do not have in our storage state.  Either we didn't create these or they "
                "have already been released");
  if (found == m_rgbytes.end()) return;
  std::string txname = std::move(found->txname);
  m_rgbytes.erase(found);
  // The debugger is told before the cache gets the bytes back, since that may free them.
  if (s_debugger) s_debugger->byteArrayDestroyed(this, txname, bytes);
  CacheByteArray::instance().releaseBytes(bytes);
}

Ref<glaze::Armature> Txman::buildArmature(const std::string& txname, const std::string& nameArmature,
                                          const std::string& nameAnimation) {
  if (!m_factory) m_factory = make<glaze::SkeletonFactory>();
  // Skeleton and texture are added once for a name, and later figures share them. Without a
  // skeleton the function returns before `create`, so no texture is taken in vain.
  if (!m_factory->skeleton(txname)) {
    ManifestTexture::Found found = ManifestTexture::getManifest(txname);
    Ref<glaze::SkeletonData> skeleton = found ? found.manifest->getRigboneData(found.txname) : nullptr;
    if (!skeleton) return nullptr;
    m_factory->addSkeleton(skeleton, txname);
    m_factory->addAtlas(create(txname), found.manifest->getRigboneTextureAtlas(found.txname), txname);
  }
  return m_factory->build(nameArmature, nameAnimation, txname);
}

// This and the next two go through the sprite's own handle, so the textures last as long as that,
// unless they are destroyed earlier.
glaze::Texture* SpriteXAbstract::mkTexture(const std::string& txname) {
  return txman()->create(txname);
}

Ref<ImageX> SpriteXAbstract::mkImage(const std::string& txname, double width, double height) {
  return txman()->createImage(txname, width, height);
}

Ref<ImageX> SpriteXAbstract::mkImageWithInsetTextureEdges(const std::string& txname, double insetLeft, double insetTop,
                                                          double insetRight, double insetBottom, double width,
                                                          double height) {
  return txman()->createImageWithInsetTextureEdges(txname, insetLeft, insetTop, insetRight, insetBottom, width, height);
}

}  // namespace display
