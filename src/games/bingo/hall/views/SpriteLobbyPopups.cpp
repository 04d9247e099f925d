/*
 * Builds the lobby's popups on a shared base, which puts a titled panel in the middle of the stage
 * for the derived constructors to fill with text, pictures, prices and buttons. Buttons from
 * addAnswer and addCloseButton go through closeWith, which hides the popup and then runs the
 * callback. The buttons that buy cards or powerup packs call the model directly instead, and don't
 * close the popup themselves. The food and the powerup popups also listen to signals of the model,
 * so their handlers first test whether the popup is already disposed.
 */
#include "games/bingo/hall/views/SpriteLobbyPopups.h"

#include <algorithm>
#include <numbers>

#include "app/charms/views/SpriteDefCharm.h"
#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "gamekit/effects/LabelWinnings.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace bingo::hall {
namespace spriteLobbyPopups_cpp {

constexpr Point kSizeMessage{1500, 900}, kSizeWait{1200, 620}, kSizeButton{400, 155};
constexpr Rect kRcBody{120, 230, 1260, 390};
constexpr double kSizeClose = 130;

}  // namespace spriteLobbyPopups_cpp

// Only 1 takes the singular text, which gets no number; any other count, 0 included, is filled
// into the plural text.
FString nameOfCards(int32_t ccard) {
  return ccard == 1 ? LS("qy.bingo.card_number_singular") : LS("qy.bingo.card_number", ccard);
}

SpriteCardIcons::SpriteCardIcons(SpriteBingo* parent, int32_t ccard) : SpriteBingo(parent) {
  constexpr double kStep = 50, kRadStep = 0.17;
  setTouchable(false);
  for (int32_t icard = 0; icard < ccard; ++icard) {
    // Counts from the middle of the fan, and divides as a double so that even counts get halves:
    // four cards get -1.5, -0.5, 0.5 and 1.5, thus x from -75 to 75, with the outer cards tilted
    // most.
    double offset = icard - (ccard - 1) / 2.;
    addPictureAt("lobby_card", {offset * kStep, 0})->setRotation(offset * kRadStep);
  }
}

// The ground picture goes in first, so that all later parts are drawn over it. The title takes y
// 50 to 190 whatever the size, so body text in the derived popups starts below that.
SpriteLobbyPopup::SpriteLobbyPopup(SpriteBingo* parent, const std::string& nameGround, Point size,
                                   const FString& stTitle, bool fBackdrop)
    : SpritePopup(parent, fBackdrop), m_size(size) {
  m_panel = addPart(BingoConstants::kStage.center() - size * 0.5);
  m_panel->addPicture(nameGround, {0, 0, size.x, size.y});
  m_panel->addText(stTitle, {100, 50, size.x - 200, 140}, heavy(92, kColorGold));
}

// Hides first, so that a callback which opens another popup runs when this one is already on its
// way out. Some buttons pass an empty function, so Done has to accept a call when it is empty.
void SpriteLobbyPopup::closeWith(const Done& function) {
  hide();
  function();
}

void SpriteLobbyPopup::addCloseButton(const Done& functionClosed) {
  using spriteLobbyPopups_cpp::kSizeClose;
  // The button sticks out of the panel's top right corner by 30 on both sides: on a panel 2200
  // wide it spans x 2100 to 2230.
  m_panel
      ->addKey("button_x", {m_size.x - kSizeClose + 30, -30, kSizeClose, kSizeClose},
               {this, &SpriteLobbyPopup::closeWith, functionClosed})
      ->setName(ViewRoom::nameClose);
}

// Takes the middle of the button, not its left edge, and keeps its foot 80 above the panel's lower
// edge. On a message panel 900 high it spans y 665 to 820, clear of the body text that ends at
// 620.
Ref<ButtonText> SpriteLobbyPopup::addAnswer(const FString& st, double xMiddle, const Done& functionChosen) {
  using spriteLobbyPopups_cpp::kSizeButton;
  return m_panel->addKey("button",
                         {xMiddle - kSizeButton.x / 2, m_size.y - kSizeButton.y - 80, kSizeButton.x, kSizeButton.y},
                         {this, &SpriteLobbyPopup::closeWith, functionChosen}, st);
}

