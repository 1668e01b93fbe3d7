#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/content/Asset.h"

#include <string>

// Which recording of a voice is played in which voice language: sound, then "ko" or "jp", then the clip. What
// is not listed sounds the same in all languages.
class LocalizeAudioManager : public Asset {
public:
    std::string GetCachedData(const std::string& soundName, const std::string& language) const {
        const auto* clips = _localizeAudioData.Find(soundName);
        return clips ? clips->Get(language, soundName) : soundName;
    }

    OrderedMap<std::string, OrderedMap<std::string, std::string>> _localizeAudioData;
    FIELDS(LocalizeAudioManager, _localizeAudioData)
};
