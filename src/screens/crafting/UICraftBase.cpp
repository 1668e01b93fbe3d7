/*
 * The common part of the crafting screens: it turns store rows into recipes, lists them as tiles,
 * shows the chosen one with its materials and sends the order. New lists come in through BeginWith
 * or ShowRecipes, and both lead to UpdateUI, which sorts the recipes, rebuilds the tiles and ends
 * in Select. Select sets up the counter, whose callback UpdateItemCount scales the materials.
 * Recipes and tiles share their indices, so they must be rebuilt together.
 */
#include "screens/crafting/UICraftBase.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/hero/TalkBox.h"
#include "screens/crafting/UICraftBg.h"
#include "screens/crafting/UICraftCellData.h"
#include "state/Shorthands.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Item_Use_Table.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;

using Consts::ItemCustomValueType;

namespace {

// How often the player can pay for something.
int CountOf(const UICraftCellData& recipe) {
    // The scarcest material decides, in whole numbers: holding 7 and 5 where 2 and 3 are needed
    // gives 3 and 1, so 1. Materials with an amount of 0 are skipped, which also avoids dividing
    // by zero; a recipe that costs nothing keeps the greatest int.
    int count = std::numeric_limits<int>::max();
    for (const MaterialData& material : recipe.MaterialDataList)
        if (material.materialValue > 0)
            count = std::min(count, Player().GetAmount(material.materialTid) / material.materialValue);
    return count;
}

}  // namespace

UICraftBase::Recipes UICraftBase::RecipesOf(std::initializer_list<std::string_view> storeTypes) {
    Recipes recipes;
    for (const auto& row : Tables().Store_Table().DataArray()) {
        // Only the first item of the row's reward stands for the recipe. Rows without one are left
        // out.
        const auto* made = ItemAt(Tables().Reward_Table().GetDatas(row.product), 0);
        if (!made || !std::ranges::count(storeTypes, row.store_type)) continue;
        // Not everything made here has a row in the use table; without one the stat stays None.
        const auto* dish = Tables().Item_Use_Table().TryGetData(made->item_tid);
        recipes.push_back(std::make_shared<UICraftCellData>(
            UICraftCellData{.StoreTid = row.tid,
                            .ItemTid = made->item_tid,
                            .StatType = dish ? dish->effect_apply : Consts::STAT_APPLY::None,
                            .MaterialDataList = Tables().Store_Table().GetItemMaterialsData(row.tid)}));
    }
    return recipes;
}

void UICraftBase::Init() {
    UIBase::Init();
    _scroll->Init();
    for (const auto& cell : _scroll->GetCellToList<ItemCell>()) {
        cell->SetDataCells(_tiles);
        cell->IsUseItemPopup = false;
        cell->EnableUnSelected();
    }
}

void UICraftBase::BeginWith(Recipes recipes) {
    // Forgetting the choice makes UpdateUI fall back to the first recipe.
    _selected = nullptr;
    ShowRecipes(std::move(recipes));
}

void UICraftBase::ShowRecipes(Recipes recipes) {
    _recipes = std::move(recipes);
    UpdateUI();
    _scroll->FocusLine(0);
}

void UICraftBase::Refresh() {
    UIBase::Refresh();
    // UpdateUI sets up the counter again, which can overwrite _itemCount through the callback. The
    // player's number is therefore kept aside and put back afterwards.
    const int count = _itemCount;
    UpdateUI();
    if (_selected) _uiCounter->SetCount(count);
}

void UICraftBase::UpdateUI() {
    // Renewed before sorting, as the recipes that can be made now are to stand first. The tiles
    // below take their dimming from the same flag.
    for (const auto& recipe : _recipes) recipe->IsCraftAble = CountOf(*recipe) > 0;
    ExtensionMethod::ToSort(_recipes);
    _tiles.clear();
    for (const auto& recipe : _recipes) {
        ItemCellData tile(RewardCellData::Of(recipe->ItemTid, 1), ItemCustomValueType::None);
        tile.Dimmed = !recipe->IsCraftAble;
        // The index of the tile is used on _recipes, which holds only while both lists have the
        // same order.
        tile.OnClickCellWithIndex = [this](const std::string&, int index) { Select(_recipes[index]); };
        _tiles.push_back(std::make_shared<ItemCellData>(std::move(tile)));
    }
    _scroll->ActivateCells(static_cast<int>(_tiles.size()));
    // Compares the ids of store rows and not pointers, because a new list from RecipesOf holds new
    // objects for the same recipes. If the chosen one is gone the first takes its place, or none
    // if the list is empty.
    const auto chosen = std::ranges::find(_recipes, _selected ? _selected->StoreTid : "",
                                          [](const auto& recipe) { return recipe->StoreTid; });
    Select(chosen == _recipes.end() ? ItemAt(_recipes, 0) : *chosen);
}

