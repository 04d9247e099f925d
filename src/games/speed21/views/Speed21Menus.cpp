/*
 * Draws the menus around a game of Speed 21: the rules, the bet, the power-up and the final
 * summary. The shared base fixes the panel's place, logo and title first, and each menu then fills
 * the panel in its own constructor, with boxes given relative to the panel. The buttons only call
 * commands or setters of MavRoomSpeed21, so a menu never opens the next one itself. The summary is
 * built in two stages: its lines at once, its score, coins and buttons when the phase becomes
 * GameOver.
 */
#include "games/speed21/views/Speed21Menus.h"

#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonIcon.h"
#include "gamekit/Captions.h"
#include "gamekit/effects/Celebration.h"
#include "gamekit/effects/LabelWinnings.h"
#include "gamekit/screens/ViewBetChoice.h"
#include "games/speed21/mavs/MavRoomSpeed21.h"

namespace speed21 {
namespace speed21Menus_cpp {

using Logic = Speed21GameLogic;

// Boxes within a panel, which is 2100 units wide.
constexpr double kWidthPanel = 2100, kHeightLogo = 420;
constexpr Rect kTitle{0, 40, kWidthPanel, 150};
constexpr Point kSizeButton{520, 170};

constexpr Rect kHowTo{90, 210, 980, 1010}, kScoreTable{1140, 210, 880, 1010};
// The order here is the order of the lines in the score table.
constexpr Kclearing kClearings[] = {Kclearing::Plain21,  Kclearing::FiveCards,     Kclearing::TwoCards,
                                    Kclearing::Straight, Kclearing::RoyalStraight, Kclearing::Triple7,
                                    Kclearing::Bust};

constexpr Rect kBetChoice{80, 250, 1940, 400};

constexpr Rect kPowerUp{70, 230, 467, 780}, kPowerUpNote{70, 1030, 1960, 100};
// The step leaves a gap of 30 between boxes 467 wide. A fourth box would run from 70 + 3 * 497 =
// 1561 to 2028, still within the panel.
constexpr double kDxPowerUp = 497;

// The gems stand level with the buttons of the summary, whose panel is 1490 high: addButtons puts
// them at 1490 - 170 - 60 = 1260. A change to that height or to kSizeButton has to be repeated
// here.
constexpr Rect kSummary{80, 200, 1180, 1000}, kScore{1320, 290, 700, 360}, kCoins{1320, 740, 700, 360},
    kGemsAgain{1620, 1260, 400, 150};
// Score table and summary have nine lines each. They take 9 * 106 = 954 units, which with the
// margin at the top just fits the plates, 1010 and 1000 high.
constexpr double kDyLine = 106;

// Only gains need a sign added: 50 gives "+50", -50 brings its own minus, and 0 stays "0".
std::string signedNumber(int32_t points) {
  return text(points > 0 ? "+" : "", points);
}

}  // namespace speed21Menus_cpp

Speed21Menu::Speed21Menu(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets, const FString& stTitle,
                         double height)
    : ViewPanel(owner, Ktypeface::CurseCasual), m_mav(mav), m_assets(assets) {
  using namespace speed21Menus_cpp;
  // The summary is beside the mascot, if the theme shows it there.
  const Rect& area = assets->layout.menu;
  bool fBesideMascot = mav->phase() == MavRoomSpeed21::Phase::Finishing && assets->layout.fGameOverMascot;
  double x = fBesideMascot ? assets->layout.rows.center().x : area.center().x;
  // Centres logo and panel together, to within 10 units. With a height of 1500 the panel begins
  // 540 above the area's centre and ends 960 below it, and the logo reaches up to 980 above.
  // m_panel has to be set before the first use of in(), which adds its corner.
  m_panel = {x - kWidthPanel / 2, area.center().y - (height - kHeightLogo) / 2, kWidthPanel, height};
  addImage(assets->tx("menus/logo"), {x - 750, m_panel.y - kHeightLogo - 20, 1500, kHeightLogo});
  addFrame(assets->tx("menus/panel"), m_panel);
  addText(stTitle, in(kTitle), {110, Speed21Assets::kGold});
}

// Without commandBack there is no back button, and the other one stands alone in the middle.
void Speed21Menu::addButtons(const FString& stBack, Command commandBack, const FString& stNext, Command commandNext) {
  using speed21Menus_cpp::kSizeButton;
  // The x of 0 is a placeholder, since listH places the row around the panel's centre.
  Rect box{0, m_panel.bottom() - kSizeButton.y - 60, kSizeButton.x, kSizeButton.y};
  Rglayp row;
  if (commandBack) {
    Ref<Button> back = addButton(m_assets->buttonChoice, stBack, box, {m_mav.get(), commandBack});
    back->setName(ViewRoom::nameClose);
    row = {back, 40};
  }
  row.push_back(addButton(m_assets->buttonPrimary, stNext, box, {m_mav.get(), commandNext}));
  Layr::listH(Krefpt::Center, m_panel.center().x, row);
}

// Returns the label so that the caller can still align it, as the summary does.
Ref<LabelWinnings> Speed21Menu::addGems(int32_t gems, const Rect& box) {
  auto label = make<LabelWinnings>(this, txman(), styleOf({90}), box, "shared/icons/gem_large", 100);
  label->setValue(gems);
  addChild(label);
  return label;
}

TitleMenuView::TitleMenuView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets)
    : Speed21Menu(owner, mav, assets, LS("qy.speed21.how_to.title"), 1500) {
  using namespace speed21Menus_cpp;
  addText(LS("qy.speed21.how_to.text", stOfKeys("qy.speed21.how_to.text")), in(kHowTo),
          {.size = 48, .kalignX = Kalign::Left, .ktypeface = Ktypeface::AllerRegular});
  addFrame(assets->tx("game_ui/plate"), in(kScoreTable));
  Rect line = in({kScoreTable.x + 40, kScoreTable.y + 28, kScoreTable.width - 80, kDyLine});
  // Writes name and points into the same box, one aligned left and the other right, then moves the
  // box down for the next call.
  auto addLine = [&](const FString& st, int32_t points) {
    addText(st, line, {.size = 58, .kalignX = Kalign::Left});
    addText(FS(signedNumber(points)), line,
            {64, points < 0 ? Speed21Assets::kRed : Speed21Assets::kGold, Kalign::Right});
    line.y += kDyLine;
  };
  // The text's key ends in the number of the enum value, so renumbering Kclearing would put wrong
  // names beside the points.
  for (Kclearing reason : kClearings) addLine(LS(text("qy.speed21.table.", int(reason))), Logic::pointsOf(reason));
  addLine(LS("qy.speed21.table.speed"), Logic::SCORE_SPEED);
  addLine(LS("qy.speed21.table.perfect", Logic::PERFECT_GAME_THRESHOLD), Logic::SCORE_PERFECT_GAME);
  addButtons({}, nullptr, LS("qy.speed21.button.play"), &MavRoomSpeed21::command_showBetSizeMenu);
}

