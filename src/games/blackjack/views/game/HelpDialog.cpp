/*
 * Shows the page that explains the classic game, with sample buttons, two sample hands and the
 * rules in text. The constructor builds it all once: the contents go onto a page whose origin is
 * its middle, and the page then goes into a dialog frame. Some texts are placed from the bounds of
 * the pictures, so the pictures are made first. Closing merely hides the view, so the same one can
 * be shown again.
 */
#include "games/blackjack/views/game/HelpDialog.h"

#include "app/room_interface/views/ViewRoom.h"
#include "display/buttons/Button.h"
#include "display/dialogs/Dialog.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/Captions.h"
#include "gamekit/cards/SpriteCard.h"
#include "games/blackjack/controllers/BlackjackAssets.h"
#include "games/blackjack/views/game/BlackjackTFHelper.h"
#include "platform/glaze/Stage.h"

namespace blackjack::classic {

namespace helpDialog_cpp {
constexpr double kWidth = 1750, kHeight = 1400, kMargin = 50;
constexpr double kWidthRules = 780, kWidthText = 560;
constexpr double kDxCard = 32, kScaleCard = 0.7;
// How far the second hand is moved to make room for the first.
constexpr double kDxSecondHand = 55;
}  // namespace helpDialog_cpp

using Layout = BlackjackLayout;

// The frame's look without a close button; the caller adds what else it needs and finishes the
// style.
BuilderStyleDialog buildStyleFrame() {
  return StyleDialog::build()
      .txnameBackground(BlackjackAssets::txShared("frames/split_bg"))
      .sliceBackground(Slice9(35, 35, 35, 35));
}

HelpDialog::HelpDialog(Autocleaner* owner) : SpriteView(owner) {
  using namespace helpDialog_cpp;
  Ref<Label> title = mkLabel(LS("qy.blackjack.howToPlay"), BlackjackTFHelper::HELP_TITLE, kWidth);
  // The page runs from -875 to 875 across and from -700 to 700 down, so this is its upper left
  // corner. The title gets the full width and is centred by its style.
  title->setPosition(-kWidth / 2, -kHeight / 2);
  m_page->addChild(title);

  // The returned bounds include any scaling by the layout, and the texts beside the buttons start
  // 50 to the right of them.
  Rect hit = addButton("hit", Layout::HELP_WINDOW_HIT), stand = addButton("stand", Layout::HELP_WINDOW_STAND),
       doubled = addButton("double", Layout::HELP_WINDOW_DOUBLE);
  addHand({"8h", "8d", "2c"}, Layout::HELP_WINDOW_HAND0, 0);
  // The samples total 18 and 21. Only this hand is moved right; its texts below are placed from
  // the layout's own point, without that shift.
  addHand({"Kh", "As"}, Layout::HELP_WINDOW_HAND1, kDxSecondHand);
  Point hand = Layout::HELP_WINDOW_HAND1.at();
  addText("qy.blackjack.help1", {kMargin - kWidth / 2, hit.y}, kWidthRules);
  addText("qy.blackjack.help2", {hit.right() + kMargin, hit.y}, kWidthText);
  addText("qy.blackjack.help3", {stand.right() + kMargin, stand.y}, kWidthText);
  addText("qy.blackjack.help4", {doubled.right() + kMargin, doubled.y}, kWidthText);
  // The widths here are the distance from the text's left end to the right margin at 825, so
  // moving a text also changes how it wraps.
  addText("qy.blackjack.help5", {doubled.x, doubled.y + 108}, kWidth / 2 - kMargin - doubled.x);
  addText("qy.blackjack.help6", {hand.x + 155, hand.y - 55}, kWidth / 2 - kMargin - hand.x - 155);
  addText("qy.blackjack.help7", {0, hand.y + 165}, kWidth / 2 - kMargin, 54);
  addText("qy.blackjack.help8", {0, hand.y + 235}, kWidth / 2 - kMargin);

  auto style = buildStyleFrame().styleButtonClose(KstyleGame::Close).dxCloseButton(25).dyCloseButton(-25).finish();
  auto dialog = make<Dialog>(this, style, nullptr, kWidth, kHeight, FString(), false, false);
  // Moves the page's middle to the middle of the dialog, whose content is measured from its upper
  // left corner.
  m_page->setPosition(kWidth / 2, kHeight / 2);
  dialog->spriteContent()->addChild(m_page);
  // The dialog has to outlive its closing, since it is built just once. The close trigger hides
  // this view instead.
  dialog->fAutoRemoveAndDisposeOnClose = false;
  dialog->buttonEscape->setName(ViewRoom::nameClose);
  subscribeTrig(dialog, dialog->trig_close, {this, &DisplayObject::setVisible, false});
  addChild(dialog);

  // Places and scales the finished whole, so the numbers above stay in the page's own units.
  Layout::HELP_WINDOW.build(this);
  setUseHandCursor(true);
  onTouch({this, &HelpDialog::onTouched});
  setVisible(false);
}

// Lays the action's picture over the plain button, both with the same layout, and returns the box
// that encloses the two.
Rect HelpDialog::addButton(std::string_view stAction, const DisplayLayout& layout) {
  Rect box;
  for (std::string_view stName : {std::string_view("action_up"), stAction}) {
    Ref<ImageX> image = mkImage(BlackjackAssets::txShared(text("buttons/", stName)));
    layout.build(image);
    m_page->addChild(image);
    box = box.united(image->getBounds());
  }
  return box;
}

// Adds an example of a hand. The last card lies on top, and the total is shown below the middle of all.
void HelpDialog::addHand(std::initializer_list<std::string_view> cards, const DisplayLayout& layout, double dx) {
  using namespace helpDialog_cpp;
  std::vector<int32_t> codes;
  double yTotal = 0;
  // Shifts the first card left by half the fan's spread, which centres the hand: three cards lie
  // at -32, 0 and 32 from the middle, two at -16 and 16.
  Point at = layout.at() + Point{dx - kDxCard * (double(cards.size()) - 1) / 2, 10};
  for (std::string_view stCard : cards) {
    auto card = make<SpriteCard>(this, txman(), Card::parse(stCard));
    // The number of codes gathered so far serves as the card's index, so the code must be added
    // after the card is placed.
    card->place(
        {at + Point{kDxCard * double(codes.size()), 0}, 0, kScaleCard * layout.scale * Layout::CARD_HAND_OPEN.scale});
    codes.push_back(card->card().code());
    m_page->addChild(card);
    yTotal = card->getBounds().bottom() + 30;
  }
  Ref<LabelNumber> total = mkLabelNumber(totalOf(codes).value, BlackjackTFHelper::MED_NUM_WHITE);
  // The total sits 30 below the last card's bounds, which already include the card's scale.
  DisplayLayout{layout.x + dx, yTotal}.build(total);
  m_page->addChild(total);
}

void HelpDialog::addText(std::string_view stkey, Point at, double width, double size) {
  Ref<Label> label =
      mkLabel(LS(stkey, gamekit::stOfKeys(stkey)), BlackjackTFHelper::HELP_DIALOG->clone().size(size).finish(), width);
  label->setPosition(at.x, at.y);
  m_page->addChild(label);
}

// A touch that ends anywhere on the view closes it, not just one on the close button. Earlier
// phases are ignored, so the press that begins a touch doesn't hide the page.
void HelpDialog::onTouched(glaze::TouchEvent& event) {
  if (!event.getTouch(this, glaze::TouchPhase::Ended)) return;
  if (stage()) stage()->touches().answeredBy(nullptr);
  setVisible(false);
}

}  // namespace blackjack::classic
