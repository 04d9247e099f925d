#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>

#include "base/Error.h"
#include "base/Ref.h"
#include "base/Text.h"
#include "standin/Stored.h"

namespace platform {
class KeyValueStore;
}

namespace standin {

// The base of features' states, whatever their types.
struct AnyState {
  virtual ~AnyState() = default;
  virtual platform::Json write() const = 0;

  std::string key;
  std::string stKept;  // the text that the store has of it
};

// Opens a file of the folder in which the stand-in keeps all, to be locked; -1 if that isn't possible. The folder is
// made if it's missing, and made writable if it came from a backup as read-only files.
int openToLock(const std::string& stFolder, const char* name);

// Keeps states from run to run, in a folder. Without a folder it keeps nothing.
class Store {
 public:
  // Thrown if another run uses the folder.
  struct InUse : base::Error {
    using Error::Error;
  };

  // Throws if the folder can't be used. A damaged store is put aside, with a line in the log.
  explicit Store(const std::string& stFolder);
  ~Store();
  Store(const Store&) = delete;

  // Loads a state; none if the store has nothing under its key.
  platform::Json load(AnyState& state);
  void touch(AnyState* state) {
    if (m_store) m_touched.insert(state);
  }
  // Stores all changes of the states that were used, or none of them. If the disk refuses, the next call tries again.
  bool commit();

 private:
  int m_lock = -1;
  base::Ref<platform::KeyValueStore> m_store;
  std::set<AnyState*> m_touched;
};

// The states that features keep for the world, a player or a room. There is one object of each type. It is made when it
// is first requested, and gets its holder if it has such a constructor. Types with STORED_AS members are kept.
template <class Holder>
class HasStates {
 public:
  // The state of type T. Call this again in each answer and timer: changes through an older reference aren't stored.
  template <class T>
  T& state() {
    std::unique_ptr<AnyState>& state = m_states[typeid(T)];
    if (!state) state = load<T>();
    if (Stored<T> && m_store) m_store->touch(state.get());
    return static_cast<StateOf<T>&>(*state).value;
  }

  // For each name under which these holders have a state stored: reads what the store has of it, and writes it again.
  using Rewrite = platform::Json (*)(Holder&, const platform::Json&);
  static std::map<std::string_view, Rewrite>& storedTypes() {
    static std::map<std::string_view, Rewrite> types;
    return types;
  }

 protected:
  HasStates(Store* store, std::string stKey) : m_store(store), m_stKey(std::move(stKey)) {}

 private:
  template <class T>
  struct StateOf : AnyState {
    explicit StateOf(Holder& holder) requires std::is_constructible_v<T, Holder&> : value(holder) {}
    explicit StateOf(Holder&) requires(!std::is_constructible_v<T, Holder&>) : value() {}
    platform::Json write() const override {
      if constexpr (Stored<T>) return stored::write(value);
      return {};
    }
    T value;
  };

  template <class T>
  std::unique_ptr<AnyState> load();
  template <class T>
  static platform::Json rewrite(Holder& holder, const platform::Json& json) {
    StateOf<T> state(holder);
    stored::read(json, state.value);
    return state.write();
  }
  // Ends the program as it begins if two types have one name.
  template <class T>
  static bool fNew() {
    if (storedTypes().emplace(T::kStoredAs, &rewrite<T>).second) return true;
    throw base::Error("Two types are stored as \"", T::kStoredAs, '"');
  }
  template <class T>
  static inline const bool s_fStored = fNew<T>();

  Store* const m_store;
  const std::string m_stKey;
  std::map<std::type_index, std::unique_ptr<AnyState>> m_states;
};

template <class Holder>
template <class T>
std::unique_ptr<AnyState> HasStates<Holder>::load() {
  auto state = std::make_unique<StateOf<T>>(static_cast<Holder&>(*this));
  if constexpr (Stored<T>) {
    static_assert(StoredAs<T>, "A state is stored under a name: STORED_AS(\"…\", …)");
    if (m_store && s_fStored<T>) {
      state->key = base::text(m_stKey, T::kStoredAs);
      stored::read(m_store->load(*state), state->value);
    }
  }
  return state;
}

}  // namespace standin
