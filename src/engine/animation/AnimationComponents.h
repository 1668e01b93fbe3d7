#pragma once

// Makes the components and assets of this folder known to content.
void RegisterAnimationComponents();
