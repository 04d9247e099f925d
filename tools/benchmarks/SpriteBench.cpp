/*
 * Estimates for five peers how many moving sprites each can draw in a 60th of a second, and prints
 * the counts and the ratio of the first peer to the best of the others. compare() takes one scene
 * at a time and lets the peers take turns: begin() makes textures, World moves the sprites,
 * frame() draws them, and end() frees what the scene needed. All peers live on one thread with a
 * GL context each, so each must let go of its context before the next one works. The number of
 * sprites changes between frames, and every peer adapts its own objects to the World it is given.
 */
#include <SDL.h>

#include <SFML/Graphics.hpp>
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <memory>

#include "Allocations.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/Shapes.h"
#include "platform/text/TextLayout.h"

// Measures how many tinted, half transparent sprites can be drawn at 60 frames per second. Compares the display list
// with SFML and SDL's renderer, which take turns in windows of the same size. All filter linearly and show every frame.
//
// The display list is used as the client uses it: there is an object for every sprite, which is moved in every frame.
// The others only get the final positions, even where the display list has nested containers.

namespace spriteBench_cpp {

constexpr int kWidth = 1280, kHeight = 720, kSprite = 64, kCells = 8;
// kGroup is the side of the square, in pixels, in which sprites move within a container.
constexpr double kAlpha = 0.75, kGroup = 200;
constexpr int kTextSize = 16;
constexpr const char* kFontFile = "/usr/share/fonts/truetype/croscore/Arimo-Regular.ttf";

struct Scene {
  const char* name;
  int ctexture;        // 1: a texture with 64 pictures; more: textures with one picture each; 0: labels are shown
  int size = kSprite;  // in pixels
  int cchild = 0;      // how many sprites move within each container, which moves itself; 0 without containers
};

// A position that moves at constant speed and turns round at the edges. It may lie outside by less
// than one step: from x = 0.5 with dx = -1.5 it goes to -1, dx becomes 1.5, and the next step
// brings it back to 0.5.
struct Place {
  double x, y, dx, dy;
  void step(double width, double height) {
    x += dx;
    y += dy;
    if (x < 0 || x > width) dx = -dx;
    if (y < 0 || y > height) dy = -dy;
  }
};

struct Sprite {
  Place place;
  // Chooses one of 64 pictures. For labels it is the number in the text, which World::step()
  // counts up.
  int picture;
  uint32_t rgb;
  std::string text() const { return base::text("Player ", picture); }
};

// The positions and movements of the sprites, which are the same for all libraries.
class World {
 public:
  // Keeps a reference, so the scene must outlive the world.
  explicit World(const Scene& scene) : scene(scene) {}

  // Adds or removes sprites at the end only, so those that stay keep their index, and the peers
  // can match their objects to sprites by index. Groups are added but not removed: 3,000 sprites
  // with 50 in each container need 60 groups.
  void resize(int csprite) {
    while (int(rgsprite.size()) < csprite) {
      // Setting the top bit of each channel keeps every colour at 128 or more, so no sprite is too
      // dark to see.
      rgsprite.push_back({place(width(), height()), int(next(kCells * kCells)), uint32_t(next(0xFFFFFF)) | 0x808080});
    }
    rgsprite.resize(std::size_t(csprite));
    // Without containers cchild is 0 and the product would never reach csprite; the second
    // condition ends the loop then.
    while (int(rggroup.size()) * scene.cchild < csprite && scene.cchild)
      rggroup.push_back(place(groupWidth(), groupHeight()));
  }
  void step() {
    for (Place& group : rggroup) group.step(groupWidth(), groupHeight());
    for (Sprite& sprite : rgsprite) sprite.place.step(width(), height());
    if (scene.ctexture > 0) return;
    ++m_cframe;
    // Adds 1 where fTicks() is true. The peers ask fTicks() after this step, with the same frame
    // number, and so renew just the labels whose number has changed. In frame 3 these are labels
    // 7, 17, 27 and so on.
    for (std::size_t i = 0; i < rgsprite.size(); ++i) rgsprite[i].picture += fTicks(i);
  }
  // Whether a label shows another text in this frame: every tenth one does.
  bool fTicks(std::size_t isprite) const { return (isprite + m_cframe) % 10 == 0; }
  // The container that holds this one: every tenth holds the next nine.
  static std::size_t outer(std::size_t igroup) { return igroup / 10 * 10; }
  // Adds up the offsets that nested containers would give, for libraries without them. With 50
  // sprites in a container, sprite 625 is in group 12, which lies in group 10, so both groups
  // count. Sprite 520 is in group 10 itself, which is its own outer group, and the factor of 0
  // keeps it from being added twice.
  base::Point at(std::size_t isprite) const {
    const Place& place = rgsprite[isprite].place;
    if (!scene.cchild) return {place.x, place.y};
    std::size_t igroup = isprite / std::size_t(scene.cchild);
    const Place &group = rggroup[igroup], &around = rggroup[outer(igroup)];
    double factor = igroup == outer(igroup) ? 0 : 1;
    return {place.x + group.x + around.x * factor, place.y + group.y + around.y * factor};
  }

