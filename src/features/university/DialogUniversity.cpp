/*
 * Shows the tutorial videos in one dialog with two faces, a chalkboard welcome and a grid of
 * videos, which share the same place and are switched by visibility. The welcome is built at once
 * but stays hidden behind a spinner until the mav is initialized. Only then is the grid built,
 * from the mav's finished list. A tile passes its press to its own item's mav and follows that
 * item's watched flag, so its check mark can appear without rebuilding the grid.
 */
#include "features/university/DialogUniversity.h"

#include <string>

#include "app/model_view/SpriteView.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/buttons/ButtonText.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Put.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "display/texture_assets/ImageX.h"
#include "features/university/MavUniversity.h"
#include "platform/glaze/Shapes.h"

namespace university {
namespace dialogUniversity_cpp {

constexpr double kWidth = 2300, kHeight = kWidth * 0.6401225;
// An item must be narrower than a column: 2300 / 3 is about 767, which leaves some 27 between
// tiles of 740.
constexpr double kWidthItem = 740, kHeightItem = 400, kYItems = 380;
constexpr int32_t kccolumn = 3;
// The texts begin here, since the mascot covers the board's left end.
constexpr double kXTexts = 1500, kWidthText = 920;

class ViewUniversityContentItem : public SpriteView {
 public:
  ViewUniversityContentItem(Autocleaner* owner, MavUniversityContentItem* mav, double width, double height)
      : SpriteView(owner) {
    // The rim is taken off on both sides, so a tile of 740 x 400 has a picture of 712 x 372. The
    // name's strip then starts at 372 - 90 = 282, and the play icon is centred in the part above
    // it.
    constexpr double kRim = 14, kHeightName = 90;
    auto face = make<Container>();
    face->addChild(mkImage(std::string(mav->videoContent->txIcon), width - 2 * kRim, height - 2 * kRim));
    Rect rcName{0, face->height() - kHeightName, face->width(), kHeightName};
    Put::at(face, mkQuad(rcName.width, rcName.height, 0, 0.65), {0, rcName.y});
    Put::left(face, mkLabel(mav->videoContent->nameUI(), KstyleText::SmallButton), {24, rcName.center().y});
    Put::center(face, mkImage("features/video_tutorials_zvu/buttons/videoplayer_play_lg"),
                {rcName.width / 2, rcName.y / 2});
    m_check =
        Put::right(face, mkImage("features/video_tutorials_zvu/icons/check"), {rcName.width - 16, rcName.center().y});
    addChild(mkButton(KstyleGame::Tile, face, width, height, {mav, &MavUniversityContentItem::command_gotoLink}));
    // Besides later changes, the check mark needs the present state, since it is made visible
    // whether or not the video has been watched.
    subscribe(mav, mav->prop_fWatched, {this, &ViewUniversityContentItem::onWatched, mav}, true);
  }

 private:
  void onWatched(MavUniversityContentItem* mav) { m_check->setVisible(mav->fWatched()); }

