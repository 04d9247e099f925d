#include "games/slotmachine/views/SlotStatBar.h"

#include "display/checkboxes/Checkbox.h"
#include "display/layout/Layr.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"

namespace slotmachine {

SlotStatBar::SlotStatBar(Autocleaner* owner) : SpriteView(owner) {
  Ref<DisplayObject> panel = KstyleGame::mkPanel(this, 2400, 180);
  addChild(panel);
  m_checkbox = mkCheckbox(KstyleCheckbox::Standard, FS("Try 10,000 spins"), false,
                          {this, [](SlotStatBar* bar) { bar->triggers().fire(bar->trig_spinChange); }});
  m_label = mkLabelString("", KstyleText::BodyMedium->clone().centerY().finish(), 1600, 160);
  Layr::listH(Krefpt::Left, 50, {m_checkbox, 60, m_label}, this);
  Layr::centerY(panel, {m_checkbox, m_label});
  setPosition(240, 110);
}

SlotStatBar::~SlotStatBar() = default;

int32_t SlotStatBar::debugPlays() const {
  return m_checkbox->fChecked() ? 10'000 : 0;
}

void SlotStatBar::update(std::string_view debugResult) {
  m_label->setSt(debugResult);
}

}  // namespace slotmachine
