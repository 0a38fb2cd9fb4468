/*
 * Shows a PDF in one of two ways: an address that starts with http goes into a frame, anything
 * else is read as a local file and drawn by pdf.js. For a local file, library and bytes are
 * fetched side by side, then the document is opened and its pages are kept in state. Each page
 * draws itself on a canvas when it comes near, with its links laid over it. The library is shared
 * by all views, while each view owns its loading task and destroys it when the address changes or
 * the view goes.
 */
import type { PDFDocumentLoadingTask, PDFPageProxy, PageViewport } from 'pdfjs-dist';
import { useEffect, useRef, useState } from 'react';
import { readBrowserFile } from './browserFiles';
import type { PdfFit, PdfViewProps } from './PdfView';

type Library = typeof import('pdfjs-dist');

/** Copied there by metro.config.js. */
const folder = '/pdf';
/**
 * Kept as a promise, so that views which open together add one script. A failure empties it, and
 * the next view tries again.
 */
let library: Promise<Library> | undefined;

/** It runs as it is, with a worker of its own, which the bundler would break. */
const loadLibrary = () =>
  (library ??= new Promise<Library>((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { type: 'module', src: `${folder}/pdf.js` });
    script.onload = () => {
      const { pdfjsLib } = globalThis as unknown as { pdfjsLib: Library };
      // Set before the promise resolves: whoever opens a document needs the worker's address by
      // then.
      pdfjsLib.GlobalWorkerOptions.workerSrc = `${folder}/worker.js`;
      resolve(pdfjsLib);
    };
    script.onerror = () => {
      library = undefined;
      reject(new Error('What draws PDF files could not be loaded'));
    };
    document.head.append(script);
  }));

export function PdfView(props: PdfViewProps) {
  // True of https too. In the frame the browser decides about fit, zoom and links.
  return props.uri.startsWith('http') ? <ForeignPdf {...props} /> : <LocalPdf {...props} />;
}

/** One that the page may not read: the browser's own view of it. */
const ForeignPdf = ({ uri, width, height, onLoad }: PdfViewProps) => (
  <iframe title="PDF" src={uri} referrerPolicy="no-referrer" onLoad={onLoad} style={{ width, height, border: 0 }} />
);

