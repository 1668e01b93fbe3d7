#include "engine/navigation/PathFollower.h"
struct PathFollower::Way {};
PathFollower::PathFollower() = default;
PathFollower::~PathFollower() = default;
void PathFollower::OnEnabled() {}
void PathFollower::OnDisabled() {}
