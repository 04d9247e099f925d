/*
 * Offers the ways to revive a charm as a row of cards with stars and a gem price, and in some
 * cases a sale of the charm instead. The buttons of the cards and the dialog are collected in
 * m_rgbutton, so that onState can switch them together. Changes of the model's error or of the
 * charm's progress lead to onState, which works out the buttons and the message afresh. The
 * model's success trigger closes the dialog.
 */
#include "shell/charms/DialogReviveCharm.h"

#include "app/charms/MavReviveCharm.h"
#include "app/charms/views/SpriteDefCharm.h"
#include "app/charms/views/ViewCharm.h"
#include "app/currency_display/ViewPlayerMoney.h"
#include "app/model_view/bindDialog.h"
#include "display/buttons/ButtonIcon.h"
#include "display/layout/HelperDob.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "server/server_objects/item_interface/CacheDefItem.h"

namespace shell {

namespace dialogReviveCharm_cpp {
constexpr double kWidth = 2200, kYOptions = 200, kWidthOption = 560, kHeightOption = 820;
}

DialogReviveCharm::DialogReviveCharm(Autocleaner* owner, MavReviveCharm* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, dialogReviveCharm_cpp::kWidth,
                 dialogReviveCharm_cpp::kYOptions + dialogReviveCharm_cpp::kHeightOption, LS("qy.charm_revive.title")),
      m_mav(mav) {
  using namespace dialogReviveCharm_cpp;
  ViewPlayerMeMoney::addToDialog(this, false, true);
  spriteContent()->addChild(
      m_labelMessage = mkLabel({}, KstyleText::BodyLarge->clone().centerXY().finish(), kWidth, kYOptions - 30));
  auto options = make<Container>();
  for (const Revive& revive : mav->rgrevive()) {
    Ref<DisplayObject> option = mkOption(revive);
    // The count is read before the card is added, so the cards stand at 0, 600, 1200 and so on.
    // The finished row is then fitted into the area as a whole, whatever the number of cards.
    option->setX(options->cchild() * (kWidthOption + 40));
    options->addChild(option);
  }
  HelperDob::addFitted(spriteContent(), options, {0, kYOptions, kWidth, kHeightOption});

  m_rgbutton.push_back(addCancelButton(LS("qy.charm_revive.later")));
  // The price is part of the full definition, which arrives through a callback, so the dialog is
  // built without waiting for the sale button.
  if (mav->fOfferSellOption)
    CacheDefItem::getDefFull(this, mav->charm->def()->itemid, {this, &DialogReviveCharm::offerSale});
  subscribeTrig(mav, mav->trig_success, {this, &DialogReviveCharm::close});
  // The subscriptions to onState come after the label and the cards are made, since it writes to
  // m_labelMessage and goes through the buttons.
  subscribe(mav, mav->prop_stError, {this, &DialogReviveCharm::onState});
  subscribe(mav->charm, mav->charm->prop_fReviveInProgress, {this, &DialogReviveCharm::onState}, true);
}

void DialogReviveCharm::offerSale(DefItemShop* def) {
  // Without a definition there is no price to show, so no sale is offered and the rest of the
  // dialog works as before.
  if (!def) return;
  m_rgbutton.push_back(addCancelButton(LS("qy.charm_revive.sell"), false, {this, &DialogReviveCharm::askToSell, def}));
  // A revival may have started before this button came. Running onState again disables it along
  // with the others in that case.
  onState();
}

void DialogReviveCharm::askToSell(DefItemShop* def) {
  // Pressing the sell button only asks. The command to sell is passed along as the callback of
  // that question, which shows the name and the price.
  ask(this, LS("qy.profile.inventory.sell.title"),
      LS("qy.profile.inventory.sell.text", def->name, Knumformat::Integer->format(def->coinSellPrice)),
      {m_mav.get(), &MavReviveCharm::command_sellCharm});
}

Ref<DisplayObject> DialogReviveCharm::mkOption(const Revive& revive) {
  using namespace dialogReviveCharm_cpp;
  auto card = make<SpriteRow>(this);
  card->addChild(KstyleGame::mkCard(card, kWidthOption, kHeightOption));
  bool fRecommended = m_mav->fRecommended(revive);
  if (fRecommended)
    card->addChild(
        card->mkSlice("shell_new/charm_manager/frames/worn", Slice9(40, 40, 40, 40), kWidthOption, kHeightOption));
  // A recommendation goes before the comparison of stars, so a recommended option at the charm's
  // present rate is still labelled as recommended. Any other option with a different rate is
  // labelled an upgrade.
  FString st = fRecommended                                    ? LS("qy.charm_revive.recommended")
               : revive.kstarrate == m_mav->charm->kstarrate() ? LS("qy.charm_revive.same")
                                                               : LS("qy.charm_revive.upgrade");
  Ref<Label> label =
      card->mkLabel(st, KstyleText::InteractiveText->clone().color(fRecommended ? 0xF5D48A : 0xFFFFFF).finish());
  HelperDob::addFitted(card, label, {30, 30, kWidthOption - 60, 80});
  HelperDob::addFitted(card, make<SpriteDefCharm>(card, m_mav->charm->def()->url, 380, 380).get(),
                       {0, 130, kWidthOption, 380});
  ViewCharm::addStars(card, revive.kstarrate, {30, 540, kWidthOption - 60, 60});
  // The option is bound to the click, so one doRevive serves all cards. The button goes straight
  // into m_rgbutton, and back() below refers to it.
  m_rgbutton.push_back(card->mkButtonIconNumber(KstyleGame::Buy, "shared/icons/gem_medium", revive.gemCost,
                                                kWidthOption - 100, -1,
                                                {m_mav.get(), &MavReviveCharm::doRevive, revive}));
  HelperDob::addFitted(card, m_rgbutton.back(), {0, 620, kWidthOption, 180});
  return card;
}

void DialogReviveCharm::onState() {
  bool fWaiting = m_mav->charm->fReviveInProgress();
  for (Button* button : m_rgbutton) button->setEnabled(!fWaiting);
  // An error hides the waiting text, but the buttons depend on the progress alone. After a failure
  // they can be pressed again as soon as the charm is no longer in progress.
  m_labelMessage->setSt(m_mav->stError() ? m_mav->stError()
                        : fWaiting       ? LS("qy.item_purchase.waiting")
                                         : LS("qy.charm_revive.text", m_mav->charm->def()->name));
}

}  // namespace shell
