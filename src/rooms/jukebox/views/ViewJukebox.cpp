/*
 * Builds the radio's dialog from two radio groups and ties them to the mav. A choice of power goes
 * out as a command, and the screen follows through onPower when the mav's fJukeboxOn changes. A
 * choice of station is written to the mav by its index in rgkstation. Both ways end in
 * updateStations, so the rows and m_quadDim have to exist before these handlers run.
 */
#include "rooms/jukebox/views/ViewJukebox.h"

#include "display/radio_buttons/Radio.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "rooms/jukebox/mavs/MavJukebox.h"

namespace rooms {

namespace viewJukebox_cpp {

// Each is both the value of a radio and its column: On stands at x 1500, Off at 1700.
constexpr int32_t kOn = 0, kOff = 1;
// Row n, counted from 0, starts at y 150 + 225n, so the fourth starts at 825 and ends at 1050.
constexpr Rect kFirstRow{400, 150, 1600, 225};
constexpr double ALPHA_OFF = 0.5;

// The selected style has one texture for up and over, so a selected radio looks the same under the
// pointer.
Ref<StyleRadio> styleRadio(BuilderStyleButtonTx builder, const std::string& txnameUp, const std::string& txnameOver,
                           const std::string& txnameSelected) {
  Ref<StyleButton> styleSelected = builder.txnameUp(txnameSelected).txnameOver(txnameSelected).finish();
  return StyleRadio::build()
      .styleButton(builder.txnameUp(txnameUp).txnameOver(txnameOver).styleSelected(styleSelected).finish())
      .styleText(KstyleText::StandardButton)
      .finish();
}

}  // namespace viewJukebox_cpp

ViewJukebox::ViewJukebox(Autocleaner* owner, MavJukebox* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, 2090, 1080, LS("qy.radio.title"), false),
      m_mav(mav),
      m_groupPower(make<Radiogroup>(this)),
      m_groupStation(make<Radiogroup>(this)) {
  fAutoRemoveAndDisposeOnClose = false;
  Ref<ImageX> speaker = mkImage("features/jukebox/speaker");
  speaker->setY(viewJukebox_cpp::kFirstRow.y);
  spriteContent()->addChild(speaker);
  Ref<ImageX> divider = mkImage("shared/ui/dialogs/standard/divider", 800);
  // Centred on the rows: their middle is at x 1200, so a divider 800 wide starts at 800.
  divider->setPosition(viewJukebox_cpp::kFirstRow.center().x - 400, viewJukebox_cpp::kFirstRow.y / 2);
  spriteContent()->addChild(divider);
  addPower();
  addStations();

  // The subscriptions come last. onPower uses m_quadDim, which addStations creates, and the
  // station that addStations selects must not come back through onStationChosen as a new choice.
  subscribe(mav, mav->prop_fJukeboxOn, {this, &ViewJukebox::onPower}, true);
  subscribe(m_groupPower, m_groupPower->prop_valueSelected, {this, &ViewJukebox::onPowerChosen});
  subscribe(m_groupStation, m_groupStation->prop_valueSelected, {this, &ViewJukebox::onStationChosen});
}

void ViewJukebox::addPower() {
  using namespace viewJukebox_cpp;
  Ref<StyleRadio> style = styleRadio(StyleButtonTx::build(), "shared/ui/buttons/radial/up",
                                     "shared/ui/buttons/radial/over", "shared/ui/buttons/radial/selected");
  for (int32_t value : {kOn, kOff}) {
    Ref<Radio> radio = mkRadio(style, value, FS(""));
    radio->setPosition(1500 + 200 * value, -220);
    m_groupPower->add(radio);
    spriteContent()->addChild(radio);

    // The dialog is dark, so the text is white.
    Ref<Label> label = mkLabel(value == kOn ? LS("qy.radio.on") : LS("qy.radio.off"),
                               KstyleText::TabLabelUp->clone().color(0xFFFFFF).finish());
    label->setTouchable(false);
    label->setY(radio->y() + radio->height());
    Layr::centerX(radio, label, spriteContent());
  }
}

void ViewJukebox::addStations() {
  using namespace viewJukebox_cpp;
  // Disabled rows keep their full alpha, because updateStations fades the labels and shows
  // m_quadDim over the rows instead.
  Ref<StyleRadio> style =
      styleRadio(StyleButtonTx::build()
                     .slice(Slice9(1, 1, 1, 1))
                     .widthDefault(kFirstRow.width)
                     .heightDefault(kFirstRow.height)
                     .alphaDisabled(1),
                 "features/jukebox/selector_down", "features/jukebox/selector_over", "features/jukebox/selector_over");
  for (int32_t index = 0; const Kstation* kstation : MavJukebox::rgkstation) {
    Ref<Radio> radio = mkRadio(style, index, FS(""));
    radio->setPosition(kFirstRow.x, kFirstRow.y + kFirstRow.height * index++);
    m_groupStation->add(radio);
    spriteContent()->addChild(radio);

    Ref<Label> label = mkLabel(kstation->name(), KstyleText::StandardButton->clone().color(0).size(85).finish());
    // The label lies over the radio, so it must let touches through for the whole row to work as a
    // button.
    label->setTouchable(false);
    label->setX(kFirstRow.x + 25);
    Layr::centerY(radio, label, spriteContent());
    m_rgbutton.push_back({radio, label});
  }
  if (m_mav->ikstation() >= 0) m_groupStation->setValueSelected(m_mav->ikstation());

  double crow = double(m_rgbutton.size());
  // There is one divider more than there are rows: four rows have five, each centred on an edge,
  // from y 150 to 1050.
  for (int irow = 0; irow <= crow; ++irow) {
    Ref<ImageX> divider = mkImage("shared/ui/dialogs/standard/divider", kFirstRow.width);
    divider->setTouchable(false);
    divider->setPosition(kFirstRow.x, kFirstRow.y + kFirstRow.height * irow - divider->height() / 2);
    spriteContent()->addChild(divider);
  }
  m_quadDim = mkQuad(kFirstRow.width, crow * kFirstRow.height, 0, 0.2);
  m_quadDim->setPosition(kFirstRow.x, kFirstRow.y);
  // Added last, so that it covers the rows and their dividers.
  spriteContent()->addChild(m_quadDim);
}

void ViewJukebox::onPowerChosen() {
  m_groupPower->valueSelected() == Value(viewJukebox_cpp::kOn) ? m_mav->command_turnOnRadio()
                                                               : m_mav->command_turnOffRadio();
}

void ViewJukebox::onStationChosen() {
  m_mav->kstation(MavJukebox::rgkstation.at(m_groupStation->valueSelected().as<int32_t>()));
  updateStations();
}

void ViewJukebox::onPower() {
  // Once onPowerChosen is subscribed, a selection changed here runs it too, which only sends back
  // the state that the mav already has.
  m_groupPower->setValueSelected(m_mav->fJukeboxOn() ? viewJukebox_cpp::kOn : viewJukebox_cpp::kOff);
  updateStations();
}

void ViewJukebox::updateStations() {
  bool fOn = m_mav->fJukeboxOn();
  m_quadDim->setVisible(!fOn);
  for (auto& [radio, label] : m_rgbutton) {
    radio->setEnabled(fOn);
    label->setAlpha(fOn ? 1 : viewJukebox_cpp::ALPHA_OFF);
  }
}

}  // namespace rooms
