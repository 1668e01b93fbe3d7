#pragma once

#include <string>

// The ways to screens that more than one of the lobby's buttons, its menu and its banners take. Some ask the
// server first, and open nothing when that fails.
namespace LobbyLinks {

// `index` is the kind of store: "none" or "cash".
void OpenStore(const std::string& index);
// Says so when no pass is running.
void OpenPass(const std::string& tid = {});
void OpenPost();
void OpenProfile();
void OpenClan();
void OpenMinigame();
void OpenForum();
// What a row of the banners leads to.
void OpenBanner(const std::string& linkType, const std::string& linkValue);

}  // namespace LobbyLinks
