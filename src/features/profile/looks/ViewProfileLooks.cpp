/*
 * Lays out the Looks page: the avatar at the left, buttons for the features and round controls for
 * the measures at the right, and floating pickers with a grid of choices. The page hands its
 * avatar to the model while it is being constructed, then waits until the model is initialized,
 * because the models behind the controls exist only from then on. Clicks go to those models as
 * commands. When a selected item, a colour or a picker property changes there, the control redraws
 * itself or the picker appears. No view here keeps a choice of its own.
 */
#include "features/profile/looks/ViewProfileLooks.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

#include "app/model_view/SpriteView.h"
#include "app/model_view/bindDialog.h"
#include "avatar/model/PersonAttributes.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/StyleButton.h"
#include "display/layout/Layr.h"
#include "display/layout/Put.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/modal/HelperOutsideClick.h"
#include "display/scrollbars/Scrollbar.h"
#include "display/scrolling/SpriteScrollable.h"
#include "display/slicing_tiling/Slice.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "features/profile/looks/MavLookitem.h"
#include "features/profile/looks/MavProfileLooks.h"
#include "features/profile/shared/KstyleProfile.h"
#include "features/profile/shared/Widgets.h"
#include "platform/glaze/Shapes.h"
#include "server/server_objects/item_interface/DefItem.h"
#include "server/server_objects/item_interface/Kitem.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

using namespace avatar;

namespace viewProfileLooks_cpp {

// The controls stay right of the avatar area. The labels that reach furthest left belong to the
// round controls at x 1420: they start at 1420 - 100 - 20 - 330 = 970, just past 960.
constexpr double kWidthAvatarArea = 960, kHeightFoot = 180, kXDivider = 1040;
constexpr double kSizeButton = 170, kSizeContent = kSizeButton - 40, kSizeRadial = 200;

// The middle of each control. For a feature it is that of its first button.
constexpr struct {
  // The model is looked up with `at`, which throws for a type that has none.
  const Kitemtype* kitemtype;
  std::string_view stkey;
  Point center;
} kFeatures[] = {
    {&Kitemtype::Head, "face", {1420, 100}},   {&Kitemtype::Hair, "hair", {2120, 100}},
    {&Kitemtype::Eyes, "eyes", {1420, 360}},   {&Kitemtype::Eyebrow, "eyebrows", {1420, 880}},
    {&Kitemtype::Mouth, "mouth", {2120, 880}}, {&Kitemtype::Nose, "nose", {2560, 880}},
};
// The rows cover the same measures as `kMeasures`. A row without a model would make `mavMeasure`
// throw while the page is built.
constexpr struct {
  Kavatarmetric kavatarmetric;
  std::string_view stkey;
  Point center;
} kRadials[] = {
    {Kavatarmetric::EyeScale, "eye_size", {1420, 590}},
    {Kavatarmetric::EyeSpacing, "eye_spacing", {1970, 590}},
    {Kavatarmetric::EyePosition, "eye_position", {2520, 590}},
    {Kavatarmetric::ArmsUpperScale, "upper_arms", {1420, 1160}},
    {Kavatarmetric::ArmsLowerScale, "lower_arms", {1420, 1440}},
    {Kavatarmetric::LegsUpperScale, "upper_legs", {1970, 1160}},
    {Kavatarmetric::LegsLowerScale, "lower_legs", {1970, 1440}},
    {Kavatarmetric::BodyHeightScale, "height", {2520, 1160}},
    {Kavatarmetric::BodyWidthScale, "width", {2520, 1440}},
};
// Each line lies in a gap between rows of controls. The one at 740 runs between round controls
// that end at 590 + 100 = 690 and buttons that begin at 880 - 85 = 795.
constexpr double kYDividers[] = {225, 740, 1005};

// A panel with a grid of choices. The present one has a ring around it.
class ViewSwatches : public SpriteView {
 public:
  using MakeChoice = Callback<Ref<DisplayObject>(SpriteRow* row, int32_t ichoice, double size)>;

