#pragma once

#include "core/consts/Combat.h"
#include "core/consts/Item.h"
#include "engine/base/Ordered.h"

#include <memory>
#include <string>
#include <vector>

struct Equipment_TableData;
struct InfinityPack_TableData;

// An option of a piece as the server keeps it: a row of the sub-options and how good the roll was, from 0
// to 1.
struct EquipOptionData {
    std::string Tid;
    float Value = 0;
};

// A piece of equipment or an infinity pack. What the player holds in stacks has no id of its own: a record
// made for one of these goes by the id of its row.
class EquipInfo {
public:
    std::string Uid;
    std::string Tid;
    int Reinforce = 0;
    int ReinforceExp = 0;
    int ReinforceCExp = 0;  // all experience that went into it
    int Awaken = 0;
    bool IsLock = false;
    std::string Belonging;       // the hero that it is bound to
    std::string EquipCharacter;  // the hero that wears it

    // The row of the piece; one of the two is none.
    const Equipment_TableData* EquipmentData = nullptr;
    const InfinityPack_TableData* InfinityPackData = nullptr;
    Consts::ITEM_TYPE ItemType{};

    void Init(std::string uid, const std::string& tid, int reinforce, int exp, int cumulativeExp,
              std::string belonging, const std::vector<EquipOptionData>& belongingOptions, int isLock);
    // One out of a stack.
    void Init(const std::string& tid);

    void SetBelongingOption(const std::vector<EquipOptionData>& options);
    // One of attack, defence and hp, as it is at the piece's level.
    float GetReinforceBasicStat(Consts::STAT_APPLY stat) const;
    float GetCombatPower() const;

private:
    void SetAwaken(const std::string& tid);
};

// All equipment and infinity packs of a player.
struct AllEquipInfo {
    OrderedMap<std::string, int> StackEquipInfos;                    // how many, by the id of the row
    OrderedMap<std::string, std::shared_ptr<EquipInfo>> EquipInfos;  // by their own id
};
