#include "gamekit/tables/NamePlate.h"

#include <algorithm>

#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "gamekit/effects/LabelWinnings.h"
#include "gamekit/tables/Countdown.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace gamekit {
namespace namePlate_cpp {

constexpr double kMargin = 22, kCorner = 36, kHeightBar = 22;
constexpr uint32_t kColorCoins = 0xFFE08A;

}  // namespace namePlate_cpp

NamePlate::NamePlate(Autocleaner* owner, bool fMe, double width, double height)
    : SpriteView(owner), m_width(width), m_height(height) {
  using namespace namePlate_cpp;
  addChild(mkSlice(fMe ? "games/shared/table/plate_mine" : "games/shared/table/plate",
                   Slice9(kCorner, kCorner, kCorner, kCorner), width, height));
  auto style = [&] { return KstyleText::BodyLarge->clone().size(height * 0.36); };
  addChild(m_labelName = mkLabelString("", style().color(0xFFFFFF).finish()));
  m_labelCoins = make<LabelWinnings>(this, txman(), style().color(kColorCoins).numformat(Knumformat::Integer).finish(),
                                     Rect{kMargin, height * 0.48, width - 2 * kMargin, height * 0.38},
                                     LabelWinnings::txnameCoin(height * 0.32), height * 0.32);
  m_labelCoins->setVisible(false);
  addChild(m_labelCoins);
  m_bar = make<BarCountdown>(this, txman(), width - 2 * kMargin, kHeightBar);
  m_bar->setPosition(kMargin, height - kHeightBar / 2);
  m_bar->setVisible(false);
  addChild(m_bar);
}

NamePlate::~NamePlate() = default;

void NamePlate::setPlayer(int32_t userid, std::string_view name) {
  if (std::exchange(m_userid, userid) == userid) return;
  if (m_player) unsubscribeBroadcast(m_player);
  m_player = nullptr;
  cancelAndClear(m_loading);
  showName(name);
  m_loading = Pcache::getPlayer(this, userid, {this, &NamePlate::onPlayer});
}

void NamePlate::onPlayer(server::Player* player) {
  m_player = player;
  auto showCurrent = [](NamePlate* plate) { plate->showName(plate->m_player->name()); };
  if (player) subscribe(player, player->prop_name, {this, showCurrent}, true);
}

void NamePlate::showName(std::string_view name) {
  m_labelName->setSt(name);
  placeName();
}

void NamePlate::setCoins(double coins, int32_t dtickCount) {
  m_labelCoins->countTo(coins, m_labelCoins->fVisible() ? dtickCount : 0);
  m_labelCoins->setVisible(true);
  placeName();
}

void NamePlate::placeName() {
  Rect text = m_labelName->rcTextBounds();
  double scale = std::min(1., (m_width - 2 * namePlate_cpp::kMargin) / std::max(1., text.width));
  double yMiddle = m_height * (m_labelCoins->fVisible() ? 0.29 : 0.5);
  m_labelName->setScale(scale);
  m_labelName->setPosition(m_width / 2 - text.center().x * scale, yMiddle - text.center().y * scale);
}

}  // namespace gamekit