BetMenuView::BetMenuView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets)
    : Speed21Menu(owner, mav, assets, LS("qy.speed21.bet.title"), 970) {
  // The choice is stored in the room at once, so it is still there when the player goes back or
  // on.
  auto choose = [](MavRoomSpeed21* room, int32_t bet) { room->betAmount(bet); };
  addChild(make<ViewBetChoice>(this, kBets, mav->betAmount(), assets->buttonChoice, in(speed21Menus_cpp::kBetChoice),
                               ViewBetChoice::Chosen{mav, choose}));
  addButtons(LS("qy.speed21.button.back"), &MavRoomSpeed21::command_showTitleMenu, LS("qy.speed21.button.next"),
             &MavRoomSpeed21::command_showPowerUpMenu);
}

PowerUpMenuView::PowerUpMenuView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets)
    : Speed21Menu(owner, mav, assets, LS("qy.speed21.powerup.title"), 1410) {
  using namespace speed21Menus_cpp;
  auto choose = [](MavRoomSpeed21* room, int32_t iPowerUp) { room->iPowerUp(iPowerUp); };
  // The index i links three things: the entry in kPowerUps, the button in m_rgbutton and the
  // room's iPowerUp. Each pass has to add exactly one button, which is why it is added before the
  // free power-up leaves the pass early.
  for (int32_t i = 0; i < int32_t(std::size(kPowerUps)); ++i) {
    const PowerUp& powerUp = kPowerUps[i];
    Rect box = in(kPowerUp.moved(i * kDxPowerUp, 0));
    m_rgbutton.push_back(
        addAt(mkButton(assets->buttonChoice, nullptr, box.width, box.height, {mav, choose, i}), {box.x, box.y}));
    m_rgbutton.back()->setName(text("PowerUp", powerUp.option));
    addImage(assets->tx(text("menus/powerup_", powerUp.option)), Rect{box.center().x, box.y + 160}.grown(120, 120));
    addText(LS(text("qy.speed21.powerup.", powerUp.option)), {box.x + 25, box.y + 290, box.width - 50, 320}, {58});
    Rect price{box.x, box.bottom() - 160, box.width, 120};
    if (!powerUp.gems) {
      addText(LS("qy.speed21.powerup.free"), price, {84});
      continue;
    }
    addGems(powerUp.gems, price);
  }
  addText(LS("qy.speed21.powerup.gems", HelperNumber::format(PowerUp::kCoinsPerGem)), in(kPowerUpNote), {64});
  addButtons(LS("qy.speed21.button.back"), &MavRoomSpeed21::command_showBetSizeMenu, LS("qy.speed21.button.start"),
             &MavRoomSpeed21::command_startGame);
  // Comes after the loop because onChoice goes through the finished list of buttons.
  subscribe(mav, mav->prop_iPowerUp, {this, &PowerUpMenuView::onChoice}, true);
}

