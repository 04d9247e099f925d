/*
 * Shows a running game: the cards, the money, the draw pile, the bar, the tutorial and the hints.
 * Touches go to MavBoard, and the view moves on when the board's triggers or its state answer. The
 * handlers run after the game has changed, while sprites and money fields still show what was
 * before; setLayout and onMatched use that difference for their flips and coin effects. refresh
 * brings the selection, the pile, the bar and the hint timer up to date. Controls and cards have
 * to exist before the state is subscribed to, because that runs onState at once.
 */
#include "games/solitaire/lilypond/views/SpriteMain.h"

#include <numbers>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "display/message_boxes/Messagebox.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/slicing_tiling/Slice.h"
#include "gamekit/effects/Celebration.h"
#include "platform/glaze/Touch.h"
#include "rooms/social_rooms/views/ViewAvatar.h"

namespace solitaire::lilypond {
namespace spriteMain_cpp {

constexpr Rect kGiveUp{60, 60, 270, 180}, kRules{350, 60, 270, 180};
constexpr Rect kNextCard{2195, 60, 625, 180}, kCaptionNext{2210, 70, 215, 160}, kMoneyNext{2425, 70, 380, 160},
    kMoneyWon{990, 70, 900, 160};
constexpr Rect kSwapPrompt{890, 1850, 1170, 220};
constexpr Point kMiddle{ViewRoom::widthRoom / 2, ViewRoom::heightRoom / 2};
constexpr int32_t kDtickHint = 4000, kDtickBetweenFlips = 25;

// Converts a point from the layout's units.
Point onScreen(Point point) {
  // One unit of the layout is 3 in the room, counted from (300, 360). The point (100, 50) becomes
  // (600, 510).
  return Point{300, 360} + point * 3;
}

// The layout gives degrees, while sprites are turned in radians.
double radiansOf(const CardDataLilypond& card) {
  return card.rotation * std::numbers::pi / 180;
}

}  // namespace spriteMain_cpp

SpriteMain::SpriteMain(Autocleaner* owner, MavRoomLilypond* room, LilypondAssetManager* assets)
    : ViewPanel(owner, Ktypeface::CurseCasual), m_room(room), m_game(room->board()), m_assets(assets) {
  // The layer is added first, so the cards stay below the controls and the tutorial although
  // setLayout fills it later.
  addChild(m_layerCards);
  addControls();
  if (room->fTutorial()) addChild(m_tutorial = make<SpritePopupTutorial>(this));
  setLayout(spriteMain_cpp::kDtickBetweenFlips);
  assets->soundManager->play(LilypondSoundManager::deal);
  const std::vector<Ksolitairepowerup>& rgpowerup = m_game->board().layout.rgpowerup;
  // Introduces the last power-up in the player's list, or undo if the list is empty.
  if (m_game->fPowerupsEnabled)
    assets->soundManager->playPowerupIntro(rgpowerup.empty() ? Ksolitairepowerup::undo : rgpowerup.back());

  auto play = [](LilypondSoundManager* sounds, const char* sound) { sounds->play(sound); };
  subscribeTrig(m_game, m_game->trig_noMatch, {assets->soundManager.get(), play, LilypondSoundManager::noMatch});
  subscribeTrig(m_game, m_game->trig_undoSleeping,
                {assets->soundManager.get(), play, LilypondSoundManager::undoSleeping});
  subscribeTrig(m_game, m_game->trig_matched, {this, &SpriteMain::onMatched});
  subscribeTrig(m_game, m_game->trig_turned, {this, &SpriteMain::onTurned});
  subscribeTrig(m_game, m_game->trig_picked, {this, &SpriteMain::refresh});
  subscribeTrig(m_game, m_game->trig_powerupUsed, {this, &SpriteMain::onPowerupUsed});
  // Has to come last: onState calls refresh, which needs m_drawPile and m_bar from addControls.
  subscribe(m_game, m_game->prop_state, {this, &SpriteMain::onState}, true);
}

void SpriteMain::addControls() {
  using namespace spriteMain_cpp;
  addAt(mkSlice(m_assets->tx("next_card_ui"), Slice3(250, 100), kNextCard.width), {kNextCard.x, kNextCard.y});
  addText(LS("qy.lilypond.next_card"), kCaptionNext, {52});
  addChild(m_moneyNext = make<GspriteMoney>(this, kMoneyNext, 100));
  m_moneyNext->setMoney(double(m_game->board().layout.getWinningsForNextCard()));
  // Grown by 10 above and below, the frame runs from 60 to 240, level with the buttons beside it.
  addFrame(m_assets->tx("stat_display"), kMoneyWon.grown(0, 10));
  addChild(m_moneyWon = make<GspriteMoney>(this, kMoneyWon, 100));
  addButton(m_assets->buttonBrown, LS("qy.lilypond.button.give_up"), kGiveUp, {this, &SpriteMain::askToGiveUp})
      ->setName(ViewRoom::nameBack);
  addButton(m_assets->buttonBlue, LS("qy.lilypond.button.rules"), kRules,
            {m_room.get(), &MavRoomLilypond::command_showRules});
  addChild(m_drawPile = make<SpriteDrawPile>(this, m_game, m_assets, m_room->stCardBack()));
  addChild(m_bar = make<SpritePowerupsBar>(this, m_game));
}

// The board

// Shows the board. Sprites of cards that haven't changed are kept.
void SpriteMain::setLayout(int32_t dtickBetweenFlips) {
  // The old sprites are moved out, and m_cards is filled from the layout. What is still in before
  // at the end belongs to cards that are gone or have changed.
  std::map<std::string, SpriteCard> before = std::exchange(m_cards, {});
  int32_t dtick = 0;
  for (const CardDataLilypond& card : m_game->board().layout.rgCardData) {
    // A name that wasn't there before gets an empty entry here.
    SpriteCard& old = before[card.cardName];
    // The sprite is kept if the same name still stands for the same card. Taking it out leaves
    // null in the old entry, so the loop at the end can't remove a sprite that is in use.
    Ref<SpriteSolitaireCard> sprite = old.card == card.card ? std::exchange(old.sprite, nullptr) : addCard(card);
    m_cards[card.cardName] = {card.card, sprite};
    m_layerCards->addChild(sprite);
    bool fFaceUp = m_game->fFaceUp(card);
    // Only cards that have to turn add to the delay. With a step of 25 the first waits 25, the
    // second 50; with 0 all turn together.
    if (fFaceUp != sprite->faceUp()) sprite->flip(fFaceUp, dtick += dtickBetweenFlips);
    sprite->setUseHandCursor(fFaceUp);
  }
  for (auto& [name, gone] : before) takeAway(gone.sprite);
}

Ref<SpriteSolitaireCard> SpriteMain::addCard(const CardDataLilypond& card) {
  // In the card's own coordinates. The badge is a child of the card, and so it moves and tilts
  // with it.
  constexpr Point kAtPowerup{130, -15};
  constexpr double kSidePowerup = 120;
  auto sprite = make<SpriteSolitaireCard>(this, txman(), card.card, m_room->stCardBack(), m_assets->kSizeCard);
  sprite->setName(card.cardName);
  sprite->placeAt(spriteMain_cpp::onScreen({double(card.x), double(card.y)}));
  sprite->setRotation(spriteMain_cpp::radiansOf(card));
  // The touch carries the card's name, which is also its key in m_cards, and not a reference into
  // the layout.
  sprite->onTouch({this, &SpriteMain::onCardTouched, card.cardName});
  if (card.hasPowerUp() && m_game->fPowerupsEnabled) {
    Ref<ImageX> badge = sprite->mkImage(m_assets->txOfPowerup(card.powerUp), kSidePowerup, kSidePowerup);
    badge->setPosition(kAtPowerup.x, kAtPowerup.y);
    sprite->addChild(badge);
  }
  return sprite;
}

void SpriteMain::onCardTouched(const std::string& cardName, glaze::TouchEvent& event) {
  if (getTap(event, event.currentTarget())) m_game->touchCard(cardName);
}

// Plays an effect once. It lets touches through to the cards below and removes itself at the end,
// so nobody has to keep it.
void SpriteMain::playAt(const std::string& skeleton, const std::string& armature, Point at, double scale) {
  Ref<SpriteArmature> effect = addAt(mkSpriteArmature(m_assets->tx("animations/" + skeleton), armature), at);
  effect->setScale(scale);
  effect->setTouchable(false);
  effect->play(this, "on", {effect.get(), [](SpriteArmature* played) { played->removeFromParent(true); }});
}

// Called after every change of the game.
void SpriteMain::refresh() {
  for (auto& [name, card] : m_cards) card.sprite->setSelected(m_game->fPicked(name));
  m_drawPile->refresh();
  m_bar->refresh();
  // A hint may no longer fit after a change, so it goes and the waiting starts from zero.
  takeAway(m_hint);
  m_timerHint.cancel();
  // No hints come while the tutorial's bubbles are visible or the game is in another state than
  // Playing.
  if (m_game->state() == MavBoard::State::Playing && !(m_tutorial && m_tutorial->fVisible()))
    m_timerHint.start(spriteMain_cpp::kDtickHint, {this, &SpriteMain::showHint});
}

// Points at a card that fits, or else at the draw pile. If that is empty, only a power-up can help.
void SpriteMain::showHint() {
  using namespace spriteMain_cpp;
  const DataBoard& board = m_game->board();
  const CardDataLilypond* card = board.layout.getHint(board.topCardData());
  // While this view is hidden, nothing is shown; refresh starts the waiting time again.
  if (!fVisible()) return refresh();
  if (!card && !board.numCardsLeft()) return m_bar->showHint();
  Ref<SpriteArmature> hint = mkSpriteArmature(m_assets->tx("animations/skeleton_hint"), "hint");
  // Both cases give a middle: the card's own, or the pile's corner plus half a card.
  m_hint = addAt(hint, card ? onScreen(card->center()) : SpriteDrawPile::kPile + m_assets->kSizeCard * 0.5);
  // Tilted like the card it points at; the pile stands straight.
  hint->setRotation(card ? radiansOf(*card) : 0);
  hint->setTouchable(false);
  hint->playLoop("on");
  m_assets->soundManager->play(LilypondSoundManager::hint);
}

void SpriteMain::askToGiveUp() {
  make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.lilypond.give_up.title"),
                        LS("qy.lilypond.give_up.text", HelperNumber::format(m_game->coinWon())),
                        Messagebox::Told{m_room.get(), &MavRoomLilypond::command_openLobby})
      ->showModal(Kmodal::Shell);
}

