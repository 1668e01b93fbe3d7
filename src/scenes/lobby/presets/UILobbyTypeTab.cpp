/*
 * Switches a tab between its two looks and passes its click to the owner, which decides what gets
 * turned on.
 */
#include "scenes/lobby/presets/UILobbyTypeTab.h"

#include "core/Call.h"
#include "engine/animation/Animator.h"
#include "ui/helpers/Shown.h"

void UILobbyTypeTab::InitTab(int index, std::function<void(int)> pressed) {
    Off();
    InitTab([index, pressed] { pressed(index); });
}

void UILobbyTypeTab::On() { ShowLook(_inOn = true); }
void UILobbyTypeTab::Off() { ShowLook(_inOn = false); }
void UILobbyTypeTab::Refresh() { ShowLook(false); }
void UILobbyTypeTab::OnClickTab() { Call(_pressed); }

void UILobbyTypeTab::ShowLook(bool isOn) {
    if (!_anim) {
        SetShown(_on, isOn);
        return SetShown(_off, !isOn);
    }
    // On plays from its start; off jumps to the end of its state and stands still there with speed
    // 0.
    _anim->speed = isOn ? 1 : 0;
    _anim->Play(isOn ? "MenuButton_On" : "MenuButton_Off", -1, isOn ? 0 : 1);
}
