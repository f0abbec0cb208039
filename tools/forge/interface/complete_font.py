"""Adds to a pixel font what Japanese texts may need and it lacks, with outlines of a second pixel font.

    complete_font.py FONT SECOND OUTPUT
"""
import logging
import sys

from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.cu2quPen import Cu2QuPen
from fontTools.pens.transformPen import TransformPen
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import TTFont

logging.disable(logging.WARNING)  # the fonts' dates, which nobody needs


def japanese():
    """All characters that Shift-JIS knows."""
    leads = [*range(0x81, 0xA0), *range(0xE0, 0xFD)]
    texts = (bytes([lead, trail]).decode("cp932", "ignore") for lead in leads for trail in range(0x40, 0xFD))
    return sorted({ord(text) for text in texts if len(text) == 1})


font, second = TTFont(sys.argv[1], recalcTimestamp=False), TTFont(sys.argv[2])
known, offered, outlines = font.getBestCmap(), second.getBestCmap(), second.getGlyphSet()
scale = font["head"].unitsPerEm / second["head"].unitsPerEm


def corner(glyphs, name):
    pen = BoundsPen(glyphs)
    glyphs[name].draw(pen)
    return pen.bounds[:2]


# Both draw on 16 x 16 dots, but not at the same places. A sign that both have shows how far they lie apart; the second
# one draws a dot wider, so its signs begin a dot earlier.
sign, dot = ord("国"), font["head"].unitsPerEm / 16
(x, y), (second_x, second_y) = corner(font.getGlyphSet(), known[sign]), corner(outlines, offered[sign])
move = (x - second_x * scale - dot, y - second_y * scale)

order = font.getGlyphOrder()
for code in japanese():
    if code in known or code not in offered:
        continue
    pen, name = TTGlyphPen(None), f"added{code:04X}"
    outlines[offered[code]].draw(TransformPen(Cu2QuPen(pen, 1, reverse_direction=True), (scale, 0, 0, scale, *move)))
    glyph = font["glyf"][name] = pen.glyph()
    glyph.recalcBounds(font["glyf"])
    font["hmtx"][name] = (round(outlines[offered[code]].width * scale), getattr(glyph, "xMin", 0))
    if "vmtx" in font:
        font["vmtx"][name] = (font["head"].unitsPerEm, 0)
    for table in font["cmap"].tables:
        if table.isUnicode():
            table.cmap[code] = name
font.setGlyphOrder(list(dict.fromkeys([*order, *font["glyf"].keys()])))
font.save(sys.argv[3])
