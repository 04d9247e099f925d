#include "avatar/views/SpritePersonGpu.h"

#include <algorithm>
#include <cmath>

#include "avatar/parts/PersonPartGpu.h"
#include "avatar/person/Person.h"
#include "platform/glaze/Filter.h"
#include "platform/glaze/Painter.h"
#include "platform/glaze/Texture.h"

namespace avatar {

SpritePersonGpu::SpritePersonGpu(Person* person) : m_person(person) {
  setName("person");
  person->rendered.add({this, &SpritePersonGpu::onRendered});
  onEnterFrame({this, &SpritePersonGpu::onFrame});
  onRendered();
}

SpritePersonGpu::~SpritePersonGpu() = default;

void SpritePersonGpu::onDispose() {
  m_person->rendered.remove({this, &SpritePersonGpu::onRendered});
  m_texturePicture = nullptr;
  m_rgplaced.clear();
  DisplayObject::onDispose();
}

void SpritePersonGpu::onRendered() {
  m_bounds.reset();
  m_texturePicture = nullptr;
  if (auto color = m_person->look().colorGlow; std::exchange(m_colorGlow, color) != color)
    setFilter(color ? glaze::Filter::glow(*color, 1.5, 16).get() : nullptr);
  changed();
}

void SpritePersonGpu::onFrame() {
  if (std::exchange(m_fBehind, false)) changed();
}

Rect SpritePersonGpu::boundsThrough(const Matrix& matrix) const {
  const PersonPicture& shown = m_person->pictureShown();
  if (!m_bounds) m_bounds = shown.picture.fEmpty() ? m_person->bounds() : shown.bounds;
  return matrix.apply(*m_bounds);
}

glaze::DisplayObject* SpritePersonGpu::hitTest(Point point, bool fForTouch) {
  if (!DisplayObject::hitTest(point, fForTouch) || !m_person->fVisible()) return nullptr;
  // A click that just misses an arm still counts as one on the person.
  constexpr double kSlack = 12;
  bool fHit = !m_person->pictureShown().picture.fEmpty();
  m_person->forEachShownPart([&](PersonPart& part, const Matrix& matrix) {
    fHit = fHit || matrix.apply(part.bounds()).grown(kSlack, kSlack).contains(point);
  });
  return fHit ? this : nullptr;
}

// Chooses the resolution of the parts: somewhat above the screen's, since parts lie turned and between its pixels. It
// changes in steps, and decreases only when it is far too high, so that walking about redraws nothing.
void SpritePersonGpu::chooseFineness(double pixelsPerUnitShown) {
  constexpr double kSteps[] = {0.35, 0.5, 0.7, 1, 1.4, 2, 2.8};
  double needed = 1.2 * pixelsPerUnitShown;
  if (m_pixelsPerUnit >= needed && m_pixelsPerUnit < 3 * needed) return;
  m_pixelsPerUnit =
      *std::find_if(std::begin(kSteps), std::end(kSteps) - 1, [&](double step) { return step >= needed; });
}

// Draws the parts as time allows, and shows all of them or none: until the last one is ready the person keeps its old
// picture, and is never seen in pieces.
bool SpritePersonGpu::prepare(const Matrix& toPixels) {
  chooseFineness(std::sqrt(std::abs(toPixels.determinant())));
  m_fBehind = false;
  m_person->forEachShownPart([&](PersonPart& part, const Matrix& matrix) {
    PersonPart::Sprite sprite = part.sprite(m_person->look(), m_pixelsPerUnit, PersonPartGpu::fTimeToDraw());
    m_fBehind |= !sprite;
    if (sprite && *sprite) m_rgplacedNext.push_back({*sprite, matrix});
  });
  if (!m_fBehind) m_rgplaced.swap(m_rgplacedNext);
  m_rgplacedNext.clear();
  return !m_rgplaced.empty();
}

void SpritePersonGpu::draw(glaze::Painter& painter) {
  if (!m_person->fVisible()) return;
  if (!m_person->pictureShown().picture.fEmpty()) return drawPicture(painter);

  const glaze::Painter::State state = painter.state();
  prepare(state.matrix);
  glaze::Painter::State statePart = state;
  for (const Placed& placed : m_rgplaced) {
    statePart.matrix = placed.matrix.then(state.matrix);
    painter.setState(statePart);
    placed.sprite->render(painter);
  }
  painter.setState(state);
  if (m_person->fAnimationDebug) drawJoints(painter);
}

void SpritePersonGpu::drawPicture(glaze::Painter& painter) {
  const PersonPicture& shown = m_person->pictureShown();
  if (!m_texturePicture) m_texturePicture = glaze::GpuTexture::fromPicture(shown.picture);
  painter.quad(shown.bounds, m_texturePicture, 0xFFFFFF);
}

void SpritePersonGpu::drawJoints(glaze::Painter& painter) {
  for (const PersonPartGroup* group : m_person->groups()) {
    for (PersonPart* part : group->rgpart) {
      if (!part->fShown()) continue;
      Point joint = part->matrix.apply(part->getPivot());
      painter.quad({joint.x - 6, joint.y - 1, 12, 2}, nullptr, 0xFF0000);
      painter.quad({joint.x - 1, joint.y - 6, 2, 12}, nullptr, 0xFF0000);
    }
  }
}

}  // namespace avatar
