/*
 * Registers the component classes of the hero screens with the engine, each paired with a base
 * class. List cells are paired with ScrollCell, while screens that UIManager opens, such as
 * UIAbilityBonus, are paired with UIBase and parts within them, such as AbilityBonusInfo, with
 * Component.
 */
#include "screens/ScreenComponents.h"

#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "screens/heroes/abilities/AbilityBonusInfo.h"
#include "screens/heroes/abilities/UIAbilityBonus.h"
#include "screens/heroes/abilities/UIAbilityResult.h"
#include "screens/heroes/abilities/UIPopupAbilityBonus.h"
#include "screens/heroes/collection/UICharacterCollection.h"
#include "screens/heroes/collection/UICharacterCollectionGroup.h"
#include "screens/heroes/collection/UIPopupCharacterCollectionLevelReward.h"
#include "screens/heroes/costumes/BookCharacterCell.h"
#include "screens/heroes/costumes/SkinListCell.h"
#include "screens/heroes/costumes/UIBook.h"
#include "screens/heroes/costumes/UISkinPage.h"
#include "screens/heroes/guide/GuideCharacterCell.h"
#include "screens/heroes/guide/UICharacterGuide.h"
#include "screens/heroes/guide/UIPopupCharacterIntroduction.h"
#include "ui/cells/HeroPortrait.h"
#include "ui/cells/ItemCell.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/screens/AlertInfo.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"
#include "ui/widgets/UIRedDot.h"

// The macro is given the class itself, so a class added here also needs its header among the
// includes above.
void RegisterHeroesScreenComponents() {
    // This cell and the next derive from RecordCell, a template over their record type. The base
    // named here is the plain ScrollCell, not that template.
    REGISTER_COMPONENT(AbilityBonusStatCell, ScrollCell);
    REGISTER_COMPONENT(AbilityBonusPopupCell, ScrollCell);
    REGISTER_COMPONENT(AbilityButton, Component);
    REGISTER_COMPONENT(AbilityBonusInfo, Component);
    REGISTER_COMPONENT(UIAbilityBonus, UIBase);
    REGISTER_COMPONENT(UIAbilityResult, UIBase);
    REGISTER_COMPONENT(UIPopupAbilityBonus, UIBase);

    REGISTER_COMPONENT(CharacterCollectionCell, ScrollCell);
    REGISTER_COMPONENT(UICharacterCollection, UIBase);
    REGISTER_COMPONENT(CharacterCollectionRewardCell, ScrollCell);
    REGISTER_COMPONENT(UICharacterCollectionGroup, UIBase);
    REGISTER_COMPONENT(CharacterCollectionLevelRewardCell, ScrollCell);
    REGISTER_COMPONENT(UIPopupCharacterCollectionLevelReward, UIBase);

    // UIBookCharacterList is a part and not a screen, so its base differs from that of the three
    // classes after it.
    REGISTER_COMPONENT(UIBookCharacterList, Component);
    REGISTER_COMPONENT(UIBook, UIBase);
    REGISTER_COMPONENT(UISkinPage, UIBase);
    REGISTER_COMPONENT(UISkinPageBG, UIBase);

    REGISTER_COMPONENT(GuideCharacterCell, ScrollCell);
    REGISTER_COMPONENT(UICharacterGuideBreakPopup, Component);
    REGISTER_COMPONENT(UICharacterGuide, UIBase);
    REGISTER_COMPONENT(CharacterSkillIntroductionCell, ScrollCell);
    REGISTER_COMPONENT(UIPopupCharacterIntroduction, UIBase);
    // By their headers these two cells belong with the costume classes above, not with the guide.
    REGISTER_COMPONENT(BookCharacterCell, ScrollCell);
    REGISTER_COMPONENT(SkinListCell, ScrollCell);
}
