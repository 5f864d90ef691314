#include "App/GameLoop.h"

int main(int count, char** arguments)
{
    return GameLoop::Run({arguments + 1, arguments + count});
}
