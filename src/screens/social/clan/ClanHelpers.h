#pragma once

#include <functional>
#include <string>

class Image;
struct ClanConfig;
struct Clan_Skill_TableData;

// What the clan screens have in common.

// The valley's ginseng child stands in for a picture that somebody hasn't chosen.
inline constexpr const char* FallbackPicture = "IC_MN_dongjasam_01_result";

// A clan's emblem, by its row. An unknown one changes nothing.
void ShowClanEmblem(Image& image, const std::string& iconTid, const char* fallback = FallbackPicture);
// A member's picture and frame. Clans know them by their sprites, everybody else by their items.
void ShowMemberPicture(Image& icon, Image& frame, const ClanConfig& member);
// What one level of a clan skill adds to the supplies; empty when that is nothing.
std::string ClanSkillBonusText(const Clan_Skill_TableData& level);

// Asks with OK and Cancel; a tap beside the window says no.
void AskInClan(const std::string& title, const std::string& message, std::function<void()> onYes);
