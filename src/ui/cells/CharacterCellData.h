#pragma once

#include "core/consts/Character.h"
#include "core/consts/Content.h"
#include "state/clan/HelperInfo.h"
#include "state/stats/UnitInfo.h"

#include <functional>
#include <memory>
#include <string>

class SarnInfo;

// What a tile of a hero list shows.
struct CharacterCellData {
    using Hero = std::shared_ptr<SarnInfo>;
    using Click = std::function<void(Hero hero)>;

    // A hero whom the player may have; one that he hasn't counts as level 100.
    static CharacterCellData OfRoster(const std::string& tid, Click onClick);
    // A hero or monster as its row has it.
    static CharacterCellData OfRow(const std::string& tid);
    static CharacterCellData OfStory(const std::string& tid, Hero hero);
    static CharacterCellData OfHelper(const std::string& lenderKey, const std::string& slot,
                                      std::shared_ptr<HelperData> helper, CHARACTER_USE_TYPE useType);

    std::string Tid;
    Consts::CHAR_TYPE _charType{};
    Consts::ATTRIBUTE attribute{};
    CHARACTER_USE_TYPE charUseType{};
    Consts::CONTENTS_TYPE_ID Content{};  // the boss raid marks the heroes who have fought
    std::string EventTid;                // the event whose bonus heroes get a badge
    std::string SelectText;              // id of a text that covers the tile
    bool Selected = false;
    bool IsAlreadySet = false;

    bool IsStoryChatacter = false;  // a hero that the story lends
    Hero StorySarnInfo;

    std::string helperTargetKey;  // the public key of the clan member who lends the hero
    std::string helperSlot;
    std::shared_ptr<HelperData> helperData;
    bool IsUsed = false;  // a helper who has fought today

    Click OnClickCallback;  // gets none for a hero that the player doesn't have
    Click OnClickStorySarnCallback;
    std::function<void(int dataIndex, Hero hero)> OnClickHelperCallback;

    // For the screens.
    int Level = 0;
    int IncludePartyIndex = -1;  // its place in the team
    bool Connected = false;      // it stands in a team
    bool IsExistCharacter = false;
    bool IsShowCharacterCoin = false;
    bool IsFavorites = false;
    bool IsEventCharacter = false;
    bool IsUnselectable = false;
    bool IsSame = false;
    bool IsDimmed = false;
    DisableHelperState HelperState{};
    std::function<void(const std::string& tid)> OnClickTidCallback;
    std::function<void(const std::string& tid, bool isFavorite)> OnFavoriteClickCallback;

    bool IsHelper() const { return charUseType == CHARACTER_USE_TYPE::Helper && helperData; }
    // From the hero's row.
    int GetGrade() const;
    Consts::CLASS_TYPE GetClassType() const;
    std::vector<Consts::CHAR_SUBTYPE> GetSubType() const;
};
