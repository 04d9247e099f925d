/*
 * Builds the screens around a game: the lobby, the map, the offer of power-ups, the rules and the
 * result. The constructors lay out the fixed parts at the coordinates above them and bind the
 * buttons to commands, which go to MavRoomLilypond except for the lobby's way back to the games
 * menu. Parts that change while a screen is open belong to a handler subscribed to a property of
 * the room. It also runs once at the start, and either sets the state of a part or takes the part
 * away and makes it again. The result screen subscribes to nothing: it reads the finished game
 * once and counts the coins up with timers.
 */
#include "games/solitaire/lilypond/views/Popups.h"

#include "app/room_interface/views/ViewRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "display/buttons/ButtonIcon.h"
#include "display/mascots/SpriteMascot.h"
#include "gamekit/Captions.h"
#include "gamekit/screens/ViewBetChoice.h"
#include "games/solitaire/lilypond/mavs/MavRoomLilypond.h"
#include "games/solitaire/model/Bets.h"

namespace solitaire::lilypond {
namespace popups_cpp {

constexpr uint32_t kGold = 0xFFE08A;

namespace lobby {
constexpr Rect kLogo{740, 40, 1400, 560}, kPanel{390, 700, 2100, 1330}, kBets{470, 860, 1940, 350};
constexpr Rect kCaptionMode{470, 1260, 1040, 100}, kMap{470, 1400, 500, 170}, kRandom{1010, 1400, 500, 170};
// The caption and the card have the same middle, x = 2055, and the two arrows stand on either side
// of the card.
constexpr Rect kCaptionBack{1700, 1260, 710, 100}, kCardBack{1935, 1370, 240, 300};
constexpr Point kBackBefore{1750, 1450}, kBackNext{2220, 1450};
constexpr Rect kRules{920, 1770, 500, 180}, kPlay{1460, 1770, 500, 180};
}  // namespace lobby

namespace map {
constexpr Rect kPanel{240, 230, 2400, 1800}, kWater{290, 370, 2300, 1380}, kBack{920, 1795, 500, 180},
    kPlay{1460, 1795, 500, 180};
constexpr Point kBefore{330, 1815}, kNext{2410, 1815}, kSizePad{380, 300};
// The middles of the lily pads, along the path on the water.
constexpr Point kPads[kLevelsPerMap] = {{590, 1460}, {800, 860}, {1270, 1330}, {1600, 760}, {2030, 1400}, {2290, 780}};
}  // namespace map

namespace offer {
constexpr Rect kPanel{340, 300, 2200, 1660}, kText{440, 450, 2000, 190}, kCount{440, 640, 2000, 120};
constexpr Rect kPackage{450, 830, 620, 800}, kBack{820, 1710, 500, 180}, kPlay{1360, 1710, 700, 180};
constexpr double kDxPackage = 680;
// Goes by the index of kPowerupPackages, so a further package needs a further picture here.
constexpr const char* kFrogs[] = {"frogs_small", "frogs_medium", "frogs_large"};
}  // namespace offer

namespace rules {
constexpr Rect kPanel{190, 180, 2500, 1900}, kText{290, 320, 2300, 560}, kPowerup{290, 900, 1130, 210},
    kClose{1190, 1840, 500, 180};
// The boxes stand in two columns. A row takes 225, of which 210 is the box, so four rows end at
// 1785, above the close button at 1840. A fifth row would run into it.
constexpr double kDxPowerup = 1170, kDyPowerup = 225, kSideIcon = 170;
}  // namespace rules

namespace result {
constexpr Rect kPanel{700, 460, 1900, 1300}, kLabel{780, 660, 950, 140}, kMoney{1780, 660, 740, 140};
constexpr double kDyLine = 170, kYTotal = 1230, kYButtons = 1500, kWidthButton = 520, kGapButtons = 40;
constexpr Point kMascot{420, 760};
constexpr int32_t kDtickLine = 700;
}  // namespace result

}  // namespace popups_cpp

SpritePopup::SpritePopup(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets)
    : ViewPanel(owner, Ktypeface::CurseCasual), m_mav(mav), m_assets(assets) {}

// The ribbon is centred on the panel and 1500 wide whatever the panel's width. It starts 100 above
// the panel's edge and reaches 120 into it.
void SpritePopup::addPanel(const Rect& box, const FString& stTitle) {
  Rect ribbon{box.center().x - 750, box.y - 100, 1500, 220};
  addFrame(m_assets->tx("popup_bg"), box);
  addImage(m_assets->tx("powerup_header"), ribbon);
  addText(stTitle, ribbon.grown(-120, -25).moved(0, -12), {90});
}

// The lobby

SpritePopupLobby::SpritePopupLobby(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets)
    : SpritePopup(owner, mav, assets) {
  using namespace popups_cpp::lobby;
  addImage(assets->tx("logo"), kLogo);
  addPanel(kPanel, LS("qy.solitaire.choose_bet"));
  auto setBet = [](MavRoomLilypond* room, int32_t bet) { room->betCoins(bet); };
  addChild(make<ViewBetChoice>(this, BET_AMOUNTS, mav->betCoins(), assets->buttonChoice, kBets,
                               ViewBetChoice::Chosen{mav, setBet}));

  auto setMode = [](MavRoomLilypond* room, bool fRandom) { room->fRandomGameMode(fRandom); };
  addText(LS("qy.lilypond.lobby.mode"), kCaptionMode, {70, popups_cpp::kGold});
  // Both buttons share one setter and differ only in the value they pass. Which of them looks
  // selected is left to onMode.
  m_buttonMap = addButton(assets->buttonChoice, LS("qy.lilypond.button.map"), kMap, {mav, setMode, false});
  m_buttonRandom = addButton(assets->buttonChoice, LS("qy.lilypond.button.random"), kRandom, {mav, setMode, true});

  addText(LS("qy.lilypond.lobby.card_back"), kCaptionBack, {70, popups_cpp::kGold});
  // The last argument is the step through the card backs: -1 goes back, 1 goes forward.
  addAt(mkButton(assets->buttonLeft, nullptr, -1, -1, {mav, &MavRoomLilypond::cycleCardBack, -1}), kBackBefore);
  addAt(mkButton(assets->buttonRight, nullptr, -1, -1, {mav, &MavRoomLilypond::cycleCardBack, 1}), kBackNext);

  addButton(assets->buttonBlue, LS("qy.lilypond.button.rules"), kRules, {mav, &MavRoomLilypond::command_showRules});
  addButton(assets->buttonGreen, LS("qy.solitaire.button.play"), kPlay, {mav, &MavRoomLilypond::command_start});
  addButtonGameBack(this, {&Linkshell::instance(), &Linkshell::command_openGamesMenuSolitaire});
  // The last argument runs the handler right away. Without that, no mode would be marked and no
  // card back shown until the player changes something.
  subscribe(mav, mav->prop_fRandomGameMode, {this, &SpritePopupLobby::onMode}, true);
  subscribe(mav, mav->prop_stCardBack, {this, &SpritePopupLobby::onCardBack}, true);
}

// Both buttons follow the room's property, not the click, so exactly one of them is selected.
void SpritePopupLobby::onMode() {
  m_buttonMap->setSelected(!m_mav->fRandomGameMode());
  m_buttonRandom->setSelected(m_mav->fRandomGameMode());
}

// The picture is made from the texture's name, so a new card back means a new image in the same
// place.
void SpritePopupLobby::onCardBack() {
  takeAway(m_imageCardBack);
  m_imageCardBack = addImage(m_mav->stCardBack(), popups_cpp::lobby::kCardBack);
}

// The map

SpritePopupMap::SpritePopupMap(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets)
    : SpritePopup(owner, mav, assets) {
  using namespace popups_cpp::map;
  // The ribbon stays empty here, because the name changes with the map. refreshCurrentMap writes
  // it.
  addPanel(kPanel, FString::Empty);
  addImage(assets->tx("map_bg"), kWater);
  addButton(assets->buttonBrown, LS("qy.lilypond.button.back"), kBack, {mav, &MavRoomLilypond::command_openLobby})
      ->setName(ViewRoom::nameBack);
  addButton(assets->buttonGreen, LS("qy.solitaire.button.play"), kPlay, {mav, &MavRoomLilypond::command_playMap});
  subscribe(mav, mav->prop_idMap, {this, &SpritePopupMap::refreshCurrentMap}, true);
}

// Builds everything that depends on the current map in one panel, m_map. When the map changes, the
// whole panel is replaced, so no pad or arrow of the old map can stay behind.
void SpritePopupMap::refreshCurrentMap() {
  using namespace popups_cpp::map;
  takeAway(m_map);
  addChild(m_map = make<ViewPanel>(this, Ktypeface::CurseCasual));
  KmapData map = m_mav->getCurrentMapInfo();
  // This is the height at which addPanel would write a title: 230 - 100 + 25 - 12 = 143, the same
  // as 230 - 87.
  m_map->addText(LS(text("qy.lilypond.map.name.", map.id)), {kPanel.x, kPanel.y - 87, kPanel.width, 170}, {90});
  if (map.fCleared()) m_map->addText(LS("qy.lilypond.map.cleared"), {kWater.x, kWater.y + 20, kWater.width, 120}, {70});

  for (int ipad = 0; ipad < kLevelsPerMap; ++ipad) {
    // Level numbers run on from map to map, so a pad's level is the map's first one plus the pad's
    // index.
    int32_t idLevel = map.idLevelFirst() + ipad;
    Point at = kPads[ipad];
    // There are four pictures of lily pads, used in turn: the fifth pad has lily1 again and the
    // sixth lily2.
    Ref<ImageX> pad = m_map->addImage(m_assets->tx(text("lily", ipad % 4 + 1)),
                                      Rect{at.x, at.y}.grown(kSizePad.x / 2, kSizePad.y / 2));
    // A square of 220 around a point 50 above the pad's middle. The flower, the lock and the frog
    // all use it.
    Rect mark = Rect{at.x, at.y - 50}.grown(110, 110);
    // A cleared level has a flower, even if it is the current one. A level that is neither cleared
    // nor current has a lock. What remains is the current level still to be won, and only that
    // gets the frog, which starts it like the play button does.
    if (map.cleared[idLevel] || idLevel != map.idLevelCurrent()) {
      m_map->addImage(m_assets->tx(map.cleared[idLevel] ? "flower" : "lock"), mark);
    } else {
      Ref<StyleButton> frog = StyleButtonTx::build().txnameUp(m_assets->tx("frog")).pctMouseZoom(0.1).finish();
      m_map->addAt(
          m_map->mkButton(frog, nullptr, mark.width, mark.height, {m_mav.get(), &MavRoomLilypond::command_playMap}),
          {mark.x, mark.y});
    }
    // The text begins at the pad's lower edge: for a pad at y = 1460 both are at 1610.
    m_map->addText(LS("qy.lilypond.map.level", idLevel), Rect{at.x, at.y + 200}.grown(200, 50), {66});
  }
  // The first entry has to name std::tuple, since the braces of the second have no type of their
  // own and take it from the first.
  for (auto [step, style, at] : {std::tuple(-1, m_assets->buttonLeft, kBefore), {1, m_assets->buttonRight, kNext}}) {
    Ref<Button> arrow =
        m_map->mkButton(style, nullptr, -1, -1, {m_mav.get(), &MavRoomLilypond::showMap, map.id + step});
    // Asks a KmapData made for the neighbouring map, with the same cleared levels, whether it is
    // unlocked. The arrow stays visible but disabled if not.
    m_map->addAt(arrow, at)->setEnabled(KmapData{map.id + step, map.cleared}.fUnlocked());
  }
}

// The offer

SpritePopupBuyPowerups::SpritePopupBuyPowerups(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets)
    : SpritePopup(owner, mav, assets) {
  using namespace popups_cpp::offer;
  addPanel(kPanel, LS("qy.lilypond.offer.title"));
  // Read once when the screen is made: a player who has just got the daily power-up sees the text
  // about the gift instead.
  addText(LS(mav->fReceivedDailyPowerup() ? "qy.lilypond.offer.gift" : "qy.lilypond.offer.text"), kText,
          {.size = 60, .ktypeface = Ktypeface::AllerRegular});
  m_labelCount = addText({}, kCount, {80, popups_cpp::kGold});
  for (std::size_t i = 0; i < std::size(kPowerupPackages); ++i) {
    const PowerupPackage& package = kPowerupPackages[i];
    // The boxes start at x = 450, 1130 and 1810, which leaves a gap of 60 between them.
    Rect box = kPackage.moved(double(i) * kDxPackage, 0);
    addFrame(assets->tx("inset_frame"), box);
    addImage(assets->tx(kFrogs[i]), {box.x + 60, box.y + 70, 500, 380});
    addText(LS("qy.lilypond.offer.games", package.cgame), {box.x, box.y + 460, box.width, 110}, {84});
    // This button spends gems, so a double click must count as one purchase.
    addAt(mkButtonIconNumber(assets->buttonBlue, "shared/icons/gem_medium", package.gems, 420, 160,
                             {mav, &MavRoomLilypond::buyPowerups, package}),
          {box.x + 100, box.y + 595})
        ->countDoubleClickOnce();
    // The mark goes to the package at index 1, whatever that package holds.
    if (i == 1) addImage(assets->tx("most_popular"), {box.x + 40, box.y - 50, 540, 110});
  }
  addButton(assets->buttonBrown, LS("qy.lilypond.button.back"), kBack, {mav, &MavRoomLilypond::command_openLobby})
      ->setName(ViewRoom::nameBack);
  subscribe(mav, mav->prop_numPowerupGames, {this, &SpritePopupBuyPowerups::onCount}, true);
}

// Runs at the start and after each change of the number, for example when a package has been
// bought. The play button is first made here, not in the constructor.
void SpritePopupBuyPowerups::onCount() {
  int32_t count = m_mav->numPowerupGames();
  m_labelCount->setSt(LS("qy.lilypond.offer.count", count));
  // The button is replaced because its words depend on the number: with 0 games it offers to go on
  // without power-ups. Both versions lead to command_leaveOffer.
  takeAway(m_buttonPlay);
  m_buttonPlay = addButton(m_assets->buttonGreen, LS(count ? "qy.solitaire.button.play" : "qy.lilypond.button.without"),
                           popups_cpp::offer::kPlay, {m_mav.get(), &MavRoomLilypond::command_leaveOffer});
}

// The rules

SpritePopupRules::SpritePopupRules(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets)
    : SpritePopup(owner, mav, assets) {
  using namespace popups_cpp::rules;
  addPanel(kPanel, LS("qy.lilypond.rules.title"));
  addText(LS("qy.lilypond.rules.text", gamekit::stOfKeys("qy.lilypond.rules.text")), kText,
          {.size = 54, .kalignX = Kalign::Left, .ktypeface = Ktypeface::AllerRegular});
  // Undo isn't taken from kPowerupsDealt, so it is put in front as number 0. That is why the loop
  // runs up to and including the size and reads entry i - 1.
  for (int i = 0; i <= int(std::size(kPowerupsDealt)); ++i) {
    Ksolitairepowerup kpowerup = i ? kPowerupsDealt[i - 1] : Ksolitairepowerup::undo;
    // The remainder gives the column and the whole division the row. Number 3 is in the second
    // column and second row, at (1460, 1125).
    Rect box = kPowerup.moved(i % 2 * kDxPowerup, i / 2 * kDyPowerup);
    addFrame(assets->tx("inset_frame"), box);
    addImage(assets->txOfPowerup(kpowerup), {box.x + 20, box.y + 20, kSideIcon, kSideIcon});
    // The words begin 50 to the right of the icon and end 20 before the box does: from 510 to 1400
    // in a box that ends at 1420.
    Rect words{box.x + kSideIcon + 50, box.y + 12, box.width - kSideIcon - 70, 76};
    addText(assets->nameOf(kpowerup), words, {62, popups_cpp::kGold, Kalign::Left});
    addText(assets->descriptionOf(kpowerup), {words.x, words.bottom(), words.width, 112},
            {.size = 46, .kalignX = Kalign::Left, .ktypeface = Ktypeface::AllerRegular});
  }
  addButton(assets->buttonGreen, LS("qy.lilypond.button.close"), kClose, {mav, &MavRoomLilypond::command_hideRules})
      ->setName(ViewRoom::nameClose);
}

// The result

SpritePopupGameOver::SpritePopupGameOver(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets)
    : SpritePopup(owner, mav, assets) {
  using namespace popups_cpp::result;
  // The room's board must still be the one just played. Every state other than Won is shown as a
  // loss.
  MavBoard* game = mav->board();
  bool fWon = game->state() == MavBoard::State::Won;
  assets->soundManager->play(LilypondSoundManager::pellora);
  addPanel(kPanel, fWon ? LS("qy.lilypond.win.title")
                        : LS("qy.lilypond.gameover.title", game->cardsRemoved(), game->numCardsInLayout));
  addAt(mkMascot(fWon ? KstyleMascot::PelloraHappy : KstyleMascot::PelloraHandsOnHips), kMascot);

  addText(LS("qy.solitaire.winnings.total"), {kLabel.x, kYTotal, kLabel.width, kLabel.height},
          {110, popups_cpp::kGold, Kalign::Right});
  // Made without an amount; count adds the lines to it one by one. It must exist before the first
  // timer fires.
  addChild(m_moneyTotal = make<GspriteMoney>(this, Rect{kMoney.x, kYTotal, kMoney.width, kMoney.height}, 110));
  m_moneyTotal->alignLeft();
  // Unused cards count only after a win. After a loss this is 0, and so the deck bonus is 0 too.
  int32_t cardsLeft = fWon ? game->board().numCardsLeft() : 0;
  addLine(LS("qy.lilypond.result.winnings"), game->coinWon());
  addLine(LS("qy.lilypond.result.clear_bonus"), fWon ? double(game->board().layout.clearBonus) : 0);
  addLine(LS("qy.lilypond.result.deck_bonus", cardsLeft), double(game->deckBonus * cardsLeft));
  addButtons(fWon);
}

// Adds a line below the earlier ones and plans the counting of its coins. m_cline sets both the
// height and the delay, so the order of the calls is the order on the screen.
void SpritePopupGameOver::addLine(const FString& st, double coins) {
  using namespace popups_cpp::result;
  double dy = m_cline * kDyLine;
  addText(st, kLabel.moved(0, dy), {.size = 80, .kalignX = Kalign::Right});
  auto money = make<GspriteMoney>(this, kMoney.moved(0, dy), 90);
  money->alignLeft();
  addChild(money);
  // The three lines start after 1, 701 and 1401. A line without coins plans nothing but still
  // takes its turn, so the next one doesn't start earlier.
  if (coins > 0) after(this, 1 + m_cline * kDtickLine, {this, &SpritePopupGameOver::count, money.get(), coins});
  ++m_cline;
}

// Adds the same amount to the line and to the total, so the total is the sum of the lines counted
// so far.
void SpritePopupGameOver::count(GspriteMoney* money, double coins) {
  money->addMoney(coins);
  m_moneyTotal->addMoney(coins);
  pulse(m_moneyTotal, 1.2);
}

// Chooses the buttons by result and mode. A lost random game has three: change bet, retry and new
// game. A lost map level has no button for the next level, and in the tutorial no retry either.
void SpritePopupGameOver::addButtons(bool fWon) {
  using namespace popups_cpp::result;
  Rglayp row;
  // Gaps go only between buttons. The x of 0 is provisional, since listH places the row once it is
  // complete.
  auto add = [&](const Ref<StyleButton>& style, const FString& st, void (MavRoomLilypond::*command)()) {
    if (!row.empty()) row.push_back(kGapButtons);
    row.push_back(addButton(style, st, {0, kYButtons, kWidthButton, 180}, {m_mav.get(), command}));
  };
  // With all maps cleared there is no next level to offer, so only the way to the lobby remains.
  if (fWon && m_mav->fClearedAllMaps()) {
    add(m_assets->buttonGreen, LS("qy.lilypond.button.lobby"), &MavRoomLilypond::command_openLobby);
    addText(LS("qy.lilypond.win.all_maps"), {kPanel.x, kYButtons - 115, kPanel.width, 90}, {64});
  } else {
    add(m_assets->buttonBrown, LS("qy.lilypond.button.changebet"), &MavRoomLilypond::command_openLobby);
    if (!fWon && !m_mav->fTutorial())
      add(m_assets->buttonBlue, LS("qy.lilypond.button.retry"), &MavRoomLilypond::command_retry);
    if (m_mav->fRandomGameMode()) {
      add(m_assets->buttonGreen, LS("qy.lilypond.button.newgame"), &MavRoomLilypond::command_start);
    } else if (fWon) {
      add(m_assets->buttonGreen, LS("qy.lilypond.button.nextlevel"), &MavRoomLilypond::command_start);
    }
  }
  // Three buttons take 3 * 520 + 2 * 40 = 1640 and so fit in the panel's 1900.
  Layr::listH(Krefpt::Center, kPanel.center().x, row);
}

}  // namespace solitaire::lilypond
