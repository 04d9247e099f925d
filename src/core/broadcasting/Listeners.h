#pragma once

#include <memory>

#include "core/broadcasting/Publisher.h"
#include "core/reflection/Model.h"

namespace core {

class Broadcast;

// The listeners of one observable object. A change is told to the property's listeners and to the global ones in the
// order in which they registered. Setting a property to the value that it has tells nobody.
//
// A change made by a listener is queued until every listener of the first has been called. While paused, changes are
// collected, one for each property, and told when the last pause ends. A change without listeners costs a comparison,
// and telling one allocates nothing.
class Listeners : public Publisher {
 public:
  using Plain = Callback<void()>;
  using Detailed = Callback<void(Broadcast* broadcast, const Value& valueOld, const Value& valueNew)>;
  using DetailedGlobal = Callback<void(Broadcast* broadcast, Prop prop, const Value& valueOld, const Value& valueNew)>;

  explicit Listeners(Broadcast* broadcast);
  ~Listeners();

  Prop propNext() { return propNext(ModelMember{.name = ""}); }
  Prop propNext(const ModelMember& member);
  void declare(const ModelMember& member) { m_model = m_model->with(member); }
  // The members that the object's class declares: properties, accessors and commands.
  const ModelClass* model() const { return m_model; }

  void fireChange(Prop prop, const Value& valueOld, const Value& valueNew) {
    check(prop);
    if (!fSilent() && !(valueOld == valueNew)) announce(prop, valueOld, valueNew);
  }
  // Calls the global listeners that take no arguments: anything may have changed.
  void fireGlobalRefresh();

  void add(Prop prop, const Object* objectOwner, const Plain& functionListener, bool fFireListener = false);
  void addDetailed(Prop prop, const Object* objectOwner, const Detailed& functionListener);
  bool remove(Prop prop, const CallbackBase& functionListener);
  void addGlobal(const Object* objectOwner, const Plain& functionListener, bool fFireListener = false);
  void addGlobalDetailed(const Object* objectOwner, const DetailedGlobal& functionListener);
  bool removeGlobal(const CallbackBase& functionListener);

  void pauseDispatch();
  void resumeDispatch();

  // Whether changes need not be told: there are no listeners, and none is paused or queued.
  bool fSilent() const { return m_rgsubentry.fEmpty() && !m_pending; }
  void dispose();

  // Logs who listens to what.
  void debugTrace() const;

 private:
  struct Propchange {
    Prop prop;
    KeptValue valueOld, valueNew;
    bool fGlobalRefresh = false;
  };
  struct Pending {
    int32_t cpause = 0;
    std::vector<Propchange> rgpropchangePaused;
    std::vector<Propchange> rgpropchangeQueued;
  };
  class Dispatching;

  static void check(Prop prop) {
    if (int32_t(prop) >= 0) refuseProp();
  }
  [[noreturn]] static void refuseProp();
  void addEntry(Subentry entry);
  void announce(Prop prop, const Value& valueOld, const Value& valueNew);
  void announceLater(Prop prop, const Value& valueOld, const Value& valueNew);
  void store(Propchange propchange);
  void tell(Prop prop, const Value& valueOld, const Value& valueNew);
  void tellQueued();
  Pending& pending();
  bool fPaused() const { return m_pending && m_pending->cpause > 0; }

  Broadcast* m_broadcast;
  const ModelClass* m_model = ModelClass::none();
  std::unique_ptr<Pending> m_pending;  // made at the first pause or queued change
  bool m_fDispatching = false;
};

}  // namespace core
