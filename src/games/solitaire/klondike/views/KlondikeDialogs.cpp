/*
 * Builds the panels around a game: the rules, the choice of the bet and the result. BetMenu writes
 * the chosen bet into the room's model, from which command_play reads it. EndGameDialog reads its
 * numbers from the finished game when it is built, shows the winnings at once, and lets the clear
 * bonus and the count of deck cycles follow on timers. Both panels start the next game through the
 * same command of the room.
 */
#include "games/solitaire/klondike/views/KlondikeDialogs.h"

#include "app/room_interface/views/ViewRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "display/message_boxes/Messagebox.h"
#include "display/rigbone/SpriteArmature.h"
#include "gamekit/Captions.h"
#include "gamekit/screens/ViewBetChoice.h"
#include "games/solitaire/klondike/mavs/MavRoomKlondike.h"
#include "games/solitaire/model/Bets.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace solitaire::klondike {
namespace klondikeDialogs_cpp {

namespace menu {
constexpr Rect kLogo{740, 130, 1400, 560}, kFrame{440, 740, 2000, 1080}, kTitle{440, 790, 2000, 150},
    kBets{520, 1000, 1840, 400};
constexpr Point kRules{960, 1550}, kPlay{1480, 1550};
}  // namespace menu

namespace end {
constexpr Rect kFrame{330, 300, 2220, 1240}, kTitle{330, 340, 2220, 160};
// The rows are 160 apart, except that the total stands 230 below the row before it.
constexpr double kXValues = kFrame.x + 1340, kYRows[] = {540, 700, 860, 1090}, kHeightRow = 130;
constexpr Rect kChangeBet{1950, 1330, 560, 170}, kNewGame{1470, 1330, 440, 170};
constexpr Point kMascot{400, 2160};
// Both delays run from the opening of the dialog, so the deck cycles begin to count 1000 after the
// bonus has been added.
constexpr int32_t kDtickClearBonus = 1000, kDtickDeckCycles = 2000, kDtickCount = 1000;

// Labels are aligned to the right and end 40 before the values: the box runs from 330 to 1630, and
// the values start at 1670.
constexpr Rect boxOfLabel(int irow) {
  return {kFrame.x, kYRows[irow], kXValues - 40 - kFrame.x, kHeightRow};
}
constexpr Rect boxOfValue(int irow) {
  return {kXValues, kYRows[irow], 700, kHeightRow};
}
}  // namespace end

}  // namespace klondikeDialogs_cpp

void showRules(Autocleaner* owner) {
  make<MessageboxNotice>(owner, KstyleDialog::Standard, LS("qy.klondike.rules.title"),
                         LS("qy.klondike.rules.text", gamekit::stOfKeys("qy.klondike.rules.text")), nullptr, 2300)
      ->showModal(Kmodal::Room);
}

BetMenu::BetMenu(Autocleaner* owner, MavRoomKlondike* mav, KlondikeAssetManager* assets)
    : ViewPanel(owner, Ktypeface::CurseCasual) {
  using namespace klondikeDialogs_cpp::menu;
  addImage(assets->tx("icons/logo"), kLogo);
  addFrame(assets->tx("frames/dialog"), kFrame);
  addText(LS("qy.solitaire.choose_bet"), kTitle, {110});
  // Only the room's property changes here. No coins are bet until the play button is pressed.
  auto choose = [](MavRoomKlondike* room, int32_t bet) { room->coinBet(bet); };
  addChild(make<ViewBetChoice>(this, BET_AMOUNTS, mav->coinBet(), assets->buttonBet, kBets,
                               ViewBetChoice::Chosen{mav, choose}));
  addButton(assets->buttonSecondary, LS("qy.solitaire.button.rules"), assets->boxOfButton(kRules),
            {this, [](BetMenu* menu) { showRules(menu); }});
  addButton(assets->buttonGreen, LS("qy.solitaire.button.play"), assets->boxOfButton(kPlay),
            {mav, &MavRoomKlondike::command_play});
  addButtonGameBack(this, {&Linkshell::instance(), &Linkshell::command_openGamesMenuSolitaire});
  // Tells a player who can't afford even the first amount of the list; the menu stays usable
  // behind the notice.
  if (Pcache::playerMe()->coinBalance() < BET_AMOUNTS[0]) Linkshell::instance().showNoticeCoins();
}

