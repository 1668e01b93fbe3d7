#pragma once

#include "engine/render/Picture.h"

#include <memory>
#include <string>

// A short text as a picture, for the labels of things without art. Labels are kept for the whole run; none
// where there is no font.
std::shared_ptr<const Picture> LabelPicture(const std::string& text);
