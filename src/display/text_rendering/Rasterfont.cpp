/*
 * Loads fonts whose letters are pictures, and finds the size nearest to a requested one.
 * Rasterfont::load() fetches the texture manifest, then the font's .binfnt file; read() turns that
 * into one Bitmapfnt per size, and the callback follows. Textures are not loaded along with it: a
 * Bitmapfnt creates its own when the first user references it and drops it with the last.
 */
#include "display/text_rendering/Rasterfont.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "core/debugging/Output.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/TextureMaster.h"
#include "display/texture_assets/Txman.h"
#include "platform/formats/ByteReader.h"
#include "services/loading/Qloadmgr.h"

namespace display {

Bitmapfnt::Bitmapfnt(int32_t size, std::string txname, double heightLine)
    : size(size), txname(txname), m_font(make<glaze::BitmapFont>(std::move(txname), size, heightLine)) {}

// Numbers have 16 bits in large sizes, and 8 in small ones.
Ref<Bitmapfnt> Bitmapfnt::parseFromBinfnt(std::string_view name, platform::ByteReader& bytes) {
  bool fWide = bytes.int8() == 1;
  auto number = [&] { return int32_t(fWide ? bytes.int16() : bytes.int8()); };
  int32_t size = number(), heightLine = number();
  number();  // skips the baseline, which nothing needs
  int32_t cletter = number();
  // For "spades" in size 50 the texture is "fonts/spades/spades50".
  Ref<Bitmapfnt> bitmapfnt = make<Bitmapfnt>(size, text("fonts/", name, "/", name, size), double(heightLine));
  for (int32_t iletter = 0; iletter < cletter && !bytes.fFailed(); ++iletter) {
    // The cast keeps character codes from 0x8000 up from turning negative.
    char32_t character = uint16_t(bytes.int16());
    double dx = number(), dy = number(), dxAdvance = number();
    // The position in the texture has 16 bits in small sizes too.
    double x = bytes.int16(), y = bytes.int16(), width = number(), height = number();
    bitmapfnt->m_font->setLetter(character, {{x, y, width, height}, dx, dy, dxAdvance});
  }
  return bitmapfnt;
}

void Bitmapfnt::referenceTexture() {
  if (m_creference++ == 0) m_font->setTexture(make<Txman>(this)->create(txname));
}

void Bitmapfnt::dereferenceTexture() {
  Assert::check(m_creference > 0, "Reference count mismatch");
  if (m_creference == 0 || --m_creference > 0) return;
  // The font lets go of the texture before the Txman that made it is disposed.
  m_font->setTexture(nullptr);
  m_autoclean.disposeChildren();
}

void Bitmapfnt::fillQuadBatch(glaze::QuadBatch& quadbatch, double width, double height, std::string_view st,
                              uint32_t color, platform::TextAlign align, platform::TextValign valign,
                              double leading) const {
  m_font->fill(
      quadbatch, st,
      {.width = width, .height = height, .color = color, .align = align, .valign = valign, .leading = leading});
}

Rasterfont::Rasterfont(std::string_view name) : m_name(lowerCase(name)) {}

void Rasterfont::load(Autocleaner* autocleaner, const Callback<void(Rasterfont*)>& callback) {
  Assert::check(!m_fLoaded, "Load should not be called after we have already loaded.");
  Assert::check(!m_fLoading, "Load should not be called while we are already loading.");
  Assert::check(!fLoadFailed(), "We have already failed to load and should not be called again.");
  m_fLoading = true;
  // The callback alone is tied to `autocleaner`; the requests for the manifest and the file are
  // not.
  m_callback = make<CancellableCallback<Rasterfont*>>(autocleaner, callback);
  ManifestTexture::load(nullptr, "fonts/manifest", {this, &Rasterfont::onManifest}, {.stResolution = "2160"});
}

void Rasterfont::onManifest() {
  Qloadmgr::addFile(text(ManifestTexture::urlShared(), "fonts/", m_name, "/", m_name, ".binfnt"),
                    {this, &Rasterfont::onFile});
}

// `bytes` is empty if the file couldn't be loaded.
void Rasterfont::onFile(const std::string& bytes) {
  read(bytes);
  std::exchange(m_callback, nullptr)->doCallback(this);
}

void Rasterfont::read(std::string_view bytes) {
  platform::ByteReader reader(bytes);
  int16_t csize = reader.int16();
  for (int16_t isize = 0; isize < csize && !reader.fFailed(); ++isize) {
    m_rgbitmapfnt.push_back(Bitmapfnt::parseFromBinfnt(m_name, reader));
  }
  auto fBroken = [](const Ref<Bitmapfnt>& bitmapfnt) { return bitmapfnt->size <= 0; };
  // A font is taken whole or not at all: one size that is cut short or not positive drops the
  // others too. Empty bytes end here as well, and m_fLoaded is set all the same.
  if (reader.fFailed() || std::any_of(m_rgbitmapfnt.begin(), m_rgbitmapfnt.end(), fBroken)) m_rgbitmapfnt.clear();
  std::stable_sort(m_rgbitmapfnt.begin(), m_rgbitmapfnt.end(),
                   [](const Ref<Bitmapfnt>& a, const Ref<Bitmapfnt>& b) { return a->size < b->size; });
  m_fLoaded = true;
  m_fLoading = false;
}

int32_t Rasterfont::getSizeBestMatch(int32_t sizeRequested) const {
  Bitmapfnt* bitmapfnt = getBitmapfnt(sizeRequested);
  return bitmapfnt ? bitmapfnt->size : 0;
}

Bitmapfnt* Rasterfont::getBitmapfnt(int32_t size) const {
  Bitmapfnt* best = nullptr;
  for (const Ref<Bitmapfnt>& bitmapfnt : m_rgbitmapfnt) {
    // 64 bits keep the difference from overflowing.
    auto distance = [&](const Bitmapfnt* other) { return std::abs(int64_t(other->size) - size); };
    // Stopping here relies on the order by size from read(): once the distance grows, it doesn't
    // shrink again. At equal distances the larger size wins: of 50 and 100, a request for 75 gets
    // 100, and one for 60 gets 50.
    if (best && distance(bitmapfnt) > distance(best)) break;
    best = bitmapfnt;
  }
  return best;
}

}  // namespace display
