#pragma once

#include <memory>
#include <vector>

#include "core/broadcasting/Publisher.h"
#include "core/object_cleanup/Autoclean.h"
#include "core/reflection/Value.h"

namespace core {

// What happened to an observable vector.
enum class Kvecchange : unsigned char {
  None,
  AddRemove,  // values entered and left
  Reverse,
  Sort,
  ReplaceAll,        // the contents were replaced; the lists hold what came and what went
  Rebuild,           // several kinds of change were made during one pause
  SubscriptionFire,  // a new listener is told the present contents
};
const char* toString(Kvecchange kvecchange);

// The base of all observable vectors, without the element type. See `MvectorOf`.
//
// It tells its listeners after every change. During that, a listener may read the vector and replace values (`setAt`,
// `replaceAll`), which is told at once. Adding, removing or reordering values, subscribing and unsubscribing are
// refused with an error. Disposing the vector, or ending all subscriptions of an owner, is allowed at any time.
class Mvector : public virtual Object, public Publisher {
 public:
  using Plain = Callback<void(Mvector* mvector)>;

  // Whether the vector owns its elements: one that is removed for good is disposed, and all of them with the vector.
  bool fDisposeElementsOnRemoval = false;

  // An ordered set holds no value twice: adding one that it has moves that.
  bool fOrderedSet() const { return m_fOrderedSet; }
  // The owner, with which the vector is disposed; assigned once.
  void autocleaner(Autocleaner* autocleaner);

  void subscribe(const Object* objectOwner, const Plain& functionListener, bool fFireListener = false);
  void unsubscribe(const CallbackBase& functionListener);
  // Changes made during a pause are told as one when the last pause ends.
  void pauseDispatch() { ++m_cPausedReferenceCount; }
  void resumeDispatch();

  int32_t length() const { return int32_t(m_vector.size()); }
  int32_t indexOfGeneric(const Value& value, int32_t indexStart = 0) const;
  // The index of the first `Keyable` element with this key, or -1.
  int32_t indexOfKey(const Value& key, int32_t indexStart = 0) const;
  Value getAtGeneric(int32_t index) const { return toValue(at(index)); }

  // Stops following another vector (see `MvectorOf::sync`).
  void stopSync();

 protected:
  // Elements are held without their type, so that one piece of code serves all vectors.
  using Element = Ref<void>;
  using Elements = std::vector<Element>;
  struct List {
    const Element* first = nullptr;
    std::size_t count = 0;
    List() = default;
    List(const Element& element) : first(&element), count(1) {}
    List(const Elements& elements) : first(elements.data()), count(elements.size()) {}
    bool fEmpty() const { return count == 0; }
    const Element* begin() const { return first; }
    const Element* end() const { return first + count; }
  };
  // Calls a detailed listener, whose signature only the typed class knows.
  using CallDetailed = void (*)(const CallbackBase&, Mvector*, const List& added, const List& removed, Kvecchange);
  using Compare = int (*)(void* compare, const Element& a, const Element& b);
  struct Create {
    virtual ~Create() = default;
    virtual Element create(const Element& source) = 0;
  };

  Mvector(bool fOrderedSet, CallDetailed callDetailed);
  Mvector(bool fOrderedSet, CallDetailed callDetailed, Elements vector);
  ~Mvector() override;
  void onDispose() override;

  virtual Value toValue(const Element& element) const = 0;

  void subscribeDetailed(const Object* objectOwner, const CallbackBase& functionListener, bool fFireListener);

  const Elements& elements() const { return m_vector; }
  const Element& at(int32_t index) const;
  int32_t _indexOf(const Element& value, int32_t indexStart = 0) const;
  int32_t _lastIndexOf(const Element& value, int32_t indexFrom = INT32_MAX) const;
  bool _fContains(const Element& value) const { return _indexOf(value) >= 0; }
  void _setAt(int32_t index, const Element& value);
  int32_t _push(const Element& value);
  Element _pop();
  Element _shift();
  int32_t _unshift(const Element& value);
  void _insert(const Element& value, int32_t index);
  bool _remove(const Element& value);
  Element _removeAt(int32_t index);
  Element _removeByKey(const Value& key);
  Elements _splice(int32_t indexStart, uint32_t countDelete, const Elements& items);
  void _sort(Compare function, void* compare);
  void _reverse();
  void _removeAll();
  void _replaceAll(Elements vectorNew, bool fCompareContents);
  void _sync(Autocleaner* autocleaner, Mvector* mvector, std::unique_ptr<Create> functionCreateSyncValue,
             bool fDoVectorRebuild);

 private:
  struct Vecchange;
  struct Following;