// The box is in the panel's coordinates, since the label becomes a child of the panel.
void SpriteLobbyPopup::addPrice(double amount, bool fGems, const Rect& box) {
  constexpr double kSizeIcon = 70;
  auto label = make<gamekit::LabelWinnings>(this, txman(), styleOf(heavy(66)), box,
                                            fGems ? "shared/icons/gem_medium" : "shared/icons/coin_medium", kSizeIcon);
  label->setValue(amount);
  // In the food popup the price lies on top of its buy button, so it must not catch the tap meant
  // for the button.
  label->setTouchable(false);
  m_panel->addChild(label);
}

SpriteLobbyPopupOk::SpriteLobbyPopupOk(SpriteBingo* parent, const FString& stHeader, const FString& stBody,
                                       const Done& onOk)
    : SpriteLobbyPopup(parent, "ok_bg", spriteLobbyPopups_cpp::kSizeMessage, stHeader) {
  m_panel->addText(stBody, spriteLobbyPopups_cpp::kRcBody, plain(66));
  addAnswer(LS("qy.bingo.ok"), m_size.x / 2, onOk)->setName(ViewRoom::nameClose);
}

SpriteLobbyPopupOkChoice::SpriteLobbyPopupOkChoice(SpriteBingo* parent, const FString& stHeader, const FString& stBody,
                                                   const FString& stNo, const FString& stYes, const Done& onYes)
    : SpriteLobbyPopup(parent, "ok_bg", spriteLobbyPopups_cpp::kSizeMessage, stHeader) {
  m_panel->addText(stBody, spriteLobbyPopups_cpp::kRcBody, plain(66));
  // Declining runs no callback and just closes. The offsets of 250 put the middles 500 apart,
  // which leaves a gap of 100 between two buttons 400 wide.
  addAnswer(stNo, m_size.x / 2 - 250, nullptr)->setName(ViewRoom::nameClose);
  addAnswer(stYes, m_size.x / 2 + 250, onYes)->setName(ViewRoom::nameNext);
}

// Adds no button, so the code that opened this popup has to hide it when the wait ends.
SpriteLobbyPopupWait::SpriteLobbyPopupWait(SpriteBingo* parent, const FString& stHeader)
    : SpriteLobbyPopup(parent, "wait_bg", spriteLobbyPopups_cpp::kSizeWait, stHeader) {
  Ref<glaze::Image> ball = m_panel->addPictureAt("ball_g", {m_size.x / 2, 390}, 0.7);
  // A full turn in radians ends at the angle where it began, so a repeat shows no jump.
  tween(ball, 1200)->tweenFromTo("rotation", 0, 2 * std::numbers::pi)->setCountPlayback(0)->start();
}

// Passes false for the backdrop, unlike the other popups here.
SpriteLobbyPopupRoundCountdown::SpriteLobbyPopupRoundCountdown(SpriteBingo* parent)
    : SpriteLobbyPopup(parent, "wait_bg", spriteLobbyPopups_cpp::kSizeWait, LS("qy.bingo.round_starts"), false) {
  m_labelSeconds = m_panel->addNumber(0, {m_size.x / 2, 390, 500, 360}, {300});
  m_labelSeconds->alignPivot();
}

// Each call replays the pop effect, so call it when the number changes and not on every tick.
void SpriteLobbyPopupRoundCountdown::setLabelSeconds(int32_t seconds) {
  m_labelSeconds->setValue(seconds);
  popIn(m_labelSeconds, 1.4);
}

SpriteLobbyPopupPickCards::SpriteLobbyPopupPickCards(SpriteBingo* parent, MavRoomBingo* mav)
    : SpriteLobbyPopup(parent, "pick_cards_bg", {2200, 1050}, LS("qy.bingo.how_many")) {
  for (int32_t ccard = 1; ccard <= int32_t(CardsInPlay::kCardsMost); ++ccard) {
    // Columns are 400 wide and start 515 apart, at 130, 645, 1160 and 1675. The fourth ends at
    // 2075 on a panel 2200 wide, so a fifth would not fit.
    double x = 130 + (ccard - 1) * 515;
    m_panel->addPart<SpriteCardIcons>({x + 200, 420}, ccard);
    addPrice(ccard * mav->hall->coinsPerCard, false, {x, 600, 400, 90});
    m_panel->addKey("button", {x, 710, 400, 155}, {mav->lobby.get(), &MavLobby::buyCards, ccard}, nameOfCards(ccard));
  }
  m_panel->addText(LS("qy.bingo.paid_at_start"), {100, 890, 2000, 90}, plain(52));
  addCloseButton();
}

