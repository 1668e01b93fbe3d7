#pragma once

// Makes colliders, bodies, motors, navigation meshes and path followers known to content and `Object::Add`.
void RegisterPhysicsComponents();
