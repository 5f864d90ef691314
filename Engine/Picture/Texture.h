#pragma once

#include "Engine/Picture/Image.h"
#include "Engine/Picture/Sprite.h"

#include <cstdint>
#include <span>
#include <string>

// Pixels for drawing. Made from a file, which is decoded when the texture is first drawn (so that a game without a
// window only reads its size), or by code. A broken file is told to the log and replaced by a chequered pattern.
class Texture : public Sprite, public Tracked
{
public:
    enum class Format
    {
        Colour, // red, green, blue, alpha: 4 bytes a pixel
        Alpha,  // white with this alpha: 1 byte a pixel, for glyphs
        Numbers // four floats a pixel, for shaders that look up data
    };

    Texture();
    Texture(int width, int height, Format format = Format::Colour);
    ~Texture() override;

    static std::unique_ptr<Asset> FromFile(const std::string& file);

    // One white pixel.
    static Texture& White();

    int Width() const { return width; }
    int Height() const { return height; }

    // All pixels, or those of a part; the upper row first, y counted from above.
    void SetPixels(std::span<const uint8_t> pixels);
    void SetPixels(int x, int y, int partWidth, int partHeight, std::span<const uint8_t> pixels);

    // The first rows of a texture of numbers.
    void SetNumbers(const Vector4* numbers, int rows);

    // Beyond its edges the picture begins again; else its edge pixels go on.
    void SetRepeating(bool repeat);

    // Blended between pixels, or with hard pixels.
    void SetSmooth(bool smooth);

    void Describe(Fields& fields) override;
    void Loaded() override;

    // Makes this the texture of one of the shader's units.
    void Bind(int unit);

    bool IsCube() const { return isCube; }

protected:
    // Where textures are bound to be changed, so that no shader loses one.
    static constexpr int WorkUnit = 15;
    void BindHandle(int unit);
    void ApplySettings();

    int width = 0;
    int height = 0;
    uint32_t handle = 0;
    bool isRepeating = false;
    bool isSmooth = true;
    bool hasSmallerSizes = false; // for drawing from afar
    bool isCube = false;

    // Reads the file; called when the texture is first drawn.
    virtual void Decode();

    // What is seen in place of a broken picture.
    static Image Replacement();

private:
    friend class Picture;

    void ReadSize();
    void Create();

    static inline std::unique_ptr<Texture> white;

    std::string file;
    Format format = Format::Colour;
};
