/*
 * Builds a password field from a masked and a plain input that swap places when the button is
 * pressed. Only the shown input is a child and belongs to the focus group. Its changes are copied
 * to the hidden one, so that the text is already there when `toggle` swaps them. The owner hears
 * of changes and of the enter key through the two triggers, whichever input is shown.
 */
#include "shell/login/views/TextinputPasswordMaskable.h"

#include "display/buttons/ButtonText.h"
#include "display/layout/Thumb.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "services/game_context/Kruntime.h"
#include "services/session/HelperLoginData.h"
#include "shell/login/model/SignUpRules.h"

namespace shell {

TextinputPasswordMaskable::TextinputPasswordMaskable(Autocleaner* autocleanerParent, Focusgroup* focusgroup,
                                                     bool fNewPassword)
    : SpriteView(autocleanerParent), m_focusgroup(focusgroup) {
  Ref<StyleTextinput> plain = KstyleGame::Textinput;
  Ref<StyleTextinput> masked =
      plain->clone().styleText(plain->styleText()->clone().fShowAsPassword(true).finish()).finish();
  // The masked input starts as the shown one, which has to agree with the initial `m_fMasked`.
  m_textinputShown = mkTextinput(masked, 800, 140);
  m_textinputOther = mkTextinput(plain, 800, 140);
  for (Textinput* textinput : {m_textinputShown.get(), m_textinputOther.get()}) {
    textinput->setStPrompt(fNewPassword ? LS("qy.login.password.new") : LS("qy.login.password"));
    textinput->setCcharMax(SignUpRules::kCcharPasswordMax);
    subscribe(textinput, textinput->prop_stInput, {this, &TextinputPasswordMaskable::onChanged, textinput});
    subscribeTrig(textinput, textinput->trig_enter, {this, &TextinputPasswordMaskable::onEnter});
  }
  addChild(m_textinputShown);

  auto styleText = StyleText::build().ktypeface(Ktypeface::AllerBold).size(40).color(0x3b76c4).centerXY().finish();
  auto style = StyleButtonColors::build()
                   .alphaUp(0)
                   .alphaDisabled(0)
                   .styleText(styleText)
                   .centerXY()
                   .pctMouseZoom(0.08)
                   .finish();
  m_buttonToggle =
      mkButtonText(style, LS("qy.login.password.show"), forThumb(160), 140, {this, &TextinputPasswordMaskable::toggle});
  m_buttonToggle->countDoubleClickOnce();
  // The right edge of the button lies 10 inside the 800 wide input: a button 160 wide would start
  // at 630.
  m_buttonToggle->setX(800 - 10 - m_buttonToggle->width());
  addChild(m_buttonToggle);
}

const std::string& TextinputPasswordMaskable::stInput() const {
  return m_textinputShown->stInput();
}

void TextinputPasswordMaskable::setStInput(const std::string& st) {
  m_textinputShown->setStInput(st);
  // Text equal to `passAsterisks` isn't worth unmasking, so the button is hidden for it. An empty
  // field keeps the button. This comes after the text is set because `onChanged` makes the button
  // visible.
  m_buttonToggle->setVisible(st.empty() || st != HelperLoginData::passAsterisks());
}

void TextinputPasswordMaskable::onChanged(Textinput* textinput) {
  // Copying the text below changes the hidden input too. Without this check that change would be
  // reported as a second one.
  if (textinput != m_textinputShown.get()) return;
  m_textinputOther->setStInput(stInput());
  m_buttonToggle->setVisible(true);
  triggers().fire(trig_changed);
}

void TextinputPasswordMaskable::addToFocusgroup() {
  m_focusgroup->add(m_textinputShown);
}

void TextinputPasswordMaskable::removeFromFocusgroup() {
  m_focusgroup->remove(m_textinputShown);
}

void TextinputPasswordMaskable::toggle() {
  m_fMasked = !m_fMasked;
  // The label names what the next press will do, not the present state.
  m_buttonToggle->setSt(m_fMasked ? LS("qy.login.password.show") : LS("qy.login.password.mask"));
  // The focus group functions work on `m_textinputShown`, so the old input must be taken out
  // before the swap and the new one added after it.
  removeFromFocusgroup();
  removeChild(m_textinputShown);
  std::swap(m_textinputShown, m_textinputOther);
  // Index 0 keeps the input beneath the button, which lies over its right end.
  addChildAt(m_textinputShown, 0);
  addToFocusgroup();
  offerFocus(m_textinputShown);
}

void offerFocus(Textinput* textinput) {
  if (!Kruntime::fMobile() && textinput->stage()) textinput->setFocused(true);
}

}  // namespace shell
