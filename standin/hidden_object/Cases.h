#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "standin/people/Portrait.h"

// The books of the hidden-object slot, as cases.txt describes them.
namespace standin::mystery {

struct Thing {
  std::string stEmoji, stName;
  // The name of its picture and of its text: "top_hat".
  std::string key() const;
};

struct Page {
  Sitter sitter;
  std::string stSpeaker, stText;
  int scene;  // the scene that follows it; for the closing page the number after the last scene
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
  std::vector<Thing> things;  // can be hidden in any scene
  std::vector<Case> cases;

  // These functions find the book with a scene, and the scene itself. Scenes are counted from 1.
  const Case& caseOfScene(int sceneId) const;
  const Scene& scene(int sceneId) const;
  // All things of the book, including its clues.
  std::vector<Thing> allThings() const;
};
const Library& library();

}  // namespace standin::mystery
