/*
 * Loads picture files into GPU textures and hands out parts of them. A master requests its file,
 * has a worker thread scale or decode it where needed, and then queues itself in `TextureUploads`,
 * which spends a fixed number of bytes in each frame. `m_picture` holds the pixels from fitting
 * until the last row is uploaded, and its being empty is the sign that nothing is left to do. The
 * same loading path runs again when the texture has to be restored.
 */
#include "display/texture_assets/TextureMaster.h"

#include <algorithm>
#include <deque>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "display/texture_assets/CacheTexture.h"
#include "display/texture_assets/Txman.h"
#include "platform/background/Calculation.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Gpu.h"
#include "platform/movie/Movie.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/PictureFile.h"

namespace display {

using platform::Picture;

// Limits how much is uploaded in one frame, so that a screen that opens doesn't stop the animations of the others.
class TextureUploads {
 public:
  // Uploads at once if this frame's share isn't used up; otherwise the master waits its turn in
  // the queue.
  static void add(TextureMasterConcrete* master) {
    s_rgwaiting.push_back(master);
    upload();
  }

 private:
  // 4,194,304 bytes, which is exactly one picture of 1024 x 1024 pixels at four bytes each. One of
  // 2048 x 2048 needs four such shares.
  static constexpr std::size_t kcbyteFrame = 4 << 20;

  static void upload() {
    while (!s_rgwaiting.empty() && s_cbyteLeft > 0) {
      // The reference keeps the master alive through the upload. One that was disposed of while
      // waiting has an empty picture, uploads nothing and is simply taken off the queue.
      Ref<TextureMasterConcrete> master = s_rgwaiting.front();
      // A picture that fits into one frame's share isn't split: a texture filled in parts must be cleared first.
      std::size_t cbyte = std::size_t(master->m_picture.width()) * std::size_t(master->m_picture.height()) * 4;
      if (master->m_yUpload == 0 && cbyte > s_cbyteLeft && cbyte <= kcbyteFrame) break;
      // The share is unsigned, so the amount taken off is capped: an upload that reports more than
      // was left would otherwise wrap it round to a huge number.
      s_cbyteLeft -= std::min(master->upload(s_cbyteLeft), s_cbyteLeft);
      // Without a GL context, or if the picture is too large for one frame, the rest waits.
      if (!master->m_picture.fEmpty()) break;
      s_rgwaiting.pop_front();
    }
    // Scheduled even if the queue is empty by now, since the share that was spent must be renewed
    // for the next frame. A timer that is still pending is kept, so there is one at a time.
    if (!s_delayer || s_delayer->fDisposed()) s_delayer = Delayer::nextFrame(&TextureUploads::nextFrame);
  }
  // Clears the timer before uploading, so that `upload` can schedule the next one. With an empty
  // queue no timer is set, and the chain ends until the next `add`.
  static void nextFrame() {
    s_cbyteLeft = kcbyteFrame;
    s_delayer = nullptr;
    if (!s_rgwaiting.empty()) upload();
  }

  inline static std::deque<Ref<TextureMasterConcrete>> s_rgwaiting;
  inline static std::size_t s_cbyteLeft = kcbyteFrame;
  inline static Ref<Delayer> s_delayer;
};

// A worker thread scales this picture to the texture's size.
struct TextureMasterConcrete::Unfitted {
  std::string bytesItemArt;
  Picture picture;
  int width, height;

