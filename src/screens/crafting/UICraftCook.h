#pragma once

#include "screens/crafting/UICraftBase.h"

class UIUseCookFilter;

// The recipes of all workshops in the kitchen, with a filter for what dishes do.
class UICraftCook final : public UICraftBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Hide() override;
    void Refresh() override;
    void OnClickFilterButton();

    FIELDS(UICraftCook, _filter)
    OPERATIONS(UICraftCook, OnClickFilterButton)

private:
    Recipes FilteredRecipes() const;
    void EnterKitchen();

    Ref<UIUseCookFilter> _filter;
};
