/*
 * Keeps the list of cleared practice stages and lights one red dot as long as the guide table
 * names a stage that is not in it.
 */
#include "state/progress/GuideInfo.h"

#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"

#include <algorithm>

using namespace shorthands;

void GuideInfo::UpdateGuideInfo(JToken token) {
    ReadSection("guideinfo", token, [&] {
        // Replaces the list whole, so the server has to send all clears each time.
        if (const auto section = ServerMap::Of(token)) ClearList = ExtensionMethod::StringsOf(section["CL"]);
    });
}

bool GuideInfo::IsClear(std::string_view stageTid) const {
    return std::ranges::count(ClearList, stageTid) > 0;
}

void GuideInfo::UpdateReddotDatas() const {
    const bool isOneLeft =
        std::ranges::any_of(Tables().Character_Guide_Table().DataArray(),
                            [&](const auto& guide) { return !IsClear(guide.guide_stage); });
    RedDotManager::Instance()->SetActiveRedDot("reddot_character_guide", isOneLeft);
}
