#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "ui/UIBase.h"

#include <memory>
#include <string>
#include <vector>

ENUM(CheatPanelType, Cheat_Assets = 0, Cheat_Equips = 1, Cheat_Items = 2, Cheat_Character = 3,
     Cheat_Stage = 4)

// One entry of a developer panel.
class UICheatSampleObject final : public Component {
public:
    void OnCreated() override;
    void Fill(const std::string& iconName, const std::string& count, const std::string& nameTid);

    FIELDS(UICheatSampleObject, icon, amount, getBtn, itemName)

private:
    Ref<Image> icon;
    Ref<Text> amount;
    Ref<Button> getBtn;
    Ref<Text> itemName;
};

// Lists everything of one kind that the game has, and how much of it the player holds.
class UIPanel final : public Component {
public:
    void PanelUpdate();
    void PanelClose() { panel->SetActive(false); }

    void OnEnabled() override { SampleClear(); }

    FIELDS(UIPanel, panel, panelType, sampleObject)

private:
    void SampleClear();
    void Add(const std::string& iconName, const std::string& count, const std::string& nameTid);

    Ref<Object> panel;
    CheatPanelType panelType = CheatPanelType::Cheat_Assets;
    Ref<UICheatSampleObject> sampleObject;  // copied beside itself for every entry
};

// The developers' window in the lobby.
class UICheat final : public UIBase {
public:
    void Show(const UIOptions&) override {}
    void Close(bool needCached = true) override;

    void CheatOpenBtn();
    void ToggleSpriteChange();
    void OnClickStageOpen();
    void ProfilePopupOpen();

    FIELDS(UICheat, TabBtn, btnOn, btnOff, panels, mainPopup)
    OPERATIONS(UICheat, CheatOpenBtn, ToggleSpriteChange, OnClickStageOpen, ProfilePopupOpen)

private:
    std::vector<Ref<Toggle>> TabBtn;  // one for each panel
    std::shared_ptr<const Sprite> btnOn;
    std::shared_ptr<const Sprite> btnOff;
    std::vector<Ref<UIPanel>> panels;
    Ref<Object> mainPopup;
};
