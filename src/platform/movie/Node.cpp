#include "platform/movie/Node.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "platform/clock/Clock.h"
#include "platform/movie/Drawing.h"

namespace platform {

namespace node_cpp {

ColorTransform joined(const ColorTransform& inner, const ColorTransform& outer) {
  return {outer.red * inner.red,
          outer.green * inner.green,
          outer.blue * inner.blue,
          outer.alpha * inner.alpha,
          outer.red * inner.redOffset + outer.redOffset,
          outer.green * inner.greenOffset + outer.greenOffset,
          outer.blue * inner.blueOffset + outer.blueOffset,
          outer.alpha * inner.alphaOffset + outer.alphaOffset};
}

const Node* topmost(const Node* node) {
  while (node->parent()) node = node->parent();
  return node;
}

// From a node up to an ancestor's coordinates; to the stage for one that is none.
Matrix upTo(const Node* node, const Node* ancestor) {
  Matrix matrix;
  for (; node && node != ancestor; node = node->parent()) matrix = matrix.then(node->matrix());
  return matrix;
}

}  // namespace node_cpp

Node::~Node() {
  setMask(nullptr);
}

void Node::removeFromParent() {
  if (m_parent) m_parent->removeChild(this);
}

Node::Shaping Node::shaping() const {
  if (m_shaping) return *m_shaping;
  double scaleY = std::hypot(m_matrix.c, m_matrix.d);
  return {std::hypot(m_matrix.a, m_matrix.b), m_matrix.determinant() < 0 ? -scaleY : scaleY,
          std::atan2(m_matrix.b, m_matrix.a)};
}

void Node::reshape(const Shaping& shaping) {
  m_shaping = shaping;
  double cos = std::cos(shaping.radRotation), sin = std::sin(shaping.radRotation);
  m_matrix = {shaping.scaleX * cos, shaping.scaleX * sin, -shaping.scaleY * sin, shaping.scaleY * cos, x(), y()};
}

void Node::setColors(const ColorTransform& colors) {
  m_colors = colors == ColorTransform() ? nullptr : std::make_unique<ColorTransform>(colors);
}

void Node::setMask(Node* mask) {
  if (mask) ++mask->m_cmasked;
  if (m_mask) --m_mask->m_cmasked;
  m_mask = mask;
}

void Node::setSize(double width, double height) {
  if (Rect own = bounds(); !own.fEmpty()) setScale(width / own.width, height / own.height);
}

Matrix Node::stageMatrix() const {
  return node_cpp::upTo(this, nullptr);
}

// Goes no higher than it must: a scale of 0 above both doesn't matter.
Matrix Node::matrixTo(const Node* space) const {
  auto fAbove = [this](const Node* ancestor) {
    const Node* node = this;
    while (node && node != ancestor) node = node->m_parent;
    return node != nullptr;
  };
  const Node* shared = space;
  while (shared && !fAbove(shared)) shared = shared->m_parent;
  return node_cpp::upTo(this, shared).then(node_cpp::upTo(space, shared).inverse());
}

std::optional<Point> Node::fromStage(Point point) const {
  Matrix matrix = stageMatrix();
  if (!matrix.fInvertible()) return {};
  return matrix.inverse().apply(point);
}

void Node::draw(Canvas& canvas, const ColorTransform& colorsAbove) const {
  static constexpr Blend kBlends[] = {Blend::Normal, Blend::Normal,   Blend::Erase,
                                      Blend::Add,    Blend::Multiply, Blend::Screen};
  if (!m_fVisible || m_cmasked || !m_matrix.fInvertible()) return;
  canvas.save();
  canvas.transform(m_matrix);
  bool fApart = m_blend != NodeBlend::Normal || m_mask;
  if (fApart) {
    // A group is as large as the clip.
    canvas.clip(Path(bounds().grown(2, 2)));
    canvas.beginGroup();
  }
  drawContent(canvas, m_colors ? node_cpp::joined(*m_colors, colorsAbove) : colorsAbove);
  if (m_mask) {
    bool fSameTree = node_cpp::topmost(m_mask) == node_cpp::topmost(this);
    canvas.beginGroup();
    canvas.transform(fSameTree ? m_mask->matrixTo(this) : m_mask->m_matrix.then(m_matrix.inverse()));
    m_mask->drawContent(canvas, {});
    canvas.endGroup({.blend = Blend::Mask});
  }
  if (fApart) canvas.endGroup({.blend = kBlends[int(m_blend)]});
  canvas.restore();
}

Group::~Group() {
  removeChildren();
}

void Group::addChildAt(Node* child, int ichild) {
  if (Group* group = child->asGroup(); group && group->contains(this)) throw Error("A node can't be put into itself");
  if (child->m_parent == this) return setChildIndex(child, ichild);
  Ref<Node> kept = child;
  child->removeFromParent();
  child->m_parent = this;
  m_rgchild.insert(m_rgchild.begin() + std::clamp(ichild, 0, cchild()), std::move(kept));
}

void Group::removeChild(Node* child) {
  int ichild = indexOf(child);
  if (ichild < 0) return;
  Ref<Node> kept = child;
  child->m_parent = nullptr;
  child->m_frameFirst = 0;
  m_rgchild.erase(m_rgchild.begin() + ichild);
}

void Group::removeChildren() {
  while (cchild()) removeChild(m_rgchild.back());
}

void Group::setChildIndex(Node* child, int ichild) {
  int ichildNow = indexOf(child);
  if (ichildNow < 0) return;
  auto from = m_rgchild.begin() + ichildNow, to = m_rgchild.begin() + std::clamp(ichild, 0, cchild() - 1);
  from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
}

void Group::swapChildren(Node* a, Node* b) {
  int ichildA = indexOf(a), ichildB = indexOf(b);
  if (ichildA >= 0 && ichildB >= 0) std::swap(m_rgchild[ichildA], m_rgchild[ichildB]);
}

Node* Group::childByName(std::string_view name) const {
  for (Node* child : m_rgchild) {
    if (child->m_name == name) return child;
  }
  return nullptr;
}

int Group::indexOf(const Node* child) const {
  if (!child || child->m_parent != this) return -1;
  int ichild = cchild() - 1;
  while (m_rgchild[ichild].get() != child) --ichild;
  return ichild;
}

bool Group::contains(const Node* node) const {
  while (node && node != this) node = node->m_parent;
  return node;
}

bool Group::fOnFrame(const Node& child) const {
  return !child.m_frameFirst || (m_frame >= child.m_frameFirst && m_frame <= child.m_frameLast);
}

Rect Group::boundsThrough(const Matrix& matrix) const {
  Rect bounds;
  for (const Node* child : m_rgchild) {
    if (fOnFrame(*child)) bounds = bounds.united(child->boundsThrough(child->m_matrix.then(matrix)));
  }
  return bounds;
}

void Group::drawContent(Canvas& canvas, const ColorTransform& colors) const {
  for (const Node* child : m_rgchild) {
    if (fOnFrame(*child)) child->draw(canvas, colors);
  }
}

void Clip::addChildOnFrames(Node* child, int frameFirst, int frameLast) {
  addChild(child);
  child->m_frameFirst = frameFirst;
  child->m_frameLast = frameLast;
}

int Clip::labelFrame(std::string_view name) const {
  auto found = std::ranges::find(m_rglabel, name, &Label::name);
  return found == m_rglabel.end() ? 0 : found->frame;
}

void Clip::play() {
  if (m_cframe > 1 && !std::exchange(m_fPlaying, true)) frameEvent().add({this, &Clip::advance});
}

void Clip::stop() {
  if (std::exchange(m_fPlaying, false)) frameEvent().remove({this, &Clip::advance});
}

void Clip::gotoAndStop(int frame) {
  m_frame = std::clamp(frame, 1, m_cframe);
  stop();
}

void Clip::gotoAndPlay(int frame) {
  m_frame = std::clamp(frame, 1, m_cframe);
  play();
}

void FlipbookHelper::stopRecursive(Node* node, int frame) {
  if (!node || !node->asGroup()) return;
  if (Clip* clip = node->asClip()) clip->gotoAndStop(frame ? frame : clip->currentFrame());
  for (Node* child : node->asGroup()->children()) stopRecursive(child, frame);
}

void FlipbookHelper::playRecursive(Node* node) {
  if (node && node->asClip()) node->asClip()->play();
  playChildren(node);
}

void FlipbookHelper::playChildren(Node* node) {
  if (!node || !node->asGroup()) return;
  for (Node* child : node->asGroup()->children()) playRecursive(child);
}

Rect Shape::boundsThrough(const Matrix& matrix) const {
  return m_drawing->bounds().fEmpty() ? Rect() : matrix.apply(m_drawing->bounds());
}

void Shape::drawContent(Canvas& canvas, const ColorTransform& colors) const {
  m_drawing->draw(canvas, colors);
}

Rect PictureNode::boundsThrough(const Matrix& matrix) const {
  return picture.fEmpty() ? Rect() : matrix.apply(Rect{0, 0, double(picture.width()), double(picture.height())});
}

// A picture's alpha is how much it covers; its paint is opaque.
void PictureNode::drawContent(Canvas& canvas, const ColorTransform& colors) const {
  DrawStyle style{.alpha = colors.alpha + colors.alphaOffset / 255, .colors = colors, .fSmooth = fSmooth};
  style.colors.alpha = 1;
  style.colors.alphaOffset = 0;
  canvas.draw(picture, {}, style);
}

Picture drawNode(const Node& node, int width, int height, const Matrix& matrix) {
  Canvas canvas(width, height);
  canvas.transform(matrix);
  node.drawContent(canvas, {});
  return canvas.finish();
}

Picture drawNode(const Node& node, const Rect& area, double scale) {
  double width = std::ceil(area.width * scale), height = std::ceil(area.height * scale);
  if (!(width > 0 && width <= 4096 && height > 0 && height <= 4096)) return {};
  return drawNode(node, int(width), int(height), {scale, 0, 0, scale, -area.x * scale, -area.y * scale});
}

}  // namespace platform
