/*
 * Keeps an observable list of type-erased elements and tells its listeners what came and what
 * went. A changing method updates `m_vector`, works out which values are new or gone for good,
 * disposes the latter if the vector owns them, and passes the result to `dispatch`. That calls the
 * listeners at once or, during a pause, merges the change into one `Vecchange`, which the last
 * `resumeDispatch` sends. A vector can also follow an ordered set: it registers its own entry
 * there, and `followSource` repeats the changes through the ordinary methods, so that its own
 * listeners hear of them.
 */
#include "core/broadcasting/Mvector.h"

#include <algorithm>
#include <unordered_map>

#include "core/broadcasting/EachEntry.h"
#include "core/debugging/Debugging.h"

namespace core {

namespace mvector_cpp {

constexpr const char* kNotOrdered = "Initializer vector is not a proper ordered set!";
// The id of the entry by which another vector follows this one.
constexpr int32_t kFollower = 1;

// References to one object count as the same element whatever pointer they hold. Numbers have no
// object, so their encoded pointer value is the identity.
const void* identity(const Ref<void>& element) {
  return element.object() ? static_cast<const void*>(element.object()) : element.get();
}

PointerSet setOf(const std::vector<Ref<void>>& elements) {
  PointerSet set;
  for (const Ref<void>& element : elements) set.add(identity(element));
  return set;
}

// The elements that `others` doesn't hold; one that occurs several times counts each time.
std::vector<Ref<void>> missingIn(const std::vector<Ref<void>>& others, const std::vector<Ref<void>>& elements) {
  PointerSet present = setOf(others);
  std::vector<Ref<void>> missing;
  for (const Ref<void>& element : elements) {
    if (!present.contains(identity(element))) missing.push_back(element);
  }
  return missing;
}

// Duplicates collapse in the set, so [a, b, a] gives 2 against 3 elements and throws. The check
// runs only while `Future::fEnabled()` holds.
void requireOrderedSet(const std::vector<Ref<void>>& elements) {
  if (Future::fEnabled() && setOf(elements).length() != elements.size()) throw Error(kNotOrdered);
}

}  // namespace mvector_cpp

const char* toString(Kvecchange kvecchange) {
  // The order must match that of `Kvecchange`, whose value is the index here.
  constexpr const char* kNames[] = {"None",       "AddRemove", "Reverse",         "Sort",
                                    "ReplaceAll", "Rebuild",   "SubscriptionFire"};
  return kNames[int(kvecchange)];
}

// Collects the changes made during a pause.
struct Mvector::Vecchange {
  Elements rgvalueAdded, rgvalueRemoved;
  Kvecchange kvecchange = Kvecchange::None;

  // The first change is taken as it is. After that, equal kinds stay, two reversals cancel each
  // other, a sort overrides a reversal, and `ReplaceAll` overrides everything. Other mixtures
  // become `Rebuild`: an addition followed by a sort, for example.
  void update(const List& added, const List& removed, Kvecchange next) {
    if (kvecchange == Kvecchange::None) {
      kvecchange = next;
      rgvalueAdded.assign(added.begin(), added.end());
      rgvalueRemoved.assign(removed.begin(), removed.end());
      return;
    } else if (kvecchange == Kvecchange::Reverse && next == Kvecchange::Reverse) {
      kvecchange = Kvecchange::None;
    } else if (next == Kvecchange::ReplaceAll || (kvecchange == Kvecchange::Reverse && next == Kvecchange::Sort)) {
      kvecchange = next;
    } else if (kvecchange != next) {
      kvecchange = Kvecchange::Rebuild;
    }
    merge(added, rgvalueAdded, rgvalueRemoved);
    merge(removed, rgvalueRemoved, rgvalueAdded);
  }

