#pragma once

#include "engine/input/Input.h"
#include "net/ServerCanvas.h"
#include "ui/UIManager.h"

#include <initializer_list>
#include <utility>

// The keys of a minigame's pause and result, which do what the buttons do: the first one of a frame counts,
// and none behind what the server has to say, nor while it is asked.
template <class Screen>
void AnswerKeys(Screen& screen, std::initializer_list<std::pair<KeyCode, void (Screen::*)()>> answers) {
    if (ServerCanvas::IsSpeaking() || UIManager::Instance()->IsInSight("UIBlock")) return;
    for (const auto& [key, operation] : answers) {
        if (!Input::KeyDown(key)) continue;
        Input::Consume(key);
        return (screen.*operation)();
    }
}
