#pragma once

#include "core/pools/MultiObjectPool.h"
#include "engine/base/Fields.h"
#include "engine/render/Renderer.h"

#include <vector>

// Lets copies of some sprites drift across its object, each way, at heights and speeds by chance. A pair of
// numbers is the least and the most.
class RandomCloud final : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(RandomCloud, _originClouds, _hightStart, _leftStart, _rightStart, _startCount, _randomSpeed,
           _randomCoolTime, _visibleValue)

private:
    struct Cloud {
        int key;
        Ref<SpriteRenderer> sprite;
    };

    Routine LaunchOnAndOn();
    void Launch();
    Routine Fly(Cloud cloud);
    float OpacityAt(float progress) const;
    void Land(const Cloud& cloud);

    std::vector<Ref<SpriteRenderer>> _originClouds;
    glm::vec2 _hightStart{0};
    glm::vec2 _leftStart{0};
    glm::vec2 _rightStart{0};
    int _startCount = 0;
    glm::vec2 _randomSpeed{1};
    glm::vec2 _randomCoolTime{1};
    glm::vec2 _visibleValue{0, 1};  // the shares of its way up to which a cloud fades in, and from which out

    MultiObjectPool<int, SpriteRenderer> _clouds;
    std::vector<Cloud> _pool;  // in flight
};