// What the game tells

void SpriteMain::onMatched() {
  using namespace spriteMain_cpp;
  // The game has already taken this card off the board, but its position and tilt are still needed
  // for the effects below.
  const CardDataLilypond& card = m_game->cardMatched();
  LilypondSoundManager* sounds = m_assets->soundManager;
  playAt("skeleton_waterdrop", "armature_waterdrop", onScreen(card.center()), 1);
  sounds->play(LilypondSoundManager::waterDroplet);
  // The sounds are counted from 0, so the first match of a combo plays number 0.
  sounds->playMatch(m_game->combo() - 1);
  if (card.hasPowerUp() && m_game->fPowerupsEnabled) sounds->playPowerupIntro(card.powerUp);
  // The draw pile makes its own sprite for the flight, so setLayout can remove the one on the
  // board right away.
  m_drawPile->animateMatch(onScreen({double(card.x), double(card.y)}), radiansOf(card));
  // Without a step between them, all cards that this match uncovers turn at once.
  setLayout(0);

  // The field still shows the sum from before the match. If it shows 100 and the game says 150,
  // the beam brings 50.
  if (double coins = m_game->coinWon() - m_moneyWon->money(); coins > 0) {
    m_assets->coinBeam(this, this, onScreen(card.center()), m_moneyWon);
    m_moneyWon->addMoney(coins);
    pulse(m_moneyWon);
  }
  // Changes and pulses only when the next card is worth more than the field shows.
  if (double coins = double(m_game->board().layout.getWinningsForNextCard()); coins > m_moneyNext->money()) {
    m_moneyNext->setMoney(coins);
    pulse(m_moneyNext, 2, 700);
  }
  // Must come before refresh, which reads the tutorial's visibility. Otherwise the match that ends
  // the tutorial wouldn't start the hint timer.
  if (m_tutorial) m_tutorial->actionTaken(SpritePopupTutorial::Action::Played);
  refresh();
}

