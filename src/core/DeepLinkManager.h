#pragma once

#include "core/Singleton.h"

#include <string>

// Receives the links of the game's own scheme: they tell from which advertising platform the player comes,
// and lead back to the intro. A battle is never interrupted: the link waits for its end.
class DeepLinkManager : public Singleton<DeepLinkManager> {
public:
    std::string DeeplinkURL;  // the last link
    std::string AdPlatform;
    bool IsDeepLinkActivated = false;

    // Starts to listen. The link that the game was started with counts, too.
    void Init();
    void OnDeepLinkActivated(const std::string& link);

private:
    void SendDeepLinkClickEvent();
    Routine ReturnToIntro();

    bool _listens = false;
    RoutineSlot _return;
};