  // Builds the grid once from the model's count and present choice. The ring isn't moved
  // afterwards; a new present choice shows when the picker is made again.
  ViewSwatches(Autocleaner* owner, MavSwatches* mav, double sizeCell, const MakeChoice& functionMakeChoice)
      : SpriteView(owner) {
    constexpr double kMargin = 60, kWidthGridMax = 1400, kHeightGridMax = 1200;
    // The width limit wins over the preferred shape. For 20 choices in cells of 300, 7 columns are
    // preferred, but only int(1400 / 300) = 4 fit.
    int32_t ccolumn = std::min(ccolumnFor(mav->cchoice), int32_t(kWidthGridMax / sizeCell));
    // Dividing as doubles makes a partly filled row count in full. Those 20 choices in 4 columns
    // need 5 rows, 1500 high, so the grid scrolls; 16 choices give exactly 1200 and don't.
    double heightGrid = std::ceil(double(mav->cchoice) / ccolumn) * sizeCell;
    bool fScrolls = heightGrid > kHeightGridMax;
    auto grid = make<SpriteScrollable>(this, true, ccolumn * sizeCell + (fScrolls ? KstyleGame::dxScrollbar : 0),
                                       std::min(heightGrid, kHeightGridMax),
                                       fScrolls ? KstyleGame::Scrollbar.ref() : nullptr, heightGrid);
    for (int32_t ichoice = 0; ichoice < mav->cchoice; ++ichoice) {
      auto cell = make<SpriteRow>(this);
      // A cell of 300 holds a button of 284, with 8 on each side for the ring, and a picture of
      // 244.
      Ref<Button> button = mkButton(KstyleGame::Tile, functionMakeChoice(cell, ichoice, sizeCell - 56).get(),
                                    sizeCell - 16, sizeCell - 16, {mav, &MavSwatches::pick, ichoice});
      button->setName("swatch");
      Put::at(cell, button, {8, 8});
      if (ichoice == mav->ichoicePresent) {
        // The ring covers the whole cell and is added after the button, so it must let clicks
        // through.
        Put::at(cell, mkSlice("profile/frames/ring", Slice9(40, 40, 40, 40), sizeCell, sizeCell), {0, 0})
            ->setTouchable(false);
      }
      // The remainder is the column and the integer quotient the row. With 4 columns of 300,
      // choice 5 goes to column 1 and row 1, at {300, 300}.
      Put::at(grid->spriteContent(), cell, {ichoice % ccolumn * sizeCell, ichoice / ccolumn * sizeCell});
    }
    double width = grid->widthVisible() + (fScrolls ? grid->duScrollbar() : 0) + 2 * kMargin;
    // The panel takes its size from the grid, but is added before it so that it lies behind.
    addChild(KstyleGame::mkPanel(this, width, grid->heightVisible() + 2 * kMargin));
    Put::at(this, grid, {kMargin, kMargin});
    Put::at(this, mkButton(KstyleGame::Close, nullptr, -1, -1, {mav, &MavSwatches::command_close}), {width - 80, -60});
    // Like the close button, a click outside only tells the model. The picker's life is tied to
    // the model's property by `bindView` in ViewLookitem.
    make<HelperOutsideClick>(this, this, std::vector<DisplayObject*>(),
                             Callback<void()>{mav, &MavSwatches::command_close});
  }

