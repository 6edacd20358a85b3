#include "engine/core/Math.h"

namespace engine {

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    const Vector3 unit = axis.Normalized();
    const float half = degrees * DegreesToRadians / 2, sine = std::sin(half);
    return {unit.x * sine, unit.y * sine, unit.z * sine, std::cos(half)};
}

Quaternion Quaternion::Euler(Vector3 degrees) {
    return AngleAxis(degrees.y, Up) * AngleAxis(degrees.x, Right) * AngleAxis(degrees.z, Forward);
}

Quaternion Quaternion::LookAlong(Vector3 forward, Vector3 up) {
    const Vector3 z = forward.Normalized();
    if (z == Vector3{}) return {};
    Vector3 x = Cross(up, z).Normalized();
    if (x == Vector3{}) x = Cross(std::abs(z.y) > 0.9F ? Forward : Up, z).Normalized();
    const Vector3 y = Cross(z, x);
    const float trace = x.x + y.y + z.z;
    Quaternion q;
    if (trace > 0) {
        const float s = std::sqrt(trace + 1) * 2;
        q = {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
    } else if (x.x > y.y && x.x > z.z) {
        const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
        q = {s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    } else if (y.y > z.z) {
        const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
        q = {(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s};
    } else {
        const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
        q = {(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s};
    }
    return q.Normalized();
}

Quaternion Quaternion::FromTo(Vector3 from, Vector3 to) {
    const float angle = AngleBetween(from, to);
    Vector3 axis = Cross(from, to);
    if (axis.LengthSquared() < 1e-10F) axis = std::abs(from.y) < 0.9F * from.Length() ? Cross(from, Up) : Right;
    return AngleAxis(angle, axis);
}

Quaternion Quaternion::Normalized() const {
    const float length = std::sqrt(x * x + y * y + z * z + w * w);
    return length > 1e-8F ? Quaternion{x / length, y / length, z / length, w / length} : Quaternion{};
}

Vector3 Quaternion::EulerAngles() const {
    const Vector3 forward = *this * Forward;
    const auto positive = [](float degrees) {
        const float turned = std::fmod(degrees, 360.0F);
        return turned < 0 ? turned + 360 : turned;
    };
    const float pitch = std::asin(std::clamp(-forward.y, -1.0F, 1.0F)) / DegreesToRadians;
    const bool upright = std::abs(forward.y) < 0.9999F;
    const Vector3 right = *this * Right;
    const float yaw = (upright ? std::atan2(forward.x, forward.z) : std::atan2(-right.z, right.x)) / DegreesToRadians;
    const Quaternion rest = (AngleAxis(yaw, Up) * AngleAxis(pitch, Right)).Inverse() * *this;
    const Vector3 side = rest * Right;
    return {positive(pitch), positive(yaw), positive(upright ? std::atan2(side.y, side.x) / DegreesToRadians : 0)};
}

Quaternion Slerp(Quaternion a, Quaternion b, float t) {
    t = std::clamp(t, 0.0F, 1.0F);
    float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    if (cosine < 0) {
        b = {-b.x, -b.y, -b.z, -b.w};
        cosine = -cosine;
    }
    float partA = 1 - t, partB = t;
    if (cosine < 0.9995F) {
        const float angle = std::acos(cosine), sine = std::sin(angle);
        partA = std::sin(partA * angle) / sine;
        partB = std::sin(partB * angle) / sine;
    }
    return Quaternion{a.x * partA + b.x * partB, a.y * partA + b.y * partB, a.z * partA + b.z * partB,
                      a.w * partA + b.w * partB}
        .Normalized();
}

float AngleBetween(Quaternion a, Quaternion b) {
    const float cosine = std::min(1.0F, std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w));
    return 2 * std::acos(cosine) / DegreesToRadians;
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees) {
    const float angle = AngleBetween(from, to);
    return angle <= degrees || angle < 1e-4F ? to : Slerp(from, to, degrees / angle);
}

Matrix4 Matrix4::Place(Vector3 position, Quaternion rotation, Vector3 scale) {
    const Vector3 x = rotation * Right * scale.x, y = rotation * Up * scale.y, z = rotation * Forward * scale.z;
    return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

Matrix4 Matrix4::Perspective(float verticalDegrees, float aspect, float nearPlane, float farPlane) {
    const float f = 1 / std::tan(verticalDegrees * DegreesToRadians / 2), depth = farPlane - nearPlane;
    return {{f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (farPlane + nearPlane) / depth, 1, 0, 0,
             -2 * farPlane * nearPlane / depth, 0}};
}

Matrix4 Matrix4::Orthographic(float left, float right, float bottom, float top, float nearPlane, float farPlane) {
    const float width = right - left, height = top - bottom, depth = farPlane - nearPlane;
    return {{2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 2 / depth, 0, -(right + left) / width,
             -(top + bottom) / height, -(farPlane + nearPlane) / depth, 1}};
}

Matrix4 Matrix4::operator*(const Matrix4& b) const {
    Matrix4 result;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            for (int k = 0; k < 4; ++k) sum += m[k * 4 + row] * b.m[column * 4 + k];
            result.m[column * 4 + row] = sum;
        }
    return result;
}

Vector4 Matrix4::operator*(Vector4 v) const {
    return {m[0] * v.x + m[4] * v.y + m[8] * v.z + m[12] * v.w, m[1] * v.x + m[5] * v.y + m[9] * v.z + m[13] * v.w,
            m[2] * v.x + m[6] * v.y + m[10] * v.z + m[14] * v.w, m[3] * v.x + m[7] * v.y + m[11] * v.z + m[15] * v.w};
}

Matrix4 Matrix4::Inverse() const {
    // Gauss and Jordan on [this | identity], with the largest pivot of each column.
    double a[4][8] = {};
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column) {
            a[row][column] = m[column * 4 + row];
            a[row][column + 4] = row == column;
        }
    for (int i = 0; i < 4; ++i) {
        int pivot = i;
        for (int row = i + 1; row < 4; ++row)
            if (std::abs(a[row][i]) > std::abs(a[pivot][i])) pivot = row;
        if (std::abs(a[pivot][i]) < 1e-14) return {};
        std::swap_ranges(a[i], a[i] + 8, a[pivot]);
        const double scale = 1 / a[i][i];
        for (double& value : a[i]) value *= scale;
        for (int row = 0; row < 4; ++row) {
            if (row == i) continue;
            const double factor = a[row][i];
            for (int column = 0; column < 8; ++column) a[row][column] -= factor * a[i][column];
        }
    }
    Matrix4 result;
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column) result.m[column * 4 + row] = static_cast<float>(a[row][column + 4]);
    return result;
}

}  // namespace engine
