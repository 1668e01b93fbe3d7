#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class Animator;
class Button;
class ExTMPUI;

// The panels below a chat, which holds still until the player has acted on one.

// Two answers to choose from, or one.
class UISarnTalkChoice final : public Component {
public:
    std::function<void(int answer)> OnClickUserChoice;

    void UpdateUI(const std::string& tid);
    // The answer counts when its button has shown that it was pressed.
    void OnClickChoice(int answer);

    FIELDS(UISarnTalkChoice, _userChoice1Button, _userChoice2Button, _userChoice1Tmp, _userChoice2Tmp)
    OPTIONAL_FIELDS(UISarnTalkChoice, _selectAnimatorArray)
    OPERATIONS(UISarnTalkChoice, OnClickChoice)

private:
    Routine Press(int answer);

    Ref<Button> _userChoice1Button;
    Ref<Button> _userChoice2Button;
    Ref<ExTMPUI> _userChoice1Tmp;
    Ref<ExTMPUI> _userChoice2Tmp;
    std::vector<Ref<Animator>> _selectAnimatorArray;
    RoutineSlot _animationRoutine;
};

// Something to think about before the chat goes on.
class UISarnTalkThink final : public Component {
public:
    std::function<void()> OnClickThink;

    void UpdateUI(const std::string& tid);
    void OnClickThinkButton();

    FIELDS(UISarnTalkThink, _thinkTmp)
    OPERATIONS(UISarnTalkThink, OnClickThinkButton)

private:
    Ref<ExTMPUI> _thinkTmp;
};

// Leads from a chat into a story of its hero. That the story was seen counts when the server knows it.
class UISarnTalkGoStory final : public Component {
public:
    void Show(const std::string& tid, std::function<void()> onStart, std::function<void(bool isSaved)> onEnd);
    void OnClickGoStoryButton();

    FIELDS(UISarnTalkGoStory, _storyText)
    OPERATIONS(UISarnTalkGoStory, OnClickGoStoryButton)

private:
    void OnSequenceStart();
    void OnSequenceEnd();

    Ref<ExTMPUI> _storyText;
    std::string _tid;
    std::string _stageTid;
    bool _hasStarted = false;
    std::function<void()> _onSequenceStart;
    std::function<void(bool isSaved)> _onSequenceEnd;
};