  const Scene& scene;
  std::vector<Place> rggroup;
  std::vector<Sprite> rgsprite;

 private:
  // The size of the area in which sprites move, so that they stay in view.
  double width() const { return scene.cchild ? kGroup : kWidth - scene.size; }
  double height() const { return scene.cchild ? kGroup : kHeight - scene.size; }
  // Two nested groups add their offsets, so each gets half of the room that is left. With sprites
  // of 16 pixels this is (1280 - 200 - 16) / 2 = 532, and 532 + 532 + 200 + 16 is the full width
  // again.
  double groupWidth() const { return (kWidth - kGroup - scene.size) / 2; }
  double groupHeight() const { return (kHeight - kGroup - scene.size) / 2; }
  // Returns a pseudorandom number from 0 up to, but not including, the limit. The state wraps at
  // 32 bits, and its upper 24 bits are scaled. Every World starts from the same seed, so runs can
  // be compared.
  double next(double limit) {
    m_random = m_random * 1664525 + 1013904223;
    return (m_random >> 8) * limit / (1 << 24);
  }
  // The speeds lie between -2 and 2 pixels a frame. Braces evaluate their elements from left to
  // right, so the order of the random numbers is fixed.
  Place place(double width, double height) { return {next(width), next(height), next(4) - 2, next(4) - 2}; }

  uint32_t m_random = 12345;
  std::size_t m_cframe = 0;
};

// Makes a texture with soft discs, rings and checks in many colours.
platform::Picture makePicture(int ccell, int first) {
  platform::Picture picture(ccell * kSprite, ccell * kSprite);
  uint32_t* pixel = picture.pixelsForWriting();
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) {
      // The number of the picture that this pixel belongs to. In the texture with 8 by 8 pictures,
      // x = 130 and y = 70 give 0 + 1 * 8 + 2 = 10; a texture with one picture has just the number
      // passed as first.
      int cell = first + y / kSprite * ccell + x / kSprite;
      double radius = std::hypot(x % kSprite - 31.5, y % kSprite - 31.5);
      // The disc is opaque up to a radius of 30 and gone at 31. The ring is opaque from 19 to 29
      // and gone at 18 and 30. The checks are squares of 8 pixels. Clamping the values turns the
      // slopes into soft edges one pixel wide.
      double shapes[] = {31 - radius, 6 - std::fabs(radius - 24), (x / 8 + y / 8) % 2 ? 1 : 0.3};
      double alpha = std::clamp(shapes[cell % 3], 0., 1.);
      // Gives 80 to 255 before the multiplication, as the remainder is at most 175. Multiplying by
      // alpha here makes the pixels premultiplied, which straightBytes() has to undo.
      auto channel = [&](int factor) { return uint32_t((80 + cell * factor % 176) * alpha); };
      *pixel++ = uint32_t(alpha * 255) << 24 | channel(37) << 16 | channel(71) << 8 | channel(113);
    }
  }
  return picture;
}

// The pixels for the other libraries, which expect RGBA without premultiplied alpha.
std::vector<uint8_t> straightBytes(const platform::Picture& picture) {
  std::vector<uint8_t> bytes;
  for (int i = 0; i < picture.width() * picture.height(); ++i) {
    // An alpha of at least 1 avoids a division by zero in transparent pixels. Rounding can push a
    // quotient past 255, hence the limit below. A channel of 100 with alpha 127 becomes 100 * 255
    // / 127 = 200.
    uint32_t argb = picture.pixels()[i], alpha = std::max(argb >> 24, 1u);
    for (int shift : {16, 8, 0}) bytes.push_back(uint8_t(std::min((argb >> shift & 0xFF) * 255 / alpha, 255u)));
    bytes.push_back(uint8_t(argb >> 24));
  }
  return bytes;
}

