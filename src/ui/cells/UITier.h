#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class Image;
struct RankData;

// The badge of a tier of the arena or of a ranked boss content.
class UITier final : public Component {
public:
    void ShowPvp(const std::string& tierTid);
    void ShowPvp(const RankData* rank);
    void ShowUnRank();
    void UpdatePvpTierImage(const std::string& tierTid);
    // Without a rank it hides.
    void ShowTotal(const RankData* rank, Consts::LEADERBOARDID id);
    void ShowTotal(const std::string& tierTid, Consts::LEADERBOARDID id);

    void SetTierImage(const std::string& spriteName);
    void SetRankImage(const std::string& spriteName);
    void ActiveRankImage(bool shown);

    FIELDS(UITier, _tierImage)
    OPTIONAL_FIELDS(UITier, _rankImage)

private:
    Ref<Image> _tierImage;
    Ref<Image> _rankImage;  // the step within a tier of the arena
};
