#pragma once

#include "engine/object/Component.h"

#include <string>

// A speech bubble that follows a unit. It shows one text at a time; the next one waits.
class UISpeech : public Component {
public:
    // Times are in milliseconds.
    virtual void Show(Object& target, const std::string& text, int displayTime, int delayTime);
    virtual void Close();

    bool Activated = false;  // a text shows or waits
};

// The box in which a hero speaks, with his name and portrait.
class UISpeechBox : public Component {
public:
    virtual void Show(const std::string& heroTid, const std::string& text, int displayTime, int delayTime);
    virtual void Close();

    bool Activated = false;
};
