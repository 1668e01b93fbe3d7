#include "engine/navigation/NavObstacle.h"
void NavObstacle::UpdateMesh() { NOT_BUILT(); }
void NavObstacle::OnEnabled() {}
void NavObstacle::OnDisabled() {}
