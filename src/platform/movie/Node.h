#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "platform/picture/Picture.h"

// The tree of what the processor draws: the art of items, and the avatars that are put together from it. It is never on
// the screen itself; parts of it are drawn into pictures (`drawNode`), which become textures or files.
//
// A parent keeps its children, a child only points at its parent. Nodes tell nobody of changes.

namespace platform {

class Canvas;
class Clip;
class Group;
class Drawing;

enum class NodeBlend : uint8_t {
  Normal,
  Layer,  // drawn apart, so that what erases inside it spares all that lies beneath
  Erase,  // takes away what it covers, down to the nearest layer
  Add,
  Multiply,
  Screen,
};

// By itself a named point, such as a pivot. Angles are radians, clockwise.
class Node : public virtual Object {
 public:
  explicit Node(std::string name = {}) : m_name(std::move(name)) {}

  const std::string& name() const { return m_name; }
  void setName(std::string name) { m_name = std::move(name); }
  Group* parent() const { return m_parent; }
  void removeFromParent();
  virtual Group* asGroup() { return nullptr; }
  virtual Clip* asClip() { return nullptr; }

  double x() const { return m_matrix.tx; }
  double y() const { return m_matrix.ty; }
  Point position() const { return {x(), y()}; }
  void setX(double x) { m_matrix.tx = x; }
  void setY(double y) { m_matrix.ty = y; }
  void setPosition(Point point) { setX(point.x), setY(point.y); }
  // A negative scale reads as it was written. Of a matrix that mirrors, it is `scaleY` that is negative.
  double scaleX() const { return shaping().scaleX; }
  double scaleY() const { return shaping().scaleY; }
  double rotation() const { return shaping().radRotation; }
  void setScale(double scaleX, double scaleY) { reshape({scaleX, scaleY, rotation()}); }
  void setScaleX(double scale) { setScale(scale, scaleY()); }
  void setScaleY(double scale) { setScale(scaleX(), scale); }
  void setRotation(double radRotation) { reshape({scaleX(), scaleY(), radRotation}); }
  // To the parent; writing it replaces all of the above.
  const Matrix& matrix() const { return m_matrix; }
  void setMatrix(const Matrix& matrix) { m_matrix = matrix, m_shaping.reset(); }

  bool fVisible() const { return m_fVisible; }
  virtual void setVisible(bool fVisible) { m_fVisible = fVisible; }
  // Acts on the paint of everything below, after the children's own, and never on how much of a pixel is covered.
  ColorTransform colors() const { return m_colors ? *m_colors : ColorTransform(); }
  void setColors(const ColorTransform& colors);
  NodeBlend blend() const { return m_blend; }
  void setBlend(NodeBlend blend) { m_blend = blend; }
  // The node shows as much as the mask's drawing is opaque. A mask, hidden or not, is not drawn itself. One that is not
  // in the node's tree stands beside it.
  Node* mask() const { return m_mask; }
  void setMask(Node* mask);

  // Around what it draws, without its own matrix. Hidden nodes count; a point is an empty rectangle and adds nothing.
  Rect bounds() const { return boundsThrough({}); }
  // The same in the coordinates of another node.
  Rect bounds(const Node* space) const { return boundsThrough(matrixTo(space)); }
  virtual Rect boundsThrough(const Matrix&) const { return {}; }
  // In the parent.
  double width() const { return boundsThrough(m_matrix).width; }
  double height() const { return boundsThrough(m_matrix).height; }
  // Scales an unturned node; one without a size stays as it is.
  void setSize(double width, double height);

  // "The stage" lies behind the matrix of the topmost node, also where the tree hangs nowhere.
  Matrix stageMatrix() const;
  Matrix matrixTo(const Node* space) const;
  Point toStage(Point point) const { return stageMatrix().apply(point); }
  // None where a scale on the way is 0.
  std::optional<Point> fromStage(Point point) const;
  bool hitBox(Point pointStage) const { return boundsThrough(stageMatrix()).contains(pointStage); }

  // What it and its children draw, in its own coordinates: without its matrix, colours, blend, mask and visibility.
  virtual void drawContent(Canvas&, const ColorTransform& /*colors*/) const {}

 protected:
  ~Node() override;

 private:
  friend class Group;
  friend class Clip;
  struct Shaping {
    double scaleX, scaleY, radRotation;
  };
  Shaping shaping() const;
  void reshape(const Shaping& shaping);
  void draw(Canvas& canvas, const ColorTransform& colorsAbove) const;

