#include <algorithm>

#include "app/model_view/bindDialog.h"
#include "avatar/static_images/ViewHeadshot.h"
#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"
#include "display/dialogs/Dialog.h"
#include "display/dialogs/StyleDialog.h"
#include "display/layout/Put.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/message_boxes/Messagebox.h"
#include "features/profile/about/mavs/MavCrushes.h"
#include "features/profile/about/views/Sections.h"
#include "features/profile/about/views/ViewSection.h"
#include "features/profile/shared/MavProfilePage.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/player_interface/Player.h"

namespace profile {

using namespace avatar;

ViewCrushes::ViewCrushes(Autocleaner* owner, MavCrushes* mav, const Callback<void()>& functionNotifyHeightChanged)
    : ViewSection(owner, functionNotifyHeightChanged), m_mav(mav) {
  subscribe(mav, mav->prop_fShowAll, {this, &ViewCrushes::redraw});
  subscribe(mav, mav->prop_fLoadFailed, {this, &ViewCrushes::redraw});
  subscribe(mav, mav->prop_mavCrushSent, {this, &ViewCrushes::redraw});
  subscribe(mav, mav->prop_rgmavCrushReceived, {this, &ViewCrushes::onLoaded}, true);
  bindDialog(this, mav, mav->prop_mavSendCrush, mav->mavSendCrush(), {this, &ViewCrushes::mkQuestion});
  bindNotice(this, mav, mav->prop_stRemoveCrushResult, mav->stRemoveCrushResult(), LS("qy.profile.hearts.title"),
             {mav, &MavCrushes::command_clearRemoveCrushResult});
}

void ViewCrushes::onLoaded() {
  if (m_mav->rgmavCrushReceived()) subscribeVector(m_mav->rgmavCrushReceived(), {this, &ViewCrushes::redraw});
  redraw();
}

double ViewCrushes::build(SpriteRow* body) {
  double y = addHeader(body, "profile/icons/heart", LS("qy.profile.hearts.sent"));
  if (m_mav->fLoadFailed()) return addFailure(body, {m_mav.get(), &MavCrushes::command_load}, y);
  if (!m_mav->rgmavCrushReceived()) return addNote(body, LS("qy.loading"), y);
  if (const Player* playerHolder = m_mav->mavCrushSent()->playerTo) {
    addPlayer(body, playerHolder, y + 10);
    return addReceived(body, y + kHeightRow + 40);
  }
  return addReceived(body, addNote(body, LS("qy.profile.hearts.free"), y) + 20);
}

double ViewCrushes::addReceived(SpriteRow* body, double y) {
  constexpr int32_t kCheartFew = 5;
  MavCrushes* mav = m_mav;
  int32_t cheart = mav->rgmavCrushReceived()->length();
  bool fOneMore = std::exchange(m_cheartShown, cheart) == cheart - 1;
  if (cheart > kCheartFew) {
    mav->fShowAll()
        ? addButton(body, LS("qy.profile.hearts.show_few"), y + kHeightHeader / 2,
                    {mav, &MavCrushes::command_showSubset})
        : addButton(body, LS("qy.profile.hearts.show_all"), y + kHeightHeader / 2, {mav, &MavCrushes::command_showAll});
  }
  y = addHeader(body, "profile/icons/hearts", LS("qy.profile.hearts.received", cheart), y);
  if (cheart == 0) return addNote(body, LS("qy.profile.hearts.none"), y);

  // The newest hearts are at the end of the list, and are shown first.
  for (int32_t i = 0; i < (mav->fShowAll() ? cheart : std::min(cheart, kCheartFew)); ++i) {
    MavCrush* mavCrush = mav->rgmavCrushReceived()->getAt(cheart - 1 - i);
    Ref<DisplayObject> row = addPlayer(body, mavCrush->playerFrom, y + 10);
    if (i == 0 && fOneMore) popIn(body, row);
    if (mav->page->fOwn()) {
      Ref<Button> bin =
          mkBin(body, this, LS("qy.profile.hearts.title"), LS("qy.profile.hearts.return", mavCrush->playerFrom->name()),
                {mavCrush, &MavCrush::command_remove});
      Put::at(body, bin, {widthSection - bin->width(), y + 25});
    }
    y += kHeightRow + 14;
  }
  return y;
}

Ref<DisplayObject> ViewCrushes::addPlayer(SpriteRow* body, const Player* player, double y) {
  auto row =
      make<ViewPlayerRow>(body, ViewPlayerRow::Who{player->url(), player->versionImage(), player->name()}, 800,
                          kHeightRow, Callback<void()>{m_mav->page, &MavProfilePage::gotoUser, player->userid()});
  return Put::at(body, row, {kXIndent, y});
}

Ref<Dialog> ViewCrushes::mkQuestion(MavSendCrush* mav) {
  return make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.profile.hearts.title"), mav->stQuestion(),
                               Messagebox::Told{mav, &MavSendCrush::command_confirm},
                               Messagebox::Told{mav, &MavSendCrush::command_cancel});
}

}  // namespace profile
