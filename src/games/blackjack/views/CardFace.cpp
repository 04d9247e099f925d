/*
 * Draws a card's front from single images. The whole drawing happens in the constructor of Face:
 * it adds the background, takes the card's size from it, places the rank in two corners, and then
 * either a figure or the pips in the middle. mkCardFace takes the finished container out and
 * flattens it; the Face itself is gone after that.
 */
#include <cmath>

#include "display/layout/Layr.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/cards/model/Card.h"
#include "games/blackjack/views/ViewCard.h"

namespace blackjack::second {

namespace cardFace_cpp {

// Indexed by the rank's number, so the order must be that of Krank, from two at 0 to the ace at
// 12.
constexpr std::string_view kRanks[] = {"2", "3", "4", "5", "6", "7", "8", "9", "10", "j", "q", "k", "a"};
constexpr std::string_view kFigures[] = {"jack", "queen", "king", "ace"};
constexpr std::string_view kSuits[] = {"spade", "heart", "diamond", "club"};

// The pips on cards from two to ten: the number in each outer column, and in the middle one.
struct Pips {
  int32_t side, middle;
};
// One entry per rank, from two on. Twice the side plus the middle gives the rank: eight is {3, 2},
// as 2 * 3 + 2 = 8.
constexpr Pips kPips[] = {{0, 2}, {0, 3}, {2, 0}, {2, 1}, {3, 0}, {3, 1}, {3, 2}, {4, 1}, {4, 2}};
constexpr double kScalePip = 0.7;

class Face {
 public:
  Face(SpriteXAbstract* sprite, Card card) : m_sprite(sprite), m_card(card) {
    Ref<ImageX> front = add("card_front");
    m_width = front->width();
    m_height = front->height();
    std::string stRank = text("c", kRanks[int32_t(card.rank())], stColor());
    put(stRank, Krefpt::Left, 24, Krefpt::Top, 24);
    put(stRank, Krefpt::Right, m_width - 30, Krefpt::Bottom, m_height - 30);
    card.rank() >= Krank::Jack ? addFigure() : addPips();
  }

  const Ref<Container> face = make<Container>();

 private:
  std::string_view stColor() const { return m_card.fRed() ? "_red" : "_black"; }
  std::string_view stSuit() const { return kSuits[int32_t(m_card.suit())]; }

  Ref<ImageX> add(std::string_view stName) {
    Ref<ImageX> image = m_sprite->mkImage(text("games/shared/card_sets/", stName));
    face->addChild(image);
    return image;
  }

  void put(std::string_view stName, Krefpt krefptX, double x, Krefpt krefptY, double y, double scale = 1) {
    Ref<ImageX> image = add(stName);
    image->setScale(scale);
    Layr::alignX(krefptX, x, image);
    Layr::alignY(krefptY, y, image);
  }

  void addFigure() {
    std::string_view stFigure = kFigures[int32_t(m_card.rank()) - int32_t(Krank::Jack)];
    put(text("c_", stFigure, stColor()), Krefpt::Center, m_width / 2, Krefpt::Center, m_height / 2);
    put(stSuit(), Krefpt::Right, m_width - 30, Krefpt::Top, 20);
    put(stSuit(), Krefpt::Left, 20, Krefpt::Bottom, m_height - 30);
  }

  void addPips() {
    double width = std::floor(m_width / 2), height = std::floor(m_height / 1.5);
    Rect area{(m_width - width) / 2, (m_height - height) / 2 - 10, width, height};
    double xMargin = std::floor(width / 5), yMargin = std::floor(height / 5);
    Pips pips = kPips[int32_t(m_card.rank())];
    addColumn(area, xMargin, yMargin, pips.side);
    addColumn(area, width - xMargin, yMargin, pips.side);
    // The first middle pip lies halfway between the first two rows at the sides. For a ten in an
    // area 300 high, the margin is 60 and the side spacing 60, so the middle pips are at 90 and
    // 210. A nine has its single middle pip in the centre instead.
    double yMiddle = m_card.rank() == Krank::Nine ? height / 2 : yMargin + spacing(area, yMargin, pips.side) / 2;
    addColumn(area, width / 2, yMiddle, pips.middle);
  }

  static double spacing(const Rect& area, double yFirst, int32_t cpip) {
    // A single pip needs no spacing, and dividing by cpip - 1 would mean dividing by zero.
    return cpip > 1 ? std::floor((area.height - 2 * yFirst) / (cpip - 1)) : 0;
  }

  void addColumn(const Rect& area, double x, double yFirst, int32_t cpip) {
    for (int32_t ipip = 0; ipip < cpip; ++ipip) {
      double y = yFirst + ipip * spacing(area, yFirst, cpip);
      put(stSuit(), Krefpt::Center, area.x + x, Krefpt::Center, area.y + y, kScalePip);
    }
  }

  SpriteXAbstract* const m_sprite;
  const Card m_card;
  double m_width = 0, m_height = 0;
};

}  // namespace cardFace_cpp

Ref<Container> mkCardFace(SpriteXAbstract* sprite, Card card) {
  Ref<Container> face = cardFace_cpp::Face(sprite, card).face;
  face->flatten();
  return face;
}

}  // namespace blackjack::second
