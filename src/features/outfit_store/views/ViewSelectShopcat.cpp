#include "features/outfit_store/views/ViewSelectShopcat.h"

#include "core/helpers/PRandom.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/outfit_store/mavs/MavOutfitStore.h"
#include "services/tweening/Tweener.h"

namespace outfit_store {

void addBackground(SpriteXAbstract* sprite, double width, double height) {
  Ref<ImageX> left = sprite->mkImage("store/frames/display_background_l", -1, height),
              right = sprite->mkImage("store/frames/display_background_r", -1, height);
  right->setX(width - right->width());
  // The middle piece is plain and can be stretched. It extends below both end pieces, so that no seam shows.
  Ref<ImageX> middle = sprite->mkImageWithInsetTextureEdges("store/frames/display_background_mid", 1, 1, 1, 1,
                                                            right->x() - left->width() + 8, height);
  middle->setX(left->width() - 4);
  for (ImageX* piece : {middle, left, right}) sprite->addChild(piece);
}

ViewSelectShopcat::ViewSelectShopcat(Autocleaner* owner, MavOutfitStore* mav, double width, double height)
    : SpriteView(owner), m_mav(mav), m_width(width) {
  addBackground(this, width, height);
  addSection(LS("qy.outfit_store.shop_category.outfits"), mav->rgmavShopcatOutfit, 820, 680, 80, 60);
  addSection(LS("qy.outfit_store.shop_category.hair"), mav->rgmavShopcatHair, 600, 520, 60, 950);
  m_pieces->setVisible(false);
  addChild(m_pieces);
  waitForAllTextureAssetsToLoad({this, &ViewSelectShopcat::tumbleIn});
}

void ViewSelectShopcat::addSection(const FString& stHeader, const std::vector<Ref<MavShopcat>>& rgmav,
                                   double widthButton, double heightButton, double dyIcon, double y) {
  Ref<Button> header = mkButtonText(StyleButtonTx::build()
                                        .txnameUp("store/frames/category_section_background")
                                        .slice(Slice9(50, 50, 50, 50))
                                        .margins(40, 20, 40, 20)
                                        .widthMin(400)
                                        .centerXY()
                                        .styleText(KstyleText::StandardButton)
                                        .finish(),
                                    stHeader);
  header->setTouchable(false);
  double yButtons = y + header->height() + 30, dx = widthButton + 40;
  addPiece(header, m_width / 2, y);

  Ref<StyleButton> style = buildTextured("store/buttons/category_").slice(Slice9(40, 40, 40, 40)).finish();
  for (double x = (m_width - dx * double(rgmav.size() - 1)) / 2; MavShopcat * mav : rgmav) {
    auto piece = make<Container>();
    piece->addChild(
        mkButton(style, nullptr, widthButton, heightButton,
                 {m_mav.get(), [](MavOutfitStore* store, MavShopcat* mav) { store->mavShopcatSelected(mav); }, mav}));
    Ref<ImageX> icon = mkImage(mav->shopcat.txnameIcon);
    icon->setPosition((widthButton - icon->width()) / 2, (heightButton - icon->height()) / 2 - dyIcon);
    Ref<Label> label = mkLabel(mav->nameUI(), KstyleText::H2->clone().color(0).finish());
    icon->setTouchable(false), label->setTouchable(false);
    piece->addChild(icon);
    double yLabel = icon->y() + icon->height();
    HelperDob::addFitted(piece, label, {30, yLabel, widthButton - 60, heightButton - 20 - yLabel});
    addPiece(piece, std::exchange(x, x + dx), yButtons);
  }
}

void ViewSelectShopcat::addPiece(DisplayObject* dob, double xCenter, double y) {
  dob->setPivotX(dob->width() / 2), dob->setPivotY(dob->height() / 2);
  dob->setPosition(xCenter, y + dob->height() / 2);
  m_pieces->addChild(dob);
}

void ViewSelectShopcat::tumbleIn() {
  m_pieces->setVisible(true);
  for (int32_t i = 0; i < m_pieces->cchild(); ++i) {
    mkTweener(m_pieces->childAt(i), int32_t(200 + 600 * randomFraction()), &EasingSine::easeInOut)
        ->tweenFromTo("scaleX", 0.1, 1)
        ->tweenFromTo("scaleY", 0.1, 1)
        ->tweenFromTo("rotation", 2 * randomFraction() - 1, 0)
        ->start();
  }
}

}  // namespace outfit_store