  void entriesRemoved() override;
  void refuseWhileCalling() const;
  bool fHasNewValue(const Element& value);
  bool fFullyRemoved(const Element& value) const;
  void reportAdded(const Element& value, bool fNew);
  void reportRemoved(const Element& value);
  bool fReports(const Element& value) const;
  static void disposeElement(const Element& value);
  static Elements distinct(const Elements& elements);
  void dispatch(const List& added, const List& removed, Kvecchange kvecchange);
  void call(const Subentry& entry, const List& added, const List& removed, Kvecchange kvecchange);
  void followSource(const List& added, const List& removed, Kvecchange kvecchange);
  void rebuildFromSource();
  Element createSyncValue(const Element& source);

  Elements m_vector;
  CallDetailed m_callDetailed;
  OwnedBy m_owner;
  std::unique_ptr<Vecchange> m_vecchangePaused;
  std::unique_ptr<Following> m_following;
  int32_t m_cPausedReferenceCount = 0;
  const bool m_fOrderedSet;
  bool m_fHasDetailedSubscribers = false;
  bool m_fCallingListenersInProgress = false;
};

// How a vector stores its elements: shared objects by reference, numbers as they are.
template <class T>
struct MvectorElement {
  using Type = T*;       // the type that getters return
  using Owned = Ref<T>;  // the type of an element that was taken out
  static Ref<void> in(T* value) { return Ref<T>(value); }
  static Ref<void> in(const Ref<T>& value) { return value; }
  static T* out(const Ref<void>& element) { return static_cast<T*>(element.get()); }
  static Value value(const Ref<void>& element) { return static_cast<const Object*>(element.object()); }
  static Ref<T> owned(const Ref<void>& element) { return Ref<T>::fromParts(out(element), element.object()); }
};
template <>
struct MvectorElement<int32_t> {
  using Type = int32_t;
  using Owned = int32_t;
  // The number is stored as 2n + 1, so that 0 differs from the null that an empty vector gives.
  static Ref<void> in(int32_t value) {
    return Ref<void>::fromParts(reinterpret_cast<void*>(intptr_t(value) * 2 + 1), nullptr);
  }
  static int32_t out(const Ref<void>& element) { return int32_t(reinterpret_cast<intptr_t>(element.get()) >> 1); }
  static Value value(const Ref<void>& element) { return out(element); }
  static int32_t owned(const Ref<void>& element) { return out(element); }
};

// The values that a change added or removed. The list is valid only during the call: copy what is needed later.
template <class T>
class MvectorList {
 public:
  class Iterator {
   public:
    explicit Iterator(const Ref<void>* at) : m_at(at) {}
    auto operator*() const { return MvectorElement<T>::out(*m_at); }
    Iterator& operator++() {
      ++m_at;
      return *this;
    }
    bool operator==(const Iterator&) const = default;

   private:
    const Ref<void>* m_at;
  };

  MvectorList(const Ref<void>* first, std::size_t count) : m_first(first), m_count(count) {}
  int32_t length() const { return int32_t(m_count); }
  auto operator[](int32_t index) const { return MvectorElement<T>::out(m_first[index]); }
  Iterator begin() const { return Iterator(m_first); }
  Iterator end() const { return Iterator(m_first + m_count); }

 private:
  const Ref<void>* m_first;
  std::size_t m_count;
};

// An observable vector of shared objects (or int32_t) that can only be read and subscribed to. Its owner keeps the
// writable `MvectorOf<T>`. An element type that has vectors names both:
//
//   using MvectorPlayer = MvectorOf<Player>;
//   using MvectorPlayer_RO = MvectorOf_RO<Player>;
template <class T>
class MvectorOf_RO : public Mvector {
 protected:
  using E = MvectorElement<T>;

 public:
  using Type = typename E::Type;
  using Detailed = Callback<void(MvectorOf_RO* mvector, const MvectorList<T>& added, const MvectorList<T>& removed,
                                 Kvecchange kvecchange)>;

  void subscribeDetailed(const Object* objectOwner, const Detailed& functionListener, bool fFireListener = false) {
    Mvector::subscribeDetailed(objectOwner, functionListener, fFireListener);
  }

  Type getAt(int32_t index) const { return E::out(at(index)); }
  int32_t indexOf(Type value, int32_t indexStart = 0) const { return _indexOf(E::in(value), indexStart); }
  int32_t lastIndexOf(Type value, int32_t indexFrom = INT32_MAX) const { return _lastIndexOf(E::in(value), indexFrom); }
  bool fContains(Type value) const { return indexOf(value) >= 0; }
  // The element with this key, or null.
  Type valueFromKey(const Value& key, int32_t indexStart = 0) const {
    int32_t index = indexOfKey(key, indexStart);
    return index < 0 ? Type() : getAt(index);
  }
  std::vector<typename E::Owned> vectorClone() const {
    std::vector<typename E::Owned> clone;
    clone.reserve(elements().size());
    for (const Ref<void>& element : elements()) clone.push_back(E::owned(element));
    return clone;
  }

