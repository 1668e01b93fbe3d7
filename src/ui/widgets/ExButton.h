#pragma once

#include "core/consts/Screen.h"
#include "engine/ui/Button.h"

class ExImage;

// The game's button, which is heard when it is clicked.
class ExButton : public Button {
public:
    Consts::ButtonTouchSound TouchSoundType() const { return _touchSoundType; }
    void SetTouchSoundType(Consts::ButtonTouchSound type) { _touchSoundType = type; }
    bool UseOnClickSound() const { return _useOnClickSound; }
    void SetUseOnClickSound(bool use) { _useOnClickSound = use; }
    // The image that shows its state, if it is one of the game's own.
    ExImage* CurrentExImage() const;

    // For buttons of what the game doesn't offer yet.
    void ShowToastNotImplement();

    void OnStarted() override;

    FIELDS(ExButton, _touchSoundType, _useOnClickSound)
    OPERATIONS(ExButton, ShowToastNotImplement)

private:
    void PlaySound();

    Consts::ButtonTouchSound _touchSoundType = Consts::ButtonTouchSound::sfx_button_01;
    bool _useOnClickSound = true;
};
