#pragma once

#include "app/room_interface/Outcome.h"
#include "games/slotmachine/hidden_object/model/KmsgtagSHO.h"
#include "games/slotmachine/model/DataSpinResult.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace slotmachine::hidden {

// The base of the game's answers. In a refusal all fields are 0 or empty.
struct SretvalSHO : Sretval {
  Kserror kserror = msgbody.getKserror();
  bool fSuccess() const { return kserror == Kserror::Success; }

 protected:
  int32_t integerAt(Tag tag) const { return fSuccess() ? msgbody.getInteger(tag) : 0; }
  std::string textAt(Tag tag) const { return fSuccess() ? msgbody.getString(tag) : ""; }
};

struct SretvalMenuParameters : SretvalSHO {
  // The last book that the player may play. It is greater than the number of books once he has solved all.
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

// Describes the player's scene in the book that he has selected.
struct SretvalSceneParameters : SretvalSHO {
  std::string sandboxObjectsStr = textAt(KmsgtagSHO::SceneParameters_SandboxObjects);
  int32_t sceneId = integerOf(HelperString::split(sandboxObjectsStr, KmsgtagSHO::SEPARATOR_INSIDE_VALUE_1).front());
  int32_t bookScene = integerAt(KmsgtagSHO::SceneParameters_BookScene);
  // The last scene whose story the player has read. While it is below the current scene, that scene's story has to be
  // shown first.
  int32_t lastStoryPageInt = integerAt(KmsgtagSHO::SceneParameters_LastStoryPage);
};
struct SreqSceneParameters : SreqTown<KmsgtagSHO::SceneParameters, SretvalSceneParameters> {};

struct SreqContinueStory : SreqTown<KmsgtagSHO::ContinueStory, Sretval> {
  explicit SreqContinueStory(int32_t scene) { msg.addInteger(KmsgtagSHO::ContinueStory_Scene, scene); }
};

// Tells that the scene is solved, and the server has gone on to the next one.
struct SceneCompletion {
  bool bookCompleted = false;
  int32_t currentBook = 0;  // the last that is unlocked now
  // What the player has spent on the scene.
  double coinsSpent = 0;
  int32_t seconds = 0, sessions = 0;
};

// Everything that a paid spin has brought. The server has booked it already.
struct SretvalSpin : SretvalSHO {
  explicit SretvalSpin(const Sretval& sretval);
  double coinsWon() const;
  app::Outcome outcome() const { return fSuccess() ? app::Outcome::won({coinsWon()}) : app::Outcome::refused(); }

  // The paid spin, and then its free spins. All of them fit the machine. There is at least one, unless the bet was
  // refused.
  std::vector<DataSpinResult> spinResults;
  // The winnings of a bonus game that the paid spin has won. The game itself is pushed right after this answer.
  double coinsBonus = 0;
  // The number of objects that have been uncovered in this scene so far.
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
