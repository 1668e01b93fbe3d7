#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/SequenceRows.h"

// What one character does in a step of a story.
struct SequenceCharacterData {
    std::string CharacterCode;
    int dissolveType = 0;
    int body = 0;
    int custom = 0;
    std::string emotion;
    Consts::CHARACTER_POSITION characterPos{};
    Consts::CHARACTER_MOVEMENT character_movement{};
    Consts::CHARACTER_EFFECT effect{};
    float size = 0;
    int overlay = 0;
};

// A story: its steps in the order of playing, the characters on stage in each, and what to load before it
// begins.
struct SequenceData {
    RowList<Sequence_TableData> DataList;
    // By `sequence_id`; the place in the list is the character's depth.
    OrderedMap<int, std::vector<SequenceCharacterData>> CharacterSequenceDatas;

    OrderedSet<std::string> PreLoadCharacterCode;
    OrderedSet<std::string> PreLoadSoundCode;
    OrderedSet<std::string> PreLoadImageCode;
    OrderedSet<std::string> PreLoadSpriteKey;
    OrderedSet<std::string> PreLoadPrefabCode;
    OrderedSet<std::string> PreLoadBackPrefabCode;
    OrderedSet<std::string> PreLoadTimeLineCode;
    int SkipPoint = -1;  // the `sequence_id` that skipping leads to; below 1: none
};

// A sheet of visual-novel stories.
class Sequence_Table : public BaseTable<Sequence_TableData> {
public:
    // The stories by name.
    const OrderedMap<std::string, SequenceData>& SequenceGroupDatas() const { return _stories; }

protected:
    void UpdateData() override;

private:
    OrderedMap<std::string, SequenceData> _stories;
};
