#include "tools/walker/Screen.h"

#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "core/debugging/Output.h"
#include "display/buttons/Button.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/LabelBase.h"
#include "display/texture_assets/TextureMaster.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/GlyphText.h"
#include "platform/glaze/TextureButton.h"
#include "standin/DataFiles.h"
#include "tools/walker/Translation.h"

namespace walker {

using glaze::DisplayObject;

namespace screen_cpp {

constexpr double kAlphaSeen = 0.1, kAlphaOpaque = 0.95;

glaze::Texture* textureOf(DisplayObject* dob) {
  if (auto* image = dynamic_cast<glaze::Image*>(dob)) return image->texture();
  auto* slice = dynamic_cast<display::SpriteSlice*>(dob);
  if (!slice) return nullptr;
  if (auto* three = dynamic_cast<display::TexturesSlice3*>(slice->texturesSlice())) return three->textureMiddle;
  auto* nine = dynamic_cast<display::TexturesSlice9*>(slice->texturesSlice());
  return nine ? nine->rgtexture[4].get() : nullptr;
}

std::string nameOf(glaze::Texture* texture) {
  while (auto* part = dynamic_cast<glaze::SubTexture*>(texture)) {
    if (auto* named = dynamic_cast<display::TextureSubExtended*>(part)) {
      // Files that aren't in a manifest are named by their addresses. The server is removed from these, since its port
      // differs from run to run.
      std::string_view name = named->txnameDebug();
      if (name.starts_with("http")) name.remove_prefix(name.find('/', 8) + 1);
      return std::string(name.substr(0, name.find('?')));
    }
    texture = part->parent();
  }
  return {};
}

bool fOpaque(DisplayObject* dob, const Matrix& matrix) {
  if (matrix.b != 0 || matrix.c != 0 || dob->blendMode()) return false;
  auto* image = dynamic_cast<glaze::Image*>(dob);
  if (!image) return dynamic_cast<glaze::Quad*>(dob);
  return image->texture() && image->texture()->page() && image->texture()->page()->fOpaque();
}

bool fWithin(const DisplayObject* dob, const DisplayObject* ancestor) {
  while (dob && dob != ancestor) dob = dob->parent();
  return dob;
}

// The innermost button that contains the object, and whether it is enabled.
std::pair<DisplayObject*, bool> buttonAround(DisplayObject* dob) {
  for (; dob; dob = dob->parent()) {
    if (auto* button = dynamic_cast<display::Button*>(dob)) return {dob, button->fEnabled()};
    if (auto* button = dynamic_cast<glaze::TextureButton*>(dob)) return {dob, button->fEnabled()};
  }
  return {nullptr, true};
}

double areaOf(const DisplayObject* dob) {
  Rect rc = dob->boundsThrough(dob->worldMatrix());
  return rc.width * rc.height;
}

// Whether two objects belong to one control, such as a picture, its caption and the area that takes their touches: the
// smallest container of both is not much larger than each of them.
bool fOneControl(const DisplayObject* a, const DisplayObject* b) {
  if (fWithin(a, b) || fWithin(b, a)) return true;
  const DisplayObject* both = a;
  while (both && !fWithin(b, both)) both = both->parent();
  if (!both) return false;
  double area = areaOf(both), areaStage = a->stage()->stageWidth() * a->stage()->stageHeight();
  return area < 0.3 * areaStage && area < 6 * std::max(areaOf(a), areaOf(b));
}

}  // namespace screen_cpp

std::string plainText(const std::string& stShown) {
  std::vector<platform::TextRun> rgrun;
  std::string result;
  for (char character : stShown.find('<') == stShown.npos ? stShown : platform::readHtml(stShown, {}, 1, rgrun)) {
    if (!std::isspace(uint8_t(character))) {
      result += character;
    } else if (!result.empty() && result.back() != ' ') {
      result += ' ';
    }
  }
  if (result.ends_with(' ')) result.pop_back();
  return result;
}

std::string Thing::toString() const {
  return kind == Text ? text('"', st, '"') : kind == Object ? "@" + st : st;
}

bool Pattern::fMatches(const Thing& thing) const {
  using standin::fMatches;
  if (thing.kind != kind) return false;
  if (kind == Thing::Text) {
    auto fReads = [&](const std::string& st) { return fMatches(lowerCase(st), lowerCase(thing.st)); };
    return std::ranges::any_of(translationsOf(plainText(st)), fReads);
  }
  if (kind == Thing::Object) return fMatches(st, thing.st);
  // A pattern may leave out folders at the beginning, and a button's state at the end.
  std::string name = text("/", thing.st, "/");
  for (const char* end : {"/*", "_up/", "_over/", "_down/", "_selected/", "_disabled/"}) {
    if (fMatches(text("*/", st, end), name)) return true;
  }
  return false;
}

Screen::Screen(glaze::Engine* engine, int kinds) : m_engine(engine), m_kinds(kinds) {
  if (!engine) return;
  const Rect& viewport = engine->viewport();
  Rect window{0, 0, double(engine->window().width()), double(engine->window().height())};
  glaze::Stage& stage = engine->stage();
  collect(&stage,
          {viewport.width / stage.stageWidth(), 0, 0, viewport.height / stage.stageHeight(), viewport.x, viewport.y},
          viewport.intersection(window), 1);
  collect(&engine->overlay(), Matrix(), window, 1);

  // Things whose middles are at nearly the same height form a line.
  std::ranges::stable_sort(m_rgthing, {}, [](const Thing& thing) { return thing.rc.center().y; });
  for (auto first = m_rgthing.begin(); first != m_rgthing.end();) {
    double yEnd = first->rc.center().y + window.height / 100;
    auto end = std::find_if(first, m_rgthing.end(), [&](const Thing& thing) { return thing.rc.center().y > yEnd; });
    std::ranges::stable_sort(first, end, {}, [](const Thing& thing) { return thing.rc.center().x; });
    first = end;
  }
}

void Screen::add(Thing::Kind kind, std::string st, DisplayObject* dob, const Rect& rc) {
  if (!st.empty() && rc.width >= 1 && rc.height >= 1) m_rgthing.push_back({kind, std::move(st), dob, rc});
}

void Screen::collect(DisplayObject* dob, const Matrix& toWindow, Rect clip, double alpha) {
  using namespace screen_cpp;
  if (dob->fDisposed() || !dob->fVisible()) return;
  Matrix matrix = dob->matrix().then(toWindow);
  alpha *= dob->alpha();
  glaze::Container* container = dob->asContainer();
  if (container && container->clipRect()) clip = clip.intersection(matrix.apply(*container->clipRect()));
  if (container && container->mask()) {
    clip = clip.intersection(container->mask()->boundsThrough(container->mask()->matrix().then(matrix)));
  }
  if (clip.fEmpty() || !matrix.fInvertible()) return;
  auto rc = [&] { return dob->boundsThrough(matrix).intersection(clip); };
  // Names and bounds are only computed for the kinds that are wanted, since a container's bounds require those of all
  // its children.
  auto addIf = [&](Thing::Kind kind, auto stOf) {
    if (!(m_kinds & kind)) return;
    if (std::string st = stOf(); !st.empty()) add(kind, std::move(st), dob, rc());
  };

  addIf(Thing::Object, [&] { return dob->name(); });
  if (alpha < kAlphaSeen) return;  // an invisible area that takes touches can only be found by its name
  if (alpha > kAlphaOpaque && fOpaque(dob, matrix)) {
    std::erase_if(m_rgthing, [&, rcCovered = rc().grown(1, 1)](const Thing& under) {
      return !fWithin(dob, under.dob) && rcCovered.intersection(under.rc) == under.rc;
    });
  }
  if (container) addIf(Thing::Object, [&] { return std::string(core::Source(dob).name()); });

  if (auto* label = dynamic_cast<display::LabelBase*>(dob)) {
    if (!(m_kinds & Thing::Text)) return;
    std::string st = plainText(label->stDisplay());
    if (label->styleText()->fShowAsPassword()) st.assign(st.size(), '*');
    return add(Thing::Text, st, dob, matrix.apply(label->rcTextBounds()).intersection(clip));
  }
  if (auto* letters = dynamic_cast<glaze::GlyphText*>(dob)) {
    addIf(Thing::Text, [&] { return plainText(letters->layout().text()); });
  }
  addIf(Thing::Texture, [&] { return nameOf(textureOf(dob)); });
  for (int i = 0; container && i < container->cchild(); ++i) collect(container->childAt(i), matrix, clip, alpha);
}

Screen::Reach Screen::reachAt(const Thing& thing, Point at) const {
  using namespace screen_cpp;
  DisplayObject* hit = m_engine->overlay().hitTest(at, true);
  if (hit->asStage()) hit = m_engine->stage().hitTest(m_engine->windowToStage(at), true);
  auto [button, fEnabled] = buttonAround(thing.dob);
  if (hit->asStage() || !hit->stage()->touches().fEnabled()) return fEnabled ? Reach::Covered : Reach::Disabled;
  if (button ? !fWithin(hit, button) : !fOneControl(thing.dob, hit)) return fEnabled ? Reach::Covered : Reach::Disabled;
  if (!fEnabled || !buttonAround(hit).second) return Reach::Disabled;
  for (DisplayObject* dob = hit; dob; dob = dob->parent()) {
    if (dob->pointerShape() != platform::PointerShape::Arrow) return Reach::Button;
  }
  return Reach::Plain;
}

Screen::Aim Screen::aim(const Thing& thing) const {
  static constexpr Point kParts[] = {{0.5, 0.5}, {0.25, 0.5}, {0.75, 0.5}, {0.5, 0.25}, {0.5, 0.75}};
  for (Point part : kParts) {
    Point at{std::floor(thing.rc.x + thing.rc.width * part.x), std::floor(thing.rc.y + thing.rc.height * part.y)};
    if (Reach reach = reachAt(thing, at); reach != Reach::Covered) return {reach, at};
  }
  return {Reach::Covered, thing.rc.center()};
}

std::string Screen::list(bool fAll) const {
  static constexpr const char* kReach[] = {"no click", "disabled", "", "button"};
  std::string result, stLast;
  int ccovered = 0;
  auto fButtonWithText = [&](const Thing& thing) {
    const DisplayObject* button = screen_cpp::buttonAround(thing.dob).first;
    return button && std::ranges::any_of(m_rgthing, [&](const Thing& other) {
             return other.kind == Thing::Text && screen_cpp::fWithin(other.dob, button);
           });
  };
  for (const Thing& thing : m_rgthing) {
    if (!fAll && (thing.kind == Thing::Object || (thing.kind == Thing::Texture && fButtonWithText(thing)))) continue;
    Reach reach = aim(thing).reach;
    if (reach == Reach::Covered && thing.kind == Thing::Texture && !fAll) {
      ++ccovered;
      continue;
    }
    // Repetitions are left out, such as the pieces of a figure or the tiles of a floor.
    if (std::exchange(stLast, thing.toString()) == thing.toString() && reach != Reach::Button &&
        thing.kind != Thing::Text)
      continue;
    Point at = m_engine->windowToStage(thing.rc.center());
    char start[40];
    std::snprintf(start, sizeof start, "  %4.0f,%-4.0f %-8s ", at.x, at.y, kReach[int(reach)]);
    result += text(start, thing.toString(), "\n");
  }
  if (ccovered) result += text("  (and ", ccovered, " pictures that take no click)\n");
  return result.empty() ? "  (nothing)\n" : result;
}

}  // namespace walker
