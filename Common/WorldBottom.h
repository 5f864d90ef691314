#pragma once

// Metres. No ground of any location lies so low: who gets there has fallen through it.
constexpr float WorldBottom = -100.0f;
