/*
 * Builds the panels for betting, insurance, splitting and playing, and keeps them in step with the
 * seat's model. Clicks and keys both end in onClick, which runs the control's command and then
 * refreshes. Changes in the model lead to updateUI as well: it locks the view and decides which
 * panel is wanted, and tweenPanel slides the panels and unlocks the view once a wanted one is up.
 * The controls stand in one list, and each button's callback carries its index there.
 */
#include "games/blackjack/views/ViewBlackjackUI.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "display/buttons/Button.h"
#include "display/buttons/StyleButton.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "games/blackjack/mavs/MavGameState.h"
#include "games/blackjack/model/Layout2.h"
#include "platform/window/Input.h"
#include "services/tweening/Tweener.h"

namespace blackjack::second {

namespace viewBlackjackUI_cpp {

// A hidden panel has its top at the room's lower edge, so it is just out of sight; a raised one
// stands 220 higher.
constexpr double kHeightPanel = 220, kYHidden = ViewRoom::heightRoom, kYRaised = kYHidden - kHeightPanel;
constexpr double kWidthDisplay = 400, kDyStepper = -40;
// The box of the value between a stepper's two buttons.
constexpr Rect kRectValue{70, 10, 260, 90};
constexpr int32_t kDtickSlide = 300, kDtickBeforeWaiting = 2000, kDtickHitDisabled = 1000;

Ref<StyleText> styleNumber() {
  return StyleText::build()
      .ktypeface(Ktypeface::CurseCasual)
      .size(60)
      .color(0)
      .numformat(Knumformat::Abbreviate)
      .finish();
}

}  // namespace viewBlackjackUI_cpp

ViewBlackjackUI::ViewBlackjackUI(Autocleaner* owner, MavPlayer* mavPlayerMe)
    : SpriteView(owner), m_mavPlayerMe(mavPlayerMe), m_mavGameState(mavPlayerMe->mavGameState) {
  m_labelWaiting = mkLabel(FS("Waiting for other players..."), KstyleText::H2, -1, 130);
  m_labelWaiting->setAlpha(0);
  m_labelWaiting->setTouchable(false);
  Layr::centerX(ViewRoom::widthRoom / 2, m_labelWaiting, this);
  Layr::alignY(Krefpt::Bottom, ViewRoom::heightRoom, m_labelWaiting);
  m_imageActionInAdvance = mkImage(tx("icons/check_mark"));
  m_imageActionInAdvance->setTouchable(false);

  using Seat = MavPlayer;
  buildBetPanel();
  // The two controls are arguments of one call, so C++ leaves open which is added first. That does
  // no harm, since each button knows its own index.
  buildQuestion(m_panelInsurance, 1160, "Insurance?",
                addControl("yellow", m_panelInsurance, {mavPlayerMe, &Seat::command_insuranceYes}, {'Y'}),
                addControl("red", m_panelInsurance, {mavPlayerMe, &Seat::command_insurancetNo}, {'N'}));
  buildQuestion(
      m_panelSplit, 900, "Split?",
      addControl("yellow", m_panelSplit, {mavPlayerMe, &Seat::command_splitYes}, {'Y'}, Kplayeraction::SplitYes),
      addControl("red", m_panelSplit, {mavPlayerMe, &Seat::command_splitNo}, {'N'}, Kplayeraction::SplitNo));
  buildActionsPanel();

  // The panels have to be built before this, because updateUI touches all four of them.
  Callback<void()> refresh{this, &ViewBlackjackUI::updateUI};
  subscribe(m_mavGameState, m_mavGameState->prop_coinBet, refresh);
  subscribe(m_mavGameState, m_mavGameState->prop_countSeats, refresh);
  subscribeTrig(m_mavGameState, m_mavGameState->trig_betValidated, {this, &ViewBlackjackUI::updateUI});
  subscribeTrig(mavPlayerMe, mavPlayerMe->trig_actions, {this, &ViewBlackjackUI::updateUI}, true);
}

// Building the controls

void ViewBlackjackUI::buildBetPanel() {
  using namespace viewBlackjackUI_cpp;
  namespace key = platform::key;
  MavGameState* game = m_mavGameState;
  Rglayp row;
  // With several players there is no choice of seats: these two buttons and the label stay null,
  // and updateBetSizeUI returns before it reaches them.
  if (!game->fMultiplayer) {
    m_buttonSeatDecrease = addControl("minus", m_panelBet, {game, &MavGameState::command_decreaseSeat}, {key::Left});
    m_buttonSeatIncrease = addControl("plus", m_panelBet, {game, &MavGameState::command_increaseSeat}, {key::Right});
    m_labelSeat =
        mkLabel(FS("1 Hand"), styleNumber()->clone().centerXY().finish(), kRectValue.width, kRectValue.height);
    m_labelSeat->setPosition(kRectValue.x, kRectValue.y);
    row = {mkStepper(m_buttonSeatDecrease, m_buttonSeatIncrease, m_labelSeat), 20};
  }
  m_buttonBetDecrease = addControl("minus", m_panelBet, {game, &MavGameState::command_decreaseBet}, {key::Down});
  m_buttonBetIncrease = addControl("plus", m_panelBet, {game, &MavGameState::command_increaseBet}, {key::Up});
  m_labelBet = make<LabelWinnings>(this, txman(), styleNumber(), kRectValue, LabelWinnings::txnameCoin(64), 64);
  row.push_back(mkStepper(m_buttonBetDecrease, m_buttonBetIncrease, m_labelBet));
  row.push_back(addControl("bet", m_panelBet, {game, &MavGameState::command_placeBet}, {'B'}));
  addPanel(m_panelBet, game->fMultiplayer ? 1200 : 1720, row, Krefpt::Bottom);
}

// Makes a stepper, in a box that reaches down to the panel's lower edge.
Ref<Container> ViewBlackjackUI::mkStepper(Button* minus, Button* plus, DisplayObject* value) {
  using namespace viewBlackjackUI_cpp;
  auto parts = make<Container>();
  Ref<ImageX> display = mkImage(tx("frames/number_display"), kWidthDisplay);
  parts->addChild(display);
  parts->addChild(value);
  // The buttons are centred on the display's left and right edges, so half of each sticks out.
  Layr::centerX(0, minus, parts);
  Layr::centerX(kWidthDisplay, plus, parts);
  Layr::centerY(display->height() / 2 + 6, {minus, plus});

  auto stepper = make<Container>();
  // The left button reaches into negative x. Shifting by the bounds brings the whole stepper to
  // the origin, so that the row can measure and place it.
  Rect bounds = parts->getBounds(parts);
  parts->setPosition(-bounds.x, -bounds.y);
  // kDyStepper is -40, so the box is 40 higher than the parts. As the row is aligned by its lower
  // edge, the parts end 40 above that edge.
  stepper->addChild(mkQuad(bounds.width, bounds.height - kDyStepper, 0, 0));
  stepper->addChild(parts);
  return stepper;
}

void ViewBlackjackUI::buildQuestion(Panel& panel, double width, std::string_view stQuestion, Button* yes, Button* no) {
  Ref<Label> question = mkLabel(FS(stQuestion), KstyleText::N1->clone().size(100).finish());
  addPanel(panel, width, {yes, 20, question, 20, no}, Krefpt::Center);
}

void ViewBlackjackUI::buildActionsPanel() {
  MavPlayer* seat = m_mavPlayerMe;
  m_buttonHit = addControl("hit", m_panelActions, {seat, &MavPlayer::command_hit}, {'H'}, Kplayeraction::Hit);
  m_buttonDouble =
      addControl("double", m_panelActions, {seat, &MavPlayer::command_double}, {'D'}, Kplayeraction::DoubleDown);
  Button* stand = addControl("stand", m_panelActions, {seat, &MavPlayer::command_stand}, {'S'}, Kplayeraction::Stand);
  addPanel(m_panelActions, 1400, {m_buttonHit, m_buttonDouble, stand}, Krefpt::Bottom);
}

void ViewBlackjackUI::addPanel(Panel& panel, double width, const Rglayp& row, Krefpt krefptY) {
  using namespace viewBlackjackUI_cpp;
  panel.sprite = make<Container>();
  panel.sprite->addChild(mkSlice(tx("frames/panel_buttons"), Slice3(120, 120), width, kHeightPanel));
  Layr::listH(Krefpt::Center, width / 2, row, panel.sprite);
  // Questions are centred at 110, half the panel's height; the other rows stand on its lower edge
  // at 220.
  Layr::alignY(krefptY, krefptY == Krefpt::Center ? kHeightPanel / 2 : kHeightPanel, row);
  panel.sprite->setPosition((ViewRoom::widthRoom - width) / 2, kYHidden);
  panel.sprite->setVisible(false);
  addChild(panel.sprite);
}

Button* ViewBlackjackUI::addControl(std::string_view stName, Panel& panel, const Callback<void()>& command,
                                    std::vector<int> keys, Kplayeraction action) {
  std::string txname = tx(text("buttons/btn_", stName, "_"));
  BuilderStyleButtonTx style = buildTextured(txname);
  // Only the steppers have a texture of their own for the disabled state, so they are not dimmed
  // as well.
  if (stName == "plus" || stName == "minus") style.txnameDisabled(txname + "disabled").alphaDisabled(1);
  // The size before the push is the index that the new control will get. The list may therefore
  // only grow: removing or reordering entries would make buttons run the wrong command.
  Ref<Button> button = mkButton(style.finish(), nullptr, -1, -1, {this, &ViewBlackjackUI::onClick, m_rgcontrol.size()});
  m_rgcontrol.push_back({button, &panel, command, std::move(keys), action});
  // The plain pointer stays valid because the list keeps a reference to the button.
  return button;
}

// Using the controls

void ViewBlackjackUI::onKey(int code) {
  // Y and N belong to both questions. The right one is found through fWanted, as updateUI never
  // wants the split panel while insurance is offered. A panel that is sinking no longer counts,
  // even if it can still be seen.
  for (std::size_t icontrol = 0; icontrol < m_rgcontrol.size(); ++icontrol) {
    const Control& control = m_rgcontrol[icontrol];
    bool fUsable = fTouchable() && control.panel->fWanted && control.button->fVisible() && control.button->fEnabled();
    if (fUsable && std::ranges::count(control.keys, code)) return onClick(icontrol);
  }
}

void ViewBlackjackUI::onClick(std::size_t icontrol) {
  const Control& control = m_rgcontrol[icontrol];
  if (!m_mavPlayerMe->fUIVisible()) return;
  // Read before the command runs, since the command may change the number of seats.
  int32_t countSeatsBefore = m_mavGameState->countSeats();
  control.command();
  // The refresh comes before the steps below, because it may unlock the view for a panel that is
  // already up. Locking has to have the last word.
  updateUI();

  // A hit leaves its panel up and only blocks its own button for a second. With other commands
  // that await an answer, the panel goes down.
  if (control.button == m_buttonHit && m_mavPlayerMe->fAwaitingAnswer()) {
    m_buttonHit->setEnabled(false);
    m_timerHit.start(viewBlackjackUI_cpp::kDtickHitDisabled, {m_buttonHit, &Button::setEnabled, true});
  } else if (m_mavPlayerMe->fAwaitingAnswer()) {
    tweenPanel(*control.panel, false);
  }
  // Locks the panel until the server has confirmed the change.
  if (m_mavPlayerMe->fAwaitingAnswer() || m_mavGameState->countSeats() != countSeatsBefore) setTouchable(false);
}

void ViewBlackjackUI::updateUI() {
  const MavPlayer& seat = *m_mavPlayerMe;
  // Locked until tweenPanel finds a wanted panel in place or one arrives. If no panel is wanted,
  // the view stays locked.
  setTouchable(false);
  updateActionInAdvance();
  if (m_mavGameState->fMultiplayer) updateWaiting();
  if (seat.fActionAvailable(Kplayeraction::Hit)) {
    // Decided only while a hit is possible, so the button does not change while the panel slides
    // away after the turn.
    m_buttonDouble->setVisible(seat.fActionAvailable(Kplayeraction::DoubleDown) && !seat.fTooBrokeToDouble());
  }
  updateBetSizeUI();

  // Insurance comes first: while it is offered, the three other panels are sent down, whatever
  // else the seat may do.
  bool fInsurance = seat.fInsuranceAvailable();
  tweenPanel(m_panelBet, seat.fBetUIVisible() && !fInsurance);
  tweenPanel(m_panelInsurance, fInsurance);
  // A player who can't pay for a split isn't asked.
  tweenPanel(m_panelSplit, seat.fActionAvailable(Kplayeraction::SplitYes) && !seat.fTooBrokeToSplit() && !fInsurance);
  tweenPanel(m_panelActions, seat.fActionAvailable(Kplayeraction::Hit) && !seat.fStandOn21() && !fInsurance);
}

void ViewBlackjackUI::updateBetSizeUI() {
  const MavGameState& game = *m_mavGameState;
  m_buttonBetDecrease->setEnabled(game.fCanDecreaseBet());
  m_buttonBetIncrease->setEnabled(game.fCanIncreaseBet());
  m_labelBet->setValue(game.coinBet());
  if (game.fMultiplayer) return;
  m_buttonSeatDecrease->setEnabled(game.fCanDecreaseSeat());
  m_buttonSeatIncrease->setEnabled(game.fCanIncreaseSeat());
  m_labelSeat->setSt(FS(text(game.countSeats(), game.countSeats() == 1 ? " Hand" : " Hands")));
}

void ViewBlackjackUI::updateActionInAdvance() {
  m_imageActionInAdvance->removeFromParent();
  Kplayeraction action = m_mavPlayerMe->kplayeractionInAdvance();
  if (action == Kplayeraction::None) return;
  // The search has no fallback, so every action that can be chosen in advance needs a control that
  // was added with it.
  const Control& control = *std::ranges::find(m_rgcontrol, action, &Control::action);
  // The mark is placed in the control's own panel, so it slides up and down with it.
  Layr::centerX(control.button, m_imageActionInAdvance, control.panel->sprite);
  m_imageActionInAdvance->setY(control.button->y() - 0.75 * m_imageActionInAdvance->height());
}

void ViewBlackjackUI::updateWaiting() {
  using namespace viewBlackjackUI_cpp;
  if (m_fWaiting == m_mavPlayerMe->fWaiting()) return;
  m_fWaiting = !m_fWaiting;
  if (m_tweenerWaiting) m_tweenerWaiting->dispose();
  m_tweenerWaiting = mkTweener(m_labelWaiting, kDtickSlide, &EasingSine::easeIn);
  // The flag serves as the target alpha, 1 or 0. The label only appears after two seconds: if the
  // wait ends after 1500 ms, the fade-in is disposed of before it has begun, and the label is
  // never seen. Fading out starts at once.
  m_tweenerWaiting->tweenTo("alpha", m_fWaiting)->setDelay(m_fWaiting ? kDtickBeforeWaiting : 0)->start();
}

// Raises or lowers a panel. While an answer is awaited, panels that are up stay there, but no other rises.
void ViewBlackjackUI::tweenPanel(Panel& panel, bool fRaise) {
  using namespace viewBlackjackUI_cpp;
  if (fRaise && !m_mavPlayerMe->fUIVisible()) return;
  // Undoes the lock from updateUI for a panel that is already up. It has to stand before the next
  // line, which returns when nothing has changed. A panel still on its way up unlocks the view
  // when it arrives.
  if (fRaise && panel.sprite->y() == kYRaised) setTouchable(true);
  if (std::exchange(panel.fWanted, fRaise) == fRaise) return;

  // An old tween must not go on: after a quick change of mind, it would pull the panel the other
  // way and hide it at the end.
  if (panel.tweener) panel.tweener->dispose();
  panel.sprite->setVisible(true);
  panel.tweener = mkTweener(panel.sprite, kDtickSlide, fRaise ? &EasingSine::easeIn : &EasingSine::easeOut);
  panel.tweener->tweenTo("y", fRaise ? kYRaised : kYHidden);
  // Clicks only count once the panel has arrived, so none can hit a moving button.
  if (fRaise) panel.tweener->setComplete({this, &DisplayObject::setTouchable, true});
  if (!fRaise) panel.tweener->setComplete({panel.sprite.get(), &DisplayObject::setVisible, false});
  panel.tweener->start();
}

}  // namespace blackjack::second
