/*
 * Fills the developers' window with lists made from the game's tables and the player's holdings.
 * CheatOpenBtn shows the window and calls ToggleSpriteChange, which pairs tabs with panels by
 * position, rebuilds those switched on and hides the others. PanelUpdate makes each entry by
 * copying a sample, which therefore has to survive every clearing.
 */
#include "dev/UICheat.h"

#include "core/ResourceManager.h"
#include "core/text/TextHelpers.h"
#include "state/GameInfoManager.h"
#include "state/items/ItemInfo.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"

using Consts::ITEM_TYPE;

void UICheatSampleObject::OnCreated() {
    icon->sprite = nullptr;
    amount->SetText("");
    itemName->SetText("");
}

void UICheatSampleObject::Fill(const std::string& iconName, const std::string& count,
                               const std::string& nameTid) {
    ResourceManager& resources = *ResourceManager::Instance();
    icon->sprite = resources.GetSprite(iconName);
    // A fixed sprite stands in when none is found for the name.
    if (!icon->sprite) icon->sprite = resources.GetSprite("UI_vavire");
    amount->SetText(count);
    itemName->SetText(ExtensionMethod::ToTableText(nameTid));
}

void UIPanel::SampleClear() {
    if (!sampleObject) return;
    const auto entries = sampleObject->GetObject().Parent()->Children();
    // Walks over a copy of the list, since destroying entries may change the parent's own list
    // during the loop. The sample is spared because later entries are copied from it.
    for (Object* entry : std::vector<Object*>(entries.begin(), entries.end()))
        if (entry != &sampleObject->GetObject()) entry->Destroy();
}

void UIPanel::Add(const std::string& iconName, const std::string& count, const std::string& nameTid) {
    Instantiate(*sampleObject, sampleObject->GetObject().Parent()).Fill(iconName, count, nameTid);
}

void UIPanel::PanelUpdate() {
    // Shown before it is filled: OnEnabled clears the list, so if this activation triggers it,
    // doing so last would wipe the new entries.
    panel->SetActive(true);
    SampleClear();
    // Active while it is copied, so that the copies show, and hidden again after the last one.
    sampleObject->SetActive(true);
    const TableManager& tables = *TableManager::Instance();
    const GameInfoManager& player = *GameInfoManager::Instance();
    switch (panelType) {
        case CheatPanelType::Cheat_Assets:
            for (const auto* row : tables.Item_Table().GetDatas(ITEM_TYPE::currency))
                Add(row->icon_id, std::to_string(player.GetCurrency(row->tid)), row->item_name_text_id);
            break;
        case CheatPanelType::Cheat_Equips:
            // Equipment is listed with a fixed "1", not with the number the player holds.
            for (const auto& row : tables.Equipment_Table().DataArray())
                Add(row.equip_icon, "1", row.equip_str);
            break;
        case CheatPanelType::Cheat_Items:
            for (const auto type : {ITEM_TYPE::consumables, ITEM_TYPE::stuff, ITEM_TYPE::character_coin,
                                    ITEM_TYPE::soul, ITEM_TYPE::quest, ITEM_TYPE::etc, ITEM_TYPE::box})
                for (const auto* row : tables.Item_Table().GetDatas(type)) {
                    const auto item = player.GetItemInfo(row->tid);
                    // An item the player has no record of counts as 0.
                    Add(row->icon_id, std::to_string(item ? item->Amount : 0), row->item_name_text_id);
                }
            break;
        case CheatPanelType::Cheat_Character:
            // Just the rows marked party_page_print appear, and without an amount.
            for (const auto& row : tables.Character_PC_Table().DataArray())
                if (row.party_page_print) Add(row.char_icon_square_01, "", row.str);
            break;
        case CheatPanelType::Cheat_Stage: break;
    }
    sampleObject->SetActive(false);
}

void UICheat::Close(bool needCached) {
    mainPopup->SetActive(false);
    // Where it is a part of the scene, the button that opens the window stays.
    if (!UIName().empty()) UIBase::Close(needCached);
}

void UICheat::CheatOpenBtn() {
    if (SceneManager::Instance()->sceneState != SceneState::LobbyScene) return;
    mainPopup->SetActive(true);
    // Rebuilds the lists at each opening, so the amounts are current.
    ToggleSpriteChange();
}

void UICheat::ToggleSpriteChange() {
    // Stops at the shorter list: with five tabs and four panels, the fifth tab is left alone.
    for (std::size_t i = 0; i < TabBtn.size() && i < panels.size(); ++i) {
        const bool on = TabBtn[i]->IsOn();
        if (Image* look = TabBtn[i]->Get<Image>()) look->sprite = on ? btnOn : btnOff;
        on ? panels[i]->PanelUpdate() : panels[i]->PanelClose();
    }
}

void UICheat::OnClickStageOpen() { GameInfoManager::Instance()->IsStageAllOpen = true; }
void UICheat::ProfilePopupOpen() { UIManager::Instance()->Show("UIProfile"); }
