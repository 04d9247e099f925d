/*
 * Lets the player change one thing of the account at a time: name, icon, password or email, or
 * redeem a coupon code. The shared base class builds the frame and listens to its Mav, while a
 * subclass adds the contents in its constructor and decides in onConfirm what happens next. The
 * confirm button, or Enter in the text field, leads to onConfirm, which hands any input to the Mav
 * and then closes, opens a message box or runs a command of the Mav. Progress, error and success
 * come back through the base's subscriptions to onProgress, onError and onSaved.
 */
#include "shell/account_center/views/DialogAccountChanges.h"

#include "core/helpers/HelperString.h"
#include "display/buttons/Button.h"
#include "display/message_boxes/Messagebox.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/model/NameRules.h"
#include "shell/login/views/TextinputPasswordMaskable.h"

namespace shell {

namespace dialogAccountChanges_cpp {

constexpr double kWidthContent = 1045, kYTextinput = 150;
// Eight columns of 130 take 1040 of the content width of 1045, so the columns and kWidthContent
// have to change together.
constexpr int32_t kCcolIcon = 8, kDxIcon = 130, kDyIcon = 140, kDuIcon = 104;

std::vector<const KiconName*> rgkiconOffered() {
  return Pcache::playerMe()->fPlatinum() ? KiconName::rgkiconWithElite() : KiconName::rgkiconStandard();
}

// Rounds up to whole rows with integer division, before the cast to double: 17 icons give (17 + 7)
// / 8 = 3 rows, so 420, and 16 icons give 2 rows, so 280.
double heightIcons() {
  return double((rgkiconOffered().size() + kCcolIcon - 1) / kCcolIcon) * kDyIcon;
}

}  // namespace dialogAccountChanges_cpp

DialogAccountChange::DialogAccountChange(Autocleaner* autocleanerParent, MavAccountChange* mav, const FString& stTitle,
                                         const FString& stConfirm, double heightContent)
    : DialogView(autocleanerParent, KstyleDialog::Standard, nullptr, dialogAccountChanges_cpp::kWidthContent,
                 heightContent, stTitle) {
  fAutoRemoveAndDisposeOnClose = false;
  addCancelButton();
  addConfirmButton(stConfirm, false, {this, &DialogAccountChange::onConfirm});
  // The handlers get the Mav as a bound argument, because the base class keeps no reference to it.
  // Each subclass holds its own, with the exact type.
  subscribe(mav, mav->prop_fSaveInProgress, {this, &DialogAccountChange::onProgress, mav}, true);
  subscribe(mav, mav->prop_stSaveError, {this, &DialogAccountChange::onError, mav});
  subscribeTrig(mav, mav->trig_saveSuccessful, {this, &DialogAccountChange::onSaved});
}

FString DialogAccountChange::stTitleError() const {
  return LS("qy.accountcenter.saveerror.title");
}

// Disabling the button doesn't cover Enter, which reaches onConfirm without it. That is why
// onEnter makes a check of its own.
void DialogAccountChange::onProgress(MavAccountChange* mav) {
  setEnabled(!mav->fSaveInProgress());
  buttonEnter->setEnabled(!mav->fSaveInProgress());
}

// An empty error text is also a change of the property, for instance when an old error is cleared,
// and must not open an empty notice.
void DialogAccountChange::onError(MavAccountChange* mav) {
  if (mav->stSaveError().length()) showNotice(stTitleError(), mav->stSaveError());
}

void DialogAccountChange::addDescription(const FString& st) {
  spriteContent()->addChild(mkLabel(st, KstyleText::BodyMedium, widthContent()));
}

// Creates m_textinput, so a subclass has to call this before it sets a limit on the field or reads
// it.
void DialogAccountChange::addTextinput(const FString& stPrompt, const std::string& stInput) {
  m_textinput = mkTextinput(style()->styleTextinput(), widthContent());
  m_textinput->setY(dialogAccountChanges_cpp::kYTextinput);
  m_textinput->setStPrompt(stPrompt);
  m_textinput->setStInput(stInput);
  spriteContent()->addChild(m_textinput);
  subscribeTrig(m_textinput, m_textinput->trig_enter, {this, &DialogAccountChange::onEnter});
  // The constructor is still running here and the dialog isn't on the stage yet, so the focus has
  // to wait until it is.
  onNotice(Notice::AddedToStage, {this, &DialogAccountChange::focusField});
}

// Also runs when a notice is closed, and an error can show one in a dialog without a text field.
// Hence the test for null.
void DialogAccountChange::focusField() {
  if (m_textinput) offerFocus(m_textinput);
}

// Does nothing while the dialog is blocked or a box is still open. Otherwise a second Enter could
// replace an open question or send the same request twice. m_box isn't reset when its box closes,
// so fDisposed has to tell whether it is still there.
void DialogAccountChange::onEnter() {
  if (fTouchable() && (!m_box || m_box->fDisposed())) onConfirm();
}

void DialogAccountChange::addCost(const FString& st, double y) {
  Ref<Label> label = mkLabel(st, KstyleText::BodyMedium, widthContent());
  label->setY(y);
  spriteContent()->addChild(label);
}

void DialogAccountChange::showBox(const Ref<Messagebox>& box) {
  if (m_box) m_box->remove(true);
  m_box = box;
  box->showModal(Kmodal::Shell);
}

void DialogAccountChange::showNotice(const FString& stTitle, const FString& st) {
  showBox(make<MessageboxNotice>(this, KstyleDialog::Standard, stTitle, st,
                                 Messagebox::Told{this, &DialogAccountChange::focusField}));
}

// This dialog and the next are 40 higher than the others, since they have a line for the price.
DialogChangeName::DialogChangeName(Autocleaner* autocleanerParent, MavChangeName* mav)
    : DialogAccountChange(autocleanerParent, mav, LS("qy.accountcenter.changename.title"),
                          LS("qy.accountcenter.button.name"), 340),
      m_mav(mav) {
  addDescription(LS("qy.accountcenter.changename.description"));
  addTextinput(LS("qy.accountcenter.changename.prompt"), mav->name());
  // The limits come from NameRules, as do the cleaning and the check in onConfirm, so the field
  // and the check follow the same rules.
  m_textinput->setStRestrict(NameRules::stRestrict);
  m_textinput->setCcharMax(NameRules::kCcharMax);
  // Chosen once, when the dialog is built. onConfirm looks at the number of free changes again
  // before it asks.
  addCost(Pcache::playerMe()->countFreeNameChange() > 0
              ? LS("qy.accountcenter.changename.cost.free")
              : LS("qy.accountcenter.changename.cost.gems", PlayerMe::gemNameChange),
          280);
}

// A name goes one of three ways: unchanged, it closes the dialog without any cost; faulty, it goes
// straight to the Mav; otherwise the player must first agree to use a free change or gems.
void DialogChangeName::onConfirm() {
  const PlayerMe* me = Pcache::playerMe();
  m_mav->name(NameRules::clean(m_textinput->stInput()));
  // Compares the cleaned name, so an input that differs from the old name just in what the
  // cleaning removes counts as unchanged.
  if (m_mav->name() == me->name()) return close();
  // the Mav refuses the name, with the reason
  if (!NameRules::stkeyFault(m_mav->name()).empty()) return m_mav->command_confirmName();
  Messagebox::Told confirm{m_mav.get(), &MavChangeName::command_confirmName};
  // The box tells how many free changes remain afterwards, hence the minus 1: with 1 left it says
  // 0. A free change comes before gems.
  if (me->countFreeNameChange() > 0) {
    FString st =
        LS("qy.accountcenter.changename.confirmation.free", me->name(), m_mav->name(), me->countFreeNameChange() - 1);
    return showBox(make<MessageboxConfirm>(this, KstyleDialog::Standard, LS("qy.button.save"), st, confirm));
  }
  FString st = LS("qy.accountcenter.changename.confirmation.gems", me->name(), m_mav->name(), PlayerMe::gemNameChange);
  showBox(make<MessageboxUseGems>(this, KstyleDialog::Standard, LS("qy.button.save"), st, PlayerMe::gemNameChange,
                                  confirm));
}

DialogChangeIcon::DialogChangeIcon(Autocleaner* autocleanerParent, MavChangeIcon* mav)
    : DialogAccountChange(autocleanerParent, mav, LS("qy.accountcenter.changeicon.title"),
                          LS("qy.accountcenter.button.icon"), dialogAccountChanges_cpp::heightIcons() + 50),
      m_mav(mav) {
  using namespace dialogAccountChanges_cpp;
  // Returns an unfinished style, so that the normal and the selected look can share the slicing
  // and zoom, yet differ in texture and alpha.
  auto framed = [](const char* txname) {
    return StyleButtonTx::build().txnameUp(txname).slice(Slice9(10, 10, 10, 10)).centerXY().pctMouseZoom(0.1);
  };
  auto styleButtonIcon = framed("features/settings/frames/display_background")
                             .alphaUp(0)
                             .styleSelected(framed("features/settings/frames/popup_background").finish())
                             .finish();
  // Added before the buttons, so that it lies behind them. The dialog is 50 higher than this
  // panel, which leaves room for the price: three rows give a panel of 420 and a dialog of 470.
  spriteContent()->addChild(
      mkSlice("features/settings/frames/display_background", Slice9(15, 15, 15, 15), kWidthContent, heightIcons()));
  std::vector<Layp> rgbutton;
  for (const KiconName* kicon : rgkiconOffered()) {
    Ref<ImageX> icon =
        mkImage(Pcache::playerMe()->fPlatinum() ? kicon->txnameIconElite() : kicon->txnameIcon(), kDuIcon, kDuIcon);
    // A click just stores the icon in the Mav. The frame around the choice follows from the change
    // of prop_kiconName, through showChoice, and nothing is paid before onConfirm.
    Ref<Button> button =
        mkButton(styleButtonIcon, icon, kDxIcon, kDxIcon,
                 {mav, [](MavChangeIcon* mav, const KiconName* kicon) { mav->kiconName(kicon); }, kicon});
    m_rgicon.emplace_back(kicon, button);
    rgbutton.push_back(button);
  }
  Layr::gridH(2, 5, kCcolIcon, kDxIcon, kDyIcon, rgbutton, Krefpt::Left, Krefpt::Top, spriteContent());
  addCost(LS("qy.accountcenter.changeicon.cost.gems", PlayerMe::gemIconChange), heightIcons() + 10);
  // Must come after the loop, since showChoice goes through m_rgicon.
  subscribe(mav, mav->prop_kiconName, {this, &DialogChangeIcon::showChoice}, true);
}

// Compares pointers, so the Mav has to hold one of the offered KiconName objects itself. If it
// holds another, no button is selected.
void DialogChangeIcon::showChoice() {
  for (const auto& [kicon, button] : m_rgicon) button->setSelected(kicon == m_mav->kiconName());
}

// Choosing the present icon again costs nothing and just closes the dialog. Any other icon needs a
// yes to the price first.
void DialogChangeIcon::onConfirm() {
  if (m_mav->kiconName() == Pcache::playerMe()->kiconName()) return close();
  showBox(make<MessageboxUseGems>(this, KstyleDialog::Standard, LS("qy.button.save"),
                                  LS("qy.accountcenter.changeicon.confirmation", PlayerMe::gemIconChange),
                                  PlayerMe::gemIconChange,
                                  Messagebox::Told{m_mav.get(), &MavChangeIcon::command_confirmkiconName}));
}

// There is no text field, so m_textinput stays null and Enter isn't connected. The confirm button
// runs the Mav's command at once, without a question.
DialogChangePassword::DialogChangePassword(Autocleaner* autocleanerParent, MavChangePassword* mav)
    : DialogAccountChange(autocleanerParent, mav, LS("qy.accountcenter.changepassword.title"),
                          LS("qy.accountcenter.button.password")),
      m_mav(mav) {
  addDescription(LS("qy.accountcenter.changepassword.description", mav->stEmail()));
}

DialogUpdateEmail::DialogUpdateEmail(Autocleaner* autocleanerParent, MavUpdateEmail* mav)
    : DialogAccountChange(autocleanerParent, mav, LS("qy.accountcenter.updateemail.title"),
                          LS("qy.accountcenter.button.email")),
      m_mav(mav) {
  addDescription(LS("qy.accountcenter.updateemail.description"));
  addTextinput(LS("qy.accountcenter.updateemail.prompt"), mav->stEmail());
  addHelpButton({this, &DialogUpdateEmail::onHelp});
}

// Goes through showBox, so Enter in the text field is blocked while the help is open.
void DialogUpdateEmail::onHelp() {
  showBox(make<Messagebox>(this, KstyleDialog::Standard, LS("qy.accountcenter.help"),
                           LS("qy.accountcenter.updateemail.help"), false));
}

// Replaces the base's immediate close: the dialog stays until the player has closed the notice,
// which then calls close.
void DialogUpdateEmail::onSaved() {
  showBox(make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.accountcenter.updateemail.sent.title"),
                                 LS("qy.accountcenter.updateemail.sent", m_mav->stEmail()),
                                 Messagebox::Told{this, &Dialog::close}));
}

