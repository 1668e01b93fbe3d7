/*
 * Holds the three panels that ask the player to act: choose an answer, confirm a thought or watch
 * a story. Each takes its text from the line with the given id and reports back through callbacks
 * its owner has set. The story panel also stores the progress on the server before it reports the
 * end, unless the stage has no index to store.
 */
#include "messenger/SarnTalkPanels.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/account/AccountName.h"
#include "state/helpers/HeroHelpers.h"
#include "tables/TidParts.h"
#include "tables/battle/Stage_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"
#include "tables/screens/SarnTalk_Table.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/PlayToEnd.h"

using namespace shorthands;

namespace {

// The account name goes in after the lookup, because its place is in the table's text, not in the
// id.
std::string Words(const std::string& textTid) {
    return WithAccountName(ExtensionMethod::ToTableText(textTid));
}

}  // namespace

void UISarnTalkChoice::UpdateUI(const std::string& tid) {
    const auto* line = Tables().SarnTalk_Table().TryGetData(tid);
    if (!line) return;
    _userChoice1Button->SetActive(!line->option_id_01.empty());
    _userChoice2Button->SetActive(!line->option_id_02.empty());
    _userChoice1Tmp->SetText(Words(line->option_id_01));
    _userChoice2Tmp->SetText(Words(line->option_id_02));
}

void UISarnTalkChoice::OnClickChoice(int answer) {
    // While the press animation runs, further clicks are dropped, so the first answer stands.
    if (!_animationRoutine.Running()) _animationRoutine.Restart(*this, Press(answer));
}

Routine UISarnTalkChoice::Press(int answer) {
    co_await PlayToEnd(ItemAt(_selectAnimatorArray, answer), "Pressed");
    // A copy, so that a listener may assign OnClickUserChoice anew while it is being called.
    const auto tell = OnClickUserChoice;
    SetActive(false);
    Call(tell, answer);
}

// The panel hides itself when the line is unknown or not of type Think.
void UISarnTalkThink::UpdateUI(const std::string& tid) {
    const auto* line = Tables().SarnTalk_Table().TryGetData(tid);
    const bool isThought = line && line->chat_type == Consts::SEQUENCE_TYPE::Think;
    SetActive(isThought);
    if (isThought) _thinkTmp->SetText(Words(line->option_id_01));
}

void UISarnTalkThink::OnClickThinkButton() { Call(OnClickThink); }

void UISarnTalkGoStory::Show(const std::string& tid, std::function<void()> onStart,
                             std::function<void(bool)> onEnd) {
    _tid = tid;
    _onSequenceStart = std::move(onStart);
    _onSequenceEnd = std::move(onEnd);
    if (const auto* line = Tables().SarnTalk_Table().TryGetData(tid))
        _storyText->SetText(Words(line->option_id_01));
}

void UISarnTalkGoStory::OnClickGoStoryButton() {
    const auto* line = Tables().SarnTalk_Table().TryGetData(_tid);
    const auto* stage = line ? Tables().Stage_Table().TryGetData(line->next_stage_01) : nullptr;
    if (!stage) return;
    _stageTid = stage->tid;
    // Reset for each try; OnSequenceStart sets it, and OnSequenceEnd tells by it whether anything
    // was played.
    _hasStarted = false;
    Utils::PlayMemorialSequence(stage->stage_scene, Guard(this, [this] { OnSequenceStart(); }),
                                Guard(this, [this] { OnSequenceEnd(); }));
}

void UISarnTalkGoStory::OnSequenceStart() {
    _hasStarted = true;
    Call(_onSequenceStart);
}

// Ends in one of three ways: a toast without the callback, so the offer stays open; true at once
// when the stage has no index from 1 up; or the outcome of the server request.
void UISarnTalkGoStory::OnSequenceEnd() {
    // There was nothing to see.
    if (!_hasStarted) return Toast("str_ui_talk_story_missing");
    const auto end = _onSequenceEnd;
    const int index = Tables().SarnTalk_Profile_Table().GetMemorialStageIndex(_stageTid);
    if (index < 1) return Call(end, true);
    // The hero's id is put together from two parts of the stage id: parts 12 and 3 would give
    // CH_12_3.
    const std::string hero = fmt::format("CH_{}_{}", TidPart(_stageTid, 1), TidPart(_stageTid, 2));
    RestApiManager::Instance()->SetLikeAbilityIndex(hero, index).WhenEnded(end);
}
