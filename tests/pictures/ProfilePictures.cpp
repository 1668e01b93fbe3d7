/*
 * Opens the profile and, one after another, the popups reached from it, closing each before the
 * next so that no two overlap in a picture. The trophy comes last and stays open for TearDown.
 */
#include "pictures/Pictures.h"
#include "screens/social/profile/UIUserProfile.h"
#include "state/ranking/Leaderboards.h"
#include "ui/options/UISetting.h"

PICTURE(UIUserProfile) {
    const int season = State().Leaderboards.GetSetting(Consts::LEADERBOARDID::Challenge)->Version;
    Edit([&](server::Player& player) {
        // With a Version of 5 this writes season4 and season5, so there is a past season beside
        // the present one.
        for (const int past : {season - 1, season})
            player.Data("leaderboard")["C"].Set("season" + std::to_string(past),
                                                server::JsonObject{{"R", 3}, {"T", "challenge_tier_03"}});
    });
    // The edit is made to the server's player, so the client has to ask for the leaderboard before
    // the profile opens.
    ASSERT_TRUE(Await(Session().RequestLeaderboardUpdate({Consts::LEADERBOARDID::Challenge})));
    auto& profile = Show<UIUserProfile>();
    Settle();
    Take("whole");
    profile.OnClickIcon();
    Take("icons");
    Press(profile.GetObject(), "OnClickClose");
    profile.OnClickNickNameChangeButton();
    Take("name");
    Press(profile.GetObject(), "OnClickClose");
    profile.OnClickIntrodutionButton();
    Take("introduction");
    Press(profile.GetObject(), "OnClickClose");
    profile.OnClickRepresentativeButton();
    Take("hero");
    Press(profile.GetObject(), "OnClickClose");
    profile.ClickTropy(Consts::LEADERBOARDID::Challenge);
}

PICTURE(UISetting_coupon) { Show<UISetting>().OnClickCoupon(); }
PICTURE(UISetting_email) { Show<UISetting>().OnClickLinkage(LoginType::EMAIL); }