std::vector<platform::Picture> makePictures(const Scene& scene) {
  std::vector<platform::Picture> pictures;
  // One texture gets all 64 pictures, several get one each, numbered from 0. The scene with labels
  // gets none.
  for (int i = 0; i < scene.ctexture; ++i) pictures.push_back(makePicture(scene.ctexture == 1 ? kCells : 1, i));
  return pictures;
}

// A library to be measured. compare() calls begin(), then frame() with worlds of changing size,
// then end(), and repeats this for each round and scene, so end() must leave nothing that depends
// on the last scene.
class Peer {
 public:
  explicit Peer(const char* name) : name(name) {}
  virtual ~Peer() = default;
  virtual void begin(const Scene& scene) = 0;
  virtual void frame(World& world) = 0;
  virtual void end() = 0;

  const char* name;
  std::vector<double> rgcount;  // how many sprites fit into a frame, from all measurements
};

class Glaze : public Peer {
 public:
  Glaze() : Peer("display list") {
    if (!m_engine->makeContext()) throw std::runtime_error("No GL");
    // Without this, a frame could wait for the display's refresh, and its time would say little
    // about the drawing. It applies to the current context, so it has to follow makeContext().
    SDL_GL_SetSwapInterval(0);
    m_engine->start();
  }

  void begin(const Scene& scene) override {
    m_window->makeCurrent();
    for (const platform::Picture& picture : makePictures(scene)) {
      m_rgtexture.push_back(glaze::GpuTexture::fromPicture(picture));
    }
    if (scene.ctexture != 1) return;
    // The whole texture stays at index 0 and its 64 parts follow, which makes 65 entries. fill()
    // relies on this order.
    for (int i = 0; i < kCells * kCells; ++i) {
      base::Rect region{double(i % kCells * kSprite), double(i / kCells * kSprite), kSprite, kSprite};
      m_rgtexture.push_back(base::make<glaze::SubTexture>(m_rgtexture[0], region));
    }
  }

  void frame(World& world) override {
    // Makes the objects match the world first, since the loops below use the same index for both.
    fill(world);
    // There can be fewer containers than groups, because groups stay when the world shrinks, so
    // the loop goes by the containers. Sprites keep their positions relative to them, and the
    // display list adds these up.
    for (std::size_t i = 0; i < m_rgcontainer.size(); ++i) {
      m_rgcontainer[i]->setPosition(world.rggroup[i].x, world.rggroup[i].y);
    }
    for (std::size_t i = 0; i < m_rgimage.size(); ++i) {
      const Place& place = world.rgsprite[i].place;
      m_rgimage[i]->setPosition(place.x, place.y);
    }
    for (std::size_t i = 0; i < m_rglabel.size(); ++i) {
      const Sprite& sprite = world.rgsprite[i];
      m_rglabel[i]->setPosition(sprite.place.x, sprite.place.y);
      if (world.fTicks(i)) m_rglabel[i]->setSt(sprite.text());
    }
    m_engine->advance();
    m_engine->render();
  }

  void end() override {
    m_engine->stage().removeChildren(true);
    m_rgimage.clear();
    m_rglabel.clear();
    m_rgcontainer.clear();
    for (auto& texture : m_rgtexture) texture->dispose();
    m_rgtexture.clear();
    // Lets go of the context, so that the next library does not issue its GL calls into this one.
    SDL_GL_MakeCurrent(nullptr, nullptr);
  }

 private:
  void fillLabels(const World& world) {
    while (m_rglabel.size() > world.rgsprite.size()) {
      m_rglabel.back()->removeFromParent(true);
      m_rglabel.pop_back();
    }
    while (m_rglabel.size() < world.rgsprite.size()) {
      const Sprite& sprite = world.rgsprite[m_rglabel.size()];
      auto style = display::StyleText::build().size(kTextSize).color(sprite.rgb).finish();
      m_rglabel.push_back(base::make<display::LabelString>(nullptr, sprite.text(), style));
      m_engine->stage().addChild(m_rglabel.back());
    }
  }

