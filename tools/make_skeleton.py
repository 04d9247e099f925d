#!/usr/bin/env python3
"""Packs a skeleton and its pictures into the files that the client reads (docs/formats.md).

    tools/make_skeleton.py fox/fox.json OUT          OUT/fox.png, packed, and OUT/fox.dat
    tools/make_skeleton.py --xml sofa/sofa.json OUT  OUT/sofa.png, sofa_texture.xml and sofa_skeleton.xml

The source is the skeleton as JSON; a picture "arm" is the file arm.png beside it. Transparent borders are cut off.
"""
import argparse
import json
import pathlib
import struct
import sys
import zlib
from xml.sax.saxutils import quoteattr

# The names that a skeleton may contain, so that misspelt ones are found here and not on the screen.
POSE = {"x", "y", "turn", "skew", "scaleX", "scaleY", "alpha", "color", "picture", "order"}
KNOWN = {
    "": {"name", "scale", "picture", "armature"},
    "picture": {"name", "x", "y"},
    "armature": {"name", "bone", "animation"},
    "bone": POSE | {"name", "parent", "armature"},
    "animation": {"name", "seconds", "times", "fadeIn", "track"},
    "track": {"bone", "key"},
    "key": POSE | {"at", "soft", "visible"},
}
GAP = 2  # transparent pixels around each picture, so that linear filtering doesn't blend in its neighbours


def check(thing, kind=""):
    for name, value in thing.items():
        if name not in KNOWN[kind]:
            sys.exit(f'"{name}" is unknown in {kind or "a skeleton"} {thing.get("name", "")}; '
                     f'there is {", ".join(sorted(KNOWN[kind]))}')
        for child in value if isinstance(value, list) else []:
            check(child, name)


def pictures_of(skeleton):
    """The names of all pictures that are shown, in their order."""
    names = {}
    for armature in skeleton["armature"]:
        shown = armature["bone"] + [
            key for animation in armature.get("animation", []) for track in animation["track"] for key in track["key"]]
        names |= {each["picture"]: None for each in shown if "picture" in each}
    return list(names)


def read_png(path):
    """Width, height and rows of RGBA bytes."""
    data, at, chunks = path.read_bytes(), 8, {}
    while at + 8 <= len(data):
        length, kind = struct.unpack(">I4s", data[at:at + 8])
        chunks[kind] = chunks.get(kind, b"") + data[at + 8:at + 8 + length]
        at += length + 12
    width, height, depth, color, _, _, interlaced = struct.unpack(">IIBBBBB", chunks[b"IHDR"])
    if depth != 8 or interlaced:
        sys.exit(f"{path}: save it with 8 bits a channel and without interlacing")
    size = {0: 1, 2: 3, 3: 1, 4: 2, 6: 4}[color]
    packed, rows, above = zlib.decompress(chunks[b"IDAT"]), [], bytes(width * size)
    for y in range(height):
        start = y * (width * size + 1)
        method, row = packed[start], bytearray(packed[start + 1:start + 1 + width * size])
        for i in range(len(row) if method else 0):
            left = row[i - size] if i >= size else 0
            corner = above[i - size] if i >= size else 0
            if method == 4:
                guess = left + above[i] - corner
                _, _, by = min((abs(guess - value), order, value) for order, value in enumerate((left, above[i], corner)))
            else:
                by = (0, left, above[i], (left + above[i]) // 2)[method]
            row[i] = (row[i] + by) & 255
        above = bytes(row)
        rows.append(above)
    colors, alphas = chunks.get(b"PLTE", b""), chunks.get(b"tRNS", b"")
    pixel = {
        0: lambda p: bytes((p[0], p[0], p[0], 255)),
        2: lambda p: p + b"\xff",
        3: lambda p: colors[3 * p[0]:3 * p[0] + 3] + bytes((alphas[p[0]] if p[0] < len(alphas) else 255,)),
        4: lambda p: bytes((p[0], p[0], p[0], p[1])),
        6: lambda p: p,
    }[color]
    return width, height, [b"".join(pixel(row[i:i + size]) for i in range(0, len(row), size)) for row in rows]


def write_png(width, rows):
    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    packed, above = bytearray(), bytes(width * 4)
    for row in rows:
        packed += b"\x02" + bytes((a - b) & 255 for a, b in zip(row, above))
        above = row
    header = struct.pack(">IIBBBBB", width, len(rows), 8, 6, 0, 0, 0)
    return (b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(bytes(packed), 9)) +
            chunk(b"IEND", b""))


