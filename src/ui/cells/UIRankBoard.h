#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;

// One of the best players of a past season.
class UIRank final : public Component {
public:
    void Init(int rank, const std::string& name, const std::string& nationTid);

    FIELDS(UIRank, _rankIcon, _nationImage, _nameTMP)

private:
    Ref<Image> _rankIcon;
    Ref<Image> _nationImage;
    Ref<ExTMPUI> _nameTMP;
};

// The best players of a ranked content's last season; it hides while there are none.
class UIRankBoard final : public Component {
public:
    void Show(Consts::LEADERBOARDID id);
    void Hide() { SetActive(false); }

    FIELDS(UIRankBoard, _uiRanks)

private:
    std::vector<Ref<UIRank>> _uiRanks;
};
