#pragma once

#include "core/SharedList.h"
#include "engine/object/Routine.h"
#include "net/RestRequest.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class ClanData;
class ClanListCell;
class ExTMPUI;
class InputField;
class RecycleScroll;

// Where somebody without a clan finds one, or founds his own.
class UIClan final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    void Refresh() override;

    void UpdateClanList(const SharedList<ClanData>& clans);
    // Shows the loaded clan with this id; without one, all of them.
    void UpdateClanData(const std::string& clanId);
    // Asks the server for the clan with this name.
    void SearchClan(const std::string& clanName);

    void OnClickClanSearch();
    void OnClickRefreshSearch();
    void OnClickRefreshList();
    void OnClickCreateClan();
    // The clans that he has applied to, or the one that has taken him meanwhile.
    void OnClickShowJoinList();

    FIELDS(UIClan, _scroll, _noDataTMP, _searchClanInput, _delayTimeTMP, _delayDimd)
    OPERATIONS(UIClan, OnClickClanSearch, OnClickRefreshSearch, OnClickRefreshList, OnClickCreateClan,
               OnClickShowJoinList)

private:
    void ResetSearch();
    void SetRefreshTimeTMP(int seconds);
    void EndDelay();
    Routine CountDown();

    Ref<RecycleScroll> _scroll;
    Ref<ExTMPUI> _noDataTMP;  // what the empty list says
    Ref<InputField> _searchClanInput;
    Ref<ExTMPUI> _delayTimeTMP;
    Ref<Object> _delayDimd;  // covers the button until the list may be fetched again

    std::vector<Ref<ClanListCell>> _cells;
    SharedList<ClanData> _cellData;
    RoutineSlot _countDown;
    RestRequest _request;
};
