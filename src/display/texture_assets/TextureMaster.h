#pragma once

#include <string>

#include "platform/glaze/Texture.h"
#include "platform/picture/Picture.h"

namespace services {
class Kloadfail;
class Qloader;
}  // namespace services

namespace display {

// A picture file, and how large it is shown.
struct TextureFile {
  // If empty, nothing is loaded, and the texture looks like that of a missing file.
  std::string url;
  double width = 0, height = 0;  // design units
  double scale = 1;              // pixels to a design unit
  // Whether the size comes from a manifest. If not, the picture is scaled to fit `width` and `height`.
  bool fFromManifest = false;
  // Whether the picture may come late: no screen waits for it.
  bool fComesLate = false;
  // How severe a failure is; null: a warning.
  const Kloadfail* kloadfail = nullptr;
};

// The texture that holds a file's picture, shared by all who show it. It has its final size from the start, and is
// transparent until the picture is there. Pictures are decoded and scaled on worker threads, and uploaded a few
// megabytes a frame.
//
// A file that can't be loaded leaves a plain colour, so that the fault is seen, and counts as loaded. One that may come
// late stays transparent.
class TextureMasterConcrete : public glaze::GpuTexture {
 public:
  // Starts to load at once. Throws when there is no GL context.
  explicit TextureMasterConcrete(const TextureFile& file) : TextureMasterConcrete(file, file) {}

  const std::string& url() const { return m_file.url; }
  bool fLoading() const { return m_fLoading; }
  bool fFromManifest() const { return m_file.fFromManifest; }
  bool fComesLate() const { return m_file.fComesLate; }
  // Whether loading has failed.
  bool fMissing() const { return m_fMissing; }
  // 0 until the file has come.
  int32_t cbyteMemorySize() const { return m_cbyteMemorySize; }
  // Loads the file again, unless it is being loaded.
  void loadFile();

  // The time that all uploads so far have taken, in milliseconds.
  inline static double dtickUploadTotal = 0;

 protected:
  void onDispose() override;

 private:
  friend class CacheTexture;
  friend class TextureUploads;

  struct Size {
    Size(const TextureFile& file);
    int width, height;  // pixels
    double scale;
  };
  struct Unfitted;
  TextureMasterConcrete(const TextureFile& file, const Size& size);

  // A compressed file's sides are powers of two, and the picture lies in its upper left corner.
  bool fCompressed() const { return url().ends_with(".atf"); }
  void onPicture(const platform::Picture& picture);
  void onItemArt(const std::string& bytes);
  void onFitted(platform::Picture& picture);
  void onFailed();
  void startUpload();
  // Uploads at most that much, and returns the number of bytes that went to the GPU.
  std::size_t upload(std::size_t cbyteMost);

  const TextureFile m_file;
  Ref<Qloader> m_qloader;
  platform::Picture m_picture;  // empty once it is uploaded
  int m_yUpload = 0;
  double m_dtickUpload = 0;
  int32_t m_tickLoadStarted = 0;
  int32_t m_cbyteMemorySize = 0;
  int32_t m_cshare = 0;
  bool m_fLoading = false, m_fFitting = false, m_fMissing = false;
};

// A part of a picture, in design units of the whole. An empty region stands for all of it.
struct TexturePart {
  Rect rcRegion, rcFrame;
  bool fRotated = false;
  // By how much the part is enlarged, if it was made for a lower resolution than its atlas page.
  double pctEnlarged = 1;
};

// A texture for one use of a picture: a view of the file's texture, which is freed with the last of them.
class TextureSubExtended : public glaze::SubTexture {
 public:
  TextureSubExtended(std::string_view txnameDebug, TextureMasterConcrete* master, const TexturePart& part = {});

  // The name by which the texture was requested.
  const std::string& txnameDebug() const { return m_txnameDebug; }
  TextureMasterConcrete* master() const { return m_master; }
  bool fLoading() const { return m_master->fLoading(); }
  double pixelsPerUnit() const override { return SubTexture::pixelsPerUnit() / m_pctEnlarged; }

 protected:
  void onDispose() override;

 private:
  const std::string m_txnameDebug;
  TextureMasterConcrete* const m_master;  // kept alive by the base class, as its parent
  const double m_pctEnlarged;
};

}  // namespace display
