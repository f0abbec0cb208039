/*
 * Builds the shader programs that draw shapes, letters, maps and figures. They share one vertex
 * shader, and each fragment shader is the common head followed by a short `main` from `sources`.
 * The constructor links them all and stores each with its uniform locations under its `Program`
 * value. `link_program` also serves shaders from elsewhere, which bring their own vertex source. A
 * GL context must be current for all of it, the destructor included.
 */
#include "engine/gl_programs.h"

#include "engine/services.h"

namespace engine {

namespace {

constexpr const char* vertex_source = R"(#version 300 es
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec3 normal;
uniform mat4 camera, world;
uniform vec4 cut, tint, screen;
out vec2 at;
out vec4 paint;
void main()
{
    at = uv * cut.xy + cut.zw;
    at.y = 1.0 - at.y;
    paint = colour * tint;
    vec4 point = world * vec4(position, 1.0);
    gl_Position = camera * point;
    if (screen.z > 0.0) { // the outline is equally wide wherever the figure stands
        vec3 upwards = vec3(camera[0][1], camera[1][1], camera[2][1]);
        float pixel = 2.0 * gl_Position.w / (length(upwards) * screen.y);
        point.xyz += normalize(mat3(world) * normal) * screen.z * pixel;
        gl_Position = camera * point;
    } else if (screen.z < 0.0) { // letters stand on whole pixels
        vec2 corner = floor((gl_Position.xy * 0.5 + 0.5) * screen.xy + 0.5);
        gl_Position.xy = (corner / screen.xy - 0.5) * 2.0;
    }
    // Edges half way between two pixels always fall to the same side, so that no strip of a neighbour shows.
    gl_Position.xy += vec2(-screen.w, screen.w) / screen.xy * gl_Position.w;
}
)";

// Every picture shows whole pixels at whole scales. At others a sharp one keeps them, with soft edges between them.
constexpr const char* fragment_head = R"(#version 300 es
precision highp float;
in vec2 at;
in vec4 paint;
uniform sampler2D picture, second;
uniform vec4 over, line, screen;
uniform vec2 sharp;
uniform float time;
out vec4 result;
vec4 look()
{
    if (sharp.x == 0.0) return texture(picture, at);
    vec2 size = abs(sharp), texel = at * size, step = max(fwidth(texel), 1e-4), scale = 1.0 / step;
    vec2 corner = floor(texel - 0.5) + 0.5, share = texel - corner;
    vec2 whole = vec2(lessThan(abs(scale - floor(scale + 0.5)), vec2(0.01))) * vec2(greaterThan(scale, vec2(0.9)));
    vec2 soft = sharp.x < 0.0 ? share : clamp((share - 0.5) / min(step, 1.0) + 0.5, 0.0, 1.0);
    return texture(picture, (corner + mix(soft, floor(share + 0.5), whole)) / size);
}
)";

struct Source {
    Program program;
    const char* main;
};

