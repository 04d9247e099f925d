#pragma once

#include "app/model_view/SpriteView.h"

namespace outfit_store {

using namespace app;

class MavOutfitStore;
class MavShopcat;

// Adds the shop's wall, the background of both views.
void addBackground(SpriteXAbstract* sprite, double width, double height);

// The categories: a row of buttons for outfits and one for hair, which tumble into view.
class ViewSelectShopcat : public SpriteView {
 public:
  ViewSelectShopcat(Autocleaner* owner, MavOutfitStore* mav, double width, double height);

 private:
  void addSection(const FString& stHeader, const std::vector<Ref<MavShopcat>>& rgmav, double widthButton,
                  double heightButton, double dyIcon, double y);
  void addPiece(DisplayObject* dob, double xCenter, double y);
  void tumbleIn();

  const Ref<MavOutfitStore> m_mav;
  const double m_width;
  const Ref<Container> m_pieces = make<Container>();
};

}  // namespace outfit_store
