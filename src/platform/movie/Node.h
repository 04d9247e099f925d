#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "platform/picture/Picture.h"

// The base of the scene graph that the processor draws: item art, and avatars that are composed of it. It is never
// shown directly: parts of it are drawn into pictures (`drawNode`), which become textures or files.
//
// A parent keeps its children alive, but not the reverse. Changes notify nobody.

namespace platform {

class Canvas;
class Clip;
class Group;
class Drawing;

// A plain node is a named point, such as a pivot.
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
  // These are valid only for a node that isn't rotated.
  double scaleX() const { return m_matrix.a; }
  double scaleY() const { return m_matrix.d; }
  void setScale(double scaleX, double scaleY) { m_matrix = {scaleX, 0, 0, scaleY, x(), y()}; }
  // Maps own coordinates to the parent's.
  const Matrix& matrix() const { return m_matrix; }
  void setMatrix(const Matrix& matrix) { m_matrix = matrix; }

  bool fVisible() const { return m_fVisible; }
  void setVisible(bool fVisible) { m_fVisible = fVisible; }
  // Changes the colours of everything below, after the children's own transforms. It doesn't change how much of a pixel
  // a shape covers.

  void setColors(const ColorTransform& colors);

  // The bounds of what the node draws, in own coordinates. Hidden nodes count; a point is an empty rectangle and adds
  // nothing.
  Rect bounds() const { return boundsThrough({}); }

  // The bounds in the coordinates of an ancestor.
  Rect bounds(const Node* ancestor) const;
  virtual Rect boundsThrough(const Matrix&) const { return {}; }
  // The size in the parent's coordinates.
  double width() const { return boundsThrough(m_matrix).width; }
  double height() const { return boundsThrough(m_matrix).height; }
  // Scales a node that isn't rotated. One without a size doesn't change.
  void setSize(double width, double height);

  // Draws the node and its children in own coordinates: without its matrix, colours and visibility.
  virtual void drawContent(Canvas&, const ColorTransform& /*colors*/) const {}

 private:
  friend class Group;
  friend class Clip;

  void draw(Canvas& canvas, const ColorTransform& colorsAbove) const;

  std::string m_name;
  Group* m_parent = nullptr;
  Matrix m_matrix;

  std::unique_ptr<ColorTransform> m_colors;

  int m_frameFirst = 0, m_frameLast = 0;  // the frames of its clip on which it is shown; 0: all

  bool m_fVisible = true;
};

// A node with children. The first child is at the bottom.
class Group : public Node {
 public:
  using Node::Node;
  Group* asGroup() override { return this; }

  // Moves the child here from its parent, which may be this group. The index doesn't count the child itself, and is
  // clamped.
  void addChild(Node* child) { addChildAt(child, cchild()); }
  void addChildAt(Node* child, int ichild);
  template <class T>
  void addChild(Ref<T>&& child) {
    addChild(child.get());
  }
  // Does nothing for null, and for a node that isn't a child.
  void removeChild(Node* child);

  void removeChildren();

  int cchild() const { return int(m_rgchild.size()); }
  // Null if there is no such child.
  Node* childAt(int ichild) const { return ichild >= 0 && ichild < cchild() ? m_rgchild[ichild].get() : nullptr; }
  const std::vector<Ref<Node>>& children() const { return m_rgchild; }
  // The lowest child with that name.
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
  int m_frame = 1;  // only changes in a clip
};

// A group with frames, counted from 1. A child that is shown only on certain frames is always a child, so that it can
// be found, coloured and moved at any time; on other frames it is neither drawn nor measured.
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
  // 0 for an unknown label.
  int labelFrame(std::string_view name) const;

  // Moves on by one frame for each frame of the screen, in a loop, even if the clip isn't shown.
  void play();
  void stop();
  bool fPlaying() const { return m_fPlaying; }
  // Frames out of range are clamped.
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

// All of these accept null.
class FlipbookHelper {
 public:
  // Stops the node and every clip below it at that frame; with 0, where they are.
  static void stopRecursive(Node* node, int frame);
  static void playRecursive(Node* node);
  // Plays all clips below the node, but not the node itself.
  static void playChildren(Node* node);
};

// A drawing (Drawing.h), which several nodes may share.
class Shape : public Node {
 public:
  explicit Shape(std::shared_ptr<const Drawing> drawing, std::string name = {})
      : Node(std::move(name)), m_drawing(std::move(drawing)) {}

  Rect boundsThrough(const Matrix& matrix) const override;
  void drawContent(Canvas& canvas, const ColorTransform& colors) const override;

 private:
  std::shared_ptr<const Drawing> m_drawing;
};

// A picture. Unless it is scaled, a pixel is one unit.
class PictureNode : public Node {
 public:
  explicit PictureNode(Picture picture, std::string name = {}) : Node(std::move(name)), picture(std::move(picture)) {}

  Rect boundsThrough(const Matrix& matrix) const override;
  void drawContent(Canvas& canvas, const ColorTransform& colors) const override;

  Picture picture;
};

// A text, such as a document, that belongs to the art. It draws nothing.
class TextNode : public Node {
 public:
  TextNode(std::string text, std::string name) : Node(std::move(name)), text(std::move(text)) {}

  std::string text;
};

// Draws the node's content into a new picture, with `matrix` instead of the node's own.
Picture drawNode(const Node& node, int width, int height, const Matrix& matrix);
// Draws the part `area`, given in own coordinates, with `scale` pixels to a unit. The picture is empty if the area is,
// or if a side would exceed 4096 pixels.
Picture drawNode(const Node& node, const Rect& area, double scale = 1);

}  // namespace platform
