#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "platform/formats/Json.h"
#include "platform/glaze/skeleton/SkeletonData.h"
#include "platform/picture/PictureFile.h"
#include "platform/text/TextLayout.h"
#include "standin/art/Motion.h"
#include "standin/art/Paint.h"
#include "standin/art/Svg.h"
#include "standin/art/TextureList.h"

namespace standin {

TEST(Svg, pathsInAllTheirForms) {
  struct Case {
    const char* data;
    Rect bounds;
  };
  const Case cases[] = {
      {"M1 2L11,2V22H1z", {1, 2, 10, 20}},
      {"m1 2l10 0v20h-10z", {1, 2, 10, 20}},
      {"m5 5 10 0 0 10", {5, 5, 10, 10}},
      {"M0 0c0 0 10 0 10 10s0 10-10 10", {0, 0, 10, 20}},
      {"M0 5a5 5 0 1010 0 5 5 0 10-10 0", {0, 0, 10, 10}},
      {"M.5.5l1-1", {0.5, -0.5, 1, 1}},
      {"M0 0L4 4 oops", {0, 0, 4, 4}},
  };
  for (const Case& each : cases) {
    Rect bounds = pathOf(each.data).bounds();
    for (auto [found, wanted] : {std::pair{bounds.x, each.bounds.x},
                                 {bounds.y, each.bounds.y},
                                 {bounds.width, each.bounds.width},
                                 {bounds.height, each.bounds.height}}) {
      EXPECT_NEAR(found, wanted, 0.01) << each.data;
    }
  }
}

namespace artTest_cpp {

// Draws all textures, on one sheet for each manifest.
void writeSheets(const std::string& stFolder) {
  constexpr int kWidth = 1900, kMost = 240, kLine = 16, kGap = 10;
  struct Placed {
    Picture picture;
    std::string name;
    int x, y;
  };
  for (const auto& [folder, manifest] : textureList().mp_folder_manifest) {
    std::vector<Placed> placed;
    int x = kGap, y = kGap, heightRow = 0;
    for (const std::string& name : manifest.rgtexture) {
      Look look = lookOf(name);
      Picture picture = paint(look, std::min(0.5, kMost / std::max(look.width, look.height)));
      int width = std::max(picture.width(), 100);
      if (x + width > kWidth) x = kGap, y += heightRow + kLine + kGap, heightRow = 0;
      placed.push_back({picture, name.substr(std::min(folder.size() + 1, name.size())), x, y});
      x += width + kGap;
      heightRow = std::max(heightRow, picture.height());
    }
    if (placed.empty()) continue;
    Canvas canvas(Picture(kWidth, y + heightRow + kLine + kGap, 0xFF000000 | theme::kPlum));
    for (const Placed& each : placed) canvas.draw(each.picture, Matrix::translation(each.x, each.y));
    Picture sheet = canvas.finish();
    for (const Placed& each : placed) {
      platform::TextLayout label;
      label.setText(each.name, {.size = 10, .color = theme::kCream});
      label.draw(sheet, each.x, each.y + each.picture.height());
    }
    std::string file = folder;
    std::replace(file.begin(), file.end(), '/', '_');
    std::ofstream(text(stFolder, "/art_", file, ".png"), std::ios::binary) << writePng(sheet);
  }
}

}  // namespace artTest_cpp

// Everything that the client may ask for can be drawn, and is large enough for the way in which it is stretched. To
// look at all of it: PICTURES=/tmp build/release/tests --gtest_filter='Art*'
TEST(Art, eachTextureHasALook) {
  std::map<std::string, std::vector<Look>> mp_kind_ends;  // the first and the last of each kind
  for (const auto& [folder, manifest] : textureList().mp_folder_manifest) {
    for (const std::string& name : manifest.rgtexture) {
      Look look = lookOf(name);
      EXPECT_GT(look.width, look.left + look.right) << name;
      EXPECT_GT(look.height, look.top + look.bottom) << name;
      std::vector<Look>& ends = mp_kind_ends[look.kind];
      ends.resize(std::min<std::size_t>(ends.size(), 1));
      ends.push_back(look);
    }
  }
  for (const auto& [kind, ends] : mp_kind_ends) {
    for (const Look& look : ends) {
      constexpr double kScale = 768. / 2160 / 4;
      Picture picture = paint(look, kScale);
      EXPECT_EQ(picture.width(), std::max(1, int(look.width * kScale))) << look.name;
      EXPECT_EQ(picture.height(), std::max(1, int(look.height * kScale))) << look.name;
    }
  }
  if (const char* stFolder = std::getenv("PICTURES")) artTest_cpp::writeSheets(stFolder);
}

// The client can read each rig, and finds everything in it that textures.txt promises.
TEST(Art, eachRigHasItsAnimations) {
  for (const auto& [name, listed] : textureList().mp_texture_armatures) {
    std::optional<Rig> rig = rigOf(name);
    if (!rig) continue;
    std::string file = skeletonFile(name);
    std::string_view bytes = file;
    Ref<glaze::SkeletonData> skeleton = glaze::SkeletonData::read(glaze::takeLastObject(bytes));
    for (const glaze::SkeletonData::Picture& picture : skeleton->rgpicture) {
      EXPECT_EQ(std::ranges::count(rig->pieces, picture.name, &Rig::Piece::name), 1) << name << " " << picture.name;
    }
    for (const ListedArmature& armature : listed) {
      auto read = std::ranges::find(skeleton->rgarmature, armature.name, &glaze::SkeletonArmature::name);
      ASSERT_NE(read, skeleton->rgarmature.end()) << name << " " << armature.name;
      for (const std::string& animation : armature.rganimation) {
        EXPECT_TRUE(read->animation(animation)) << name << " " << animation;
      }
    }
  }
}

// A string in the source that begins with a manifest's folder must be a listed name, or the beginning of names that are
// assembled.
TEST(Art, eachTextureThatTheSourceNamesIsListed) {
  std::set<std::string> listed;
  for (const auto& [folder, manifest] : textureList().mp_folder_manifest) {
    listed.insert(folder + "/manifest");
    for (const auto* names : {&manifest.rgtexture, &manifest.rgatlas, &manifest.rgfolder}) {
      listed.insert(names->begin(), names->end());
    }
  }
  auto fLacking = [&](std::string name) {
    if (name.ends_with(".pex") || name.ends_with(".fnt") || name.ends_with(".png")) name.resize(name.size() - 4);
    if (auto next = listed.lower_bound(name); next != listed.end() && next->starts_with(name)) return false;
    if (name.find('/') == name.rfind('/')) return false;  // a link: "profile/friends"
    for (std::size_t i = 0; (i = name.find('/', i + 1)) != name.npos;) {
      if (textureList().mp_folder_manifest.contains(name.substr(0, i))) return true;
    }
    return false;
  };
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    std::string path = file.path().string();
    if (!path.ends_with(".cpp") && !path.ends_with(".h") && !path.ends_with(".inc")) continue;
    if (path.ends_with("Test.cpp") || path.starts_with("src/testing/")) continue;
    std::ifstream source(path);
    for (std::string line; std::getline(source, line);) {
      if (line.starts_with("#include")) continue;
      line = line.substr(0, line.find("// "));
      for (std::size_t begin, end = 0; (begin = line.find('"', end)) != line.npos; ++end) {
        if ((end = line.find('"', begin + 1)) == line.npos) break;
        std::string name = line.substr(begin + 1, end - begin - 1);
        EXPECT_FALSE(fLacking(name)) << path << " names " << name << ", which no textures.txt lists";
      }
    }
  }
}

}  // namespace standin
