#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "net/RestRequest.h"

#include <functional>
#include <memory>
#include <string>

class ClanData;
class ExTMPUI;
class Image;

// The page where the master changes the emblem, the name and the notice of his clan, and whether he wants to
// approve who joins. Nothing is sent before he submits it.
class UIEditClanInfo final : public Component {
public:
    void InitInfoData(const std::shared_ptr<ClanData>& clan);
    // What the entries have given.
    void SetClanIcon(const std::string& iconTid);
    void SetClanName(const std::string& name);
    void SetClanNotice(const std::string& notice);
    void SubmitEditClanInfo(const std::function<void()>& onSaved);

    void OnClickSelectClanIcon();
    void OnClickEditClanName();
    void OnClickEditClanNotice();
    void OnClickSetIsApproval() { SetIsApproval(!_isApproval); }

    FIELDS(UIEditClanInfo, _icon, _nameTMP, _noticeTMP, _approveOnObj)
    OPERATIONS(UIEditClanInfo, OnClickSelectClanIcon, OnClickEditClanName, OnClickEditClanNotice,
               OnClickSetIsApproval)

private:
    void SetIsApproval(bool needed);

    Ref<Image> _icon;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _noticeTMP;
    Ref<Object> _approveOnObj;  // shown while everybody can join at once

    std::shared_ptr<ClanData> _data;
    std::string _currentIcon;
    std::string _currentName;
    std::string _currentNotice;
    bool _isApproval = false;
    RestRequest _request;
};
