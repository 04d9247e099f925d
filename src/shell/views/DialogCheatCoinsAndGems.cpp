#include "shell/views/DialogCheatCoinsAndGems.h"

#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/styles/KstyleGame.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/ground/KstyleShell.h"
#include "shell/mavs/MavCheatCoinsAndGems.h"

namespace shell {

DialogCheatCoinsAndGems::DialogCheatCoinsAndGems(Autocleaner* owner, MavCheatCoinsAndGems* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, 1700, 780, FS("Cheat Coins and Gems")) {
  using M = MavCheatCoinsAndGems;
  struct Step {
    const char* st;
    void (M::*add)(), (M::*subtract)();
  };
  auto addSteps = [&](double y, std::initializer_list<Step> steps) {
    double x = 0, dx = (widthContent() + 20) / double(steps.size());
    for (const Step& step : steps) {
      Ref<ButtonText> add = mkButtonText(KstyleGame::SmallBuy, FS(text("+", step.st)), dx - 20, 110, {mav, step.add});
      Ref<ButtonText> subtract =
          mkButtonText(KstyleGame::SmallSecondary, FS(text("-", step.st)), dx - 20, 110, {mav, step.subtract});
      Layr::listV(Krefpt::Top, y, {add, 20, subtract}, spriteContent());
      Layr::alignX(Krefpt::Left, x, {add, subtract});
      x += dx;
    }
  };
  spriteContent()->addChild(m_labelCoins = mkLabelCoin(0, KstyleShell::Amount));
  addSteps(110, {{"1K", &M::command_addCoins1K, &M::command_subtractCoins1K},
                 {"100K", &M::command_addCoins100K, &M::command_subtractCoins100K},
                 {"1M", &M::command_addCoins1M, &M::command_subtractCoins1M},
                 {"1B", &M::command_addCoins1B, &M::command_subtractCoins1B},
                 {"1T", &M::command_addCoins1T, &M::command_subtractCoins1T}});
  Layr::alignY(Krefpt::Top, 430, m_labelGems = mkLabelGem(0, KstyleShell::Amount), spriteContent());
  addSteps(540, {{"1", &M::command_addGems1, &M::command_subtractGems1},
                 {"10", &M::command_addGems10, &M::command_subtractGems10},
                 {"100", &M::command_addGems100, &M::command_subtractGems100},
                 {"1000", &M::command_addGems1000, &M::command_subtractGems1000}});
  addBottomButton(mkButtonText(KstyleGame::Secondary, FS("Force in sync"), -1, -1, {mav, &M::command_forceCoinsInSync}),
                  false);
  addBottomButton(
      mkButtonText(KstyleGame::Secondary, FS("Force out of sync"), -1, -1, {mav, &M::command_forceCoinsOutOfSync}),
      false);
  subscribeGlobal(Pcache::playerMe(), {this, &DialogCheatCoinsAndGems::update}, true);
}

void DialogCheatCoinsAndGems::update() {
  m_labelCoins->setCoin(Pcache::playerMe()->coinBalance());
  m_labelGems->setGem(Pcache::playerMe()->gemBalance());
}

}  // namespace shell
