import SignaturePad, { type PointGroup } from 'signature_pad';
import type { SignaturePadCalls, SignaturePadEvent } from '../signatureProtocol';

declare const tellApp: (event: SignaturePadEvent) => void;

type Size = { width: number; height: number };
/** As it was drawn, in the size that the pad had then. */
type Drawing = Size & { strokes: PointGroup[] };

/** A form is paper. */
const PAPER = '#ffffff';
const INK = '#101828';
const MARGIN = 12;
/** Pixels a point, for a form that is printed. */
const SHARPNESS = 3;

const canvas = document.querySelector('canvas') as HTMLCanvasElement;
const pad = new SignaturePad(canvas, { minWidth: 1, maxWidth: 3, throttle: 0 });
let drawing: Drawing | undefined;

/** Strokes moved by x and y, then scaled. */
const transform = (strokes: readonly PointGroup[], scale: number, x = 0, y = 0, penColor = pad.penColor): PointGroup[] =>
  strokes.map((stroke) => ({
    ...stroke,
    penColor,
    dotSize: stroke.dotSize * scale,
    minWidth: stroke.minWidth * scale,
    maxWidth: stroke.maxWidth * scale,
    points: stroke.points.map((point) => ({ ...point, x: (point.x + x) * scale, y: (point.y + y) * scale })),
  }));

const getScale = ({ width, height }: Size) => Math.min(canvas.clientWidth / width, canvas.clientHeight / height);

/** A canvas that changes its size is empty: the whole drawing comes back, as large as there is room for. */
function redraw(): void {
  const { clientWidth: width, clientHeight: height } = canvas;
  if (width === 0 || height === 0) return;
  const ratio = Math.max(1, devicePixelRatio);
  canvas.width = width * ratio;
  canvas.height = height * ratio;
  canvas.getContext('2d')?.scale(ratio, ratio);
  pad.clear();
  if (drawing) pad.fromData(transform(drawing.strokes, getScale(drawing)));
}

function getPicture({ strokes }: Drawing): string {
  const points = strokes.flatMap((stroke) => stroke.points);
  const [left, top] = [Math.min(...points.map(({ x }) => x)) - MARGIN, Math.min(...points.map(({ y }) => y)) - MARGIN];
  const paper = document.createElement('canvas');
  paper.width = (Math.max(...points.map(({ x }) => x)) + MARGIN - left) * SHARPNESS;
  paper.height = (Math.max(...points.map(({ y }) => y)) + MARGIN - top) * SHARPNESS;
  const printer = new SignaturePad(paper, { backgroundColor: PAPER });
  printer.off();
  printer.fromData(transform(strokes, SHARPNESS, -left, -top, INK));
  return printer.toDataURL('image/png');
}

pad.addEventListener('endStroke', () => {
  const { clientWidth: width, clientHeight: height } = canvas;
  // Later strokes are kept in the size of the first.
  const size = drawing ?? { width, height };
  drawing = { width: size.width, height: size.height, strokes: transform(pad.toData(), 1 / getScale(size)) };
  tellApp({ type: 'endStroke', drawing });
});

const calls: { [Name in keyof SignaturePadCalls]: (argument: SignaturePadCalls[Name]) => void } = {
  setInk(color) {
    pad.penColor = color;
    redraw();
  },
  restore(before) {
    drawing = before as Drawing;
    redraw();
  },
  clear() {
    drawing = undefined;
    redraw();
  },
  sendDataUrl() {
    if (drawing) tellApp({ type: 'dataUrl', data: getPicture(drawing) });
  },
};
Object.assign(window, calls);
new ResizeObserver(redraw).observe(canvas);
tellApp({ type: 'ready' });
