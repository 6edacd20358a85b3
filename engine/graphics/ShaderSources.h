#pragma once

#include <string_view>

// GLSL for all surfaces. Colours leave the programs multiplied by alpha.
namespace engine::sources {

inline constexpr std::string_view Common = R"(
layout(std140) uniform Frame {
    mat4 viewProjection, view, groundShadow;
    vec4 camera;        // position; w: seconds, anew after 20 pi
    vec4 sunDirection;  // towards the sun; w: how dark its shadows are
    vec4 sunColor, skyColor, groundColor;
    vec4 fogColor;      // a: 1 with fog
    vec4 fogRange;      // start, 1 / length
    vec4 largeShade;    // of a roof: direction into it, where it begins; w: 1 where there is one
};
)";

inline constexpr std::string_view Vertex = R"(
layout(location = 0) in vec3 inPosition;
layout(location = 1) in vec3 inNormal;
layout(location = 2) in vec2 inTexture;
layout(location = 3) in vec2 inSecond;
layout(location = 4) in vec4 inColor;
#ifdef SKINNED
layout(location = 5) in uvec4 inBones;
layout(location = 6) in vec4 inWeights;
layout(std140) uniform Bones { vec4 rows[192]; };
#endif
uniform mat4 world;
uniform vec4 _MainTex_ST;
#ifdef FLAG
uniform vec4 _Wave;
#endif
out vec3 place;
out vec3 normal;
out vec2 texturePlace;
out vec2 secondPlace;
out vec4 color;
void main() {
    vec4 position = vec4(inPosition, 1);
    vec3 direction = inNormal;
#ifdef SKINNED
    vec4 row0 = vec4(0), row1 = vec4(0), row2 = vec4(0);
    for (int i = 0; i < 4; ++i) {
        int bone = int(inBones[i]) * 3;
        row0 += rows[bone] * inWeights[i];
        row1 += rows[bone + 1] * inWeights[i];
        row2 += rows[bone + 2] * inWeights[i];
    }
    direction = vec3(dot(row0.xyz, direction), dot(row1.xyz, direction), dot(row2.xyz, direction));
    position.xyz = vec3(dot(row0, position), dot(row1, position), dot(row2, position));
#endif
#ifdef FLAG
    float swing = sin(inTexture.x * 7.0 - camera.w * 5.0 + world[3].x) * inTexture.x * _Wave.x;
    position.z += swing;
    color = inColor * (1.0 + 0.12 * cos(inTexture.x * 7.0 - camera.w * 5.0 + world[3].x) * min(_Wave.x, 1.0));
#else
    color = inColor;
#endif
    vec4 worldPlace = world * position;
    place = worldPlace.xyz;
    normal = mat3(world) * direction;
    // Scale and offset count upwards from the lower left corner.
    texturePlace = vec2(inTexture.x * _MainTex_ST.x + _MainTex_ST.z, 1.0 - (1.0 - inTexture.y) * _MainTex_ST.y - _MainTex_ST.w);
    secondPlace = inSecond;
#ifdef SHADOW
    // Along the sunlight onto the ground, then into the shadow picture. Higher parts leave a fainter mark.
    float height = max(worldPlace.y, 0.0);
    vec3 ground = worldPlace.xyz - sunDirection.xyz * (height / max(sunDirection.y, 0.2));
    gl_Position = groundShadow * vec4(ground.x, 0, ground.z, 1);
    color = vec4(1.0 - min(height * 0.07, 0.62));
#else
    gl_Position = viewProjection * worldPlace;
#endif
#ifdef SKY
    gl_Position.z = gl_Position.w * 0.99999;
#endif
}
)";

inline constexpr std::string_view CanvasVertex = R"(
layout(location = 0) in vec2 inPosition;
layout(location = 2) in vec2 inTexture;
layout(location = 4) in vec4 inColor;
uniform vec4 page;  // scale and offset from page units to the target
out vec2 texturePlace;
out vec4 color;
void main() {
    texturePlace = inTexture;
    color = inColor;
    gl_Position = vec4(inPosition * page.xy + page.zw, 0, 1);
}
)";

