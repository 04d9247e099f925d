#include "app/model_view/SpriteView.h"
#include "avatar/static_images/SpriteHeadshotSimple.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/checkboxes/Checkbox.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "features/scratch_cards/mavs/MavSendScratchCards.h"
#include "features/scratch_cards/views/DialogScratchCards.h"
#include "platform/glaze/Shapes.h"

namespace scratch_cards {
namespace dialogSendScratchCards_cpp {

constexpr double viewWidth = 970, viewHeight = 180;
constexpr int32_t kcrowShown = 5;
constexpr double kGap = 50, kHeightHeading = 120, kHeightList = kcrowShown * viewHeight;
constexpr double kWidthPanel = (KstyleTextDialog::MEDIUM_DIALOG_WIDTH - kGap) / 2,
                 kHeightPanel = kHeightHeading + kHeightList + kGap;

class ViewScratchcardFriend : public SpriteView {
 public:
  ViewScratchcardFriend(Autocleaner* owner, MavScratchcardFriend* mav) : SpriteView(owner), m_mav(mav) {
    m_checkbox = mkCheckbox(KstyleCheckbox::Standard, {}, mav->fSelected(), {this, &ViewScratchcardFriend::onTouched});
    Ref<DisplayObject> head = make<avatar::SpriteHeadshotSimple>(this, txman(), mav->url),
                       name = mkLabelString(mav->name, KstyleTextDialog::INTERACTIVE_TEXT_YELLOW);
    HelperDob::shrinkToFit(name, 600, -1);
    auto face = make<Container>();
    Layr::listH(Krefpt::Left, 0, {head, 40, name}, face);
    Layr::centerY(head, name);
    Ref<Button> button = mkButton(KstyleGame::Link, face, -1, -1, {this, &ViewScratchcardFriend::onFaceClicked});
    Layr::listH(Krefpt::Left, 0, {m_checkbox, 40 - KstyleGame::Link->marginLeft(), button}, this);
    Layr::centerY(viewHeight / 2, {m_checkbox, button});
    subscribe(mav, mav->prop_fSelected, {this, &ViewScratchcardFriend::onSelected});
  }

 private:
  void onTouched() { m_mav->fSelected(m_checkbox->fChecked()); }
  void onFaceClicked() { m_mav->fSelected(!m_mav->fSelected()); }
  void onSelected() { m_checkbox->setChecked(m_mav->fSelected()); }

  const Ref<MavScratchcardFriend> m_mav;
  Ref<Checkbox> m_checkbox;
};

void fillFriend(SpriteRow* row, MavScratchcardFriend* mav, double, double) {
  row->addChild(make<ViewScratchcardFriend>(row, mav));
}

}  // namespace dialogSendScratchCards_cpp

DialogSendScratchCards::DialogSendScratchCards(Autocleaner* owner, MavSendScratchCards* mav)
    : DialogScratchCards(owner, mav, LS("qy.sendscratchy.title")), m_mav(mav) {
  subscribe(mav, mav->prop_fReady, {this, &DialogSendScratchCards::build}, mav->fReady());
}

void DialogSendScratchCards::build() {
  using namespace dialogSendScratchCards_cpp;
  spriteContent()->removeChildren(true);
  if (m_mav->rgMavScratchcardFriendsReturnTo()->length() > 0) {
    addList(0, LS("qy.sendscratchy.return"), m_mav->rgMavScratchcardFriendsReturnTo());
  } else {
    HelperDob::addFitted(spriteContent(), mkImage("features/scratch_cards/scratchcard_collage").get(),
                         {0, 0, kWidthPanel, kHeightPanel});
  }
  subscribe(m_mav, m_mav->prop_fLoading, {this, &DialogSendScratchCards::showFriends});
  subscribe(m_mav, m_mav->prop_rgMavScratchcardFriends, {this, &DialogSendScratchCards::showFriends}, true);

  Button* send =
      addConfirmButton(LS("qy.button.send"), true, {m_mav.get(), &MavSendScratchCards::command_sendScratchCards});
  Put::left(this,
            mkCheckbox(KstyleCheckbox::Standard, LS("qy.sendscratchy.select_all_friends"), false,
                       {this, &DialogSendScratchCards::onSelectAll}),
            {style()->marginLeft(), send->y() + send->height() / 2});
}

void DialogSendScratchCards::showFriends() {
  using namespace dialogSendScratchCards_cpp;
  takeAway(m_friends);
  m_friends = addList(kWidthPanel + kGap, LS("qy.sendscratchy.send_to_friends"), m_mav->rgMavScratchcardFriends());
}

Ref<Container> DialogSendScratchCards::addList(double x, const FString& stHeading, MavSendScratchCards::Rows* rgmav) {
  using namespace dialogSendScratchCards_cpp;
  Ref<Container> panel = Put::at(spriteContent(), make<Container>(), {x, 0});
  panel->addChild(
      mkQuad(kWidthPanel, kHeightPanel, KstyleTextDialog::COLOR_WHITE, KstyleTextDialog::TRANSPARENCY_SEMI_LIGHT_BG));
  Put::left(panel, mkLabel(stHeading, KstyleText::InteractiveText), {40, kHeightHeading / 2 + 10}, viewWidth);
  auto list = make<ListboxLazy>(this, KstyleGame::Listbox->clone().duMainSpacing(0).finish(), viewWidth - 4,
                                kHeightList, kcrowShown);
  list->syncSimple<MavScratchcardFriend>(rgmav, viewWidth, viewHeight, &fillFriend);
  Put::at(panel, list, {40, kHeightHeading});
  if (rgmav->length() == 0) {
    Ref<DisplayObject> note =
        KstyleGame::mkLabelEmpty(this, LS("qy.sendscratchy.no_friends"), kWidthPanel, kHeightPanel);
    if (m_mav->fLoadFailed())
      note = mkLoading(this, !m_mav->fLoading(), {m_mav.get(), &MavSendScratchCards::command_load}, kWidthPanel,
                       kHeightPanel);
    panel->addChild(note);
  }
  for (int32_t irow = 0; irow < rgmav->length(); ++irow) {
    if (!rgmav->getAt(irow)->fSelected()) continue;
    list->lazyscroll().ensureVisible(list->rglazyimg().getAt(irow));
    break;
  }
  return panel;
}

void DialogSendScratchCards::onSelectAll(Triggering* checkbox) {
  m_mav->command_checkAll(static_cast<Checkbox*>(checkbox)->fChecked());
}

}  // namespace scratch_cards
