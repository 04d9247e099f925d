#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/formats/Xml.h"
#include "platform/picture/Canvas.h"

namespace standin {

// A drawing in SVG, as far as decks of playing cards need it: shapes in plain colours, groups, uses and clips. Texts,
// gradients and style sheets aren't supported.
class Svg {
 public:
  // Reads a drawing. Throws an Error if the text isn't XML.
  explicit Svg(std::string_view text);

  bool has(std::string_view stId) const { return m_elements.contains(stId); }
  // Draws one element with everything in it, in the drawing's own units.
  void draw(platform::Canvas& canvas, std::string_view stId) const;

 private:
  // The style that an element passes on to the elements in it.
  struct Pen {
    std::string fill = "#000000", stroke = "none";
    double width = 1, alpha = 1;
  };
  void index(const platform::Xml& element);
  void draw(platform::Canvas& canvas, const platform::Xml& element, Pen pen, int depth) const;

  platform::Xml m_root;
  std::map<std::string, platform::Xml, std::less<>> m_elements;  // by id
};

// The outline that a path's data describes, up to the first error in it.
platform::Path pathOf(std::string_view data);

}  // namespace standin
