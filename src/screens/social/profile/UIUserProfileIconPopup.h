#pragma once

#include "core/SharedList.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestRequest.h"
#include "screens/social/profile/UIUserProfileImageCellData.h"

#include <functional>
#include <string>
#include <vector>

class ExTMPUI;
class Image;
class RecycleScroll;
class UITab;
class UIUserIcon;

ENUM(UserProfileImageType, Icon, Frame)

// Lets the player choose the icon and the frame of his profile, of which he can take those that he has, or
// the emblem of his clan, of which he can take any.
class UIUserProfileIconPopup final : public Component {
public:
    // `onChanged` runs when the server has taken an icon or a frame.
    void Show(std::function<void()> onChanged);
    // Hands the emblem to `onChosen` and asks no server.
    void ShowClanIcon(const std::string& clanIconTid, std::function<void(const std::string&)> onChosen);
    void Close() { SetActive(false); }

    // A tab begins with what the player wears.
    void UpdateButtonUI(UserProfileImageType type);
    void ChangePlayerIcon(const std::string& tid);
    void OnClickSumitButton();
    void OnClickClose() { Close(); }

    FIELDS(UIUserProfileIconPopup, _playerProfileImage, _clanIcon, _iconName, _iconDesc, _typeButtons,
           _buttonDimmedImage, _scroll)
    OPERATIONS(UIUserProfileIconPopup, UpdateButtonUI, OnClickSumitButton, OnClickClose)

private:
    bool IsClan() const { return static_cast<bool>(_onEmblemChosen); }
    // What the account wears of the open tab's kind.
    std::string EquippedTid() const;
    void ShowCells(SharedList<UIUserProfileImageCellData> pictures);
    const UIUserProfileImageCellData* FindPicture(const std::string& tid) const;
    void ShowPreview(const UIUserProfileImageCellData* chosen);

    Ref<UIUserIcon> _playerProfileImage;  // the preview
    Ref<Image> _clanIcon;                 // that of an emblem
    Ref<ExTMPUI> _iconName;
    Ref<ExTMPUI> _iconDesc;
    std::vector<Ref<UITab>> _typeButtons;
    Ref<Object> _buttonDimmedImage;
    Ref<RecycleScroll> _scroll;

    UserProfileImageType _currentImageType{};
    SharedList<UIUserProfileImageCellData> _pictures;
    std::string _chosenTid;
    bool _isInit = false;
    RestRequest _request;
    std::function<void()> _onChanged;
    std::function<void(const std::string&)> _onEmblemChosen;
};
