#pragma once

#include "app/model_view/DialogView.h"

namespace core {
class FString;
}

namespace profile {

using namespace app;

class MavEditProfile;

// The editor of the signed-in player's profile. Its owner disposes it when the Mav is gone.
class DialogEditProfile : public DialogView {
 public:
  DialogEditProfile(Autocleaner* owner, MavEditProfile* mav);

 private:
  void addRow(const FString& stLabel, const Ref<DisplayObject>& control, double y);
  void addTexts();
  void onTitles();
  void onSave();
  void onSaving();

  const Ref<MavEditProfile> m_mav;
};

}  // namespace profile
