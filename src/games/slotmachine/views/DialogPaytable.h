#pragma once

#include "display/dialogs/Dialog.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"
#include "server/server_objects/currency/Kcurrency.h"

namespace slotmachine {
using namespace app;

// The pay table: what the symbols pay at the present bet, the machine's other features, and its lines. Like `SlotReels`
// it serves any game that has a `ConfigSlotMachine`. That must outlive it.
class DialogPaytable : public Dialog {
 public:
  struct Feature {
    std::string txname;
    FString stTitle, stText;
  };
  // The features of a machine. `cBonusFreeSpins` are those of today's special, or 0. A tournament has no jackpot.
  static std::vector<Feature> featuresOf(const ConfigSlotMachine& config, bool fJackpot, int cBonusFreeSpins,
                                         bool fFindPellora);

  DialogPaytable(Autocleaner* owner, const ConfigSlotMachine& config, const Paytable& paytable, double betPerLine,
                 const std::vector<Feature>& rgfeature, const server::Kcurrency* kcurrency = &server::Kcurrency::Coin);

 private:
  Container* addPage(const FString& stTab);
  void showPage(int ipage);
  void addPicture(Container* page, const std::string& txname, const Rect& rc);
  void onReduced(ImageX* image, glaze::Texture* texture);
  void fillSymbols(Container* page, const Paytable& paytable, double betPerLine, const server::Kcurrency* kcurrency);
  void fillFeatures(Container* page, const std::vector<Feature>& rgfeature);
  void fillLines(Container* page);

  const ConfigSlotMachine& m_config;
  std::vector<std::pair<Ref<ButtonText>, Ref<Container>>> m_rgpage;
};

}  // namespace slotmachine
