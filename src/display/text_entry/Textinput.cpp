/*
 * Implements a text field that swaps between two states. Without the focus, labels draw the text
 * or the prompt; with it, a TextEditor lies over the frame and takes the keys, and the existence
 * of that editor is what having the focus means. Typed text comes back through `onTextChanged`
 * into `setStInput`, the same way that callers use, so both notify listeners alike. Limits such as
 * the largest length are kept in the field and given to each new editor. Whatever `addEditor`
 * registers on the stage or counts, `removeEditor` must undo.
 */
#include "display/text_entry/Textinput.h"

#include <cmath>

#include "core/debugging/Output.h"
#include "display/buttons/Button.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/layout/HelperDob.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Stage.h"
#include "platform/glaze/TextEditor.h"
#include "platform/window/Input.h"
#include "services/game_context/Plat.h"

namespace display {

using glaze::TextEditor;
using glaze::TouchPhase;

// A style without a text style passes here and is refused by the constructor of Textinput.
StyleTextinput::StyleTextinput(const FieldsTextinput& fields) : Style(fields) {
  const StyleText* styleText = fields.styleText;
  if (!styleText) return;
  Assert::check(fields.fMultiline || !styleText->ktextfit()->fWordWrap,
                "We do not support word wrapping unless the Textinput has multi-line enabled.");
  Assert::check(!fields.fMultiline || styleText->kalignY() == Kalign::Top,
                "If we are multiline then we must use Kalign.Top.");
}

namespace textinput_cpp {

// A prompt is never masked as a password, and begins where the text will.
Ref<StyleText> stylePrompt(const StyleTextinput& style) {
  const Ref<StyleText>& styleText = style.styleTextPrompt() ? style.styleTextPrompt() : style.styleText();
  return styleText->clone().fShowAsPassword(false).kalignY(style.styleText()->kalignY()).finish();
}

TextEditor::Look look(const StyleTextinput& style) {
  const StyleText& styleText = *style.styleText();
  // Any alignment other than Top or Bottom, null included, counts as the middle.
  const Kalign* kalignY = styleText.kalignY();
  return {.format = styleText.buildVellumTextformat(1),
          .valign = kalignY == Kalign::Top      ? platform::TextValign::Top
                    : kalignY == Kalign::Bottom ? platform::TextValign::Bottom
                                                : platform::TextValign::Center,
          .fWrap = styleText.ktextfit()->fWordWrap,
          .fPassword = styleText.fShowAsPassword(),
          .fReadonly = style.fReadonly()};
}

// The listener sits on the stage, so the end of any touch there takes the focus away, wherever the
// finger is by then.
void dropFocusAtEnd(Textinput* input, glaze::TouchEvent& event) {
  if (event.getTouch(event.currentTarget(), TouchPhase::Ended)) input->setFocused(false);
}

}  // namespace textinput_cpp

Textinput::Textinput(Autocleaner* autocleaner, Txman* txman, const Ref<StyleTextinput>& style, double width,
                     double height)
    : SpriteX(autocleaner, txman), m_style(style) {
  if (!style) throw Error("Must provide styleTextinput");
  if (!style->styleText()) throw Error("Must provide styleTextinput.styleText");
  m_frame = mkButton(style->styleButton(), nullptr, width, height, Clicked(this, &Textinput::onClick));
  Rect rc = rcContent();
  m_labelPrompt = mkLabel(FString::Empty, textinput_cpp::stylePrompt(*style), rc.width, rc.height);
  m_labelInput = mkLabelString("", style->styleText(), rc.width, rc.height);
  addChild(m_frame);
  for (LabelBase* label : {static_cast<LabelBase*>(m_labelPrompt), static_cast<LabelBase*>(m_labelInput)}) {
    // The labels lie above the frame, and would otherwise catch the clicks meant for its button.
    label->setTouchable(false);
    label->setPosition(rc.x, rc.y);
    addChild(label);
  }
  onTouch({this, &Textinput::onTouched});
  onNotice(Notice::RemovedFromStage, {this, &Textinput::removeEditor});
}

void Textinput::onDispose() {
  // The editor goes first, while the labels and the stage listener that `removeEditor` deals with
  // are still there. If it were skipped, the count of active fields would stay too high and
  // `fTextfieldActive` would go on claiming the keys.
  removeEditor();
  SpriteX::onDispose();
  m_listeners.dispose();
  triggers().dispose();
  m_frame->dispose();
  // `onRemovedFromFocusgroup` clears `m_focusgroup`, so a local reference keeps the group alive
  // during the call.
  if (Ref<Focusgroup> focusgroup = m_focusgroup) focusgroup->remove(this);
}

// Where the frame has a margin only at the left, the text keeps the same distance from the right edge.
Rect Textinput::rcContent() const {
  // With a content width of 300, a left margin of 12 and no right margin the text gets 288; with a
  // right margin it gets the full 300. A frame smaller than its margins yields 0 rather than a
  // negative size.
  double width = m_frame->widthContent() - (m_frame->marginRight() > 0 ? 0 : m_frame->marginLeft());
  return {m_frame->marginLeft(), m_frame->marginTop(), std::max(0., width), std::max(0., m_frame->heightContent())};
}

double Textinput::width() const {
  return m_frame->width();
}

void Textinput::setWidth(double width) {
  m_frame->setWidth(width);
  placeText();
}

double Textinput::height() const {
  return m_frame->height();
}

void Textinput::setHeight(double height) {
  m_frame->setHeight(height);
  placeText();
}

void Textinput::placeText() {
  Rect rc = rcContent();
  m_labelPrompt->setWidthLayout(rc.width);
  m_labelPrompt->setHeightLayout(rc.height);
  m_labelInput->setWidthLayout(rc.width);
  m_labelInput->setHeightLayout(rc.height);
  if (m_editor) m_editor->setSize(std::trunc(rc.width), std::trunc(rc.height));
}

// Labels show the text and the prompt while the field doesn't have the focus; with it, the editor does.
void Textinput::updateLabels() {
  bool fNothingShown = m_editor ? m_editor->fEmpty() : fEmpty();
  m_labelPrompt->setVisible(fNothingShown && (!m_editor || m_style->fShowPromptWhenFocused()));
  m_labelInput->setVisible(!m_editor);
  // The label isn't kept up to date during editing, and catches up here once the editor is gone.
  if (!m_editor) m_labelInput->setSt(m_stInput);
}

void Textinput::setStPrompt(const FString& stPrompt) {
  m_labelPrompt->setSt(stPrompt);
}

void Textinput::setStInput(const std::string& stInput) {
  if (m_editor) {
    bool fWasEmpty = m_editor->fEmpty();
    m_editor->setText(stInput);
    // An editor that was empty has its caret at the start, so it is moved behind the new text.
    // When the call comes from typing, the editor already holds the text, and the caret stays
    // where the player has it.
    if (fWasEmpty) m_editor->select(stInput.size(), stInput.size());
  }
  std::string stOld = std::exchange(m_stInput, stInput);
  // Setting the same text again notifies nobody, which also ends the loop when a listener sets the
  // text it has just been told of.
  if (stOld == m_stInput) return;
  // A listener may drop the last reference to this field, and the labels are still to be updated
  // after the calls.
  Ref<Textinput> alive = this;
  m_listeners.fireChange(prop_stInput, stOld, stInput);
  dispatchEvent(TEXT_CHANGED);
  updateLabels();
}

void Textinput::setStRestrict(const std::string& stRestrict) {
  m_stRestrict = stRestrict;
  applyLimits();
}

void Textinput::setCcharMax(int32_t ccharMax) {
  m_ccharMax = ccharMax;
  applyLimits();
}

void Textinput::setFPreventLineFeedEntry(bool fPrevent) {
  m_fPreventLineFeedEntry = fPrevent;
  applyLimits();
}

void Textinput::setFPreventPaste(bool fPrevent) {
  m_fPreventPaste = fPrevent;
  applyLimits();
}

void Textinput::applyLimits() {
  // Without the focus there is nothing to limit yet; `addEditor` calls this again for the new
  // editor.
  if (!m_editor) return;
  m_editor->setRestrict(m_stRestrict);
  m_editor->setMostCharacters(m_ccharMax);
  m_editor->setOneLine(m_fPreventLineFeedEntry || !m_style->fMultiline());
  m_editor->setPreventPaste(m_fPreventPaste);
}

void Textinput::setFocused(bool fFocused) {
  // Also stops nested calls: `removeEditor` clears `m_editor` before anything else, so a second
  // request to drop the focus ends here.
  if (fFocused == this->fFocused()) return;
  Ref<Textinput> alive = this;
  if (fFocused) {
    Assert::check(stage(), "We do not support input focus when we are not currently on the stage.");
    if (!stage()) return;
    if (m_focusgroup) m_focusgroup->notifyPendingFocus(this);
    addEditor();
  } else {
    removeEditor();
  }
  m_listeners.fireChange(prop_fFocused, !fFocused, fFocused);
}

void Textinput::addEditor() {
  Rect rc = rcContent();
  m_editor = make<TextEditor>(textinput_cpp::look(*m_style), std::trunc(rc.width), std::trunc(rc.height));
  ++s_ctextfieldActive;
  m_editor->setPosition(rc.x, rc.y);
  m_editor->setAlpha(m_style->styleText()->alpha());
  // The text is set before `textChanged` is connected, so filling the editor isn't taken for
  // typing.
  m_editor->setText(m_stInput);
  m_editor->select(m_stInput.size(), m_stInput.size());
  applyLimits();
  addChild(m_editor);
  m_editor->textChanged.add({this, &Textinput::onTextChanged});
  m_editor->keyPressed.add({this, &Textinput::onKey});
  m_editor->focus();
  // Connected after `focus()`, so that nothing reported during that call can end the editing that
  // has just begun.
  m_editor->focusLost.add({this, &Textinput::onFocusLost});
  m_fTouchGaveFocus = true;
  // The stage is remembered because `stage()` may no longer lead to it when the field has been
  // taken off the display list, and the listeners must be removed from the same object.
  m_stage = stage();
  m_stage->onTouch({this, &Textinput::onStageTouched});
  onEnterFrame({this, &Textinput::onFrame});
  updateLabels();
}

void Textinput::removeEditor() {
  // Emptying the member first makes a second call return at once, so the count falls just once for
  // each editor. That matters, as losing the focus, leaving the stage and disposal all lead here.
  Ref<TextEditor> editor = std::exchange(m_editor, nullptr);
  if (!editor) return;
  --s_ctextfieldActive;
  editor->focusLost.clear();
  editor->removeFromParent(true);
  // This listener is there only after a touch elsewhere on a device that isn't a desktop, but is
  // removed in either case, so that it can't end a later focus.
  m_stage->offTouch({this, &textinput_cpp::dropFocusAtEnd});
  std::exchange(m_stage, nullptr)->offTouch({this, &Textinput::onStageTouched});
  offEnterFrame({this, &Textinput::onFrame});
  HelperGlazeInit* init = HelperGlazeInit::instance();
  // An empty rectangle means that no field needs room, and lets the view return to its place.
  if (init && init->engine()) init->updateViewportForSoftKeyboard({});
  updateLabels();
}

// Keeps the field above the screen keyboard, wherever the field moves.
void Textinput::onFrame() {
  HelperGlazeInit* init = HelperGlazeInit::instance();
  if (init && init->engine())
    init->updateViewportForSoftKeyboard(HelperDob::computeNativeStageRectangle(this, rcContent()));
}

// The tap that gives the focus also places the caret.
void Textinput::onTouched(glaze::TouchEvent& event) {
  // The first touch event after the focus uses up the flag. If code gave the focus, the next touch
  // arrives with an earlier phase than Ended, so the flag goes and the caret stays where it was.
  if (!std::exchange(m_fTouchGaveFocus, false) || !m_editor) return;
  const glaze::Touch* touch = event.getTouch(this, TouchPhase::Ended);
  if (touch) m_editor->placeCaret(touch->location(m_editor));
}

void Textinput::onStageTouched(glaze::TouchEvent& event) {
  // Only a touch that begins counts, and none while a finger is on the field itself.
  if (!event.getTouch(event.currentTarget(), TouchPhase::Began) || event.getTouch(this)) return;
  if (Plat::fDesktop()) return setFocused(false);
  // The focus goes at the end of the touch: the view slides back with the keyboard, and would move what is being tapped
  // from under the finger.
  m_stage->offTouch({this, &textinput_cpp::dropFocusAtEnd});
  m_stage->onTouch({this, &textinput_cpp::dropFocusAtEnd});
}

void Textinput::onTextChanged() {
  setStInput(std::string(m_editor->text()));  // a copy: a listener may change the editor's text
  updateLabels();
}

void Textinput::onKey(const platform::KeyInput& key) {
  // Enter is announced in multi-line fields too; whether it also starts a new line is left to the
  // editor.
  if (key.code == platform::key::Enter) {
    dispatchEvent(ENTER_PRESSED);
    triggers().fire(trig_enter);
  } else if (key.code == platform::key::Tab && m_focusgroup) {
    m_focusgroup->focusNext();
  }
}

void Textinput::onAddedToFocusgroup(Focusgroup* focusgroup) {
  Assert::check(!m_focusgroup || m_focusgroup == focusgroup, "Cannot be assigned to more than one Focusgroup");
  // The old group has to be left before the new one is stored, since leaving it clears
  // `m_focusgroup`.
  if (m_focusgroup && m_focusgroup != focusgroup) Ref<Focusgroup>(m_focusgroup)->remove(this);
  m_focusgroup = focusgroup;
}

void Textinput::onRemovedFromFocusgroup(Focusgroup* focusgroup) {
  Assert::check(m_focusgroup == focusgroup,
                "How are we being removed from a group that we don't think we are part of?");
  m_focusgroup = nullptr;
}

Ref<Textinput> SpriteXAbstract::mkTextinput(const Ref<StyleTextinput>& style, double width, double height) {
  return make<Textinput>(autocleaner(), txman(), style, width, height);
}

}  // namespace display
