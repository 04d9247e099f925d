#include "features/create_party/views/DialogPartyCreate.h"

#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "features/create_party/mavs/MavPartyCreate.h"
#include "features/create_party/views/ViewPages.h"
#include "server/server_objects/parties/PartyPlan.h"

namespace create_party {

namespace dialogPartyCreate_cpp {

using Page = MavPartyCreate::Page;

// The titles of the pages.
constexpr const char* kTitles[] = {"qy.partycreate.type.select", "qy.partycreate.type.personalize",
                                   "qy.partycreate.type.time", "qy.partycreate.type.filter",
                                   "qy.partycreate.type.charm"};

// The start of the keys for an error's notice; "title" or "description" is appended.
const char* stkeyOf(Kserror kserror) {
  switch (kserror) {
    case Kserror::TooSoon:
      return "qy.partycreate.create.error.toosoon.";
    case Kserror::NotPossible:
      return "qy.partycreate.create.error.notpossible.";
    case Kserror::InsufficientPrivilege:
      return "qy.partycreate.create.error.insufficientprivilege.";
    case Kserror::InvalidState:
      return "qy.partycreate.create.error.invalidstate.";
    case Kserror::WrongType:
      return "qy.partycreate.create.error.wrongtype.";
    case Kserror::WrongUser:
      return "qy.partycreate.create.error.wronguser.";
    case Kserror::BadWords:
      return "qy.partycreate.create.error.badwords.";
    default:
      return "qy.partycreate.create.error.other.";
  }
}

}  // namespace dialogPartyCreate_cpp

DialogPartyCreate::DialogPartyCreate(Autocleaner* owner, MavPartyCreate* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, computeFullscreenContentWidth(KstyleDialog::Standard),
                 computeFullscreenContentHeight(KstyleDialog::Standard, true, true)),
      m_mav(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  auto box = [this](const char* stkeyTitle, const char* stkeyText) -> Clicked {
    return {this, &DialogPartyCreate::showBox, stkeyTitle, stkeyText};
  };
  addHelpButton(box("qy.partycreate.help.title", "qy.partycreate.help.description"));
  m_buttonBack =
      mkButtonText(style()->styleButtonCancel(), LS("qy.button.back"), -1, -1, {mav, &MavPartyCreate::command_back});
  m_buttonNext =
      mkButtonText(style()->styleButtonConfirm(), LS("qy.button.next"), -1, -1, {mav, &MavPartyCreate::command_next});
  for (Button* button : {m_buttonBack.get(), m_buttonNext.get()}) button->countDoubleClickOnce();
  m_labelPay = mkLabel(LS("qy.partycreate.pay"), KstyleText::BodyMedium);
  m_buttonCoins = mkButtonIconNumber(style()->styleButtonBuy(), "shared/icons/coin_medium", PartyPlan::coinPrice, -1,
                                     -1, {mav, &MavPartyCreate::command_paycoins});
  m_buttonGems = mkButtonIconNumber(style()->styleButtonBuy(), "shared/icons/gem_medium", PartyPlan::gemPrice, -1, -1,
                                    {mav, &MavPartyCreate::command_paygems});

  subscribe(mav, mav->prop_page, {this, &DialogPartyCreate::onPage}, true);
  subscribe(mav, mav->prop_fCanPay, {this, &DialogPartyCreate::onCanPay}, true);
  subscribe(mav, mav->prop_kserror, {this, &DialogPartyCreate::onError});
  subscribeTrig(mav, mav->trig_created, {this, &DialogPartyCreate::close});
  subscribeTrig(mav->mavPartySelectKparty, mav->mavPartySelectKparty->trig_notMarried,
                box("qy.partycreate.create.error.proposal.title", "qy.partycreate.create.error.proposal.description"));
  subscribeTrig(mav->mavPartySelectKparty, mav->mavPartySelectKparty->trig_notAnswered,
                box("qy.partycreate.create.error.other.title", "qy.partycreate.create.error.other.description"));
}

void DialogPartyCreate::onPage() {
  using namespace dialogPartyCreate_cpp;
  Ref<Container> page = mkPage();
  if (m_mav->page() != Page::Type && m_mav->page() != Page::CharmCost)
    page->addChildAt(KstyleGame::mkSection(this, widthContent(), heightContent()).get(), 0);
  Ref<DisplayObject> pageOld = dobContent();
  setSpriteContent(page);
  pageOld->dispose();
  setStTitle(LS(kTitles[int(m_mav->page())]));
  layOutButtons();
}

Ref<Container> DialogPartyCreate::mkPage() {
  using namespace dialogPartyCreate_cpp;
  double width = widthContent(), height = heightContent();
  switch (m_mav->page()) {
    case Page::Type:
      return make<ViewPartyCreate>(this, m_mav->mavPartySelectKparty.get(), width, height);
    case Page::Personalize:
      return make<ViewPartyPersonalize>(this, m_mav->mavPartyPersonalize().get(), width, height);
    case Page::Schedule:
      return make<ViewPartyScheduleTime>(this, m_mav->mavPartyScheduleTime().get(), width, height);
    case Page::Filter:
      return make<ViewPartyFilter>(this, m_mav->mavPartyFilter().get(), width);
    default:
      return make<ViewPartyCharmCost>(this, m_mav->mavPartyCharmCost().get(), width);
  }
}

void DialogPartyCreate::layOutButtons() {
  bool fFirst = m_mav->page() == MavPartyCreate::Page::Type, fLast = m_mav->fPaymentPage();
  double gap = style()->dxBottomButtonSpacing();
  Layr::listH(Krefpt::Right, width() - style()->marginRight(), {m_buttonBack, gap, m_buttonNext}, this);
  Layr::listH(Krefpt::Right, width() - style()->marginRight(), {m_labelPay, gap, m_buttonCoins, gap, m_buttonGems},
              this);
  Layr::centerY(height() - style()->marginBottomButtons() / 2,
                {m_buttonBack, m_buttonNext, m_labelPay, m_buttonCoins, m_buttonGems});
  if (fLast) m_buttonBack->setX(style()->marginLeft());
  m_buttonBack->setVisible(!fFirst);
  m_buttonNext->setVisible(!fFirst && !fLast);
  m_labelPay->setVisible(fLast);
  m_buttonCoins->setVisible(fLast);
  m_buttonGems->setVisible(fLast);
  buttonEnter = m_buttonNext;
}

void DialogPartyCreate::onCanPay() {
  m_buttonCoins->setEnabled(m_mav->fCanPay());
  m_buttonGems->setEnabled(m_mav->fCanPay());
}

void DialogPartyCreate::onError() {
  if (fSuccess(m_mav->kserror())) return;
  const MavPartyPersonalize& texts = *m_mav->mavPartyPersonalize();
  if (!texts.fHasName())
    return showBox("qy.partycreate.personalize.error.name.title", "qy.partycreate.personalize.error.name.missing");
  if (!texts.fHasDescription())
    return showBox("qy.partycreate.personalize.error.description.title",
                   "qy.partycreate.personalize.error.description.missing");
  const char* stkey = dialogPartyCreate_cpp::stkeyOf(m_mav->kserror());
  showBox(text(stkey, "title"), text(stkey, "description"));
}

void DialogPartyCreate::showBox(std::string_view stkeyTitle, std::string_view stkeyText) {
  if (m_messagebox) m_messagebox->dispose();
  m_messagebox = make<MessageboxNotice>(this, KstyleDialog::Standard, LS(stkeyTitle), LS(stkeyText),
                                        Messagebox::Told{m_mav.get(), &MavPartyCreate::command_closeErrorPopup});
  m_messagebox->showModal(Kmodal::Shell);
}

}  // namespace create_party
