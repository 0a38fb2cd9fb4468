#!/usr/bin/env python3
"""Makes the app's typeface from Inter, one file a weight, with the letters of the languages that the app speaks.

Needs Debian's python3-fonttools and fonts-inter-variable. Run it from the project's root; the files are committed.
"""
from fontTools.subset import Options, Subsetter
from fontTools.ttLib import TTFont
from fontTools.varLib.instancer import instantiateVariableFont

SOURCE = "/usr/share/fonts/truetype/inter-vf/Inter-roman.var.ttf"
TABULAR = [350, 500]
WEIGHTS = [350, 400, 420, 450, 500, 600]
# Latin, Greek and Cyrillic with their accents, punctuation, currency signs, arrows and mathematical signs.
LETTERS = [(0x20, 0x24F), (0x2B0, 0x36F), (0x370, 0x52F), (0x1E00, 0x1EFF), (0x2000, 0x206F), (0x2070, 0x20CF), (0x2100, 0x214F), (0x2190, 0x21FF), (0x2200, 0x22FF), (0x25A0, 0x25FF)]


def make(weight: int, tabular: bool) -> None:
    font = instantiateVariableFont(TTFont(SOURCE), {"wght": weight})
    if tabular:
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

    options = Options()
    options.layout_features = ["calt", "case", "ccmp", "kern", "locl", "mark", "mkmk", "pnum", "ss01", "ss02", "ss03", "ss04", "tnum", "zero"]
    options.hinting = False
    options.name_IDs = [0, 1, 2, 3, 4, 5, 6, 13, 14]
    subsetter = Subsetter(options)
    subsetter.populate(unicodes=[code for first, last in LETTERS for code in range(first, last + 1)])
    subsetter.subset(font)

    family = f"ZelvioSans{weight}{'-tnum' if tabular else ''}"
    for name_id, text in {1: family, 2: "Regular", 3: family, 4: family, 6: family}.items():
        font["name"].setName(text, name_id, 3, 1, 0x409)
    # Each file is a family of its own: no system may embolden it on top.
    font["OS/2"].usWeightClass = 400
    font.save(f"assets/fonts/{family}.ttf")


for weight in WEIGHTS:
    make(weight, False)
for weight in TABULAR:
    make(weight, True)
