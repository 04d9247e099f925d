#pragma once

#include "app/model_view/DialogView.h"
#include "display/buttons/Button.h"

namespace university {

using namespace app;

class MavUniversity;

// The tutorial videos: a welcome on a chalkboard, and then the list of videos.
class DialogUniversity : public DialogView {
 public:
  DialogUniversity(Autocleaner* owner, MavUniversity* mav);

 private:
  void buildWelcome();
  void buildVideos(MavUniversity* mav);
  void onInitialized(MavUniversity* mav);
  void showVideos(bool fVideos);

  Ref<DisplayObject> m_labelLoading;
  Ref<Container> m_spriteWelcome, m_spriteVideos;
  Ref<Button> m_buttonStart;
};

}  // namespace university
