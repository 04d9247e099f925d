/*
 * Shows errors in one of two ways, each behind a factory with the same call. The plain dialog
 * draws its own box on the engine's overlay and follows the stage's size; the other is a message
 * box on the modal layers. If the plain factory can't get a working engine, it shows a blocking
 * error screen in the window and returns null instead of a dialog. In the two dialogs, the OK
 * callback is kept by the dialog and run through `callOnce`.
 */
#include "display/system_dialogs/SystemDialogs.h"

#include <algorithm>

#include "display/buttons/ButtonText.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/layout/HelperDob.h"
#include "display/message_boxes/Messagebox.h"
#include "display/text_rendering/Label.h"
#include "platform/picture/Canvas.h"
#include "platform/window/ErrorScreen.h"
#include "platform/window/Window.h"

namespace display {

namespace systemDialogs_cpp {

// The dialog is laid out in a frame of its own, which is scaled to fit the window.
class DialogSysNoGlaze : public Container, public IDialogSystem {
 public:
  DialogSysNoGlaze(glaze::Stage& stage, const std::string& stBody, const std::string& stTitle,
                   const Callback<void()>& onOK)
      : m_onOK(onOK), m_stage(&stage) {
    // Setters change the builder they are called on, so the button and the title start from
    // copies; the body comes last and uses up `style` itself.
    BuilderStyleText style = StyleText::build().ktypeface(Ktypeface::Arial).color(0xFFFFFF);
    Ref<Button> button;
    if (onOK) {
      Ref<StyleButton> styleButton = StyleButtonColors::build()
                                         .colorUp(0x005C2E)
                                         .colorOver(0x00733A)
                                         .styleText(BuilderStyleText(style).size(30).centerXY().finish())
                                         .ksoundClick(nullptr)
                                         .finish();
      button =
          make<ButtonText>(nullptr, styleButton, FS("OK"), 180, 60, Button::Clicked{this, &DialogSysNoGlaze::onOk});
    }
    auto title = make<LabelString>(nullptr, stTitle, BuilderStyleText(style).size(44).centerX().finish(), 1);
    auto body = make<LabelString>(nullptr, stBody, style.size(30).finish(), 1);

    // The box grows with its text: first in height, and then in width.
    Rect box;
    // A title of 50, a body of 100 and a button of 60 need 50 + 100 + 50 + 60 + 40 = 300, which is
    // raised to 540, so the first width will do and the box is 640 by 540 at (640, 270). A longer
    // text that reaches the limit of 1040 is laid out again at 1200 and then at 1880. The layout
    // widths must be set before the heights are read, as wrapping depends on them.
    for (double width : {640, 1200, 1880}) {
      title->setWidthLayout(width - 2 * kInset);
      body->setWidthLayout(width - 2 * kInset);
      // The insets are one above the title, three between title and body, and one below. A button
      // adds four, of which three lie beneath it, so at least two remain between it and the body
      // as long as the height isn't cut to the limit.
      double height = title->height() + body->height() + 5 * kInset + (button ? button->height() + 4 * kInset : 0);
      height = std::ceil(std::clamp(height, 540., kHeight - 40));
      box = {(kWidth - width) / 2, std::trunc((kHeight - height) / 2), width, height};
      if (height < kHeight - 40) break;
    }
    addChild(make<glaze::Quad>(kWidth, kHeight, 0, 0.1));
    addBox(box);
    Layr::listV(Krefpt::Top, box.y + kInset, {title, 3 * kInset, body}, this);
    Layr::alignX(Krefpt::Left, box.x + kInset, {title, body});
    if (button) {
      Layr::alignY(Krefpt::Bottom, box.bottom() - 3 * kInset, button, this);
      Layr::centerX(kWidth / 2, button);
    }

    stage.addChild(this);
    stage.resized.add({this, &DialogSysNoGlaze::sizeToStage});
    if (onOK && stage.window()) stage.window()->keyChanged.add({this, &DialogSysNoGlaze::onKey});
    // `resized` reports later changes, so the first fit has to be made by hand.
    sizeToStage();
  }

  void close() override { removeFromParent(true); }

 private:
  static constexpr double kWidth = 1920, kHeight = 1080, kInset = 10;

  void onDispose() override {
    // The stage is held weakly and may be gone before the dialog, hence the tests. The listeners
    // have to go, as they point to this object.
    if (m_stage) m_stage->resized.remove({this, &DialogSysNoGlaze::sizeToStage});
    if (m_stage && m_stage->window()) m_stage->window()->keyChanged.remove({this, &DialogSysNoGlaze::onKey});
    Container::onDispose();
    // The texture was made by addBox for this dialog alone, so it is released here, after the
    // container that holds the image showing it.
    m_textureBox->dispose();
    m_onOK = nullptr;
  }

