#include "debug/utilities/GitUtils.h"

#include <gtest/gtest.h>

TEST(GitUtilsTest, NoShellReadsTheArguments) {
    EXPECT_THROW(GitUtils::RunGitCommand("rev-parse --verify HEAD; echo done"), std::runtime_error);
    EXPECT_TRUE(GitUtils::RunGitCommand("--version").starts_with("git version"));
}