  // The vector must not change during the loop.
  auto begin() const { return typename MvectorList<T>::Iterator(elements().data()); }
  auto end() const { return typename MvectorList<T>::Iterator(elements().data() + elements().size()); }

 protected:
  explicit MvectorOf_RO(bool fOrderedSet) : Mvector(fOrderedSet, &callDetailed) {}
  MvectorOf_RO(bool fOrderedSet, const std::vector<typename E::Owned>& rgvalueInit)
      : Mvector(fOrderedSet, &callDetailed, erase(rgvalueInit)) {}

  static Elements erase(const std::vector<typename E::Owned>& values) {
    Elements result;
    result.reserve(values.size());
    for (const auto& value : values) result.push_back(E::in(value));
    return result;
  }

 private:
  Value toValue(const Element& element) const final { return E::value(element); }
  static void callDetailed(const CallbackBase& listener, Mvector* mvector, const List& added, const List& removed,
                           Kvecchange kvecchange) {
    static_cast<const Detailed&>(listener)(static_cast<MvectorOf_RO*>(mvector), {added.first, added.count},
                                           {removed.first, removed.count}, kvecchange);
  }
};

// The writable vector, for its owner.
template <class T>
class MvectorOf : public MvectorOf_RO<T> {
  using Base = MvectorOf_RO<T>;
  using E = typename Base::E;

 public:
  using Type = typename E::Type;
  using Owned = typename E::Owned;

  explicit MvectorOf(bool fOrderedSet) : Base(fOrderedSet) {}
  MvectorOf(bool fOrderedSet, const std::vector<Owned>& rgvalueInit) : Base(fOrderedSet, rgvalueInit) {}

  void setAt(int32_t index, Type value) { this->_setAt(index, E::in(value)); }
  int32_t push(Type value) { return this->_push(E::in(value)); }
  int32_t unshift(Type value) { return this->_unshift(E::in(value)); }
  // These overloads take a new object: push(make<MavRow>(…)).
  template <class U>
  void setAt(int32_t index, Ref<U>&& value) {
    setAt(index, value.get());
  }
  template <class U>
  int32_t push(Ref<U>&& value) {
    return push(value.get());
  }
  template <class U>
  int32_t unshift(Ref<U>&& value) {
    return unshift(value.get());
  }
  template <class U>
  void insert(Ref<U>&& value, int32_t index) {
    insert(value.get(), index);
  }

  Owned pop() { return E::owned(this->_pop()); }
  Owned shift() { return E::owned(this->_shift()); }
  void insert(Type value, int32_t index) { this->_insert(E::in(value), index); }
  bool remove(Type value) { return this->_remove(E::in(value)); }
  Owned removeAt(int32_t index) { return E::owned(this->_removeAt(index)); }
  Owned removeByKey(const Value& key) { return E::owned(this->_removeByKey(key)); }
  // Only for a vector without detailed listeners that isn't an ordered set and doesn't own its elements.
  void splice(int32_t indexStart, uint32_t countDelete = UINT32_MAX, const std::vector<Owned>& items = {}) {
    this->_splice(indexStart, countDelete, Base::erase(items));
  }
  // `compare(a, b)` returns a negative number, 0 or a positive one. The sort is stable.
  template <class F>
  void sort(F compare) {
    this->_sort([](void* compare, const Ref<void>& a,
                   const Ref<void>& b) -> int { return (*static_cast<F*>(compare))(E::out(a), E::out(b)); },
                &compare);
  }
  void reverse() { this->_reverse(); }
  void removeAll() { this->_removeAll(); }
  // With `fCompareContents`, nothing happens if the contents are equal.
  void replaceAll(const std::vector<Owned>& vector, bool fCompareContents = false) {
    this->_replaceAll(Base::erase(vector), fCompareContents);
  }

  // Makes this vector follow an ordered set: for each element there, it holds a value that `create` has made, whose key
  // is that element. With `fDoVectorRebuild` it is filled at once.
  template <class S>
  void sync(Autocleaner* autocleaner, MvectorOf_RO<S>* mvector,
            const std::type_identity_t<Callback<Owned(typename MvectorElement<S>::Type)>>& create,
            bool fDoVectorRebuild = true) {
    struct CreateTyped : Mvector::Create {
      explicit CreateTyped(const Callback<Owned(typename MvectorElement<S>::Type)>& create) : create_(create) {}
      Ref<void> create(const Ref<void>& source) override { return E::in(create_(MvectorElement<S>::out(source))); }
      Callback<Owned(typename MvectorElement<S>::Type)> create_;
    };
    this->_sync(autocleaner, mvector, std::make_unique<CreateTyped>(create), fDoVectorRebuild);
  }
};

using MvectorInt = MvectorOf<int32_t>;
using MvectorInt_RO = MvectorOf_RO<int32_t>;

}  // namespace core