  void fill(const World& world) {
    if (world.scene.ctexture == 0) return fillLabels(world);
    while (m_rgimage.size() > world.rgsprite.size()) {
      m_rgimage.back()->removeFromParent(true);
      m_rgimage.pop_back();
    }
    while (m_rgimage.size() < world.rgsprite.size()) {
      const Sprite& sprite = world.rgsprite[m_rgimage.size()];
      glaze::Container* parent = &m_engine->stage();
      if (world.scene.cchild) {
        std::size_t igroup = m_rgimage.size() / std::size_t(world.scene.cchild);
        // Images are added in order, so a new group comes right after the last container. Its
        // outer container exists by then: group 10 is made before groups 11 to 19. After the world
        // has shrunk, new images go into the containers that are still there.
        if (igroup == m_rgcontainer.size()) {
          m_rgcontainer.push_back(base::make<glaze::Container>());
          std::size_t outer = World::outer(igroup);
          (outer == igroup ? parent : m_rgcontainer[outer].get())->addChild(m_rgcontainer.back());
        }
        parent = m_rgcontainer[igroup];
      }
      // More than 64 entries mean the one large texture with its parts, so picture 12 is entry 13.
      // With five textures, picture 12 is entry 12 % 5 = 2, as in Cell.
      std::size_t itexture = m_rgtexture.size() > kCells * kCells ? 1 + std::size_t(sprite.picture)
                                                                  : std::size_t(sprite.picture) % m_rgtexture.size();
      m_rgimage.push_back(base::make<glaze::Image>(m_rgtexture[itexture]));
      m_rgimage.back()->setColor(sprite.rgb);
      m_rgimage.back()->setAlpha(kAlpha);
      m_rgimage.back()->setScale(world.scene.size / double(kSprite));
      parent->addChild(m_rgimage.back());
    }
  }

  base::Ref<platform::Window> m_window =
      base::make<platform::Window>(platform::WindowSettings{.title = "glaze", .width = kWidth, .height = kHeight});
  base::Ref<glaze::Engine> m_engine = base::make<glaze::Engine>(m_window, kWidth, kHeight);
  std::vector<base::Ref<glaze::Texture>> m_rgtexture;
  std::vector<base::Ref<glaze::Image>> m_rgimage;
  std::vector<base::Ref<display::LabelString>> m_rglabel;
  std::vector<base::Ref<glaze::Container>> m_rgcontainer;
};

// Where a sprite's picture lies in the textures, for libraries that need to be told.
struct Cell {
  std::size_t itexture;
  int x, y;
  // With one texture, picture 12 lies at x = 4 * 64 = 256 and y = 1 * 64 = 64. With five it is all
  // of texture 2. The scene must have textures, as the remainder by 0 is undefined; the label
  // scene returns before a Cell is made.
  Cell(const Scene& scene, int picture)
      : itexture(scene.ctexture == 1 ? 0 : std::size_t(picture % scene.ctexture)),
        x(scene.ctexture == 1 ? picture % kCells * kSprite : 0),
        y(scene.ctexture == 1 ? picture / kCells * kSprite : 0) {}
};

// SFML, with an sf::Sprite for each sprite, or with one vertex array for all that share a texture.
class Sfml : public Peer {
 public:
  explicit Sfml(bool fArray) : Peer(fArray ? "SFML VertexArray" : "SFML Sprite"), m_fArray(fArray) {
    m_window.setVerticalSyncEnabled(false);
    m_font.loadFromFile(kFontFile);
    // Gives up the context until begin() takes it back, so the other peers can be set up in
    // between.
    m_window.setActive(false);
  }

  void begin(const Scene& scene) override {
    m_window.setActive(true);
    for (const platform::Picture& picture : makePictures(scene)) {
      sf::Image image;
      image.create(unsigned(picture.width()), unsigned(picture.height()), straightBytes(picture).data());
      m_rgtexture.push_back(std::make_unique<sf::Texture>());
      m_rgtexture.back()->loadFromImage(image);
      m_rgtexture.back()->setSmooth(true);
    }
  }

