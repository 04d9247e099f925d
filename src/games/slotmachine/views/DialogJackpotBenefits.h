#pragma once

#include "app/model_view/DialogView.h"
#include "games/slotmachine/mavs/MavBuyJackpotBenefits.h"

namespace display {
class ParticleHelper;
}

namespace slotmachine {

// The offer to buy a charm and win a jackpot once more. There is one at a time; it shows itself when its pictures are
// there, and no sooner than two seconds after it was asked for.
class DialogJackpotBenefits : public DialogView {
 public:
  // Does nothing while there is another, and for a charm that has no art for it.
  static void open(MavBuyJackpotBenefits* mav, Charmgift* charmgift);
  // The offer whose purchase didn't come about, if there is one.
  static void resurrectOffer(MavBuyJackpotBenefits* mav);

  DialogJackpotBenefits(MavBuyJackpotBenefits* mav, Charmgift* charmgift);
  ~DialogJackpotBenefits() override;

  void close() override;

 private:
  void onDispose() override;
  void onManifest();
  void build(DefItemShop* def);
  void addRow(double y, const Ref<DisplayObject>& dobText, const Ref<DisplayObject>& dobOnTray);
  Ref<DisplayObject> mkCharm();
  void onStars(ParticleHelper* helper, Container* charm);
  void showWhenReady();
  void onBuy();

  const Ref<MavBuyJackpotBenefits> m_mav;
  const Ref<Charmgift> m_charmgift;
  const JackpotBenefits m_benefits;
  std::vector<Ref<ParticleHelper>> m_rghelper;
  int m_cawaited = 2;  // the content, and the time
};

}  // namespace slotmachine
