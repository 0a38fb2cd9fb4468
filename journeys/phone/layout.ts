import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import Yoga, {
  Align,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  MeasureMode,
  type Node,
  Overflow,
  PositionType,
  Wrap,
} from 'yoga-layout';
import type { System } from './nativeModules';

/** In points. */
export const SCREEN = { width: 360, height: 780 };
/** What the phone's own bars and its keyboard cover. */
export const BARS = { top: 40, bottom: 48 };
export const KEYBOARD = 300;

export type Props = Record<string, unknown>;
export type View = { tag: number; name: string; props: Props; handle: unknown; children: View[] };
export type Frame = { view: View; parent?: View; x: number; y: number; width: number; height: number; pageX: number; pageY: number };
export type Point = { x: number; y: number };

/** What the screen shows: its views, where they are scrolled to, and what an animation has changed of them. */
export type Drawn = { system: System; root: View[]; scrolls: Map<number, Point>; animated: Map<number, Props> };

export const isText = ({ name }: View): boolean => name === 'RCTText';
export const isField = ({ name }: View): boolean => name.includes('TextInput');
export const isScrollView = ({ name }: View): boolean => name.endsWith('ScrollView');

export const getText = ({ name, props, children }: View): string =>
  name === 'RCTRawText' ? String(props.text ?? '') : children.map(getText).join('');

const config = Yoga.Config.create();
config.setUseWebDefaults(false);
config.setPointScaleFactor(3);
// As React Native lays out: with what Yoga once did wrong, and apps came to rely on.
config.setErrata(Errata.All);

const edges = {
  '': Edge.All,
  Left: Edge.Left,
  Right: Edge.Right,
  Top: Edge.Top,
  Bottom: Edge.Bottom,
  Start: Edge.Start,
  End: Edge.End,
  Horizontal: Edge.Horizontal,
  Vertical: Edge.Vertical,
  Inline: Edge.Horizontal,
  Block: Edge.Vertical,
};
const positions = {
  left: Edge.Left,
  right: Edge.Right,
  top: Edge.Top,
  bottom: Edge.Bottom,
  start: Edge.Start,
  end: Edge.End,
  inset: Edge.All,
};
const gaps = { gap: Gutter.All, rowGap: Gutter.Row, columnGap: Gutter.Column };
const lengths = [
  'Width',
  'Height',
  'MinWidth',
  'MinHeight',
  'MaxWidth',
  'MaxHeight',
  'Flex',
  'FlexGrow',
  'FlexShrink',
  'FlexBasis',
] as const;
const choices = {
  FlexDirection,
  JustifyContent: Justify,
  AlignItems: Align,
  AlignSelf: Align,
  AlignContent: Align,
  FlexWrap: Wrap,
  Display,
  Overflow,
};

/** "flex-start" → "FlexStart" */
const toName = (value: unknown) => String(value).replace(/(?:^|-)(\w)/g, (_, letter: string) => letter.toUpperCase());
const toProp = (name: string) => name.charAt(0).toLowerCase() + name.slice(1);

function applyStyle(box: Node, style: Props): void {
  const setters = box as unknown as Record<string, (...values: unknown[]) => void>;
  const set = (setter: string, value: unknown, ...place: unknown[]) => {
    if (typeof value === 'number' || typeof value === 'string') setters[setter]!(...place, value);
  };
  for (const [suffix, edge] of Object.entries(edges)) {
    set('setPadding', style[`padding${suffix}`], edge);
    set('setMargin', style[`margin${suffix}`], edge);
    set('setBorder', style[`border${suffix}Width`], edge);
  }
  for (const [name, edge] of Object.entries(positions)) set('setPosition', style[name], edge);
  for (const [name, gutter] of Object.entries(gaps)) set('setGap', style[name], gutter);
  for (const name of lengths) set(`set${name}`, style[toProp(name)]);
  for (const [name, values] of Object.entries(choices)) {
    const value = style[toProp(name)];
    if (value !== undefined) set(`set${name}`, values[toName(value) as keyof typeof values]);
  }
  if (style.position === 'absolute') box.setPositionType(PositionType.Absolute);
  if (style.aspectRatio !== undefined) box.setAspectRatio(Number(style.aspectRatio));
}

