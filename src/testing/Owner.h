#pragma once

#include "core/object_cleanup/Autoclean.h"

namespace testing {

// An owner for a test's objects, as a view is for its own.
struct Owner : base::Object, core::Autocleaner {
  explicit Owner(core::Autocleaner* autocleaner = nullptr) : m_autoclean(autocleaner, this) {}
  core::Autoclean& autoclean() override { return m_autoclean; }

 protected:
  void onDispose() override { m_autoclean.dispose(this); }

 private:
  core::Autoclean m_autoclean;
};

}  // namespace testing
