#include "app/room_interface/Playerpos.h"

#include <algorithm>

#include "core/helpers/HelperNumber.h"
#include "services/tweening/Tweener.h"

namespace app {

Playerpos::Playerpos(Autocleaner* owner, const Roompos& roompos) : SubscriberAndBroadcastBase(owner) {
  setPosition(roompos);
}

void Playerpos::onDispose() {
  SubscriberAndBroadcastBase::onDispose();
  triggers().dispose();
}

void Playerpos::setPosition(const Roompos& roomposNew) {
  if (roomposNew == roompos()) return;
  pausePropertyDispatch();
  a_(roomposNew.a);
  b_(roomposNew.b);
  c_(roomposNew.c);
  resumePropertyDispatch();
  triggers().fire(trig_positionChanged);
}

void Playerpos::tween(const Roompos& roomposStart, const Roompos& roomposDest, int32_t dtick) {
  if (m_tweener) m_tweener->cancel();
  m_roomposStart = roomposStart;
  m_roomposDest = roomposDest;
  m_tweener = Tweener::mk(this, this, std::max(dtick, 0))
                  ->setFunctionSetValue({this, &Playerpos::onTween})
                  ->tweenFromTo("pctTween", 0, 1)
                  ->start();
}

void Playerpos::onTween(std::string_view, double pct) {
  auto between = [&](double Roompos::*axis) {
    return HelperNumber::interpolate(m_roomposStart.*axis, m_roomposDest.*axis, pct);
  };
  setPosition({between(&Roompos::a), between(&Roompos::b), between(&Roompos::c)});
}

}  // namespace app
