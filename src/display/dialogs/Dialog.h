#pragma once

#include <vector>

#include "core/broadcasting/Triggers.h"
#include "display/SpriteX.h"
#include "display/dialogs/StyleDialog.h"
#include "display/modal/Kmodal.h"

namespace platform {
struct KeyInput;
class Window;
}  // namespace platform

namespace display {

class SpriteContentContainer;

// A framed panel with a header, a close button, a content and a row of buttons at the bottom:
//
//   class DialogRename : public Dialog {
//    public:
//     explicit DialogRename(Autocleaner* owner)
//         : Dialog(owner, KstyleDialog::Standard, nullptr, 1200, 100, LS("qy.rename.title"), true) {
//       spriteContent()->addChild(m_input = mkTextinput(style()->styleTextinput(), widthContent()));
//       addCancelButton();
//       addConfirmButton({}, true, {this, &DialogRename::onOk});
//     }
//   };
//   make<DialogRename>(this)->showModal(Kmodal::Shell);
//
// The dialog owns whatever its `mk…` functions make, and ends when it is closed or with its owner. For a text and one
// or two buttons there are the message boxes (display/message_boxes/Messagebox.h).
//
// Escape presses the close button, or else the first cancel button, and Enter the first confirm button, provided that a
// click could reach it. Enter never buys, and goes to the text field with the focus if that has a use for it.
class Dialog : public SpriteXAbstract, public Triggering, public Autocleaner {
 public:
  // A negative width or height is the content's own. Without a content, the dialog starts with an empty container.
  Dialog(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, DisplayObject* dobContent,
         double widthContent = -1, double heightContent = -1, const FString& stTitle = {}, bool fBottomButtons = false,
         bool fHeader = true);

  // `trig_close` fires when the dialog begins to close; `trig_buttonClose` fires before it if the close button was
  // clicked.
  const Trig trig_close = trigNext(), trig_buttonClose = trigNext();
  // When off, `close()` only fires `trig_close`, and the owner removes the dialog.
  bool fAutoRemoveAndDisposeOnClose = true;
  // The buttons that Enter and Escape press; they may be changed.
  Weak<Button> buttonEnter, buttonEscape;

  // The room for the content in a dialog that fills the whole stage (2880 by 2160), and in one of a given size.
  static double computeFullscreenContentWidth(const Ref<StyleDialog>& style);
  static double computeFullscreenContentHeight(const Ref<StyleDialog>& style, bool fHeader, bool fBottomButtons);
  static double computeContentWidth(double width, const Ref<StyleDialog>& style);
  static double computeContentHeight(double height, const Ref<StyleDialog>& style, bool fHeader, bool fBottomButtons);

  Autoclean& autoclean() override { return m_autoclean; }
  Txman* txman() override { return m_txman; }
  const Ref<StyleDialog>& style() const { return m_style; }

  DisplayObject* dobContent() const;
  Container* spriteContent() const;
  // Takes the previous content out without disposing it.
  void setSpriteContent(DisplayObject* dobContent);
  double widthContent() const;
  double heightContent() const;
  // For a dialog that knows its size only once it is filled. To be called before it is shown; negative: the content's
  // own.
  void resizeContent(double widthContent = -1, double heightContent = -1);
  // The size of the frame, without the part of the close button that juts out.
  double width() const override;
  double height() const override;

  uint32_t colorBackground() const;
  void setColorBackground(uint32_t rgb);
  void setStTitle(const FString& stTitle);
  void setEnabled(bool fEnabled) { setTouchable(fEnabled); }

  void showModal(Kmodal* kmodal);
  virtual void close();
  // Takes the dialog off its modal layer or out of its parent. One that isn't disposed may be shown again.
  void remove(bool fDispose);

  void addHelpButton(const Clicked& functionClick);
  void addBackButton(const Clicked& functionClick);
  void addCustomBackButton(Button* button);
  void removeBackButton();
  // Adds the object to the left of those that already stand at the top right.
  void addTopRightDob(DisplayObject* dob);

  // Each new button stands to the left of the previous ones. Its callback runs before the dialog closes. Without a
  // text, the buttons read "OK" and "Cancel".
  Button* addConfirmButton(const FString& st = {}, bool fCloseWhenClicked = true,
                           const Clicked& functionClick = nullptr);
  Button* addCancelButton(const FString& st = {}, bool fCloseWhenClicked = true,
                          const Clicked& functionClick = nullptr);
  Button* addBuyButtonCoins(double coin, bool fCloseWhenClicked = true, const Clicked& functionClick = nullptr);
  Button* addBuyButtonGems(int32_t gem, bool fCloseWhenClicked = true, const Clicked& functionClick = nullptr);
  Button* addBottomButton(const Ref<Button>& button, bool fCloseWhenClicked = true, bool fAddToLeft = true);
  // These two don't dispose the button that they take off.
  void removeBottomButton(Button* button);
  void replaceBottomButton(Button* buttonOld, const Ref<Button>& buttonNew, bool fCloseWhenClicked);

 protected:
  void onDispose() override;
  Autocleaner* autocleaner() override { return this; }
  Filterman* filterman() override;

 private:
  Ref<DisplayObject> mkBackground();
  void layOut();
  void closeOnClick(Button* button, bool fClose);
  void onCloseButton();
  void listenToKeys();
  void stopListeningToKeys();
  void onAddedToStage();
  void onKey(const platform::KeyInput& key);

  Autoclean m_autoclean;
  const Ref<Txman> m_txman;
  Ref<Filterman> m_filterman;
  const Ref<StyleDialog> m_style;
  const bool m_fHeader, m_fBottomButtons;
  Ref<DisplayObject> m_background;
  Ref<SpriteContentContainer> m_container;
  Ref<Label> m_labelTitle;
  Ref<Button> m_buttonClose, m_buttonHelp, m_buttonBack;
  std::vector<Ref<Button>> m_rgbuttonBottom;  // both rows from left to right
  std::vector<Ref<DisplayObject>> m_rgdobTopRight;
  Ref<Kmodal> m_kmodal;            // the modal layer on which the dialog is shown
  Ref<platform::Window> m_window;  // the window whose keys the dialog listens to
};

}  // namespace display
