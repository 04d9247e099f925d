#!/usr/bin/env python3
"""Checks who includes whom. It fails when a file includes
- a floor that comes after its own in src/floors.txt, or another feature or game,
- a library of the device layer, unless the file is in src/platform,
- the stand-in, from the client,
- something that draws, even indirectly, from a model/ folder. The stand-in may include these folders.
It also fails when src/testing/GameContext.h doesn't reset a static variable of the services."""
import functools
import pathlib
import re
import sys

top = pathlib.Path(__file__).resolve().parent.parent
src = top / "src"
floors = [line.split() for line in (src / "floors.txt").read_text().splitlines() if line and line[0] != "#"]
order = [floor[0] for floor in floors]
barred = {floor[0]: floor[1:] for floor in floors}
device = re.compile(r"(SDL|GLES|EGL|GL/|ft2build|freetype|hb|fribidi|cairo|curl|png|jpeglib|zlib|sqlite3|pugixml|nlohmann)\b")

draws = re.compile(r"display/(?!display3d/Position\.h)|platform/(glaze|window|movie)/")
faults = []


@functools.cache
def includes_of(name):
    path = src / name
    return re.findall(r'(?m)^\s*#\s*include\s*"([^"]+)', path.read_text()) if path.is_file() else []


def way_to_drawing(name, seen):
    if draws.match(name):
        return [name]
    seen.add(name)
    for other in includes_of(name):
        if other not in seen and (way := way_to_drawing(other, seen)):
            return [name] + way


for path in sorted(path for folder in (src, top / "standin") for path in folder.rglob("*") if path.suffix in (".h", ".cpp")):
    parts = path.relative_to(src if src in path.parents else top).parts
    # The stand-in may include the same floors as the client's side of the protocol.
    floor = "server" if parts[0] == "standin" else parts[0]
    if floor not in order:
        continue
    for number, line in enumerate(path.read_text().splitlines(), 1):
        match = re.match(r'\s*#\s*include\s*([<"])([^>"]+)', line)
        if not match:
            continue
        bracket, target = match.groups()
        where = f"{path.relative_to(top)}:{number}: "
        if bracket == "<":
            if floor != "platform" and device.match(target):
                faults.append(f"{where}<{target}> belongs to the device layer")
            continue
        other = target.split("/")
        if "model" in parts and not path.stem.endswith("Test") and (way := way_to_drawing(target, set())):
            faults.append(f"{where}a model draws nothing: {' includes '.join(way)}")
        elif parts[0] == "standin" and "model" in other:
            continue  # rules and tables that draw nothing are written once, for both sides
        elif other[0] in ("testing", "standin"):
            if parts[0] != other[0] and not path.stem.endswith(("Test", "Bench", "Fuzz")):
                faults.append(f"{where}only tests include {target}")
        elif other[0] not in order:
            faults.append(f"{where}{target} is not named from src/")
        elif order.index(other[0]) > order.index(floor):
            faults.append(f"{where}{floor} stands above {other[0]}")
        elif other[0] in barred[floor]:
            faults.append(f"{where}{floor} may not know {other[0]}")
        elif floor in ("features", "games") and other[0] == floor and other[1] != parts[1]:
            faults.append(f"{where}{floor}/{parts[1]} may not know {floor}/{other[1]}: what two need moves up")

# A static variable that isn't reset would leak from test to test.
context = (src / "testing/GameContext.h").read_text()
for path in sorted((src / "services").rglob("*.h")):
    owner = None
    for number, line in enumerate(path.read_text().splitlines(), 1):
        if match := re.match(r"(?:class|struct) (\w+)", line):
            owner = match[1]
        variables = re.match(r"\s+(?:inline )?static (?!const)([^()]+);", line)
        for name in re.findall(r"(\w+)(?: = [^,]+|\{\})?(?=,|$)", variables[1]) if variables else []:
            if f"{owner}::{name}" not in context:
                faults.append(f"{path.relative_to(top)}:{number}: src/testing/GameContext.h must give {owner}::{name} back")

print("\n".join(faults))
sys.exit(bool(faults))
