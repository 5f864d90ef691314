// The world's look for what can be faded by the alpha of its "_Color", such as a figure before the camera.
#define FADES 1
#include "World.glsl"
