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

// A model that remembers whether its value has ever changed, even if it is the original one again.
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

// A number that can be changed between two bounds in five steps.
class MavValueRange : public HasChanged {
 public:
  // Incrementing moves towards `valueSecond`, which may be the lower one.
  MavValueRange(Autocleaner* owner, double valueFirst, double valueSecond, double valueStart);

  const double valueMin, valueMax, dvalueIncrement;
  PROPERTY(double, value)
  void value(double valueNew);

  COMMAND(command_increment)
  COMMAND(command_decrement)
};

// A measure of the body. The avatar changes with every step.
class MavAvatarmetric : public MavValueRange {
 public:
  MavAvatarmetric(Autocleaner* owner, Avatarmgr* avatarmgr, Kavatarmetric kavatarmetric, double valueFirst,
                  double valueSecond);
};

// An open picker with a number of choices, of which one may be the present one. It closes when one is picked.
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

// A feature of the face, and for some features its colour. A choice changes only the page's avatar.
class MavLookitem : public HasChanged {
 public:
  MavLookitem(MavProfilePage* page, const MvectorItem_RO* rgitemWorn, const VectorDefItemShop& rgdef,
              const Kitemtype* kitemtype, std::optional<Kavatarcolor> kavatarcolor = {},
              std::vector<int32_t> rgcolorChoices = {});

  const Kitemtype* const kitemtype;
  const std::optional<Kavatarcolor> kavatarcolor;
  const std::vector<int32_t> rgcolorChoices;
  const VectorDefItemShop& rgdefChoices() const { return m_rgdefChoices; }
  // Adds those of the item's type that aren't offered yet. An open picker goes on offering what it did.
  void addChoices(const VectorDefItemShop& rgdef);
  bool fHasColor() const { return !rgcolorChoices.empty(); }

  // Null if nothing of this type is worn.
  PROPERTY(Ref<DefItemShop>, defSelected)
  PROPERTY(Ref<MavSwatches>, mavSwatchesDefItem)
  PROPERTY(int32_t, colorSelected)
  PROPERTY(Ref<MavSwatches>, mavSwatchesColor)

  // Open the pickers for the item and its colour.
  COMMAND(command_changeItem)
  COMMAND(command_changeColor)

 private:
  void onDefPicked(int32_t ichoice);
  void onColorPicked(int32_t ichoice);

  MavProfilePage* const m_page;
  VectorDefItemShop m_rgdefChoices;
};

}  // namespace profile
