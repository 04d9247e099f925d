/*
 * Makes the pictures, labels and buttons of the game's screens and finds the elements of a layout.
 * What the add functions make goes through place() into a container, which keeps it alive; callers
 * get a plain pointer. The path functions share elementAt(), which walks down from m_root and
 * throws on a mismatch. The auto-spin checkbox and the player's setting follow each other: a click
 * sends a request, and a changed setting or an answer sets the checkbox again.
 */
#include "games/slotmachine/hidden_object/views/SpriteUI.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "display/checkboxes/Checkbox.h"
#include "display/layout/HelperDob.h"
#include "display/text_rendering/Label.h"
#include "games/slotmachine/hidden_object/SHOAudioManager.h"
#include "games/slotmachine/hidden_object/views/SHOParticleSystems.h"
#include "games/slotmachine/hidden_object/views/UIBuilder.h"
#include "platform/glaze/TextureButton.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace slotmachine::hidden {

namespace spriteUI_cpp {

constexpr double kLabelMost = 2048;

// The disabled state has a picture of its own, so an alpha of 1 keeps it from being faded as well.
Ref<StyleButton> styleOf(const PerState<std::string>& txname, const Slice9& slice) {
  return StyleButtonTx::build()
      .txnameUp(txname.up)
      .txnameOver(txname.over)
      .txnameDown(txname.down)
      .txnameDisabled(txname.disabled)
      .alphaDisabled(1)
      .slice(slice)
      .ksoundClick(SHOAudioManager::click)
      .finish();
}

// Objects take no touches unless asked to, so that pictures and labels don't keep them from what
// lies below. The returned pointer is valid only while the container holds the object.
template <class T>
T* place(Container* container, const Ref<T>& dob, double x, double y, bool fTouchable = false) {
  dob->setPosition(x, y);
  dob->setTouchable(fTouchable);
  container->addChild(dob);
  return dob;
}

}  // namespace spriteUI_cpp

SHOButtonSlice9::SHOButtonSlice9(Autocleaner* owner, const PerState<std::string>& txname, const Slice9& slice,
                                 double width, double height)
    : Button(owner, spriteUI_cpp::styleOf(txname, slice), nullptr, width, height) {}

SpriteUI::SpriteUI(Autocleaner* owner, SHOAssetManager* assets, std::string_view id)
    : SpriteView(owner), m_assets(assets) {
  // Without a layout m_root stays empty, and the path functions must not be called, since
  // elementAt() starts from it.
  if (id != NO_UI) addChild(m_root = assets->uiBuilder->getUI(this, id));
}

SpriteUI::~SpriteUI() = default;

void SpriteUI::onDispose() {
  SpriteView::onDispose();
  // Only the placeholder was made by this view itself. It goes after the base class has cleaned
  // up, as images may use it until then.
  if (m_texturePlaceholder) m_texturePlaceholder->dispose();
}

// Takes the path name by name: for "a.b" it looks for "a" among the children of m_root, then for
// "b" among those of "a". Only direct children count, and only the last element has to be a T.
template <class T>
T* SpriteUI::elementAt(std::string_view path, std::string_view stKind) const {
  DisplayObject* element = m_root;
  for (std::string_view name : HelperString::split(path, '.')) {
    // A label has children, but they aren't elements of the layout.
    Container* container = dynamic_cast<Label*>(element) ? nullptr : element->asContainer();
    if (!container) throw Error("The child with name: ", element->name(), " is not a container!");
    element = nullptr;
    // Runs backwards without stopping at a match, so that among children with the same name the
    // one with the lowest index wins.
    for (int i = container->cchild() - 1; i >= 0; --i) {
      if (container->childAt(i)->name() == name) element = container->childAt(i);
    }
    if (!element) throw Error("The child with name: ", name, " does not exist in container: ", container->name());
  }
  if (T* typed = dynamic_cast<T*>(element)) return typed;
  throw Error("The child with path: ", path, " is not a ", stKind, "!");
}

Container* SpriteUI::getSpriteByPath(std::string_view path) const {
  // "Sprite" is just the word for the error message; whatever derives from Container is accepted.
  return elementAt<Container>(path, "Sprite");
}

glaze::TextureButton* SpriteUI::getButtonByPath(std::string_view path) const {
  return elementAt<glaze::TextureButton>(path, "Button");
}

SHOButtonSlice9* SpriteUI::getButton9ByPath(std::string_view path) const {
  return elementAt<SHOButtonSlice9>(path, "SHOButtonSlice9");
}

Label* SpriteUI::getLabelByPath(std::string_view path) const {
  return elementAt<Label>(path, "Label");
}

glaze::Texture* SpriteUI::getTexture(const std::string& txname) {
  if (!txname.empty()) return mkTexture(txname);
  // Made at the first need and then shared by all nameless pictures of this view.
  if (!m_texturePlaceholder) m_texturePlaceholder = glaze::GpuTexture::fromColor(0xFFFF0000, 100, 100);
  return m_texturePlaceholder;
}

glaze::Image* SpriteUI::addImage(Container* container, const std::string& txname, Point at) {
  glaze::Texture* texture = getTexture(txname);
  // A texture without a size is only reported. The image is added all the same, so callers can
  // rely on the result.
  if (!texture->width() || !texture->height()) {
    Output::error(this, "UIBuilder::getImage invalid with stTexture: ", txname, " width: ", texture->width(),
                  " height: ", texture->height());
  }
  return spriteUI_cpp::place(container, make<glaze::Image>(texture), at.x, at.y);
}

