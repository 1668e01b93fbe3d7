/*
 * Puts the account's name in place of each placeholder in a text, or an empty text where there is
 * no GameInfoManager.
 */
#include "state/account/AccountName.h"

#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"

#include <string_view>

std::string WithAccountName(std::string text) {
    constexpr std::string_view place = "[@account]";
    const GameInfoManager* player = GameInfoManager::Instance();
    const std::string name = player ? player->AccountInfo.Name : "";
    // The search goes on behind the inserted name, so a name that contains the placeholder itself
    // can't keep the loop running.
    for (std::size_t at = 0; (at = text.find(place, at)) != text.npos; at += name.size())
        text.replace(at, place.size(), name);
    return text;
}