type Font = { charToGlyph: (letter: string) => { advanceWidth: number }; unitsPerEm: number };
const { parse } = createRequire(import.meta.url)('opentype.js') as { parse: (file: ArrayBuffer) => Font };
const fonts = new Map<string, (letter: string) => number>();

/** How wide a letter is, for a size of 1. */
function getLetterWidths(family: string): (letter: string) => number {
  const known = fonts.get(family);
  if (known) return known;
  const font = parse(new Uint8Array(readFileSync(`assets/fonts/${family}.ttf`)).buffer);
  const widths = new Map<string, number>();
  const getWidth = (letter: string) => {
    if (!widths.has(letter)) widths.set(letter, font.charToGlyph(letter).advanceWidth / font.unitsPerEm);
    return widths.get(letter)!;
  };
  fonts.set(family, getWidth);
  return getWidth;
}

type TextStyle = {
  fontFamily?: string;
  fontSize?: number;
  letterSpacing?: number;
  lineHeight?: number;
  textTransform?: string;
  fontVariant?: unknown;
};
const textStyles = ['fontFamily', 'fontSize', 'letterSpacing', 'lineHeight', 'textTransform', 'fontVariant'];

function* getLetters(view: View, inherited: TextStyle): Generator<[letter: string, style: TextStyle]> {
  const own = textStyles.filter((name) => view.props[name] !== undefined).map((name) => [name, view.props[name]]);
  const style: TextStyle = { ...inherited, ...Object.fromEntries(own) };
  for (const child of view.children) yield* getLetters(child, style);
  const text = view.name === 'RCTRawText' ? getText(view) : '';
  for (const letter of style.textTransform === 'uppercase' ? text.toUpperCase() : text) yield [letter, style];
}

const TABULAR_DIGIT = 0.655;

function measureText(view: View, room: number, mode: MeasureMode): { width: number; height: number } {
  const limit = mode === MeasureMode.Undefined ? Infinity : room + 0.5;
  const most = Number(view.props.numberOfLines) || Infinity;
  let [line, word, widest, lines, lineHeight] = [0, 0, 0, 1, 0];
  for (const [letter, { fontFamily = 'ZelvioSans400', fontSize = 14, letterSpacing = 0, ...style }] of getLetters(view, {})) {
    lineHeight = Math.max(lineHeight, style.lineHeight ?? fontSize * 1.25);
    const isTabular = /\d/.test(letter) && String(style.fontVariant).includes('tabular');
    const width = (isTabular ? TABULAR_DIGIT : getLetterWidths(fontFamily)(letter)) * fontSize + letterSpacing;
    const isFull = line > 0 && line + word + width > limit && most > 1;
    if (letter === '\n' || (isFull && letter !== ' ')) {
      widest = Math.max(widest, letter === '\n' ? line + word : line);
      [line, word, lines] = [0, letter === '\n' ? 0 : word + width, lines + 1];
    } else if (letter === ' ') [line, word] = [line + word + width, 0];
    else word += width;
  }
  const width = Math.ceil(Math.max(widest, line + word) * 3) / 3;
  return { width: mode === MeasureMode.Exactly ? room : Math.min(limit, width), height: Math.min(lines, most) * lineHeight };
}

/** An Android field's own paddings. */
const fieldPaddings = [
  [Edge.Start, 4, ['paddingStart', 'paddingLeft', 'paddingHorizontal']],
  [Edge.End, 4, ['paddingEnd', 'paddingRight', 'paddingHorizontal']],
  [Edge.Top, 10, ['paddingTop', 'paddingVertical']],
  [Edge.Bottom, 11, ['paddingBottom', 'paddingVertical']],
] as const;

