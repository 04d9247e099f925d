#pragma once

#include "app/model_view/SpriteView.h"

namespace app {
struct JsonElement;
class ViewJsonDriven;
}  // namespace app

namespace shell {

class MavIncentiveBanners;

// Shows the latest banner until one of its buttons is pressed or its countdown ends. Then it shows what the banner has
// brought.
class ViewIncentiveBanners : public SpriteView {
 public:
  ViewIncentiveBanners(Autocleaner* owner, MavIncentiveBanners* mav);

 private:
  void onDispose() override;
  void onReady();
  void onRoom();
  void showBanner();
  void decline();
  void showResult();
  void removeCurrent();
  // Arguments for the banner's texts: the amount, its currency, and the number and unit of the time that is left.
  std::vector<std::string> layoutArgs() const;
  double dtickRemaining() const;
  void countDown();
  void onButton(Button* button, const JsonElement& element);

  const Ref<MavIncentiveBanners> m_mav;
  Ref<ViewJsonDriven> m_viewBanner;
  Ref<DisplayObject> m_viewResult;
};

}  // namespace shell
