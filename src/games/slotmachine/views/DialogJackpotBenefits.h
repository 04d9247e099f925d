#pragma once

#include "app/model_view/DialogView.h"
#include "games/slotmachine/mavs/MavBuyJackpotBenefits.h"

namespace display {
class ParticleHelper;
}

namespace slotmachine {

// Offers a charm that lets the player win a jackpot once more. There is one such dialog at a time. It appears when its
// pictures have been loaded, but at the earliest two seconds after `open`.
class DialogJackpotBenefits : public DialogView {
 public:
  // Opens the dialog, unless there is one already, or the charm has no art for it.
  static void open(MavBuyJackpotBenefits* mav, Charmgift* charmgift);
  // Opens the offer again whose purchase has failed, if there is one.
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
  int m_cawaited = 2;  // how many things it waits for: content and time
};

}  // namespace slotmachine