inline constexpr std::string_view Fragment = R"(
#ifdef CANVAS
in vec2 texturePlace;
in vec4 color;
const vec3 place = vec3(0), normal = vec3(0, 1, 0);
const vec2 secondPlace = vec2(-9);
uniform float straight;  // 1 when the texture's colours are not multiplied by alpha yet
vec4 Straight(vec4 paint) { return straight > 0.5 ? paint : vec4(paint.rgb / max(paint.a, 0.004), paint.a); }
#else
vec4 Straight(vec4 paint) { return paint; }
in vec3 place;
in vec3 normal;
in vec2 texturePlace;
in vec2 secondPlace;
in vec4 color;
#endif
out vec4 result;

vec3 ToLinear(vec3 shown) { return shown * (shown * (shown * 0.305306011 + 0.682171111) + 0.012522878); }
vec3 ToShown(vec3 light) { return max(1.055 * pow(max(light, vec3(0)), vec3(0.416666667)) - 0.055, vec3(0)); }

vec3 WithFog(vec3 shown) {
    float part = clamp((distance(place, camera.xyz) - fogRange.x) * fogRange.y, 0.0, 1.0) * fogColor.a;
    return mix(shown, fogColor.rgb, part);
}

// Where the sunlight that falls on this place would meet the ground.
vec2 OnGround() { return place.xz - sunDirection.xz * (place.y / max(sunDirection.y, 0.2)); }

// How much of the sun a roof takes away: 0 to 1.
float RoofShade() {
    return smoothstep(-1.6, 1.6, dot(OnGround(), largeShade.xy) - largeShade.z) * largeShade.w;
}

#ifdef GROUND
uniform sampler2D _ShadowTex;
// What the sun leaves between the shadows, on the ground or on a stage over it.
vec3 GroundLight() {
    vec2 ground = OnGround();
    vec2 spot = (groundShadow * vec4(ground.x, 0, ground.y, 1)).xy * 0.5 + 0.5;
    vec2 rim = smoothstep(vec2(0.5), vec2(0.47), abs(spot - 0.5));
    float own = textureLod(_ShadowTex, spot, 1.0).r * rim.x * rim.y * sunDirection.w;
    float roof = RoofShade();
    return (1.0 - own * (1.0 - roof * 0.7) * vec3(1.0, 0.92, 0.8)) * mix(vec3(1), vec3(0.66, 0.74, 0.84), roof);
}
#endif

// Sun, sky and the light that the ground throws back, on a surface colour as it is shown.
// outer: 0 for creases, whose edges the sky doesn't reach.
vec3 Lit(vec3 surface, float gloss, float outer) {
    vec3 up = normalize(normal);
    vec3 eye = normalize(camera.xyz - place);
    if (dot(up, eye) < 0.0 && !gl_FrontFacing) up = -up;
    float sun = dot(up, sunDirection.xyz);
    float open = 1.0 - RoofShade() * 0.75;
    float direct = (smoothstep(-0.25, 1.0, sun) * 0.25 + max(sun, 0.0) * 0.85) * open;
    // A weak light from beside the viewer keeps faces readable against the sun.
    float front = max(dot(up, eye), 0.0);
    vec3 ambient = mix(groundColor.rgb, skyColor.rgb, up.y * 0.5 + 0.5);
    vec3 light = sunColor.rgb * direct + ambient * 0.86 + sunColor.rgb * front * 0.15;
    vec3 shining = sunColor.rgb * pow(max(dot(up, normalize(eye + sunDirection.xyz)), 0.0), 24.0) * gloss * open;
    // The sky shines past the edges, most of all on the sun's side.
    float rim = outer * pow(1.0 - front, 3.0) * (max(up.y + 0.3, 0.0) * 0.14 + max(sun, 0.0) * 0.3 * open);
    return ToShown(ToLinear(surface) * light + shining + mix(skyColor.rgb, sunColor.rgb, 0.5) * rim);
}
vec3 Lit(vec3 surface, float gloss) { return Lit(surface, gloss, 1.0); }
)";

}  // namespace engine::sources