// The two table arguments differ: itable counts from 0 and only serves the title, while tableid is
// what the purchase and the test for the player's own table use.
SpriteLobbyPopupMoveTables::SpriteLobbyPopupMoveTables(SpriteBingo* parent, MavRoomBingo* mav, int32_t tableid,
                                                       int32_t itable)
    : SpriteLobbyPopup(parent, "move_tables_bg", {2200, 1500}, LS("qy.bingo.table", itable + 1)),
      m_mav(mav),
      m_tableid(tableid) {
  m_labelHeading = m_panel->addText(LS("qy.bingo.no_food"), {100, 210, 2000, 100}, plain(60));
  addCloseButton();
  // Subscribes before it asks for the food, so that an answer which comes at once isn't missed.
  // The direct call of showFood afterwards covers a list that was there already.
  mav->lobby->foodLoaded.add({this, &SpriteLobbyPopupMoveTables::showFood});
  mav->lobby->loadFood();
  showFood();
}

void SpriteLobbyPopupMoveTables::showFood() {
  constexpr int32_t kColumns = 4, kFoodMost = 8;
  const auto& rgdef = m_mav->lobby->rgdefFood();
  // The flag must be tested last. If the exchange ran before the test for an empty list, the first
  // call without food would set it, and the call after loading would show nothing. Once set, it
  // keeps a repeated signal from laying a second grid over the first.
  if (fDisposed() || rgdef.empty() || std::exchange(m_fFoodShown, true)) return;
  m_labelHeading->setSt(m_tableid == m_mav->hall->tableidPlayer() ? LS("qy.bingo.buy_table_gift")
                                                                  : LS("qy.bingo.buy_to_move"));
  for (int32_t i = 0; i < std::min<int32_t>(rgdef.size(), kFoodMost); ++i) {
    DefItemShop* def = rgdef[i];
    // The integer division picks the row before it is multiplied: item 5 lands in column 1 of row
    // 1, at x 645 and y 890.
    Point at{130. + i % kColumns * 515, 340. + i / kColumns * 550};
    m_panel->addAt(SpriteDefCharm::mkForItem(this, def, 260, 260), at + Point{70, 0});
    m_panel->addText(def->name, {at.x - 40, at.y + 265, 480, 70}, plain(50));
    Rect rcButton{at.x + 30, at.y + 350, 340, 132};
    // Binds the table and the item now; closeWith runs the purchase after it has hidden the popup.
    Done buy{m_mav->lobby.get(), &MavLobby::buyFood, m_tableid, def};
    m_panel->addKey("button", rcButton, {this, &SpriteLobbyPopupMoveTables::closeWith, buy})->setName(text("food", i));
    // The button has no text of its own, so this price is its caption.
    addPrice(def->gemBuyPrice, true, rcButton);
  }
}

SpriteLobbyPopupRoundOver::SpriteLobbyPopupRoundOver(SpriteBingo* parent, const BingoStatics* hall,
                                                     const Done& onPlayAgain)
    : SpriteLobbyPopup(parent, "round_over_bg", {2000, 1600}, LS("qy.bingo.round_over")) {
  constexpr std::array kRibbons{"ribbon_first", "ribbon_second", "ribbon_third"};
  const std::vector<Bingplayer>& winners = hall->gamestate.rgbingplayerWinner;
  // The limit also keeps the index within the ribbons. A ribbon goes by position in the list, not
  // by the winner's place field.
  std::size_t cshown = std::min(winners.size(), kRibbons.size());
  for (std::size_t i = 0; i < cshown; ++i) {
    // Centres the row for any count: three boxes start at 150, 730 and 1310, and a single one at
    // 730. The casts matter, because the unsigned i - cshown would wrap round below zero.
    Rect rc{m_size.x / 2 + (double(i) - double(cshown) / 2) * 580 + 20, 260, 540, 680};
    m_panel->addPicture("round_over_placement_bg", rc);
    m_panel->addPart<SpritePlayer>({rc.x, rc.y}, winners[i].userid, Rect{130, 60, 280, 370}, Rect{30, 450, 480, 90},
                                   Letters{68});
    m_panel->addPictureAt(kRibbons[i], {rc.x + 70, rc.y + 110});
    addPrice(winners[i].coins, false, {rc.x + 30, rc.y + 550, 480, 90});
  }

  // Searches all winners, not just those shown, and joins the places, since the player can be in
  // the list more than once. If the text stays empty, he won nothing.
  std::string stPlaces;
  for (const Bingplayer& winner : winners) {
    if (winner.userid != Pcache::useridMe()) continue;
    stPlaces += text(stPlaces.empty() ? "" : ", ", nameOfPlace(winner.place).toString());
  }
  m_panel->addText(stPlaces.empty() ? LS("qy.bingo.no_bingo") : LS("qy.bingo.you_placed", stPlaces),
                   {100, 1020, 1800, 130}, heavy(84));
  if (double coins = hall->coinWonRound(); coins > 0) {
    m_panel->addText(LS("qy.bingo.you_won", HelperNumber::format(coins)), {100, 1160, 1800, 130},
                     heavy(96, kColorGold));
  }
  addAnswer(LS("qy.bingo.play_again"), m_size.x / 2, onPlayAgain)->setName(ViewRoom::nameNext);
  addCloseButton();
}

