#include "engine/navigation/NavMesh.h"

class NavGraph {};
NavMesh::NavMesh() = default;
NavMesh::~NavMesh() = default;
void NavMesh::Build() { NOT_BUILT(); }
void NavMesh::OnEnabled() {}
void NavMesh::OnStarted() {}
void NavMesh::OnDisabled() {}
