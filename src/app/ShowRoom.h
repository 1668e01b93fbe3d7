#pragma once

// Sets up a few shapes, a light and a camera: something to see when the content has no first scene.
void BuildShowRoom();
