/*
 * Splits the flat sheet into stories in one pass. Each row joins the story of its group, its
 * filled character slots become a list filed by `sequence_id`, and the assets it names go into the
 * story's preload sets. The stories keep pointers to the rows, so they hold only while the rows
 * stay in place.
 */
#include "tables/screens/Sequence_Table.h"

namespace {

// An empty name means that the step uses nothing of the kind, so it mustn't reach a preload set.
void Need(OrderedSet<std::string>& keys, const std::string& key) {
    if (!key.empty()) keys.Add(key);
}

// The characters of a step; slots without one are left out.
std::vector<SequenceCharacterData> CharactersOf(const Sequence_TableData& row) {
// The values must follow the member order of SequenceCharacterData. Swapping two ints, such as
// dissolve and body, would still compile.
#define SEQUENCE_CHARACTER(row, slot)                                                                      \
    SequenceCharacterData{row.slot##_code,    row.slot##_dissolve, row.slot##_body,     row.slot##_custom, \
                          row.slot##_emotion, row.slot##_position, row.slot##_movement, row.slot##_effect, \
                          row.slot##_size,    row.slot##_overlay},
    std::vector<SequenceCharacterData> characters = {
        FOR_EACH(SEQUENCE_CHARACTER, row, char01, char02, char03, char04, char05)};
#undef SEQUENCE_CHARACTER
    std::erase_if(characters, [](const auto& character) { return character.CharacterCode.empty(); });
    return characters;
}

}  // namespace

void Sequence_Table::UpdateData() {
    for (const auto& row : DataArray()) {
        SequenceData& story = _stories[row.group_id];
        story.DataList.push_back(&row);
        if (row.skip_point) story.SkipPoint = row.sequence_id;

        auto characters = CharactersOf(row);
        // The codes have to be read before the next statement moves the list away.
        for (const auto& character : characters) Need(story.PreLoadCharacterCode, character.CharacterCode);
        // A step without characters gets no entry, so a lookup by its number finds nothing.
        if (!characters.empty()) story.CharacterSequenceDatas.Set(row.sequence_id, std::move(characters));

        Need(story.PreLoadSoundCode, row.effect_sound);
        Need(story.PreLoadSoundCode, row.narration_sound);
        Need(story.PreLoadImageCode, row.bg_name);
        Need(story.PreLoadSpriteKey, row.title_img);
        Need(story.PreLoadPrefabCode, row.front_prefab_name);
        Need(story.PreLoadBackPrefabCode, row.back_prefab_name);
        Need(story.PreLoadTimeLineCode, row.timeline_name);
    }
}
