import { useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { WebView } from 'react-native-webview';
import { isSafePageUrl, useIsSafePage } from './addressPageUrls';

export type AddressPageProps = {
  url: string;
  /** For the service's own pages: others never get it. */
  hasSession?: boolean;
  /** Runs in the page once it has loaded; not in a browser's frame. */
  script?: string;
  onLoad?: () => void;
  onError?: () => void;
  /** Where the page goes; false keeps it where it is. A browser doesn't tell. */
  onNavigate?: (url: string) => boolean;
  /** A browser's frame has gone on to another page, or to a file, which it doesn't show. */
  onMoveOn?: () => void;
  'aria-label'?: string;
  style?: StyleProp<ViewStyle>;
};

/** A page at an address. It can't speak to the app, and goes nowhere without encryption. */
export function AddressPage({ url, hasSession = false, script, onLoad, onError, onNavigate, style, ...props }: AddressPageProps) {
  const hasFailed = useRef(false);
  const fail = () => {
    hasFailed.current = true;
    onError?.();
  };
  if (!useIsSafePage(url, onError)) return null;
  return (
    <WebView<object>
      {...props}
      source={{ uri: url }}
      // Whatever isn't in this list would open in the browser: the decision is made below.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url: next, isTopFrame }) => {
        // An iPhone asks for each frame, also for what a page writes itself.
        if (isTopFrame === false) return next.startsWith('about:') || isSafePageUrl(next);
        if (next === url) return isSafePageUrl(next);
        return (onNavigate?.(next) ?? true) && isSafePageUrl(next);
      }}
      onLoad={() => hasFailed.current || onLoad?.()}
      onError={fail}
      onHttpError={fail}
      onContentProcessDidTerminate={fail}
      onRenderProcessGone={fail}
      injectedJavaScript={script}
      sharedCookiesEnabled={hasSession}
      // An iPhone else keeps the session's cookies for later pages, which give them back to the app after the log-out.
      cacheEnabled={!hasSession}
      thirdPartyCookiesEnabled={false}
      allowFileAccess={false}
      setSupportMultipleWindows={false}
      webviewDebuggingEnabled={false}
      nestedScrollEnabled
      style={style}
    />
  );
}
