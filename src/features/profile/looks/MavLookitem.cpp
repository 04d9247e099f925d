/*
 * Holds the values a player can adjust on his looks: body measures that move in steps, and
 * features chosen from a picker, some with a colour. A change is shown on the avatar at once and
 * noted in HasChanged, so that the owner can later tell whether there is anything to save. A
 * picker reports only an index; MavLookitem turns it into an item or a colour.
 */
#include "features/profile/looks/MavLookitem.h"

#include <algorithm>

#include "avatar/views/Avatarmgr.h"
#include "core/helpers/HelperNumber.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/server_objects/item_interface/Kitem.h"

namespace profile {

namespace mavLookitem_cpp {

constexpr int kCstep = 5;

// The value's index, or one past the end if it isn't offered.
template <class T>
int32_t indexOf(const std::vector<T>& rgvalue, const T& value) {
  return int32_t(std::find(rgvalue.begin(), rgvalue.end(), value) - rgvalue.begin());
}

}  // namespace mavLookitem_cpp

// The increment keeps the sign of the direction. From 1.0 to 0.5 the bounds are 0.5 and 1.0 and
// the increment is -0.1, so incrementing lowers the value.
MavValueRange::MavValueRange(Autocleaner* owner, double valueFirst, double valueSecond, double valueStart)
    : HasChanged(owner),
      valueMin(std::min(valueFirst, valueSecond)),
      valueMax(std::max(valueFirst, valueSecond)),
      dvalueIncrement((valueSecond - valueFirst) / mavLookitem_cpp::kCstep) {
  // Set before subscribing, so that the starting value doesn't count as a change.
  value(valueStart);
  subscribe(this, prop_value, {this, &MavValueRange::noteChange});
}

void MavValueRange::value(double valueNew) {
  // Both commands go through this setter, so a step past the end stops at the bound.
  value_(HelperNumber::minmax(valueNew, valueMin, valueMax));
}

void MavValueRange::command_increment() {
  value(value() + dvalueIncrement);
}

void MavValueRange::command_decrement() {
  value(value() - dvalueIncrement);
}

MavAvatarmetric::MavAvatarmetric(Autocleaner* owner, Avatarmgr* avatarmgr, Kavatarmetric kavatarmetric,
                                 double valueFirst, double valueSecond)
    : MavValueRange(owner, valueFirst, valueSecond, avatarmgr->getMetric(kavatarmetric)) {
  auto show = [](MavAvatarmetric* mav, Avatarmgr* avatarmgr, Kavatarmetric kavatarmetric) {
    avatarmgr->setMetric(kavatarmetric, mav->value());
  };
  // Subscribed after the base class has set the start value, so creating the model doesn't write
  // to the avatar.
  subscribe(this, prop_value, {this, show, avatarmgr, kavatarmetric});
}

MavSwatches::MavSwatches(Autocleaner* owner, int32_t cchoice, int32_t ichoicePresent,
                         const Callback<void(int32_t)>& functionPicked, const Callback<void()>& functionClose)
    : Mav(owner),
      cchoice(cchoice),
      ichoicePresent(ichoicePresent),
      m_functionPicked(functionPicked),
      m_functionClose(functionClose) {}

void MavSwatches::pick(int32_t ichoice) {
  // Picking the present choice only closes the picker, so it isn't noted as a change.
  if (ichoice != ichoicePresent) m_functionPicked(ichoice);
  command_close();
}

void MavSwatches::command_close() {
  // The picked callback runs first and may already have led to this picker's disposal.
  if (!fDisposed()) m_functionClose();
}

MavLookitem::MavLookitem(MavProfilePage* page, const MvectorItem_RO* rgitemWorn, const VectorDefItemShop& rgdef,
                         const Kitemtype* kitemtype, std::optional<Kavatarcolor> kavatarcolor,
                         std::vector<int32_t> rgcolorChoices)
    : HasChanged(page),
      kitemtype(kitemtype),
      kavatarcolor(kavatarcolor),
      rgcolorChoices(std::move(rgcolorChoices)),
      m_page(page) {
  addChoices(rgdef);
  // The first worn item of the type wins.
  for (const Item* item : *rgitemWorn) {
    if (!defSelected() && item->def->kitemtype == kitemtype) defSelected_(item->def);
  }
  // The avatar must exist by now if the feature has a colour, as it isn't checked here.
  if (kavatarcolor) colorSelected_(page->getAvatarmgr()->getColor(*kavatarcolor));
}

// Only appends, so the indices of an open picker keep pointing at the same items.
void MavLookitem::addChoices(const VectorDefItemShop& rgdef) {
  for (const Ref<DefItemShop>& def : rgdef) {
    if (def->kitemtype == kitemtype && !std::ranges::count(m_rgdefChoices, def)) m_rgdefChoices.push_back(def);
  }
}

void MavLookitem::command_changeItem() {
  if (mavSwatchesDefItem() || m_rgdefChoices.empty()) return;
  mavSwatchesDefItem_(make<MavSwatches>(this, int32_t(m_rgdefChoices.size()),
                                        mavLookitem_cpp::indexOf(m_rgdefChoices, defSelected()),
                                        Callback<void(int32_t)>{this, &MavLookitem::onDefPicked},
                                        closing(prop_mavSwatchesDefItem, m_mavSwatchesDefItem)));
}

void MavLookitem::onDefPicked(int32_t ichoice) {
  noteChange();
  defSelected_(m_rgdefChoices[ichoice]);
  // Without an avatar the choice is still kept in the model.
  if (Avatarmgr* avatarmgr = m_page->getAvatarmgr()) avatarmgr->tryOnDefItem(defSelected());
}

void MavLookitem::command_changeColor() {
  if (mavSwatchesColor() || !fHasColor()) return;
  mavSwatchesColor_(make<MavSwatches>(
      this, int32_t(rgcolorChoices.size()), mavLookitem_cpp::indexOf(rgcolorChoices, colorSelected()),
      Callback<void(int32_t)>{this, &MavLookitem::onColorPicked}, closing(prop_mavSwatchesColor, m_mavSwatchesColor)));
}

void MavLookitem::onColorPicked(int32_t ichoice) {
  noteChange();
  colorSelected_(rgcolorChoices[ichoice]);
  // Reached only if there were colours to pick, so whoever passes colours must also pass the
  // kavatarcolor.
  if (Avatarmgr* avatarmgr = m_page->getAvatarmgr()) avatarmgr->setColor(*kavatarcolor, colorSelected());
}

}  // namespace profile
