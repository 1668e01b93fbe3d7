#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

class Animator;

// The entrance of a boss. While its object is shown the battle stands still and takes no input; its animation
// ends it. One that comes during a story waits for the story's end, and then plays over the running battle.
class UIBossScene final : public Component {
public:
    // Without a key the callback doesn't wait for the end.
    void Init(const std::string& key, std::function<void()> callBack);
    void End() { SetActive(false); }

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(UIBossScene, _animator, _clip)
    OPTIONAL_OPERATIONS(UIBossScene, End)

private:
    void Play(bool playing);
    Routine WaitStoryEnd();

    Ref<Animator> _animator;
    std::string _clip;  // its sound
    std::function<void()> _callBack;
    bool _isOpen = false;
};
