#!/usr/bin/env python3
"""run_tests.py BUILD [PATTERN | WALK | FOLDER]...: runs the tests and walks of a build in parallel, and
reports failures. JOBS in the environment says how many run at once; otherwise one for each core."""
import concurrent.futures
import os
import pathlib
import re
import subprocess
import sys

SECONDS_MOST = 1200
build = pathlib.Path(sys.argv[1])
named = [argument.removeprefix("--gtest_filter=") for argument in sys.argv[2:]]
paths = [pathlib.Path(name) for name in named if "/" in name or name == "walks"]
patterns = [name for name in named if pathlib.Path(name) not in paths]
if not named:
    paths, patterns = [pathlib.Path("walks")], ["*"]
cores = int(os.environ.get("JOBS") or len(os.sched_getaffinity(0)))


def run(*command):
    """Returns whether the command succeeded, and its output."""
    try:
        done = subprocess.run(command, stdin=subprocess.DEVNULL, stdout=subprocess.PIPE, stderr=subprocess.STDOUT,
                              timeout=SECONDS_MOST)
        return done.returncode == 0, done.stdout.decode(errors="replace")
    except subprocess.TimeoutExpired as expired:
        return False, (expired.stdout or b"").decode(errors="replace") + "\nIt hangs.\n"


def list_tests():
    well, output = run(build / "tests", "--gtest_list_tests", "--gtest_filter=" + ":".join(patterns))
    if not well:
        sys.exit(output)
    names = []
    for line in output.splitlines():
        if re.match(r"\S+\.( |$)", line):
            suite = line.split()[0]
        elif line.startswith("  "):
            names.append(suite + line.split()[0])
    return names


# Both return the number that passed, and a report for each failure.
def run_tests(names):
    """Runs tests in one process. If that fails each runs alone, to find out which one has crashed or leaked."""
    well, output = run(build / "tests", "--gtest_brief=1", "--gtest_filter=" + ":".join(names))
    if well:
        return len(names), []
    if len(names) == 1:
        return 0, [f"{output}FAILED: {names[0]}"]
    failures = [failure for name in names for failure in run_tests([name])[1]]
    failures = failures or [f"{output}FAILED, but not when each runs alone: {':'.join(names)}"]
    return len(names) - len(failures), failures


def run_walk(path):
    well, output = run(build / "corvella-walk", path)
    return (1, []) if well else (0, [output.removesuffix("0 passed, 1 failed\n") + f"FAILED: {path}"])


def weight(path):
    """A guess at how long a walk takes, so that the long ones begin first: its steps, and most of all its pictures."""
    total = 0
    for words in map(str.split, path.read_text().splitlines()):
        if words[:1] == ["include"]:
            total += weight(path.parent / words[1])
        elif words:
            total += 10 if words[0] in ("picture", "strip", "play", "restart", "random") else 1
    return total


walks = [walk for path in paths for walk in (sorted(path.rglob("*.walk")) if path.is_dir() else [path])]
tests = list_tests() if patterns else []
passed = failed = 0
with concurrent.futures.ThreadPoolExecutor(cores) as pool:
    jobs = [pool.submit(run_walk, walk) for walk in sorted(walks, key=weight, reverse=True)]
    jobs += [pool.submit(run_tests, tests[first:first + 16]) for first in range(0, len(tests), 16)]
    for job in concurrent.futures.as_completed(jobs):
        count, failures = job.result()
        passed += count
        failed += len(failures)
        for failure in failures:
            print(failure + "\n", flush=True)
print(f"{passed} passed, {failed} failed")
sys.exit(failed > 0 or passed == 0)
