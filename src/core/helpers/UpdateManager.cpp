#include "core/helpers/UpdateManager.h"

#include <algorithm>

namespace core {

namespace updateManager_cpp {

bool contains(const std::vector<Ref<IUpdatable>>& rgupdatable, const IUpdatable* updatable) {
  return std::find(rgupdatable.begin(), rgupdatable.end(), updatable) != rgupdatable.end();
}

void addOnce(std::vector<Ref<IUpdatable>>& rgupdatable, IUpdatable* updatable) {
  if (!contains(rgupdatable, updatable)) rgupdatable.push_back(updatable);
}

}  // namespace updateManager_cpp

UpdateManager::UpdateManager(Autocleaner* autocleaner) : m_owner(autocleaner, this) {}

void UpdateManager::stage(Event<double>* enterFrame) {
  if (m_enterFrame) m_enterFrame->remove({this, &UpdateManager::update});
  m_enterFrame = enterFrame;
  if (m_enterFrame) m_enterFrame->add({this, &UpdateManager::update});
}

void UpdateManager::register_(IUpdatable* updatable) {
  if (!fDisposed()) updateManager_cpp::addOnce(m_rgupdatable, updatable);
}

void UpdateManager::unregister(IUpdatable* updatable) {
  // An object that has ended and isn't registered needs no removal.
  bool fGone = updatable->fDisposed() && !updateManager_cpp::contains(m_rgupdatable, updatable);
  if (!fDisposed() && !fGone) updateManager_cpp::addOnce(m_rgupdatableToRemove, updatable);
}

void UpdateManager::forceUnregister(IUpdatable* updatable) {
  Ref<IUpdatable> alive = updatable;
  std::erase(m_rgupdatable, updatable);
  std::erase(m_rgupdatableToRemove, updatable);
}

void UpdateManager::update(double dsecond) {
  // An object that isn't registered yet stays in the queue until it is. Removed objects are freed after the lists are
  // in order, since their end may call `unregister` again.
  std::vector<Ref<IUpdatable>> rgremoved;
  for (std::size_t i = m_rgupdatableToRemove.size(); i-- > 0;) {
    if (!updateManager_cpp::contains(m_rgupdatable, m_rgupdatableToRemove[i])) continue;
    rgremoved.push_back(m_rgupdatableToRemove[i]);
    forceUnregister(rgremoved.back());
  }
  rgremoved.clear();
  for (std::size_t i = 0; i < m_rgupdatable.size(); ++i) {
    Ref<IUpdatable> updatable = m_rgupdatable[i];
    runReporting([&] { updatable->update(dsecond); });
  }
}

void UpdateManager::onDispose() {
  m_owner.leave();
  stage(nullptr);
  std::vector<Ref<IUpdatable>> rgupdatable = std::move(m_rgupdatable), rgtoRemove = std::move(m_rgupdatableToRemove);
  m_rgupdatable.clear();
  m_rgupdatableToRemove.clear();
}

}  // namespace core
