/*
 * Runs the same three benchmarks over three kinds of labels. Client, Pango and SdlTtf each offer
 * Shown, setSize, make and change, which is all that the templates rely on; setSize must come
 * first, since it prepares the style or font. Client passes a text on to a LabelString, while the
 * other two draw a picture, upload it to a new texture and show that in an Image. Scene holds the
 * window and engine and is created before the Labels, which add themselves to its stage and are
 * cleared before it ends.
 */
#include <SDL2/SDL_ttf.h>
#include <benchmark/benchmark.h>
#include <pango/pangocairo.h>

#include "Allocations.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Shapes.h"
#include "platform/picture/Picture.h"
#include "platform/text/FontFaces.h"

// Measures labels, in milliseconds, and compares them with Pango and SDL_ttf. Those make a picture of each text, which
// is uploaded into the same shared textures and shown on the same stage. All draw Lato at about 16 pixels.
//
//   makeAndDraw  1,000 new labels and the frame that shows them; 0: in letters that nobody has drawn yet, 1: again
//   stand        a frame of 1,000 labels that don't change
//   count        a frame in which 50 coin counters show another number

namespace labelBench_cpp {

using namespace display;
using glaze::GpuTexture;
using glaze::Image;

// This is 2.25, and also 2880 / 1280, the stage's width by the window's. A size of 16 pixels thus
// becomes 36 in Client.
constexpr double kPixel = 2160. / 960;  // a pixel in design units

class Client {
 public:
  void setSize(double pixels) {
    m_style = StyleText::build()
                  .ktypeface(Ktypeface::AllerRegular)
                  .size(pixels * kPixel)
                  .numformat(Knumformat::Integer)
                  .finish();
  }
  using Shown = LabelString;
  // Qualified, because the member's own name hides the free function.
  Ref<Shown> make(const std::string& st) { return base::make<LabelString>(nullptr, st, m_style); }
  void change(Shown& label, const std::string& st) { label.setSt(st); }

 private:
  Ref<StyleText> m_style;
};

// The base of the two other libraries' labels: a texture for each text.
class Pictures {
 public:
  using Shown = Image;
  Ref<Shown> make(const std::string& st) {
    Ref<GpuTexture> texture = textureOf(st);
    return base::make<Image>(texture);
  }
  void change(Shown& image, const std::string& st) {
    // Keeps the old texture until the image has its new one, so that the image never shows a
    // disposed texture.
    Ref<glaze::Texture> before = image.texture();
    Ref<GpuTexture> texture = textureOf(st);
    image.setTexture(texture);
    image.fitToTexture();
    before->dispose();
  }

 protected:
  // Protected and not virtual: nobody can delete a derived object through this base, so it needs
  // no virtual destructor.
  ~Pictures() = default;
  virtual platform::Picture draw(const std::string& st) = 0;

 private:
  Ref<GpuTexture> textureOf(const std::string& st) {
    platform::Picture picture = draw(st);
    // The last argument is the number of picture pixels in a design unit, about 0.44.
    auto texture = base::make<GpuTexture>(picture.width(), picture.height(), 1 / kPixel);
    texture->upload(picture);
    return texture;
  }
};

class Pango : public Pictures {
 public:
  Pango() : m_context(pango_font_map_create_context(pango_cairo_font_map_get_default())) {}
  ~Pango() { g_object_unref(m_context); }
  void setSize(double pixels) {
    pango_font_description_set_family(m_font, "Lato");
    // Pango counts in fractions of a pixel, 1024 to each, so 16 becomes 16384, and a step of 1/32
    // pixel is 32 units.
    pango_font_description_set_absolute_size(m_font, pixels * PANGO_SCALE);
  }

 private:
  platform::Picture draw(const std::string& st) override {
    PangoLayout* layout = pango_layout_new(m_context);
    pango_layout_set_font_description(layout, m_font);
    pango_layout_set_text(layout, st.data(), int(st.size()));
    int width, height;
    pango_layout_get_pixel_size(layout, &width, &height);
    platform::Picture picture(width, height);
    // Cairo draws straight into the picture's memory, in rows of four bytes a pixel without
    // padding. The surface must therefore be destroyed before the picture goes away.
    cairo_surface_t* surface = cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(picture.pixelsForWriting()), CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* cairo = cairo_create(surface);
    cairo_set_source_rgb(cairo, 1, 1, 1);
    pango_cairo_show_layout(cairo, layout);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    g_object_unref(layout);
    return picture;
  }

  PangoContext* m_context;
  PangoFontDescription* m_font = pango_font_description_new();
};

class SdlTtf : public Pictures {
 public:
  SdlTtf() { TTF_Init(); }
  ~SdlTtf() { TTF_CloseFont(m_font); }
  void setSize(double pixels) {
    // Opens the font once; later calls only set the size. The conversion cuts 16.03125 to 16, so
    // in makeAndDraw the letters keep their size, but setting it still empties the glyph cache.
    if (!m_font) m_font = TTF_OpenFont("/usr/share/fonts/truetype/lato/Lato-Regular.ttf", int(pixels));
    TTF_SetFontSize(m_font, int(pixels));
  }

