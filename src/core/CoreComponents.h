#pragma once

// Makes the component classes of this folder known to the engine. The other folders' managers stand on them,
// so this comes first.
void RegisterCoreComponents();
