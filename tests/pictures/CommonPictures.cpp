/*
 * Brings the shared dialogs, the settings screen, a battle and the small parts of the kit onto the
 * screen, one scene to a PICTURE. A scene with several states calls Take with a name between them
 * and leaves the last one on screen. UISetting needs the lobby and Battle needs a stage, so both
 * assert that they got there before touching anything else.
 */
#include "core/text/TextHelpers.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "pictures/Pictures.h"
#include "support/game/LobbyTest.h"
#include "ui/UIPopupAlert.h"
#include "ui/dialogs/UIControllerSetting.h"
#include "ui/dialogs/UIPopupGameClose.h"
#include "ui/dialogs/UIProvision.h"
#include "ui/lists/UIPaging.h"
#include "ui/options/UISetting.h"

PICTURE(UIPopupGameClose) { Show<UIPopupGameClose>(); }
PICTURE(UIControllerSetting) { Show<UIControllerSetting>(); }
PICTURE(UIProvision) { Place("UIProvision"); }
PICTURE(TermPage) { Place<UIProvision>("UIProvision").OnClickProvisionSite(0); }

PICTURE(UIPopupAlert) {
    UIManager::Instance()->ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                                      .message = ExtensionMethod::ToTableText("str_account_logout")});
    UIManager::Instance()->ShowToastMessage("str_scene_load_failed", {}, 5);
}

PICTURE(UISetting) {
    using enum Consts::UISETTING_TAB_TYPE;
    ASSERT_TRUE(GoToLobby());
    auto& options = Show<UISetting>();
    // The list sets the order of the pictures, and each picture is named after its tab's
    // enumerator.
    for (const auto tab : {combat, sound, launguage, account, other}) {
        options.OnClickTab(tab);
        Take(NameOf(tab));
    }
    options.OnClickAccountLeave();
    Take("leave");
    options.Show({});
    Press(*options.GetObject().FindDescendant("Resolution"), "DropDownButton");
}

PICTURE(Battle) {
    ASSERT_TRUE(Enter("stage_main_01_01"));
    Pass(6);
    TakeForHelp("battle", "SkillButtonController");
}

// The small parts of the kit side by side, each under its name.
PICTURE(Kit) {
    // Every Text except those named "label" gets new words: a "Caption" takes the name of its
    // part, so the one in Badge reads "Badge", and the others read "1,200".
    for (const std::string name : {"Button", "OtherButton", "SmallButton", "PriceButton", "IconButton",
                                   "MenuButton", "Option", "Tab", "SideTab", "SortBar", "CheckBox", "Switch",
                                   "Input", "Amount", "Badge", "Star", "Divider", "Heading", "Stat"})
        for (Text* text : Place("parts/" + name).GetAllInChildren<Text>())
            if (text->Name() != "label") text->SetText(text->Name() == "Caption" ? name : "1,200");
    // Tab, SideTab and Switch were placed by the loop already; these further ones show them
    // switched on.
    Place("parts/Tab").Find("On")->SetActive(true);
    Place("parts/SideTab").Find("On")->SetActive(true);
    Place<Toggle>("parts/Switch").SetOn(true);
    Place<Slider>("parts/Gauge").SetValue(0.7f);
    Place<Slider>("parts/Slider").SetValue(0.4f);
    auto& pager = Place<UIPaging>("parts/Pager");
    pager.ActivateCell(5);
    pager.UpdateCell(1);
    Place("parts/Window").GetInChildren<Text>()->SetText("Window");
}
