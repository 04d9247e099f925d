/*
 * Draws a row of tables, and keeps the players on them in step with the hall's state. The
 * constructor lays out what stays: buttons, labels and empty seats. populateTables can then run
 * after any change, because seat compares each user with the one it remembers and touches only the
 * seats that differ. The marker is shared by all seats and follows the player from one to the
 * next.
 */
#include "games/bingo/hall/views/SpriteLobbyTables.h"

#include "platform/glaze/Shapes.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace bingo::hall {
namespace spriteLobbyTables_cpp {

constexpr Rect kRcGround{0, 1812, 2880, 348}, kRcMarker{-70, -100, 140, 100};
constexpr int32_t kSeatsInRow = 5;

Rect rcOfTable(int32_t itable) {
  return {145. + itable * 515, 1840, 500, 310};
}

// The box of a seat. There is a row of seats on each side of the table.
Rect rcOfSeat(int32_t itable, int32_t iseat) {
  // Seat 7, for example, is column 2 of the lower row: 208 right of the table's corner and 205
  // below it.
  Rect table = rcOfTable(itable);
  return {table.x + 22 + iseat % kSeatsInRow * 93, table.y + (iseat < kSeatsInRow ? 20 : 205), 84, 96};
}

}  // namespace spriteLobbyTables_cpp

SpriteLobbyTables::SpriteLobbyTables(SpriteBingo* parent, BingoStatics* hall, const Tapped& functionTapped)
    : SpriteBingo(parent), m_hall(hall), m_functionTapped(functionTapped) {
  using namespace spriteLobbyTables_cpp;
  addPicture("lobby_tables_bg", kRcGround);
  for (int32_t itable = 0; itable < BingTables::MAX_TABLES; ++itable) {
    Rect rc = rcOfTable(itable);
    // Binds the index, so a tap reports the table's position in the row and not its tableid.
    m_rgtable[itable].button = addKey(
        "button_table", rc, {this, [](SpriteLobbyTables* tables, int32_t i) { tables->m_functionTapped(i); }, itable});
    addText(LS("qy.bingo.table", itable + 1), {rc.x + 45, rc.y + 125, 260, 70}, heavy(54, 0xFFFFFF, Kalign::Left));
    m_rgtable[itable].labelGifts =
        addText({}, {rc.right() - 150, rc.y + 125, 140, 70}, heavy(50, kColorGold, Kalign::Left));
    for (int32_t iseat = 0; iseat < BingTable::MAX_SEATS; ++iseat) addPicture("seat_bg", rcOfSeat(itable, iseat));
  }
  // Added after the seats, and before the marker, so that players cover the seats and the marker
  // covers the players.
  m_pictures = addPart({});
  m_marker = addPart({});
  m_marker->addPicture("tables_your_seat", kRcMarker);
  m_marker->addText(LS("qy.bingo.you"), {kRcMarker.x, kRcMarker.y + 4, kRcMarker.width, 66}, {48, kColorInk});
  m_marker->setVisible(false);
}

void SpriteLobbyTables::populateTables() {
  for (int32_t itable = 0; itable < BingTables::MAX_TABLES; ++itable) {
    const BingTable& table = m_hall->gamestate.bingtables.rgbingtable[itable];
    bool fOwn = table.tableid == m_hall->tableidPlayer();
    // The player's own table stays enabled when it is full; another table needs a free seat.
    m_rgtable[itable].button->setEnabled(!table.fEmpty() && (fOwn || table.fAnySeatAvailable()));
    m_rgtable[itable].labelGifts->setSt(FS(text("x", table.cFoodBought)));
    for (int32_t iseat = 0; iseat < BingTable::MAX_SEATS; ++iseat) seat(itable, iseat, table.rguserid[iseat]);
  }
  // The marker is hidden only when the player has no table. During a move it stays visible, so
  // that seat can slide it.
  if (m_hall->tableidPlayer() == BingTable::EMPTY_ID) m_marker->setVisible(false);
}

void SpriteLobbyTables::seat(int32_t itable, int32_t iseat, int32_t userid) {
  Seat& seat = m_rgtable[itable].rgseat[iseat];
  // Stores the new user and returns if he was there already, which leaves his picture untouched.
  if (std::exchange(seat.userid, userid) == userid) return;
  takeAway(seat.picture);
  if (userid == BingTable::EMPTY_ID) return;
  Rect rc = spriteLobbyTables_cpp::rcOfSeat(itable, iseat);
  seat.picture = m_pictures->addPart<SpritePlayer>({}, userid, rc.grown(0, -2));
  if (userid != Pcache::useridMe()) return;

  // A hidden marker jumps to the seat, so that it doesn't slide in from an old place; a visible
  // one glides there. Its origin is the middle of its lower edge, which therefore meets the top of
  // the seat.
  if (!m_marker->fVisible()) m_marker->setPosition(rc.center().x, rc.y);
  m_marker->setVisible(true);
  tween(m_marker, 500, &EasingSine::easeInOut)->tweenTo("x", rc.center().x)->tweenTo("y", rc.y)->start();
}

void SpriteLobbyTables::awardTableCharm(int32_t tableid, const std::string& urlItem) {
  constexpr double kSize = 300, kRise = 330;
  int32_t itable = m_hall->gamestate.bingtables.getTableIndexFromTableid(tableid);
  std::string txname = BingoAssetManager::getCharmTextureString(urlItem);
  if (itable == BingTable::EMPTY_ID || txname.empty()) return;
  Ref<SpriteBingo> gift = addPart(spriteLobbyTables_cpp::rcOfTable(itable).center());
  gift->addImage(txname, {-kSize / 2, -kSize / 2, kSize, kSize});
  popIn(gift, 0.2);
  mkTweener(gift, 1500, &EasingCubic::easeOut)->tweenTo("y", gift->y() - kRise)->start();
  // Runs beside the rise, which ends at 1500. The gift then hangs still until 2000, fades until
  // 2500 and is removed.
  mkTweener(gift, 500)
      ->tweenTo("alpha", 0)
      ->setDelay(2000)
      ->setComplete({gift.get(), &SpriteBingo::removeFromParent, true})
      ->start();
}

}  // namespace bingo::hall
