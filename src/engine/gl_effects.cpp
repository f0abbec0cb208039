/*
 * Paints one effect over a frame buffer by drawing a single triangle per pass, with a fragment
 * shader chosen by kind or step. `paint` sets the GL state and picks the route: white fog and a
 * vignette without blur are blended straight on, while the others first copy the canvas, because a
 * picture cannot be read while it is painted. Bloom then works through the small canvases, and the
 * rest need one pass. The kinds, the step numbers, `sources` and `programs_` share one numbering.
 * A GL context must be current from construction to destruction.
 */
#include "engine/gl_effects.h"

#include "engine/gl_programs.h"

#include <algorithm>

namespace engine {

namespace {

// Places in `sources` after the ten kinds. None may be 0, which tells `pass` to use the kind
// itself.
constexpr int glow_across = 10, glow_down = 11, glow_over = 12, only_corners = 13, fog_over = 14;

// One triangle over the whole picture.
constexpr const char* vertex_source = R"(#version 300 es
out vec2 at;
void main()
{
    at = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
    gl_Position = vec4(at * 2.0 - 1.0, 0.0, 1.0);
}
)";

// Put before each source below. The weights in `clouds` add up to 1, so its result stays between 0
// and 1. `turned` rotates the place that is read about the centre `a.yz`, in fractions of the
// picture.
constexpr const char* head = R"(#version 300 es
precision highp float;
in vec2 at;
uniform sampler2D picture, second;
uniform vec4 a, b, c;
uniform float time;
out vec4 result;
float grain(vec2 p) { return fract(sin(dot(p, vec2(127.1, 311.7))) * 43758.5453); }
float cloud(vec2 p)
{
    vec2 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(grain(i), grain(i + vec2(1, 0)), f.x), mix(grain(i + vec2(0, 1)), grain(i + vec2(1, 1)), f.x), f.y);
}
float clouds(vec2 p) { return cloud(p) * 0.6 + cloud(p * 2.1 + 7.0) * 0.3 + cloud(p * 4.3) * 0.1; }
vec2 turned(float degrees)
{
    float angle = radians(degrees);
    vec2 way = at - a.yz;
    return a.yz + mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * way;
}
)";

