#pragma once

#include "core/SharedList.h"
#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct CollectionInfo;
class SarnInfo;

// The player's account: the profile, the level, and how far prologue and tutorial have come.
class AccountInfo {
public:
    ENUM_IN_CLASS(PrologueStep, PrologueSequnece1, PrologueCombat1, PrologueCombat2, PrologueSequnece2,
                  PrologueSequnece3, PrologueCombat3, PrologueSequnece4, End)

    std::string CreateTime;
    int CumulativeExp = 0;
    int Exp = 0;  // within the level
    int Level = 0;
    bool IsLevelUp = false;      // the server's last word on the level raised it
    std::int64_t LastLogin = 0;  // milliseconds since 1970
    std::string Name;
    std::string LastNicknameChange;  // ticks; from when on another name can be chosen
    int State = 0;
    std::int64_t LastActionPointTime = 0;  // ticks; when action points were last refilled
    std::string About;
    std::string Nation = "nation_01";
    PrologueStep PrograssIndex{};
    std::string Representative;  // the hero that stands for the player
    std::string SelectedCookItemTid;
    std::vector<std::string> TutorialClearGroups;
    OrderedMap<std::string, int> AdsRewardCount;  // how often each advertisement still pays
    DateTime DeleteDate;                          // when the account is going to be deleted
    // Raised with the new level, before it is stored.
    Event<int> OnClearLevelUp;

    // These take the "account" and the "ads" of "datainfo", and the record of a deletion, with their
    // wrapping.
    void UpdateAccount(JToken accountData);
    void UpdateAdsInfo(JToken adsdata);
    void SetDeleteDate(JToken token);

    bool IsEnableAds(std::string_view tid) const { return AdsRewardCount.Get(tid) > 0; }
    bool CheckEnableAdItem(std::string_view tid) const { return AdsRewardCount.Contains(tid); }

    // The items that are the profile's picture and frame, and their sprites.
    std::string IconTid() const { return _icon.empty() ? GetDefaultIcon() : _icon; }
    std::string LineTid() const { return _line.empty() ? GetDefaultFrame() : _line; }
    void SetIconTid(std::string tid) { _icon = std::move(tid); }
    void SetLineTid(std::string tid) { _line = std::move(tid); }
    static std::string GetDefaultIcon();
    static std::string GetDefaultFrame();
    std::string GetIconID() const;
    std::string GetLineID() const;

    bool IsRepresentative(std::string_view tid) const { return Representative == tid; }
    // The first hero stands in for one that the player doesn't have.
    std::shared_ptr<SarnInfo> GetRepresentative() const;

    bool GetIsMaxLevel() const;
    // Counts levels without the server, and tells nobody.
    void AddExp(int exp);

    // Gives all of the player's heroes, or those named, the stat of an entry of the monster collection.
    static void UpdateCollectionStat(const CollectionInfo& info);
    static void UpdateCollectionStat(const CollectionInfo& info, const SharedList<SarnInfo>& sarnInfos);

private:
    std::string _icon;
    std::string _line;
};
