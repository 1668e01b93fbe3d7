/*
 * Adds a random tip, with picture and texts, and a percentage to the loading screen. The tip is
 * picked each time the screen is enabled, the percentage is rewritten every frame.
 */
#include "ui/screens/UIGlobalLoading.h"

#include "core/LocalizeManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"

void UIGlobalLoading::OnEnabled() {
    UILoading::OnEnabled();
    const TableManager* tables = TableManager::Instance();
    const LocalizeManager* language = LocalizeManager::Instance();
    // Without tables or language there is no tip, and the layout stays as it is.
    if (!tables || !language) return;
    const auto* tip = tables->Loading_Table()[Random::Range(0, tables->Loading_Table().ArrayCount())];
    if (!tip) return;
    if (const auto sprite = language->GetSprite(tip->loading_image))
        for (Image* image : {_loadingImg.Get(), _loadingImg2.Get(), _loadingImg3.Get()})
            if (image) {
                image->sprite = sprite;
                image->SetActive(true);
            }
    if (!tip->loading_string.empty()) _text->SetText(language->GetString(tip->loading_string));
    if (!tip->loading_string2.empty()) _name->SetText(language->GetString(tip->loading_string2));
}

void UIGlobalLoading::OnFrame() {
    UILoading::OnFrame();
    // Written after the base's frame step; a progress of 0.5 reads "50%".
    _percent->SetText(std::to_string(SaturatingCast<int>(100 * _currentProgress)) + "%");
}
