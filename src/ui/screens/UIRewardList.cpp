#include "ui/screens/UIRewardList.h"

#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "engine/ui/EventSystem.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"

namespace {

// Half a tile at the edge says that more follow.
constexpr float TilesInSight = 9.5f;
// The next one brings all others with it.
constexpr int TilesOneByOne = 4;

bool BattlePlaysByItself() {
    const AIModule* hero = GameManager::SelectedHero();
    return hero && hero->GetAiState() == AiState::Automatic;
}

}  // namespace

void UIRewardList::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    _cellList = _recycleScroll->GetCellToList<ItemCell>();
    for (const auto& cell : _cellList) {
        cell->EnableUnSelected();
        cell->SetDataCells(_cellDataList);
    }
}

void UIRewardList::Show(const UIOptions& options) {
    // The first tile takes a moment to come.
    if (EventSystem* events = EventSystem::Current()) events->Taps().IgnoreTaps();
    _closeCallback = options.Get(UIOption::Callback).Get<std::function<void()>>();
    if (const Value* rewards = options.Find(UIOption::List)) {
        _cellDataList.clear();
        for (const ItemCellData& reward : rewards->Get<std::vector<ItemCellData>>())
            _cellDataList.push_back(std::make_shared<ItemCellData>(reward));
    }
    UpdateCellData();
    _reveal.Restart(*this, Reveal());
}

// Beside the tiles a touch closes the window.
void UIRewardList::UpdateCellData() {
    const auto count = static_cast<int>(_cellDataList.size());
    const float inSight = std::clamp(static_cast<float>(count), 1.0f, TilesInSight);
    _recycleScroll->SetScrollSize(inSight * _recycleScroll->GetCellObjectWidth());
    _recycleScroll->ActivateCells(count);
}

// The row moves to the left with every tile, so that those in sight stand in the middle.
Routine UIRewardList::Reveal() {
    _recycleScroll->SetActiveAllCell(false);
    co_await Seconds(0.5f);
    RectTransform& row = RectTransform::Of(_recycleScroll->GetObject());
    const int steps = std::min(static_cast<int>(_cellDataList.size()), TilesOneByOne + 1);
    for (int step = 1; step <= steps; ++step) {
        const bool isLast = step == steps;
        const float free =
            isLast ? 0 : row.Width() - static_cast<float>(step) * _recycleScroll->GetCellObjectWidth();
        row.SetAnchoredPosition({free / 2, row.AnchoredPosition().y});
        isLast ? _recycleScroll->SetActiveAllCell() : _cellList[step - 1]->SetActive(true);
        AudioManager::Instance()->PoolPlayAudio("sfx_item_open");
        co_await Seconds(_delayTime);
    }
    if (!BattlePlaysByItself()) co_return;
    co_await Seconds(1.5f);
    Close(true);
}

void UIRewardList::Close(bool needCached) {
    UIBase::Close(needCached);
    Call(std::exchange(_closeCallback, nullptr));
}
