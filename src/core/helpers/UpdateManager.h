#pragma once

#include <vector>

#include "base/Event.h"
#include "core/object_cleanup/Autoclean.h"

namespace core {

// An object that moves with time.
class IUpdatable : public virtual Object {
 public:
  // `dsecond`: the seconds since the previous frame.
  virtual void update(double dsecond) = 0;
};

// Calls the animated objects of a game once per frame, in the order in which they registered. An object that
// unregisters during a frame is still called in that frame; one that registers is called, too.
class UpdateManager : public virtual Object {
 public:
  explicit UpdateManager(Autocleaner* autocleaner);

  // Follows the frames of a stage, whose event has the elapsed seconds as its argument.
  void stage(Event<double>* enterFrame);

  void register_(IUpdatable* updatable);
  // Takes effect at the start of the next update.
  void unregister(IUpdatable* updatable);
  void forceUnregister(IUpdatable* updatable);

 protected:
  void onDispose() override;

 private:
  void update(double dsecond);

  OwnedBy m_owner;
  Event<double>* m_enterFrame = nullptr;
  std::vector<Ref<IUpdatable>> m_rgupdatable, m_rgupdatableToRemove;
};

}  // namespace core
