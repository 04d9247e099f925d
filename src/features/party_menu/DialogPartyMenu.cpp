/*
 * Builds the dialog that lists the parties and keeps it in step with its model. The constructor
 * lays out what does not depend on loaded data, while the balance and the notes wait for
 * onInitialized, which runs at once and again whenever loading fails, is retried or succeeds.
 * Until then a loading note covers the list, and afterwards onRows replaces it by a note about an
 * empty list or by nothing. The filter, the retry and the wish to create a party go back to the
 * model, which closes the dialog through a trigger.
 */
#include "features/party_menu/DialogPartyMenu.h"

#include "app/model_view/bindControl.h"
#include "app/shell_communication/Linkshell.h"
#include "display/buttons/ButtonText.h"
#include "display/currency/LabelCurrency.h"
#include "display/dropdowns/Dropdown.h"
#include "display/lazy_list/ListboxLazy.h"
#include "display/message_boxes/Messagebox.h"
#include "display/styles/KstyleGame.h"
#include "display/styles/mkFailure.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/Txman.h"
#include "features/party_menu/MavPartyMenu.h"
#include "features/party_menu/ViewPartyMenuItem.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace party_menu {

namespace dialogPartyMenu_cpp {
// The headings and the list are placed within the content, but kYBottomBand counts from the top of
// the dialog, since the filter and the balance are added to the dialog itself.
constexpr double kYHeaders = -60, kYList = 10, kYBottomBand = 1930;
// These x count from the left edge of the content. Those in ViewPartyMenuItem count from the edge
// of the list, which lies marginLeft further left, so the two sets of numbers differ for the same
// column.
constexpr std::pair<const char*, double> kHeaders[] = {
    {"qy.partymenu.column.type", 90}, {"qy.partymenu.column.description", 400}, {"qy.partymenu.column.entrance", 2200}};
}  // namespace dialogPartyMenu_cpp

DialogPartyMenu::DialogPartyMenu(Autocleaner* owner, MavPartyMenu* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, computeFullscreenContentWidth(KstyleDialog::Standard),
                 computeFullscreenContentHeight(KstyleDialog::Standard, true, true), LS("qy.partymenu.title")),
      m_mav(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  txman()->useAtlas("features/parties/party_list/partymenu");
  addHelpButton({this, &DialogPartyMenu::onHelp});
  addBottomButton(mkButtonText(style()->styleButtonCancel(), LS("qy.partymenu.create"), 500, 160,
                               {this, &DialogPartyMenu::onCreate}),
                  false);
  addList();
  addFilter();
  // Both properties lead to the same handler. Only the second subscription calls it at once, or it
  // would run twice here.
  subscribe(mav, mav->prop_fLoadFailed, {this, &DialogPartyMenu::onInitialized});
  subscribe(mav, mav->prop_fInitialized, {this, &DialogPartyMenu::onInitialized}, true);
  subscribeTrig(mav, mav->trig_closePartyMenu, {this, &DialogPartyMenu::close});
}

// Adds the list, which extends to the frame on both sides.
void DialogPartyMenu::addList() {
  using namespace dialogPartyMenu_cpp;
  double xList = -style()->marginLeft(), widthList = widthContent() + style()->marginLeft() + style()->marginRight();
  auto add = [this](const Ref<DisplayObject>& dob, double x, double y) {
    dob->setPosition(x, y), spriteContent()->addChild(dob);
  };
  auto addDivider = [&](const std::string& txname, double y) {
    add(mkImageWithInsetTextureEdges(txname, 5, 0, 5, 0, widthList), xList, y);
  };

  addDivider("features/parties/party_list/frames/divider_top", kYHeaders - 20);
  for (auto [stkey, x] : kHeaders)
    add(mkLabel(LS(stkey), KstyleText::B3->clone().size(42).alpha(0.75).finish()), x, kYHeaders);

  auto listbox =
      make<ListboxLazy>(this, KstyleGame::Listbox->clone().duMainSpacing(0).finish(), widthList, heightContent(), -1);
  auto fillRow = [](DialogPartyMenu*, SpriteRow* row, MavPartyMenuItem* mav, double width, double) {
    row->addChild(make<ViewPartyMenuItem>(row, mav, width));
  };
  // The list is bound to the model's vector while that is still empty, so loading and filtering
  // later need no call from here. Each view is owned by its row.
  listbox->syncSimple<MavPartyMenuItem>(m_mav->rgmavPartyMenuItem(), widthList, ViewPartyMenuItem::heightRow,
                                        {this, fillRow});
  add(listbox, xList, kYList);
  addDivider("features/parties/party_list/frames/divider_bottom", kYList + heightContent());
}