void PowerUpMenuView::onChoice() {
  // Sets every button, not just the new one, so the earlier choice loses its mark.
  for (int32_t i = 0; i < std::ssize(m_rgbutton); ++i) m_rgbutton[i]->setSelected(i == m_mav->iPowerUp());
}

GameOverMenuView::GameOverMenuView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets)
    : Speed21Menu(owner, mav, assets, LS("qy.speed21.game_over"), 1490) {
  using enum Kclearing;
  const Speed21GameLogic& logic = mav->logic();
  addFrame(assets->tx("game_ui/plate"), in(speed21Menus_cpp::kSummary));
  // Plain 21s are counted together by the logic, so the loop below lists only the special
  // clearings and the busts.
  addLine(LS("qy.speed21.summary.normal"), logic.normal21s(), logic.normal21sScore());
  for (Kclearing reason : {TwoCards, Straight, RoyalStraight, Triple7, Bust})
    addLine(LS(text("qy.speed21.summary.", int(reason))), logic.countOf(reason), logic.scoreOf(reason));
  // The bonuses have no count, so their middle column stays blank.
  addLine(LS("qy.speed21.summary.gold"), std::nullopt, logic.goldCardBonus());
  addLine(LS("qy.speed21.summary.speed"), std::nullopt, logic.speedBonus());
  addLine(LS("qy.speed21.summary.perfect"), std::nullopt, logic.perfectGameBonus());
  subscribe(mav, mav->prop_phase, {this, &GameOverMenuView::showRestartButtons});
}

void GameOverMenuView::addLine(const FString& st, std::optional<int32_t> count, int32_t points) {
  using namespace speed21Menus_cpp;
  // m_cline counts the lines added so far: the first starts at 200 + 24 = 224 below the panel's
  // top, the second at 330.
  Rect line = in({kSummary.x + 50, kSummary.y + 24 + m_cline++ * kDyLine, kSummary.width - 100, kDyLine});
  addText(st, line, {.size = 64, .kalignX = Kalign::Left});
  // Tests whether a count was given, not its value, so a count of 0 is still shown.
  if (count) addNumber(*count, {line.right() - 420, line.y, 160, line.height}, {64});
  addText(FS(signedNumber(points)), line, {68, points < 0 ? Speed21Assets::kRed : Speed21Assets::kGold, Kalign::Right});
}

void GameOverMenuView::showRestartButtons() {
  using namespace speed21Menus_cpp;
  // The phase can change to others first, and the figures are final only in GameOver.
  if (m_mav->phase() != MavRoomSpeed21::Phase::GameOver) return;
  auto addFigure = [&](const Rect& box, const FString& st, double value, const std::string& txnameIcon) {
    addText(st, in({box.x, box.y, box.width, 110}), {80, Speed21Assets::kGold});
    auto label =
        make<LabelWinnings>(this, txman(), styleOf({170}), in({box.x, box.y + 120, box.width, 220}), txnameIcon, 140);
    label->countTo(value, 800);
    addChild(label);
  };
  addFigure(kScore, LS("qy.speed21.score"), m_mav->score(), {});
  addFigure(kCoins, LS("qy.speed21.coins_won"), m_mav->coinsWon(), LabelWinnings::txnameCoin(140));
  // Celebrates only a real gain. With a bet of 100 and 50 coins added by the power-up, winning 150
  // merely returns the stake, while 151 is celebrated.
  if (m_mav->coinsWon() > m_mav->betAmount() + m_mav->powerUp().coinsAdded()) {
    Celebration::show(this, {m_panel.center().x, m_panel.y - kHeightLogo / 2}, Celebration::Size::Small,
                      LS("qy.speed21.won"), m_mav->coinsWon());
  }
  // Playing again skips the menus and keeps the bet and power-up, while changing the bet leads
  // through them once more.
  addButtons(LS("qy.speed21.button.change_bet"), &MavRoomSpeed21::command_showBetSizeMenu,
             LS("qy.speed21.button.play_again"), &MavRoomSpeed21::command_startGame);
  // The price of the power-up, which is bought again for the next game.
  if (int32_t gems = m_mav->powerUp().gems) addGems(gems, in(kGemsAgain))->alignLeft();
}

}  // namespace speed21