// The order is the index. In the vignettes `edge` is 0 in the middle, 1 at the middle of a side
// and 2 in a corner, so `a.x` of 1 turns corners black and halves the sides. The default radius
// 0.71 is about half the diagonal. Fade has `height` between 0.1 and 0.9: `a.x` of 0 covers
// nothing, and 1 covers everything with `c`. The glow weights 1 to 5 and back add up to 25, so
// dividing by 25 keeps the brightness.
constexpr const char* sources[]{
    // bloom: what is brighter than the threshold
    "void main() { result = vec4(max(texture(picture, at).rgb - a.y * b.rgb, 0.0), 1.0); }",
    // vignette
    R"(void main()
{
    vec2 way = (at - 0.5) * 2.0;
    float edge = dot(way, way);
    vec4 soft = vec4(0.0);
    for (int i = 0; i < 8; ++i)
        soft += texture(picture, at + vec2(cos(float(i) * 0.785), sin(float(i) * 0.785)) * 0.004) / 8.0;
    result = mix(texture(picture, at), soft, clamp(edge * a.y, 0.0, 1.0));
    result.rgb *= clamp(1.0 - edge * a.x * 0.5, 0.0, 1.0);
})",
    // twirl: the middle turns most
    R"(void main()
{
    float radius = a.w > 0.0 ? a.w : 0.71;
    float near = clamp(1.0 - length(at - a.yz) / radius, 0.0, 1.0);
    result = texture(picture, turned(a.x * near * near));
})",
    // vortex: the middle stands still
    R"(void main()
{
    float radius = a.w > 0.0 ? a.w : 0.71;
    float far = clamp(length(at - a.yz) / radius, 0.0, 1.0);
    result = texture(picture, turned(a.x * far * (1.0 - far) * 4.0));
})",
    // sepia
    R"(void main()
{
    float light = dot(texture(picture, at).rgb, vec3(0.299, 0.587, 0.114));
    result = vec4(clamp(light * vec3(1.07, 0.9, 0.66) + vec3(0.05, 0.02, 0.0), 0.0, 1.0), 1.0);
})",
    // invert
    "void main() { result = vec4(1.0 - texture(picture, at).rgb, 1.0); }",
    // white fog: drifts with the map
    R"(void main()
{
    float fog = clouds(at * vec2(4.0, 3.0) + a.zw * 4.0 + time * a.y * vec2(3.0, 1.0));
    result = vec4(0.95, 0.97, 1.0, clamp(a.x * fog, 0.0, 1.0));
})",
    // wave fog
    R"(void main()
{
    vec2 moved = at + a.z * vec2(sin(at.y * 40.0 + time * a.y), cos(at.x * 30.0 + time * a.y));
    vec3 colour = texture(picture, moved).rgb;
    float fog = clouds(moved * 4.0 + time * 0.1) * abs(a.x) * 0.6;
    result = vec4(mix(colour, b.rgb, clamp(fog, 0.0, 1.0)), 1.0);
})",
    // heat haze
    R"(void main()
{
    float shift = clouds(vec2(at.x * 12.0, at.y * 30.0 - time * a.y * 20.0)) - 0.5;
    result = texture(picture, at + vec2(shift, 0.0) * a.x * a.z * 0.04);
})",
    // fade
    R"(void main()
{
    float height = clouds(at * vec2(9.0, 6.0)) * 0.8 + 0.1, edge = a.x * 1.2 - height;
    vec3 cover = mix(b.rgb, c.rgb, clamp(edge * 5.0, 0.0, 1.0));
    result = vec4(mix(texture(picture, at).rgb, cover, clamp(edge * 12.0, 0.0, 1.0)), 1.0);
})",
    // glow, across
    R"(void main()
{
    vec3 sum = vec3(0.0);
    vec2 step = vec2(max(a.z, 0.5) * 0.5 / float(textureSize(picture, 0).x), 0.0);
    for (int i = -4; i <= 4; ++i) sum += texture(picture, at + step * float(i)).rgb * (5.0 - abs(float(i))) / 25.0;
    result = vec4(sum, 1.0);
})",
    // glow, down
    R"(void main()
{
    vec3 sum = vec3(0.0);
    vec2 step = vec2(0.0, max(a.z, 0.5) * 0.5 / float(textureSize(picture, 0).y));
    for (int i = -4; i <= 4; ++i) sum += texture(picture, at + step * float(i)).rgb * (5.0 - abs(float(i))) / 25.0;
    result = vec4(sum, 1.0);
})",
    // glow, over the picture
    "void main() { result = vec4(texture(picture, at).rgb * min(abs(a.x), abs(a.x) * 0.5), 0.0); }",
    // a vignette that only darkens
    R"(void main()
{
    vec2 way = (at - 0.5) * 2.0;
    result = vec4(vec3(clamp(1.0 - dot(way, way) * a.x * 0.5, 0.0, 1.0)), 1.0);
})",
    // fog, over the picture
    "void main() { result = texture(picture, at); }",
};

}

// The corners come from the vertex number alone, so this vertex array stays without attributes and
// leaves those of others untouched.
GlEffects::GlEffects() { glGenVertexArrays(1, &no_shape_); }

GlEffects::~GlEffects()
{
    glDeleteVertexArrays(1, &no_shape_);
    // Effects never used still have program 0, which GL ignores here.
    for (const GLuint program : programs_) glDeleteProgram(program);
    for (const Canvas* canvas : {&whole_, &small_[0], &small_[1]}) canvas->drop();
}

// What looks past its edge sees it mirrored.
void GlEffects::copy(GLuint canvas, int width, int height)
{
    // Only a new canvas leaves its picture bound. Without this test the wrapping would be set on
    // some other texture.
    if (whole_.fit(width, height))
        for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, side, GL_MIRRORED_REPEAT);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, whole_.buffer);
    // The blit also merges the samples of a multisampled canvas, which requires equal rectangles
    // on both sides.
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

// Programs are made when first used: few players ever see all of them in one evening.
void GlEffects::pass(PostEffect::Kind kind, int step, GLuint picture, const PostEffect& effect, float time)
{
    // Step 11 takes program 11 whatever the kind; step 0 takes the one numbered like the kind.
    const int index = step ? step : static_cast<int>(kind);
    GLuint& program = programs_[index];
    if (!program) {
        program = link_program(vertex_source, std::string(head) + sources[index]);
        // Sampler units belong to the program in use and stay with it, so setting them once is
        // enough.
        glUseProgram(program);
        glUniform1i(glGetUniformLocation(program, "picture"), 0);
        glUniform1i(glGetUniformLocation(program, "second"), 1);
    }
    glUseProgram(program);
    // Reads four floats from `x` onwards, so the members of each vector must lie side by side.
    // Values a shader does not use have no location, and GL ignores them.
    glUniform4fv(glGetUniformLocation(program, "a"), 1, &effect.a.x);
    glUniform4fv(glGetUniformLocation(program, "b"), 1, &effect.b.x);
    glUniform4fv(glGetUniformLocation(program, "c"), 1, &effect.c.x);
    glUniform1f(glGetUniformLocation(program, "time"), time);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, picture);
    // The corners lie at (-1, -1), (3, -1) and (-1, 3), so the one triangle covers the whole
    // viewport without a seam.
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