  Ref<DisplayObject> m_check;
};

void fillVideo(SpriteRow* row, MavUniversityContentItem* mav, double width, double height) {
  row->addChild(make<ViewUniversityContentItem>(row, mav, width, height));
}

}  // namespace dialogUniversity_cpp

DialogUniversity::DialogUniversity(Autocleaner* owner, MavUniversity* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, dialogUniversity_cpp::kWidth, dialogUniversity_cpp::kHeight,
                 LS("qy.university.title"), false) {
  buildWelcome();
  // The start button leads to showVideos(), which needs m_spriteVideos. That is null until
  // buildVideos() has run, so the welcome mustn't be reachable before then.
  m_spriteWelcome->setVisible(false);
  m_labelLoading =
      Put::at(spriteContent(), KstyleGame::mkSpinner(this, widthContent(), heightContent(), LS("qy.loading")), {});
  // The mav may have finished before this dialog subscribes, so its present state is passed along;
  // otherwise the spinner could stay forever.
  subscribe(mav, mav->prop_fInitialized, {this, &DialogUniversity::onInitialized, mav}, mav->fInitialized());
}

void DialogUniversity::buildWelcome() {
  using namespace dialogUniversity_cpp;
  m_spriteWelcome = Put::at(spriteContent(), make<Container>(), {});
  Container* welcome = m_spriteWelcome;
  double yBoardEnd = Put::at(welcome, mkImage("features/video_tutorials_zvu/icons/chalkboard"), {})->height();

  // The shared BodyLarge style is cloned, so centring it here doesn't affect its other users. The
  // heading clones it once more for its larger size.
  Ref<StyleText> chalk = KstyleText::BodyLarge->clone().centerX().finish();
  Put::center(welcome, mkLabel(LS("qy.university.youcan"), chalk->clone().size(70).finish(), 1400), {kXTexts, 240});
  Put::center(welcome, mkLabel(LS("qy.university.video"), chalk, kWidthText), {kXTexts, 590});
  Put::left(welcome, mkImage("features/video_tutorials_zvu/icons/chalkboard_video"), {kXTexts + kWidthText / 2, 590});
  Put::center(welcome, mkLabel(LS("qy.university.lightbulb"), chalk, kWidthText), {kXTexts, 920});
  Put::right(welcome, mkImage("features/video_tutorials_zvu/icons/chalkboard_lightbulb"),
             {kXTexts - kWidthText / 2, 920});

  // The button is centred between the board's lower edge and the bottom of the dialog, then moved
  // down by 15. It is kept in a member because onInitialized() makes it the Enter button later.
  m_buttonStart = Put::center(welcome,
                              mkButtonText(style()->styleButtonConfirm(), LS("qy.university.button.started"), 650, 200,
                                           {this, &DialogUniversity::showVideos, true}),
                              {kXTexts, (yBoardEnd + kHeight) / 2 + 15});
  // The mascot is added last, so it stands in front of the board, and it reaches past the dialog's
  // left edge. It takes no touches, so it can't block what lies under it.
  Put::at(welcome, mkImage("shared/mascots/pellora_006", 1088, 2048), {-260, 20})->setTouchable(false);
}

void DialogUniversity::buildVideos(MavUniversity* mav) {
  using namespace dialogUniversity_cpp;
  m_spriteVideos = Put::at(spriteContent(), make<Container>(), {});
  // The negative y puts the button above the content, halfway up the dialog's top margin.
  Put::right(m_spriteVideos,
             mkButtonText(style()->styleButtonCancel(), LS("qy.button.back"), 400, 150,
                          {this, &DialogUniversity::showVideos, false}),
             {kWidth - 80, -style()->marginTop() / 2});
  auto listbox = make<ListboxLazy>(this,
                                   KstyleGame::Listbox->clone()
                                       .crocoGrid(kccolumn)
                                       .duGridSpacing(kWidth / kccolumn)
                                       .duLeadingEdge(kYItems)
                                       .styleScrollbar(nullptr)
                                       .finish(),
                                   kWidth, kHeight, 20);
  // The items must be complete by now, as they are when fInitialized is set.
  listbox->syncSimple<MavUniversityContentItem>(mav->rgmavUniversityContentItems(), kWidthItem, kHeightItem,
                                                &fillVideo);
  m_spriteVideos->addChild(listbox);
  Put::center(m_spriteVideos, mkLabel(LS("qy.university.choose"), KstyleGame::Subheader), {kWidth / 2, kYItems - 150});
  // An error takes the place of the hint, while the videos are listed all the same. The text is
  // centred at 380 + 400 + 150 = 930, just below a single row; three videos in three columns fill
  // exactly one.
  Put::center(m_spriteVideos,
              mkLabel(mav->kserror() ? LS("qy.university.error") : LS("qy.university.hint"), KstyleText::BodyLarge),
              {kWidth / 2, kYItems + kHeightItem + 150}, kWidth);
}

void DialogUniversity::onInitialized(MavUniversity* mav) {
  // The order matters: showVideos() touches both faces, so the grid must exist first. Passing
  // false then reveals the welcome and hides the new grid.
  takeAway(m_labelLoading);
  buildVideos(mav);
  buttonEnter = m_buttonStart;
  showVideos(false);
}

void DialogUniversity::showVideos(bool fVideos) {
  m_spriteWelcome->setVisible(!fVideos);
  m_spriteVideos->setVisible(fVideos);
}

}  // namespace university
