#include "rooms/social_rooms/views/ViewRoomSocial.h"

#include <algorithm>

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "core/helpers/Delayer.h"
#include "display/helper/ImageHelper.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/texture_assets/ImageX.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "server/charm_interface/DefCharm.h"
#include "services/tweening/Tweener.h"

namespace rooms {

ViewRoomSocial::ViewRoomSocial(Autocleaner* owner, MavRoomSocial* mav)
    : ViewRoom(owner), m_mav(mav), m_delayers(DelayerGroup::mk(this)) {
  subscribeVector(rgmavPlayerSocial(), {this, &ViewRoomSocial::onPlayers});
  subscribeVectorDetailed(mav->rgmavThrowgift(), {this, &ViewRoomSocial::onThrowgifts});
  m_delayers->nextFrame({this, &ViewRoomSocial::onPlayers});
}

MvectorOf_RO<MavPlayerSocial>* ViewRoomSocial::rgmavPlayerSocial() const {
  return m_mav->mavPlayersInRoom->rgmavPlayerSocial();
}

ViewAvatar* ViewRoomSocial::getAvatarFromMav(const MavPlayerSocial* mavPlayer) const {
  auto found = std::ranges::find(m_rgviewAvatar, mavPlayer, [](ViewAvatar* avatar) { return avatar->mav(); });
  return found == m_rgviewAvatar.end() ? nullptr : found->get();
}

ViewAvatar* ViewRoomSocial::getAvatarFromUserid(int32_t userid) const {
  return getAvatarFromMav(m_mav->mavPlayersInRoom->getMavByUserid(userid));
}

// Who comes and goes

void ViewRoomSocial::onPlayers() {
  for (ViewAvatar* avatar : std::vector(m_rgviewAvatar.rbegin(), m_rgviewAvatar.rend())) {
    if (!rgmavPlayerSocial()->fContains(avatar->mav())) destroyViewAvatar(avatar);
  }
  loadNextAvatar();
}

void ViewRoomSocial::loadNextAvatar() {
  MavPlayerSocial* mavNext = m_mav->mavPlayersInRoom->getMavMe();
  if (m_viewAvatarLoading || !mavNext) return;
  for (int32_t index = 0; getAvatarFromMav(mavNext); mavNext = rgmavPlayerSocial()->getAt(index++)) {
    if (index == rgmavPlayerSocial()->length()) return;
  }
  Ref<ViewAvatar> avatar = createViewAvatar(mavNext);
  m_rgviewAvatar.push_back(avatar);
  m_viewAvatarLoading = avatar;
  subscribeTrig(avatar, avatar->trig_complete, {this, &ViewRoomSocial::onAvatarComplete});

  // The next avatar isn't held up for long: if this player's record is there, it may have completed before the
  // subscription; if not, it may never come.
  auto giveUp = [](ViewRoomSocial* view, const Weak<ViewAvatar>& awaited) {
    if (view->m_viewAvatarLoading.get() == awaited.get()) view->onAvatarComplete();
  };
  m_delayers->call(avatar->player() ? 1 : 5000, {this, giveUp, m_viewAvatarLoading});
}

void ViewRoomSocial::onAvatarComplete() {
  m_viewAvatarLoading = nullptr;
  loadNextAvatar();
}

Ref<ViewAvatar> ViewRoomSocial::createViewAvatar(MavPlayerSocial* mavPlayer) {
  auto avatar = make<ViewAvatar>(this, mavPlayer);
  initAvatar(mavPlayer, avatar);
  return avatar;
}

void ViewRoomSocial::destroyViewAvatar(ViewAvatar* avatar) {
  auto remove = [](ViewAvatar* faded) { faded->removeFromParent(), faded->dispose(); };
  mkTweener(avatar, 1000)->tweenTo("alpha", 0)->setComplete({avatar, remove})->start();
  if (m_viewAvatarLoading == avatar) m_viewAvatarLoading = nullptr;
  std::erase(m_rgviewAvatar, avatar);
}

// Gifts

void ViewRoomSocial::onThrowgifts(MvectorOf_RO<MavThrowgift>*, const MvectorList<MavThrowgift>& added,
                                  const MvectorList<MavThrowgift>&, Kvecchange) {
  for (MavThrowgift* mav : added) throwGift(mav);
}

void ViewRoomSocial::throwGift(MavThrowgift* mav) {
  std::vector<int32_t> rguseridTo;
  for (Player* player : mav->rgplayerTo) rguseridTo.push_back(player->userid());
  auto land = [](MavThrowgift* mav, SpriteRow* gifts) { gifts->dispose(), mav->command_done(); };
  m_delayers->call(dtickFlight, {mav, land, letFly(mav->defCharm->url, mav->playerFrom->userid(), rguseridTo)});
}

Ref<SpriteRow> ViewRoomSocial::letFly(const std::string& urlItem, int32_t useridFrom,
                                      const std::vector<int32_t>& rguseridTo) {
  constexpr double kSize = 200, kArc = 500;
  auto chestOf = [this](int32_t userid) -> std::optional<Point> {
    ViewAvatar* avatar = getAvatarFromUserid(userid);
    if (!avatar || !contains(avatar)) return std::nullopt;
    return avatar->getBounds(this).center() - Point{kSize / 2, kSize};
  };

  auto gifts = make<SpriteRow>(this);
  gifts->setTouchable(false);
  addChild(gifts);
  Point from = chestOf(useridFrom).value_or(Point{widthRoom / 2, heightRoom});
  for (int32_t userid : rguseridTo) {
    std::optional<Point> to = chestOf(userid);
    if (!to) continue;
    Ref<ImageX> image = CharmsHelper::mkCharm(gifts->txman(), urlItem, kSize);
    gifts->addChild(image);
    gifts->mkTweener(image, dtickFlight)
        ->tweenCurveQuadratic(from.x, from.y, (from.x + to->x) / 2, std::min(from.y, to->y) - kArc, to->x, to->y)
        ->start();
  }
  return gifts;
}

}  // namespace rooms
