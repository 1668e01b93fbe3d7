/*
 * Compares the window with how it was in the frame before, once the game has loaded on Windows,
 * and runs the kept actions when that has changed.
 */
#include "core/WindowScreenModeChecker.h"

#include "core/GameManager.h"
#include "engine/window/Screen.h"

void WindowScreenModeChecker::AddChangeScreenModeEvent(const std::string& key, Referable* owner,
                                                       std::function<void()> action) {
    const Action* known = _screenModeChangeDic.Find(key);
    // A second action for a key is ignored while the first one's owner lives.
    if (!known || !known->owner) _screenModeChangeDic.Set(key, {owner, std::move(action)});
}

void WindowScreenModeChecker::OnFrame() {
    const GameManager* game = GameManager::Instance();
    if (!game || !game->IsLoadComplete() || game->CurrentPlatform() != Consts::BuildPlatform::Windows) return;
    const bool isFullScreen = Screen::FullScreen();
    // The first frame only notes the state, since there is nothing to compare it with. The loop
    // runs over a copy, so an action may add others meanwhile.
    if (std::exchange(_isInit, true) && isFullScreen != _isFullScreen)
        for (const auto& [key, action] : OrderedMap(_screenModeChangeDic))
            if (action.owner) action.run();
    _isFullScreen = isFullScreen;
}