  // Runs off the main thread and so works only on what the struct carries. Without item art bytes
  // the picture is stretched to the size; with them, a zip is drawn as a movie and anything else
  // is decoded as a picture.
  static Picture fit(Unfitted& unfitted) {
    int width = unfitted.width, height = unfitted.height;
    if (unfitted.bytesItemArt.empty()) return unfitted.picture.scaled(width, height);
    if (platform::fZip(unfitted.bytesItemArt)) {
      try {
        return platform::Movie::read(unfitted.bytesItemArt).drawFitted(width, height);
      } catch (const Error&) {
        return {};  // an empty picture is reported by the caller
      }
    }
    std::string stError;
    Picture art = platform::decodePicture(unfitted.bytesItemArt, stError);
    // Must come before the scale, which divides by the art's width and height.
    if (art.fEmpty()) return art;
    // The whole picture is scaled to fit, and centred.
    double scale = std::min(double(width) / art.width(), double(height) / art.height());
    platform::Canvas canvas(width, height);
    canvas.draw(art, {scale, 0, 0, scale, (width - art.width() * scale) / 2, (height - art.height() * scale) / 2});
    return canvas.finish();
  }
};

// A picture too large for the GPU is held at a lower resolution.
TextureMasterConcrete::Size::Size(const TextureFile& file) : scale(file.scale > 0 ? file.scale : 1) {
  constexpr int kSideMost = 8192;
  const glaze::Gpu* gpu = glaze::Gpu::current();
  int sideMost = gpu && gpu->fValid() ? std::min(gpu->largestTexture(), kSideMost) : kSideMost;
  // The longer side decides, and both sides shrink alike. With a limit of 8192, a file of 10000 x
  // 5000 at scale 1 gets the scale 0.8192 and about 8192 x 4096 pixels. The clamp keeps a tiny or
  // unknown size at one pixel at least.
  double side = std::max(file.width, file.height) * scale;
  if (side > sideMost) scale *= sideMost / side;
  width = std::clamp(HelperNumber::toInteger(file.width * scale), 1, sideMost);
  height = std::clamp(HelperNumber::toInteger(file.height * scale), 1, sideMost);
}

TextureMasterConcrete::TextureMasterConcrete(const TextureFile& file, const Size& size)
    : GpuTexture(size.width, size.height, size.scale), m_file(file) {
  // The size in design units is taken from the file's description where it is known, so rounding
  // to whole pixels or a reduced scale doesn't change the layout.
  if (file.width > 0) m_width = file.width;
  if (file.height > 0) m_height = file.height;
  m_frame = {0, 0, m_width, m_height};
  loadFile();
}

void TextureMasterConcrete::onDispose() {
  cancelAndClear(m_qloader);
  // Work on the other thread isn't cancelled here; `onFitted` discards its result. Emptying the
  // picture makes the upload queue drop this master.
  m_picture = Picture();
  GpuTexture::onDispose();
}

void TextureMasterConcrete::loadFile() {
  if (url().empty()) return onFailed();
  onRestore({this, &TextureMasterConcrete::loadFile});
  m_fLoading = true;
  m_fMissing = false;
  // A restored texture has lost its rows, so an upload that was under way starts again from the
  // top.
  m_yUpload = 0;
  // If the file is still on its way, being fitted or waiting for upload, that work goes on and
  // fills the texture; a second request would only double it.
  if (m_qloader || m_fFitting || !m_picture.fEmpty()) return;
  m_tickLoadStarted = platform::tick();
  bool fItemArt = Kfiletype::fromUrl(url()) == Kfiletype::CASK;
  Qloadmgr::Complete complete{this, &TextureMasterConcrete::onPicture};
  if (fItemArt) complete = {this, &TextureMasterConcrete::onItemArt};
  m_qloader =
      CacheTexture::instance().m_qloadmgr->pushFile(url(), complete,
                                                    {.kloadfail = m_file.kloadfail,
                                                     .kfiletype = fItemArt ? Kfiletype::CASK : Kfiletype::Image,
                                                     .functionError = {this, &TextureMasterConcrete::onFailed}});
}

void TextureMasterConcrete::onPicture(const Picture& picture) {
  if (picture.fEmpty()) return;  // `onFailed` follows
  m_qloader = nullptr;
  // For a native size of 50 x 30, a picture of 51 x 30 is taken as it is, while 49 x 30 or 52 x 30
  // is scaled. Compressed pictures are passed on whatever their size.
  int widthMore = picture.width() - nativeWidth(), heightMore = picture.height() - nativeHeight();
  // The picture must have the manifest's size. Where that isn't whole at this resolution, it may be rounded either way.
  bool fFits = widthMore >= 0 && widthMore <= 1 && heightMore >= 0 && heightMore <= 1;
  if (fFits || fCompressed()) {
    Picture own = picture;
    return onFitted(own);
  }
  if (m_file.fFromManifest) {
    Output::warn(this, "Picture has ", picture.width(), " x ", picture.height(), " pixels instead of ", nativeWidth(),
                 " x ", nativeHeight(), ": ", url());
  }
  m_fFitting = true;
  platform::calculate(&Unfitted::fit, {{}, picture, nativeWidth(), nativeHeight()},
                      {this, &TextureMasterConcrete::onFitted});
}

// Item art goes to the worker thread whatever its size, because it is still undecoded bytes here.
void TextureMasterConcrete::onItemArt(const std::string& bytes) {
  if (bytes.empty()) return;
  m_qloader = nullptr;
  m_fFitting = true;
  platform::calculate(&Unfitted::fit, {bytes, {}, nativeWidth(), nativeHeight()},
                      {this, &TextureMasterConcrete::onFitted});
}

void TextureMasterConcrete::onFitted(Picture& picture) {
  m_fFitting = false;
  // The texture may have been disposed of while the worker was busy.
  if (fDisposed()) return;
  if (picture.fEmpty()) {
    Output::warn(this, "Cannot make a picture of: ", url());
    return onFailed();
  }
  // Opaque pictures are counted at three bytes a pixel: 512 x 512 gives 786,432 bytes, or
  // 1,048,576 with transparency.
  m_cbyteMemorySize = nativeWidth() * nativeHeight() * (picture.fOpaque() ? 3 : 4);
  m_picture = picture;
  // On a developer's own server, logs what the picture will cost a player to load.
  if (Txman::fFuture && url().find("localhost") != std::string::npos) {
    // The upload is held back until this many ticks have passed since loading began. For 1024 x
    // 1024 pixels that is 150 + 314 = 464, so if 100 have passed, it waits 364 more.
    int32_t dtickLeast = 150 + nativeWidth() * nativeHeight() / 3333;
    int32_t dtickPassed = platform::tick() - m_tickLoadStarted;
    if (dtickPassed < dtickLeast) {
      Delayer::call(dtickLeast - dtickPassed, {this, &TextureMasterConcrete::startUpload});
      return;
    }
  }
  startUpload();
}

void TextureMasterConcrete::startUpload() {
  // A delayed call can arrive after the texture was disposed of.
  if (!fDisposed()) TextureUploads::add(this);
}

// Returns the bytes uploaded, counted as whole rows of four bytes a pixel. Zero without a valid
// GPU leaves the picture in place, so the queue tries again in the next frame.
std::size_t TextureMasterConcrete::upload(std::size_t cbyteMost) {
  const glaze::Gpu* gpu = glaze::Gpu::current();
  if (m_picture.fEmpty() || !gpu || !gpu->fValid()) return 0;
  int yBefore = m_yUpload;
  double secondStart = platform::clock().seconds();
  bool fDone = uploadPart(m_picture, m_yUpload, cbyteMost);
  m_dtickUpload += (platform::clock().seconds() - secondStart) * 1000;
  std::size_t cbyte = std::size_t(m_yUpload - yBefore) * std::size_t(nativeWidth()) * 4;
  if (fDone) {
    dtickUploadTotal += m_dtickUpload;
    Output::trace(this, fCompressed() ? "Upload atf: " : "Upload png: ", url(), " time: ", int32_t(m_dtickUpload),
                  " total: ", int32_t(dtickUploadTotal));
    m_dtickUpload = 0;
    // Tells `TextureUploads` that this master is finished, and lets `loadFile` request the file
    // anew after a restore.
    m_picture = Picture();
    m_fLoading = false;
  }
  return cbyte;
}

void TextureMasterConcrete::onFailed() {
  m_qloader = nullptr;
  m_fLoading = false;
  m_fMissing = true;
  if (fComesLate()) return;
  // Each missing file has a colour of its own.
  clear(uint32_t(std::hash<std::string>()(url())) & 0xFFFFFF, 1);
  // From now on a restore only paints the texture again and doesn't request the file.
  onRestore([](GpuTexture* texture) { texture->clear(0xFF00FF, 1); });
}

TextureSubExtended::TextureSubExtended(std::string_view txnameDebug, TextureMasterConcrete* master,
                                       const TexturePart& part)
    : SubTexture(master, part.rcRegion.fEmpty() ? Rect{0, 0, master->width(), master->height()} : part.rcRegion,
                 part.rcFrame, part.fRotated),
      m_txnameDebug(txnameDebug),
      m_master(master),
      m_pctEnlarged(part.pctEnlarged) {
  // Only the displayed size and the frame grow; the region in the master stays. A part of 50 x 40
  // enlarged by 2 is shown as 100 x 80.
  m_width *= m_pctEnlarged;
  m_height *= m_pctEnlarged;
  m_frame = {m_frame.x * m_pctEnlarged, m_frame.y * m_pctEnlarged, m_frame.width * m_pctEnlarged,
             m_frame.height * m_pctEnlarged};
  // Paired with `textureGone` in `onDispose`, so the cache is told of both the beginning and the
  // end of this use of the master.
  CacheTexture::instance().textureMade(m_master);
}

void TextureSubExtended::onDispose() {
  SubTexture::onDispose();
  CacheTexture::instance().textureGone(m_master);
}

}  // namespace display