function LocalPdf({ uri, width, height, fit, spacing, isFixed, onLoad, onError, onLinkPress }: PdfViewProps) {
  const [pages, setPages] = useState<PDFPageProxy[]>([]);
  const [isLarge, setIsLarge] = useState(false);
  useEffect(() => {
    let task: PDFDocumentLoadingTask | undefined;
    let isGone = false;
    const load = async () => {
      const [{ getDocument }, file] = await Promise.all([loadLibrary(), readBrowserFile(uri)]);
      const data = await file.arrayBuffer();
      // The cleanup may have run during the reading, when there was no task to destroy: none may
      // begin after it.
      if (isGone) return;
      task = getDocument({
        data,
        cMapUrl: `${folder}/cmaps/`,
        standardFontDataUrl: `${folder}/standard_fonts/`,
        wasmUrl: `${folder}/wasm/`,
      });
      const pdf = await task.promise;
      // The library counts pages from 1. They are awaited together, so one that can't be had fails
      // the whole load.
      const all = await Promise.all(Array.from({ length: pdf.numPages }, (_, index) => pdf.getPage(index + 1)));
      if (isGone) return;
      setPages(all);
      onLoad();
    };
    // Destroying a task that still loads makes its promise fail: after the cleanup that is no
    // error to tell.
    load().catch((error) => isGone || onError(error));
    return () => {
      isGone = true;
      void task?.destroy();
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once for each file
  }, [uri]);

  const snap = isFixed ? ({ scrollSnapType: 'y mandatory' } as const) : undefined;
  return (
    <div tabIndex={0} onDoubleClick={isFixed ? undefined : () => setIsLarge(!isLarge)} style={{ width, height, overflow: 'auto', ...snap }}>
      <div style={{ display: 'flex', flexDirection: 'column', alignItems: 'safe center', gap: spacing, minWidth: 'min-content' }}>
        {pages.map((page) => (
          <Page
            key={page.pageNumber}
            page={page}
            scale={getScale(page, { width, height }, fit) * (isLarge ? 2 : 1)}
            onLinkPress={onLinkPress}
          />
        ))}
      </div>
    </div>
  );
}

function getScale(page: PDFPageProxy, room: { width: number; height: number }, fit: PdfFit): number {
  const { width, height } = page.getViewport({ scale: 1 });
  const [toWidth, toHeight] = [room.width / width, room.height / height];
  // A page of 600 by 800 in a room of 300 by 600 gives 0.5 and 0.75: "both" takes 0.5, the larger
  // would cut off the sides.
  return fit === 'width' ? toWidth : fit === 'height' ? toHeight : Math.min(toWidth, toHeight);
}

type Link = { url: string; left: number; top: number; width: number; height: number };

/** Drawn once it is near: a statement may have hundreds. */
function Page({ page, scale, onLinkPress }: { page: PDFPageProxy; scale: number; onLinkPress: (url: string) => void }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [isNear, setIsNear] = useState(false);
  const [links, setLinks] = useState<Link[]>([]);
  const [text, setText] = useState('');
  const { width, height } = page.getViewport({ scale });

  useEffect(() => {
    // Turns false again when the page moves away, which cancels a drawing under way. A finished
    // one stays on the canvas.
    const observer = new IntersectionObserver(([entry]) => setIsNear(entry?.isIntersecting ?? false), { rootMargin: '100%' });
    observer.observe(canvas.current as HTMLCanvasElement);
    return () => observer.disconnect();
  }, []);
  useEffect(() => {
    if (!isNear) return;
    // Sharp also when the browser enlarges the page.
    const task = page.render({ canvas: canvas.current, viewport: page.getViewport({ scale: scale * Math.max(2, devicePixelRatio) }) });
    // Cancelling rejects this promise, which would else count as an unhandled rejection.
    task.promise.catch(() => {});
    // The library refuses a second drawing on a canvas in use: the old one has to end before
    // another scale starts its own.
    return () => task.cancel();
  }, [isNear, page, scale]);
  useEffect(() => {
    if (!isNear) return;
    // Links are placed in the layout's pixels, hence the plain scale and not the canvas's larger
    // one.
    void page.getAnnotations().then((annotations) => setLinks(readLinks(annotations, page.getViewport({ scale }))));
    void page.getTextContent().then(({ items }) => setText(items.map((item) => ('str' in item ? item.str : '')).join(' ')));
  }, [isNear, page, scale]);

  return (
    <div style={{ position: 'relative', width, height, background: 'white', scrollSnapAlign: 'center' }}>
      <canvas
        ref={canvas}
        role="img"
        aria-label={text}
        width={Math.floor(width * Math.max(2, devicePixelRatio))}
        height={Math.floor(height * Math.max(2, devicePixelRatio))}
        style={{ width, height, display: 'block' }}
      />
      {links.map(({ url, ...place }, index) => (
        <a
          key={index}
          href={url}
          aria-label={url}
          style={{ position: 'absolute', ...place }}
          onClick={(event) => {
            // Else the browser would follow the link as well, beside what onLinkPress does.
            event.preventDefault();
            onLinkPress(url);
          }}
        />
      ))}
    </div>
  );
}

function readLinks(annotations: { url?: string; rect: [number, number, number, number] }[], viewport: PageViewport): Link[] {
  return annotations.flatMap(({ url, rect }) => {
    // Links within the document and other annotations have no url.
    if (!url) return [];
    // PDF counts upwards from the bottom, the viewport downwards from the top, so corners swap. On
    // an unrotated page 800 high, at scale 0.5, the rect 100, 700, 200, 720 gives the points 50,
    // 50 and 100, 40: left 50, top 40, width 50, height 10.
    const [x1, y1] = viewport.convertToViewportPoint(rect[0], rect[1]);
    const [x2, y2] = viewport.convertToViewportPoint(rect[2], rect[3]);
    return [{ url, left: Math.min(x1, x2), top: Math.min(y1, y2), width: Math.abs(x2 - x1), height: Math.abs(y2 - y1) }];
  });
}
