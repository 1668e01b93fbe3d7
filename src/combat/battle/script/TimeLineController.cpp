/*
 * Plays the timelines of a cut-scene one after another and calls back after the last. PlayTimeLine
 * picks the list for a key, Play starts the entry at the current index, and NextTimLineCheck stops
 * it and moves on, called either by the timeline's own stop or by the end of its story. StopPack
 * raises a running number, by which callbacks of an entry that is over are recognised and dropped.
 */
#include "combat/battle/script/TimeLineController.h"

#include "core/Call.h"
#include "core/GameManager.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/base/Log.h"
#include "tables/TableManager.h"
#include "tables/screens/Sequence_Table.h"

void TimeLineController::OnCreated() {
    if (_playableDirectorPackDic.empty()) SortTimeLine();
    // Timelines are started by Play, so they must not start by themselves when their objects are
    // enabled.
    for (const auto& [key, packs] : _playableDirectorPackDic)
        for (const PlayableDirectorPack& pack : packs)
            if (pack.PlayableDirectors) pack.PlayableDirectors->playOnEnable = false;
}

void TimeLineController::SortTimeLine() {
    _playableDirectorPackDic.clear();
    for (const Object* cutScene : GetObject().Children())
        for (const Object* part : cutScene->Children()) {
            auto* player = part->Get<TimelinePlayer>();
            if (!player) continue;
            const Object* mark = part->Children().empty() ? nullptr : part->Children().front();
            const bool namesStory = mark && mark->Components().empty() && mark->Children().empty();
            _playableDirectorPackDic[cutScene->Name()].push_back({player, namesStory ? mark->Name() : ""});
        }
}

void TimeLineController::PlayTimeLine(const std::string& key, std::function<void()> callBack) {
    // This comes before the list and index change, because StopPack finds the running timeline
    // through them.
    StopPack();
    _callBack = std::move(callBack);
    _playableDirector = _playableDirectorPackDic.Get(key);
    _timeLinePlayIndex = 0;
    // An unknown key leaves an empty list, so Play goes straight to its end and the callback still
    // runs.
    if (_playableDirector.empty()) Log::Error("The stage has no timeline \"{}\"", key);
    ShowSwipeObjects(false);
    Play();
}

void TimeLineController::Play() {
    if (_timeLinePlayIndex >= _playableDirector.size()) {
        ShowSwipeObjects(true);
        // The member is emptied before the call, so the callback can start another timeline and
        // store its own callback.
        return Call(std::exchange(_callBack, nullptr));
    }
    // A copy, since the list may be replaced while the pack is still in use.
    const PlayableDirectorPack pack = _playableDirector[_timeLinePlayIndex];
    if (!pack.PlayableDirectors) return NextTimLineCheck();
    pack.PlayableDirectors->Play();
    if (pack.StoryKey.empty())
        pack.PlayableDirectors->onStopped.Add(this, &TimeLineController::NextTimLineCheck);
    else
        PlayIntoStory(pack);
}

// The sheet's first story plays. One that can't be played ends without having begun.
void TimeLineController::PlayIntoStory(const PlayableDirectorPack& pack) {
    pack.PlayableDirectors->SetLoop(true);
    const auto* sheet = TableManager::Instance()->Sequence_Table(pack.StoryKey);
    const bool hasStory = sheet && !sheet->SequenceGroupDatas().empty();
    // The same function serves both callbacks of the story. The first to arrive moves on and
    // raises _plays, so the second finds another number and does nothing.
    const auto goOn = Guard(this, [this, play = _plays] {
        if (play == _plays) NextTimLineCheck();
    });
    GameManager::Instance()->StoryPlay(
        pack.StoryKey, hasStory ? sheet->SequenceGroupDatas().begin()->first : "", goOn, goOn);
}

void TimeLineController::NextTimLineCheck() {
    // A timeline also stops when its stage is left.
    if (!ActiveInHierarchy()) return;
    StopPack();
    ++_timeLinePlayIndex;
    Play();
}

void TimeLineController::StopPack() {
    ++_plays;
    if (_timeLinePlayIndex >= _playableDirector.size()) return;
    TimelinePlayer* player = _playableDirector[_timeLinePlayIndex].PlayableDirectors;
    if (!player) return;
    // Unsubscribed before Stop, or the stop made here could count as the timeline's end and skip
    // an entry.
    player->onStopped.RemoveAll(this);
    player->Stop();
}

void TimeLineController::ShowSwipeObjects(bool shown) const {
    for (Object* object : _swipeObjects)
        if (object) object->SetActive(shown);
}
