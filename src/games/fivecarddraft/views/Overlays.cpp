/*
 * Builds what lies over the table: the help dialog, the wait for the next game, a message with an
 * OK button, and a strip for errors. The help dialog collects its rows from the fixed rules and
 * from the game logic, then lays them out in three equal columns. The waiting overlay refreshes
 * its countdown with each frame, and the strip removes itself, while the dialogs leave it to the
 * caller's function to react to the button.
 */
#include "games/fivecarddraft/views/Overlays.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "games/fivecarddraft/model/Rules.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {
namespace overlays_cpp {

constexpr Rect kRcHelp{240, 260, 2400, 1560}, kRcHelpTitle{340, 300, 2200, 140}, kRcHelpText{360, 440, 2160, 560};
constexpr Rect kRcColumn{340, 1030, 700, 620};
constexpr Rect kRcBox{690, 730, 1500, 640};

// The button is 160 high and straddles the lower edge. For kRcBox, which ends at 730 + 640 = 1370,
// it reaches from 1290 to 1450, centred at x = 1440.
Rect buttonUnder(const Rect& box) {
  return {box.center().x - 220, box.bottom() - 80, 440, 160};
}

}  // namespace overlays_cpp

SpriteHelpDialog::SpriteHelpDialog(ViewOfDraft* owner, const Clicked& functionClose) : ViewOfDraft(owner) {
  using namespace overlays_cpp;
  addFrame(tx("panel"), kRcHelp)->setTouchable(true);
  addLine(Common::getString("help.title"), kRcHelpTitle, {120, kYellow});
  addText(Common::getString("help.text"), kRcHelpText,
          {.size = 54, .kalignX = Kalign::Left, .ktypeface = ktypefaceTitilliumWebSemiBold});

  // Rounded rather than cut off, because a product can fall just short: 100 * 0.29 is 28.999… as a
  // double and would show as 28.
  auto percent = [](double share) { return Common::getString("main.mvp_label", int32_t(std::lround(100 * share))); };
  Rows teams, mvps, prizes;
  // Starts at 2 because fewer athletes of a team bring no bonus. The multipliers 1.25, 1.5, 2 and
  // 3 become 25, 50, 100 and 200 percent.
  for (int32_t count = 2; count <= cCardsInHand; ++count) {
    teams.emplace_back(Common::getString("help.teammates", count), percent(kTeamMultipliers[count] - 1));
  }
  for (int32_t i = 0; i < kPositions; ++i) {
    mvps.emplace_back(Common::nameOf(KPosition(i)), percent(m_gamelogic->pctMVPBonusForPosition(KPosition(i))));
  }
  for (int32_t i = 0; i < std::ssize(kPrizes); ++i) {
    // Places count from 1 in the text keys. In a room that costs 5000 the prizes are 11250, 6250
    // and 5000.
    prizes.emplace_back(Common::getString(text("help.place.", i + 1)),
                        FS(HelperNumber::format(kPrizes[i] * m_gamelogic->sync().coinRoomCost)));
  }
  prizes.emplace_back(Common::getString("help.chance"),
                      LS("qy.number.percent", std::lround(100 * m_gamelogic->pctJackpotWinChance())));
  addColumn(0, Common::getString("help.team_bonus"), teams);
  addColumn(1, Common::getString("help.mvp_bonus"), mvps);
  addColumn(2, Common::getString("help.prizes"), prizes);
  addTextButton(Common::getString("main.ok"), buttonUnder(kRcHelp), functionClose, "btn_orngsm", 80)
      ->setName(ViewRoom::nameClose);
}

void SpriteHelpDialog::addColumn(int icolumn, const FString& stTitle, const Rows& rows) {
  // Columns start at x = 340, 1090 and 1840, with gaps of 50. Four rows of 108 from y = 1180 end
  // at 1612, within the column's end at 1650; a fifth would stick out.
  Rect rc = overlays_cpp::kRcColumn.moved(750 * icolumn, 0), row{rc.x + 40, rc.y + 150, rc.width - 80, 108};
  addFrame(tx("well"), rc);
  addLine(stTitle, {rc.x, rc.y + 30, rc.width, 110}, {84, kLightBlue});
  for (const auto& [stWhat, stValue] : rows) {
    addText(stWhat, row, {.size = 48, .kalignX = Kalign::Left, .ktypeface = ktypefaceTitilliumWebSemiBold});
    addText(stValue, row.moved(0, 6), {68, kYellow, Kalign::Right});
    row = row.moved(0, row.height);
  }
}

SpritePendingOverlay::SpritePendingOverlay(ViewOfDraft* owner) : ViewOfDraft(owner) {
  // The band hides the label of the tray.
  constexpr Rect kRcBand{0, GAME_HEIGHT / 2 - 220, GAME_WIDTH, 440};
  addQuad({0, 0, GAME_WIDTH, 1626}, 0, 0.75);
  addQuad(kRcBand, 0);
  addLine(Common::getString("main.pending"), {100, kRcBand.y + 50, GAME_WIDTH - 200, 160}, {120, kYellow});
  m_labelPendingTime = addNumber(0, {0, kRcBand.y + 210, GAME_WIDTH, 180}, {140});
  // Sets the time at once, so the label needn't show its initial 0 until the first frame.
  update();
  onEnterFrame({this, &SpritePendingOverlay::update});
}

SpritePendingOverlay::~SpritePendingOverlay() = default;

void SpritePendingOverlay::update() {
  // Once the game is past the choice of the MVP, or the player no longer waits, the label keeps
  // its last value.
  if (m_gamelogic->iState() > cStateMVPSelection || !m_gamelogic->fPendingNewGame()) return;
  // Limited to 999, so the number has at most three digits.
  m_labelPendingTime->setValue(std::min(m_gamelogic->secondsTurnTimeLeft(), 999.));
}

Ref<ViewOfDraft> mkGenericOKDialog(ViewOfDraft* owner, const FString& stMessage,
                                   const ViewOfDraft::Clicked& functionButtonClicked) {
  using namespace overlays_cpp;
  auto dialog = make<ViewOfDraft>(owner);
  dialog->addCover(0.5);
  dialog->addImage(ViewOfDraft::tx("dlg_box_lg"), kRcBox);
  dialog->addText(stMessage, kRcBox.grown(-100, -60), ViewOfDraft::plain(68));
  // A click just runs the caller's function. Nothing here takes the dialog away, so that function
  // has to see to it.
  dialog->addTextButton(Common::getString("main.ok"), buttonUnder(kRcBox), functionButtonClicked, "btn_orngsm", 80);
  return dialog;
}

Ref<ViewOfDraft> mkErrorStrip(ViewOfDraft* owner, const FString& stMessage) {
  constexpr double kY = kYOwnHand + 670;
  auto strip = make<ViewOfDraft>(owner);
  strip->setTouchable(false);
  // The line of text takes its height from the ribbon's image, so both cover the same area if the
  // image changes.
  double height = strip->addRibbon("dlg_ribbon_small_trade-fail", kY)->height();
  strip->addLine(stMessage, {100, kY, GAME_WIDTH - 200, height}, {70});
  // The strip stays fully visible for the delay of 3000, fades over 200, and then leaves its
  // parent, so the caller needn't remove it.
  strip->mkTweener(strip, 200)
      ->tweenTo("alpha", 0)
      ->setDelay(3000)
      ->setComplete({strip.get(), &DisplayObject::removeFromParent, true})
      ->start();
  return strip;
}

}  // namespace fivecarddraft
