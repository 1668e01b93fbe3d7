#pragma once

#include "server/Call.h"
#include "server/routes/People.h"

#include <optional>

namespace server {

// A clan while a request is answered. The made-up players form the clans that their rows name, and these are
// the same for everybody. The one that the player has joined or founded stands in his own document, where it
// can change, and so do those that he has founded and left to others.
class Clan {
public:
    static constexpr int Master = 0, Manager = 1, Member = 2;

    // The player's own, after all that has happened there since he last asked; none while he has no clan.
    static std::optional<Clan> Own(const Call& call);
    // All that he can find: the made-up ones, with his own in place of its original, and those that he has
    // left to others.
    static std::vector<Clan> All(const Call& call);
    // Made-up players who have no clan apply to it, two at once and then one a day.
    static Clan Found(const Call& call, const std::string& name);

    // Its settings, as "clandata" has them.
    Record Data() const { return _root["data"]; }
    std::string Id() const { return Data().Text("ID"); }
    // The entries of the made-up members and applicants, by their keys.
    Record Mates() const { return _root["mates"]; }
    Record Applicants() const { return _root["applicants"]; }
    bool IsOwn() const { return _isOwn; }
    bool IsFull() const;

    // Makes the player a member, and gives the clan as his own.
    Clan Admit() const;
    // Takes the player out of his own, for a time in which he can't have another. One that he has founded
    // goes on as long as it has members.
    void Leave() const;
    void Accept(const std::string& applicant) const;
    // The record of a member or an applicant, with what he has done lately.
    Json MembershipOf(const Record& entry) const;
    // A member or an applicant is without a clan again.
    void TurnAway(const std::string& key) const;
    void Rename(const std::string& name) const;
    // Gives the skills these levels, if the clan's points reach.
    void SetSkills(const OrderedMap<std::string, int>& levels) const;
    // The player's points, as far as the day and the week allow; they are the clan's experience too.
    void Contribute(int points) const;
    // The rewards of its skills, which come with the first supplies of a day.
    void GrantBonuses(Player& player) const;

    // {"clandata": …, "claninfos": the membership records, the player's first}
    JsonObject Wire() const;
    // Puts both into the result of a reply.
    Reply AddTo(Reply reply) const;

private:
    Clan(const Call& call, Record root, bool isOwn) : _call(&call), _root(std::move(root)), _isOwn(isOwn) {}
    static Clan InDocument(const Call& call) { return {call, call.player.Private("clan"), true}; }
    static Clan MadeUp(const Call& call, const Account_TableData& master);
    void Begin(const std::string& id, const std::string& name, const std::string& master, int level) const;
    void Enter(int grade) const;
    void LetApply() const;
    ClanPoints PointsOf(const std::string& mate, DateTime now) const;
    void AddExp(int exp) const;
    int FreeSkillPoints() const;
    void SpendSkillPoints() const;

    const Call* _call;
    Record _root;
    bool _isOwn;
    std::shared_ptr<Json> _document;  // of a made-up one
};

// The player's own entry, which he also has outside of a clan.
Record ClanEntryOf(const Player& player);
// Brings it up to date with his account, and with what he has sent of his looks and his power.
void UpdateClanEntry(const Player& player, const Record& sent);

}  // namespace server
