import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { AddressPageProps } from './AddressPage';
import { useIsSafePage } from './addressPageUrls';

/** A page at an address, in a frame, which it can't leave. */
export function AddressPage({ url, hasSession = false, onLoad, onError, onMoveOn, style, ...props }: AddressPageProps) {
  const isThere = useRef<Promise<boolean>>(undefined);
  const loadedUrl = useRef<string>(undefined);
  const isFailureTold = !!onError;
  useEffect(() => {
    if (isFailureTold) isThere.current = isPageThere(url, hasSession);
  }, [url, hasSession, isFailureTold]);
  return (
    <View style={style}>
      {useIsSafePage(url, onError) && (
        <iframe
          title={props['aria-label']}
          src={url}
          sandbox="allow-scripts allow-forms allow-same-origin allow-popups allow-popups-to-escape-sandbox"
          referrerPolicy="no-referrer"
          onLoad={async () => {
            if (loadedUrl.current === url) onMoveOn?.();
            loadedUrl.current = url;
            if ((await isThere.current) === false) onError?.();
            else onLoad?.();
          }}
          style={{ width: '100%', height: '100%', border: 0 }}
        />
      )}
    </View>
  );
}

/** A frame says that it has loaded whatever came, were it nothing: the address is asked beside it. */
async function isPageThere(url: string, hasSession: boolean): Promise<boolean> {
  const rest = new AbortController();
  const { signal } = rest;
  try {
    return (await fetch(url, { credentials: hasSession ? 'include' : 'omit', signal })).ok;
  } catch {
    // Few other sites let their answer be read. That there is one can always be seen.
    return await fetch(url, { mode: 'no-cors', credentials: 'omit', signal }).then(
      () => true,
      () => false,
    );
  } finally {
    rest.abort();
  }
}