 private:
  // Picks the number of columns so that the grid is somewhat wider than high, and has few gaps in the last row.
  static int32_t ccolumnFor(int32_t cchoice) {
    // For 10 choices, sqrt(14) rounds up to 4 columns with 2 gaps; 5 columns leave none and are
    // taken. On a tie the smaller number stays. There must be at least one choice, since the
    // number of columns is a divisor.
    auto ccolumn = int32_t(std::ceil(std::sqrt(cchoice * 1.4)));
    // The outer remainder turns the `c` that results for a full last row into 0.
    auto gaps = [&](int32_t c) { return (c - cchoice % c) % c; };
    return gaps(ccolumn + 1) < gaps(ccolumn) ? ccolumn + 1 : ccolumn;
  }
};

// The buttons for a feature and for its colour. Their pickers float over the page.
class ViewLookitem : public SpriteView {
 public:
  ViewLookitem(Autocleaner* owner, MavLookitem* mav, Container* dobcSwatchesParent, Point centerSwatches)
      : SpriteView(owner), m_mav(mav), m_dobcSwatchesParent(dobcSwatchesParent), m_centerSwatches(centerSwatches) {
    addButton(0, "feature", {mav, &MavLookitem::command_changeItem});
    if (mav->fHasColor()) addButton(kSizeButton + 20, "color", {mav, &MavLookitem::command_changeColor});
    // Either change redraws the content of both buttons.
    subscribe(mav, mav->prop_defSelected, {this, &ViewLookitem::update});
    subscribe(mav, mav->prop_colorSelected, {this, &ViewLookitem::update}, true);
    // The cell size and the function for the content are bound in advance, so one `showSwatches`
    // serves both pickers: cells of 300 for items, 190 for colours.
    bindView(this, mav, mav->prop_mavSwatchesDefItem, mav->mavSwatchesDefItem(),
             {this, &ViewLookitem::showSwatches, 300., ViewSwatches::MakeChoice{this, &ViewLookitem::mkDef}});
    bindView(this, mav, mav->prop_mavSwatchesColor, mav->mavSwatchesColor(),
             {this, &ViewLookitem::showSwatches, 190., ViewSwatches::MakeChoice{this, &ViewLookitem::mkColor}});
  }

 private:
  // The button gets no content, because `update` lays the pictures over it. A new choice thus
  // leaves the button and its name as they are.
  void addButton(double x, std::string_view stKind, const Clicked& functionClick) {
    Ref<Button> button = mkButton(KstyleProfile::styleButton, nullptr, kSizeButton, kSizeButton, functionClick);
    Put::at(this, button, {x, 0})->setName(text(m_mav->kitemtype->dbvalue(), "_", stKind));
  }

  // Replaces the one row that lies over both buttons. The row is offset by (170 - 130) / 2 = 20,
  // so the colour at x 190 within it lands at 210, which is 20 into the second button.
  void update() {
    constexpr double kInset = (kSizeButton - kSizeContent) / 2;
    takeAway(m_content);
    m_content = Put::at(this, make<SpriteRow>(this), {kInset, kInset});
    // The buttons below the row must still get the clicks.
    m_content->setTouchable(false);
    if (m_mav->defSelected()) m_content->addChild(mkPicture(m_content, m_mav->defSelected(), kSizeContent));
    // A negative colour means that none is selected, and its button stays empty. 0 counts as a
    // colour.
    if (m_mav->fHasColor() && m_mav->colorSelected() >= 0) {
      Put::at(m_content, m_content->mkQuad(kSizeContent, kSizeContent, m_mav->colorSelected()), {kSizeButton + 20, 0});
    }
  }

  static Ref<DisplayObject> mkPicture(SpriteRow* row, const DefItemShop* def, double size) {
    return row->txman()->createImageFromCask(def->urlItemCask(), size, size, false);
  }
  // `ichoice` is the cell's index in the picker, so the model's list must hold at least `cchoice`
  // entries in the same order. This goes for `mkColor` too.
  Ref<DisplayObject> mkDef(SpriteRow* row, int32_t ichoice, double size) {
    return mkPicture(row, m_mav->rgdefChoices()[ichoice], size);
  }
  Ref<DisplayObject> mkColor(SpriteRow* row, int32_t ichoice, double size) {
    return row->mkQuad(size, size, m_mav->rgcolorChoices[ichoice]);
  }

  // The control owns the picker, but the page is its parent. The centre is therefore in the page's
  // coordinates, and the picker can cover other controls.
  Ref<DisplayObject> showSwatches(double sizeCell, const ViewSwatches::MakeChoice& functionMakeChoice,
                                  MavSwatches* mav) {
    auto view = make<ViewSwatches>(this, mav, sizeCell, functionMakeChoice);
    Layr::centerX(m_centerSwatches.x, view, m_dobcSwatchesParent);
    Layr::centerY(m_centerSwatches.y, view);
    return view;
  }

