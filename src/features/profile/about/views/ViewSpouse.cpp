/*
 * Shows whom a player is married to or, for a single player, how proposals stand, and offers the
 * actions that follow: proposing, answering and divorcing. The section is built again when a
 * watched property of the MavSpouse or the list of proposals changes, and build() chooses between
 * nothing, a failure, a marriage and a single player. The two dialogs, the wait message and the
 * error notice are bound to properties of the same object, so the buttons only run commands and
 * the views follow its state. m_fShownSingle is carried from one build to the next, to animate a
 * marriage that appears while the section is open.
 */
#include "app/model_view/DialogView.h"
#include "app/model_view/bindDialog.h"
#include "avatar/static_images/ViewHeadshot.h"
#include "core/display_strings/FString.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/HelperFitToList.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "features/profile/about/mavs/MavSpouse.h"
#include "features/profile/about/views/Sections.h"
#include "features/profile/about/views/ViewSection.h"
#include "features/profile/shared/MavProfilePage.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/marriage/Marriage.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/localization/TimeHelper.h"

namespace profile {

using namespace avatar;

namespace viewSpouse_cpp {

// Serves both the spouse and a proposal, since a Marriage describes either; only `stDetail`
// differs. A tap goes through the page to the profile of the person named in it.
Ref<ViewPlayerRow> mkRow(Autocleaner* owner, MavSpouse* mav, const Marriage* marriage, const FString& stDetail,
                         double width, double height) {
  return make<ViewPlayerRow>(owner, ViewPlayerRow::Who{marriage->urlThumbnail, 0, marriage->name, stDetail}, width,
                             height, Callback<void()>{mav->page, &MavProfilePage::gotoUser, marriage->userid});
}

// The proposals that wait for an answer, one card each. Rows are filled from `rgmavProposal`, the
// same list that the section counts.
class DialogProposals : public DialogView {
 public:
  DialogProposals(Autocleaner* owner, MavSpouse* mav)
      : DialogView(owner, KstyleDialog::Standard, nullptr, 1700, 760, LS("qy.profile.spouse.proposals"), false),
        m_mav(mav) {
    // The dialog is opened by fShowProposals, so closing it has to be reported to the MavSpouse.
    subscribeTrig(this, trig_close, {mav, &MavSpouse::command_hideProposals});
    auto listbox = make<ListboxLazy>(this, KstyleGame::Listbox, widthContent(), heightContent(), 20);
    // The cards are narrower by the scrollbar's width, so that it doesn't cover their buttons.
    listbox->syncSimple<MavProposal>(mav->rgmavProposal(), widthContent() - KstyleGame::dxScrollbar, 200,
                                     {this, &DialogProposals::fillRow});
    spriteContent()->addChild(listbox);
    make<HelperFitToList>(this, listbox, 200);
  }

 private:
  void fillRow(SpriteRow* row, MavProposal* mav, double width, double height) {
    const Marriage* marriage = mav->marriage;
    row->addChild(KstyleGame::mkCard(row, width, height));
    FString stDate = LS("qy.profile.spouse.proposed", TimeHelper::getShortDate(marriage->dateCreated));
    // The row starts at 30 and ends 610 before the card's right edge, which leaves room for the
    // two buttons. In a card of height 200 it is 150 high, with 25 above and below.
    Put::at(row, mkRow(row, m_mav, marriage, stDate, width - 640, height - 50), {30, 25});

    // Rejecting is confirmed first, while accepting runs its command at once. The cast and the
    // explicit types give `ask` the same kinds of arguments that mkBin() binds to it.
    Clicked reject{static_cast<Autocleaner*>(row), &ask, FString(LS("qy.profile.spouse.reject")),
                   FString(LS("qy.profile.spouse.reject.ask", marriage->name)),
                   Messagebox::Told{mav, &MavProposal::command_reject}};
    Rglayp rgbutton{
        row->mkButtonText(KstyleGame::SmallBuy, LS("qy.button.accept"), -1, -1, {mav, &MavProposal::command_accept}),
        24, row->mkButtonText(KstyleGame::SmallSecondary, LS("qy.profile.spouse.reject"), -1, -1, reject)};
    Layr::listH(Krefpt::Right, width - 40, rgbutton, row);
    Layr::centerY(height / 2, rgbutton);
  }

