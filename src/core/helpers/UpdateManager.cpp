#include "core/helpers/UpdateManager.h"

#include <algorithm>

namespace core {

namespace updatemanager_cpp {

void addOnce(std::vector<Ref<IUpdatable>>& rgupdatable, IUpdatable* updatable) {
  if (std::find(rgupdatable.begin(), rgupdatable.end(), updatable) == rgupdatable.end())
    rgupdatable.push_back(updatable);
}

}  // namespace updatemanager_cpp

UpdateManager::UpdateManager(Autocleaner* autocleaner)
    : m_autoclean(autocleaner ? &autocleaner->autoclean() : nullptr) {
  if (m_autoclean) m_autoclean->trackObjectToDispose(this);
}

void UpdateManager::stage(Event<double>* enterFrame) {
  if (m_enterFrame) m_enterFrame->remove({this, &UpdateManager::update});
  m_enterFrame = enterFrame;
  if (m_enterFrame) m_enterFrame->add({this, &UpdateManager::update});
}

void UpdateManager::register_(IUpdatable* updatable) {
  if (!fDisposed()) updatemanager_cpp::addOnce(m_rgupdatable, updatable);
}

void UpdateManager::unregister(IUpdatable* updatable) {
  if (!fDisposed()) updatemanager_cpp::addOnce(m_rgupdatableToRemove, updatable);
}

void UpdateManager::forceUnregister(IUpdatable* updatable) {
  std::erase(m_rgupdatable, updatable);
  std::erase(m_rgupdatableToRemove, updatable);
}

void UpdateManager::update(double dsecond) {
  // One that isn't registered yet stays queued until it is.
  std::erase_if(m_rgupdatableToRemove,
                [this](const Ref<IUpdatable>& updatable) { return std::erase(m_rgupdatable, updatable) > 0; });
  for (std::size_t i = 0; i < m_rgupdatable.size(); ++i) {
    Ref<IUpdatable> updatable = m_rgupdatable[i];
    updatable->update(dsecond);
  }
}

void UpdateManager::onDispose() {
  if (Autoclean* autoclean = std::exchange(m_autoclean, nullptr)) autoclean->untrackObjectToDispose(this);
  m_rgupdatable.clear();
  m_rgupdatableToRemove.clear();
  stage(nullptr);
}

}  // namespace core
