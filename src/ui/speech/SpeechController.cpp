/*
 * Plays speech rows one after another and keeps its balloons in a pool. SpeechRoutine finds the
 * targets of a row and starts a routine for each through ShowSpeechBalloon or ShowSpeechBox, which
 * record the handle in _speeches; IsSpeaking looks there to tell when the next row may begin. A
 * balloon in use is listed in _displayBalloonDict under its speech id and otherwise lies in
 * _balloonStack. SpeakInBalloon puts it back when it is done, StopRoutine and CloseSpeech when
 * they end a speech early.
 */
#include "ui/speech/SpeechController.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/GenPrefab.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/UISpeech.h"
#include "core/GameManager.h"
#include "core/ResourceManager.h"
#include "core/text/TextHelpers.h"
#include "tables/battle/SpeechRows.h"

namespace {

using ExtensionMethod::ToTableText;

constexpr int BalloonsAtOnce = 4;

std::string IdOf(const Object& target) { return std::to_string(target.Id()); }

bool IsNamed(const AIModule& unit, const std::vector<std::string>& tids) {
    return std::ranges::find(tids, unit.TableKey()) != tids.end();
}

}  // namespace

Routine SpeechController::SpeechRoutine(std::vector<const Speech_TableData*> rows, std::string taskGroup) {
    using enum Consts::SPEECH_TYPE;
    for (const Speech_TableData* row : rows) {
        // A null row ends the whole sequence, and the check must come before the row is read.
        if (!row) break;
        // Only a box in the first row interrupts. A balloon in the first row waits for running
        // speeches, as all later rows do.
        if (row == rows.front() && row->speech_type == box) {
            // A hero cuts the others short.
            _speeches.clear();
            for (UISpeechBox* one : Boxes()) one->Close();
        } else {
            while (IsSpeaking()) co_await NextFrame();
        }
        if (row->speech_type == box) {
            for (const std::string& hero : row->speech_target_id) ShowSpeechBox(*row, hero);
            continue;
        }
        const std::string& text = row->GetStringId();
        const int delay = row->GetDelayTime();
        std::vector<Ref<Object>> targets;
        // Without a task group no monster is waited for, and only the targets from FindTargets
        // remain.
        if (row->speechtarget == Consts::SPEECHTARGET::Monster && !taskGroup.empty())
            co_await WaitForMonsters(row->speech_target_id, taskGroup, targets);
        for (const Ref<Object>& target : FindTargets(*row)) targets.push_back(target);
        for (const Ref<Object>& target : targets) {
            // Waiting for one monster can take many frames, in which a target found earlier may
            // have gone.
            if (!target) continue;
            // A hero who waits to be swapped in has no place for a balloon.
            if (const auto* hero = target->Get<AIModule>(); hero && !hero->ActiveInHierarchy())
                ShowSpeechBox(*row, hero->TableKey());
            else
                ShowSpeechBalloon(*target, text, row->speech_display_time, delay);
        }
    }
}

// The ids and the group name are copied because this runs over many frames. The result goes into
// the caller's own list, so the caller has to await this routine and keep the list alive.
Routine SpeechController::WaitForMonsters(std::vector<std::string> tids, std::string taskGroup,
                                          std::vector<Ref<Object>>& found) {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    const GenPrefab* group = battle ? battle->GetGenPrefab(taskGroup) : nullptr;
    if (!group) co_return;
    std::vector<Ref<AIModule>> monsters;
    // The matches are collected before the first wait, so the group's map is not walked across
    // frames while it may change.
    for (const auto& [number, monster] : group->AreaObject())
        if (IsNamed(*monster, tids)) monsters.emplace_back(monster);
    // They are awaited in turn, so the slowest one holds up the line for all. A monster that
    // vanishes meanwhile ends its wait and is left out.
    for (const Ref<AIModule>& monster : monsters) {
        while (monster && !monster->ActiveInHierarchy()) co_await NextFrame();
        if (monster && monster->isActive()) found.emplace_back(&monster->GetObject());
    }
}

std::vector<Ref<Object>> SpeechController::FindTargets(const Speech_TableData& row) const {
    using Kind = Consts::SPEECHTARGET;
    std::vector<Ref<Object>> targets;
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle || row.speechtarget == Kind::Object) return targets;
    if (row.speechtarget == Kind::Player) {
        for (AIModule* hero : battle->PlayerArray())
            if (IsNamed(*hero, row.speech_target_id)) targets.emplace_back(&hero->GetObject());
        // If none of the named heroes is in the party, the selected one speaks instead.
        if (targets.empty() && battle->SelectModule())
            targets.emplace_back(&battle->SelectModule()->GetObject());
    } else if (const EventController* script = battle->EventController()) {
        // One id can stand for several places, and each becomes a target with its own balloon.
        for (const std::string& tid : row.speech_target_id)
            for (Object* place : script->GetSpawnTr(tid)) targets.emplace_back(place);
    }
    return targets;
}

