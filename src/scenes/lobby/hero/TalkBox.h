#pragma once

#include "engine/object/Component.h"
#include "ui/widgets/NpcInteraction.h"

#include <string>
#include <vector>

class Animator;
class ExTMPUI;
class UILayoutGroup;

// A speech bubble that is as large as its line.
class TalkBox : public Component {
public:
    void UpdateUILayoutGroup();
    void CloseTalkBox() { _talkBox->SetActive(false); }

    FIELDS(TalkBox, _talkBox, _talkBoxTMP, _uiLayoutGroup)

protected:
    void ShowLine(const std::string& textTid);

    RoutineSlot _talking;

private:
    Ref<Object> _talkBox;
    Ref<ExTMPUI> _talkBoxTMP;
    std::vector<Ref<UILayoutGroup>> _uiLayoutGroup;
};

// What the lobby's hero says.
class UICharacterInteraction final : public TalkBox {
public:
    // A line that takes the place of another one goes when that would have.
    void SetTalkUI(const std::string& textTid, float seconds);
    void StopTalk();

    void OnCreated() override { CloseTalkBox(); }
    void OnDisabled() override { StopTalk(); }

private:
    Routine HideAfter(float seconds);
};

// What the keeper of a workshop says and does: one of his reactions, by chance.
class UINpcInteraction final : public TalkBox {
public:
    void SetData(Animator* animator, NpcInteraction interaction);
    void WelcomAction() { React(_interaction.WelcomeInteraction); }
    void BuyAction() { React(_interaction.BuyInteraction); }
    void TouchAction() { React(_interaction.TouchInteraction); }

    OPTIONAL_OPERATIONS(UINpcInteraction, WelcomAction, TouchAction)

private:
    void React(const std::vector<NpcInteractionData>& reactions);
    Routine Talk(NpcInteractionData reaction);

    NpcInteraction _interaction;
    Ref<Animator> _animator;
    std::string _beforeVoiceKey;
};