SpriteLobbyPopupPowerup::SpriteLobbyPopupPowerup(SpriteBingo* parent, Kpowerups kpowerup)
    : SpriteLobbyPopup(parent, "powerup_detail_bg", spriteLobbyPopups_cpp::kSizeMessage, fstName(kpowerup)) {
  m_panel->addPictureAt(getIconImageSt(kpowerup), {300, 425});
  m_panel->addText(fstDescription(kpowerup), {520, 230, 880, 390}, plain(62, 0xFFFFFF, Kalign::Left));
  addAnswer(LS("qy.bingo.ok"), m_size.x / 2, nullptr)->setName(ViewRoom::nameClose);
}

SpriteLobbyPopupBuyPowerups::SpriteLobbyPopupBuyPowerups(SpriteBingo* parent, MavLobby* mav, const Done& onClosed)
    : SpriteLobbyPopup(parent, "buy_powerups_bg", {2300, 1600}, LS("qy.bingo.powerups")), m_mav(mav) {
  m_panel->addText(LS("qy.bingo.powerups_explained"), {120, 205, 2060, 140}, plain(54));
  // This button and the one in the corner share onClosed, so the caller hears of the closing from
  // either.
  addAnswer(LS("qy.bingo.done"), m_size.x / 2, onClosed)->setName(ViewRoom::nameNext);
  addCloseButton(onClosed);
  mav->powerupsChanged.add({this, &SpriteLobbyPopupBuyPowerups::updatePowerups});
  updatePowerups();
}

// Runs once from the constructor and again at each powerupsChanged. It drops the old columns and
// builds new ones, so the counts owned are read afresh.
void SpriteLobbyPopupBuyPowerups::updatePowerups() {
  if (fDisposed()) return;
  takeAway(m_packs);
  m_packs = m_panel->addPart({});
  for (const PowerupPack& pack : m_mav->powerupStore()) {
    // The tier sets the column, whatever the order of the packs: 110, 820 or 1530.
    Ref<SpriteBingo> column = m_packs->addPart({110. + pack.itier * 710, 380});
    column->addPicture("buy_powerups_tag", {0, 0, 660, 940});
    column->addText(LS("qy.bingo.pack", LS(text("qy.bingo.", "powerups_", kTiers[pack.itier])), pack.count),
                    {0, 25, 660, 100}, {76, kColorGold});
    for (int32_t i = 0; i < kPerTier; ++i) {
      // Ranks run on from tier to tier, so tier 1 starts at kPerTier, where tier 0 stopped. Rows
      // start at y 150, 345 and 540; a fourth would run into the button at 760.
      Kpowerups kpowerup = fromRarity(pack.itier * kPerTier + i);
      double y = 150 + i * 195;
      column->addPictureAt(getIconImageSt(kpowerup), {125, y + 85}, 0.55);
      column->addText(fstName(kpowerup), {230, y + 15, 420, 75}, heavy(54, 0xFFFFFF, Kalign::Left));
      column->addText(LS("qy.bingo.you_have", m_mav->powerupInventory().getNumPowerups(kpowerup)),
                      {230, y + 90, 420, 60}, plain(46, kColorGold, Kalign::Left));
    }
    column->addKey("button_powerup_buy", {70, 760, 520, 140}, {m_mav.get(), &MavLobby::buyPowerups, pack},
                   LS("qy.bingo.buy_for_gems", pack.gems), heavy(56));
  }
}

}  // namespace bingo::hall
