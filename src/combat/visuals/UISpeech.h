#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>

class Image;
class RectTransform;
class Text;

// Shows one text at a time, each after its delay and for its time; the next one waits. Times are in
// milliseconds of the battle.
class TimedSpeech : public Component {
public:
    bool Activated = false;  // a text shows or waits

    virtual void Close();
    void OnDisabled() override;

protected:
    // `fill` puts the text in when its turn has come.
    void Enqueue(Object& body, std::function<void()> fill, int displayTime, int delayTime);

private:
    Routine Say(Ref<Object> body, std::function<void()> fill, int displayTime, int delayTime);

    int _queued = 0;
    int _finished = 0;
};

// A speech bubble that follows a unit.
class UISpeech : public TimedSpeech {
public:
    virtual void Show(Object& target, const std::string& text, int displayTime, int delayTime);
    void OnLateFrame() override;

    FIELDS(UISpeech, _pivotPos, _paddingSize)
    OPTIONAL_FIELDS(UISpeech, _body, _messageTMP, _parentObj)

private:
    void Fill(const std::string& text);

    Ref<RectTransform> _body;  // its tail hangs on its lower edge
    Ref<Text> _messageTMP;
    Ref<Object> _parentObj;
    glm::vec3 _pivotPos{0, 2, 0};  // from a target that is no unit
    float _paddingSize = 34;       // in the units of its canvas
    Ref<Object> _target;
    glm::vec3 _offset{0};
    float _lift = 0;  // for further lines
};

// The box in which somebody speaks, with his name and portrait.
class UISpeechBox : public TimedSpeech {
public:
    virtual void Show(const std::string& speakerTid, const std::string& text, int displayTime, int delayTime);
    // The speaker stays.
    void Show(const std::string& text, int displayTime, int delayTime);
    // For tutorials: a hero says the text of an id until the box is closed.
    void Show(const std::string& heroTid, const std::string& textId);
    // The same without showing the box. Says whether there is such a hero.
    bool TutorialSpeechBoxInit(const std::string& heroTid, const std::string& textId);
    const std::string& SpeechId() const { return _speechId; }

    OPTIONAL_FIELDS(UISpeechBox, _portraitImage, _messageTMP, _nameTMP, _animatorObj)

private:
    void SetSpeaker(const std::string& tid);

    Ref<Image> _portraitImage;
    Ref<Text> _messageTMP;
    Ref<Text> _nameTMP;
    Ref<Object> _animatorObj;  // shown anew for each text
    std::string _speechId;
};
