#pragma once

// Makes the developers' tools known to the engine.
void RegisterDevComponents();
