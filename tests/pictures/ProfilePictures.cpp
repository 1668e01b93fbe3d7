#include "pictures/Pictures.h"
#include "screens/social/profile/UIUserProfile.h"
#include "state/ranking/PvpInfo.h"
#include "state/ranking/RankData.h"
#include "ui/options/UISetting.h"

PICTURE(UIUserProfile) {
    auto& profile = Show<UIUserProfile>();
    Settle();
    Take("whole");
    profile.OnClickIcon();
    Take("icons");
    profile.GoBack();
    profile.OnClickNickNameChangeButton();
    Take("name");
    profile.GoBack();
    profile.OnClickIntrodutionButton();
    Take("introduction");
    profile.GoBack();
    profile.OnClickRepresentativeButton();
    Take("hero");
    profile.GoBack();
    profile.ClickTropy(Consts::LEADERBOARDID::PvP);
}

PICTURE(UISetting_coupon) { Show<UISetting>().OnClickCoupon(); }
PICTURE(UISetting_email) { Show<UISetting>().OnClickLinkage(LoginType::EMAIL); }