  void frame(World& world) override {
    m_window.clear();
    if (world.scene.ctexture == 0) return frameLabels(world);
    float size = float(world.scene.size);
    std::size_t itexture = 0;
    sf::Sprite drawn;
    for (std::size_t i = 0; i < world.rgsprite.size(); ++i) {
      const Sprite& sprite = world.rgsprite[i];
      Cell cell(world.scene, sprite.picture);
      sf::Color color(sf::Uint8(sprite.rgb >> 16), sf::Uint8(sprite.rgb >> 8), sf::Uint8(sprite.rgb),
                      sf::Uint8(kAlpha * 255));
      base::Point at = world.at(i);
      if (!m_fArray) {
        drawn.setTexture(*m_rgtexture[cell.itexture]);
        drawn.setTextureRect({cell.x, cell.y, kSprite, kSprite});
        drawn.setPosition(float(at.x), float(at.y));
        drawn.setScale(size / kSprite, size / kSprite);
        drawn.setColor(color);
        m_window.draw(drawn);
        continue;
      }
      // Vertices are collected for as long as the texture stays the same. Sorting by texture would
      // save draws, but would change the order in which half transparent sprites cover each other.
      if (cell.itexture != itexture) flush(itexture);
      itexture = cell.itexture;
      float x = float(at.x), y = float(at.y), u = float(cell.x), v = float(cell.y);
      sf::Vertex corners[] = {{{x, y}, color, {u, v}},
                              {{x + size, y}, color, {u + kSprite, v}},
                              {{x, y + size}, color, {u, v + kSprite}},
                              {{x + size, y + size}, color, {u + kSprite, v + kSprite}}};
      // Two triangles that share the edge from the upper right to the lower left corner.
      for (int corner : {0, 1, 2, 2, 1, 3}) m_rgvertex.push_back(corners[corner]);
    }
    // Draws the last batch, which no change of texture has flushed.
    flush(itexture);
    m_window.display();
  }

  void end() override {
    m_rgtexture.clear();
    m_rgtext.clear();
    m_window.setActive(false);
  }

 private:
  void frameLabels(World& world) {
    m_rgtext.resize(world.rgsprite.size());
    for (std::size_t i = 0; i < m_rgtext.size(); ++i) {
      const Sprite& sprite = world.rgsprite[i];
      sf::Text& text = m_rgtext[i];
      // A text without a font has just been added by resize(), and gets what stays the same for
      // its lifetime. sf::Color takes red, green, blue and alpha from the highest byte down, so
      // the shift makes room for an opaque alpha.
      if (!text.getFont()) {
        text.setFont(m_font);
        text.setCharacterSize(kTextSize);
        text.setFillColor(sf::Color(sprite.rgb << 8 | 0xFF));
        text.setString(sprite.text());
      }
      if (world.fTicks(i)) text.setString(sprite.text());
      text.setPosition(float(sprite.place.x), float(sprite.place.y));
      m_window.draw(text);
    }
    m_window.display();
  }

  // Does nothing without vertices, as when the very first sprite uses a texture other than 0.
  // clear() keeps the vector's memory, so later frames can fill it without allocating.
  void flush(std::size_t itexture) {
    if (!m_rgvertex.empty()) {
      m_window.draw(m_rgvertex.data(), m_rgvertex.size(), sf::Triangles, m_rgtexture[itexture].get());
    }
    m_rgvertex.clear();
  }

  bool m_fArray;
  sf::RenderWindow m_window{sf::VideoMode(kWidth, kHeight), "sfml", sf::Style::None, sf::ContextSettings(0, 0, 0)};
  std::vector<std::unique_ptr<sf::Texture>> m_rgtexture;
  std::vector<sf::Vertex> m_rgvertex;
  // The texts point to this font, so it is declared before them and destroyed after them.
  sf::Font m_font;
  std::vector<sf::Text> m_rgtext;
};