  std::string m_name;
  Group* m_parent = nullptr;
  Matrix m_matrix;
  std::optional<Shaping> m_shaping;  // as it was written, unless the matrix was
  std::unique_ptr<ColorTransform> m_colors;
  Ref<Node> m_mask;
  int m_cmasked = 0;                      // nodes whose mask this is
  int m_frameFirst = 0, m_frameLast = 0;  // of the clip that it came in; 0: always there
  NodeBlend m_blend = NodeBlend::Normal;
  bool m_fVisible = true;
};

// Nodes drawn from the first, at the bottom, to the last.
class Group : public Node {
 public:
  using Node::Node;
  Group* asGroup() override { return this; }

  // Takes the child from where it was, also from this group; the index counts without it, and is clamped.
  void addChild(Node* child) { addChildAt(child, cchild()); }
  void addChildAt(Node* child, int ichild);
  template <class T>
  void addChild(Ref<T>&& child) {
    addChild(child.get());
  }
  // These ignore none, and what isn't a child.
  void removeChild(Node* child);
  void setChildIndex(Node* child, int ichild);
  void swapChildren(Node* a, Node* b);
  void removeChildren();

  int cchild() const { return int(m_rgchild.size()); }
  // None beyond the ends.
  Node* childAt(int ichild) const { return ichild >= 0 && ichild < cchild() ? m_rgchild[ichild].get() : nullptr; }
  const std::vector<Ref<Node>>& children() const { return m_rgchild; }
  // The lowest of that name.
  Node* childByName(std::string_view name) const;
  int indexOf(const Node* child) const;
  // Itself, or any node below it.
  bool contains(const Node* node) const;

  Rect boundsThrough(const Matrix& matrix) const override;
  void drawContent(Canvas& canvas, const ColorTransform& colors) const override;

 protected:
  ~Group() override;

 private:
  friend class Clip;
  bool fOnFrame(const Node& child) const;

  std::vector<Ref<Node>> m_rgchild;
  int m_frame = 1;  // only a clip's changes
};

// A group with frames, counted from 1. A child that belongs to some frames only is a child on all of them, so that it
// can be found, coloured and moved at any time; on the others it is neither drawn nor measured.
class Clip : public Group {
 public:
  struct Label {
    std::string name;
    int frame;
  };

  explicit Clip(std::string name = {}, int cframe = 1, std::vector<Label> rglabel = {})
      : Group(std::move(name)), m_cframe(cframe), m_rglabel(std::move(rglabel)) {}
  Clip* asClip() override { return this; }
  void addChildOnFrames(Node* child, int frameFirst, int frameLast);

  int totalFrames() const { return m_cframe; }
  int currentFrame() const { return m_frame; }
  // 0 for a label that it hasn't.
  int labelFrame(std::string_view name) const;

  // A frame for each displayed one, round and round, wherever the clip hangs.
  void play();
  void stop();
  bool fPlaying() const { return m_fPlaying; }
  // Frames are clamped.
  void gotoAndStop(int frame);
  void gotoAndPlay(int frame);

 protected:
  ~Clip() override { stop(); }

 private:
  void advance() { m_frame = m_frame % m_cframe + 1; }

  int m_cframe;
  std::vector<Label> m_rglabel;
  bool m_fPlaying = false;
};

// All of these take none.
class FlipbookHelper {
 public:
  // The node and every clip below it. Frame 0 stops them where they are.
  static void stopRecursive(Node* node, int frame);
  static void playRecursive(Node* node);
  // All below the node, but not itself.
  static void playChildren(Node* node);
  static int getLabelFrame(const Clip* clip, std::string_view label) { return clip ? clip->labelFrame(label) : 0; }
};

// Fills and lines (Drawing.h), shared by all that show them.
class Shape : public Node {
 public:
  explicit Shape(std::shared_ptr<const Drawing> drawing, std::string name = {})
      : Node(std::move(name)), m_drawing(std::move(drawing)) {}

  Rect boundsThrough(const Matrix& matrix) const override;
  void drawContent(Canvas& canvas, const ColorTransform& colors) const override;

 private:
  std::shared_ptr<const Drawing> m_drawing;
};

// A pixel is a unit, until the node is scaled.
class PictureNode : public Node {
 public:
  explicit PictureNode(Picture picture, std::string name = {}) : Node(std::move(name)), picture(std::move(picture)) {}

  Rect boundsThrough(const Matrix& matrix) const override;
  void drawContent(Canvas& canvas, const ColorTransform& colors) const override;

  Picture picture;
  bool fSmooth = true;
};

// A document that travels with the art. It draws nothing.
class TextNode : public Node {
 public:
  TextNode(std::string text, std::string name) : Node(std::move(name)), text(std::move(text)) {}

  std::string text;
};

// The node's content, mapped by `matrix` instead of its own, in a new picture.
Picture drawNode(const Node& node, int width, int height, const Matrix& matrix);
// The part `area` of its own coordinates, with so many pixels to a unit. Empty for an empty area, and for one that
// would take more than 4096 pixels in a direction.
Picture drawNode(const Node& node, const Rect& area, double scale = 1);

}  // namespace platform
