/*
 * Picks the footstep sounds for a kind of feet; a kind without a case gets an empty list.
 */
#include "core/Consts.h"

namespace Consts::SoundArray {

TextList GetFootSoundArray(FOOT_TYPE type) {
    // Static, because the returned span only points at the array.
    static constexpr std::array<const char*, 1> kkaebigong = {"foot_kkaebigong"};
    switch (type) {
        case FOOT_TYPE::foot_basic: return FootBasicSoundArray;
        case FOOT_TYPE::foot_kkaebigong: return kkaebigong;
        default: return {};
    }
}

}  // namespace Consts::SoundArray
