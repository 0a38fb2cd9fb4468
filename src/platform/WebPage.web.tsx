import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { type WebPageProps, buildDocument, readMessage, toScript } from './webPageProtocol';

const buildBridge = () => `const tellApp = (message) => parent.postMessage(JSON.stringify(message), ${toScript(window.location.origin)});
addEventListener('message', ({ source, data }) => { if (source === parent) window[data.name]?.(data.argument); });`;

/** A page that we ship, in a frame. */
export function WebPage<Message>(props: WebPageProps<Message>) {
  const { ref, body, baseUrl, onFault, style } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const loadedBody = useRef<string>(undefined);
  const [restarts, setRestarts] = useState(0);
  useImperativeHandle(ref, () => ({
    call: (name, argument) => frame.current?.contentWindow?.postMessage({ name, argument }, '*'),
  }));

  const current = useRef(props);
  current.current = props;
  useEffect(() => {
    const listen = ({ source, origin, data }: MessageEvent) => {
      const isOurs = source === frame.current?.contentWindow && origin === (current.current.baseUrl ? window.location.origin : 'null');
      if (isOurs && typeof data === 'string') readMessage(data, current.current);
    };
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);

  return (
    <View style={style}>
      <iframe
        key={restarts}
        ref={frame}
        title={props['aria-label']}
        srcDoc={buildDocument(buildBridge(), body)}
        // Without an address of its own the page has no access to what the app keeps in this browser.
        sandbox={baseUrl ? undefined : 'allow-scripts allow-forms allow-popups'}
        onLoad={() => {
          const wentElsewhere = loadedBody.current === body;
          loadedBody.current = wentElsewhere ? undefined : body;
          if (!wentElsewhere) return;
          onFault?.({ type: 'blocked', url: '' });
          setRestarts((count) => count + 1);
        }}
        style={{ width: '100%', height: '100%', border: 0 }}
      />
    </View>
  );
}
