#pragma once

#include "engine/base/Ordered.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class AIModule;
class UISpeech;
class UISpeechBox;
struct Speech_TableData;

// Makes the characters of a battle talk: in balloons over heroes, monsters and places, or in a box with the
// speaker's portrait. A sequence of lines goes on when nobody speaks any more.
//
// A speech is known by an id: the number of the object over which the balloon stands, or the hero in the box.
class SpeechController final : public Component {
public:
    // Says lines one after another; whoever starts it can stop it. Monsters of a task group are waited for.
    Routine SpeechRoutine(std::vector<const Speech_TableData*> rows, std::string taskGroup = {});
    // Ends every speech. A sequence that still runs goes on with its next line.
    void StopRoutine();
    void CloseSpeech(const std::string& speechId);

    // One text, in a balloon or in a hero's box. Times are in milliseconds.
    RoutineHandle ShowSpeechBalloon(Object& target, const std::string& textId, int displayTime,
                                    int delayTime);
    RoutineHandle ShowSpeechBox(const Speech_TableData& row, const std::string& heroTid);
    // The same in a balloon, unless something is said there already.
    void ShowSpeechOutSide(Object& target, const std::string& textId, int displayTime, int delayTime);

private:
    bool IsSpeaking();
    Routine WaitForMonsters(std::vector<std::string> tids, std::string taskGroup,
                            std::vector<Ref<Object>>& found);
    std::vector<Ref<Object>> FindTargets(const Speech_TableData& row) const;
    UISpeech* TakeBalloon(const std::string& speechId);
    void AddBalloons();
    Routine SpeakInBalloon(Ref<Object> target, std::string text, int displayTime, int delayTime);
    Routine SpeakInBox(std::string heroTid, std::string text, int displayTime, int delayTime);
    static std::vector<UISpeechBox*> Boxes();

    OrderedMap<std::string, RoutineHandle> _speeches;
    OrderedMap<std::string, Ref<UISpeech>> _displayBalloonDict;
    std::vector<Ref<UISpeech>> _balloonStack;  // free ones
    int _balloonCount = 0;
};
