#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>

class ExTMPUI;
class Image;

namespace Utils {

// The item that is the medal for a tier in a season; empty when there was none.
std::string GetMedalItem(Consts::LEADERBOARDID leaderboard, int season, const std::string& tier);

}  // namespace Utils

// The player's last medal of a ranked content with his rank; a click leads to all of them.
class UIUserProfileTropy final : public Component {
public:
    void UpdateData(std::function<void(Consts::LEADERBOARDID)> onClick);
    void OnClick();

    FIELDS(UIUserProfileTropy, Type, _rankText, _tropyImage, _notiObj)
    OPERATIONS(UIUserProfileTropy, OnClick)

private:
    Consts::LEADERBOARDID Type{};
    Ref<ExTMPUI> _rankText;
    Ref<Image> _tropyImage;
    Ref<Object> _notiObj;  // stands there without a medal
    std::function<void(Consts::LEADERBOARDID)> _callback;
};