 private:
  platform::Picture draw(const std::string& st) override {
    SDL_Surface* surface = TTF_RenderUTF8_Blended(m_font, st.c_str(), {255, 255, 255, 255});
    platform::Picture picture(surface->w, surface->h);
    uint32_t* pixels = picture.pixelsForWriting();
    for (int y = 0; y < surface->h; ++y) {
      // Rows may be padded, so each start is computed from the pitch, which counts bytes.
      auto row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(surface->pixels) + y * surface->pitch);
      // The top byte is the alpha. White multiplied by its alpha has that value in all four bytes:
      // 0x80 becomes 0x80808080.
      for (int x = 0; x < surface->w; ++x) *pixels++ = (row[x] >> 24) * 0x01010101u;
    }
    SDL_FreeSurface(surface);
    return picture;
  }

  TTF_Font* m_font = nullptr;
};

struct Scene {
  Scene() {
    platform::FontFaces::instance().addShipped("FontAllerRegular");
    init->init(window, 2880, 2160, nullptr);
    platform::frameEvent().fire();
  }
  ~Scene() { init->dispose(); }
  void frame() { init->engine()->render(); }
  int ctexture() { return init->engine()->gpu().ctexture(); }

  // Declared before init, so that it is destroyed after it.
  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 1280, .height = 960, .fOffscreen = true});
  Ref<HelperGlazeInit> init = make<HelperGlazeInit>();
};

template <class Kind>
struct Labels {
  void make(int clabel) {
    for (int i = 0; i < clabel; ++i) {
      // 7919 shares no factor with 10000, so up to 10,000 labels get different numbers: 0, 7919,
      // 5838 and so on.
      Ref<typename Kind::Shown> label = kind.make(text("Player ", i * 7919 % 10000));
      // Twenty in a row. The last of 1,000 stands at 2660, 2107, still within the stage of 2880 by
      // 2160.
      label->setPosition(i % 20 * 140, i / 20 * 43);
      SpriteGlazeRoot::instance()->addChild(label);
      rglabel.push_back(label);
    }
  }
  void clear() {
    for (auto& label : rglabel) {
      // Each Image has a texture of its own, which is disposed of here while the label still
      // refers to it.
      if constexpr (std::is_same_v<typename Kind::Shown, Image>) label->texture()->dispose();
      label->removeFromParent(true);
    }
    rglabel.clear();
  }

  Kind kind;
  std::vector<Ref<typename Kind::Shown>> rglabel;
};

template <class Kind>
void makeAndDraw(benchmark::State& state) {
  Scene scene;
  Labels<Kind> labels;
  double pixels = 16;
  labels.kind.setSize(pixels);
  labels.make(1000);
  // Draws the letters at the first size, so that the runs with argument 1 find them ready.
  for (int iframe = 0; iframe < 20; ++iframe) scene.frame();
  for (auto _ : state) {
    state.PauseTiming();
    labels.clear();
    scene.init->engine()->capture();  // waits until everything is drawn
    // At a slightly larger size no glyph is cached. SDL_ttf forgets its glyphs at any change of size.
    if (state.range(0) == 0) labels.kind.setSize(pixels += 1 / 32.);
    state.ResumeTiming();
    labels.make(1000);
    scene.frame();
  }
  labels.clear();
}

template <class Kind>
void stand(benchmark::State& state) {
  Scene scene;
  Labels<Kind> labels;
  labels.kind.setSize(16);
  labels.make(1000);
  // Takes the first drawing of the new labels out of the measurement.
  scene.frame();
  for (auto _ : state) scene.frame();
  labels.clear();
}

template <class Kind>
void count(benchmark::State& state) {
  Scene scene;
  Labels<Kind> labels;
  labels.kind.setSize(16);
  labels.make(50);
  int value = 1234567;
  auto frame = [&] {
    // The value grows with every label, so no counter keeps its number: 50 labels add 395,950 in a
    // frame.
    for (auto& label : labels.rglabel) labels.kind.change(*label, Knumformat::Integer->format(value += 7919));
    scene.frame();
  };
  // Lets the textures settle, so that moreTextures shows only growth during the measured frames.
  for (int iframe = 0; iframe < 20; ++iframe) frame();
  int ctextureBefore = scene.ctexture();
  int64_t callocationBefore = callocation();
  for (auto _ : state) frame();
  // Divided by the number of frames, unlike moreTextures, which is a total.
  state.counters["allocations"] =
      benchmark::Counter(double(callocation() - callocationBefore), benchmark::Counter::kAvgIterations);
  state.counters["moreTextures"] = scene.ctexture() - ctextureBefore;
  labels.clear();
}

// The further arguments are calls appended to each registration; the semicolon after the last one
// comes from the user of the macro.
#define EACH(function, ...)                                               \
  BENCHMARK(function<Client>)->Unit(benchmark::kMillisecond) __VA_ARGS__; \
  BENCHMARK(function<Pango>)->Unit(benchmark::kMillisecond) __VA_ARGS__;  \
  BENCHMARK(function<SdlTtf>)->Unit(benchmark::kMillisecond) __VA_ARGS__
// The fixed count also limits the growing size: 20 steps of 1/32 end at 16.625 pixels.
EACH(makeAndDraw, ->Arg(0)->Iterations(20));
EACH(makeAndDraw, ->Arg(1)->Iterations(50));
EACH(stand);
EACH(count);

}  // namespace labelBench_cpp

BENCHMARK_MAIN();
