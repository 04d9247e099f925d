/*
 * Connects the test runner to the component factory, by making its Mav and the dialog that shows
 * it.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "developer/test_runner/mavs/MavTestRunner.h"
#include "developer/test_runner/views/DialogTestRunner.h"
#include "shell/mavs/MavShellZV.h"

namespace developer {

class CaskTestRunner : public CaskDisplayComponentBase, public ComponentMavTestRunner {
 public:
  Ref<Mav> buildMav(Autocleaner* autocleanerParent, Mav* mavShell) override {
    // The cast to a reference throws if the shell isn't a MavShellZV, while mkView() doesn't check
    // its cast.
    return make<MavTestRunner>(autocleanerParent, &dynamic_cast<MavShellZV&>(*mavShell));
  }

 protected:
  Ref<SpriteXAbstract> mkView(Autocleaner* autocleanerParent, Mav* mav, double, double) override {
    return make<DialogTestRunner>(autocleanerParent, static_cast<MavTestRunner*>(mav));
  }
};

}  // namespace developer
