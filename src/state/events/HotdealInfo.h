#pragma once

#include "core/consts/Item.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// An offer that was opened for the player. Times are ticks of the server's clock.
class HotdealData {
public:
    std::int64_t StartTick = 0;
    std::int64_t EndTick = 0;
    int PurchaseState = 0;

    bool IsPurchased() const { return PurchaseState == 1; }
    void UpdateData(std::string_view tid, JToken token);
};

// The offers that open for some hours when the player reaches a level, clears a stage or gets a hero. The
// client notices that and asks the server to open them; those that have run out stay on record.
class HotdealInfo : public Referable {
public:
    OrderedMap<std::string, HotdealData> InfoDic;
    Event<> OnHotdealUpdated;

    // The section "hotdealinfo".
    void UpdateHotdealInfo(JToken section);
    // Begins to listen, once the log-in has brought the player's state.
    void SetupEvent();
    // Counts all present offers as seen.
    void UpdateCheck();
    bool IsChecked(std::string_view tid) const { return _checkSet.Contains(tid); }

    // Has the lobby, if it is there, show its button for offers.
    void Show();
    void CheckLevelupEvent(int level);
    void CheckStageEvent(const std::string& stageTid);
    void CheckCharacterEvent(const std::string& heroTid);

private:
    void OpenOffers(Consts::DEAL_TRIGGER trigger,
                    const std::function<bool(const std::string&)>& isReached) const;

    OrderedSet<std::string> _checkSet;
    bool _isListening = false;
};