glaze::Image* SpriteUI::addImageIn(Container* container, const std::string& txname, const Rect& rc) {
  // The image is placed at the middle of the box and then turns on its own middle, so scaling
  // keeps it centred. For the box {160, 60, 2560, 1340} that point is (1440, 730).
  glaze::Image* image = addImage(container, txname, rc.center());
  image->alignPivot();
  HelperDob::scaleToFit(image, rc.width, rc.height);
  return image;
}

Container* SpriteUI::addSlice9(Container* container, const std::string& txname, double margin, const Rect& rc) {
  auto sprite = make<Container>();
  auto textures = make<TexturesSlice9>(getTexture(txname), Slice9(margin, margin, margin, margin));
  spriteUI_cpp::place(sprite, textures->buildSprite(rc.width, rc.height, false, false), 0, 0);
  // The picture inside takes no touches, but the container around it must, because buttons may be
  // added to it. Children are placed from the corner of `rc`: in a panel at (700, 300), a child at
  // (270, 0) appears at (970, 300).
  return spriteUI_cpp::place(container, sprite, rc.x, rc.y, true);
}

Label* SpriteUI::addLabel(Container* container, const FString& st, Rect rc, double fontSize, uint32_t color,
                          const Ktypeface* ktypeface, const Kalign* kalignX) {
  using spriteUI_cpp::kLabelMost;
  if (rc.width > kLabelMost) Output::trace(this, "WARNING: WIDTH EXCEEDED 2048!");
  if (rc.height > kLabelMost) Output::trace(this, "WARNING: HEIGHT EXCEEDED 2048!");
  Ref<StyleText> style = StyleText::build()
                             .ktypeface(ktypeface ? ktypeface : FontsManager::BSFB_70)
                             .size(fontSize)
                             .color(color)
                             .kalignX(kalignX ? kalignX : Kalign::Center)
                             .centerY()
                             .finish();
  // A box that is too large is cut after the warning, and its corner stays. Centred text therefore
  // moves: with a width of 2280 its middle is at 1024 instead of 1140.
  return spriteUI_cpp::place(
      container, mkLabel(st, style, std::min(rc.width, kLabelMost), std::min(rc.height, kLabelMost)), rc.x, rc.y);
}

SHOButtonSlice9* SpriteUI::addButton(Container* container, std::string_view stColor, const FString& st, const Rect& rc,
                                     const Clicked& functionClick, double fontSize) {
  // The colour selects the files: "green" gives menu/btn_green_base, and the suffixes name the
  // other states. The disabled picture is grey for every colour.
  std::string txname = tx(text("menu/btn_", stColor, "_base"));
  PerState<std::string> txnames{.up = txname,
                                .over = txname + "_mouseover",
                                .down = txname + "_mousepressed",
                                .disabled = tx("menu/btn_grey_base")};
  auto button = make<SHOButtonSlice9>(this, txnames, Slice9(60, 96, 60, 60), rc.width, rc.height);
  button->onTriggered(functionClick);
  // The caption is exactly in the middle, since these buttons have no shadow on one side.
  if (st) addLabel(button, st, {0, 0, rc.width, rc.height}, fontSize, FontsManager::COLOR_WHITE, FontsManager::DPB_70);
  return spriteUI_cpp::place(container, button, rc.x, rc.y, true);
}

SHOParticleSystemsGroup* SpriteUI::addParticles(Container* container, std::string_view groupName, Point at,
                                                double secondsEmitting, double secondsDestroy) {
  auto group = make<SHOParticleSystemsGroup>(*m_assets->particles, groupName, secondsEmitting, secondsDestroy);
  return spriteUI_cpp::place(container, group, at.x, at.y);
}

void SpriteUI::addCheckboxAutoSpin(Point at) {
  PlayerMe* me = Pcache::playerMe();
  m_checkboxAutoSpin = mkCheckbox(KstyleCheckbox::Standard, LS("qy.games_menu.checkbox_autospin"),
                                  me->fAutoSpinSlotMachine(), {this, &SpriteUI::onCheckboxAutoSpin});
  spriteUI_cpp::place(this, m_checkboxAutoSpin, at.x, at.y, true);
  // Follows after the checkbox is made, because the handler uses it without a check.
  subscribe(me, me->prop_fAutoSpinSlotMachine, {this, &SpriteUI::onPlayerAutoSpinChanged});
}

// Changes the setting. The checkbox follows when the server has answered, whatever the answer is.
void SpriteUI::onCheckboxAutoSpin() {
  PlayerMe* me = Pcache::playerMe();
  // Setting the checkbox from code may lead here too; then both values agree and no request is
  // sent.
  if (m_checkboxAutoSpin->fChecked() == me->fAutoSpinSlotMachine()) return;
  // The request is made with m_assets and not with this view, so the answer may arrive after the
  // view was disposed. That is why the handler asks fDisposed().
  me->changeSettings(m_assets, {this, &SpriteUI::onPlayerAutoSpinChanged})
      .fAutoSpinSlotMachine(m_checkboxAutoSpin->fChecked())
      .finish();
}

void SpriteUI::onPlayerAutoSpinChanged() {
  if (!fDisposed()) m_checkboxAutoSpin->setChecked(Pcache::playerMe()->fAutoSpinSlotMachine());
}

void SpriteUI::addPaddingFullScreen(Container* container, double alphaDark) {
  Ref<glaze::Quad> quad = mkQuad(SHOStatics::GLAZE_WIDTH, SHOStatics::GLAZE_HEIGHT, 0);
  quad->setAlpha(alphaDark);
  // Index 0 puts the cover below the container's other children, which can still be touched.
  container->addChildAt(quad, 0);
}

}  // namespace slotmachine::hidden
