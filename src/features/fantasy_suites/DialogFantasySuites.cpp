#include "features/fantasy_suites/DialogFantasySuites.h"

#include <cmath>
#include "app/loyalty_rewards/DialogLoyaltyPopup.h"
#include "app/model_view/bindDialog.h"
#include "display/buttons/Button.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/styles/KstyleGame.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "features/fantasy_suites/MavFantasySuites.h"
#include "features/fantasy_suites/ViewHotelfloor.h"

namespace fantasy_suites {

namespace dialogFantasySuites_cpp {

constexpr double kHeightTop = 865, kHeightBackdrop = 4550;

Ref<StyleDialog> styleDialog() {
  return KstyleDialog::Standard->clone()
      .txnameBackground("")
      .txnameHighlight("")
      .colorBackground(0xFFFFFF)
      .dxFrameThickness(0)
      .dyFrameThickness(0)
      .margins(5, 5, 5, 5, 5, 5)
      .finish();
}

Ref<StyleScrollbar> styleScrollbar() {
  return KstyleGame::Scrollbar->clone()
      .styleGutterVert(
          StyleButtonTx::clone(KstyleGame::Scrollbar->styleGutter(true)).marginTop(100).marginBottom(8).finish())
      .finish();
}

// A row of the list: a floor, or the roof if there is no floor.
class LazyimgHotelfloor : public LazyimgDob {
 public:
  LazyimgHotelfloor(Autocleaner* owner, MavHotelfloor* mav)
      : LazyimgDob(mav, ViewHotelfloor::widthRow, mav ? ViewHotelfloor::heightRow : kHeightTop),
        m_owner(owner),
        m_mav(mav) {}

 private:
  Ref<DisplayObject> createDob() override {
    if (m_mav) return make<ViewHotelfloor>(m_owner, m_mav.get());
    auto row = make<SpriteRow>(m_owner);
    Ref<ImageX> top = row->mkImage("features/fantasy_suites/building/top");
    top->setX(ViewHotelfloor::xBuilding);
    row->addChild(top);
    return row;
  }

  Autocleaner* const m_owner;
  const Ref<MavHotelfloor> m_mav;
};

}  // namespace dialogFantasySuites_cpp

DialogFantasySuites::DialogFantasySuites(Autocleaner* owner, MavFantasySuites* mav)
    : DialogView(owner, dialogFantasySuites_cpp::styleDialog(), nullptr,
                 computeFullscreenContentWidth(dialogFantasySuites_cpp::styleDialog()),
                 computeFullscreenContentHeight(dialogFantasySuites_cpp::styleDialog(), false, false), {}, false,
                 false),
      m_mav(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  txman()->useAtlas("features/fantasy_suites/fantasysuites");
  spriteContent()->setClipRect(Rect{0, 0, widthContent(), heightContent()});
  addBackdrop();
  addBuilding();
  Ref<DisplayObject> frame =
      mkSlice("features/fantasy_suites/background/frame", Slice9(32, 32, 32, 32), width(), height());
  frame->setTouchable(false);
  addChildAt(frame, indexOf(buttonEscape.get()));

  bindDialog(this, mav, mav->prop_hotelfloorLoyalty, mav->hotelfloorLoyalty(),
             {this, &DialogFantasySuites::mkLoyaltyPopup});
  bindNotice(this, mav, mav->prop_stError, mav->stError(), LS("qy.oops"));
  subscribeTrig(mav, mav->trig_moved, {this, &DialogFantasySuites::close});
}

// Adds the pictures of the sky. They overlap a little, so that no seam shows.
void DialogFantasySuites::addBackdrop() {
  auto add = [this](const std::string& txname, double y, double height) {
    Ref<ImageX> image = mkImage(txname, widthContent(), height);
    image->setY(y);
    m_backdrop->addChild(image);
  };
  add("features/fantasy_suites/background/hotelmap_bg_3", 3035, 1515);
  add("features/fantasy_suites/background/hotelmap_bg_2", 1509, 1530);
  add("features/fantasy_suites/background/hotelmap_bg_1", 0, 1515);
  spriteContent()->addChild(m_backdrop);
}

void DialogFantasySuites::addBuilding() {
  using namespace dialogFantasySuites_cpp;
  constexpr int32_t kCrowKept = 80;
  Ref<StyleListbox> style =
      StyleListbox::build().marginLeft(28).alphaBackground(0).styleScrollbar(styleScrollbar()).finish();
  m_listbox = make<ListboxLazy>(this, style, widthContent(), heightContent(), kCrowKept);
  m_listbox->rglazyimg().push(make<LazyimgHotelfloor>(this, nullptr));
  for (MavHotelfloor* mav : m_mav->rgmavHotelfloor()) m_listbox->rglazyimg().push(make<LazyimgHotelfloor>(this, mav));
  spriteContent()->addChild(m_listbox);

  ScrollerDob& scroller = m_listbox->scroller();
  if (int32_t irow = m_mav->imavHotelfloorCurrent(); irow >= 0)
    scroller.uScroll((irow - 2) * ViewHotelfloor::heightRow + kHeightTop);
  subscribe(&scroller, scroller.prop_uScroll, {this, &DialogFantasySuites::onScroll}, true);
}

void DialogFantasySuites::onScroll() {
  m_backdrop->setY(
      -std::trunc(m_listbox->scroller().pctScroll() * (dialogFantasySuites_cpp::kHeightBackdrop - heightContent())));
}

Ref<Dialog> DialogFantasySuites::mkLoyaltyPopup(const Hotelfloor* hotelfloor) {
  auto dismiss = [](MavFantasySuites* mav) { mav->hotelfloorLoyalty(nullptr); };
  return make<DialogLoyaltyPopup>(this, hotelfloor->loyalty.get(), Clicked{m_mav.get(), dismiss});
}

}  // namespace fantasy_suites
