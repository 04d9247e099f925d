#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/formats/Xml.h"
#include "platform/picture/Canvas.h"

namespace standin {

// A drawing in SVG, as far as decks of playing cards use it: shapes in plain colours, groups, uses and clips. Texts,
// gradients and style sheets are left out.
class Svg {
 public:
  // Throws an Error for what is no XML.
  explicit Svg(std::string_view text);

  bool has(std::string_view stId) const { return m_elements.contains(stId); }
  // One element with all that it holds, in the drawing's own units.
  void draw(platform::Canvas& canvas, std::string_view stId) const;

 private:
  // What an element passes on to those in it.
  struct Pen {
    std::string fill = "#000000", stroke = "none";
    double width = 1, alpha = 1;
  };
  void index(const platform::Xml& element);
  void draw(platform::Canvas& canvas, const platform::Xml& element, Pen pen, int depth) const;

  platform::Xml m_root;
  std::map<std::string, platform::Xml, std::less<>> m_elements;  // by id
};

// The outline that a path's data describes, up to the first mistake in it.
platform::Path pathOf(std::string_view data);

}  // namespace standin
