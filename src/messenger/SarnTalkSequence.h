#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "net/RestRequest.h"
#include "state/account/TalkInfo.h"
#include "state/account/TalkWalk.h"

#include <functional>
#include <string>
#include <vector>

class SarnTalkSequenceUI;

// Holds a conversation of a messenger room: lets its lines arrive one after the other, waits for the player
// where one asks for him, and tells the server how far he has read.
class SarnTalkSequence final : public Component {
public:
    using Action = std::function<void()>;

    void Initialize();
    // From the room's next line on.
    void Play(const std::string& roomId);
    // From a line that counts from 1. What has arrived while the player was away stands there at once.
    void Play(const std::string& groupId, int index);
    // Whether the player has what the conversation asks for.
    static bool IsOpen(const std::string& groupId);

    // Ends it where it is. `Stop` also saves, `End` counts it as played.
    void StopSequence();
    void Stop();
    void End();
    void Pause() { PauseSequence(true); }
    void UnPause() { PauseSequence(false); }
    void PauseSequence(bool isPaused) { _isPaused = isPaused; }

    void OnDisabled() override { StopSequence(); }

    const std::vector<SarnTalkSequenceLogData>& Log() const { return _logList; }
    Action OnStarted;
    Action OnStopped;
    Action OnLine;
    Action OnCompleted;

    FIELDS(SarnTalkSequence, _sequenceUi)

private:
    void StartSequence(const std::string& groupId, int index);
    Routine PlayLines(TalkWalk walk);
    Routine AskForAnswer(const SarnTalk_TableData& line);
    Routine AskForStory(const SarnTalk_TableData& line);
    SarnTalkSequenceLogData& Note(const SarnTalk_TableData& line);
    void SaveLast();
    void SaveSequence(const std::string& roomId, const std::string& tid, bool isReward);

    void OnClickedChoice(int answer);
    void OnClickedThink() { _userInput = true; }
    void OnStoryStarted();
    void OnStoryEnded(bool isSaved);

    Ref<SarnTalkSequenceUI> _sequenceUi;
    RoutineSlot _sequenceRoutine;
    RestRequest _savingAnswer;
    int _userChoice = -1;
    bool _userInput = false;
    bool _isInStory = false;
    bool _isStoryOver = false;
    bool _isPaused = false;
    std::vector<SarnTalkSequenceLogData> _logList;
};
