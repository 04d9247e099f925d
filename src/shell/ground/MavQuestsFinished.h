#pragma once

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"

namespace server {
struct ServerpushQuestEvent;
}

namespace shell {

struct Quest {
  FString name;
  int32_t achievementid = 0;
  FString stAchievementTitle;
  int32_t gameid = 0;
  double coinReward = 0;
};

// A finished quest, whose reward has been credited.
class MavQuest : public Mav {
 public:
  MavQuest(Autocleaner* owner, const Quest& quest, const Callback<void(MavQuest*)>& functionClose)
      : Mav(owner), quest(quest), m_functionClose(functionClose) {}

  const Quest quest;
  COMMAND(command_close)

 private:
  const Callback<void(MavQuest*)> m_functionClose;
};

// Credits the rewards of finished quests, which the achievements cache reports, and shows a notice of each, unless the
// player is a beginner.
class MavQuestsFinished : public Mav {
 public:
  explicit MavQuestsFinished(Autocleaner* owner);

  // The finished quests, the newest first.
  MvectorOf_RO<MavQuest>* rgmavQuestFinished() const { return m_rgmavQuestFinished; }
  // For developers: adds a notice that pays nothing.
  COMMAND(command_addTestQuest)

 private:
  void onQuestEvent(const ServerpushQuestEvent& serverpush);
  void add(const Quest& quest);
  void remove(MavQuest* mavQuest) { m_rgmavQuestFinished->remove(mavQuest); }

  const Ref<MvectorOf<MavQuest>> m_rgmavQuestFinished = make<MvectorOf<MavQuest>>(true);
};

}  // namespace shell
