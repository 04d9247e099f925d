/*
 * Lays out a row of tab buttons, and builds, shows and hides the content below them. A touch only
 * selects the tab's model; the change of `fSelected` then brings each view up to date. Covering
 * takes the same path, through a flag of the view's own.
 */
#include "app/model_view/ViewTabs.h"

#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/layout/Put.h"

namespace app {

ViewTab::ViewTab(Autocleaner* owner, MavTab* mavTab, const StyleTabs& style, double width, double height, double xTab,
                 const BuildContent& functionBuildContent)
    : ViewArea(owner, width, height),
      button(mkTab(mavTab, style)),
      m_mavTab(mavTab),
      m_heightTab(style.height),
      m_functionBuildContent(functionBuildContent) {
  // Each tab view spans the whole area and only its button is shifted, so all contents share one
  // place.
  Put::at(this, button, {xTab, 0});
  subscribe(mavTab, mavTab->prop_fSelected, {this, &ViewTab::update}, true);
}

Ref<Button> ViewTab::mkTab(MavTab* mavTab, const StyleTabs& style) {
  Clicked select{mavTab, &MavTab::command_select};
  if (mavTab->txname.empty())
    return mkButtonText(style.styleButton, mavTab->nameUI(), style.width, style.height, select);
  return mkButtonIconText(style.styleButton, mavTab->txname, mavTab->nameUI(), style.width, style.height, select);
}

void ViewTab::setCovered(bool fCovered) {
  m_fCovered = fCovered;
  update();
}

void ViewTab::update() {
  bool fSelected = m_mavTab->fSelected(), fShown = fSelected && !m_fCovered;
  button->setSelected(fSelected);
  // A selected tab stays touchable while it is covered, and is locked only while its content is in
  // view.
  button->setTouchable(!fShown);
  if (fShown && !m_content) {
    addChild(m_content = m_functionBuildContent(this, width(), height() - m_heightTab));
    // Added to the y that the content already has, so an offset of its own is kept.
    m_content->setY(m_content->y() + m_heightTab);
  }
  // Covering a selected tab only hides its content, whatever this flag says.
  if (!fSelected && fDestroyContentWhenNotSelected) takeAway(m_content);
  if (m_content) m_content->setVisible(fShown);
}

void ViewTabs::setCovered(bool fCovered) {
  for (ViewTab* viewTab : m_rgviewTab) viewTab->setCovered(fCovered);
}

ViewTab* ViewTabs::add(MavTab* mavTab, const ViewTab::BuildContent& functionBuildContent) {
  auto viewTab = make<ViewTab>(this, mavTab, m_style, width(), height(), m_xNext, functionBuildContent);
  // Uses the measured width, as the style's may be -1. Buttons of 300 and 200 with a gap of 20
  // stand at 0 and 320, and the next would stand at 540.
  m_xNext += viewTab->button->width() + m_style.gap;
  addChild(viewTab);
  return m_rgviewTab.emplace_back(viewTab);
}

}  // namespace app