function build(view: View, drawn: Drawn, boxes: [View, Node][]): Node {
  const box = Yoga.Node.createWithConfig(config);
  const props = { ...view.props, ...drawn.animated.get(view.tag) };
  applyStyle(box, props);
  if (view.name === 'AndroidTextInput') {
    for (const [edge, padding, names] of fieldPaddings)
      if (['padding', ...names].every((name) => props[name] === undefined)) box.setPadding(edge, padding);
  }
  if (isText(view)) box.setMeasureFunc((width, mode) => measureText(view, width, mode));
  else if (isField(view) && view.children.length === 0) {
    const height = Number(props.fontSize ?? 14) * 1.4;
    box.setMeasureFunc((width, mode) => ({ width: mode === MeasureMode.Undefined ? 100 : width, height }));
  } else
    view.children.filter(({ name }) => name !== 'RCTRawText').forEach((child, index) => box.insertChild(build(child, drawn, boxes), index));
  boxes.push([view, box]);
  return box;
}

type Transform = { translateX?: unknown; translateY?: unknown; translate?: [number, number] };

/** By how much a view is drawn elsewhere than it lies. */
function getMove({ transform }: Props): Point {
  const moves = (Array.isArray(transform) ? transform : []) as Transform[];
  const add = (index: 0 | 1, name: 'translateX' | 'translateY') =>
    moves.reduce((sum, move) => sum + (Number(move[name]) || 0) + (move.translate?.[index] ?? 0), 0);
  return { x: add(0, 'translateX'), y: add(1, 'translateY') };
}

/** Where each view lies, by its tag: in its parent, and on the screen. */
export function layOut(drawn: Drawn): Map<number, Frame> {
  const boxes: [View, Node][] = [];
  const screen = Yoga.Node.createWithConfig(config);
  screen.setWidth(SCREEN.width);
  screen.setHeight(SCREEN.height);
  drawn.root.forEach((view, index) => screen.insertChild(build(view, drawn, boxes), index));
  screen.calculateLayout(SCREEN.width, SCREEN.height);
  const frames = new Map<number, Frame>();
  for (const [view, box] of boxes) {
    const { left: x, top: y, width, height } = box.getComputedLayout();
    frames.set(view.tag, { view, x, y, width, height, pageX: x, pageY: y });
  }
  const place = (view: View, x: number, y: number, parent?: View): void => {
    const frame = frames.get(view.tag);
    if (!frame) return;
    const move = getMove({ ...view.props, ...drawn.animated.get(view.tag) });
    const scroll = drawn.scrolls.get(view.tag) ?? { x: 0, y: 0 };
    Object.assign(frame, { parent, pageX: x + frame.x + move.x, pageY: y + frame.y + move.y });
    for (const child of view.children) place(child, frame.pageX - scroll.x, frame.pageY - scroll.y, view);
  };
  for (const view of drawn.root) place(view, 0, 0);
  screen.freeRecursive();
  return frames;
}

/** What a finger at that place touches, after all that it lies in. */
export function findTouched({ system, root, animated }: Drawn, frames: Map<number, Frame>, { x, y }: Point): View[] {
  const getProps = (view: View) => ({ ...view.props, ...animated.get(view.tag) }) as Props;
  const visit = (view: View, path: View[]): View[] | undefined => {
    const frame = frames.get(view.tag);
    const { display, pointerEvents, overflow, opacity = 1 } = getProps(view);
    if (!frame || display === 'none' || pointerEvents === 'none') return undefined;
    // An iPhone's finger goes through it, an Android one's doesn't.
    if (system === 'ios' && Number(opacity) < 0.01) return undefined;
    const { pageX, pageY, width, height } = frame;
    const isInside = x >= pageX && x <= pageX + width && y >= pageY && y <= pageY + height;
    if (!isInside && (overflow === 'hidden' || isScrollView(view))) return undefined;
    if (pointerEvents !== 'box-only' && !isText(view) && !view.name.startsWith('RNSVG')) {
      const getLayer = (child: View) => Number(getProps(child).zIndex ?? 0);
      // What comes later lies above.
      for (const child of view.children.toReversed().sort((one, other) => getLayer(other) - getLayer(one))) {
        const found = visit(child, [...path, view]);
        if (found) return found;
      }
    }
    return isInside && pointerEvents !== 'box-none' ? [...path, view] : undefined;
  };
  for (const view of root.toReversed()) {
    const found = visit(view, []);
    if (found) return found;
  }
  return [];
}
