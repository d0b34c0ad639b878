#include "PracticeServer.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "engine/platform/Device.h"
#include "engine/platform/Files.h"

static std::string readLine(int from) {
    std::string line;
    for (char letter; read(from, &letter, 1) == 1 && letter != '\n';) line += letter;
    return line;
}

void PracticeServer::start(const std::vector<std::string>& first) {
    if (folder.empty()) {
        std::string name = testing::TempDir() + "practiceXXXXXX";
        folder = mkdtemp(name.data());
    }
    std::vector<std::string> arguments = {"python3",  std::filesystem::path(files().find("practice/__main__.py")).parent_path(),
                                          "--port",   std::to_string(port),
                                          "--save",   folder + "/save",
                                          "--tables", files().find("config/config.txt"),
                                          "--clock",  std::to_string(device().time())};
    arguments.insert(arguments.end(), first.begin(), first.end());
    if (std::getenv("STRICT")) arguments.push_back("--strict");
    std::vector<char*> list;
    for (std::string& argument : arguments) list.push_back(argument.data());
    list.push_back(nullptr);

    int in[2], out[2];
    if (pipe2(in, O_CLOEXEC) != 0 || pipe2(out, O_CLOEXEC) != 0) return ADD_FAILURE() << "no pipe", void();
    process = fork();
    if (process == 0) {
        dup2(in[0], 0);
        dup2(out[1], 1);
        dup2(open((folder + "/log").c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600), 2);
        execvp(list[0], list.data());
        _exit(127);
    }
    close(in[0]);
    close(out[1]);
    commands = in[1];
    answers = out[0];
    const std::string address = readLine(answers);
    port = std::atoi(address.substr(address.find(':') + 1).c_str());
    EXPECT_GT(port, 0) << log();
}

PracticeServer::~PracticeServer() {
    kill();
    std::filesystem::remove_all(folder);
}

void PracticeServer::obey(const std::string& command) const {
    const std::string line = command + "\n";
    EXPECT_EQ(write(commands, line.data(), line.size()), static_cast<ssize_t>(line.size()));
}

void PracticeServer::pass(float seconds) const {
    if (!process) return;
    obey("pass " + std::to_string(seconds));
    readLine(answers);
}

void PracticeServer::kill() {
    if (!process) return;
    ::kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
    close(commands);
    close(answers);
    process = 0;
}

std::string PracticeServer::log() const { return files().read(folder + "/log").value_or(""); }
