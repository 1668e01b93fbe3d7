#pragma once

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"

#include <string>
#include <vector>

// Now and then plays one of some states, by chance, on the second layer of an ornament's animator.
class AnimationRandomPlay final : public Component {
public:
    void OnEnabled() override {
        if (!_animationList.empty()) _playing.Restart(*this, PlayOnAndOn());
    }

    FIELDS(AnimationRandomPlay, _ani, _animationList, _delay)

private:
    Routine PlayOnAndOn() {
        while (true) {
            const int pick = Random::Range(0, static_cast<int>(_animationList.size()));
            _ani->Play(_animationList[pick], 1);
            co_await Seconds(_delay);
        }
    }

    Ref<Animator> _ani;
    std::vector<std::string> _animationList;
    float _delay = 3;
    RoutineSlot _playing;
};
