/*
 * Keeps the tree of nodes consistent, and measures, plays and draws it. A group owns its children
 * through references, while a child has a plain pointer back; addChildAt and removeChild change
 * both together, and the searches rely on that. Measuring passes matrices down to the leaves, and
 * drawing passes colours down in the same way. Playing clips are registered with the frame event,
 * and have to leave it before they are destroyed.
 */
#include "platform/movie/Node.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "platform/clock/Clock.h"
#include "platform/movie/Drawing.h"

namespace platform {

namespace node_cpp {

// Applies `inner` first: outer * (inner * c + offset) + outer offset. An inner red offset of 100
// under an outer factor of 0.5 and offset of 10 becomes 60.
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

}  // namespace node_cpp

// The parent may hold the last reference, so the node may be gone when this returns.
void Node::removeFromParent() {
  if (m_parent) m_parent->removeChild(this);
}

void Node::setColors(const ColorTransform& colors) {
  // Null stands for no change, so draw() can pass on the colours from above as they are.
  m_colors = colors == ColorTransform() ? nullptr : std::make_unique<ColorTransform>(colors);
}

Rect Node::bounds(const Node* ancestor) const {
  Matrix matrix;
  // The ancestor's own matrix is left out. If the ancestor isn't found on the way up, the matrices
  // of all parents are included.
  for (const Node* node = this; node && node != ancestor; node = node->m_parent) matrix = matrix.then(node->m_matrix);
  return boundsThrough(matrix);
}

void Node::setSize(double width, double height) {
  // Measured without the node's matrix, so the old scale doesn't matter: 20 x 10 set to 40 x 40
  // gets the scales 2 and 4. The test also prevents a division by zero.
  if (Rect own = bounds(); !own.fEmpty()) setScale(width / own.width, height / own.height);
}

void Node::draw(Canvas& canvas, const ColorTransform& colorsAbove) const {
  // A matrix that can't be inverted, such as one with a scale of 0, flattens the node to nothing.
  if (!m_fVisible || !m_matrix.fInvertible()) return;
  canvas.save();
  canvas.transform(m_matrix);
  drawContent(canvas, m_colors ? node_cpp::joined(*m_colors, colorsAbove) : colorsAbove);
  canvas.restore();
}

Group::~Group() {
  // Children may outlive the group through other references, so their parent pointers have to be
  // cleared.
  removeChildren();
}

void Group::addChildAt(Node* child, int ichild) {
  // Tested before anything changes, so a refused child stays where it was. The child must not be
  // null.
  if (Group* group = child->asGroup(); group && group->contains(this)) throw Error("A node can't be put into itself");

  // Keeps the child alive between its removal and its insertion, when the old parent's reference
  // may have been the last.
  Ref<Node> kept = child;
  child->removeFromParent();
  child->m_parent = this;
  // Clamped after the removal: the first of three children, moved to index 2, ends up last.
  m_rgchild.insert(m_rgchild.begin() + std::clamp(ichild, 0, cchild()), std::move(kept));
}

void Group::removeChild(Node* child) {
  int ichild = indexOf(child);
  if (ichild < 0) return;
  Ref<Node> kept = child;
  child->m_parent = nullptr;
  // Frames belong to the old clip. Without the reset, the child could stay unseen in a new parent.
  child->m_frameFirst = 0;
  m_rgchild.erase(m_rgchild.begin() + ichild);
}

void Group::removeChildren() {
  while (cchild()) removeChild(m_rgchild.back());
}

Node* Group::childByName(std::string_view name) const {
  for (Node* child : m_rgchild) {
    if (child->m_name == name) return child;
  }
  return nullptr;
}

int Group::indexOf(const Node* child) const {
  if (!child || child->m_parent != this) return -1;
  // The loop needs no lower bound, since a node with this parent is in the list. Starting at the
  // end makes removeChildren quick.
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
    // Each child's box is computed with the full matrix. Turning an already joined box would give
    // larger bounds than needed.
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
  // Must come first: if the child leaves another parent, that clears its first frame.
  addChild(child);
  child->m_frameFirst = frameFirst;
  child->m_frameLast = frameLast;
}

int Clip::labelFrame(std::string_view name) const {
  auto found = std::ranges::find(m_rglabel, name, &Label::name);
  return found == m_rglabel.end() ? 0 : found->frame;
}

void Clip::play() {
  // A clip with one frame is never registered, and a second call doesn't register it twice.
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
  // Each clip clamps the frame to its own length, so 5 stops a clip of 3 frames at 3.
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

// A picture's alpha counts as coverage, and its colours as opaque.
void PictureNode::drawContent(Canvas& canvas, const ColorTransform& colors) const {
  // Combines factor and offset into one opacity: 0 and 128 give about 0.5. The alpha in the
  // colours is then neutralized, or it would count twice.
  DrawStyle style{.alpha = colors.alpha + colors.alphaOffset / 255, .colors = colors};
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
  // Tested as doubles, before the conversion to int, which is undefined for values out of range.
  // The negated form refuses NaN too.
  if (!(width > 0 && width <= 4096 && height > 0 && height <= 4096)) return {};
  // Moves the corner of the area to pixel (0, 0).
  return drawNode(node, int(width), int(height), {scale, 0, 0, scale, -area.x * scale, -area.y * scale});
}

}  // namespace platform
