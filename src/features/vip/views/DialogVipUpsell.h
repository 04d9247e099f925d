#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/startup/DialogOnboard.h"
#include "display/layout/Layr.h"
#include "display/particles/ParticleHelper.h"
#include "display/texture_assets/Txman.h"

namespace vip {

using namespace app;

class MavVipUpsell;

// The dialog is silver for the offer of VIP, and gold for that of Elite.
class DialogVipUpsell : public DialogOnboard {
 public:
  DialogVipUpsell(Autocleaner* owner, MavVipUpsell* mav);

 private:
  void onDispose() override;
  std::string txname(std::string_view stBefore, std::string_view stAfter) const;
  void build();
  void buildBackground();
  void startParticles(const std::vector<std::string>& rgtxname);
  void buildCoinFace();
  void buildCharmFace();
  void addLines(const Rglayp& lines, double yCard);
  Ref<DisplayObject> mkTierTitle();
  void showHelp();
  void onError();

  const Ref<MavVipUpsell> m_mav;
  const Ref<ParticleHelper> m_particles = make<ParticleHelper>(this, txman());
  Ref<Container> m_background;
};

}  // namespace vip
