#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ExTMPUI;

// The hot deals that the player can take now, the newest first. Without a service that takes money there are
// none.
std::vector<std::string> OpenHotDeals();
// The time until one ends, in hours, minutes and seconds.
std::string HotDealTime(const std::string& textTid, const std::string& dealTid);

// The lobby's button for the deal that ends first, with the time that is left.
class HotdealButton final : public Component {
public:
    void Show();
    void OnClickButton();

    FIELDS(HotdealButton, _timeTmp)
    OPERATIONS(HotdealButton, OnClickButton)

private:
    Routine Timer();

    Ref<ExTMPUI> _timeTmp;
    std::string _tid;
    RoutineSlot _timerRoutine;
};

// Presents the newest deal that the player has not seen yet.
class HotdealPopupChecker {
public:
    static Routine Check();
};
