import { useImperativeHandle, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { type WebPageProps, buildDocument, isAllowedUrl, readMessage, toScript } from './webPageProtocol';

const bridge = 'const tellApp = (message) => ReactNativeWebView.postMessage(JSON.stringify(message));';
/** A page that brings its process down each time isn't tried for ever. Phones also end the process of one that is out of sight for long. */
const MAX_RESTARTS_IN_A_ROW = 5;
const ROW_ENDS_AFTER = 60_000;

/** A page that we ship, in a view of its own. */
export function WebPage<Message>(props: WebPageProps<Message>) {
  const {
    ref,
    body,
    baseUrl = '',
    allowedOrigins = [],
    isPrivate = false,
    onFault,
    onTouchStart,
    onTouchMove,
    onTouchEnd,
    nestedScrollEnabled,
    style,
  } = props;
  const view = useRef<WebView<object>>(null);
  const [restarts, setRestarts] = useState(0);
  const row = useRef({ length: 0, lastAt: 0 });
  const restart = () => {
    const { length, lastAt } = row.current;
    const now = Date.now();
    row.current = { length: now - lastAt < ROW_ENDS_AFTER ? length + 1 : 1, lastAt: now };
    if (row.current.length <= MAX_RESTARTS_IN_A_ROW) setRestarts((count) => count + 1);
  };
  useImperativeHandle(ref, () => ({
    call: (name, argument) => view.current?.injectJavaScript(`window[${toScript(name)}]?.(${toScript(argument)}); true;`),
  }));
  return (
    <WebView<object>
      key={restarts}
      ref={view}
      source={{ html: buildDocument(bridge, body), baseUrl }}
      // Whatever isn't in this list would open in the browser: the decision is made below.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => {
        const isAllowed = isAllowedUrl(url, [baseUrl, ...allowedOrigins]);
        if (!isAllowed) onFault?.({ type: 'blocked', url });
        return isAllowed;
      }}
      onMessage={({ nativeEvent }) => readMessage(nativeEvent.data, props)}
      onError={({ nativeEvent: { description, code, url } }) => onFault?.({ type: 'load', error: description, code, url })}
      onHttpError={({ nativeEvent: { description, statusCode, url } }) => onFault?.({ type: 'load', error: description, statusCode, url })}
      onContentProcessDidTerminate={restart}
      onRenderProcessGone={restart}
      {...{ onTouchStart, onTouchMove, onTouchEnd, nestedScrollEnabled }}
      // On Android it would delete all cookies, those of the session too.
      incognito={isPrivate && Platform.OS === 'ios'}
      cacheEnabled={!isPrivate}
      thirdPartyCookiesEnabled={!isPrivate}
      // A film plays where it stands, as soon as the customer has asked for it.
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      webviewDebuggingEnabled={false}
      setSupportMultipleWindows={false}
      aria-label={props['aria-label']}
      style={[{ backgroundColor: 'transparent' }, style]}
    />
  );
}
