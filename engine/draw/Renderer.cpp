/*
 * Plays a Canvas batch by batch with OpenGL ES 2. Drawing first deletes the textures that are gone
 * and renders the drawings a canvas shows into textures of their own, and only then plays the
 * canvas itself. Programs are built when a look first needs them, and other textures are created
 * and filled when they are first bound. The two buffers that the constructor makes stay bound, and
 * the later calls rely on that.
 */
#include "engine/draw/Renderer.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <string>

#include "engine/draw/Texture.h"
#include "engine/platform/Log.h"

namespace ui {

// The same numbers hold in each program, so the vertex layout doesn't depend on the look.
enum Attribute : GLuint { place, spot, tint };

// The colours of pixels are multiplied by their alpha, so that edges keep their colour when a picture is scaled.
static const char* const vertexStage = R"(
attribute vec2 place, spot;
attribute vec4 tint;
uniform mat4 projection;
varying vec2 at;
varying vec4 shade;
void main() {
    gl_Position = projection * vec4(place, 0.0, 1.0);
    gl_Position.z = 0.0;  // nothing is too near or too far to be seen
    at = spot;
    shade = vec4(tint.rgb * tint.a, tint.a);
})";

static const char* const fragmentHead = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D page;
varying vec2 at;
varying vec4 shade;
void main() {
    vec4 texel = texture2D(page, at);
)";

static const char* fragmentEnd(Look look) {
    switch (look) {
        // Three times 0.4 makes 1.2, so grey comes out brighter than the average: 0.5 in each
        // channel gives 0.6. The limit is alpha, because a multiplied colour can't exceed it. The
        // tint has no effect here.
        case Look::grey: return "gl_FragColor = vec4(vec3(min(0.4 * (texel.r + texel.g + texel.b), texel.a)), texel.a); }";
        case Look::lightGrey: return "gl_FragColor = vec4(vec3(min(0.5 * (texel.r + texel.g + texel.b), texel.a)), texel.a); }";
        // step gives 1 where at.x is -0.5 or less; the texel then becomes white and only the shade
        // is left.
        default: return "gl_FragColor = mix(texel, vec4(1.0), step(at.x, -0.5)) * shade; }";  // left of the texture: plain colour
    }
}

static void compile(GLuint program, GLenum stage, const std::string& source) {
    const GLuint shader = glCreateShader(stage);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
    // This only marks the shader: it lives on as long as the program holds it.
    glDeleteShader(shader);
}

unsigned Renderer::programFor(Look look) {
    GLuint& program = programs[static_cast<size_t>(look)];
    if (program) return program;
    program = glCreateProgram();
    compile(program, GL_VERTEX_SHADER, vertexStage);
    compile(program, GL_FRAGMENT_SHADER, std::string(fragmentHead) + fragmentEnd(look));
    // Locations count only from the next link on, so they must be bound before it.
    glBindAttribLocation(program, place, "place");
    glBindAttribLocation(program, spot, "spot");
    glBindAttribLocation(program, tint, "tint");
    glLinkProgram(program);
    char fault[512] = "";
    glGetProgramInfoLog(program, sizeof fault, nullptr, fault);
    if (*fault) printError("the graphics card says: %s", fault);
    return program;
}

static void makeBuffer(GLenum kind) {
    GLuint buffer = 0;
    glGenBuffers(1, &buffer);
    glBindBuffer(kind, buffer);
}

Renderer::Renderer() {
    std::vector<uint16_t> corners;  // two triangles to a quad
    corners.reserve(Canvas::longestBatch / 4 * 6);
    // The quad of vertices 4 to 7 gets the corners 4, 5, 6, 6, 7, 4. The indices have 16 bits, so
    // a batch can't be longer than 65536 vertices.
    for (uint32_t first = 0; first < Canvas::longestBatch; first += 4)
        for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) corners.push_back(static_cast<uint16_t>(first + corner));
    makeBuffer(GL_ELEMENT_ARRAY_BUFFER);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof corners[0]), corners.data(), GL_STATIC_DRAW);
    makeBuffer(GL_ARRAY_BUFFER);
    for (const GLuint attribute : {place, spot, tint}) glEnableVertexAttribArray(attribute);
    glEnable(GL_BLEND);
    // The source isn't multiplied by alpha again, since the shaders give out multiplied colours.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glClearColor(0, 0, 0, 1);
}

void Renderer::upload(Texture& texture) {
    const int from = texture.changedFrom, count = texture.changedTo - from, width = texture.content.width;
    // Only whole rows are sent, as OpenGL ES 2 can't skip the rest of a row in memory. The texture
    // must be bound already.
    if (count > 0) glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, width, count, GL_RGBA, GL_UNSIGNED_BYTE, &texture.content.at(0, from));
    texture.changedFrom = texture.changedTo = 0;
}

// Each renderer has its own list, so a texture made by an earlier renderer holds another pointer
// or an expired one, and its handle means nothing here.
bool Renderer::isKnown(const Texture& texture) const { return texture.unused.lock() == unused; }

