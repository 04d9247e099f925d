#include "features/outfit_store/views/ViewSelectedItemPanel.h"

#include <algorithm>

#include "app/charms/views/SpriteDefCharm.h"
#include "app/model_view/bindDialog.h"
#include "app/shopping/items/SpriteItemForSale.h"
#include "avatar/views/SpriteAvatarDynamic.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "features/outfit_store/mavs/MavOutfitStore.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/game_context/URLs.h"

namespace outfit_store {

namespace viewSelectedItemPanel_cpp {

constexpr double kWidthCard = 620, kMargin = 36;

class ViewCard : public SpriteView {
 public:
  ViewCard(Autocleaner* owner, MavOutfitStore* store, avatar::Avatarmgr* avatar)
      : SpriteView(owner), m_mav(store->mavDefItemSelected()) {
    constexpr double kWidth = kWidthCard - 2 * kMargin;
    const DefItemShop* def = m_mav->def;
    auto mkText = [&](const FString& st, const Ref<StyleText>& style) {
      return mkLabel(st, style->clone().centerX().finish(), kWidth);
    };
    std::vector<Layp> column{mkText(def->name, KstyleText::InteractiveText), 24};
    if (!def->stkeyDescription.empty())
      column.insert(column.end(), {mkText(LS(def->stkeyDescription), KstyleText::BodySmall), 24});
    if (def->levelMinimumToBuy > store->player->level())
      column.insert(column.end(),
                    {mkText(LS("qy.outfit_store.level", def->levelMinimumToBuy), KstyleText::BodySmall), 24});
    if (store->fOwned(def))
      column.insert(column.end(), {mkText(LS("qy.outfit_store.owned"), KstyleText::BodySmall), 24});
    if (store->groupSelected()->rgdef.size() > 1) column.insert(column.end(), {mkVariants(store, kWidth), 30});
    Ref<Button> buttonBuy =
        mkButtonText(KstyleGame::Buy, store->fGift() ? LS("qy.outfit_store.give") : LS("qy.outfit_store.buy"), kWidth,
                     -1, {store, &MavOutfitStore::command_buySelectedItem});
    column.insert(column.end(), {SpriteItemForSale::mkPrice(this, def), 24, buttonBuy});
    if (!store->fGift() && !store->fOwned(def)) {
      column.insert(column.end(),
                    {20, m_buttonWish = mkButton(KstyleGame::SmallSecondary, mkWish(false).get(), kWidth, 110,
                                                 {m_mav.get(), &MavDefItem::command_toggleWishlist})});
      m_buttonWish->countDoubleClickOnce();
      m_buttonWish->setContentForState(Kbuttonstate::Up, true, mkWish(true).get());
      subscribeGlobal(m_mav, {this, &ViewCard::onWish}, true);
      bindNotice(this, m_mav, m_mav->prop_stWishlistError, m_mav->stWishlistError(), LS("qy.wishlist.title"),
                 {m_mav.get(), &MavDefItem::command_clearWishlistError});
    } else if (store->fGift() && m_mav->fInWishlist()) {
      Ref<DisplayObject> wished = mkWish(true);
      column.insert(column.end(), {24, wished});
      subscribe(m_mav, m_mav->prop_fInWishlist,
                {wished.get(), [](DisplayObject* dob, MavDefItem* mav) { dob->setVisible(mav->fInWishlist()); },
                 m_mav.get()});
    }
    addChild(KstyleGame::mkPanel(this, kWidthCard, Layr::dyRglayp(column) + 2 * kMargin + 20));
    Layr::listV(Krefpt::Top, kMargin + 10, column, this);
    Layr::centerX(kWidthCard / 2, column);
    subscribe(avatar, avatar->prop_fAvatarBuilt,
              {buttonBuy.get(),
               [](Button* button, avatar::Avatarmgr* avatar) { button->setEnabled(avatar->fAvatarBuilt()); }, avatar},
              true);
  }

