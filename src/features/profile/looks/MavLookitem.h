#pragma once

#include <optional>
#include <vector>

#include "app/model_view/Mav.h"
#include "avatar/model/PersonAttributes.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/item_interface/DefItem.h"
#include "server/server_objects/item_interface/Item.h"

namespace avatar {
class Avatarmgr;
}
namespace server {
class Kitemtype;
}

namespace profile {

using namespace avatar;

class MavProfilePage;

// A model that knows whether it has taken another value, be it the first one again.
class HasChanged : public Mav {
 public:
  using Mav::Mav;

  bool fChanged() const { return m_fChanged; }
  void resetChanged() { m_fChanged = false; }

 protected:
  void noteChange() { m_fChanged = true; }

 private:
  bool m_fChanged = false;
};

// A number that is stepped from one bound to the other in five steps.
class MavValueRange : public HasChanged {
 public:
  // Incrementing moves towards the second bound, which may be the lower.
  MavValueRange(Autocleaner* owner, double valueFirst, double valueSecond, double valueStart);

  const double valueMin, valueMax, dvalueIncrement;
  PROPERTY(double, value)
  void value(double valueNew);

  COMMAND(command_increment)
  COMMAND(command_decrement)
};

// A measure of the avatar, which follows every step.
class MavAvatarmetric : public MavValueRange {
 public:
  MavAvatarmetric(Autocleaner* owner, Avatarmgr* avatarmgr, Kavatarmetric kavatarmetric, double valueFirst,
                  double valueSecond);
};

// An open picker: so many choices, of which one may be the present one. Picking any of them closes it.
class MavSwatches : public Mav {
 public:
  MavSwatches(Autocleaner* owner, int32_t cchoice, int32_t ichoicePresent,
              const Callback<void(int32_t)>& functionPicked, const Callback<void()>& functionClose);

  const int32_t cchoice, ichoicePresent;
  void pick(int32_t ichoice);
  COMMAND(command_close)

 private:
  const Callback<void(int32_t)> m_functionPicked;
  const Callback<void()> m_functionClose;
};

// A feature of the face, and for some its colour. What is chosen changes the page's avatar and nothing else.
class MavLookitem : public HasChanged {
 public:
  MavLookitem(MavProfilePage* page, const MvectorItem_RO* rgitemWorn, const VectorDefItemShop& rgdef,
              const Kitemtype* kitemtype, std::optional<Kavatarcolor> kavatarcolor = {},
              std::vector<int32_t> rgcolorChoices = {});

  const Kitemtype* const kitemtype;
  const std::optional<Kavatarcolor> kavatarcolor;
  const std::vector<int32_t> rgcolorChoices;
  const VectorDefItemShop& rgdefChoices() const { return m_rgdefChoices; }
  bool fHasColor() const { return !rgcolorChoices.empty(); }

  // None when nothing of its type is worn.
  PROPERTY(Ref<DefItemShop>, defSelected)
  PROPERTY(Ref<MavSwatches>, mavSwatchesDefItem)
  PROPERTY(int32_t, colorSelected)
  PROPERTY(Ref<MavSwatches>, mavSwatchesColor)

  // Each opens its picker.
  COMMAND(command_changeItem)
  COMMAND(command_changeColor)

 private:
  void onDefPicked(int32_t ichoice);
  void onColorPicked(int32_t ichoice);

  MavProfilePage* const m_page;
  VectorDefItemShop m_rgdefChoices;
};

}  // namespace profile
