#pragma once

#include "core/input/InputManager.h"
#include "engine/audio/AudioSource.h"
#include "ui/UIBase.h"
#include "ui/widgets/ExTMPUI.h"

// The banner after a stat was raised. Whoever opens it has taken the keys away; it gives them back when it
// goes.
//
// Options: Data (its text).
class UIStatUpgradeResultUI final : public UIBase {
public:
    void Show(const UIOptions& options) override {
        if (const Value* text = options.Find(UIOption::Data)) _topText->SetText(text->Get<std::string>());
        _audioClip->SetTime(0.8f);
        _audioClip->Play();
    }
    void OnDisabled() override {
        if (InputManager* input = InputManager::Instance()) input->SetEnableInput(true);
    }

    FIELDS(UIStatUpgradeResultUI, _topText, _audioClip)

private:
    Ref<ExTMPUI> _topText;
    Ref<AudioSource> _audioClip;
};