// SDL's renderer, which batches sprites with the same texture by itself.
class Sdl : public Peer {
 public:
  explicit Sdl(const char* driver) : Peer(driver) {
    // Skips the first four characters of the name: "SDL opengl" selects the driver "opengl". The
    // hints must be set before the renderer and its textures are made, since SDL reads them then.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, driver + std::strlen("SDL "));
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_RENDER_VSYNC, "0");
    // The attributes are shared by the whole process, so this drops those set for an earlier
    // window.
    SDL_GL_ResetAttributes();
    m_window = SDL_CreateWindow(driver, 0, 0, kWidth, kHeight, 0);
    m_renderer = SDL_CreateRenderer(m_window, -1, SDL_RENDERER_ACCELERATED);
    if (!m_renderer) throw std::runtime_error(SDL_GetError());
    SDL_GL_MakeCurrent(m_window, nullptr);
  }

  void begin(const Scene& scene) override {
    for (const platform::Picture& picture : makePictures(scene)) {
      // The format names the channels from the highest byte of an integer down. On a little-endian
      // machine the bytes in memory are therefore red, green, blue and alpha, as straightBytes()
      // returns them.
      SDL_Texture* texture = SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC,
                                               picture.width(), picture.height());
      SDL_UpdateTexture(texture, nullptr, straightBytes(picture).data(), picture.width() * 4);
      SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
      SDL_SetTextureAlphaMod(texture, Uint8(kAlpha * 255));
      m_rgtexture.push_back(texture);
    }
  }

  void frame(World& world) override {
    SDL_SetRenderDrawColor(m_renderer, 0, 0, 0, 255);
    SDL_RenderClear(m_renderer);
    if (world.scene.ctexture == 0) return frameLabels(world);
    float size = float(world.scene.size);
    for (std::size_t i = 0; i < world.rgsprite.size(); ++i) {
      const Sprite& sprite = world.rgsprite[i];
      Cell cell(world.scene, sprite.picture);
      SDL_Texture* texture = m_rgtexture[cell.itexture];
      base::Point at = world.at(i);
      SDL_Rect from{cell.x, cell.y, kSprite, kSprite};
      SDL_FRect to{float(at.x), float(at.y), size, size};
      // The tint belongs to the texture, not to the copy, so it has to be set anew before each
      // sprite. The alpha is the same for all and is set once in begin().
      SDL_SetTextureColorMod(texture, Uint8(sprite.rgb >> 16), Uint8(sprite.rgb >> 8), Uint8(sprite.rgb));
      SDL_RenderCopyF(m_renderer, texture, &from, &to);
    }
    SDL_RenderPresent(m_renderer);
  }

  void end() override {
    for (SDL_Texture* texture : m_rgtexture) SDL_DestroyTexture(texture);
    m_rgtexture.clear();
    SDL_GL_MakeCurrent(m_window, nullptr);
  }

 private:
  // SDL has no text of its own. Each label is a texture, as SDL_ttf makes them, but drawn by our code.
  void frameLabels(World& world) {
    // The vector holds plain pointers, so surplus textures must be destroyed before resize() could
    // drop them. When it grows instead, the new entries are null, and the loop below makes their
    // textures.
    while (m_rgtexture.size() > world.rgsprite.size()) {
      SDL_DestroyTexture(m_rgtexture.back());
      m_rgtexture.pop_back();
    }
    m_rgtexture.resize(world.rgsprite.size());
    for (std::size_t i = 0; i < m_rgtexture.size(); ++i) {
      const Sprite& sprite = world.rgsprite[i];
      // A reference to the entry, so that a new texture replaces the old one in the vector.
      SDL_Texture*& texture = m_rgtexture[i];
      if (!texture || world.fTicks(i)) {
        platform::TextLayout layout;
        layout.setText(sprite.text(), {.size = kTextSize, .color = sprite.rgb});
        platform::Picture picture(int(layout.width()) + 5, int(layout.height()) + 4);
        layout.draw(picture, 0, 0);
        if (texture) SDL_DestroyTexture(texture);
        texture = SDL_CreateTexture(m_renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, picture.width(),
                                    picture.height());
        SDL_UpdateTexture(texture, nullptr, straightBytes(picture).data(), picture.width() * 4);
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
      }
      int width = 0, height = 0;
      // The size of the label is kept nowhere else, so it is asked from the texture.
      SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
      SDL_FRect to{float(sprite.place.x), float(sprite.place.y), float(width), float(height)};
      SDL_RenderCopyF(m_renderer, texture, nullptr, &to);
    }
    SDL_RenderPresent(m_renderer);
  }

  SDL_Window* m_window;
  SDL_Renderer* m_renderer;
  std::vector<SDL_Texture*> m_rgtexture;
};

// On a busy machine, wall-clock time is useless. With LP_NUM_THREADS=0 the GL driver works on this program's main
// thread, so that its processor time can be measured instead.
const bool fProcessorTime = std::getenv("LP_NUM_THREADS");