void UICraftBase::Select(std::shared_ptr<UICraftCellData> recipe) {
    _selected = std::move(recipe);
    // Pointers are enough here, since the recipe passed in was taken from _recipes itself.
    for (std::size_t i = 0; i < _tiles.size(); ++i) _tiles[i]->Selected = _recipes[i] == _selected;
    _scroll->UpdateAllActivedCellData();
    // With nothing chosen the details are hidden and left as they were.
    _hideObject->SetActive(_selected != nullptr);
    if (!_selected) return;

    const std::string& tid = _selected->ItemTid;
    _selectItem->UpdateData(tid, RewardCellData::Of(tid, 1).ItemType, ItemCustomValueType::None, 0);
    if (const auto* item = Tables().Item_Table().TryGetData(tid)) {
        _itemNameText->SetText(ExtensionMethod::ToTableText(item->item_name_text_id));
        _itemDescText->SetText(ExtensionMethod::ToTableText(item->item_description_text_id));
    }
    const std::string effect = Tables().Item_Use_Table().GetCookEffectString(tid, " ");
    _effectText->SetText(ExtensionMethod::ToTableArgs("str_ui_use_cook_effect_01", {effect}));
    _effectNameText->SetActive(!effect.empty());
    ExtensionMethod::ToTableText(*_effectNameText, "str_ui_cook_effect_01", {_itemNameText->GetText()});
    // The upper limit is at least 1, so the counter has a valid range even for a recipe that can't
    // be paid. Such a recipe shows its needs for one piece, with the button dimmed.
    _uiCounter->Init(1, std::max(CountOf(*_selected), 1), 1, nullptr,
                     [this](int count) { UpdateItemCount(count); });
}

// Needs a chosen recipe; the counter that calls this is set up only after Select has checked for
// one.
void UICraftBase::UpdateItemCount(int count) {
    _itemCount = count;
    const auto& materials = _selected->MaterialDataList;
    // Slots beyond the recipe's materials are hidden. The amounts are for the whole order: 3 of a
    // material for 4 pieces shows 12.
    for (std::size_t i = 0; i < _materialItems.size(); ++i) {
        _materialItems[i]->SetActive(i < materials.size());
        if (i < materials.size())
            _materialItems[i]->UpdateData(materials[i].materialTid, materials[i].materialType,
                                          ItemCustomValueType::NeedAmount,
                                          materials[i].materialValue * count);
    }
    _craftDimmedObj->SetActive(CountOf(*_selected) < count);
}

void UICraftBase::OnClickCraftButton() {
    // A click while the last order is still under way is dropped, so that it isn't sent twice.
    if (!_request.Ended()) return;
    if (!_selected) return Toast("str_ui_crafting_select_01");
    // The stock is counted again at the click, independently of the dimmed look.
    if (CountOf(*_selected) < _itemCount) return Toast("str_ui_stage_failed_enoughmaterials");
    const std::string& type = Tables().Store_Table()[_selected->StoreTid]->store_type;
    // Keeping the request is what lets the test at the top see whether it has ended. CraftSuccess
    // is virtual, so a screen can add its own reaction.
    _request =
        Session().RequestStoreUseStore(_selected->StoreTid, _itemCount, type,
                                       Guard(this, [this](RestApiManager::JToken) { CraftSuccess(); }));
}

UINpcInteraction& UICraftBase::Host() const { return *_npcInteraction; }

void UICraftBase::Meet(const CraftRoom& room) {
    // The host needs the room's animator and lines before he can greet with them.
    Host().SetData(room.Anim(), room.GetNpcInteractionData());
    Host().WelcomAction();
}
