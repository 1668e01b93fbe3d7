#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/device/Device.h"
#include "engine/object/Component.h"

#include <string>

class Text;

// Holds the language of the labels in its scene that carry their own texts, and tells them when it changes.
// It begins with the game's language, or with Korean.
class SeparateLocalizationController final : public Component {
public:
    static SeparateLocalizationController* Instance() { return _instance; }

    SystemLanguage SelectLanguage() const { return _selectLanguage; }
    void LanguageChange(SystemLanguage language);
    Event<SystemLanguage> ChangeEvents;

    void OnCreated() override;

    FIELDS(SeparateLocalizationController, _selectLanguage)
    OPTIONAL_OPERATIONS(SeparateLocalizationController, LanguageChange)

private:
    static inline Ref<SeparateLocalizationController> _instance;
    SystemLanguage _selectLanguage{};  // the first one means: not set
};

// A label whose texts stand in its layout, one for each language, and not in the text table. A language
// without a text takes the Korean one.
class SeparateLocalizationObject final : public Component {
public:
    void ChangeEvent(SystemLanguage language);

    void OnStarted() override;

    FIELDS(SeparateLocalizationObject, _separateLocalizationData)
    OPTIONAL_FIELDS(SeparateLocalizationObject, _tmp)

private:
    Ref<Text> _tmp;  // none: the one beside it
    OrderedMap<SystemLanguage, std::string> _separateLocalizationData;
};
