#pragma once

#include "app/room_interface/Outcome.h"
#include "games/slotmachine/hidden_object/model/KmsgtagSHO.h"
#include "games/slotmachine/model/DataSpinResult.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace slotmachine::hidden {

// The fields of a refusal are 0 and empty.
struct SretvalSHO : Sretval {
  Kserror kserror = msgbody.getKserror();
  bool fSuccess() const { return kserror == Kserror::Success; }

 protected:
  int32_t integerAt(Tag tag) const { return fSuccess() ? msgbody.getInteger(tag) : 0; }
  std::string textAt(Tag tag) const { return fSuccess() ? msgbody.getString(tag) : ""; }
};

struct SretvalMenuParameters : SretvalSHO {
  // Greater than the number of books once all are done.
  int32_t lastUnlockedBook = integerAt(KmsgtagSHO::MenuParameters_LastUnlockedBook);
  std::string betDetails = textAt(KmsgtagSHO::MenuParameters_BetDetails);
  int32_t totalBooks = integerAt(KmsgtagSHO::MenuParameters_TotalBooks);
};
struct SreqMenuParameters : SreqTown<KmsgtagSHO::MenuParameters, SretvalMenuParameters> {};

struct SretvalBookSelected : SretvalSHO {
  int32_t selectedBook = integerAt(KmsgtagSHO::BookSelected_Book);
};
struct SreqBookSelected : SreqTown<KmsgtagSHO::BookSelected, SretvalBookSelected> {
  SreqBookSelected(int32_t book, int32_t betLevel) {
    msg.addInteger(KmsgtagSHO::BookSelected_Book, book);
    msg.addInteger(KmsgtagSHO::BookSelected_BetLevel, betLevel);
  }
};

struct SretvalGetSlotMachineDetails : SretvalSHO {
  explicit SretvalGetSlotMachineDetails(const Sretval& sretval);
  std::string validBets = textAt(KmsgtagSHO::SlotMachineDetails_ValidBets);
  Paytable payoutPaylineData;
};
struct SreqGetSlotMachineDetails : SreqTown<KmsgtagSHO::SlotMachineDetails, SretvalGetSlotMachineDetails> {};

// Of the book that was selected.
struct SretvalSceneParameters : SretvalSHO {
  std::string sandboxObjectsStr = textAt(KmsgtagSHO::SceneParameters_SandboxObjects);
  int32_t sceneId = integerOf(HelperString::split(sandboxObjectsStr, KmsgtagSHO::SEPARATOR_INSIDE_VALUE_1).front());
  int32_t bookScene = integerAt(KmsgtagSHO::SceneParameters_BookScene);
  // While it is below the scene, that scene's story is still to be read.
  int32_t lastStoryPageInt = integerAt(KmsgtagSHO::SceneParameters_LastStoryPage);
};
struct SreqSceneParameters : SreqTown<KmsgtagSHO::SceneParameters, SretvalSceneParameters> {};

struct SreqContinueStory : SreqTown<KmsgtagSHO::ContinueStory, Sretval> {
  explicit SreqContinueStory(int32_t scene) { msg.addInteger(KmsgtagSHO::ContinueStory_Scene, scene); }
};

// The server has gone on to the next scene.
struct SceneCompletion {
  bool bookCompleted = false;
  int32_t currentBook = 0;  // the last that is unlocked now
  // What the scene has taken.
  double coinsSpent = 0;
  int32_t seconds = 0, sessions = 0;
};

// All that a bet has brought, and the server has booked.
struct SretvalSpin : SretvalSHO {
  explicit SretvalSpin(const Sretval& sretval);
  double coinsWon() const;
  app::Outcome outcome() const { return fSuccess() ? app::Outcome::won({coinsWon()}) : app::Outcome::refused(); }

  // The paid spin, then the free ones. Each can be shown; there is one unless the bet was refused.
  std::vector<DataSpinResult> spinResults;
  // Of the bonus game that the paid spin has won, whose push follows at once.
  double coinsBonus = 0;
  // In this scene so far.
  int32_t cobjectUncovered = integerAt(KmsgtagSHO::Spin_ObjectsUncovered);
  std::optional<SceneCompletion> completion;
};
struct SreqSpin : SreqTown<KmsgtagSHO::Spin, SretvalSpin> {
  SreqSpin(int32_t sceneId, int32_t betPerLine) {
    msg.addInteger(KmsgtagSHO::Spin_SceneId, sceneId);
    msg.addInteger(KmsgtagSHO::Spin_BetPerLine, betPerLine);
  }
};

struct ServerpushBonusGame : Serverpush<KmsgtagSHO::BonusGame> {
  std::string prizeResume = msgbody.getString(KmsgtagSHO::BonusGame_Prizes);
  std::string bonusType = msgbody.getString(KmsgtagSHO::BonusGame_Type);
};

}  // namespace slotmachine::hidden
