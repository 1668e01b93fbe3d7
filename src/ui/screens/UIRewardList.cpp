#include "ui/screens/UIRewardList.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "engine/ui/EventSystem.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"

namespace {

constexpr int RevealedTiles = 5;

bool BattlePlaysByItself() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    const AIModule* hero = battle ? battle->SelectModule() : nullptr;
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

void UIRewardList::UpdateCellData() { _recycleScroll->ActivateCells(static_cast<int>(_cellDataList.size())); }

// The row moves to the left with every tile, so that those in sight stand in the middle.
Routine UIRewardList::Reveal() {
    const int count =
        static_cast<int>(std::min({_cellList.size(), _cellDataList.size(), std::size_t{RevealedTiles}}));
    for (int i = 0; i < count; ++i) _cellList[i]->SetActive(false);
    co_await Seconds(0.5f);
    RectTransform& row = RectTransform::Of(_recycleScroll->GetObject());
    for (int i = 0; i < count; ++i) {
        const float free = _recycleScroll->GetCellObjectWidth() * static_cast<float>(RevealedTiles - i - 1);
        const float gaps = _recycleScroll->Spacing().x * static_cast<float>(i >= 3 ? i - 1 : 0);
        row.SetAnchoredPosition({free / 2 + gaps - 17, row.AnchoredPosition().y});
        _cellList[i]->SetActive(true);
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
