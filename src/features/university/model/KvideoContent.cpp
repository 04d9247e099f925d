#include "features/university/model/KvideoContent.h"

namespace university {

const KvideoContent KvideoContent::FantasySuites{1, "Fantasy Suites", "suites-tour",
                                                 "features/video_tutorials_zvu/icons/videos/fantasysuites"};
const KvideoContent KvideoContent::WhatAreGems{2, "What are Gems?", "about--gems",
                                               "features/video_tutorials_zvu/icons/videos/gems"};
const KvideoContent KvideoContent::ClothingStore{3, "Clothing Store", "get-dressed",
                                                 "features/video_tutorials_zvu/icons/videos/clothing"};

}  // namespace university
