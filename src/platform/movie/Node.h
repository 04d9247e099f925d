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

// By itself a named point, such as a pivot.
class Node : public virtual Object {
 public:
  explicit Node(std::string name = {}) : m_name(std::move(name)) {}

  const std::string& name() const { return m_name; }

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
  // Of a node that isn't turned.
  double scaleX() const { return m_matrix.a; }
  double scaleY() const { return m_matrix.d; }
  void setScale(double scaleX, double scaleY) { m_matrix = {scaleX, 0, 0, scaleY, x(), y()}; }
  // To the parent.
  const Matrix& matrix() const { return m_matrix; }
  void setMatrix(const Matrix& matrix) { m_matrix = matrix; }

  bool fVisible() const { return m_fVisible; }
  void setVisible(bool fVisible) { m_fVisible = fVisible; }
  // Acts on the paint of everything below, after the children's own, and never on how much of a pixel is covered.

  void setColors(const ColorTransform& colors);

  // Around what it draws, without its own matrix. Hidden nodes count; a point is an empty rectangle and adds nothing.
  Rect bounds() const { return boundsThrough({}); }

  // The same in the coordinates of a group above it.
  Rect bounds(const Node* ancestor) const;
  virtual Rect boundsThrough(const Matrix&) const { return {}; }
  // In the parent.
  double width() const { return boundsThrough(m_matrix).width; }
  double height() const { return boundsThrough(m_matrix).height; }
  // Scales an unturned node; one without a size stays as it is.
  void setSize(double width, double height);

  // What it and its children draw, in its own coordinates: without its matrix, colours and visibility.
  virtual void drawContent(Canvas&, const ColorTransform& /*colors*/) const {}

 private:
  friend class Group;
  friend class Clip;

  void draw(Canvas& canvas, const ColorTransform& colorsAbove) const;

  std::string m_name;
  Group* m_parent = nullptr;
  Matrix m_matrix;

  std::unique_ptr<ColorTransform> m_colors;

  int m_frameFirst = 0, m_frameLast = 0;  // of the clip that it came in; 0: always there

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
  // Ignores none, and what isn't a child.
  void removeChild(Node* child);

  void removeChildren();

  int cchild() const { return int(m_rgchild.size()); }
  // None beyond the ends.
  Node* childAt(int ichild) const { return ichild >= 0 && ichild < cchild() ? m_rgchild[ichild].get() : nullptr; }
  const std::vector<Ref<Node>>& children() const { return m_rgchild; }
  // The lowest of that name.
  Node* childByName(std::string_view name) const;
  int indexOf(const Node* child) const;
  // Whether the child belongs to the frame that is shown.
  bool fOnFrame(const Node& child) const;
  // Itself, or any node below it.
  bool contains(const Node* node) const;

  Rect boundsThrough(const Matrix& matrix) const override;
  void drawContent(Canvas& canvas, const ColorTransform& colors) const override;

 protected:
  ~Group() override;

 private:
  friend class Clip;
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
