#include "app/shopping/wishlist/DialogWishlist.h"

#include "app/charms/views/SpriteDefCharm.h"
#include "app/shopping/items/SpriteItemForSale.h"
#include "app/shopping/wishlist/MavWishlist.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/HelperFitToList.h"
#include "display/layout/HelperDob.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"

namespace app {

DialogWishlist::DialogWishlist(Autocleaner* owner, MavWishlist* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, 1700, 1260,
                 mav->fOwn() ? LS("qy.wishlist.title") : LS("qy.wishlist.title.other", mav->player->name()), false),
      m_mav(mav) {
  subscribe(mav, mav->prop_rgitemcart, {this, &DialogWishlist::onList});
  subscribe(mav, mav->prop_fLoadFailed, {this, &DialogWishlist::onList}, true);
  subscribe(mav, mav->prop_stError, {this, &DialogWishlist::onError});
}

void DialogWishlist::onList() {
  Container* content = spriteContent();
  content->removeChildren(true);
  MvectorItemcart_RO* rgitemcart = m_mav->rgitemcart();
  if (m_mav->fLoadFailed() || !rgitemcart) {
    return content->addChild(mkLoading(this, m_mav->fLoadFailed(), {m_mav.get(), &MavWishlist::command_load},
                                       widthContent(), heightContent()));
  }

  auto listbox = make<ListboxLazy>(this, KstyleGame::Listbox, widthContent(), heightContent(), 20);
  listbox->syncSimple<Itemcart>(rgitemcart, widthContent() - KstyleGame::dxScrollbar, 280,
                                {this, &DialogWishlist::fillRow});
  content->addChild(listbox);
  constexpr double kHeightEmpty = 400;
  make<HelperFitToList>(this, listbox, kHeightEmpty);
  Ref<Label> labelEmpty = KstyleGame::mkLabelEmpty(
      this, m_mav->fOwn() ? LS("qy.wishlist.empty") : LS("qy.wishlist.empty.other", m_mav->player->name()),
      widthContent(), kHeightEmpty);
  content->addChild(labelEmpty);
  subscribeVector(rgitemcart,
                  {labelEmpty.get(), [](Label* label, Mvector* list) { label->setVisible(list->length() == 0); }},
                  true);
}

void DialogWishlist::fillRow(SpriteRow* row, Itemcart* itemcart, double width, double height) {
  row->addChild(KstyleGame::mkCard(row, width, height));
  Rect rcPicture{30, 20, height - 40, height - 40};
  HelperDob::addFitted(row, SpriteDefCharm::mkForItem(row, itemcart->def, rcPicture.width, rcPicture.height).get(),
                       rcPicture);
  Ref<DisplayObject> name = row->mkLabel(itemcart->def->name, KstyleText::InteractiveText),
                     price = SpriteItemForSale::mkPrice(row, itemcart->def);
  Layr::listV(Krefpt::Center, height / 2, {name, 16, price}, row);
  Layr::alignX(Krefpt::Left, height + 40, {name, price});

  Ref<Button> button = m_mav->fOwn() ? row->mkButtonText(KstyleGame::SmallSecondary, LS("qy.wishlist.remove"), -1, -1,
                                                         {m_mav.get(), &MavWishlist::remove, itemcart})
                                     : row->mkButtonText(KstyleGame::SmallBuy, LS("qy.wishlist.give"), -1, -1,
                                                         {m_mav.get(), &MavWishlist::buyAsGift, itemcart});
  Layr::alignX(Krefpt::Right, width - 50, button, row);
  Layr::centerY(height / 2, button);
}

void DialogWishlist::onError() {
  if (!m_mav->stError()) return;
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.wishlist.title"), m_mav->stError())
      ->showModal(Kmodal::Shell);
}

}  // namespace app
