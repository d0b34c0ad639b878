// The least that any program with a window does: one textured square. The client's start is measured against it.
#include <GLES2/gl2.h>
#include <SDL.h>

static void attach(GLuint program, GLenum stage, const char* source) {
    const GLuint shader = glCreateShader(stage);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
}

int main() {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 960, 540, SDL_WINDOW_OPENGL);
    SDL_GL_CreateContext(window);

    const GLuint program = glCreateProgram();
    attach(program, GL_VERTEX_SHADER, "attribute vec2 at; varying vec2 spot; void main() { spot = at; gl_Position = vec4(at, 0.0, 1.0); }");
    attach(program, GL_FRAGMENT_SHADER,
           "precision mediump float; uniform sampler2D page; varying vec2 spot; void main() { gl_FragColor = texture2D(page, spot); }");
    glBindAttribLocation(program, 0, "at");
    glLinkProgram(program);
    glUseProgram(program);

    const GLubyte white[4 * 4] = {255, 255, 255, 255};
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, 2, 2, 0, GL_RGBA, GL_UNSIGNED_BYTE, white);

    const GLfloat square[] = {0, 0, 0.5f, 0, 0, 0.5f, 0.5f, 0.5f};
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, 0, square);
    glEnableVertexAttribArray(0);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    SDL_GL_SwapWindow(window);
}
