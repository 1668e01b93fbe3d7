/*
 * Fills in the picture, frame, flag, name and clan of a player in a ranking. ShowOwn takes them
 * from the account, while the template in the header takes them from a ranking record; both end in
 * ShowWords.
 */
#include "ui/cells/RankerProfile.h"

#include "engine/ui/Image.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/CellHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIUserIcon::Show(const std::string& iconTid, const std::string& frameTid) {
    const auto show = [](Image& image, const std::string& tid) {
        // An id that the item table doesn't have leaves the former sprite.
        if (const auto* item = Tables().Item_Table().TryGetData(tid))
            ExtensionMethod::SetSprite(image, item->icon_id);
    };
    show(*_icon, iconTid.empty() ? AccountInfo::GetDefaultIcon() : iconTid);
    show(*_frame, frameTid.empty() ? AccountInfo::GetDefaultFrame() : frameTid);
}

void RankerProfile::ShowOwn(const std::string& name) {
    const AccountInfo& account = Player().AccountInfo;
    _userIcon->Show(account.IconTid(), account.LineTid());
    // The empty clan makes ShowWords print "-" on the player's own line.
    ShowWords(name, {}, account.Nation);
}

void RankerProfile::ShowWords(const std::string& name, const std::string& clan,
                              const std::string& nationTid) {
    _nameTMP->SetText(name);
    _clanNameTMP->SetText(clan.empty() ? "-" : clan);
    Utils::ShowFlag(*_nationImage, nationTid);
}
