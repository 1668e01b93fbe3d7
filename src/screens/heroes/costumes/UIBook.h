#pragma once

#include "core/SharedList.h"
#include "core/consts/Item.h"
#include "engine/base/Ordered.h"
#include "ui/UIBase.h"

#include <functional>

class BookCharacterCell;
class RecycleScroll;
struct BookCharacterCellData;

// The heroes of the book, of whom one is chosen.
class UIBookCharacterList final : public Component {
public:
    using Click = std::function<void(const std::string& heroTid)>;

    void Init(Click onClick);
    // Draws the list anew, with this hero marked.
    void UpdateCell(const std::string& heroTid = {});
    void SelectCell(const std::string& heroTid);
    void RefreshTab() { UpdateCell(); }

    // For a layout that shows the panel on its own: with nobody chosen, or for a kind of equipment with the
    // first hero. There is room for a button below the list unless nobody is meant.
    void Show(const std::string& uid, bool showsEquipped);
    void Show(Consts::ITEM_TYPE equipType);
    void OnClickClose() { SetActive(false); }

    // Draws one hero's cell again, if it is in sight.
    void UpdateCellTid(const std::string& heroTid);
    // None unless there is such a cell.
    BookCharacterCell* GetItemCellByIndex(int index) const;
    // None while the list is empty.
    std::shared_ptr<BookCharacterCellData> FirstData() const;

    FIELDS(UIBookCharacterList, _recycleScroll)
    OPTIONAL_OPERATIONS(UIBookCharacterList, OnClickClose)

private:
    Ref<RecycleScroll> _recycleScroll;
    std::vector<Ref<BookCharacterCell>> _characterCellArr;
    SharedList<BookCharacterCellData> _characterCellDataList;
    Click _onClickCallback;
};

// Pictures of all heroes of the game, whether the player has them or not.
class UIBook final : public UIBase {
public:
    UIBook() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void OnClickCell(const std::string& heroTid);
    void UpdateUI();

    FIELDS(UIBook, _characterList, _illustParent)

private:
    Ref<UIBookCharacterList> _characterList;
    Ref<Object> _illustParent;
    OrderedMap<std::string, Ref<Object>> _illustDict;  // by the hero
    std::string _selectedTid;
};