RoutineHandle SpeechController::ShowSpeechBalloon(Object& target, const std::string& textId, int displayTime,
                                                  int delayTime) {
    // Recording the handle makes IsSpeaking count this speech. A new speech over the same object
    // takes the place of the old handle.
    return _speeches.Set(IdOf(target),
                         StartRoutine(SpeakInBalloon(&target, ToTableText(textId), displayTime, delayTime)));
}

RoutineHandle SpeechController::ShowSpeechBox(const Speech_TableData& row, const std::string& heroTid) {
    return _speeches.Set(heroTid, StartRoutine(SpeakInBox(heroTid, ToTableText(row.GetStringId()),
                                                          row.speech_display_time, row.GetDelayTime())));
}

void SpeechController::ShowSpeechOutSide(Object& target, const std::string& textId, int displayTime,
                                         int delayTime) {
    // A finished speech stays listed until IsSpeaking clears it out, so it is the running state
    // that counts here.
    if (!_speeches.Get(IdOf(target)).Running()) ShowSpeechBalloon(target, textId, displayTime, delayTime);
}

Routine SpeechController::SpeakInBalloon(Ref<Object> target, std::string text, int displayTime,
                                         int delayTime) {
    // The id is worked out at the start, because the target may be gone when the balloon is given
    // back.
    const std::string id = IdOf(*target);
    const Ref<UISpeech> balloon = TakeBalloon(id);
    if (!balloon) co_return;
    balloon->Show(*target, text, displayTime, delayTime);
    while (balloon && balloon->Activated) co_await NextFrame();
    // Two speeches over one object share a balloon and both wait for it here. Only the first to
    // finish still finds the entry, so the balloon does not get onto the stack twice.
    if (_displayBalloonDict.Remove(id)) _balloonStack.push_back(balloon);
}

Routine SpeechController::SpeakInBox(std::string heroTid, std::string text, int displayTime, int delayTime) {
    // All heroes share the first box.
    const auto boxes = Boxes();
    // Without a battle or a box the routine ends at once, and the sequence is not held up.
    const Ref<UISpeechBox> box = boxes.empty() ? nullptr : boxes.front();
    if (box) box->Show(heroTid, text, displayTime, delayTime);
    while (box && box->Activated) co_await NextFrame();
}

// The balloon that speaks there already, or a free one.
UISpeech* SpeechController::TakeBalloon(const std::string& speechId) {
    if (UISpeech* speaking = _displayBalloonDict.Get(speechId)) return speaking;
    if (_balloonStack.empty()) AddBalloons();
    if (_balloonStack.empty()) return nullptr;
    // The reference is copied before pop_back destroys the entry on the stack.
    const Ref<UISpeech> balloon = _balloonStack.back();
    _balloonStack.pop_back();
    return _displayBalloonDict.Set(speechId, balloon);
}

void SpeechController::AddBalloons() {
    ResourceManager* resources = ResourceManager::Instance();
    // The first call makes UISpeech_0 to UISpeech_3, the next UISpeech_4 to UISpeech_7. If one
    // cannot be made, those before it stay usable.
    for (int i = 0; resources && i < BalloonsAtOnce; ++i) {
        Object* made = resources->Create("UISpeech", &GetObject());
        if (!made) return;
        made->SetName("UISpeech_" + std::to_string(_balloonCount++));
        made->SetActive(false);
        _balloonStack.emplace_back(made->Get<UISpeech>());
    }
}

bool SpeechController::IsSpeaking() {
    // Drops finished speeches while it looks, so asking also tidies the map; erase returns the
    // next entry to go on with.
    for (auto speech = _speeches.begin(); speech != _speeches.end();)
        speech = speech->second.Running() ? std::next(speech) : _speeches.erase(speech);
    return !_speeches.empty();
}

void SpeechController::StopRoutine() {
    StopAllRoutines();
    _speeches.clear();
    // The routines that would have given these balloons back have just been stopped, so it is done
    // here.
    for (const auto& [id, balloon] : _displayBalloonDict) {
        if (!balloon) continue;
        balloon->Close();
        _balloonStack.push_back(balloon);
    }
    _displayBalloonDict.clear();
    for (UISpeechBox* box : Boxes()) box->Close();
}

void SpeechController::CloseSpeech(const std::string& speechId) {
    // Once stopped, the routine no longer returns its balloon, which is why the end of this method
    // does.
    if (const RoutineHandle* speech = _speeches.Find(speechId)) speech->Stop();
    _speeches.Remove(speechId);
    for (UISpeechBox* box : Boxes())
        if (box->SpeechId() == speechId) box->Close();
    const Ref<UISpeech> balloon = _displayBalloonDict.Get(speechId);
    if (!balloon) return;
    balloon->Close();
    _displayBalloonDict.Remove(speechId);
    _balloonStack.push_back(balloon);
}

// Looked up anew on each call, because the boxes belong to the canvas of the current battle;
// without one the list is empty and callers have nothing to close.
std::vector<UISpeechBox*> SpeechController::Boxes() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    const CombatCanvas* canvas = battle ? battle->CombatCanvas() : nullptr;
    return canvas && canvas->SpeechBoxParent ? canvas->SpeechBoxParent->GetAllInChildren<UISpeechBox>()
                                             : std::vector<UISpeechBox*>();
}
