/*
 * Gives a button its click sound: once started, it answers each click with the sound type that is
 * set at that moment.
 */
#include "ui/widgets/ExButton.h"

#include "core/audio/AudioManager.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExImage.h"

ExImage* ExButton::CurrentExImage() const { return dynamic_cast<ExImage*>(TargetGraphic()); }

void ExButton::ShowToastNotImplement() {
    if (UIManager* screens = UIManager::Instance()) screens->ShowToastNotImplement();
}

void ExButton::OnStarted() {
    // The flag counts only at this point; switching it later neither adds nor removes the sound.
    if (_useOnClickSound) OnClick.Add(this, &ExButton::PlaySound);
}

void ExButton::PlaySound() {
    if (AudioManager* audio = AudioManager::Instance()) audio->PlayButtonSound(_touchSoundType);
}
