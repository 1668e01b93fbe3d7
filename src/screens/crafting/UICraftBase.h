#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "net/RestRequest.h"
#include "ui/UIBase.h"

#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class CraftRoom;
class ExTMPUI;
class ItemCell;
class RecycleScroll;
class UICounter;
class UINpcInteraction;
struct ItemCellData;
struct UICraftCellData;

// Makes items out of others. What can be made now stands first; the player chooses how often.
class UICraftBase : public UIBase {
public:
    using Recipes = SharedList<UICraftCellData>;

    UICraftBase() { _uiType = UIType::Full; }
    void Init() override;
    void Refresh() override;
    void OnClickCraftButton();

    FIELDS(UICraftBase, _scroll, _selectItem, _materialItems, _itemNameText, _itemDescText, _effectNameText,
           _effectText, _uiCounter, _hideObject, _craftDimmedObj, _npcInteraction)
    OPERATIONS(UICraftBase, OnClickCraftButton)

protected:
    // The recipes of some kinds ("cook", "craft" and "like"), in the order of the table.
    static Recipes RecipesOf(std::initializer_list<std::string_view> storeTypes);
    // Lists these, and chooses the first.
    void BeginWith(Recipes recipes);
    // The same, unless the chosen one is among them.
    void ShowRecipes(Recipes recipes);
    // Lets the host of a room do the talking. The room has been shown already.
    void Meet(const CraftRoom& room);
    UINpcInteraction& Host() const;
    virtual void CraftSuccess() { UpdateUI(); }

private:
    void UpdateUI();
    void Select(std::shared_ptr<UICraftCellData> recipe);
    void UpdateItemCount(int count);

    Ref<RecycleScroll> _scroll;
    Ref<ItemCell> _selectItem;
    std::vector<Ref<ItemCell>> _materialItems;
    Ref<ExTMPUI> _itemNameText;
    Ref<ExTMPUI> _itemDescText;
    Ref<ExTMPUI> _effectNameText;  // of a dish
    Ref<ExTMPUI> _effectText;
    Ref<UICounter> _uiCounter;
    Ref<Object> _hideObject;  // all that is about the chosen recipe
    Ref<Object> _craftDimmedObj;
    Ref<UINpcInteraction> _npcInteraction;

    Recipes _recipes;
    SharedList<ItemCellData> _tiles;  // one for each recipe
    std::shared_ptr<UICraftCellData> _selected;
    int _itemCount = 1;
    RestRequest _request;
};
