#pragma once

#include "app/startup/DialogOnboard.h"
#include "core/display_strings/FString.h"

namespace vip {

using namespace app;

class MavVipRewards;

class DialogVipRewards : public DialogOnboard {
 public:
  DialogVipRewards(Autocleaner* owner, MavVipRewards* mav);

 private:
  void build();
  void buildRewardsFace();
  void buildCashingInFace();
  void tell(const FString& stTitle, const FString& stMessage);
  void onKserror();
  void onCollected();

  const Ref<MavVipRewards> m_mav;
};

}  // namespace vip
