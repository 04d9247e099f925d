#include "games/bet_zone/views/ViewRoomZurozur.h"

#include "app/model_view/bindDialog.h"
#include "app/shell_communication/Linkshell.h"
#include "display/message_boxes/Messagebox.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"
#include "games/bet_zone/views/DialogBetList.h"
#include "games/bet_zone/views/DialogTickets.h"

namespace bet_zone {

namespace viewRoomZurozur_cpp {

constexpr double kWidthButton = 400, kHeightButton = 250, kMargin = 30;

}  // namespace viewRoomZurozur_cpp

ViewRoomZurozur::ViewRoomZurozur(Autocleaner* owner, MavRoomZurozur* mav, const Loaded& functionOnLoaded)
    : ViewRoomClubBase(owner, mav, {Kclub::ZurOzur, "games/bet_zone", {122, 0, 121, 0}, false}, nullptr),
      m_mav(mav),
      m_functionOnLoaded(functionOnLoaded) {}

void ViewRoomZurozur::onReady() {
  if (std::exchange(m_fLoading, true)) return;
  ManifestTexture::loadBatch(this, {"games/shared/manifest"}, {this, &ViewRoomZurozur::onManifest});
}

void ViewRoomZurozur::onManifest() {
  txman()->useAtlas(tx("zurozur"));
  subscribe(m_mav, m_mav->prop_fInitialized, {this, &ViewRoomZurozur::onInitialized}, true);
}

void ViewRoomZurozur::onInitialized() {
  using namespace viewRoomZurozur_cpp;
  if (!m_mav->fInitialized()) return;
  // The first category is the one that most players come for, so its button stands out.
  Ref<StyleButton> style = KstyleDialog::Standard->styleButtonConfirm(),
                   quiet = KstyleDialog::Standard->styleButtonCancel();
  for (double y = kMargin; KquestionCategory category : m_mav->rgcategory()) {
    addButton(style, nameUI(category), {kMargin, y}, {m_mav.get(), &MavRoomZurozur::openBetList, category});
    y += kHeightButton + kMargin;
    style = quiet;
  }
  addButton(quiet, LS("qy.zurozur.button.my_tickets"), {widthRoom - kWidthButton - kMargin, kMargin},
            {m_mav.get(), &MavRoomZurozur::command_tickets});
  onNotice(Notice::AddedToStage, {this, &ViewRoomZurozur::onShown});
  txman()->waitForAssetsToLoad({this, [](ViewRoomZurozur* self) { self->m_functionOnLoaded.callback()(); }});
}

void ViewRoomZurozur::addButton(const Ref<StyleButton>& style, const FString& st, Point at,
                                const Clicked& functionClick) {
  using namespace viewRoomZurozur_cpp;
  Put::at(this, mkButtonText(style, st, kWidthButton, kHeightButton, functionClick), at);
}

void ViewRoomZurozur::onShown() {
  if (std::exchange(m_fShown, true)) return;
  bindDialog<DialogBetList>(this, m_mav, m_mav->prop_mavBetList, m_mav->mavBetList());
  bindDialog<DialogTickets>(this, m_mav, m_mav->prop_mavTickets, m_mav->mavTickets());
  if (!m_mav->fFailed()) return;
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.zurozur.closed.title"), LS("qy.zurozur.closed"),
                         Messagebox::Told{&Linkshell::instance(), &Linkshell::command_gotoCasinoLobby})
      ->showModal(Kmodal::Shell);
}

}  // namespace bet_zone
