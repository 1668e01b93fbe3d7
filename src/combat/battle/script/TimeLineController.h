#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class TimelinePlayer;

// One timeline of a cut-scene. With the sheet of a story it repeats until that story covers the screen.
struct PlayableDirectorPack {
    Ref<TimelinePlayer> PlayableDirectors;
    std::string StoryKey;
    FIELDS(PlayableDirectorPack, PlayableDirectors, StoryKey)
};

// Plays the cut-scenes of a stage by their keys. Unless the scene lists them, each child is a cut-scene,
// whose children are its timelines; a timeline's first child, if it is empty, is named after its story's
// sheet.
class TimeLineController final : public Component {
public:
    OrderedMap<std::string, std::vector<PlayableDirectorPack>> _playableDirectorPackDic;
    std::vector<Ref<Object>> _swipeObjects;  // hidden while one plays
    OPTIONAL_FIELDS(TimeLineController, _playableDirectorPackDic, _swipeObjects)

    void OnCreated() override;
    // One that still plays is given up, and never calls back.
    void PlayTimeLine(const std::string& key, std::function<void()> callBack);
    void SortTimeLine();

private:
    void Play();
    void PlayIntoStory(const PlayableDirectorPack& pack);
    void NextTimLineCheck();
    void StopPack();
    void ShowSwipeObjects(bool shown) const;

    std::vector<PlayableDirectorPack> _playableDirector;
    std::size_t _timeLinePlayIndex = 0;
    int _plays = 0;  // tells a story that comes late from the one that is waited for
    std::function<void()> _callBack;
};
