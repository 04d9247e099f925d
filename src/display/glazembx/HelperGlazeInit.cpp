#include "display/glazembx/HelperGlazeInit.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "display/glazembx/Viewport.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/error_dialogs/HelperSystemDialog.h"
#include "services/game_context/Plat.h"

namespace display {

namespace helperGlazeInit_cpp {
SpriteGlazeRoot* glazeRoot = nullptr;
Ref<glaze::Container>& vellumRoot() {
  static Ref<glaze::Container> root;
  return root;
}
HelperGlazeInit* instance = nullptr;
// The largest drawing buffer, in pixels a side, that software rendering can keep up with.
constexpr int kLargestSoftwareBuffer = 2048;
}  // namespace helperGlazeInit_cpp

SpriteGlazeRoot::SpriteGlazeRoot() {
  if (helperGlazeInit_cpp::glazeRoot) throw Error("Only a single instance of SpriteGlazeRoot can be constructed");
  helperGlazeInit_cpp::glazeRoot = this;
}

SpriteGlazeRoot::~SpriteGlazeRoot() {
  if (helperGlazeInit_cpp::glazeRoot == this) helperGlazeInit_cpp::glazeRoot = nullptr;
}

SpriteGlazeRoot* SpriteGlazeRoot::instance() {
  return helperGlazeInit_cpp::glazeRoot;
}

void SpriteGlazeRoot::holdTouches(bool fHold) {
  if (instance()) instance()->setTouchGroup(fHold);
}

void SpriteVellumRoot::setInstance(glaze::Container* sprite) {
  Ref<glaze::Container>& root = helperGlazeInit_cpp::vellumRoot();
  if (root && sprite && !root->fDisposed()) throw Error("SpriteVellumRoot.instance already set. ");
  root = sprite;
}

glaze::Container* SpriteVellumRoot::instance() {
  return helperGlazeInit_cpp::vellumRoot();
}

HelperGlazeInit::HelperGlazeInit() {
  helperGlazeInit_cpp::instance = this;
}

HelperGlazeInit::~HelperGlazeInit() {
  if (helperGlazeInit_cpp::instance == this) helperGlazeInit_cpp::instance = nullptr;
}

HelperGlazeInit* HelperGlazeInit::instance() {
  return helperGlazeInit_cpp::instance;
}

void HelperGlazeInit::init(platform::Window* window, int32_t widthStage, int32_t heightStage,
                           const Callback<void()>& functionComplete, glaze::DisplayObject* spriteSplitScreenRightSide,
                           bool fForceSoftwareMode) {
  m_widthStage = widthStage;
  m_heightStage = heightStage;
  m_functionComplete = functionComplete;
  m_spriteSplitScreenRightSide = spriteSplitScreenRightSide;
  m_fForceSoftwareMode = fForceSoftwareMode;
  m_engine = make<glaze::Engine>(window, widthStage, heightStage);
  Delayer::nextFrame({this, &HelperGlazeInit::start});
}

void HelperGlazeInit::start() {
  if (fDisposed()) return;
  if (m_fForceSoftwareMode) Output::warn(this, "Forcing into software mode");
  bool fSoftware = m_fForceSoftwareMode || !m_engine->makeContext();
  if (fSoftware && !m_engine->makeContext(platform::RenderMode::Software)) {
    Output::error(this, "Glaze init failed after attempting cpu fallback");
    return;
  }
  platform::Window& window = m_engine->window();
  m_engine->stage().addChildAt(make<SpriteGlazeRoot>().get(), 0);
  if (fSoftware && std::max(window.width(), window.height()) > helperGlazeInit_cpp::kLargestSoftwareBuffer) {
    HelperSystemDialog::createAndShowError(
        text("Hardware acceleration is required when using a high-resolution display. Please enable hardware "
             "acceleration in your browser. You may contact support at ",
             HelperErrorMessage::stSupportAddress()));
    return;
  }
  window.resized.add({this, &HelperGlazeInit::onStageResize});
  onStageResize();
  m_engine->start();
  // Drawing stops only when the window is hidden: one that merely lost the focus is still looked at.
  window.hidden.add({this, &HelperGlazeInit::deactivate});
  window.shown.add({this, &HelperGlazeInit::activate});
  m_functionComplete.callOnce();
}

void HelperGlazeInit::onDispose() {
  if (!m_engine) return;
  platform::Window& window = m_engine->window();
  window.resized.remove({this, &HelperGlazeInit::onStageResize});
  window.hidden.remove({this, &HelperGlazeInit::deactivate});
  window.shown.remove({this, &HelperGlazeInit::activate});
  m_engine->dispose();
}

void HelperGlazeInit::onStageResize() {
  const platform::Window& window = m_engine->window();
  ViewportFit fit{double(window.width()), double(window.height()), double(m_widthStage),       double(m_heightStage),
                  Plat::fAndroid(),       m_fSplitScreen,          double(m_dyForSoftKeyboard)};
  m_engine->setViewport(fit.viewport());
  if (!m_spriteSplitScreenRightSide) return;
  Rect panel = fit.rightSidePanel();
  m_spriteSplitScreenRightSide->setPosition(panel.x, panel.y);
  m_spriteSplitScreenRightSide->setWidth(panel.width);
  m_spriteSplitScreenRightSide->setHeight(panel.height);
}

void HelperGlazeInit::setFSplitScreen(bool fSplitScreen) {
  if (fSplitScreen == m_fSplitScreen) return;
  m_fSplitScreen = fSplitScreen;
  if (m_engine) onStageResize();
}

void HelperGlazeInit::updateViewportForSoftKeyboard(const std::optional<Rect>& rcNativeTextfield) {
  const platform::Window& window = m_engine->window();
  // The keyboard comes up some time after a field has asked for it.
  if (rcNativeTextfield && (!m_rcSoftkeyboard || m_rcSoftkeyboard->fEmpty())) {
    double width = window.width(), height = window.height();
    m_rcSoftkeyboard = Plat::fAndroid() ? Rect{0, height * (1 - 0.55), width, height * 0.55} : window.softKeyboard();
  }
  int32_t dy = softKeyboardShift(rcNativeTextfield, m_rcSoftkeyboard.value_or(Rect()), m_dyForSoftKeyboard);
  if (dy == m_dyForSoftKeyboard) return;
  m_dyForSoftKeyboard = dy;
  onStageResize();
}

}  // namespace display
