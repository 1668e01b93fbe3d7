/*
 * Registers the cells and screens of the story list, each with the base it is known under:
 * ScrollCell for the two cells, UIBase for the two screens.
 */
#include "story/StoryComponents.h"

#include "engine/object/Registration.h"
#include "story/list/UIStoryInfo.h"
#include "story/list/UIStoryList.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICategory.h"
#include "ui/widgets/UIContentLcok.h"

void RegisterStoryListComponents() {
    REGISTER_COMPONENT(StoryEpisodeCell, ScrollCell);
    REGISTER_COMPONENT(StoryListCell, ScrollCell);
    REGISTER_COMPONENT(UIStoryInfo, UIBase);
    REGISTER_COMPONENT(UIStoryList, UIBase);
}