  const Ref<MavLookitem> m_mav;
  // A plain pointer to the page that made this control; it isn't owned.
  Container* const m_dobcSwatchesParent;
  const Point m_centerSwatches;
  Ref<SpriteRow> m_content;
};

// A round control. A click on the upper half steps up, one on the lower half down.
class ViewRadial : public SpriteView {
 public:
  // The halves are stacked without a gap over the background. Nothing is subscribed to, since the
  // control shows no value; the effect is seen on the avatar.
  ViewRadial(Autocleaner* owner, MavValueRange* mav) : SpriteView(owner) {
    addChild(mkImage("profile/buttons/radial/bg"));
    Layr::listV(Krefpt::Top, 0,
                {mkHalf("profile/buttons/radial/top_over", {mav, &MavValueRange::command_increment}),
                 mkHalf("profile/buttons/radial/bottom_over", {mav, &MavValueRange::command_decrement})},
                this);
  }

 private:
  Ref<Button> mkHalf(const std::string& txname, const Clicked& functionClick) {
    return mkButton(StyleButtonTx::build().txnameUp(txname).alphaUp(0.8).alphaOver(1).finish(), nullptr, -1, -1,
                    functionClick);
  }
};

}  // namespace viewProfileLooks_cpp

// The point for the base class is the middle of the space right of the avatar and above the foot:
// {1920, 810} for a page of 2880 by 1800. The names are qualified because the `using` in the body
// doesn't reach the initializers.
ViewProfileLooks::ViewProfileLooks(Autocleaner* owner, MavProfileLooks* mav, double width, double height)
    : ViewProfilePage(owner, mav, width, height, (viewProfileLooks_cpp::kWidthAvatarArea + width) / 2,
                      (height - viewProfileLooks_cpp::kHeightFoot) / 2),
      m_mav(mav) {
  using namespace viewProfileLooks_cpp;
  double yFoot = height - kHeightFoot;
  Layr::alignY(Krefpt::Bottom, yFoot,
               addShade(this, "profile/frames/scroll_gradient", -kMarginPage, width + 2 * kMarginPage).get());
  auto viewAvatar = make<ViewRotatableAvatar>(this, mav->player(), kWidthAvatarArea, yFoot, 1.75);
  // This can't move to `buildUI`, which waits for the initialization that itself needs the avatar.
  mav->avatarmgr = Put::at(this, viewAvatar, {0, 0})->avatarmgr();
  whenInitialized({this, &ViewProfileLooks::buildUI});
}

void ViewProfileLooks::buildUI() {
  using namespace viewProfileLooks_cpp;
  // Pickers are centred over the full height, foot included, unlike the point given to the base
  // class.
  Point centerSwatches{(kWidthAvatarArea + width()) / 2, height() / 2};
  for (const auto& row : kFeatures) {
    // The size is that of one button even if there is a second for the colour, so that the first
    // is centred on the point and the second extends to the right.
    addControl(make<ViewLookitem>(this, m_mav->mavLookitem(row.kitemtype), this, centerSwatches), row.stkey,
               kSizeButton, row.center);
  }
  for (const auto& row : kRadials) {
    addControl(make<ViewRadial>(this, m_mav->mavMeasure(row.kavatarmetric)), row.stkey, kSizeRadial, row.center);
  }
  for (double y : kYDividers) HelperProfileView::addDivider(this, kXDivider, y, width() - kXDivider);
  addLine(this, LS("qy.profile.looks.hint"), KstyleText::BodyMedium,
          {0, height() - kHeightFoot + 20, width(), kHeightFoot}, Krefpt::Center);
}

// Centres the control on the point and ends its label 20 before it. The face button at {1420, 100}
// is put at {1335, 15}, and its label spans x 985 to 1315.
void ViewProfileLooks::addControl(const Ref<DisplayObject>& control, std::string_view stkey, double size,
                                  Point center) {
  constexpr double kWidthLabel = 330, kGap = 20;
  Put::at(this, control, {center.x - size / 2, center.y - size / 2});
  Ref<StyleText> style = KstyleText::BodyMedium->clone().kalignX(Kalign::Right).centerY().finish();
  Put::at(this, mkLabel(LS(text("qy.profile.looks.", stkey)), style, kWidthLabel, size),
          {control->x() - kGap - kWidthLabel, control->y()})
      ->setTouchable(false);
}

}  // namespace profile
