#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class ExTMPUI;
class Image;

// A player's picture in its frame.
class UIUserIcon final : public Component {
public:
    // Takes the ids of the two items; empty ones stand for those that every account begins with.
    void Show(const std::string& iconTid, const std::string& frameTid);

    FIELDS(UIUserIcon, _icon, _frame)

private:
    Ref<Image> _icon;
    Ref<Image> _frame;
};

// Who a line of a ranking is about: picture, flag, name and clan.
class RankerProfile final : public Component {
public:
    // The flag that the rankings of bosses and of the endless road give a player without a country.
    static constexpr const char* NoNation = "nation_160";

    // Takes the record that any of the rankings has of a player.
    template <class Config>
    void Show(const Config& player, const std::string& usualNation = {}) {
        _userIcon->Show(player.Icon, player.Frame);
        ShowWords(player.Name, player.ClanName, player.Nation.empty() ? usualNation : player.Nation);
    }
    // The player himself, where he has no place yet.
    void ShowOwn(const std::string& name);
    void ShowUsualIcon() { _userIcon->Show({}, {}); }

    FIELDS(RankerProfile, _userIcon, _nationImage, _nameTMP, _clanNameTMP)

private:
    void ShowWords(const std::string& name, const std::string& clan, const std::string& nationTid);

    Ref<UIUserIcon> _userIcon;
    Ref<Image> _nationImage;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _clanNameTMP;
};
