#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "standin/people/Portrait.h"

// The books of the hidden-object slot, as cases.txt tells them.
namespace standin::mystery {

struct Thing {
  std::string stEmoji, stName;
  // Of its picture and its text: "top_hat".
  std::string key() const;
};

struct Page {
  Sitter sitter;
  std::string stSpeaker, stText;
  int scene;  // to which it leads; the closing page to the one after the last
};

struct Scene {
  std::string stName, stSetting;
  Thing clue;
};

struct Case {
  std::string stTitle;
  uint32_t color;
  std::string stEmblem;
  std::vector<Page> pages;
  std::vector<Scene> scenes;
};

struct Library {
  std::vector<Thing> things;  // for any scene
  std::vector<Case> cases;

  // Books and ids count from 1.
  const Case& caseOfScene(int sceneId) const;
  const Scene& scene(int sceneId) const;
  // The clues too.
  std::vector<Thing> allThings() const;
};
const Library& library();

}  // namespace standin::mystery
