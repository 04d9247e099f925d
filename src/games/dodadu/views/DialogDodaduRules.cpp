/*
 * Builds two dialogs, the rules and the offer of an insurance, in their constructors. The rules
 * dialog makes its panels once and keeps them in the order in which they were added. From then on
 * a click on Previous or Next just runs turnPage, which hides the panels, shows two neighbours and
 * sets both buttons. Points come from pointsOfCombination and coins from coinsAt, so no amounts
 * are written here. The outcome of either dialog goes to MavRoomDodadu as a command.
 */
#include "games/dodadu/views/DialogDodaduRules.h"

#include <algorithm>

#include "app/room_interface/views/ViewRoom.h"
#include "core/helpers/HelperNumber.h"
#include "display/buttons/ButtonIcon.h"
#include "display/currency/LabelCurrency.h"
#include "display/text_rendering/number_formatting/Numformat.h"
#include "games/dodadu/mavs/MavRoomDodadu.h"

namespace dodadu {
namespace dialogDodaduRules_cpp {

using Assets = DodaduAssetManager;

constexpr Point kBackground{114, 81}, kClose{2650, 146}, kPanels[] = {{200, 470}, {1500, 470}};
// The two buttons meet at the middle of the room: the left one ends where the right one begins.
constexpr Rect kPrevious{ViewRoom::widthRoom / 2 - 425, 1850, 425, 180},
    kNext = {ViewRoom::widthRoom / 2, 1850, 425, 180};
constexpr Rect kLogo{1080, 130, 720, 300};
constexpr double kWidthPanel = 1173, kGap = 20, kSideDie = 134, kXSecondColumn = 625;

constexpr Rect kInsurance{0, 0, 1158, 704};
constexpr double kWidthInsuranceText = 1000, kYInsuranceTitle = 50, kYInsuranceBottom = 630;

Ref<StyleDialog> styleOfInsurance(DodaduAssetManager* assets) {
  return StyleDialog::build()
      .txnameBackground(assets->tx("frames/small_dialog_bkgd"))
      .margins(0, 0, 0, 0, 0, 0)
      .styleButtonClose(assets->closeButton)
      .dxCloseButton(30)
      .dyCloseButton(-40)
      .styleTitle(StyleText::build().ktypeface(Assets::kBold).size(Assets::kTitle).color(Assets::kGold).finish())
      .finish();
}

}  // namespace dialogDodaduRules_cpp

DialogDodaduRules::DialogDodaduRules(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets)
    : ViewPanel(owner, DodaduAssetManager::kBold) {
  using namespace dialogDodaduRules_cpp;
  addCover(0.8);
  addAt(mkImage(assets->tx("frames/rules_dialog_bkgd")), kBackground);
  addImage(assets->tx("frames/logo"), kLogo);
  addAt(mkButton(assets->closeButton, nullptr, -1, -1, {mav, &MavRoomDodadu::command_hideRules}), kClose)
      ->setName(ViewRoom::nameClose);
  m_buttonPrevious = addButton(assets->quietButton, LS("qy.dodadu.rules.previous"), kPrevious,
                               {this, &DialogDodaduRules::turnPage, -1});
  m_buttonNext =
      addButton(assets->mainButton, LS("qy.dodadu.rules.next"), kNext, {this, &DialogDodaduRules::turnPage, 1});

  std::vector<Bonus> megaBonuses;
  // Jackpots whose mega bonus has a multiple of 0 have nothing to list and are left out. A local
  // vector is enough, because mkBonusList reads it while this constructor runs.
  for (const KwatusiJackpot& kjackpot : KwatusiJackpot::rows()) {
    if (kjackpot.mega.multiple) megaBonuses.push_back(kjackpot.mega);
  }
  // The order of these calls is the order of the pages. The panels and both buttons must exist
  // before turnPage(0), which takes the last page from the number of panels, places the first two
  // and sets the buttons.
  addPanelRules("qy.dodadu.rules.play");
  addPanelRules("qy.dodadu.rules.scoring", mkScoreTable());
  addPanelRules("qy.dodadu.rules.bonus", mkBonusList(coinBonuses(), mav->betCoins()));
  addPanelRules("qy.dodadu.rules.mega", mkBonusList(megaBonuses, mav->betCoins()));
  addPanelRules("qy.dodadu.rules.banker");
  turnPage(0);
}

void DialogDodaduRules::addPanelRules(std::string_view stkey, const Ref<DisplayObject>& content) {
  using namespace dialogDodaduRules_cpp;
  // More space between the lines makes the small print easier to read. The longest text just fits the panel.
  Ref<StyleText> styleBody = Assets::getSmallText()->clone().leading(14).finish();
  // The container is both a child of the dialog and an entry of m_panels. It gets no position
  // here, since turnPage places a panel whenever it shows it.
  addChild(m_panels.emplace_back(make<Container>()));
  Layr::listV(Krefpt::Top, 0,
              {mkLabel(LS(text(stkey, ".title")), styleOf({Assets::kTitle, Assets::kGold}), kWidthPanel), kGap,
               mkImage(Assets::tx("frames/separator_line"), kWidthPanel), kGap,
               mkLabel(LS(stkey), styleBody, kWidthPanel), kGap, content},
              m_panels.back());
}

Ref<DisplayObject> DialogDodaduRules::mkScoreRow(const std::vector<int32_t>& faces) {
  using namespace dialogDodaduRules_cpp;
  auto row = make<Container>();
  Rglayp items;
  for (int32_t face : faces) items.push_back(mkImage(Assets::txOfDie(face), kSideDie, kSideDie));
  Ref<LabelNumber> points = mkLabelNumber(pointsOfCombination(faces), styleOf({Assets::kSmall}));
  // The points follow the dice after a gap, so behind three dice they start at 3 * 134 + 20 = 422.
  items.insert(items.end(), {kGap, points});
  Layr::listH(Krefpt::Left, 0, items, row);
  // The number is lower than the dice, so it is centred on half a die's height, 67.
  Layr::centerY(kSideDie / 2, points);
  return row;
}

Ref<DisplayObject> DialogDodaduRules::mkScoreTable() {
  using namespace dialogDodaduRules_cpp;
  auto table = make<Container>();
  Rglayp rows{mkScoreRow({5}), mkScoreRow({1})};
  for (int32_t face : {2, 3, 4, 5, 6, 1}) rows.push_back(mkScoreRow({face, face, face}));
  // The eight rows, two single dice and six triples, make two columns of four. The second column
  // starts at 625, which leaves a triple in the first 625 - 422 = 203 for its points.
  Layr::gridV(0, 0, 4, kXSecondColumn, kSideDie, rows, Krefpt::Left, Krefpt::Top, table);
  Rglayp straight{mkLabel(LS("qy.dodadu.banner.dodadu"), styleOf({Assets::kMedium})), mkScoreRow({1, 2, 3, 4, 5, 6})};
  // Six dice are 804 wide and would run into the second column, so the straight gets its own place
  // below the grid: four rows of 134 end at 536, and 40 more gives 576.
  Layr::listV(Krefpt::Top, 4 * kSideDie + 40, straight, table);
  Layr::centerX(kWidthPanel / 2, straight);
  return table;
}

Ref<DisplayObject> DialogDodaduRules::mkBonusList(std::span<const Bonus> bonuses, int32_t betCoins) {
  using namespace dialogDodaduRules_cpp;
  constexpr double kWidthAmount = 270, kDyDescription = 70, kDyRow = 134;
  auto list = make<Container>();
  Ref<StyleText> styleName = styleOf({Assets::kMedium});
  // The amounts depend on the stake and can get long, so they are shortened to suit a column of
  // 270.
  Ref<StyleText> styleAmount = styleName->clone().numformat(Knumformat::AbbreviateToFourDigits).finish();
  double y = 0;
  for (const Bonus& bonus : bonuses) {
    Ref<LabelCoin> amount = mkLabelCoin(double(bonus.coinsAt(betCoins)), styleAmount);
    Ref<Label> name = mkLabel(LS(bonus.name), styleName);
    Ref<Label> description = mkLabel(LS(bonus.description), Assets::getSmallText(), kWidthPanel - kWidthAmount);
    Layr::alignY(Krefpt::Top, y, amount, list);
    Layr::alignY(Krefpt::Top, y, name, list);
    Layr::alignY(Krefpt::Top, y + kDyDescription, description, list);
    Layr::alignX(Krefpt::Left, kWidthAmount + kGap, {name, description});
    // The step is fixed and doesn't follow the text. A description starts 70 below its row and so
    // has 64 left, enough for one line of the small text but not for two.
    y += kDyRow;
  }
  return list;
}

// Moves by one panel, not by two: with five panels m_ipage runs from 0 to 3, and the pages show
// panels 0-1, 1-2, 2-3 and 3-4. The clamp makes turnPage(0) a plain refresh. It needs at least two
// panels, as its upper bound would otherwise be below its lower one.
void DialogDodaduRules::turnPage(int step) {
  int ipageLast = int(m_panels.size()) - 2;
  m_ipage = std::clamp(m_ipage + step, 0, ipageLast);
  for (Container* panel : m_panels) panel->setVisible(false);
  for (int side : {0, 1}) {
    Point at = dialogDodaduRules_cpp::kPanels[side];
    m_panels[m_ipage + side]->setVisible(true);
    // The position is set each time because panels change sides: panel 1 is at x 1500 on the first
    // page and at x 200 on the second.
    m_panels[m_ipage + side]->setPosition(at.x, at.y);
  }
  m_buttonPrevious->setEnabled(m_ipage > 0);
  m_buttonNext->setEnabled(m_ipage < ipageLast);
}

DialogBuyInsurance::DialogBuyInsurance(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets)
    : DialogView(owner, dialogDodaduRules_cpp::styleOfInsurance(assets), nullptr,
                 dialogDodaduRules_cpp::kInsurance.width, dialogDodaduRules_cpp::kInsurance.height, {}, false, false) {
  using namespace dialogDodaduRules_cpp;
  Ref<Label> title = mkLabel(LS("qy.dodadu.insurance.title"), style()->styleTitle());
  Ref<Label> words =
      mkLabel(LS("qy.dodadu.insurance", HelperInt::format(mav->pointsInsurable())),
              Assets::getSmallText()->clone().size(Assets::kMedium).centerX().finish(), kWidthInsuranceText);
  Ref<Button> insure = mkButtonIconNumber(assets->mainButton, "shared/icons/gem_medium", mav->costInsuranceGems(), -1,
                                          -1, {mav, &MavRoomDodadu::command_buyInsurance});
  Layr::centerX(kInsurance.center().x, {title, words, insure}, spriteContent());
  title->setY(kYInsuranceTitle);
  Layr::alignY(Krefpt::Bottom, kYInsuranceBottom, insure);
  // Centres the text between the lower edge of the title and the upper edge of the button, however
  // many lines it takes. Both must have their final y by now, so this step comes last.
  Layr::centerY((title->y() + title->height() + insure->y()) / 2, words);
  subscribeTrig(this, trig_close, {mav, &MavRoomDodadu::command_declineInsurance});
}

}  // namespace dodadu
