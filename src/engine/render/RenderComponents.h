#pragma once

// Makes cameras, lights and everything that they show known to the engine, and the assets for it.
void RegisterRenderComponents();