void Renderer::create(Texture& texture) {
    glGenTextures(1, &texture.handle);
    texture.unused = unused;
    glBindTexture(GL_TEXTURE_2D, texture.handle);
    // The default filter wants mipmaps, and without them the texture would count as incomplete and
    // show black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    for (const GLenum way : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, way, texture.repeats() ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    // This only reserves the room; the pixels come from upload or from playing a drawing into it.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, texture.width(), texture.height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
}

void Renderer::bind(Texture& texture) {
    if (isKnown(texture)) {
        glBindTexture(GL_TEXTURE_2D, texture.handle);
    } else {
        create(texture);
        // A new texture has nothing yet, so all rows filled so far count as changed.
        texture.changedFrom = 0;
        texture.changedTo = texture.filled;
    }
    upload(texture);
}

// This comes before play and not inside it, because each play replaces the vertices, the viewport
// and the clip that an outer one would still need.
void Renderer::makeDrawings(const Canvas& canvas) {
    for (const Canvas::Batch& batch : canvas.getBatches())
        if (batch.texture && batch.texture->drawing && !isKnown(*batch.texture)) make(*batch.texture);
}

void Renderer::make(Texture& texture) {
    const Drawing& drawing = *texture.drawing;
    // Drawings inside this drawing come first, for the same reason.
    makeDrawings(drawing.canvas);
    create(texture);
    GLint screen = 0;  // not 0 on every phone
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &screen);
    GLuint target = 0;
    glGenFramebuffers(1, &target);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.handle, 0);
    // A drawing starts out transparent, while the screen starts out black; the colour is set back
    // below for the next play.
    glClearColor(0, 0, 0, 0);
    play(drawing.canvas, drawing.points, drawing.projection, {texture.width(), texture.height()});
    glClearColor(0, 0, 0, 1);
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(screen));
    glDeleteFramebuffers(1, &target);
}

static void clipTo(const Rect& clip, Size points, const Renderer::View& view) {
    const float x = static_cast<float>(view.wide) / points.width, y = static_cast<float>(view.high) / points.height;
    // The edges are rounded and not the size, so clips that touch share an edge without gap or
    // overlap. At 1.5 pixels to a point, 3 to 7 becomes 5 to 11.
    const auto left = static_cast<int>(std::lround(clip.x * x)), right = static_cast<int>(std::lround(clip.maxX() * x));
    const auto bottom = static_cast<int>(std::lround(clip.y * y)), top = static_cast<int>(std::lround(clip.maxY() * y));
    glScissor(view.left + left, view.bottom + bottom, right - left, top - bottom);
}

static void pointTo(Attribute attribute, int size, GLenum type, size_t offset) {
    // Only bytes are scaled to 0 to 1, so a tint of 255 arrives as 1.0. The offset counts from the
    // start of the bound vertex buffer.
    glVertexAttribPointer(attribute, size, type, type == GL_UNSIGNED_BYTE, sizeof(Canvas::Vertex), reinterpret_cast<void*>(offset));
}

void Renderer::draw(const Canvas& canvas, Size points, const View& view) {
    glDeleteTextures(static_cast<GLsizei>(unused->size()), unused->data());
    unused->clear();
    makeDrawings(canvas);
    // Column by column, this maps points to -1 to 1: with a width of 480, x = 240 gives 240 * 2 /
    // 480 - 1 = 0.
    play(canvas, points, {{2 / points.width, 0, 0, 0, 0, 2 / points.height, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1}}, view);
}

void Renderer::play(const Canvas& canvas, Size points, const Matrix& projection, const View& view) {
    glViewport(view.left, view.bottom, view.wide, view.high);
    // Clearing obeys the scissor but not the viewport; with a clip left on, only a part would be
    // cleared.
    glDisable(GL_SCISSOR_TEST);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
    const auto& vertices = canvas.getVertices();
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof vertices[0]), vertices.data(), GL_STREAM_DRAW);
    for (const Canvas::Batch& batch : canvas.getBatches()) {
        const GLuint program = programFor(batch.look);
        glUseProgram(program);
        glUniformMatrix4fv(glGetUniformLocation(program, "projection"), 1, GL_FALSE, projection.columns.data());
        if (batch.texture) bind(*batch.texture);
        clipTo(batch.clip, points, view);
        // The indices start at 0 for each batch, so its first vertex goes into the offsets
        // instead. That also reaches vertices beyond what 16 bits can count.
        const size_t first = batch.first * sizeof(Canvas::Vertex);
        pointTo(place, 2, GL_FLOAT, first + offsetof(Canvas::Vertex, x));
        pointTo(spot, 2, GL_FLOAT, first + offsetof(Canvas::Vertex, u));
        pointTo(tint, 4, GL_UNSIGNED_BYTE, first + offsetof(Canvas::Vertex, color));
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.count / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    }
}

Bitmap Renderer::read(const View& view) {
    Bitmap picture(view.wide, view.high);
    glReadPixels(view.left, view.bottom, view.wide, view.high, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    // With an odd height the middle row stays where it is.
    for (int row = 0; row < view.high / 2; ++row)  // the card counts from the bottom
        std::swap_ranges(&picture.at(0, row), &picture.at(0, row) + view.wide, &picture.at(0, view.high - 1 - row));
    return picture;
}

}  // namespace ui
