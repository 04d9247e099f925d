#pragma once

#include <vector>

#include "core/helpers/Delayer.h"
#include "platform/glaze/BitmapFont.h"

namespace platform {
class ByteReader;
}

namespace display {

// One pixel size of a raster font.
class Bitmapfnt : public virtual Object, public Autocleaner {
 public:
  // Reads one size from the reader's position. Errors, such as a file that ends early, are left in the reader's state.
  static Ref<Bitmapfnt> parseFromBinfnt(std::string_view name, platform::ByteReader& bytes);

  const int32_t size;
  const std::string txname;
  const glaze::BitmapFont& font() const { return *m_font; }

  // The texture is loaded while at least one user references it.
  void referenceTexture();
  void dereferenceTexture();

  // Lays the text out in pixels of the font and adds its letters to the batch.
  void fillQuadBatch(glaze::QuadBatch& quadbatch, double width, double height, std::string_view st,
                     uint32_t color = 0xFFFFFF, platform::TextAlign align = platform::TextAlign::Left,
                     platform::TextValign valign = platform::TextValign::Top, double leading = 0) const;

  Autoclean& autoclean() override { return m_autoclean; }

 private:
  friend Ref<Bitmapfnt> base::make<Bitmapfnt>(int32_t&, std::string&&, double&&);
  Bitmapfnt(int32_t size, std::string txname, double heightLine);
  void onDispose() override { m_autoclean.dispose(this); }

  Autoclean m_autoclean{nullptr, this};
  Ref<glaze::BitmapFont> m_font;
  int32_t m_creference = 0;
};

// A typeface drawn beforehand in several pixel sizes, with one texture for each size, from which the letters are cut.
// `Ktypeface` loads it, once.
class Rasterfont : public virtual Object {
 public:
  explicit Rasterfont(std::string_view name);

  const std::string& name() const { return m_name; }
  bool fLoading() const { return m_fLoading; }
  bool fLoaded() const { return m_fLoaded; }  // true also after a failure
  bool fLoadFailed() const { return m_fLoaded && m_rgbitmapfnt.empty(); }
  void load(Autocleaner* autocleaner, const Callback<void(Rasterfont*)>& callback);

  // The nearest available size, or the larger one of two that are equally near; 0 if there is none.
  int32_t getSizeBestMatch(int32_t sizeRequested) const;
  Bitmapfnt* getBitmapfnt(int32_t size) const;

  // Reads the contents of a .binfnt file (docs/formats.md). A truncated file counts as failed.
  void read(std::string_view bytes);

 private:
  void onManifest();
  void onFile(const std::string& bytes);

  const std::string m_name;
  Ref<CancellableCallback<Rasterfont*>> m_callback;
  std::vector<Ref<Bitmapfnt>> m_rgbitmapfnt;  // in ascending order of size
  bool m_fLoading = false, m_fLoaded = false;
};

}  // namespace display
