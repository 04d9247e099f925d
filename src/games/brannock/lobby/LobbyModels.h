#pragma once

#include <optional>

#include "games/brannock/model/Collection.h"
#include "games/brannock/shared/Context.h"

namespace app {
class Round;
}

namespace brannock {

struct SretvalCollection;

// Which cards a page shows. In each group one value may be chosen.
struct Refinement {
  enum Group { Side, Position, Rarity };
  static constexpr int32_t kAny = -1;
  std::array<int32_t, 3> chosen{kAny, kAny, kAny};

  void toggle(int32_t group, int32_t value) { chosen[group] = chosen[group] == value ? kAny : value; }
  bool fAdmits(const CardData& card) const;
};

// All that the player has, as the server told it last. One request at a time may change it.
class CollectionModel : public Model {
 public:
  using Done = Callback<void(const MessageBody& answer)>;
  using Model::Model;

  Collection collection;
  bool fLoaded = false, fScouting = false;
  Refinement refinement;

  void request();
  void take(const MessageBody& body);
  // Nothing happens while another is under way. A failure is told to the player.
  template <class Request>
  void change(Request&& sreq, const Done& done) {
    if (begin()) sreq.send(this, {this, &CollectionModel::onChanged, done}, {this, &CollectionModel::onNoAnswer});
  }
  void openPack();
  void sign(int32_t id);

  // The steps of `change`, for who sends in another way.
  bool begin() { return !std::exchange(m_fBusy, true); }
  void onChanged(const Done& done, const SretvalCollection& sretval);
  void onNoAnswer();

 private:
  void onLoaded(const SretvalCollection& sretval);
  void onNotLoaded();

  bool m_fBusy = false;
};

// The deck that is being built.
class DecksModel : public Model {
 public:
  using Model::Model;

  std::optional<Deck> draft;
  Refinement refinement;

  std::vector<const Deck*> decksOf(bool fOffense) const;
  bool fUnsaved() const;
  // -1 closes the builder.
  void edit(int32_t id);
  Deck::Objection objectionTo(int32_t idCard) const;
  void addCard(int32_t idCard);
  void removeCard(int32_t idCard);
  void fill();
};

class StoreModel : public Model {
 public:
  explicit StoreModel(Context& context);
  ~StoreModel() override;
  void buy(int32_t cpack, bool fGems);

 private:
  void onBought(const SretvalCollection& sretval);

  const Ref<Round> m_round;
};

struct Workout {
  FString st;
  int32_t done, goal;
};

class WorkoutModel : public Model {
 public:
  using Model::Model;
  std::vector<Workout> today() const;
};

// The clocks of a search.
class BrannockTimerManager : public Model {
 public:
  using Model::Model;
  Timer tick{this}, offer{this};
};

// What is chosen for the next match, and the search for an opponent.
class GameDayModel : public Model {
 public:
  enum class Search { Idle, Running, Found, Accepted };
  static constexpr int32_t kDtickOffer = 15'000, kSecondsLong = 60;
  using Model::Model;

  KbrannockLobbyTab subTab = KbrannockLobbyTab::GameDaySubPractice;
  Search search = Search::Idle;
  int32_t secondsSearched = 0, session = 0;

  // The chosen one, or else the first that is full; none if no deck of the side is.
  const Deck* deck(bool fOffense) const;
  void chooseNext(bool fOffense, int32_t step);
  // Both sides have a full deck. If not, the player is told.
  bool fReady() const;

  void setSearch(Search searchNew);
  void onPossibleMatch(const MessageBody& body);
  void goToMatch(Kgame kgame);

 private:
  void onSecond();
  void onOfferMissed();
};

// In a box of the shell's.
void showNotice(Context& context, const FString& stTitle, const FString& st);

}  // namespace brannock
