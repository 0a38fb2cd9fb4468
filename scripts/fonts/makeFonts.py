#!/usr/bin/env python3
"""Makes the app's typeface from Inter, one file a weight, with the letters of the languages that the app speaks.

Browsers take the same letters in two parts, compressed: most people read with the first alone.

Needs Debian's python3-fonttools, python3-brotli and fonts-inter-variable. Run it from the project's root; the files are committed.
With the argument "web" it only makes the browsers' files anew, from the phones'.
"""
import sys

from fontTools.subset import Options, Subsetter
from fontTools.ttLib import TTFont
from fontTools.varLib.instancer import instantiateVariableFont

SOURCE = "/usr/share/fonts/truetype/inter-vf/Inter-roman.var.ttf"
TABULAR = [350, 500]
WEIGHTS = [350, 400, 420, 450, 500, 600]
# Latin, Greek and Cyrillic with their accents, punctuation, currency signs, arrows and mathematical signs.
LETTERS = [(0x20, 0x24F), (0x2B0, 0x36F), (0x370, 0x52F), (0x1E00, 0x1EFF), (0x2000, 0x206F), (0x2070, 0x20CF), (0x2100, 0x214F), (0x2190, 0x21FF), (0x2200, 0x22FF), (0x25A0, 0x25FF)]

# Latin with its accents, punctuation, currency signs, plain arrows, minus: `latin` of src/platform/appFont.web.ts.
LATIN = [(0x20, 0x17F), (0x2000, 0x206F), (0x20A0, 0x20BF), (0x2122, 0x2122), (0x2190, 0x2193), (0x2212, 0x2212)]
FEATURES = ["calt", "case", "ccmp", "kern", "locl", "mark", "mkmk", "pnum", "ss01", "ss02", "ss03", "ss04", "tnum", "zero"]


def subset(font: TTFont, letters: list[int], options: Options) -> None:
    options.layout_features = FEATURES
    options.hinting = False
    subsetter = Subsetter(options)
    subsetter.populate(unicodes=letters)
    subsetter.subset(font)


def expand(ranges: list[tuple[int, int]]) -> list[int]:
    return [code for first, last in ranges for code in range(first, last + 1)]


def use_tabular_digits(font: TTFont) -> None:
    single = next(
        font["GSUB"].table.LookupList.Lookup[record.Feature.LookupListIndex[0]]
        for record in font["GSUB"].table.FeatureList.FeatureRecord
        if record.FeatureTag == "tnum"
    )
    mapping = {}
    for subtable in single.SubTable:
        mapping.update(getattr(subtable, "ExtSubTable", subtable).mapping)
    for table in font["cmap"].tables:
        if table.isUnicode():
            table.cmap = {code: mapping.get(glyph, glyph) for code, glyph in table.cmap.items()}


def make(weight: int, tabular: bool) -> None:
    font = instantiateVariableFont(TTFont(SOURCE), {"wght": weight})
    if tabular:
        use_tabular_digits(font)

    options = Options()
    options.name_IDs = [0, 1, 2, 3, 4, 5, 6, 13, 14]
    subset(font, expand(LETTERS), options)

    family = f"ZelvioSans{weight}{'-tnum' if tabular else ''}"
    for name_id, text in {1: family, 2: "Regular", 3: family, 4: family, 6: family}.items():
        font["name"].setName(text, name_id, 3, 1, 0x409)
    # Each file is a family of its own: no system may embolden it on top.
    font["OS/2"].usWeightClass = 400
    font.save(f"assets/fonts/{family}.ttf")


def save_web(font: TTFont, letters: list[int], name: str) -> None:
    subset(font, letters, Options())
    font.flavor = "woff2"
    font.save(f"assets/fonts/web/{name}.woff2")


def make_web(family: str) -> None:
    file = f"assets/fonts/{family}.ttf"
    latin = expand(LATIN)
    save_web(TTFont(file, recalcTimestamp=False), latin, f"{family}-latin")
    save_web(TTFont(file, recalcTimestamp=False), sorted(set(TTFont(file, recalcTimestamp=False).getBestCmap()) - set(latin)), f"{family}-rest")


for weight in WEIGHTS:
    for tabular in [False, True] if weight in TABULAR else [False]:
        if "web" not in sys.argv:
            make(weight, tabular)
        make_web(f"ZelvioSans{weight}{'-tnum' if tabular else ''}")

# For the pages that ship with the app: scripts/pages.
figures = TTFont("assets/fonts/ZelvioSans420.ttf", recalcTimestamp=False)
use_tabular_digits(figures)
save_web(figures, expand(LATIN), "ZelvioSans420-tnum-latin")
