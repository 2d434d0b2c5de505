/** One triangle that covers the whole picture. */
export const VERTEX_SHADER = `#version 300 es
void main() {
  gl_Position = vec4(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1, 0, 1);
}`;

/** The colours of the plane at one lightness, transparent where the gamut mode hides them. */
export const SLICE_SHADER = `#version 300 es
precision highp float;
precision highp int;
precision highp sampler2D;

const int CMYK = 1, SRGB = 2, P3 = 3, CMYK_OUTLINE = 4;
const int MASK_RESOLUTION = 720;

uniform float uSide;
uniform float uL;
uniform bool uIsOklab;
uniform int uGamutMode;
// The least and the largest of each.
uniform vec2 uA;
uniform vec2 uB;
uniform sampler2D uMask;
uniform ivec2 uTile;

out vec4 color;

vec3 oklabToLinear(vec3 lab) {
  vec3 lms = vec3(
    lab.x + 0.3963377774 * lab.y + 0.2158037573 * lab.z,
    lab.x - 0.1055613458 * lab.y - 0.0638541728 * lab.z,
    lab.x - 0.0894841775 * lab.y - 1.2914855480 * lab.z
  );
  lms = lms * lms * lms;
  return vec3(
    dot(lms, vec3(4.0767416621, -3.3077115913, 0.2309699292)),
    dot(lms, vec3(-1.2684380046, 2.6097574011, -0.3413193965)),
    dot(lms, vec3(-0.0041960863, -0.7034186147, 1.7076147010))
  );
}

vec3 cielabToLinear(vec3 lab) {
  float y = (lab.x + 16.0) / 116.0;
  vec3 f = vec3(y + lab.y / 500.0, y, y - lab.z / 200.0);
  const float d = 6.0 / 29.0;
  vec3 xyz = vec3(0.95047, 1.0, 1.08883)
    * mix(3.0 * d * d * (f - 4.0 / 29.0), f * f * f, greaterThan(f, vec3(d)));
  return vec3(
    dot(xyz, vec3(3.2404542, -1.5371385, -0.4985314)),
    dot(xyz, vec3(-0.9692660, 1.8760108, 0.0415560)),
    dot(xyz, vec3(0.0556434, -0.2040259, 1.0572252))
  );
}

vec3 toP3(vec3 linear) {
  return vec3(
    dot(linear, vec3(0.8224619687, 0.1775380313, 0.0)),
    dot(linear, vec3(0.0331941989, 0.9668058011, 0.0)),
    dot(linear, vec3(0.0170826307, 0.0723974407, 0.9105199286))
  );
}

bool isOutside(vec3 linear) {
  return any(lessThan(linear, vec3(0))) || any(greaterThan(linear, vec3(1)));
}

vec3 encode(vec3 linear) {
  vec3 c = clamp(linear, 0.0, 1.0);
  return mix(1.055 * pow(c, vec3(1.0 / 2.4)) - 0.055, 12.92 * c, lessThan(c, vec3(0.0031308)));
}

// Beside the mask lies that of another lightness.
bool isMasked(ivec2 texel) {
  return texelFetch(uMask, uTile + clamp(texel, 0, MASK_RESOLUTION - 1), 0).r > 0.5;
}

void main() {
  color = vec4(0);
  // From the top left, as in the mask.
  vec2 place = vec2(gl_FragCoord.x, uSide - gl_FragCoord.y) / uSide;
  ivec2 texel = ivec2(floor(place * float(MASK_RESOLUTION) + 0.5));
  if (uGamutMode == CMYK && isMasked(texel)) return;

  vec3 lab = vec3(uL, mix(uA.x, uA.y, place.x), mix(uB.y, uB.x, place.y));
  vec3 linear = uIsOklab ? oklabToLinear(lab) : cielabToLinear(lab);
  if (uGamutMode == SRGB && isOutside(linear)) return;
  if (uGamutMode == P3 && isOutside(toP3(linear))) return;
  color = vec4(encode(linear), 1);

  ivec2 pixel = ivec2(gl_FragCoord.xy);
  if (uGamutMode == CMYK_OUTLINE && (pixel.x + pixel.y) % 2 == 0) {
    bool here = isMasked(texel);
    bool isBoundary = here != isMasked(texel + ivec2(1, -1)) || here != isMasked(texel + ivec2(-1, 1));
    if (isBoundary) color.rgb = mix(color.rgb, vec3(1), 0.35);
  }
}`;