// Entries may stand in any order, since each names its program, but every `Program` value needs
// one. In the textured shader `over.a` of 1 shows the plain picture and 0 nothing. In the map
// shader a normal leaning by (-0.4, 0.4) brightens by a factor of 1.2. In the figure shader
// `line.w` of 0.3 drops about three in ten cells of a 256 by 256 grid.
constexpr Source sources[]{
    {Program::flat, "void main() { result = paint; }"},
    {Program::textured, R"(
void main() // "_OverColor" lets a thing appear: light first, then itself
{
    vec4 colour = look() * paint;
    result = vec4(colour.rgb + over.rgb * (1.0 - over.a), colour.a * over.a);
})"},
    {Program::glyph, "void main() { result = vec4(paint.rgb, paint.a * texture(picture, at).r); }"},
    {Program::map, R"(
void main() // lit from the upper left; a flat surface keeps its colour
{
    vec3 normal = texture(second, at).xyz * 2.0 - 1.0;
    vec4 colour = look() * paint;
    result = vec4(colour.rgb * (1.0 + dot(normal.xy, vec2(-0.25, 0.25))), colour.a);
})"},
    {Program::stage, "void main() { result = look() * paint; }"},
    {Program::figure, R"(
float grain(vec2 p) { return fract(sin(dot(floor(p), vec2(12.9898, 78.233))) * 43758.5453); }
void main()
{
    vec4 colour = texture(picture, at) * paint;
    if (line.w > 0.0 && grain(at * 256.0) < line.w) discard;
    if (screen.z > 0.0)
        colour.rgb = mix(colour.rgb * colour.rgb, vec3(0.227, 0.165, 0.204), 0.45) * 0.85;
    else if (line.z > 0.0) { // stripes of light that wander over rare creatures
        float wave = sin(gl_FragCoord.y * 0.045 + time * line.y * 3.0) * 0.5 + 0.5;
        colour.rgb += over.rgb * line.z * smoothstep(1.0 + line.x, 1.0, wave);
    }
    if (colour.a < 0.004) discard;
    result = colour;
})"},
    {Program::particle, "void main() { result = texture(picture, at) * paint; }"},
};

// Does not check the result: a shader that fails to compile makes the link fail, and
// `link_program` reports it there.
GLuint compile(GLenum type, const char* source)
{
    const GLuint shader = glCreateShader(type);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    return shader;
}

}

// Gives 0 when linking fails, after logging the reason; otherwise the caller owns the program.
GLuint link_program(const char* vertex, const std::string& fragment)
{
    const GLuint program = glCreateProgram();
    const GLuint shaders[]{compile(GL_VERTEX_SHADER, vertex), compile(GL_FRAGMENT_SHADER, fragment.c_str())};
    for (const GLuint shader : shaders) glAttachShader(program, shader);
    glLinkProgram(program);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    char reason[1024] = "";
    if (!linked) glGetProgramInfoLog(program, sizeof reason, nullptr, reason);
    for (const GLuint shader : shaders) {
        // If the program's own log is empty, the first shader log with any text is used. It must
        // be read before the shader is deleted.
        if (!linked && !reason[0]) glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
        // An attached shader is only marked here and goes away together with its program.
        glDeleteShader(shader);
    }
    if (linked) return program;
    log_once(std::string("shader: ") + reason);
    glDeleteProgram(program);
    return 0;
}

static GlProgram make_program(const char* main)
{
    GlProgram program;
    program.id = link_program(vertex_source, std::string(fragment_head) + main);
    // A name the shader does not use gives -1, and setting a uniform there does nothing, so one
    // set of fields serves all programs.
    const auto place = [&](const char* name) { return glGetUniformLocation(program.id, name); };
    program.camera = place("camera"), program.world = place("world");
    program.cut = place("cut"), program.tint = place("tint"), program.screen = place("screen");
    program.over = place("over"), program.line = place("line"), program.time = place("time");
    // 0 in `sharp.x` means a plain read. Otherwise the magnitudes are the picture's size in
    // texels, and a negative `sharp.x` blends evenly between texels at broken scales. At scale 2.5
    // a share of 0.4 becomes 0.25 when sharp and stays 0.4 when negative.
    program.sharp = place("sharp");
    // `glUniform1i` acts on the program in use, so this one must be chosen first; it remains in
    // use afterwards.
    glUseProgram(program.id);
    glUniform1i(place("picture"), 0);
    glUniform1i(place("second"), 1);
    return program;
}

GlPrograms::GlPrograms()
{
    for (const Source& source : sources)
        programs_[static_cast<std::size_t>(source.program)] = make_program(source.main);
    // Programs linked later still compile, because GL brings the compiler back when it is needed.
    glReleaseShaderCompiler(); // it keeps several megabytes
}

GlPrograms::~GlPrograms()
{
    for (const GlProgram& program : programs_) glDeleteProgram(program.id);
}

}
