#include "rooms/social_rooms/views/ViewAvatarNameplate.h"

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Layr.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Filter.h"
#include "rooms/model/Vellum9Offsets.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "services/tweening/Tweener.h"

namespace rooms {

ViewAvatarNameplate::ViewAvatarNameplate(Autocleaner* owner, ViewAvatar* avatar, bool fCondo)
    : SpriteView(owner), m_avatar(avatar) {
  setTouchable(false);
  if (fCondo) setScale(1 / Vellum9Offsets::scaleVellum9ToGpu);

  Player* player = avatar->mav()->player();
  for (Prop prop : {player->prop_kiconName, player->prop_fMember, player->prop_fPlatinum, player->prop_name})
    subscribe(player, prop, {this, &ViewAvatarNameplate::layOut});
  layOut();

  avatar->onNotice(Notice::AddedToParent, {this, &ViewAvatarNameplate::goBelowAvatar});
  goBelowAvatar();
  onEnterFrame({this, &ViewAvatarNameplate::follow});
}

void ViewAvatarNameplate::layOut() {
  removeChildren(true);
  addChild(m_row = make<SpriteRow>(this));

  Player* player = m_avatar->mav()->player();
  std::vector<Layp> rglayp;
  auto addIcon = [&](const std::string& txname, double width) {
    if (txname.empty()) return;
    Ref<ImageX> image = m_row->mkImage(txname);
    HelperDob::scaleToFit(image, width, width < 0 ? 40 : -1);
    rglayp.insert(rglayp.end(), {image, 6});
  };
  if (const KiconName* kicon = player->kiconName())
    addIcon(player->fPlatinum() ? kicon->txnameIconElite() : kicon->txnameIcon(), 40);
  if (player->fModAny()) addIcon("shared/icons/name_tags/mod", -1);

  Ref<LabelString> label =
      m_row->mkLabelString(player->name(), StyleText::build().ktypeface(Ktypeface::AllerBold).size(40).finish());
  label->setFilter(m_row->mkFilter(glaze::Filter::glow(0, 2, 1, 0.4)));
  rglayp.push_back(label);
  Layr::listH(Krefpt::Left, 0, rglayp, m_row);
  Layr::centerY(label, rglayp);
  m_size = {width(), height()};

  m_row->mkTweener(m_row, 1000)->tweenFromTo("alpha", 0, 1)->start();
  follow();
}

void ViewAvatarNameplate::goBelowAvatar() {
  Container* dobc = m_avatar->parent();
  if (!dobc || fDisposed()) return;
  int index = dobc->indexOf(m_avatar);
  dobc->addChildAt(this, parent() == dobc && dobc->indexOf(this) < index ? index - 1 : index);
}

void ViewAvatarNameplate::follow() {
  Rect bounds = m_avatar->getBounds();
  setPosition(bounds.center().x - m_size.x / 2, bounds.bottom() - m_size.y / 2);
  HelperDob::snapToPixel(this, false);
  setAlpha(m_avatar->alpha());
}

}  // namespace rooms
