import { useImperativeHandle, useRef, useState } from 'react';
import { WebView } from 'react-native-webview';
import { type WebPageProps, buildDocument, isAllowedUrl, readMessage, toScript } from './webPageProtocol';

const bridge = 'const tellApp = (message) => ReactNativeWebView.postMessage(JSON.stringify(message));';
/** A page that brings its process down each time isn't tried for ever. */
const MAX_RESTARTS = 5;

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
  const restart = () => setRestarts((count) => Math.min(count + 1, MAX_RESTARTS));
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
      incognito={isPrivate}
      cacheEnabled={!isPrivate}
      thirdPartyCookiesEnabled={!isPrivate}
      sharedCookiesEnabled={!isPrivate}
      webviewDebuggingEnabled={false}
      setSupportMultipleWindows={false}
      aria-label={props['aria-label']}
      style={[{ backgroundColor: 'transparent' }, style]}
    />
  );
}