void SpriteMain::onTurned() {
  m_drawPile->drawCard();
  if (m_tutorial) m_tutorial->actionTaken(SpritePopupTutorial::Action::Turned);
  refresh();
}

void SpriteMain::onPowerupUsed() {
  using namespace spriteMain_cpp;
  playAt("skeleton_explosion", "armature_explosion_small", kMiddle, 2.5);
  m_assets->soundManager->play(LilypondSoundManager::explosionGlitter);
  setLayout(kDtickBetweenFlips);
  // Set directly and without effects, since an undo can also make these sums smaller.
  m_moneyWon->setMoney(m_game->coinWon());
  m_moneyNext->setMoney(double(m_game->board().layout.getWinningsForNextCard()));
  // The wild card appears as if drawn from the pile, while an undo lays the earlier card down at
  // once.
  if (m_game->kpowerupUsed() == Ksolitairepowerup::addWildCardToDeck) m_drawPile->drawCard();
  if (m_game->kpowerupUsed() == Ksolitairepowerup::undo) m_drawPile->setTopCard();
  if (m_game->kpowerupUsed() == Ksolitairepowerup::addCardsToDeck) m_drawPile->showCardsAdded();
}

void SpriteMain::onState() {
  using namespace spriteMain_cpp;
  using enum MavBoard::State;
  MavBoard::State state = m_game->state();
  // Cards and buttons react only in these three states, so a finished or refused game takes no
  // more touches.
  setTouchable(state == Playing || state == Swapping || state == Picking);
  refresh();
  // A prompt belongs to one state, so each change removes it before a new one can come.
  takeAway(m_prompt);
  if (state == Won || state == Lost) m_assets->soundManager->stopUndoSleeping();
  if (state == Swapping) {
    addChild(m_prompt = make<ViewPanel>(this, Ktypeface::CurseCasual));
    m_prompt->addFrame(m_assets->tx("popup_bg"), kSwapPrompt);
    m_prompt->addText(LS("qy.lilypond.powerup.text.4"), kSwapPrompt.grown(-30, -15), {74});
  } else if (state == Picking) {
    addChild(m_prompt = make<SpriteScryAndPick>(this, m_game, m_room->stCardBack()));
  } else if (state == Won) {
    playAt("skeleton_explosion", "armature_explosion_large", kMiddle, 1.5);
    m_assets->soundManager->play(LilypondSoundManager::explosionGameOver);
    Celebration::show(this, kMiddle, Celebration::Size::Big, LS("qy.lilypond.win.title"), m_game->coinBonus());
  } else if (state == Refused) {
    // A refused game can't go on here, so closing the notice takes the player to the casino.
    auto leave = [] { PlaceController::switchPlace(KplaceCorvella::Casino); };
    make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.lilypond.error.title"),
                           LS("qy.lilypond.error.text", int32_t(m_game->kserror())), Messagebox::Told{leave})
        ->showModal(Kmodal::Room);
  }
}

}  // namespace solitaire::lilypond
