#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class AudioSource;
class ScopedPerfectDefense;
class SequencePlayer;
class SequencePlayerUI;
class SequenceLogWindow;
class SequencePlayer_TimeLine;
class SequenceSkipWindow;
class Sequence_Table;
struct SequenceData;
struct Sequence_TableData;

// One story to play, and what happens around it.
struct StoryPlayData {
    std::string sheetName;
    std::shared_ptr<const Sequence_Table> sequenceTable;
    std::string storyName;  // the group of the sheet that is played
    std::function<void()> OnStoryEnterEvent;
    std::function<void()> OnStoryExitEvent;
};

// One line that was said, or an answer that the player chose.
struct SequenceLogData {
    std::string Tid;   // text id of the speaker's name
    std::string Text;  // text id of the line
    bool IsPlayer = false;
    bool IsOption = false;
};

// The story player: shows the steps of a story one after another, as a visual novel. One lives through the
// whole run, hidden between the stories.
//
// A story begins and ends behind a black screen, where all its pictures, sounds and portraits are loaded and
// given back. The stage (`SequencePlayer`) shows the picture of a step, `SequencePlayerUI` its words; a step
// is over when the latter says so.
class SequenceManager final : public Component {
public:
    SequenceManager();
    ~SequenceManager() override;

    void PrePlay() { SetActive(true); }
    // Without new data it plays again what it has. When it answers false, nothing plays and no event runs:
    // there is no such story, or another one plays.
    bool PlayStory(std::shared_ptr<StoryPlayData> data, bool firstDim);
    // Ends the story that plays, with its exit event.
    void ForceStop();
    // Ends it at once and forgets its events, for when the player's session is lost.
    void Drop();
    bool IsPlaying() const { return _phase != Phase::Idle; }

    // What the player taps.
    void OnClickTouchArea();
    void OnClickOption(int option);
    void OnClickSkip();
    void OnClickLog();
    // Goes to the skip point, or ends the story.
    void SkipButton();

    // The look of an old film.
    void VCRSwitch(bool on);

    void OnFrame() override;

    FIELDS(SequenceManager, _sequencePlayer, _sequencePlayerUI, _sequenceLogWindow, _sequenceSkipWindow, _dim,
           _vcr, _sequence3DTransform, _source1, _source2)
    OPERATIONS(SequenceManager, OnClickTouchArea, OnClickOption, OnClickSkip, OnClickLog)

private:
    enum class Phase { Idle, Starting, Playing, Ending };

    Routine Play(bool firstDim);
    Routine PlayRows();
    Routine End();
    Routine PreLoadStoryData();
    static Routine FadeToBlack();
    void Clear();
    void Close();

    const SequenceData* FindStory() const;
    const Sequence_TableData* Row() const;
    int IndexOf(int sequenceId) const;
    void PlayRow(const Sequence_TableData& row, bool isSkipped);
    void PlayTimeLine(const std::string& key);
    void PlayMusic(const Sequence_TableData& row);
    void OpenSkipWindow();

    Ref<SequencePlayer> _sequencePlayer;
    Ref<SequencePlayerUI> _sequencePlayerUI;
    Ref<SequenceLogWindow> _sequenceLogWindow;
    Ref<SequenceSkipWindow> _sequenceSkipWindow;
    Ref<Object> _dim;  // keeps fingers off while a story begins and ends, and in a cut-scene
    Ref<Object> _vcr;
    Ref<AudioSource> _source1;  // of its music
    Ref<AudioSource> _source2;
    Ref<Object> _sequence3DTransform;  // where timelines and backdrops with a depth of their own stand

    std::shared_ptr<StoryPlayData> _storyPlayData;
    const SequenceData* _story = nullptr;
    OrderedMap<std::string, Ref<SequencePlayer_TimeLine>> _timeLines;
    std::string _lastTimeLineName;
    std::unique_ptr<ScopedPerfectDefense> _defense;  // of the hero in whose battle the story plays

    Phase _phase = Phase::Idle;
    int _startSequenceId = 0;
    int _prograss = 0;    // the index of the step that shows
    int _next = 0;        // and of the one after it
    int _skipPoint = -1;  // a `sequence_id`
    bool _isDelay = false;
    bool _isSkipInput = false;
    std::string _lastMusic;
    std::vector<SequenceLogData> _logDatas;
    RoutineSlot _play;
};