// The input is stored in the Mav even if it is refused here, and the dialog stays open for a
// correction. The empty case is tested first, so that it gets a message of its own instead of the
// one for an invalid address.
void DialogUpdateEmail::onConfirm() {
  m_mav->stEmail(m_textinput->stInput());
  if (m_mav->stEmail().empty()) {
    showNotice(LS("qy.accountcenter.updateemail.error.missing.title"),
               LS("qy.accountcenter.updateemail.error.missing.description"));
  } else if (!HelperString::isEmailValid(m_mav->stEmail())) {
    showNotice(LS("qy.accountcenter.updateemail.error.invalid.title"),
               LS("qy.accountcenter.updateemail.error.invalid.description"));
  } else {
    m_mav->command_confirmEmail();
  }
}

DialogCouponCode::DialogCouponCode(Autocleaner* autocleanerParent, MavCouponCode* mav)
    : DialogAccountChange(autocleanerParent, mav, LS("qy.accountcenter.referralcode.title"),
                          LS("qy.accountcenter.button.redeem")),
      m_mav(mav) {
  addDescription(LS("qy.accountcenter.referralcode.description"));
  addTextinput(LS("qy.accountcenter.referralcode.prompt"), mav->stCode());
  m_textinput->setCcharMax(1000);  // the longest text of a message
}

// The code goes to the Mav as typed, without a check here. The outcome comes back through onSaved
// or onError.
void DialogCouponCode::onConfirm() {
  m_mav->stCode(m_textinput->stInput());
  m_mav->command_sendCouponCode();
}

void DialogCouponCode::onSaved() {
  if (!m_mav->stCouponMessage().length()) return;
  showBox(make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.accountcenter.referralcode.success"),
                                 m_mav->stCouponMessage(), Messagebox::Told{this, &Dialog::close}));
}

// onError asks for this title when it shows the error, so the Mav must have set or cleared its
// coupon message before the error changes.
FString DialogCouponCode::stTitleError() const {
  return m_mav->stCouponMessage() ? LS("qy.accountcenter.referralcode.error") : LS("qy.room.lost.title");
}

}  // namespace shell
