#!/usr/bin/env python3
"""What a class costs to compile: class_cost.py [preset] [-j JOBS] [--headers]

Writes 200 typical model classes and 200 tables into a temporary folder, and compiles them with the preset's flags, one
by one and in batches, with and without a precompiled header of standard headers. Prints the processor's milliseconds
for each class. With --headers it prints what including some headers costs instead. The preset must have been built.
"""

import argparse
import json
import os
import resource
import shlex
import subprocess
import sys
import tempfile
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

root = Path(__file__).resolve().parents[2]

MODEL_HEADER = """#pragma once
#include "core/broadcasting/SubscriberBase.h"
namespace sample {
using namespace core;
class MavSeat@ : public SubscriberAndBroadcastBase {
 public:
  MavSeat@(Autocleaner* owner, int32_t iseat);
  PROPERTY(int32_t, iseat)
  PROPERTY(std::string, stPlayer)
};
class MavTable@ : public SubscriberAndBroadcastBase, public Triggering {
 public:
  explicit MavTable@(Autocleaner* owner, MavTable@* mavOther);
  PROPERTY(int32_t, cseatFree, 4)
  PROPERTY(std::string, stTitle)
  PROPERTY(bool, fOpen)
  PROPERTY_RW(double, pctVolume, 0.5)
  PROPERTY(Ref<MavSeat@>, mavSeat)
  const Ref<MvectorOf<MavSeat@>> mvectorSeat = make<MvectorOf<MavSeat@>>(true);
  COMMAND(command_sit)
  COMMAND(command_leave)
  COMMAND(command_close)
  const Trig trig_closed = trigNext();

 private:
  void onSeats();
  void onTitle(Broadcast* broadcast, const std::string& stBefore, const std::string& st);
  void onOpen();
  void onVolume();
  void onSeat();
  void onSeatDetailed(Broadcast* broadcast, MavSeat@* mavBefore, MavSeat@* mav);
  void onAny();
  void onSeatsChanged(MvectorOf_RO<MavSeat@>* mvector, const MvectorList<MavSeat@>& added,
                      const MvectorList<MavSeat@>& removed, Kvecchange kvecchange);
  void onClosed();
  void onVector();
  int32_t m_cchange = 0;
};
}  // namespace sample
"""

MODEL_SOURCE = """#include "MavTable@.h"
#include "core/debugging/Output.h"
namespace sample {
MavSeat@::MavSeat@(Autocleaner* owner, int32_t iseat) : SubscriberAndBroadcastBase(owner) { iseat_(iseat); }
MavTable@::MavTable@(Autocleaner* owner, MavTable@* mavOther) : SubscriberAndBroadcastBase(owner) {
  subscribe(mavOther, mavOther->prop_cseatFree, {this, &MavTable@::onSeats}, true);
  subscribeDetailed(mavOther, mavOther->prop_stTitle, {this, &MavTable@::onTitle});
  subscribe(mavOther, mavOther->prop_fOpen, {this, &MavTable@::onOpen});
  subscribe(mavOther, mavOther->prop_pctVolume, {this, &MavTable@::onVolume});
  subscribe(mavOther, mavOther->prop_mavSeat, {this, &MavTable@::onSeat});
  subscribeDetailed(mavOther, mavOther->prop_mavSeat, {this, &MavTable@::onSeatDetailed});
  subscribeGlobal(mavOther, {this, &MavTable@::onAny});
  subscribeVector(mavOther->mvectorSeat, {this, &MavTable@::onVector});
  subscribeVectorDetailed<MavSeat@>(mavOther->mvectorSeat, {this, &MavTable@::onSeatsChanged});
  subscribeTrig(mavOther, mavOther->trig_closed, {this, &MavTable@::onClosed});
}
void MavTable@::command_sit() {
  if (cseatFree() == 0) return Output::warn(this, "No seat is free at ", stTitle());
  mvectorSeat->push(make<MavSeat@>(this, mvectorSeat->length()).get());
  cseatFree_(cseatFree() - 1);
}
void MavTable@::command_leave() {
  if (mvectorSeat->length() > 0) mvectorSeat->pop();
  cseatFree_(cseatFree() + 1);
}
void MavTable@::command_close() {
  fOpen_(false);
  triggers().fire(trig_closed);
}
void MavTable@::onSeats() { ++m_cchange; }
void MavTable@::onTitle(Broadcast*, const std::string&, const std::string& st) { stTitle_(text("Next to ", st)); }
void MavTable@::onOpen() { fOpen_(m_cchange > 5); }
void MavTable@::onVolume() { ++m_cchange; }
void MavTable@::onSeat() { mavSeat_(mvectorSeat->length() ? mvectorSeat->getAt(0) : nullptr); }
void MavTable@::onSeatDetailed(Broadcast*, MavSeat@*, MavSeat@* mav) { mavSeat_(mav); }
void MavTable@::onAny() { ++m_cchange; }
void MavTable@::onSeatsChanged(MvectorOf_RO<MavSeat@>*, const MvectorList<MavSeat@>& added,
                               const MvectorList<MavSeat@>&, Kvecchange) {
  for (MavSeat@* mav : added) m_cchange += mav->iseat();
}
void MavTable@::onClosed() { command_close(); }
void MavTable@::onVector() { ++m_cchange; }
}  // namespace sample
"""

