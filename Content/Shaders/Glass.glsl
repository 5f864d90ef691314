// Panes that one can look through. They mirror the sky the more, the flatter one looks at them.
#define SEEN_THROUGH 0.42
#include "World.glsl"
