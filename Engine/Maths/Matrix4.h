#pragma once

#include "Engine/Maths/Quaternion.h"

#include <bit>
#include <cstring>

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

inline Matrix4 Matrix4::FromPose(const Vector3& position, const Quaternion& q, const Vector3& scale)
{
    const float x2 = q.x + q.x, y2 = q.y + q.y, z2 = q.z + q.z;
    const float xx = q.x * x2, xy = q.x * y2, xz = q.x * z2;
    const float yy = q.y * y2, yz = q.y * z2, zz = q.z * z2;
    const float wx = q.w * x2, wy = q.w * y2, wz = q.w * z2;
    return {{{(1 - (yy + zz)) * scale.x, (xy + wz) * scale.x, (xz - wy) * scale.x, 0},
             {(xy - wz) * scale.y, (1 - (xx + zz)) * scale.y, (yz + wx) * scale.y, 0},
             {(xz + wy) * scale.z, (yz - wx) * scale.z, (1 - (xx + yy)) * scale.z, 0},
             {position.x, position.y, position.z, 1}}};
}

// Four numbers at a time.
using MatrixColumn = float __attribute__((vector_size(16)));

inline Matrix4 operator*(const Matrix4& a, const Matrix4& b)
{
    MatrixColumn columns[4], result[4];
    std::memcpy(columns, a.m, sizeof(a.m));
    for (int i = 0; i < 4; ++i)
        result[i] = columns[0] * b.m[i][0] + columns[1] * b.m[i][1] + columns[2] * b.m[i][2] + columns[3] * b.m[i][3];
    return std::bit_cast<Matrix4>(result);
}

// The same for a second matrix without perspective, whose last row is 0, 0, 0, 1.
inline Matrix4 MultiplyPose(const Matrix4& a, const Matrix4& b)
{
    MatrixColumn columns[4], result[4];
    std::memcpy(columns, a.m, sizeof(a.m));
    for (int i = 0; i < 4; ++i)
        result[i] = columns[0] * b.m[i][0] + columns[1] * b.m[i][1] + columns[2] * b.m[i][2];
    result[3] += columns[3];
    return std::bit_cast<Matrix4>(result);
}
