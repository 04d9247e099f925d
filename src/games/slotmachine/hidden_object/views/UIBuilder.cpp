/*
 * Turns layout definitions held as JSON into trees of display objects for a screen. A build starts
 * with a root container named after the layout, then goes down through the "children" lists: each
 * element is made, placed under its parent and named, and if it is a container its own children
 * follow. Images, slice-9 panels and labels are made by the screen itself, containers and buttons
 * here. The layouts must have arrived before a screen is built, since an id that isn't found
 * throws.
 */
#include "games/slotmachine/hidden_object/views/UIBuilder.h"

#include "base/Error.h"
#include "display/text_rendering/Label.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"
#include "platform/glaze/TextureButton.h"
#include "services/loading/Qloadmgr.h"

namespace slotmachine::hidden {

namespace uiBuilder_cpp {

using platform::Json;

// Sizes the button from its "normal" texture only. One unit is taken off each side before scaling:
// a frame of 300 by 400 with scales 2 and 0.5 gives 299 * 2 = 598 by 399 * 0.5 = 199.5. The margin
// also comes from the "normal" texture and serves all four sides.
Ref<Container> getButtonSlice9(SpriteUI* screen, const Json& definition) {
  auto of = [&](std::string_view state) { return definition[state]["tx"].text(""); };
  const Rect& frame = screen->getTexture(of("normal"))->frame();
  double margin = UIBuilder::getSlice9Margins(of("normal"));
  PerState<std::string> txname{.up = of("normal"), .over = of("hover"), .down = of("down"), .disabled = of("off")};
  return make<SHOButtonSlice9>(screen, txname, Slice9(margin, margin, margin, margin),
                               (frame.width - 1) * definition["normal"]["scaleX"].number(1),
                               (frame.height - 1) * definition["normal"]["scaleY"].number(1));
}

Ref<Container> getButton(SpriteUI* screen, const Json& definition) {
  auto of = [&](std::string_view state) { return screen->getTexture(definition[state]["tx"].text("")); };
  return make<glaze::TextureButton>(of("normal"), of("down"), of("hover"), of("off"));
}

DisplayObject* addElement(SpriteUI* screen, Container* parent, const Json& element) {
  std::string type = element["type"].text(""), txname = element["tx"].text("");
  // An element without a width or height gets 100. Images ignore both values and take only the
  // position.
  Rect rc{element["x"].number(), element["y"].number(), element["width"].number(100), element["height"].number(100)};
  if (type == "image") return screen->addImage(parent, txname, {rc.x, rc.y});
  if (type == "sprite9") return screen->addSlice9(parent, txname, UIBuilder::getSlice9Margins(txname), rc);
  if (type == "label") {
    // The text in the layout is a key for LS, not the words themselves. A label without one starts
    // empty.
    return screen->addLabel(parent, element.has("text") ? LS(element["text"].text("")) : FString::Empty, rc,
                            element["size"].number(85), element["color"].whole(),
                            FontsManager::getKtypefaceByName(element["font"].text("")));
  }
  // The throw covers a missing type too, as that reads as an empty string. It leaves the build
  // before the element is added to its parent.
  Ref<Container> sprite = type == "sprite"    ? make<Container>()
                          : type == "button"  ? getButton(screen, element)
                          : type == "button9" ? getButtonSlice9(screen, element)
                                              : throw Error("A layout has an element of the unknown type ", type);
  sprite->setPosition(rc.x, rc.y);
  parent->addChild(sprite);
  return sprite;
}

void addChildren(SpriteUI* screen, Container* parent, const Json& definition) {
  for (const Json& element : definition["children"].elements()) {
    DisplayObject* dob = addElement(screen, parent, element);
    dob->setName(element["name"].text(""));
    // Children listed under an element that isn't a container are skipped without an error.
    if (Container* container = dob->asContainer()) addChildren(screen, container, element);
  }
}

}  // namespace uiBuilder_cpp

void UIBuilder::init(const Callback<void()>& initCallback, const std::string& jsonPath) {
  Qloadmgr::addFile(jsonPath, {this, &UIBuilder::onFile, initCallback});
}

void UIBuilder::onFile(const Callback<void()>& initCallback, const platform::Json& json) {
  m_layouts = json;
  initCallback();
}

Ref<Container> UIBuilder::getUI(SpriteUI* screen, std::string_view id) const {
  if (!m_layouts.has(id)) throw Error("The provided id: ", id, " does not match any ui definition");
  auto root = make<Container>();
  root->setName(std::string(id));
  uiBuilder_cpp::addChildren(screen, root, m_layouts[id]);
  return root;
}

// Panels and nine-part buttons share this rule, so a change here alters the size of the corners of
// both.
double UIBuilder::getSlice9Margins(std::string_view txname) {
  return txname == tx("menu/panel_base") ? 150 : 90;
}

}  // namespace slotmachine::hidden
