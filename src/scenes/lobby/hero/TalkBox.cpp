/*
 * Shows lines in a speech bubble and closes it after a time. Both kinds of bubble use ShowLine and
 * the one routine slot, but not alike: the hero's bubble lets a running wait go on under a new
 * line, while the keeper's starts over with each reaction and also plays an animation and a voice.
 */
#include "scenes/lobby/hero/TalkBox.h"

#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

void TalkBox::ShowLine(const std::string& textTid) {
    _talkBox->SetActive(true);
    _talkBoxTMP->SetText(ExtensionMethod::ToTableText(textTid));
    // Comes after the text, since the bubble's size follows from the new line.
    UpdateUILayoutGroup();
}

void TalkBox::UpdateUILayoutGroup() {
    for (const auto& group : _uiLayoutGroup) group->UpdateLayoutGroup();
}

void UICharacterInteraction::SetTalkUI(const std::string& textTid, float seconds) {
    ShowLine(textTid);
    // A line of 5 seconds that is replaced after 3 leaves the next one 2, whatever time that one
    // asks for.
    if (!_talking.Running()) _talking.Restart(*this, HideAfter(seconds));
}

void UICharacterInteraction::StopTalk() {
    CloseTalkBox();
    _talking.Stop();
}

Routine UICharacterInteraction::HideAfter(float seconds) {
    co_await Seconds(seconds);
    CloseTalkBox();
}

void UINpcInteraction::SetData(Animator* animator, NpcInteraction interaction) {
    _animator = animator;
    _interaction = std::move(interaction);
}

void UINpcInteraction::React(const std::vector<NpcInteractionData>& reactions) {
    if (reactions.empty()) return;
    const int drawn = Random::Range(0, static_cast<int>(reactions.size()));
    // Ends the wait of the reaction before, which would otherwise close the bubble under the new
    // line.
    _talking.Restart(*this, Talk(reactions[drawn]));
}

Routine UINpcInteraction::Talk(NpcInteractionData reaction) {
    if (_animator) _animator->Play(reaction.AnimationName);
    if (reaction.DialogueTid.empty())
        CloseTalkBox();
    else
        ShowLine(reaction.DialogueTid);

    AudioManager& audio = *AudioManager::Instance();
    // The last voice stops even when the new reaction has none; the key is then empty and nothing
    // is left to stop.
    if (!_beforeVoiceKey.empty()) audio.StopAudio(_beforeVoiceKey);
    _beforeVoiceKey = reaction.SoundFileName;
    if (!_beforeVoiceKey.empty()) audio.PoolPlayAudio(_beforeVoiceKey);

    co_await Seconds(reaction.TextDuringTime);
    CloseTalkBox();
}
