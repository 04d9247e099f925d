/*
 * Shows the table during a game: up to four opponents, the player's own board, and the bars with
 * the stake, the jackpot and the buttons. The views keep hardly any game state of their own. They
 * subscribe to the MavGameState objects and to the room's list of games, and on a change they read
 * the current values again. Avatars come separately through addPlayer, before or after the game
 * they belong to, and ViewPanelOpponents brings the two together by user ID. Clicks on buttons go
 * to MavRoomDodadu as commands.
 */
#include "games/dodadu/views/ViewDodaduGame.h"

#include <algorithm>

#include "app/room_interface/Roomplayers.h"
#include "core/helpers/HelperNumber.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/dodadu/mavs/MavRoomDodadu.h"
#include "games/dodadu/views/ViewGameBoardMe.h"
#include "games/dodadu/views/ViewScoreMeter.h"

namespace dodadu {
namespace viewDodaduGame_cpp {

using Assets = DodaduAssetManager;

// The opponents' second column ends at 24 + 910 + 880 = 1814, which leaves 25 before the board.
constexpr Point kBoard{1839, 30}, kOpponents{24, 30};

namespace top {
constexpr Rect kBar{0, 0, 2880, 230}, kRound{220, 30, 520, 170}, kCaptionStake{760, 35, 440, 60},
    kStake{760, 100, 440, 90};
constexpr Rect kMega{1230, 22, 1170, 180}, kMegaName{1260, 36, 760, 76}, kMegaHow{1260, 116, 1110, 66},
    kMegaPrize{2030, 32, 350, 80}, kRules{2430, 25, 425, 180};
}  // namespace top

namespace bottom {
// kOnly is for a button that stands alone, about midway between kFirst and kSecond, so it overlaps
// both. It must not be visible together with them.
constexpr Rect kBar{0, 1960, 2880, 200}, kAdvice{60, 1980, 1740, 170}, kFirst{1910, 1975, 425, 180},
    kSecond{2365, 1975, 425, 180}, kOnly{2135, 1975, 425, 180};
}  // namespace bottom

namespace tile {
// The name stands under the feet, where nobody's chat bubble covers it.
constexpr Rect kFrame{0, 0, 880, 830}, kName{20, 545, 320, 66}, kRound{320, 150, 440, 60}, kPoints{320, 230, 440, 120},
    kStatus{320, 380, 440, 140}, kDie{35, 640, 118, 118};
constexpr Point kFeet{180, 540}, kMeter{848, 70}, kFirst{0, 220}, kStep{910, 860};
constexpr double kScaleAvatar = 0.74, kScaleMeter = 0.58;

// Places are filled from left to right in rows of two. Place 3 is in column 1 and row 1, so its
// tile is at 0 + 910 and 220 + 860, that is (910, 1080).
Point placeOf(std::size_t iplace) {
  return kFirst + Point{double(iplace % 2) * kStep.x, double(iplace / 2) * kStep.y};
}
}  // namespace tile

// Searches the players in the room and gives an empty string for a user who isn't among them. The
// tile reads the name once, when it is made.
std::string nameOf(int32_t userid) {
  for (Player* player : *Roomplayers::instance()->rgplayer()) {
    if (player->userid() == userid) return player->name();
  }
  return {};
}

// While the player is choosing, the advice depends on whether the selected dice score anything
// yet. States without advice give an empty text, which clears the previous one.
FString adviceFor(const MavGameState& state) {
  if (state.fChoosing())
    return LS(state.rgScoresThisRoll()->length() ? "qy.dodadu.advice.choose" : "qy.dodadu.advice.select");
  if (state.uiState() == KwatusiUIState::Busted) return LS("qy.dodadu.advice.bust");
  return state.uiState() == KwatusiUIState::ReadyForNextRound ? LS("qy.dodadu.advice.banked") : FString::Empty;
}

}  // namespace viewDodaduGame_cpp

// The other players

ViewOpponent::ViewOpponent(Autocleaner* owner, MavGameState* stateShown, const std::string& name)
    : ViewPanel(owner, DodaduAssetManager::kBold), state(stateShown) {
  using namespace viewDodaduGame_cpp;
  addAt(placeOfAvatar, tile::kFeet)->setScale(tile::kScaleAvatar);
  addText(FS(name), tile::kName, {48});
  m_labelRound = addText({}, tile::kRound, {44});
  m_labelPoints = addNumber(0, tile::kPoints, {Assets::kLarge, Assets::kGold});
  m_labelStatus = addText({}, tile::kStatus, {52});
  addAt(make<ViewScoreMeter>(this, state, false), tile::kMeter)->setScale(tile::kScaleMeter);
  subscribeTrig(state, state->trig_moved, {this, &ViewOpponent::onMoved}, true);
}

// Brings the whole tile up to date from the state, whatever the move was. Round 0 means that this
// player hasn't started yet: the tile then says so and leaves the status empty. The order of the
// tests matters, since banking has to be recognized before the dice are looked at.
void ViewOpponent::onMoved() {
  using namespace viewDodaduGame_cpp;
  int32_t round = state->roundCurrent();
  m_labelRound->setSt(round ? LS("qy.dodadu.round", round, TOTAL_NUM_ROUNDS) : LS("qy.dodadu.opponent.waiting"));
  m_labelPoints->setValue(state->pointsBanked());
  // After banking a player has no dice, which would look like a bust.
  if (!round || state->actionTaken() == KwatusiGameAction::BankAndEndRound) {
    m_labelStatus->setStyleAndSt(styleOf({52}), round ? LS("qy.dodadu.banner.banked") : FString::Empty);
  } else if (state->uiState() == KwatusiUIState::Busted) {
    m_labelStatus->setStyleAndSt(styleOf({52, Assets::kRed}), LS("qy.dodadu.banner.bust"));
  } else {
    m_labelStatus->setStyleAndSt(styleOf({52}),
                                 LS("qy.dodadu.opponent.unbanked", HelperInt::format(state->pointsUnbanked())));
  }

  // The dice are made anew in a panel of their own, so taking away that one panel removes the old
  // pictures.
  takeAway(m_dice);
  addChild(m_dice = make<ViewPanel>(this, Assets::kBold));
  Rect box = tile::kDie;
  for (MavDie* die : *state->rgDice()) {
    m_dice->addImage(Assets::txOfDie(die->dieValue()), box.moved(0, die->fSelected() ? -22 : 0))
        ->setAlpha(die->fOnHold() ? 0.18 : 1);
    // Each die takes 118 + 3 = 121, so the sixth starts at 35 + 5 * 121 = 640 and ends at 758,
    // within the tile's 880. Selected dice are raised by 22 with a moved copy of the box, which
    // leaves the row itself in line.
    box.x += box.width + 3;
  }
}

ViewPanelOpponents::ViewPanelOpponents(Autocleaner* owner, MavRoomDodadu* mav)
    : ViewPanel(owner, DodaduAssetManager::kBold), m_mav(mav) {
  using namespace viewDodaduGame_cpp;
  // The frame and the label of a free place stay for good. A player's tile is laid over them, and
  // onGames hides just the label.
  for (std::size_t iplace = 0; iplace < m_places.size(); ++iplace) {
    Rect box = tile::kFrame.moved(tile::placeOf(iplace).x, tile::placeOf(iplace).y);
    addFrame(Assets::tx("frames/well"), box);
    m_labelsFree[iplace] = addText(LS("qy.dodadu.opponent.free"), box, {Assets::kMedium});
    m_labelsFree[iplace]->setAlpha(0.35);
  }
  subscribeVector(mav->rgGameStatesInRoom(), {this, &ViewPanelOpponents::onGames}, true);
}

// Remembers the avatar even if its player has no tile yet, and lets onGames put it in place. The
// map holds weak references, so it doesn't keep an avatar alive.
void ViewPanelOpponents::updateAvatar(int32_t userid, DisplayObject* avatar) {
  m_mp_userid_avatar[userid] = avatar;
  onGames();
}

// Matches the tiles to the games in the room. Tiles of games that are gone are removed first, so
// that a waiting fifth player can take the free place in the same call. Tiles that remain keep
// their places, so nobody jumps about when another player leaves.
void ViewPanelOpponents::onGames() {
  using namespace viewDodaduGame_cpp;
  for (Ref<ViewOpponent>& place : m_places) {
    if (!place || m_mav->rgGameStatesInRoom()->fContains(place->state)) continue;
    m_mp_userid_avatar.erase(place->state->userID);
    // Without this the avatar would go away together with the tile.
    place->placeOfAvatar->removeChildren();  // avatars belong to the room
    takeAway(place);
  }
  for (MavGameState* state : *m_mav->rgGameStatesInRoom()) {
    // Looks first for the tile that already shows this game, then for a free place. The second
    // search must not come first, or a player who has a tile would get another one. If both fail,
    // the four places are taken and the game is skipped until a later call.
    auto shown = std::ranges::find_if(m_places, [&](ViewOpponent* place) { return place && place->state == state; });
    if (shown == m_places.end()) shown = std::ranges::find_if(m_places, [](ViewOpponent* place) { return !place; });
    if (shown == m_places.end()) continue;
    if (!*shown)
      *shown = addAt(make<ViewOpponent>(this, state, nameOf(state->userID)), tile::placeOf(shown - m_places.begin()));
    // Done for existing tiles too, because the avatar may arrive after the tile was made. The
    // lookup gives null for a player whose avatar is unknown or gone.
    if (DisplayObject* avatar = m_mp_userid_avatar[state->userID].get()) (*shown)->placeOfAvatar->addChild(avatar);
  }
  for (std::size_t iplace = 0; iplace < m_places.size(); ++iplace) m_labelsFree[iplace]->setVisible(!m_places[iplace]);
}

// The table

ViewDodaduGame::ViewDodaduGame(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets)
    : ViewPanel(owner, DodaduAssetManager::kBold), m_mav(mav), m_assets(assets) {
  using namespace viewDodaduGame_cpp;
  addChild(mkImage(assets->tx("frames/background")));
  m_opponents = addAt(make<ViewPanelOpponents>(this, mav), kOpponents);
  m_board = addAt(make<ViewGameBoardMe>(this, mav, assets), kBoard);
  // The pivot and the position are both at 230, so at scale 1 the layer's contents keep the
  // coordinates of the table: a bubble at y 500 appears at 500.
  layerOfChatBubbles->setPivotY(top::kBar.bottom());
  addAt(layerOfChatBubbles, {0, top::kBar.bottom()});
  // The bars are added after the board, the opponents and the chat bubbles, and so are drawn over
  // them. The upper end of the board lies under the top bar.
  addTopBar();
  addBottomBar();
  MavGameState* state = mav->gameStateMe;
  subscribeTrig(state, state->trig_moved, {this, &ViewDodaduGame::refreshTopBar});
  subscribe(state, state->prop_uiState, {this, &ViewDodaduGame::refreshBottomBar}, true);
  // The scores can change while the UI state stays the same, for instance when a die is selected.
  // The advice depends on them, so they need a subscription of their own.
  subscribeVector(state->rgScoresThisRoll(), {this, &ViewDodaduGame::refreshBottomBar});
}

// The player's own avatar goes to the board, and the others go to the opponents' panel.
void ViewDodaduGame::addPlayer(int32_t userid, DisplayObject* avatar) {
  if (userid == m_mav->gameStateMe->userID) return m_board->setAvatar(avatar);
  m_opponents->updateAvatar(userid, avatar);
}

void ViewDodaduGame::addTopBar() {
  using namespace viewDodaduGame_cpp;
  auto addCoins = [&](const Rect& box, uint32_t color) {
    auto label =
        make<LabelWinnings>(this, txman(), styleOf({Assets::kMedium, color}), box, LabelWinnings::txnameCoin(64), 64);
    addChild(label);
    return label;
  };
  addImage(Assets::tx("frames/top_bar"), top::kBar);
  m_labelRound = addText({}, top::kRound, {74});
  addText(LS("qy.dodadu.lobby.buyin"), top::kCaptionStake, {44});
  m_labelStake = addCoins(top::kStake, Assets::kWhite);
  addFrame(Assets::tx("frames/well"), top::kMega);
  m_labelMega = addText({}, top::kMegaName, {48, Assets::kGold, Kalign::Left});
  m_labelMegaHow = addText({}, top::kMegaHow, {38, Assets::kWhite, Kalign::Left});
  m_labelMegaPrize = addCoins(top::kMegaPrize, Assets::kGold);
  addButton(m_assets->quietButton, LS("qy.dodadu.button.rules"), top::kRules,
            {m_mav.get(), &MavRoomDodadu::command_showRules});
}

// Runs after each move of the player. Without a jackpot type the title says that there is none,
// the explanation is emptied and the prize set to 0, so nothing remains of an earlier game. The
// prize is worked out from the stake being played.
void ViewDodaduGame::refreshTopBar() {
  const KwatusiJackpot* kjackpot = m_mav->kJackpotType();
  m_labelRound->setSt(LS("qy.dodadu.round", m_mav->gameStateMe->roundCurrent(), TOTAL_NUM_ROUNDS));
  m_labelStake->setValue(m_mav->betPlayed());
  m_labelMega->setSt(kjackpot ? LS("qy.dodadu.mega", LS(kjackpot->mega.name)) : LS("qy.dodadu.mega.none"));
  m_labelMegaHow->setSt(kjackpot ? LS(kjackpot->mega.description) : FString());
  m_labelMegaPrize->setValue(kjackpot ? double(kjackpot->mega.coinsAt(m_mav->betPlayed())) : 0);
}

void ViewDodaduGame::addBottomBar() {
  using namespace viewDodaduGame_cpp;
  auto add = [&](const Ref<StyleButton>& style, const FString& st, const Rect& box, void (MavRoomDodadu::*command)()) {
    return addButton(style, st, box, {m_mav.get(), command});
  };
  addImage(Assets::tx("frames/bottom_bar"), bottom::kBar);
  m_labelAdvice = addText({}, bottom::kAdvice, {54, Assets::kWhite, Kalign::Right});
  m_buttonRoll =
      add(m_assets->mainButton, LS("qy.dodadu.button.roll"), bottom::kFirst, &MavRoomDodadu::command_bankDiceAndRoll);
  m_buttonBank = add(m_assets->quietButton, LS("qy.dodadu.button.bank"), bottom::kSecond,
                     &MavRoomDodadu::command_bankDiceAndEndRound);
  // This button and the one for a new game share a box, so the room must not allow both actions at
  // once.
  m_buttonNextRound = add(m_assets->mainButton, LS("qy.dodadu.button.nextround"), bottom::kOnly,
                          &MavRoomDodadu::command_startNextRound);
  m_buttonNewGame =
      add(m_assets->mainButton, LS("qy.dodadu.button.newgame"), bottom::kOnly, &MavRoomDodadu::command_startNewGame);
}

// Shows either one of the single buttons or the pair for rolling and banking. The pair is enabled
// by the same test, fCanBank, because rolling on also banks the selected dice first.
void ViewDodaduGame::refreshBottomBar() {
  bool fNextRound = m_mav->fCanStartNextRound(), fNewGame = m_mav->fCanStartNewGame();
  m_buttonNextRound->setVisible(fNextRound);
  m_buttonNewGame->setVisible(fNewGame);
  for (Button* button : {m_buttonRoll.get(), m_buttonBank.get()}) {
    button->setVisible(!fNextRound && !fNewGame);
    button->setEnabled(m_mav->fCanBank());
  }
  m_labelAdvice->setSt(viewDodaduGame_cpp::adviceFor(*m_mav->gameStateMe));
}

}  // namespace dodadu
