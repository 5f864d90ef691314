#pragma once

#include "Engine/Maths/Quaternion.h"

// Columns: m[column][row]. Points are columns on the right: matrix * point.
struct Matrix4
{
    float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

    static const Matrix4 Identity;

    static Matrix4 FromPose(const Vector3& position, const Quaternion& rotation, const Vector3& scale = Vector3::One);

    // Left-handed: looks along +z, depth -1..1 as OpenGL wants it. Field of view is vertical, in degrees.
    static Matrix4 Perspective(float fieldOfView, float aspect, float nearDistance, float farDistance);
    static Matrix4 Orthographic(float left, float right, float bottom, float top, float nearDistance,
                                float farDistance);

    friend Matrix4 operator*(const Matrix4& a, const Matrix4& b);

    // For matrices without perspective.
    Vector3 TransformPoint(const Vector3& point) const
    {
        return {m[0][0] * point.x + m[1][0] * point.y + m[2][0] * point.z + m[3][0],
                m[0][1] * point.x + m[1][1] * point.y + m[2][1] * point.z + m[3][1],
                m[0][2] * point.x + m[1][2] * point.y + m[2][2] * point.z + m[3][2]};
    }
    Vector3 TransformDirection(const Vector3& v) const
    {
        return {m[0][0] * v.x + m[1][0] * v.y + m[2][0] * v.z, m[0][1] * v.x + m[1][1] * v.y + m[2][1] * v.z,
                m[0][2] * v.x + m[1][2] * v.y + m[2][2] * v.z};
    }

    // With the division by w.
    Vector3 ProjectPoint(const Vector3& point) const;
    Vector4 operator*(const Vector4& v) const;

    // Identity when the matrix cannot be turned back.
    Matrix4 Inverse() const;

    Vector3 Position() const { return {m[3][0], m[3][1], m[3][2]}; }
};

inline constexpr Matrix4 Matrix4::Identity{};
