#pragma once

// Our numbers as those of the physics library and back. Included by .cpp files after the library's own headers.

inline btVector3 ToBullet(const Vector3& v)
{
    return {v.x, v.y, v.z};
}
inline btQuaternion ToBullet(const Quaternion& q)
{
    return {q.x, q.y, q.z, q.w};
}
inline btTransform ToBullet(const Vector3& position, const Quaternion& rotation)
{
    return btTransform(ToBullet(rotation), ToBullet(position));
}
inline Vector3 FromBullet(const btVector3& v)
{
    return {v.x(), v.y(), v.z()};
}
inline Quaternion FromBullet(const btQuaternion& q)
{
    return {q.x(), q.y(), q.z(), q.w()};
}
