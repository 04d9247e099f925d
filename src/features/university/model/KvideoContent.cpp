/*
 * Defines the tutorial videos. The numbers are the ids exchanged with the server about watched
 * videos, so renumbering one would attach the player's history to another video.
 */
#include "features/university/model/KvideoContent.h"

namespace university {

const KvideoContent KvideoContent::FantasySuites{1, "qy.university.lesson.1", "suites-tour",
                                                 "features/video_tutorials_zvu/icons/videos/fantasysuites"};
const KvideoContent KvideoContent::WhatAreGems{2, "qy.university.lesson.2", "about--gems",
                                               "features/video_tutorials_zvu/icons/videos/gems"};
const KvideoContent KvideoContent::ClothingStore{3, "qy.university.lesson.3", "get-dressed",
                                                 "features/video_tutorials_zvu/icons/videos/clothing"};

}  // namespace university
