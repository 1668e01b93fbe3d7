#pragma once

#include "core/consts/Item.h"
#include "engine/base/Ref.h"

#include <optional>
#include <string>
#include <vector>

class GradientEffect;
class Image;
class Object;

// How something that the player can hold or be given is shown, whichever table it stands in.
struct ItemLook {
    std::string icon;
    int grade = 0;
    std::string nameId;

    // None when the table of its type has no such row.
    static std::optional<ItemLook> Of(const std::string& tid, Consts::ITEM_TYPE type);
};

// The colours of a frame: its line, and the two ends of the gradient behind the picture.
struct FrameColours {
    const char* line;
    const char* start;
    const char* end;

    static FrameColours OfHero() { return {"#ffaa46", "#424150", "#151920"}; }
    // Grades go from 1 to 5; any other looks like the first.
    static FrameColours OfGrade(int grade);

    void Paint(Image& lineImage, GradientEffect& gradient) const;
};

namespace Utils {

// The flag of a country; without one that of the first in the table. An unknown one changes nothing.
void ShowFlag(Image& image, const std::string& nationTid);
// One badge for each of the first three ranks, and the last one for all others.
void ShowRankBadge(const std::vector<Ref<Object>>& badges, int rank);

}  // namespace Utils
