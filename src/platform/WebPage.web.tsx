import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { noteInput } from './presence';
import { type WebPageProps, buildDocument, readMessage, toScript } from './webPageProtocol';

const buildBridge = () => `const tellApp = (message) => parent.postMessage(JSON.stringify(message), ${toScript(window.location.origin)});
addEventListener('message', ({ source, data }) => { if (source === parent) window[data.name]?.(data.argument); });
addEventListener('keydown', (event) => {
  if (event.key === 'Escape' && !event.isComposing) setTimeout(() => event.defaultPrevented || tellApp('Escape'));
}, true);
let toldAt = 0;
for (const type of ['keydown', 'pointerdown', 'pointermove', 'wheel']) {
  addEventListener(type, () => Date.now() - toldAt > 1000 && ((toldAt = Date.now()), tellApp('Input')), { capture: true, passive: true });
}`;

type Where = Pick<WebPageProps<never>, 'baseUrl' | 'frameUrl'>;

function getOrigin({ baseUrl, frameUrl }: Where): string {
  if (frameUrl) return new URL(frameUrl).origin;
  return baseUrl ? window.location.origin : 'null';
}

/** Without an address of its own the page has no access to what the app keeps in this browser. */
function getSandbox({ baseUrl, frameUrl }: Where): string | undefined {
  const sandbox = 'allow-scripts allow-forms allow-popups';
  if (frameUrl) return `${sandbox} allow-same-origin`;
  return baseUrl ? undefined : sandbox;
}

/** In milliseconds: a frame that didn't load reports no error. */
const LONGEST_START = 5000;

/** A page that we ship, in a frame. */
export function WebPage<Message>(props: WebPageProps<Message>) {
  const { ref, body, frameUrl, onFault, style } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const [restarts, setRestarts] = useState(0);
  const loads = useRef({ restarts, body, count: 0 });
  const page = buildDocument(buildBridge(), body);
  /** While another host's frame loads, and is asked to draw the page. */
  const drawing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useImperativeHandle(ref, () => ({
    call: (name, argument) => frame.current?.contentWindow?.postMessage({ name, argument }, '*'),
  }));

  const current = useRef(props);
  current.current = props;
  useEffect(() => {
    const listen = ({ source, origin, data }: MessageEvent) => {
      if (source !== frame.current?.contentWindow || origin !== getOrigin(current.current)) return;
      clearTimeout(drawing.current);
      // Keys go to the frame once somebody has pressed something in it.
      if (data === '"Escape"') window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
      else if (data === '"Input"') noteInput();
      else if (typeof data === 'string') readMessage(data, current.current);
    };
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);

  const restart = () => setRestarts((count) => count + 1);
  useEffect(() => {
    // Nor does one whose host never answers. A slow one gets longer each time.
    if (frameUrl) drawing.current = setTimeout(restart, LONGEST_START * Math.min(restarts + 2, 6));
    return () => clearTimeout(drawing.current);
  }, [frameUrl, body, restarts]);

  return (
    <View style={style}>
      <iframe
        key={frameUrl ? `${restarts} ${body}` : restarts}
        ref={frame}
        title={props['aria-label']}
        {...(frameUrl ? { src: frameUrl } : { srcDoc: page })}
        sandbox={getSandbox(props)}
        onLoad={() => {
          if (loads.current.restarts !== restarts || loads.current.body !== body) loads.current = { restarts, body, count: 0 };
          const count = ++loads.current.count;
          if (frameUrl && count === 1) {
            frame.current?.contentWindow?.postMessage({ page }, getOrigin(props));
            clearTimeout(drawing.current);
            drawing.current = setTimeout(restart, LONGEST_START);
          } else if (count > (frameUrl ? 2 : 1)) {
            onFault?.({ type: 'blocked', url: '' });
            restart();
          }
        }}
        style={{ width: '100%', height: '100%', border: 0 }}
      />
    </View>
  );
}
