#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class SarnTalkSequence;
class SarnTalkSequenceUI;
struct SarnTalkSequenceLogData;

// The open room of the messenger. While the messenger is open, each room holds one conversation at most; the
// next one comes another time.
class UISarnTalkChat final : public Component {
public:
    // `onRead` runs after each line, answers too, and when a conversation has ended.
    void Initialize(const std::function<void()>& onRead);
    void Show(const std::string& roomId);
    void PlaySequence(const std::string& roomId);
    // Whether a conversation of the room has ended since the messenger was opened.
    bool IsCompleted(const std::string& roomId) const;
    // What has been said there so far, as far as the player sees it.
    const std::vector<SarnTalkSequenceLogData>& Log() const;
    void ClearCompletedDic() { _lastReadGroupDic.clear(); }
    void Close();

    FIELDS(UISarnTalkChat, _sequence, _sequenceUi, _emptyObject)

private:
    Ref<SarnTalkSequence> _sequence;
    Ref<SarnTalkSequenceUI> _sequenceUi;
    Ref<Object> _emptyObject;  // shown while no room is open
    OrderedMap<std::string, std::string> _lastReadGroupDic;
    std::string _roomId;
};