// The bright parts, a quarter as large, spread out, and laid over the picture. Below 0 they take light away.
void GlEffects::glow(const PostEffect& effect, GLuint canvas, int width, int height, float time)
{
    // 1920 by 1080 becomes 480 by 270; the lower bound keeps a tiny canvas from reaching size 0.
    for (Canvas& copy : small_) copy.fit(std::max(1, width / 4), std::max(1, height / 4));
    glViewport(0, 0, small_[0].width, small_[0].height);
    const std::pair<int, GLuint> steps[]{
        {0, whole_.picture}, {glow_across, small_[0].picture}, {glow_down, small_[1].picture}};
    for (std::size_t i = 0; i < 3; ++i) {
        // The targets are 0, 1, 0 and the sources the copy, 0, 1, so no pass reads what it paints.
        // The finished glow ends in `small_[0]`.
        glBindFramebuffer(GL_FRAMEBUFFER, small_[i % 2].buffer);
        pass(effect.kind, steps[i].first, steps[i].second, effect, time);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, canvas);
    glViewport(0, 0, width, height);
    glEnable(GL_BLEND);
    // The shader takes the strength without its sign, so the sign acts here alone: -0.6 subtracts
    // 0.3 of the glow.
    glBlendEquation(effect.a.x < 0 ? GL_FUNC_REVERSE_SUBTRACT : GL_FUNC_ADD);
    // With `a.w` above 0 the glow fills only what is missing to white: 0.5 over 0.8 gives 0.5 *
    // 0.2 + 0.8 = 0.9. The canvas keeps its alpha.
    glBlendFuncSeparate(effect.a.w > 0 ? GL_ONE_MINUS_DST_COLOR : GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    pass(effect.kind, glow_over, small_[0].picture, effect, time);
    // The fog and corner passes set their factors but not the equation, and rely on addition.
    glBlendEquation(GL_FUNC_ADD);
}

// Fog has no fine lines, so a sixteenth of the pixels is enough.
void GlEffects::lay_fog(const PostEffect& effect, GLuint canvas, int width, int height, float time)
{
    // Shares this canvas with the glow, at the same size, so switching between them allocates
    // nothing.
    Canvas& fog = small_[0];
    fog.fit(std::max(1, width / 4), std::max(1, height / 4));
    glBindFramebuffer(GL_FRAMEBUFFER, fog.buffer);
    glViewport(0, 0, fog.width, fog.height);
    // Blending is still off from `paint`, so the fog's alpha is stored as it is for the pass
    // below. This shader reads no picture.
    pass(effect.kind, 0, 0, effect, time);
    glBindFramebuffer(GL_FRAMEBUFFER, canvas);
    glViewport(0, 0, width, height);
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
    pass(effect.kind, fog_over, fog.picture, effect, time);
}

// Without a look at the picture.
void GlEffects::darken_corners(const PostEffect& effect, GLuint canvas, int width, int height, float time)
{
    glBindFramebuffer(GL_FRAMEBUFFER, canvas);
    glViewport(0, 0, width, height);
    glEnable(GL_BLEND);
    // Multiplies the canvas by the shader's grey; its alpha of 1 leaves the canvas alpha alone.
    glBlendFunc(GL_ZERO, GL_SRC_COLOR);
    pass(effect.kind, only_corners, 0, effect, time);
}

void GlEffects::paint(const PostEffect& effect, GLuint canvas, int width, int height, float time)
{
    // A leftover scissor or depth test could cut pieces out of the full-size triangle.
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glBindVertexArray(no_shape_);
    // `a.y` is the share of blur. At 0 no neighbouring pixels are needed, so multiplying is enough
    // and the copy is saved.
    if (effect.kind == PostEffect::Kind::vignette && effect.a.y == 0)
        return darken_corners(effect, canvas, width, height, time);
    if (effect.kind == PostEffect::Kind::white_fog) return lay_fog(effect, canvas, width, height, time);
    copy(canvas, width, height);
    if (effect.kind == PostEffect::Kind::bloom)
        glow(effect, canvas, width, height, time);
    else {
        glBindFramebuffer(GL_FRAMEBUFFER, canvas);
        glViewport(0, 0, width, height);
        pass(effect.kind, 0, whole_.picture, effect, time);
    }
    // Every route ends with blending on and the scissor and depth tests off. The blend factors
    // remain those of the last pass that set them.
    glEnable(GL_BLEND);
}

}
