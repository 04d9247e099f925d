#include "features/profile/about/views/DialogEditProfile.h"

#include <string>

#include "app/model_view/bindControl.h"
#include "app/model_view/bindDialog.h"
#include "core/display_strings/FString.h"
#include "display/checkboxes/Checkbox.h"
#include "display/dialogs/StyleDialog.h"
#include "display/dropdowns/Dropdown.h"
#include "display/input_focus/Focusgroup.h"
#include "display/layout/Put.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"
#include "display/styles/KstyleGame.h"
#include "display/text_entry/Textinput.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/StyleText.h"
#include "features/profile/about/mavs/MavEditProfile.h"
#include "features/profile/shared/Widgets.h"
#include "server/server_objects/player_interface/model/NameRules.h"

namespace profile {

namespace dialogEditProfile_cpp {

constexpr double kWidth = 1700, kHeight = 1300, kXControl = 480, kWidthControl = kWidth - kXControl, kHeightRow = 100;
constexpr double kYName = 0, kYPrice = 115, kYDescription = 210, kHeightDescription = 440;
constexpr double kYTitle = 700, kYAccess = 850, kYCountry = 1000, kYCoins = 1170;
constexpr int32_t kCcharDescriptionMax = 500;

}  // namespace dialogEditProfile_cpp

DialogEditProfile::DialogEditProfile(Autocleaner* owner, MavEditProfile* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, dialogEditProfile_cpp::kWidth, dialogEditProfile_cpp::kHeight,
                 LS("qy.profile.edit.title")),
      m_mav(mav) {
  using namespace dialogEditProfile_cpp;
  fAutoRemoveAndDisposeOnClose = false;
  addCancelButton();
  addConfirmButton(LS("qy.button.save"), false, {this, &DialogEditProfile::onSave});

  addTexts();
  addRow(LS("qy.profile.edit.access"), mkChooser(this, KstyleGame::Dropdown, kWidthControl, mav->rgmavKaccessProfile()),
         kYAccess);
  addRow(LS("qy.profile.edit.country"), mkChooser(this, KstyleGame::DropdownUp, kWidthControl, mav->rgmavCountry()),
         kYCountry);
  auto onChecked = [](MavEditProfile* mav) {
    mav->fShowCoinTotalInProfile() ? mav->command_setShowCoinTotalFalse() : mav->command_setShowCoinTotalTrue();
  };
  Ref<Checkbox> checkbox = mkCheckbox(KstyleCheckbox::Standard, LS("qy.profile.edit.coins"),
                                      mav->fShowCoinTotalInProfile(), {mav, onChecked});
  Put::at(spriteContent(), checkbox, {kXControl, kYCoins});

  subscribe(mav, mav->prop_fTitlesLoaded, {this, &DialogEditProfile::onTitles}, true);
  subscribe(mav, mav->prop_fSaveInProgress, {this, &DialogEditProfile::onSaving}, true);
  subscribeTrig(mav, mav->trig_saveSuccessful, {this, &DialogEditProfile::close});
  bindNotice(this, mav, mav->prop_stSaveError, mav->stSaveError(), LS("qy.profile.edit.save_error.title"),
             {mav, &MavEditProfile::command_clearSaveError});
}

void DialogEditProfile::addRow(const FString& stLabel, const Ref<DisplayObject>& control, double y) {
  using namespace dialogEditProfile_cpp;
  spriteContent()->addChild(addLine(this, stLabel, KstyleText::B3, {0, y, kXControl - 30, kHeightRow}));
  Put::at(spriteContent(), control, {kXControl, y});
}

void DialogEditProfile::addTexts() {
  using namespace dialogEditProfile_cpp;
  MavEditProfile* mav = m_mav;
  Ref<Textinput> name = mkTextinput(KstyleGame::Textinput, kWidthControl, kHeightRow);
  name->setName("name");
  name->setStRestrict(NameRules::stRestrict);
  name->setCcharMax(NameRules::kCcharMax);
  bindText(*this, name.get(), mav, mav->prop_namePlayer, &MavEditProfile::namePlayer, &MavEditProfile::namePlayer);
  addRow(LS("qy.profile.edit.name"), name, kYName);
  FString stPrice = mav->gemNameChange() > 0 ? LS("qy.profile.edit.name.price", mav->gemNameChange())
                                             : LS("qy.profile.edit.name.free");
  Put::at(spriteContent(), mkLabel(stPrice, KstyleGame::Note), {kXControl, kYPrice});

  Ref<Textinput> description = mkTextinput(KstyleGame::TextinputMultiline, kWidthControl, kHeightDescription);
  description->setName("description");
  description->setStPrompt(LS("qy.profile.edit.description.prompt"));
  description->setCcharMax(kCcharDescriptionMax);
  bindText(*this, description.get(), mav, mav->prop_stDescription, &MavEditProfile::stDescription,
           &MavEditProfile::stDescription);
  addRow(LS("qy.profile.about.about_me"), description, kYDescription);
  make<Focusgroup>()->addRange({name.get(), description.get()});
}

void DialogEditProfile::onTitles() {
  using namespace dialogEditProfile_cpp;
  if (!m_mav->fTitlesLoaded()) return;
  Ref<DisplayObject> control;
  if (m_mav->rgmavTitleOptions().empty()) {
    control = mkLabel(LS("qy.profile.edit.no_titles"), KstyleGame::Note->clone().size(50).centerY().finish(),
                      kWidthControl, kHeightRow);
  } else {
    control = mkChooser(this, KstyleGame::Dropdown, kWidthControl, m_mav->rgmavTitleOptions());
  }
  addRow(LS("qy.profile.edit.player_title"), control, kYTitle);
}

void DialogEditProfile::onSave() {
  const FString& st = m_mav->stSaveConfirmation();
  if (!st) return m_mav->command_save();
  Messagebox::Told save{m_mav.get(), &MavEditProfile::command_save};
  if (int32_t gem = m_mav->gemConfirmation(); gem > 0) {
    make<MessageboxUseGems>(this, style(), LS("qy.button.save"), st, gem, save)->showModal(Kmodal::Shell);
  } else {
    make<MessageboxConfirm>(this, style(), LS("qy.button.save"), st, save)->showModal(Kmodal::Shell);
  }
}

void DialogEditProfile::onSaving() {
  setEnabled(!m_mav->fSaveInProgress());
}

}  // namespace profile