// Only differences between two calls mean anything, as the two clocks start at different points.
double seconds() {
  timespec time;
  clock_gettime(fProcessorTime ? CLOCK_PROCESS_CPUTIME_ID : CLOCK_MONOTONIC, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// The shortest time of some frames, since other work on the machine makes frames longer.
double secondsPerFrame(Peer& peer, World& world) {
  constexpr int kFrames = 15;
  double least = INFINITY;
  for (int i = 0; i < kFrames; ++i) {
    double start = seconds();
    world.step();
    peer.frame(world);
    // Leaves out the first three frames, in which objects for new sprites are made, and takes the
    // least of the other twelve. The time includes world.step(), which is the same work for every
    // peer.
    if (i > 2) least = std::min(least, seconds() - start);
  }
  return least;
}

void compare(const Scene& scene, const std::vector<std::unique_ptr<Peer>>& rgpeer, int crounds) {
  std::printf("\n%s\n", scene.name);
  for (int round = 0; round < crounds; ++round) {
    for (auto& peer : rgpeer) {
      // The first round starts with a guess of 3,000 sprites, later ones with the peer's last
      // result, which is closer.
      double count = peer->rgcount.empty() ? 3000 : peer->rgcount.back();
      World world(scene);
      peer->begin(scene);
      // The number of sprites for the next attempt is estimated from the time of the last one.
      for (int i = 0; i < 3; ++i) {
        world.resize(int(count));
        // Assumes that time grows in proportion to the sprites. If 3,000 take a 120th of a second,
        // the factor is 2 and the next attempt has 6,000. The limits keep one odd measurement from
        // leading too far away: a factor of 10 is cut to 3.
        count *= std::clamp(1 / 60. / secondsPerFrame(*peer, world), 0.3, 3.);
      }
      // Counts one more frame without a step and with the same number of sprites, so no objects
      // for new sprites are included.
      int64_t callocationBefore = callocation();
      peer->frame(world);
      if (round == 0)
        std::printf("  %-18s allocates %d times a frame\n", peer->name, int(callocation() - callocationBefore));
      peer->end();
      peer->rgcount.push_back(count);
    }
  }
  // The best round is the one that other work on the machine has disturbed least.
  double best = 0, ours = 0;
  for (auto& peer : rgpeer) {
    // Sorting puts the best round last and the median in the middle. The first peer in the list
    // counts as ours, all others compete for best.
    std::sort(peer->rgcount.begin(), peer->rgcount.end());
    double count = peer->rgcount.back();
    (peer == rgpeer.front() ? ours : best) = std::max(peer == rgpeer.front() ? ours : best, count);
    std::printf("  %-18s %6.0f sprites a frame (median %.0f)\n", peer->name, count,
                peer->rgcount[peer->rgcount.size() / 2]);
    // The next scene would otherwise start from these counts, which say nothing about it.
    peer->rgcount.clear();
  }
  // With the first peer alone, best stays 0 and there is no ratio to print.
  if (best > 0) std::printf("  ours: %.2f times the best other\n", ours / best);
}

}  // namespace spriteBench_cpp

int main(int argc, char** argv) {
  using namespace spriteBench_cpp;
  // The first argument is the number of rounds. A second one, whatever it says, leaves only the
  // display list.
  int crounds = argc > 1 ? std::atoi(argv[1]) : 7;
  std::vector<std::unique_ptr<Peer>> rgpeer;
  rgpeer.push_back(std::make_unique<Glaze>());
  // The constructor of Glaze leaves its context current, while those of the other peers let go of
  // theirs.
  SDL_GL_MakeCurrent(nullptr, nullptr);
  rgpeer.push_back(std::make_unique<Sfml>(false));
  rgpeer.push_back(std::make_unique<Sfml>(true));
  rgpeer.push_back(std::make_unique<Sdl>("SDL opengl"));
  rgpeer.push_back(std::make_unique<Sdl>("SDL opengles2"));
  if (argc > 2) rgpeer.resize(1);
  compare({"Single sprites from one texture", 1}, rgpeer, crounds);
  compare({"Five textures, mixed", 5}, rgpeer, crounds);
  compare({"Small ones in nested, moving containers", 1, 16, 50}, rgpeer, crounds);
  compare({"Labels, every tenth with another text in each frame", 0}, rgpeer, crounds);
  // _Exit() does not flush the output, so without this the results could be lost when they go to a
  // pipe or a file.
  std::fflush(stdout);
  std::_Exit(0);  // the GL driver crashes if several libraries close it
}