 private:
  Ref<DisplayObject> mkVariants(MavOutfitStore* store, double width) {
    DefItemGroup* group = store->groupSelected();
    int32_t ccolumn = std::max(3, int32_t(std::ceil(std::sqrt(group->rgdef.size())))), size = int32_t(width / ccolumn);
    std::vector<Layp> rgbutton;
    for (DefItemShop* def : group->rgdef) {
      auto cell = make<Container>();
      Ref<Button> button =
          mkButton(KstyleGame::Tile, nullptr, size - 10, size - 10, {store, &MavOutfitStore::select, group, def});
      button->setSelected(def == m_mav->def);
      button->setName("variant");
      Ref<DisplayObject> picture = SpriteDefCharm::mkForItem(this, def, size - 34, size - 34);
      picture->setPosition(12, 12), picture->setTouchable(false);
      cell->addChild(button), cell->addChild(picture);
      rgbutton.push_back(cell);
    }
    auto grid = make<Container>();
    Layr::gridH(0, 0, ccolumn, size, size, rgbutton, Krefpt::Left, Krefpt::Top, grid);
    return grid;
  }

  Ref<DisplayObject> mkWish(bool fWished) {
    auto row = make<Container>();
    Ref<DisplayObject> heart = mkImage(fWished ? "store/icons/wished" : "store/icons/wish");
    Ref<DisplayObject> label =
        mkLabel(fWished ? LS("qy.outfit_store.wished") : LS("qy.outfit_store.wish"), KstyleText::SmallButton);
    Layr::listH(Krefpt::Left, 0, {heart, 16, label}, row);
    Layr::centerY(std::max(heart->height(), label->height()) / 2, {heart, label});
    return row;
  }

  void onWish() {
    m_buttonWish->setSelected(m_mav->fInWishlist());
    m_buttonWish->setTouchable(!m_mav->fProcessingWishlist());
  }

  const Ref<MavDefItem> m_mav;
  Ref<Button> m_buttonWish;
};

}  // namespace viewSelectedItemPanel_cpp

ViewSelectedItemPanel::ViewSelectedItemPanel(Autocleaner* owner, MavOutfitStore* mav, double width, double height)
    : SpriteView(owner),
      m_mav(mav),
      m_rcCard{width - viewSelectedItemPanel_cpp::kWidthCard - 40, 40, viewSelectedItemPanel_cpp::kWidthCard,
               height - 80} {
  double xAvatar = m_rcCard.x / 2, yFeet = height - 250;
  addChild(mkImage("store/frames/itemdisplay_background", width, height));
  addChild(m_avatar = make<avatar::SpriteAvatarDynamic>(this, mav->player, 2.05));
  m_avatar->setPosition(xAvatar, yFeet);
  m_avatar->setTouchable(false);
  mav->setAvatarmgr(m_avatar);

  auto mkArrow = [&](const Ref<StyleButton>& style, int ceighth) {
    return mkButton(style, nullptr, -1, -1, {m_avatar.get(), &avatar::Avatarmgr::turn, ceighth});
  };
  Ref<Button> left = mkArrow(KstyleGame::ArrowLeft, 1), right = mkArrow(KstyleGame::ArrowRight, -1);
  Layr::listH(Krefpt::Center, xAvatar, {left, 360, right}, this);
  Layr::centerY(height - 80, {left, right});
  subscribe(mav, mav->prop_mavDefItemSelected, {this, &ViewSelectedItemPanel::onSelection}, true);
  subscribeTrig(mav, mav->trig_owned, {this, &ViewSelectedItemPanel::showCard});
}

void ViewSelectedItemPanel::onSelection() {
  showCard();
  if (m_mav->mavDefItemSelected()) strikePose();
}

void ViewSelectedItemPanel::showCard() {
  if (m_card) m_card->removeFromParent(true);
  if (m_mav->mavDefItemSelected()) {
    m_card = make<viewSelectedItemPanel_cpp::ViewCard>(this, m_mav, m_avatar);
  } else {
    m_card =
        mkLabel(LS("qy.outfit_store.choose"), KstyleText::BodyLarge->clone().centerX().finish(), m_rcCard.width - 140);
  }
  HelperDob::addFitted(this, m_card, m_rcCard);
}

// Has the avatar show its new clothes: it turns about or strikes a pose, by turns. In a car or on a board it does
// neither.
void ViewSelectedItemPanel::strikePose() {
  const std::string& stLocation = m_mav->mavDefItemSelected()->def->dbvalueLocation;
  if (stLocation == "vehi" || stLocation == "boar") return;
  const char* stSex = m_mav->player->kgender() == Kgender::Female ? "female" : "male";
  m_avatar->startAnimation(
      text(URLs::urlImage(), "i/avatars/animation/", stSex, m_cpose++ % 2 ? "/model_002" : "/model_001"));
}

}  // namespace outfit_store
