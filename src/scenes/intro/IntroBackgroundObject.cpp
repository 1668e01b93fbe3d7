/*
 * Places each figure once, on creation, by mixing its two stored positions according to the
 * screen's shape.
 */
#include "scenes/intro/IntroBackgroundObject.h"

#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

void IntroBackgroundObject::OnCreated() {
    constexpr float narrow = 4.0f / 3, wide = 16.0f / 9;
    // An aspect of 1.6 gives (1.6 - 1.333) / 0.444 = 0.6. The clamp keeps figures from moving past
    // either place.
    const float share = std::clamp((Screen::Aspect() - narrow) / (wide - narrow), 0.0f, 1.0f);
    // The shortest list sets the count, so lists of unequal length are never read past their end.
    const std::size_t count =
        std::min({_characterList.size(), _characterPositionMaxList.size(), _characterPositionMinList.size()});
    for (std::size_t i = 0; i < count; ++i)
        if (_characterList[i])
            RectTransform::Of(*_characterList[i])
                .SetAnchoredPosition(
                    glm::mix(_characterPositionMinList[i], _characterPositionMaxList[i], share));
}