def trimmed(width, height, rows):
    """The picture without its transparent border, and the place of its corner."""
    seen = [y for y in range(height) if any(rows[y][3::4])] or [0]
    top, bottom = seen[0], seen[-1] + 1
    seen = [x for x in range(width) if any(row[4 * x + 3] for row in rows[top:bottom])] or [0]
    left, right = seen[0], seen[-1] + 1
    return left, top, [row[4 * left:4 * right] for row in rows[top:bottom]]


def make_page(folder, names):
    """All pictures on one page, in rows from the highest to the lowest: its width, its rows and the atlas entries."""
    found = []
    for name in names:
        width, height, rows = read_png(folder / f"{name}.png")
        left, top, rows = trimmed(width, height, rows)
        found.append((len(rows), len(rows[0]) // 4, name, rows, (-left, -top, width, height)))
    found.sort(key=lambda each: (-each[0], -each[1], each[2]))
    area = sum((height + GAP) * (width + GAP) for height, width, *_ in found)
    page_width = max([int(area ** 0.5 * 1.1)] + [width + 2 * GAP for _, width, *_ in found])
    page, entries, x, y, row_height = [], [], GAP, GAP, 0
    for height, width, name, rows, frame in found:
        if x + width + GAP > page_width:
            x, y, row_height = GAP, y + row_height + GAP, 0
        row_height = max(row_height, height)
        page += [bytearray(page_width * 4) for _ in range(y + height + GAP - len(page))]
        for i, row in enumerate(rows):
            page[y + i][4 * x:4 * (x + width)] = row
        entry = {"name": name, "x": x, "y": y, "width": width, "height": height}
        if frame != (0, 0, width, height):
            entry |= dict(zip(("frameX", "frameY", "frameWidth", "frameHeight"), frame))
        entries.append(entry)
        x += width + GAP
    return page_width, page, entries


def amf(value):
    """A value as a binary object (AMF 3), without references."""
    def count(number):
        number = number << 1 | 1
        groups = [number & 127]
        while number := number >> 7:
            groups.append(number & 127 | 128)
        return bytes(reversed(groups))

    def text(st):
        return count(len(st.encode())) + st.encode()

    if isinstance(value, bool):
        return b"\x03" if value else b"\x02"
    if isinstance(value, (int, float)):
        return b"\x05" + struct.pack(">d", value)
    if isinstance(value, str):
        return b"\x06" + text(value)
    if isinstance(value, list):
        return b"\x09" + count(len(value)) + b"\x01" + b"".join(map(amf, value))
    return b"\x0a\x0b\x01" + b"".join(text(key) + amf(each) for key, each in value.items()) + b"\x01"


def block(value):
    packed = zlib.compress(amf(value), 9)
    return packed + struct.pack(">i", len(packed))


def xml(kind, value, indent=""):
    plain = {name: str(each).lower() if isinstance(each, bool) else str(each)
             for name, each in value.items() if not isinstance(each, list)}
    head = indent + "<" + kind + "".join(f" {name}={quoteattr(each)}" for name, each in plain.items())
    children = [xml(name, child, indent + "  ") for name, each in value.items() if isinstance(each, list)
                for child in each]
    return head + (">\n" + "".join(children) + f"{indent}</{kind}>\n" if children else "/>\n")


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("source", type=pathlib.Path)
    parser.add_argument("out", type=pathlib.Path)
    parser.add_argument("--xml", action="store_true", help="three files, as animated furniture has them")
    arguments = parser.parse_args()
    skeleton = json.loads(arguments.source.read_text())
    check(skeleton)
    name = skeleton.setdefault("name", arguments.source.stem)
    width, page, entries = make_page(arguments.source.parent, pictures_of(skeleton))
    atlas = {"name": name, "width": width, "height": len(page), "scale": skeleton.pop("scale", 1),
             "SubTexture": entries}
    picture = write_png(width, page)
    out = arguments.out
    out.mkdir(parents=True, exist_ok=True)
    if arguments.xml:
        (out / f"{name}.png").write_bytes(picture)
        (out / f"{name}_texture.xml").write_text(xml("TextureAtlas", atlas))
        (out / f"{name}_skeleton.xml").write_text(xml("skeleton", skeleton))
    else:
        blocks = block(atlas) + block(skeleton)
        (out / f"{name}.png").write_bytes(picture + blocks)
        (out / f"{name}.dat").write_bytes(blocks)


if __name__ == "__main__":
    main()
