/*
 * Manages the team presets of each content and remembers which one was chosen last. A content and
 * an index are first turned into a team key, and the key leads to one shared team object, made
 * when first asked for. Server data is written into these objects, and saving sends their hero ids
 * back under the team's name. The choices take a separate path: they are kept in two maps, written
 * to the preferences on each change and read back by SetUpLastSelectPreset.
 */
#include "state/heroes/OrganizationInfo.h"

#include "core/Cases.h"
#include "core/QNPlayerPrefs.h"
#include "engine/base/Json.h"
#include "net/RestApiManager.h"

namespace {

// Presets 0 to 4 are those without strikers; from 5 on they have them.
constexpr int firstStrikerPreset = 5;
const std::string lastPresetsKey = "LastPresetData";
const std::string lastTypePresetsKey = "LastTypePresetData";

Consts::CONTENTS_TYPE_ID OwnerOfPresets(Consts::CONTENTS_TYPE_ID content) {
    return content == Consts::CONTENTS_TYPE_ID::stage_sub ? Consts::CONTENTS_TYPE_ID::stage_main : content;
}

// Side stages share the entry of the main stages: stage_sub with strikers gives the name of
// stage_main followed by "True".
std::string PresetTypeKey(Consts::CONTENTS_TYPE_ID content, bool isStriker) {
    return NameOf(OwnerOfPresets(content)) + (isStriker ? "True" : "False");
}

// Empty for a preset that the content doesn't have.
std::string TeamKeyOf(Consts::CONTENTS_TYPE_ID content, int index) {
    const auto keys = OrganizationInfo::GetContentsTeamKeys(content);
    // The signed size keeps the comparison with an int index correct, and a negative index is
    // turned down before it is used.
    return index >= 0 && index < std::ssize(keys) ? keys[index] : "";
}

// Borrowed heroes stay on this device: the server would take them for the player's own ones.
void SendTeams(const SharedList<SarnTeamData>& teams, OrganizationInfo::Saved callback) {
    OrderedMap<std::string, std::vector<std::string>> heroes;
    for (const auto& team : teams) {
        // A copy, so that dropping the helper doesn't take it out of the team that the player is
        // using.
        SarnTeamData own = *team;
        own.DropHelper();
        heroes.Set(team->Name, own.ExportTids());
    }
    RestApiManager::Instance()->SetOrganization(heroes, std::move(callback));
}

}  // namespace

void OrganizationInfo::UpdateOrganization(JToken token) {
    ReadSection("organization", token, [&] {
        for (const auto [key, heroes] : ServerMap::Of(token)) GetTeam(key)->UpdateSarnInfo(heroes);
    });
}

Consts::TextList OrganizationInfo::GetContentsTeamKeys(Content content) {
    using enum Consts::CONTENTS_TYPE_ID;
    using namespace Consts::OrganizationType;
    // A content that isn't listed gets the empty list, which makes its team count 0 and its
    // presets null.
    return CaseOf<Consts::TextList>(OwnerOfPresets(content),
                                    {{stage_main, Stage},
                                     {manjang, Manjang},
                                     {elemental, Element},
                                     {pvp, Pvp},
                                     {gold, Gold},
                                     {challenge, Challenge},
                                     {total, Total},
                                     {trial, Trial},
                                     {exp, Exp},
                                     {event_main, EventStory},
                                     {relay_boss, RelayBoss},
                                     {content_class, Position},
                                     {infinity, Infinity}},
                                    {});
}

int OrganizationInfo::GetContentTeamCount(Content content) {
    return static_cast<int>(GetContentsTeamKeys(content).size());
}

std::shared_ptr<SarnTeamData> OrganizationInfo::GetTeam(const std::string& teamKey) {
    // A new key starts with a null pointer, which is filled at once. A known key gives the same
    // object each time, so whoever holds the team also sees later changes to it.
    auto& team = _teamDict[teamKey];
    if (!team) {
        team = std::make_shared<SarnTeamData>();
        team->Name = teamKey;
    }
    return team;
}

std::shared_ptr<SarnTeamData> OrganizationInfo::GetTeam(Content content, int index) {
    const std::string key = TeamKeyOf(content, index);
    return key.empty() ? nullptr : GetTeam(key);
}

std::shared_ptr<SarnTeamData> OrganizationInfo::GetLastTeam(Content content) {
    return GetTeam(content, GetPresetIndex(content));
}
std::shared_ptr<SarnTeamData> OrganizationInfo::GetContentsLastTeam(Content content) {
    return GetTeam(content, GetLastPreset(content));
}

SharedList<SarnTeamData> OrganizationInfo::GetPreset(Content content) {
    SharedList<SarnTeamData> teams;
    for (const char* key : GetContentsTeamKeys(content)) teams.push_back(GetTeam(key));
    return teams;
}

int OrganizationInfo::GetPresetIndex(Content content) const { return GetLastPreset(OwnerOfPresets(content)); }

int OrganizationInfo::GetLastTypePreset(Content content, bool isStriker) const {
    // Before a choice is made, each group falls back to its own first preset: 5 with strikers, 0
    // without.
    return _typePreset.Get(PresetTypeKey(content, isStriker), isStriker ? firstStrikerPreset : 0);
}

void OrganizationInfo::SetLastPreset(Content content, int index) {
    _lastSelectPreset.Set(OwnerOfPresets(content), index);
    // Choosing 7 records 7 as the last preset and as the last one with strikers; the last one
    // without strikers stays as it was.
    _typePreset.Set(PresetTypeKey(content, index >= firstStrikerPreset), index);
    QNPlayerPrefs::SetString(lastPresetsKey, ToJsonText(_lastSelectPreset));
    QNPlayerPrefs::SetString(lastTypePresetsKey, ToJsonText(_typePreset));
}

void OrganizationInfo::SetUpLastSelectPreset() {
    const auto load = []<class Map>(const std::string& key, Map& presets) {
        // Text that is missing or can't be read gives an empty map. Either way the choices in
        // memory are replaced, not merged.
        presets = FromJsonText<Map>(QNPlayerPrefs::GetString(key)).value_or(Map());
    };
    load(lastPresetsKey, _lastSelectPreset);
    load(lastTypePresetsKey, _typePreset);
}

void OrganizationInfo::SetTeam(Content content, int index, std::shared_ptr<SarnTeamData> team) {
    const std::string key = TeamKeyOf(content, index);
    if (!team || key.empty()) return;
    // The name has to match the key, because SendTeams files the heroes under the name.
    team->Name = key;
    _teamDict.Set(key, std::move(team));
}

void OrganizationInfo::SaveTeam(const std::string& teamKey, Saved callback) {
    SendTeams({GetTeam(teamKey)}, std::move(callback));
}

void OrganizationInfo::SaveTeam(Content content, int index, Saved callback) {
    // For a preset that the content doesn't have, nothing is sent and the callback is never
    // called.
    if (const auto team = GetTeam(content, index)) SendTeams({team}, std::move(callback));
}

void OrganizationInfo::SavePreset(Content content, Saved callback) {
    // GetPreset makes the teams that don't exist yet, so all presets of the content are sent,
    // empty ones included.
    SendTeams(GetPreset(content), std::move(callback));
}
