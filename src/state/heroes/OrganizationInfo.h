#pragma once

#include "core/Consts.h"
#include "core/SharedList.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"
#include "state/heroes/SarnTeamData.h"

#include <functional>
#include <memory>
#include <string>

// The teams that the player has formed, by the names of Consts::OrganizationType: five presets for each
// content, and five more with strikers for some. The server keeps the teams, the device which was chosen
// last. Side stages use the teams of the main stages.
class OrganizationInfo {
public:
    using Content = Consts::CONTENTS_TYPE_ID;
    // Given the server's reply.
    using Saved = std::function<void(JToken)>;

    // The team of the next battle or sweep.
    std::shared_ptr<SarnTeamData> SelectedTeam = std::make_shared<SarnTeamData>();

    // The "organization" of "datainfo", with its wrapping.
    void UpdateOrganization(JToken token);

    // The keys of a content's presets; empty when it takes no team.
    static Consts::TextList GetContentsTeamKeys(Content content);
    static int GetContentTeamCount(Content content);
    const OrderedMap<std::string, std::shared_ptr<SarnTeamData>>& TeamDict() const { return _teamDict; }

    // A team that doesn't exist yet is made; a preset that the content doesn't have is none.
    std::shared_ptr<SarnTeamData> GetTeam() const { return SelectedTeam; }
    std::shared_ptr<SarnTeamData> GetTeam(const std::string& teamKey);
    std::shared_ptr<SarnTeamData> GetTeam(Content content, int index);
    std::shared_ptr<SarnTeamData> GetContentTeam(Content content, int index) {
        return GetTeam(content, index);
    }
    std::shared_ptr<SarnTeamData> GetLastTeam(Content content);
    std::shared_ptr<SarnTeamData> GetContentsLastTeam(Content content);
    SharedList<SarnTeamData> GetPreset(Content content);

    // The preset chosen last. Only the first takes side stages for main stages, as choosing does.
    int GetPresetIndex(Content content) const;
    int GetLastPreset(Content content) const { return _lastSelectPreset.Get(content); }
    // The same among the presets with strikers, or among those without.
    int GetLastTypePreset(Content content, bool isStriker) const;
    void SetLastPreset(Content content, int index);
    // Reads the choices from the preferences.
    void SetUpLastSelectPreset();

    void SetTeam(Content content, int index, std::shared_ptr<SarnTeamData> team);
    // Send one team, or all of a content, to the server.
    void SaveTeam(const std::string& teamKey, Saved callback);
    void SaveTeam(Content content, int index, Saved callback);
    void SavePreset(Content content, Saved callback);

private:
    OrderedMap<std::string, std::shared_ptr<SarnTeamData>> _teamDict;
    OrderedMap<Content, int> _lastSelectPreset;
    OrderedMap<std::string, int> _typePreset;
};
