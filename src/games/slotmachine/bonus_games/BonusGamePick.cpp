/*
 * Lays out a set of things, still or moving, and turns over those that are picked to show the next
 * prize. A `Skin` supplies what differs between the games: the text, the number of things and
 * pictures, and a function that gives a thing's place for a time. `advance` calls that function on
 * each frame. A press or the base class's `move` leads to `pick`, which takes the prize and starts
 * the turn, and `open` finishes it with the label and `award`. A thing's sprite carries its place
 * and the label, while its image alone turns and flips, so the label stays upright.
 */
#include "games/slotmachine/bonus_games/BonusGamePick.h"

#include <cmath>

#include "base/Text.h"
#include "core/helpers/PRandom.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "services/tweening/Tweener.h"

namespace slotmachine {
namespace bonusGamePick_cpp {

// The place of a thing that passes by. Things move in rows of `cperRow` through the room and enter it again at the
// other side. Every second row moves to the left.
double xPassing(int iitem, int cperRow, double distance) {
  // The way is longer than the 2880 of the room, so a thing jumps from one end to the other out of
  // sight, at x -310 and 3190. Item 7 in rows of 5 starts at 1400 - 1750 = -350, and as its row is
  // odd, it is mirrored to x 1790.
  constexpr double kWay = 3500;
  double x = std::fmod(iitem % cperRow * kWay / cperRow + distance, kWay) - kWay / 2;
  return 1440 + (iitem / cperRow % 2 ? -x : x);
}

Point flying(int iitem, double second) {
  // Each row is faster than the one above: 330, 400 and 470 a second.
  double x = xPassing(iitem, 5, second * (330 + iitem / 5 * 70));
  return {x, 760. + iitem / 5 * 440 - 130 * std::abs(std::sin(x / 330))};
}

Point onBelts(int iitem, double second) {
  return {xPassing(iitem, 6, second * 260), 830. + iitem / 6 * 640};
}

// The time is unused, but the signature has to match `Skin::place`.
Point inWall(int iitem, double) {
  return {540. + iitem % 4 * 600, 690. + iitem / 4 * 480};
}

Point onTable(int iitem, double) {
  return {440. + iitem % 5 * 500, 820. + iitem / 5 * 680};
}

}  // namespace bonusGamePick_cpp

// The number of things must suit the rows of the place function: 15 make three rows of 5, and 12
// make two belts of 6 or three rows of 4 in the wall.
const BonusGamePick::Skin BonusGamePick::BonusGameFruitShoot{"qy.slotmachine.bonusgame.shoot", 15, 5,
                                                             &bonusGamePick_cpp::flying, 1.5},
    BonusGamePick::BonusGameLockBox{"qy.slotmachine.bonusgame.open", 12, 1, &bonusGamePick_cpp::inWall},
    BonusGamePick::BonusGameRozoruzes{"qy.slotmachine.bonusgame.turn", 10, 1, &bonusGamePick_cpp::onTable},
    BonusGamePick::BonusGameSushiTime{"qy.slotmachine.bonusgame.take", 12, 5, &bonusGamePick_cpp::onBelts};

// The skin is kept by reference and must outlive the game, as these static ones do. Its number of
// things is also the limit of moves.
BonusGamePick::BonusGamePick(Autocleaner* owner, const Setup& setup, const Skin& skin)
    : BonusGame(owner, setup, LS(skin.stkeyInstruction), skin.citem), m_skin(skin) {
  onEnterFrame({this, &BonusGamePick::advance});
}

BonusGamePick::~BonusGamePick() = default;

void BonusGamePick::loadTextures() {
  for (int i = 1; i <= m_skin.cpicture; ++i) texture(text("item_", i));
  texture("picked");
}

void BonusGamePick::updateAndReset(Container* field) {
  m_rgitem.clear();
  for (int i = 0; i < m_skin.citem; ++i) {
    // Every group of five starts two pictures further on, so that equal pictures don't stand in
    // columns. With 5 pictures, thing 0 shows item_1 and thing 5 shows item_3.
    Item& item =
        m_rgitem.emplace_back(make<Container>(), mkCentered(text("item_", (i + i / 5 * 2) % m_skin.cpicture + 1)));
    item.sprite->addChild(item.image);
    item.sprite->setUseHandCursor(true);
    // The handler gets the index, not the item, because the vector may move its items as it grows.
    item.sprite->onTouch({this, &BonusGamePick::onTouched, i});
    field->addChild(item.sprite);
  }
  advance(0);
}

void BonusGamePick::advance(double dsecond) {
  // The time runs on from one game to the next; it is not set back.
  m_second += dsecond;
  for (int i = 0; i < std::ssize(m_rgitem); ++i) {
    Point at = m_skin.place(i, m_second);
    m_rgitem[i].sprite->setPosition(at.x, at.y);
    // Adding the index gives each thing a different angle. A picked one keeps its angle while it
    // flips.
    if (m_skin.radPerSecond && !m_rgitem[i].fPicked) m_rgitem[i].image->setRotation(m_second * m_skin.radPerSecond + i);
  }
}

// Picks a thing when it is pressed: one that moves would be gone by the release.
void BonusGamePick::onTouched(int iitem, glaze::TouchEvent& event) {
  Item& item = m_rgitem[iitem];
  if (item.fPicked) return;
  item.sprite->setScale(event.getTouch(item.sprite, glaze::TouchPhase::Hover) ? 1.06 : 1);
  if (event.getTouch(item.sprite, glaze::TouchPhase::Began)) pick(iitem);
}

void BonusGamePick::move() {
  std::vector<int> inSight;
  for (int i = 0; i < std::ssize(m_rgitem); ++i) {
    // Only things with x between 340 and 2540 are candidates, so that the player sees what is
    // picked for them. If there are none, nothing happens.
    if (!m_rgitem[i].fPicked && std::abs(m_rgitem[i].sprite->x() - 1440) < 1100) inSight.push_back(i);
  }
  if (!inSight.empty()) pick(inSight[randomIndex(inSight.size())]);
}

void BonusGamePick::pick(int iitem) {
  std::optional<double> prize = takePrize();
  if (!prize) return;
  Item& item = m_rgitem[iitem];
  // Set before the flip begins, so that a second press can't take another prize for the same
  // thing.
  item.fPicked = true;
  item.sprite->setUseHandCursor(false);
  // The picture narrows to nothing, is exchanged by `open` while it can't be seen, and widens
  // again. The prize travels with the callback, so several things can flip at the same time.
  mkTweener(item.image, 130)->tweenTo("scaleX", 0)->setComplete({this, &BonusGamePick::open, iitem, *prize})->start();
}

void BonusGamePick::open(int iitem, double prize) {
  Item& item = m_rgitem[iitem];
  item.image->setTexture(texture("picked"));
  mkTweener(item.image, 130)->tweenTo("scaleX", 1)->start();
  Ref<DisplayObject> label = mkPrize(prize);
  item.sprite->addChild(label);
  popIn(label);
  award(prize);
}

void BonusGamePick::showOutro() {
  for (Item& item : m_rgitem) {
    if (!item.fPicked) item.image->setColor(0x707070);
    item.sprite->setTouchable(false);
  }
}

}  // namespace slotmachine
