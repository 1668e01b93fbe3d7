#pragma once

#include "engine/input/KeyCode.h"
#include "ui/UIBase.h"

#include <functional>
#include <utility>

class ExTMPUI;

// Offers to use what the hero stands at. The key or a touch does it at once, and so does automatic play as
// soon as there is nothing to fight.
class UIInteraction final : public UIBase {
public:
    void Show(const UIOptions& options) override;
    void OnEnabled() override { _fillAmount = 0; }
    void OnFrame() override;
    void OnDisabled() override;

    bool IsPress = false;
    void OnStartInteraction();
    void OnCancelInteraction();
    // Completes the interaction when the key has been held long enough.
    Routine InteractionGaugeRoutine(bool isCurPress);
    float FillAmount() const { return _fillAmount; }

    FIELDS(UIInteraction, _targetNameTMP, _keyRect, _keyTMP)
    OPTIONAL_OPERATIONS(UIInteraction, OnStartInteraction, OnCancelInteraction)

private:
    void Complete();

    Ref<ExTMPUI> _targetNameTMP;
    Ref<Object> _keyRect;
    Ref<ExTMPUI> _keyTMP;
    std::function<void()> _completedCallback;
    std::pair<KeyCode, KeyCode> _keyCode{KeyCode::F, KeyCode::F};
    float _fillAmount = 0;
};
