/*
 * Pictures the screens about heroes as a group: abilities, collection, guide, costumes and skills.
 * Scenes that need a richer player change the server's copy through Edit before anything is shown.
 * Those that open UICharacter or UISkinPage enter the lobby first, while the others show their
 * screen directly. The last two scenes are about costumes: one puts a dressed team into a battle,
 * the other goes through the costume table.
 */
#include "pictures/Pictures.h"
#include "screens/character/UICharacter.h"
#include "screens/heroes/abilities/UIAbilityBonus.h"
#include "screens/heroes/collection/UICharacterCollection.h"
#include "screens/heroes/collection/UICharacterCollectionGroup.h"
#include "screens/heroes/costumes/UIBook.h"
#include "screens/heroes/costumes/UISkinPage.h"
#include "screens/heroes/guide/UICharacterGuide.h"
#include "screens/heroes/guide/UIPopupCharacterIntroduction.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "support/game/LobbyTest.h"
#include "support/game/SignedInTest.h"
#include "tables/TableManager.h"
#include "tables/heroes/Costume_Table.h"

PICTURE(UIAbilityBonus) {
    // Without points there would be nothing to spend; 12 are more than enough for the three taps
    // below.
    Edit([](server::Player& player) { player.Data("ability").Set("point", 12); });
    Show<UIAbilityBonus>();
    Take("nothing");
    for (int taps = 0; taps < 3; ++taps) ASSERT_TRUE(Tap("OnClickPlus"));
    Take("three");
    // The taps on the plus only prepare the spending, which this one carries out. The result it
    // brings up is dismissed with "Ok" before the bonus popup is opened.
    ASSERT_TRUE(Tap("OnClickUsePoint"));
    Settle();
    Pass(0.5f);
    Take("result");
    ASSERT_TRUE(Tap("Ok"));
    Pass(0.5f);
    ASSERT_TRUE(Tap("OnClickAbilityBonusPopupButton"));
}

PICTURE(UICharacterCollection) {
    Edit([](server::Player& player) { player.AddHero("CH_canna_01"); });
    Show<UICharacterCollection>();
}

PICTURE(UICharacterCollectionGroup) {
    Edit([](server::Player& player) {
        for (const char* hero : {"CH_canna_01", "CH_sinsi_01"}) player.AddHero(hero);
        player.AddHeroExp("CH_vidovi_01", 1'000'000);
    });
    Show<UICharacterCollectionGroup>({{UIOption::Index, 2}});
    Take("pair");
    ASSERT_TRUE(Tap("Next"));
    Pass(0.3f);
    Take("three");
    // The order counts: "Before" goes back to the pair, and the reward is tapped only if that
    // worked.
    ASSERT_TRUE(Tap("Before") && Tap("OnClickCollectionLevelReward"));
}

PICTURE(UICharacterGuide) {
    Show<UICharacterGuide>({{UIOption::Index, 20}});
    Take("guide");
    ASSERT_TRUE(Tap("Level"));
    Pass(0.5f);
    ASSERT_TRUE(Tap("Level3"));
}

PICTURE(UIPopupCharacterIntroduction) { Show<UIPopupCharacterIntroduction>({{UIOption::Tid, "CH_noa_01"}}); }

PICTURE(UIBook) { Show<UIBook>(); }

PICTURE(UISkinPage) {
    ASSERT_TRUE(GoToLobby());
    Show<UISkinPage>({{UIOption::Tid, "CH_noa_01"}});
    Pass(1);
    Take("own");
    // The preview takes a row of the costume table, so the scene can show a costume of another
    // hero than the page's own. GoBack then leaves it for the page beneath.
    UISkinPage::ShowPreview(*TableManager::Instance()->Costume_Table()["costume_CH_canna_spring"]);
    Pass(1);
    Take("preview");
    UIManager::Instance()->GoBack();
    Pass(1);
}

PICTURE(UICharacterSkill) {
    ASSERT_TRUE(GoToLobby());
    Show<UICharacter>({{UIOption::Tid, "CH_noa_01"}, {UIOption::EnumType, CharacterMainMenuType::Skill}});
    Pass(1.5f);
    Take("all");
    ASSERT_TRUE(Tap("ActiveA"));
    Pass(0.2f);
    Take("words");
    TakeForHelp("char_skill", "materialLayer");
    ASSERT_TRUE(Tap("Numbers"));
    Pass(0.2f);
    Take("numbers");
    ASSERT_TRUE(Tap("Passive"));
    Pass(0.2f);
    Take("passive");
    // Goes back to the active skill, since the passive one is selected by now and the settings
    // popup is opened from here.
    ASSERT_TRUE(Tap("ActiveA"));
    Pass(0.2f);
    ASSERT_TRUE(Tap("ShowCustomeSkillSettingPopup"));
}

PICTURE(CostumesInBattle) {
    Edit([](server::Player& player) {
        for (const auto& [hero, costume] : {std::pair{"CH_noa_01", "costume_CH_noa_rain"},
                                            {"CH_shion_01", "costume_CH_shion_moonlight"},
                                            {"CH_dedoze_01", "costume_CH_dedoze_winter"}})
            player.Hero(hero).Set("CT", costume);
    });
    auto& team = State().OrganizationInfo.SelectedTeam;
    // A fresh team replaces the selected one, so nobody from the old team stays in it. It has to
    // be in place before Enter, which starts the battle. The heroes fill the places from 0 in the
    // order listed, and at() throws if there are fewer places than heroes.
    team = std::make_shared<SarnTeamData>();
    for (std::size_t i = 0; const char* hero : {"CH_noa_01", "CH_shion_01", "CH_dedoze_01"})
        team->SarnInfos.at(i++) = State().CharacterInfo.GetSarn(hero);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    Pass(1);
}

// Every costume, on the lobby's model.
PICTURE(Costumes) {
    ASSERT_TRUE(GoToLobby());
    for (const auto& costume : TableManager::Instance()->Costume_Table().DataArray()) {
        // Rows of any other grade are passed over.
        if (costume.cosutume_grade != "cash") continue;
        // The screen gets a pointer to the row, so the loop must go by reference; a copy would be
        // gone after its turn.
        Show<UISkinPage>({{UIOption::Tid, costume.costume_character}, {UIOption::Data, &costume}});
        Pass(1.2f);
        Take(costume.costume_art_01);
        // Closed on each turn, so the next costume starts from a newly opened page.
        UIManager::Instance()->GetUI<UISkinPage>()->Close();
        Pass(0.2f);
    }
}
