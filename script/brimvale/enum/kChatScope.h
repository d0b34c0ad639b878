#pragma once

// Who hears what is said in the chat. The numbers are the server's.
struct kChatScope {
    enum { EVERYBODY = 1, GUILD = 2, COUNTRY = 4, PRIVATE = 8 };
};