EndGameDialog::EndGameDialog(Autocleaner* owner, MavRoomKlondike* mav, KlondikeAssetManager* assets)
    : ViewPanel(owner, Ktypeface::CurseCasual) {
  using namespace klondikeDialogs_cpp::end;
  // The room must still hold the finished game, since its result is read without a check.
  GameModel* game = mav->game();
  assets->sounds->play(game->fVictory() ? KlondikeSoundManager::win : KlondikeSoundManager::lose);
  addFrame(assets->tx("frames/dialog"), kFrame);
  addAt(mkSpriteArmature(assets->tx("animations/mascot_animations"), "mascot"), kMascot)
      ->play(this, game->fVictory() ? "cheer" : "shrug");
  addText(FS(text(LS("qy.klondike.cards.you_cleared").toString(), " ", game->table.cardsFlipped(), " / ",
                  KlondikeTable::MAX_FLIPPED_CARDS, " ", LS("qy.klondike.cards_exclamation").toString())),
          kTitle, {130});

  // The total starts with the same amount as this row, while the row of the clear bonus stays
  // empty until addClearBonus fills it.
  addMoneyRow(0, LS("qy.klondike.winnings.cardscleared"), 100, 120)->addMoney(game->coinWon());
  m_moneyClear = addMoneyRow(1, LS("qy.klondike.winnings.clearbonus"), 100, 120);
  m_moneyTotal = addMoneyRow(3, LS("qy.solitaire.winnings.total"), 110, 130);
  m_moneyTotal->addMoney(game->coinWon());
  // Without a bonus, row 2 is left out and no timer is started, so m_labelDeckCycles stays unset.
  // countDeckCycles uses that label and may only be called from here.
  if (game->coinClear() > 0) {
    addText(LS("qy.klondike.deck_flipped"), boxOfLabel(2), {.size = 100, .kalignX = Kalign::Right});
    addChild(m_labelDeckCycles = make<LabelWinnings>(this, txman(), styleOf({100}), boxOfValue(2)));
    m_labelDeckCycles->alignLeft();
    // The amounts are bound now, so the callbacks don't need the game later, when the room may
    // already have replaced it.
    after(this, kDtickClearBonus, {this, &EndGameDialog::addClearBonus, game->coinClear()});
    after(this, kDtickDeckCycles, {this, &EndGameDialog::countDeckCycles, game->table.deckCycles()});
  }

  // The bonus is credited now rather than when the animation shows it, so closing the dialog early
  // doesn't prevent it. It also comes before the balance is compared with the bet below.
  game->creditClearBonus();
  addButton(assets->buttonSecondary, LS("qy.solitaire.button.changebet"), kChangeBet,
            {mav, &MavRoomKlondike::command_changeBet});
  // If the balance is below the bet of this game, only changing the bet or leaving is offered.
  if (Pcache::playerMe()->coinBalance() >= game->coinBet) {
    addButton(assets->buttonGreen, LS("qy.solitaire.button.newgame"), kNewGame, {mav, &MavRoomKlondike::command_play});
  }
  addButtonGameBack(this, {&Linkshell::instance(), &Linkshell::command_openGamesMenuSolitaire});
}

// The row starts without an amount. The caller adds money to the returned sprite, at once or
// later.
Ref<GspriteMoney> EndGameDialog::addMoneyRow(int irow, const FString& st, double sizeText, double sizeMoney) {
  using namespace klondikeDialogs_cpp::end;
  addText(st, boxOfLabel(irow), {.size = sizeText, .kalignX = Kalign::Right});
  auto money = make<GspriteMoney>(this, boxOfValue(irow), sizeMoney);
  money->alignLeft();
  addChild(money);
  return money;
}

// The bonus goes into its own row and into the total, which so far holds just the coins won by
// moves.
void EndGameDialog::addClearBonus(double coins) {
  m_moneyClear->addMoney(coins);
  m_moneyTotal->addMoney(coins);
  pulse(m_moneyTotal, 1.3);
}

void EndGameDialog::countDeckCycles(int32_t deckCycles) {
  m_labelDeckCycles->countTo(deckCycles, klondikeDialogs_cpp::end::kDtickCount);
}

}  // namespace solitaire::klondike
