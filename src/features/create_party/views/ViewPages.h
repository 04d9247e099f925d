#pragma once

#include "app/model_view/SpriteView.h"
#include "features/create_party/mavs/MavPages.h"

namespace display {
class Radiogroup;
}

// The views of the wizard's pages. Each is made when its page is shown, in the size of the dialog's content.
namespace create_party {

// A tall card for each type of party.
class ViewPartyCreate : public SpriteView {
 public:
  ViewPartyCreate(Autocleaner* owner, MavPartySelectKparty* mav, double width, double height);

 private:
  Ref<Button> mkCard(MavPartySelectKparty* mav, std::size_t icard, double width, double height);
};

class ViewPartyPersonalize : public SpriteView {
 public:
  ViewPartyPersonalize(Autocleaner* owner, MavPartyPersonalize* mav, double width, double height);
};

class ViewPartyScheduleTime : public SpriteView {
 public:
  ViewPartyScheduleTime(Autocleaner* owner, MavPartyScheduleTime* mav, double width, double height);
};

class ViewPartyFilter : public SpriteView {
 public:
  ViewPartyFilter(Autocleaner* owner, MavPartyFilter* mav, double width);

 private:
  struct Option {
    Value value;
    bool fMembersOnly;
    FString stLabel = {};
  };
  Ref<Radiogroup> addRow(std::initializer_list<Option> options);
  // Adds a field for a level. Returns the x at which the next one may begin.
  double addLevelBox(double x, const FString& stLabel, int32_t level, void (MavPartyFilter::*set)(int32_t));

  const Ref<MavPartyFilter> m_mav;
  double m_yRow;  // the middle of the latest row
};

class ViewPartyCharmCost : public SpriteView {
 public:
  ViewPartyCharmCost(Autocleaner* owner, MavPartyCharmCost* mav, double width);
};

}  // namespace create_party
