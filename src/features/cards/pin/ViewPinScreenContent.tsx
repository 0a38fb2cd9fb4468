import { useEffect, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFocusEffect } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { useEventCallback, useRefState } from '@/core/util/hooks';
import { CardIssuerPage } from '@/platform/CardIssuerPage';
import { useCardAccessToken } from '../authorisation/useCardAccessToken';
import { useCardPinScreenBackgroundColor } from '../card-picture/cardLook';
import { useGetMarqetaWidgetsConfig } from '../cardsEndpoints';
import { useCloseOnCardTermination } from '../details/useCloseOnCardTermination';
import { ViewPinWidgetSkeleton } from './skeletons';
import { PIN_WEBVIEW_DEFAULT_HEIGHT, useViewPinMarqetaStyles, useWebViewState } from './widgets';

/** The issuer's page shows the PIN once its own button is pressed. */
export function ViewPinScreenContent({ cardId }: ScreenProps<{ cardId: number }>) {
  const t = useTranslate();
  const backgroundColor = useCardPinScreenBackgroundColor();
  const styles = useViewPinMarqetaStyles();
  const config = useGetMarqetaWidgetsConfig({});
  const [token, setToken] = useRefState<string | undefined>(undefined);
  const [isConfirmed, setIsConfirmed] = useState(false);
  const { execute } = useCardAccessToken();
  const { status, onReady, onError, onRetry } = useWebViewState();
  useSecureScreen();
  useCloseOnCardTermination(cardId);
  const load = useEventCallback(async () => {
    onRetry();
    setToken(undefined);
    const [result, issuer] = await Promise.all([execute(cardId), useGetMarqetaWidgetsConfig.execute({})]);
    setIsConfirmed(result.ok || result.error === 'not-loaded');
    if (result.ok) setToken(result.data);
    if (!result.ok || !issuer.ok) onError();
  });
  useEffect(() => void load(), [load]);
  // Who left the PIN open doesn't find it so on their return.
  const wasShown = useRef(false);
  useFocusEffect(() => {
    if (wasShown.current) void load();
    wasShown.current = false;
    return () => {
      wasShown.current = token.current !== undefined;
      setToken(undefined);
    };
  });

  if (status === 'failed') {
    const message = t(isConfirmed ? 'cards.pin.not-loaded' : 'cards.pin.not-confirmed');
    return <Retry backgroundColor={backgroundColor} onRetry={load} message={message} />;
  }
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" gap={30} padding={20} backgroundColor={backgroundColor}>
      <CoreText.ContentLight textAlign="center">{t('cards.pin.nobody-looks')}</CoreText.ContentLight>
      <CoreView width={300} height={PIN_WEBVIEW_DEFAULT_HEIGHT}>
        {token.current && config.data && (
          <CardIssuerPage
            {...config.data}
            widget={{ name: 'showPin', options: { token: token.current, element: 'pin', styles, buttonText: t('cards.pin.show') } }}
            content='<div id="pin"></div>'
            css={`
              html {
                background: ${backgroundColor};
              }
            `}
            onReady={onReady}
            onError={onError}
            aria-label={t('cards.pin.title')}
            style={{ flex: 1 }}
          />
        )}
        {status === 'loading' && (
          <CoreView style={fillParent} backgroundColor={backgroundColor}>
            <ViewPinWidgetSkeleton webViewHeight={PIN_WEBVIEW_DEFAULT_HEIGHT} />
          </CoreView>
        )}
      </CoreView>
    </CoreView>
  );
}