  const Ref<MavSpouse> m_mav;
};

}  // namespace viewSpouse_cpp

ViewSpouse::ViewSpouse(Autocleaner* owner, MavSpouse* mav, const Callback<void()>& functionNotifyHeightChanged)
    : ViewSection(owner, functionNotifyHeightChanged), m_mav(mav) {
  // Each of these can move the section from one state to another. prop_fProposalToMe matters on
  // another player's page, where addSingle() uses it in place of the list.
  for (Prop prop :
       {mav->prop_fReceivedMarriage, mav->prop_fLoadFailed, mav->prop_mavMarriage, mav->prop_fProposalToMe}) {
    subscribe(mav, prop, {this, &ViewSpouse::redraw});
  }
  // The only one of the redraw subscriptions that also runs at once, so it does the first drawing.
  subscribeVector(mav->rgmavProposal(), {this, &ViewSpouse::redraw}, true);

  auto mkProposals = [](ViewSpouse* view) -> Ref<Dialog> {
    return make<viewSpouse_cpp::DialogProposals>(view, view->m_mav);
  };
  bindDialog(this, mav, mav->prop_fShowProposals, mav->fShowProposals(), {this, mkProposals});
  bindDialog(this, mav, mav->prop_fShowRing, mav->fShowRing(), {this, &ViewSpouse::mkDialogRing});
  bindWait(this, mav, mav->prop_fTalkingToServer, mav->fTalkingToServer(), LS("qy.profile.wait"));
  // The notice shows what stSendProposalError holds, so it is the MavSpouse that has to clear it.
  bindNotice(this, mav, mav->prop_stSendProposalError, mav->stSendProposalError(), LS("qy.profile.oops"),
             {mav, &MavSpouse::command_clearSendProposalError});
}

double ViewSpouse::build(SpriteRow* body) {
  // While it isn't known whether the player is married, the section has no height and not even a
  // header. A null mavMarriage can't tell this, since it also stands for a single player.
  if (!m_mav->fReceivedMarriage() && !m_mav->fLoadFailed()) return 0;
  double y = addHeader(body, "profile/icons/ring", LS("qy.profile.spouse.title")) + 20;
  // A failure is shown only if nothing has been received. When a later load fails, the known state
  // stays on view.
  if (!m_mav->fReceivedMarriage()) return addFailure(body, {m_mav.get(), &MavSpouse::command_load}, y);
  return m_mav->mavMarriage() ? addMarriage(body, y) : addSingle(body, y);
}

double ViewSpouse::addMarriage(SpriteRow* body, double y) {
  const Marriage* marriage = m_mav->mavMarriage()->marriage;
  FString stSince = LS("qy.profile.spouse.since", TimeHelper::getShortDate(marriage->dateCreated));
  auto row = Put::at(body, viewSpouse_cpp::mkRow(body, m_mav, marriage, stSince, 680, kHeightRow), {kXIndent, y});
  // The flag is cleared as it is read, so the animation runs once. A marriage that follows a build
  // with a single player pops in; one that was there from the start, or is just redrawn, doesn't.
  if (std::exchange(m_fShownSingle, false)) popIn(body, row);
  if (m_mav->page->fOwn()) {
    addButton(body, LS("qy.profile.spouse.divorce"), y + kHeightRow / 2, {this, &ViewSpouse::askForDivorce});
  }
  // `y` is 120 after the header and its gap, so a marriage makes the section 120 + 130 + 20 = 270
  // high.
  return y + kHeightRow + 20;
}

double ViewSpouse::addSingle(SpriteRow* body, double y) {
  m_fShownSingle = true;
  MavSpouse* mav = m_mav;
  // On the player's own page all proposals count. On another's page only one from that player to
  // the signed-in one matters, and the bool becomes 0 or 1.
  int32_t cproposal = mav->page->fOwn() ? mav->rgmavProposal()->length() : mav->fProposalToMe();
  if (cproposal > 0) {
    // y + 50 is the middle of the note beside it, which is 100 high.
    addButton(body, LS("qy.profile.spouse.view"), y + 50, {mav, &MavSpouse::command_viewProposals});
    return addNote(body,
                   cproposal == 1 ? LS("qy.profile.spouse.waiting.one") : LS("qy.profile.spouse.waiting", cproposal),
                   y) +
           20;
  }
  // Comes after the test for received proposals, so if both players have asked, the button to view
  // the proposal is shown and not this note.
  if (mav->fProposalFromMe()) return addNote(body, LS("qy.profile.spouse.asked"), y);
  if (!mav->page->fOwn())
    addButton(body, LS("qy.profile.spouse.propose"), y + 50, {mav, &MavSpouse::command_sendProposal});
  return addNote(body, LS("qy.profile.spouse.single"), y) + 20;
}

void ViewSpouse::askForDivorce() {
  // Needs a marriage, which is given because only addMarriage() makes the button that leads here.
  // The command is bound to the marriage that the question names.
  MavMarriage* mav = m_mav->mavMarriage();
  ask(this, LS("qy.profile.spouse.divorce"),
      LS("qy.profile.spouse.divorce.ask", mav->marriage->name, Knumformat::Integer->format(Marriage::coinDivorce)),
      {mav, &MavMarriage::command_divorce});
}

Ref<Dialog> ViewSpouse::mkDialogRing() {
  constexpr double kSizeRing = 400, kWidthText = 900;
  // The content is as wide as the ring, the gap and the text together: 400 + 60 + 900 = 1360.
  auto dialog = make<Dialog>(this, KstyleDialog::Standard, nullptr, kSizeRing + 60 + kWidthText, kSizeRing,
                             LS("qy.profile.spouse.propose"), true);
  Ref<Label> label = dialog->mkLabel(LS("qy.profile.spouse.ring", m_mav->page->player()->name()),
                                     KstyleText::BodyLarge->clone().centerY().finish(), kWidthText, kSizeRing);
  Layr::listH(Krefpt::Left, 0, {dialog->mkImage("profile/icons/ring_large"), 60, label}, dialog->spriteContent());
  dialog->addCancelButton();
  dialog->addBuyButtonCoins(Marriage::coinRing, false, {m_mav.get(), &MavSpouse::command_buyRing});
  // fShowRing opens this dialog, so the MavSpouse must hear when it is closed.
  subscribeTrig(dialog, dialog->trig_close, {m_mav.get(), &MavSpouse::command_hideRing});
  return dialog;
}

}  // namespace profile
