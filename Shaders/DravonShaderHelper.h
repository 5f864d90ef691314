#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Picture/ShaderValues.h"

#include <span>

class Renderer;

// The names by which shaders and the game speak of how things look, as numbers.
namespace DravonShaderHelper
{
inline const int RedPropertyID = ShaderValues::IdOf("_ColorVar0");   // first paint of a vehicle
inline const int GreenPropertyID = ShaderValues::IdOf("_ColorVar1"); // second paint
inline const int FreezePropertyID = ShaderValues::IdOf("_FreezeAmount");
inline const int HeatPropertyID = ShaderValues::IdOf("_HeatAmount");
inline const int BrokenPropertyID = ShaderValues::IdOf("_Broken");
inline const int MainTexPropertyID = ShaderValues::IdOf("_MainTex");
inline const int BrdfTexPropertyID = ShaderValues::IdOf("_BRDFGlobal");
inline const int MaskTexPropertyID = ShaderValues::IdOf("_MaskTex");
inline const int ProgressPropertyID = ShaderValues::IdOf("_Progress");
inline const int TilingPropertyID = ShaderValues::IdOf("_TilingX");
inline const int StensilRefPropertyID = ShaderValues::IdOf("_StencilRef");
inline const int UVOffsetPropertyID = ShaderValues::IdOf("_UVOffsetX");
inline const int PlanePropertyID = ShaderValues::IdOf("_Plane");
inline const int UnscaledTimePropertyID = ShaderValues::IdOf("_UnscaledTime");
inline const int ColorPropertyID = ShaderValues::IdOf("_Color");
inline const int GlobalCubePropertyID = ShaderValues::IdOf("_GlobalReflection");
inline const int GlobalWeatherTexPropertyID = ShaderValues::IdOf("_WeatherTex");
inline const int SnowCoverPropertyID = ShaderValues::IdOf("_SnowCover");
inline const int GlobalBrdfLumPropertyID = ShaderValues::IdOf("BRDF_LUM");

// For these renderers alone. What else they have of their own stays.
void SetMaterialsFloatProperty(std::span<Renderer* const> renderers, int id, float value);
void SetMaterialsColorProperty(std::span<Renderer* const> renderers, int id, const Colour& value);
}