void DialogPartyMenu::addFilter() {
  Ref<Dropdown> dropdown = mkDropdown(style()->styleDropdownUp(), 700);
  for (const Kpartyfilter& kpartyfilter : Kpartyfilter::rows()) dropdown->addValue(&kpartyfilter);
  // The last two arguments look alike but are two overloads: the getter and the setter of the
  // filter.
  bindChoice(*this, dropdown.get(), m_mav.get(), m_mav->prop_kpartyfilter, &MavPartyMenu::kpartyfilter,
             &MavPartyMenu::kpartyfilter);
  dropdown->setX(style()->marginLeft());
  Layr::centerY(dialogPartyMenu_cpp::kYBottomBand, dropdown, this);
}

// Called when fInitialized is set, as the model stores the value of the passes just before that.
void DialogPartyMenu::addPassBalance() {
  Rglayp line{mkImage("shared/icons/party_pass", 219, 150), 20,
              mkLabel(LS("qy.partymenu.pass_credit"), KstyleText::BodyMedium), 10,
              mkLabelGem(m_mav->gemPartyPassTotal(), KstyleText::SmallButton)};
  Layr::listH(Krefpt::Left, 930, line, this);
  Layr::centerY(dialogPartyMenu_cpp::kYBottomBand, line);
}

// Until the model is initialized, the note gets the failure flag and the command to load, so that
// it can offer another try. What follows must run only once, or there would be a second balance
// and a second subscription. That holds because fInitialized stays set and the retry disappears
// with the note.
void DialogPartyMenu::onInitialized() {
  if (!m_mav->fInitialized()) {
    return showNote(mkLoading(this, m_mav->fLoadFailed(), {m_mav.get(), &MavPartyMenu::command_load}, widthContent(),
                              heightContent()));
  }
  if (m_mav->gemPartyPassTotal() > 0) addPassBalance();
  subscribeVector(m_mav->rgmavPartyMenuItem(), {this, &DialogPartyMenu::onRows}, true);
}

// Runs at once when subscribed, which is what removes the loading note, and again when parties
// come or go, for instance after a change of filter.
void DialogPartyMenu::onRows() {
  if (m_mav->rgmavPartyMenuItem()->length() > 0) return showNote(nullptr);
  showNote(KstyleGame::mkLabelEmpty(this, LS("qy.partymenu.empty"), widthContent(), heightContent()));
}

// Holds one note at a time; null just removes the old one. The list was added earlier, so the note
// lies over it.
void DialogPartyMenu::showNote(const Ref<DisplayObject>& note) {
  if (m_note) m_note->removeFromParent(true);
  m_note = note;
  if (note) spriteContent()->addChild(note);
}

void DialogPartyMenu::onHelp() {
  showBox(make<Messagebox>(this, KstyleDialog::Standard, LS("qy.partymenu.help.title"),
                           LS("qy.partymenu.help.description"), false, nullptr, 2400));
}

// A guest cannot create a party. He is asked instead whether he wants to save his account, and a
// yes goes to the shell, not to the model.
void DialogPartyMenu::onCreate() {
  if (!Pcache::playerMe()->fGuest()) return m_mav->command_createParty();
  showBox(make<MessageboxYesNo>(this, KstyleDialog::Standard, LS("qy.partymenu.error.guest.title"),
                                LS("qy.partymenu.error.guest.description"),
                                Messagebox::Told{&Linkshell::instance(), &Linkshell::command_openSaveGuest}));
}

// The help and the question to guests share m_messagebox, so opening one disposes of the other.
void DialogPartyMenu::showBox(const Ref<Dialog>& messagebox) {
  if (m_messagebox) m_messagebox->dispose();
  m_messagebox = messagebox;
  messagebox->showModal(Kmodal::Shell);
}

}  // namespace party_menu
