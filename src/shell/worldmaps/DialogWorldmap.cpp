#include "shell/worldmaps/DialogWorldmap.h"

#include <algorithm>

#include "app/component_factory/Component.h"
#include "app/component_factory/Kcomponent.h"
#include "core/helpers/HelperString.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/KstyleTextDialog.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Shapes.h"
#include "services/localization/TimeHelper.h"
#include "shell/ground/MavComponentMav.h"
#include "shell/ground/MavPartyList.h"
#include "shell/mavs/MavShellZV.h"
#include "shell/worldmaps/ViewWorldmap.h"

namespace shell {

namespace dialogWorldmap_cpp {

constexpr double kWidthMap = ViewWorldmap::widthMap, kHeightMap = ViewWorldmap::heightMap;
constexpr double kMargin = 50, kTop = 30, kHeightBar = 120, kWidthTab = 380, kWidthParty = 560, kMarginParty = 24,
                 kGap = 16;
constexpr int kPartiesMost = 3;

Ref<StyleDialog> style() {
  return StyleDialog::build().margins(0, 0, 0, 0, 0, 0).colorBackground(0x1B0F18).finish();
}

}  // namespace dialogWorldmap_cpp

DialogWorldmap::DialogWorldmap(Autocleaner* owner, double width, double height, MavShellZV* mavShell,
                               MavComponentMav* holder)
    : DialogView(owner, dialogWorldmap_cpp::style(), nullptr, width, height, {}, false, false), m_mavShell(mavShell) {
  using namespace dialogWorldmap_cpp;
  double scale = std::min(width / kWidthMap, height / kHeightMap);
  resizeContent(kWidthMap * scale, kHeightMap * scale);
  m_content->setScale(scale);
  spriteContent()->addChild(m_content);
  m_content->addChild(m_spinner = KstyleGame::mkSpinner(this, kWidthMap, kHeightMap));

  // The bar is inside the map's frame, and the tabs stand on its lower edge.
  constexpr double kFrame = 16;
  Ref<glaze::Quad> bar = mkQuad(kWidthMap - 2 * kFrame, kTop + kHeightBar + 14 - kFrame, 0x1B0F18, 0.85);
  Ref<glaze::Quad> edge = mkQuad(bar->width(), 5, KstyleTextDialog::COLOR_GOLD, 0.8);
  Layr::listV(Krefpt::Top, kFrame, {bar, edge}, m_content);
  Layr::alignX(Krefpt::Left, kFrame, {bar, edge});

  bool fGames = holder->kcomponent == Kcomponent::WorldmapGames;
  Ref<ButtonText> tabGames = mkButtonText(KstyleGame::Tab, LS("qy.worldmap.games"), kWidthTab, kHeightBar,
                                          {mavShell, &MavShellZV::command_openWorldmapGames});
  Ref<ButtonText> tabPlaces = mkButtonText(KstyleGame::Tab, LS("qy.worldmap.places"), kWidthTab, kHeightBar,
                                           {mavShell, &MavShellZV::command_openWorldmapSocial});
  (fGames ? tabGames : tabPlaces)->setSelected(true);
  Layr::listH(Krefpt::Left, kMargin, {tabGames, kGap, tabPlaces}, m_content);

  m_buttonClose =
      mkButton(KstyleGame::Close, nullptr, kHeightBar, kHeightBar,
               {mavShell, fGames ? &MavShellZV::command_closeWorldmapGames : &MavShellZV::command_closeWorldmapSocial});
  m_buttonClose->setName("close");
  buttonEscape = m_buttonClose;
  Layr::alignX(Krefpt::Right, kWidthMap - kMargin, m_buttonClose, m_content);
  Layr::alignY(Krefpt::Bottom, bar, {tabGames, tabPlaces});
  m_buttonClose->setY(kTop);

  subscribe(mavShell, mavShell->prop_fCanCloseCasinoMap, {this, &DialogWorldmap::onCanClose}, true);
  subscribeVector(mavShell->mavPartyList()->rgparty(), {this, &DialogWorldmap::onParties});
  mavShell->mavPartyList()->command_refresh();
  holder->component()->as<ComponentView>()->buildView(this, holder->mav(), -1, -1, {this, &DialogWorldmap::onMap});
}

void DialogWorldmap::onMap(SpriteXAbstract* view) {
  m_spinner->removeFromParent(true);
  m_content->addChildAt(view, 0);
}

void DialogWorldmap::onCanClose() {
  m_buttonClose->setVisible(m_mavShell->fCanCloseCasinoMap());
  onParties();
}

void DialogWorldmap::onParties() {
  using namespace dialogWorldmap_cpp;
  if (m_parties) m_parties->removeFromParent(true);
  Ref<SpriteRow> row = make<SpriteRow>(this);
  int cparty = 0;
  int32_t dtickToChange = 3'600'000;
  for (Party* party : *m_mavShell->mavPartyList()->rgparty()) {
    if (cparty == kPartiesMost) break;
    std::optional<int32_t> dtick = party->dtickToChange();
    if (!dtick) continue;
    dtickToChange = std::min(dtickToChange, *dtick);
    Ref<Label> title = row->mkLabel(FS(HelperString::addEllipses(party->stTitle, 24)),
                                    KstyleTextDialog::SMALL_ALLER_WHITE->clone().size(45).finish());
    HelperDob::shrinkToFit(title, kWidthParty - 2 * kMarginParty, -1);
    FString stWhen = party->fCurrentlyRunning()
                         ? LS("qy.worldmap.party_now")
                         : LS("qy.worldmap.party_at", TimeHelper::getTwelveHourTime(party->dateStart));
    Ref<Label> when = row->mkLabel(stWhen, KstyleTextDialog::BODY_MEDIUM_YELLOW->clone().size(45).finish());
    HelperDob::shrinkToFit(when, kWidthParty - 2 * kMarginParty, -1);
    Ref<Container> texts = make<Container>();
    Layr::listV(Krefpt::Top, 0, {title, -12, when}, texts);
    Layr::centerX(std::max(title->width(), when->width()) / 2, {title, when});
    Ref<Button> button =
        row->mkButton(KstyleGame::Tile, texts, kWidthParty, kHeightBar, {this, &DialogWorldmap::gotoParty, party});
    button->setX(cparty++ * (kWidthParty + kGap));
    row->addChild(button);
  }
  Layr::alignX(Krefpt::Right, m_buttonClose->fVisible() ? m_buttonClose->x() - kGap : kWidthMap - kMargin, row,
               m_content);
  row->setY(kTop);
  m_parties = row;
  m_timerParties.start(dtickToChange, {this, &DialogWorldmap::onClock});
}

// A party may have begun, or be over.
void DialogWorldmap::onClock() {
  m_mavShell->mavPartyList()->command_refresh();
  onParties();
}

void DialogWorldmap::gotoParty(Party* party) {
  m_mavShell->gotoParty(party);
}

}  // namespace shell