TABLE_HEADER = """#pragma once
#include "core/data_structures/Kenum.h"
namespace sample {
class Kprize@ : public core::Kenum<Kprize@> {
 public:
  static const Kprize@ Unknown, Coins, Gems, Tickets, Cards, Hats, Shoes, Gifts;
  static const Kprize@* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  const std::string_view name;
  const double price;
  const bool fRare;

 private:
  Kprize@(int32_t dbvalue, std::string_view name, double price, bool fRare)
      : Kenum(dbvalue), name(name), price(price), fRare(fRare) {}
};
}  // namespace sample
"""

TABLE_SOURCE = """#include "Kprize@.h"
namespace sample {
const Kprize@ Kprize@::Unknown{0, "", 0, false}, Kprize@::Coins{1, "coins", 0.1, false},
    Kprize@::Gems{2, "gems", 1, false}, Kprize@::Tickets{3, "tickets", 2, false}, Kprize@::Cards{4, "cards", 5, true},
    Kprize@::Hats{5, "hats", 20, false}, Kprize@::Shoes{6, "shoes", 25, false}, Kprize@::Gifts{7, "gifts", 100, true};
}  // namespace sample
"""

STANDARD = "#include <algorithm>\n#include <cmath>\n#include <concepts>\n#include <cstring>\n#include <memory>\n" \
           "#include <optional>\n#include <string>\n#include <tuple>\n#include <unordered_map>\n#include <vector>\n"

HEADERS = ["base/Ref.h", "base/Callback.h", "base/Text.h", "core/data_structures/Kenum.h", "core/reflection/Value.h",
           "core/debugging/Output.h", "core/broadcasting/Broadcast.h", "core/broadcasting/Mvector.h",
           "core/broadcasting/SubscriberBase.h", "core/helpers/Delayer.h", "platform/formats/Json.h",
           "platform/glaze/DisplayObject.h", "platform/glaze/Shapes.h"]


def flags(preset):
    """How the preset compiles a source of the core, without its compiler cache and files."""
    commands = json.loads((root / "build" / preset / "compile_commands.json").read_text())
    command = next(c for c in commands if "core.dir" in c["command"])
    words = shlex.split(command["command"])
    words = words[next(i for i, word in enumerate(words) if word.endswith("g++") or word.endswith("clang++")):]
    keep = [word for word in words if not word.startswith("-ffile-prefix-map")]
    for option in ("-o", "-c", "-MF", "-MT"):
        if option in keep:
            at = keep.index(option)
            del keep[at:at + 2]
    return [word for word in keep if word != "-MD"]


def compile_all(command, sources, jobs):
    """The processor's seconds for all of them."""
    def run(source):
        subprocess.run(command + ["-c", str(source), "-o", str(source) + ".o"], check=True)
    before = resource.getrusage(resource.RUSAGE_CHILDREN)
    with ThreadPoolExecutor(jobs) as pool:
        list(pool.map(run, sources))
    after = resource.getrusage(resource.RUSAGE_CHILDREN)
    return after.ru_utime + after.ru_stime - before.ru_utime - before.ru_stime


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("preset", nargs="?", default="dev")
    parser.add_argument("-j", type=int, default=4)
    parser.add_argument("--headers", action="store_true")
    arguments = parser.parse_args()
    command = flags(arguments.preset)

    with tempfile.TemporaryDirectory() as name:
        folder = Path(name)

        def write(file, text):
            (folder / file).write_text(text)
            return folder / file

        if arguments.headers:
            def least(text):
                source = write("one.cpp", text)
                return min(compile_all(command, [source], 1) for _ in range(7)) * 1000
            empty = least("")
            print(f"{'an empty file':40}{empty:5.0f} ms")
            for header in HEADERS:
                print(f"{header:40}{least(f'#include {chr(34)}{header}{chr(34)}') - empty:5.0f} ms more", flush=True)
            return

        write("standard.h", STANDARD)
        subprocess.run(command + ["-x", "c++-header", str(folder / "standard.h"), "-o", str(folder / "standard.h.gch")],
                       check=True)
        precompiled = command + ["-include", str(folder / "standard.h")]
        print(f"{arguments.preset}: milliseconds for a class{'model':>10}{'table':>8}  with standard headers precompiled")
        for size in (1, 8, 12, 16, 24):
            row = []
            for with_header in (command, precompiled):
                for file, header, source in (("MavTable", MODEL_HEADER, MODEL_SOURCE),
                                             ("Kprize", TABLE_HEADER, TABLE_SOURCE)):
                    count = 200 if size > 1 else 25
                    for i in range(count):
                        write(f"{file}{i}.h", header.replace("@", str(i)))
                        write(f"{file}{i}.cpp", source.replace("@", str(i)))
                    batches = [write(f"batch{first}.cpp", "".join(f'#include "{file}{i}.cpp"\n'
                                                                  for i in range(first, min(first + size, count))))
                               for first in range(0, count, size)]
                    row.append(compile_all(with_header, batches, arguments.j) / count * 1000)
            print(f"{size:>3} to a batch{'':20}{row[0]:10.0f}{row[1]:8.0f}{row[2]:12.0f}{row[3]:8.0f}", flush=True)


if __name__ == "__main__":
    sys.exit(main())
