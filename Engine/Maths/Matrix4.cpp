/*
 * Builds projection matrices, applies them to points and inverts matrices. Everything is stored as
 * m[column][row], so each inner brace in the builders is a column, not a row. ProjectPoint relies
 * on the w that Perspective puts out.
 */
#include "Engine/Maths/Matrix4.h"

#include <utility>

Matrix4 Matrix4::Perspective(float fieldOfView, float aspect, float nearDistance, float farDistance)
{
    const float height = 1.0f / std::tan(fieldOfView * DegreesToRadians * 0.5f);
    const float depth = farDistance - nearDistance;
    // The 1 in the third column copies z into w, and the later division by w makes far things
    // small. At the near distance z comes out as -w and at the far one as w, hence -1 and 1.
    return {{{height / aspect, 0, 0, 0},
             {0, height, 0, 0},
             {0, 0, (farDistance + nearDistance) / depth, 1},
             {0, 0, -2 * farDistance * nearDistance / depth, 0}}};
}

Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float nearDistance, float farDistance)
{
    const float width = right - left, height = top - bottom, depth = farDistance - nearDistance;
    // The last column moves the middle of the box to 0: from 0 to 10, x becomes x / 5 - 1.
    return {{{2 / width, 0, 0, 0},
             {0, 2 / height, 0, 0},
             {0, 0, 2 / depth, 0},
             {-(right + left) / width, -(top + bottom) / height, -(farDistance + nearDistance) / depth, 1}}};
}

Vector4 Matrix4::operator*(const Vector4& v) const
{
    const auto row = [&](int r) { return m[0][r] * v.x + m[1][r] * v.y + m[2][r] * v.z + m[3][r] * v.w; };
    return {row(0), row(1), row(2), row(3)};
}

Vector3 Matrix4::ProjectPoint(const Vector3& point) const
{
    const Vector4 result = *this * Vector4{point.x, point.y, point.z, 1.0f};
    // A point with w = 0 gets huge coordinates instead of a division by zero.
    return Vector3{result.x, result.y, result.z} / (result.w == 0.0f ? 1e-20f : result.w);
}

Matrix4 Matrix4::Inverse() const
{
    // Gauss-Jordan with the largest pivot of each column.
    double work[4][8] = {};
    // The left half holds the matrix row by row, the right half the identity. Steps that turn the
    // left into the identity turn the right into the inverse.
    for (int row = 0; row < 4; ++row)
    {
        for (int column = 0; column < 4; ++column)
            work[row][column] = m[column][row];
        work[row][4 + row] = 1.0;
    }
    for (int column = 0; column < 4; ++column)
    {
        int pivot = column;
        for (int row = column + 1; row < 4; ++row)
            if (std::abs(work[row][column]) > std::abs(work[pivot][column]))
                pivot = row;
        if (work[pivot][column] == 0.0 || !std::isfinite(work[pivot][column]))
            return Identity;
        std::swap(work[pivot], work[column]);
        // Copied first, because the loop overwrites this very element.
        const double divisor = work[column][column];
        for (double& value : work[column])
            value /= divisor;
        for (int row = 0; row < 4; ++row)
        {
            const double factor = work[row][column];
            if (row == column || factor == 0.0)
                continue;
            for (int i = 0; i < 8; ++i)
                work[row][i] -= factor * work[column][i];
        }
    }
    Matrix4 result;
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column)
            result.m[column][row] = static_cast<float>(work[row][4 + column]);
    return result;
}