 private:
  // A value that was added and removed again, or the other way round, has not changed.
  static void merge(const List& values, Elements& same, Elements& opposite) {
    // If x is added and then removed during one pause, the removal finds x among the added values
    // and erases it there, so both lists end up empty. The kind remains `AddRemove`, so the
    // listeners are still called.
    for (const Element& value : values) {
      auto found = std::find(opposite.begin(), opposite.end(), value);
      if (found != opposite.end()) {
        opposite.erase(found);
      } else if (std::find(same.begin(), same.end(), value) == same.end()) {
        same.push_back(value);
      }
    }
  }
};

struct Mvector::Following {
  Weak<Mvector> mvectorSync;
  // Shared, so that `createSyncValue` can hold on to the function while `m_following` is reset.
  std::shared_ptr<Create> functionCreateSyncValue;
};

Mvector::Mvector(bool fOrderedSet, CallDetailed callDetailed)
    : m_callDetailed(callDetailed), m_fOrderedSet(fOrderedSet) {}

Mvector::Mvector(bool fOrderedSet, CallDetailed callDetailed, Elements vector) : Mvector(fOrderedSet, callDetailed) {
  m_vector = std::move(vector);
  if (fOrderedSet) mvector_cpp::requireOrderedSet(m_vector);
}

Mvector::~Mvector() = default;

void Mvector::onDispose() {
  dropListeners();
  forgetSubscriptions();
  // The contents are taken out before any element is disposed, so code that runs during a disposal
  // finds this vector empty.
  Elements vector = std::move(m_vector);
  m_vector.clear();
  m_vecchangePaused.reset();
  // This comes first, since what follows may throw.
  stopSync();
  m_owner.leave();
  if (fDisposeElementsOnRemoval) {
    // An element that occurs several times is disposed once.
    for (const Element& element : distinct(vector)) Guard::run(this, "", [&] { disposeElement(element); });
  }
}

void Mvector::autocleaner(Autocleaner* autocleaner) {
  Assert::check(autocleaner, "Autocleaner must not be null");
  Assert::check(!m_owner.get() || !autocleaner || m_owner.get() == &autocleaner->autoclean(),
                "The autocleaner for an Mvector can only be assigned one time and cannot change.");
  // Passing the same owner again changes nothing, which lets `_sync` pass it on every call.
  if (!m_owner.get()) m_owner.enter(autocleaner, this);
}

// Called before anything is changed, so that a refused call leaves the contents and the listeners
// as they were.
void Mvector::refuseWhileCalling() const {
  if (m_fCallingListenersInProgress) {
    throw Error("Sorry we don't currently support this while calling our listeners.  Do it on the next frame.");
  }
}

void Mvector::subscribe(const Object* objectOwner, const Plain& functionListener, bool fFireListener) {
  Subentry entry{objectOwner, functionListener};
  // Only a new entry can be refused. Repeating a subscription adds no second entry, but still
  // calls the listener if `fFireListener` is set.
  if (indexOfEntry(entry, "Callback signatures must match") < 0) {
    refuseWhileCalling();
    m_rgsubentry.push(std::move(entry));
  }
  if (fFireListener) functionListener(this);
}

void Mvector::subscribeDetailed(const Object* objectOwner, const CallbackBase& functionListener, bool fFireListener) {
  Subentry entry{objectOwner, functionListener, 0, true};
  if (indexOfEntry(entry, "Callback signatures must match") < 0) {
    refuseWhileCalling();
    m_rgsubentry.push(std::move(entry));
    // From now on changes look up which values are new or gone; without this flag the lists would
    // stay empty.
    m_fHasDetailedSubscribers = true;
  }
  if (!fFireListener) return;
  Elements contents = m_vector;  // a copy, since the listener may change the vector
  // The contents are passed as added values, with nothing removed. Only this listener is called,
  // and a pause doesn't delay it.
  m_callDetailed(functionListener, this, contents, {}, Kvecchange::SubscriptionFire);
}

void Mvector::unsubscribe(const CallbackBase& functionListener) {
  if (m_rgsubentry.fEmpty()) return;
  refuseWhileCalling();
  removeListener(0, functionListener);
}

// Brings the flag in line with the entries that are left; followers count as detailed. A collected
// change is dropped when nobody is left to hear it, but the pause count stays, so each
// `pauseDispatch` still needs its `resumeDispatch`.
void Mvector::entriesRemoved() {
  if (m_rgsubentry.fEmpty()) m_vecchangePaused.reset();
  m_fHasDetailedSubscribers = false;
  for (int32_t i = 0; i < m_rgsubentry.length(); ++i) m_fHasDetailedSubscribers |= m_rgsubentry[i].fDetailedCallback;
}

void Mvector::resumeDispatch() {
  if (m_cPausedReferenceCount <= 0) throw Error("pauseDispatch/resumeDispatch mismatch");
  if (--m_cPausedReferenceCount > 0 || !m_vecchangePaused) return;
  // Taken out before the listeners are called, so that a pause begun by one of them collects into
  // a fresh object.
  std::unique_ptr<Vecchange> vecchange = std::move(m_vecchangePaused);
  // Two reversals during the pause leave this kind, and nobody is told.
  if (vecchange->kvecchange == Kvecchange::None) return;
  dispatch(vecchange->rgvalueAdded, vecchange->rgvalueRemoved, vecchange->kvecchange);
}

void Mvector::dispatch(const List& added, const List& removed, Kvecchange kvecchange) {
  // This holds during a pause too: changes made before the first subscription are not collected.
  if (m_rgsubentry.fEmpty()) return;
  if (m_cPausedReferenceCount > 0) {
    if (!m_vecchangePaused) m_vecchangePaused = std::make_unique<Vecchange>();
    m_vecchangePaused->update(added, removed, kvecchange);
    return;
  }
  // Keeps the vector alive until the last listener has returned, even if one releases it. The
  // former flag is restored rather than cleared: when a listener calls `setAt`, the inner round
  // ends with the flag still true for the outer one. The destructor does this after an exception
  // as well.
  struct Calling {
    explicit Calling(Mvector* mvector)
        : alive(mvector), fBefore(std::exchange(mvector->m_fCallingListenersInProgress, true)) {}
    ~Calling() { alive->m_fCallingListenersInProgress = fBefore; }
    Ref<Mvector> alive;
    bool fBefore;
  } calling(this);
  eachEntry(
      m_rgsubentry, "SubentryMvector",
      "Error firing changes: ", [&](const Subentry& entry) { call(entry, added, removed, kvecchange); }, Output::kWarn);
}

void Mvector::call(const Subentry& entry, const List& added, const List& removed, Kvecchange kvecchange) {
  using Follow = Callback<void(const List&, const List&, Kvecchange)>;
  // This test must come first, since followers also have `fDetailedCallback` set. The casts rely
  // on each entry having been registered with the signature that its id and flag stand for.
  if (entry.id == mvector_cpp::kFollower) {
    static_cast<const Follow&>(entry.functionListener)(added, removed, kvecchange);
  } else if (entry.fDetailedCallback) {
    m_callDetailed(entry.functionListener, this, added, removed, kvecchange);
  } else {
    static_cast<const Plain&>(entry.functionListener)(this);
  }
}

const Mvector::Element& Mvector::at(int32_t index) const {
  if (index < 0 || index >= length()) throw Error("The index ", index, " is out of range ", length());
  return m_vector[std::size_t(index)];
}

int32_t Mvector::_indexOf(const Element& value, int32_t indexStart) const {
  for (int32_t i = std::max(indexStart, 0); i < length(); ++i) {
    if (m_vector[std::size_t(i)] == value) return i;
  }
  return -1;
}

int32_t Mvector::_lastIndexOf(const Element& value, int32_t indexFrom) const {
  // The default start is cut down to the last index. An empty vector starts at -1, which is also
  // where a search without a match ends.
  int32_t i = std::min(indexFrom, length() - 1);
  while (i >= 0 && !(m_vector[std::size_t(i)] == value)) --i;
  return i;
}

int32_t Mvector::indexOfGeneric(const Value& value, int32_t indexStart) const {
  for (int32_t i = std::max(indexStart, 0); i < length(); ++i) {
    if (toValue(m_vector[std::size_t(i)]) == value) return i;
  }
  return -1;
}

int32_t Mvector::indexOfKey(const Value& key, int32_t indexStart) const {
  for (int32_t i = std::max(indexStart, 0); i < length(); ++i) {
    // Numbers and null elements have no object, so the cast gives null and they match no key.
    const Keyable* keyable = dynamic_cast<const Keyable*>(m_vector[std::size_t(i)].object());
    if (keyable && keyable->key() == key) return i;
  }
  return -1;
}

bool Mvector::fReports(const Element& value) const {
  // Values are listed only if somebody reads the lists. The null that `_pop` gets from an empty
  // vector is left out, while the number 0 is stored as 1 and is listed.
  return m_fHasDetailedSubscribers && value.get();
}

void Mvector::disposeElement(const Element& value) {
  if (value.object()) value.object()->dispose();
}

// Keeps the first occurrence of each element in its place: [a, b, a] becomes [a, b].
Mvector::Elements Mvector::distinct(const Elements& elements) {
  PointerSet seen;
  Elements result;
  for (const Element& element : elements) {
    if (seen.add(mvector_cpp::identity(element))) result.push_back(element);
  }
  return result;
}

// To be called before a value is added; returns whether it is new to the listeners. An ordered set first removes the
// value if it has it, so that adding moves it.
bool Mvector::fHasNewValue(const Element& value) {
  // Nobody would use the answer, so a plain vector is spared the search.
  if (!m_fOrderedSet && !m_fHasDetailedSubscribers) return false;
  int32_t index = _indexOf(value);
  if (index >= 0 && m_fOrderedSet) m_vector.erase(m_vector.begin() + index);
  return index < 0;
}

// To be called after a value was removed; returns whether it counts as gone: no copy of it is left, or copies don't
// matter to anybody.
bool Mvector::fFullyRemoved(const Element& value) const {
  // With detailed listeners or owned elements, taking one a from [a, a] doesn't count: a is
  // neither listed nor disposed until the second one goes as well.
  return m_fOrderedSet || !(m_fHasDetailedSubscribers || fDisposeElementsOnRemoval) || !_fContains(value);
}

void Mvector::reportAdded(const Element& value, bool fNew) {
  // The listeners are called even if the value isn't new, as when an ordered set moves it; the
  // list is empty then.
  dispatch(fNew && fReports(value) ? List(value) : List(), {}, Kvecchange::AddRemove);
}

void Mvector::reportRemoved(const Element& value) {
  bool fGone = fFullyRemoved(value);
  // Disposal comes before the listeners are called, so they receive a value that has already been
  // disposed.
  if (fGone && fDisposeElementsOnRemoval) disposeElement(value);
  dispatch({}, fGone && fReports(value) ? List(value) : List(), Kvecchange::AddRemove);
}

int32_t Mvector::_push(const Element& value) {
  refuseWhileCalling();
  // The value is already in the place to which it would move, so nothing changes and nobody is
  // told.
  if (m_fOrderedSet && !m_vector.empty() && m_vector.back() == value) return length();
  bool fNew = fHasNewValue(value);
  m_vector.push_back(value);
  reportAdded(value, fNew);
  return length();
}

int32_t Mvector::_unshift(const Element& value) {
  refuseWhileCalling();
  if (m_fOrderedSet && !m_vector.empty() && m_vector.front() == value) return length();
  bool fNew = fHasNewValue(value);
  m_vector.insert(m_vector.begin(), value);
  reportAdded(value, fNew);
  return length();
}

void Mvector::_insert(const Element& value, int32_t index) {
  refuseWhileCalling();
  int32_t indexHeld = m_fOrderedSet || m_fHasDetailedSubscribers ? _indexOf(value) : -1;
  if (m_fOrderedSet && indexHeld >= 0) {
    if (indexHeld == index) return;
    m_vector.erase(m_vector.begin() + indexHeld);
    // `index` refers to the positions before the removal. Inserting a at 3 into the set [a, b, c,
    // d] first leaves [b, c, d]; the index becomes 2 and the result is [b, c, a, d], with a still
    // in front of the d that was at 3.
    if (indexHeld < index) --index;
  }
  m_vector.insert(m_vector.begin() + std::clamp(index, 0, length()), value);
  reportAdded(value, indexHeld < 0);
}

Mvector::Element Mvector::_pop() {
  refuseWhileCalling();
  Element value;
  if (!m_vector.empty()) {
    value = std::move(m_vector.back());
    m_vector.pop_back();
  }
  // An empty vector gets here with a null value: the listeners are called with empty lists, and
  // the caller gets null, or 0 from a vector of numbers.
  reportRemoved(value);
  return value;
}

Mvector::Element Mvector::_shift() {
  refuseWhileCalling();
  if (m_vector.empty()) return _pop();
  return _removeAt(0);
}

Mvector::Element Mvector::_removeAt(int32_t index) {
  refuseWhileCalling();
  // Hands over to `_pop`, since `at` would throw for an empty vector.
  if (index == 0 && m_vector.empty()) return _pop();
  // A copy, because `at` returns a reference into the vector and erasing would invalidate it.
  Element value = at(index);
  m_vector.erase(m_vector.begin() + index);
  reportRemoved(value);
  return value;
}

bool Mvector::_remove(const Element& value) {
  int32_t index = _indexOf(value);
  if (index >= 0) _removeAt(index);
  return index >= 0;
}

Mvector::Element Mvector::_removeByKey(const Value& key) {
  int32_t index = indexOfKey(key);
  return index >= 0 ? _removeAt(index) : Element();
}

void Mvector::_setAt(int32_t index, const Element& value) {
  Assert::check(index <= length(), "Index out of bounds: ", index);
  Element valueOld = at(index);
  if (valueOld == value) return;
  // Looked up before the assignment, or the value would find itself at `index`. For the same
  // reason `fFullyRemoved` is asked about the old value only afterwards. In a plain [a, b],
  // setting index 0 to b lists a as removed and nothing as added.
  bool fElsewhere = _fContains(value);
  Assert::check(!(m_fOrderedSet && fElsewhere),
                "Element already exists in this ordered set.  Cannot assign to another index.");
  m_vector[std::size_t(index)] = value;
  bool fGone = fFullyRemoved(valueOld);
  if (fGone && fDisposeElementsOnRemoval) disposeElement(valueOld);
  dispatch(!fElsewhere && fReports(value) ? List(value) : List(), fGone && fReports(valueOld) ? List(valueOld) : List(),
           Kvecchange::AddRemove);
}

Mvector::Elements Mvector::_splice(int32_t indexStart, uint32_t countDelete, const Elements& items) {
  if (countDelete == 0 && items.empty()) return {};
  refuseWhileCalling();
  // The code below reports empty lists, disposes nothing and doesn't look for duplicates, so it
  // fits none of these vectors.
  if (m_fOrderedSet || m_fHasDetailedSubscribers || fDisposeElementsOnRemoval) {
    throw Error("Not currently implemented. Only plain vectors without detailed listeners can be spliced.");
  }
  auto first = m_vector.begin() + std::clamp(indexStart, 0, length());
  // The count is limited to what is there: from index 1 of four elements, the default `UINT32_MAX`
  // removes three.
  auto last = first + std::min<std::ptrdiff_t>(countDelete, m_vector.end() - first);
  Elements removed(first, last);
  m_vector.insert(m_vector.erase(first, last), items.begin(), items.end());
  dispatch({}, {}, Kvecchange::AddRemove);
  return removed;
}

void Mvector::_sort(Compare function, void* compare) {
  refuseWhileCalling();
  // A merge sort survives a `compare` that contradicts itself.
  std::stable_sort(m_vector.begin(), m_vector.end(),
                   [&](const Element& a, const Element& b) { return function(compare, a, b) < 0; });
  // Told even if the order was right already, since nothing compares it with the former one.
  dispatch({}, {}, Kvecchange::Sort);
}

void Mvector::_reverse() {
  refuseWhileCalling();
  std::reverse(m_vector.begin(), m_vector.end());
  dispatch({}, {}, Kvecchange::Reverse);
}

void Mvector::_removeAll() {
  refuseWhileCalling();
  // Emptied before the elements are disposed, so code that runs then sees no half-cleared vector.
  Elements removed = std::move(m_vector);
  m_vector.clear();
  if (!m_fOrderedSet) removed = distinct(removed);
  if (fDisposeElementsOnRemoval) {
    for (const Element& element : removed) disposeElement(element);
  }
  // A pause needs the values even without a detailed listener, as one may subscribe before the
  // collected change is told.
  bool fListed = m_fHasDetailedSubscribers || m_cPausedReferenceCount > 0;
  dispatch({}, fListed ? List(removed) : List(), Kvecchange::AddRemove);
}

void Mvector::_replaceAll(Elements vectorNew, bool fCompareContents) {
  if (m_fOrderedSet) mvector_cpp::requireOrderedSet(vectorNew);
  // Must be compared before the new contents are moved in. Without listeners the comparison is
  // skipped, since there is nobody to spare a call.
  bool fCounts = !fCompareContents || m_rgsubentry.fEmpty() || vectorNew != m_vector;
  Elements added, removed;
  if (m_fHasDetailedSubscribers || fDisposeElementsOnRemoval) {
    // Going from [a, b] to [b, c] gives a as removed and c as added; b is in neither list and so
    // isn't disposed.
    removed = mvector_cpp::missingIn(vectorNew, m_vector);
    added = mvector_cpp::missingIn(m_vector, vectorNew);
  }
  m_vector = std::move(vectorNew);
  if (!fCounts) return;
  if (fDisposeElementsOnRemoval) {
    for (const Element& element : distinct(removed)) disposeElement(element);
  }
  dispatch(added, removed, Kvecchange::ReplaceAll);
}

void Mvector::_sync(Autocleaner* autocleaner, Mvector* mvector, std::unique_ptr<Create> functionCreateSyncValue,
                    bool fDoVectorRebuild) {
  // Following looks up each source value by key and takes its one index, which would be ambiguous
  // with duplicates.
  if (!mvector->fOrderedSet()) throw Error("This feature only works with ordered sets");
  this->autocleaner(autocleaner);
  // The vector is already following this source: the earlier create function stays in use and no
  // rebuild takes place.
  if (m_following && m_following->mvectorSync.get() == mvector) return;
  // Asked before `stopSync`, so that a refusal leaves the present sync in place.
  mvector->refuseWhileCalling();
  stopSync();
  m_following.reset(new Following{mvector, std::move(functionCreateSyncValue)});
  Callback<void(const List&, const List&, Kvecchange)> follow{this, &Mvector::followSource};
  mvector->m_rgsubentry.push({this, follow, mvector_cpp::kFollower, true});
  // Makes the source fill its lists, from which `followSource` learns what to create and remove.
  mvector->m_fHasDetailedSubscribers = true;
  if (fDoVectorRebuild) rebuildFromSource();
}

void Mvector::stopSync() {
  // Cleared before the entry is removed, so that `m_following` being null already means that the
  // sync has ended. The elements stay as they are.
  std::unique_ptr<Following> following = std::move(m_following);
  if (!following) return;
  if (Mvector* mvector = following->mvectorSync) mvector->removeOwner(this);
}

Mvector::Element Mvector::createSyncValue(const Element& source) {
  std::shared_ptr<Create> create = m_following->functionCreateSyncValue;  // a copy, since creating may end it
  Element value = create->create(source);
  // Without a key, the value could not be found again when its source value is removed. Numbers
  // have no object and are refused too.
  if (!dynamic_cast<const Keyable*>(value.object())) {
    throw Error("Values created during sync should be Keyable with the key pointing at the source value");
  }
  return value;
}

void Mvector::followSource(const List& added, const List& removed, Kvecchange kvecchange) {
  Mvector* source = m_following ? m_following->mvectorSync.get() : nullptr;
  if (!source) return;
  if (kvecchange == Kvecchange::Reverse) return _reverse();
  // A sort arrives with empty lists, so only the present order of the source can show the result.
  if (kvecchange != Kvecchange::AddRemove) return rebuildFromSource();

  // Several values are told to this vector's listeners as one change. A `setAt` in the source,
  // with one value removed and one added, already counts as two.
  bool fPauses = added.count + removed.count > 1;
  if (fPauses) pauseDispatch();
  std::exception_ptr failure;
  try {
    for (const Element& value : removed) _removeByKey(source->toValue(value));
    for (const Element& value : added) {
      Element created = createSyncValue(value);
      // Creating the value may have ended the sync, and then it is not inserted.
      if (!m_following) break;
      _insert(created, source->_indexOf(value));
    }
  } catch (...) {
    // Held back so that `resumeDispatch` runs in any case; otherwise the pause count would stay
    // raised and the listeners would hear nothing more.
    failure = std::current_exception();
  }
  // This vector's own listeners may throw as well, in developer debug mode; the first exception counts.
  try {
    if (fPauses) resumeDispatch();
  } catch (...) {
    if (!failure) throw;
  }
  if (failure) std::rethrow_exception(failure);
}

void Mvector::rebuildFromSource() {
  Ref<Mvector> source = m_following->mvectorSync.get();
  if (!source) return;
  // Values whose source element is still there are reused, and only the rest are created. If the
  // source goes from [A, B] to [B, C], the value for B is kept, one for C is made and that for A
  // drops out.
  std::unordered_map<uint64_t, Element> mpkey_value;
  for (const Element& value : m_vector) {
    if (auto* keyable = dynamic_cast<const Keyable*>(value.object())) mpkey_value[keyable->key().identity()] = value;
  }
  Elements vectorNew;
  // Goes by index and reads the size anew each time, since iterators would not survive a change of
  // the source.
  for (std::size_t i = 0; i < source->m_vector.size(); ++i) {
    Element value = source->m_vector[i];  // a copy, since creating may change the source
    auto found = mpkey_value.find(source->toValue(value).identity());
    vectorNew.push_back(found != mpkey_value.end() ? found->second : createSyncValue(value));
    // The sync has ended during the creation; the contents stay as they were before the rebuild.
    if (!m_following) return;
  }
  _replaceAll(std::move(vectorNew), false);
}

}  // namespace core