  void addBox(const Rect& box) {
    // The canvas is 4 larger than the box, leaving 2 on each side for the stroke along the
    // outline; the image is then moved back by 2. A box of 640 by 540 at (640, 270) gives a canvas
    // of 644 by 544 at (638, 268).
    platform::Canvas canvas(int(box.width) + 4, int(box.height) + 4);
    platform::Path outline = platform::Path::roundedRect({2, 2, box.width, box.height}, 12.5);
    canvas.fill(outline, 0x008F48);
    canvas.stroke(outline, 3, 0x6FBC8F);
    m_textureBox = glaze::GpuTexture::fromPicture(canvas.finish());
    Ref<glaze::Image> image = make<glaze::Image>(m_textureBox);
    image->setPosition(box.x - 2, box.y - 2);
    addChild(image);
  }

  void sizeToStage() {
    // The smaller ratio lets the whole frame fit, and the rest is split evenly. A stage of 1280 by
    // 1024 gives min(0.667, 0.948) = 0.667, so the frame becomes 1280 by 720 and is placed at (0,
    // 152).
    double scale = std::min(m_stage->stageWidth() / kWidth, m_stage->stageHeight() / kHeight);
    setScale(scale);
    setPosition((m_stage->stageWidth() - kWidth * scale) / 2, (m_stage->stageHeight() - kHeight * scale) / 2);
  }

  void onKey(const platform::KeyInput& key) {
    // Repeats are ignored, so an Enter key still held down from before the dialog appeared doesn't
    // dismiss it unread.
    if (key.fDown && !key.fRepeat && key.code == platform::key::Enter) onOk();
  }

  void onOk() {
    // The callback runs before the dialog closes, because disposal clears `m_onOK`.
    m_onOK.callOnce();
    close();
  }

  KeptCallback<void()> m_onOK;
  const Weak<glaze::Stage> m_stage;
  Ref<glaze::Texture> m_textureBox;
};

// An error has no close button, and without a callback no button at all.
class DialogErrorGlaze : public Messagebox, public IDialogSystem {
 public:
  // The limit of 800 counts bytes, not characters, and includes the error number, which the
  // factory has already added to the message.
  DialogErrorGlaze(const std::string& stMessage, const std::string& stHeading, const Callback<void()>& onOK)
      : Messagebox(nullptr, KstyleDialog::Standard->clone().styleButtonClose(nullptr).finish(), FS(stHeading),
                   FS(stMessage), bool(onOK), nullptr, stMessage.size() > 800 ? 2500 : widthContentDefault),
        m_onOK(onOK) {
    if (onOK) addConfirmButton(FS("OK"), true, {this, &DialogErrorGlaze::onOk});
  }

  void close() override { Messagebox::close(); }

 private:
  // Runs the callback without closing the box itself, unlike `onOk` of the plain dialog.
  void onOk() { m_onOK.callOnce(); }

  KeptCallback<void()> m_onOK;
};

}  // namespace systemDialogs_cpp

FactoryNoGlazeDialog::FactoryNoGlazeDialog(platform::Window* window) : m_window(window) {}

Ref<IDialogSystem> FactoryNoGlazeDialog::createAndShowError(const std::string& stMessage, const std::string& stHeading,
                                                            const Callback<void()>& onOK, int32_t kError) {
  std::string stBody = kError > 0 ? text(stMessage, "\nError ", kError) : stMessage;
  glaze::Engine* engine = HelperGlazeInit::instance() ? HelperGlazeInit::instance()->engine() : nullptr;
  // A lost GL context is no reason to give up: the engine gets one chance to make a new one before
  // the window is used instead.
  if (engine && !engine->fDisposed() && (engine->fContextValid() || engine->makeContext())) {
    return make<systemDialogs_cpp::DialogSysNoGlaze>(engine->overlay(), stBody, stHeading, onOK);
  }
  if (m_window) {
    // This waits for the player, so the callback runs before the caller gets its result. There is
    // no dialog left to close by then, and callers must be ready for null.
    platform::ErrorScreen(m_window, stHeading, stBody).waitForPlayer();
    onOK();
  }
  return nullptr;
}

Ref<IDialogSystem> FactorySysGlazeDialog::createAndShowError(const std::string& stMessage, const std::string& stHeading,
                                                             const Callback<void()>& onOK, int32_t kError) {
  auto dialog = make<systemDialogs_cpp::DialogErrorGlaze>(kError > 0 ? text(stMessage, "\nError :", kError) : stMessage,
                                                          stHeading, onOK);
  dialog->showModal(Kmodal::Shell);
  // The dialog has a stage only after `showModal` has put it there, so the move has to come
  // second. It takes the dialog out of its modal layer and makes it a child of the stage itself.
  if (dialog->stage()) HelperDob::moveToParent(dialog, dialog->stage());
  return dialog;
}

}  // namespace display
