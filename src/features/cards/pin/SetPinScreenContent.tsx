import { useEffect, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useEventCallback } from '@/core/util/hooks';
import { CardIssuerPage } from '@/platform/CardIssuerPage';
import { type SetPinTokens, useSetCardPinTokens } from '../authorisation/useSetCardPinTokens';
import { useCardPinScreenBackgroundColor } from '../card-picture/cardLook';
import { useGetCardPinIsSet, useGetMarqetaWidgetsConfig } from '../cardsEndpoints';
import { cardsWsClient } from '../cardsWsClient';
import { useCloseOnCardTermination } from '../details/useCloseOnCardTermination';
import { CardSetPinInstructions } from './CardSetPinInstructions';
import { cardChangePinSuccessScreen, cardSetPinSuccessScreen, setCardPinNowFlyout } from './pinScreens';
import { SetCardPinWidgetSkeleton } from './skeletons';
import { getWidgetLocale, setPinWidgetHeight, useThemeFilter, useWebViewState } from './widgets';

type Params = { cardId: number };

/** For the first PIN: leaving without one asks whether that is meant. */
export function SetPinScreenContent({ cardId, navigation }: ScreenProps<Params>) {
  const t = useTranslate();
  const isDone = useRef(false);
  // Nobody is asked for the PIN of a card that has ended.
  useCloseOnCardTermination(cardId, { onBeforeClose: () => void (isDone.current = true) });
  useEffect(
    () =>
      navigation?.addBackHandler((event) => {
        if (isDone.current) return;
        event.abort();
        void setCardPinNowFlyout.open({
          onContinueWithoutPin() {
            isDone.current = true;
            event.continue();
          },
        });
      }),
    [navigation],
  );
  const onSet = () => {
    isDone.current = true;
    void cardSetPinSuccessScreen.open({}, { strategy: 'drill-or-modal', behaviour: 'replace-all' });
  };
  return <PinForm cardId={cardId} title={t('cards.pin.question')} onSet={onSet} />;
}

export function ChangePinScreenContent({ cardId }: ScreenProps<Params>) {
  useCloseOnCardTermination(cardId);
  const onSet = () => void cardChangePinSuccessScreen.open({}, { strategy: 'drill-or-modal', behaviour: 'replace' });
  return <PinForm cardId={cardId} title={useTranslate()('cards.pin.new-question')} onSet={onSet} />;
}

/** The issuer's own form. The PIN never leaves it for the app. */
function PinForm({ cardId, title, onSet }: Params & { title: string; onSet: () => void }) {
  const t = useTranslate();
  const locale = getWidgetLocale(useTranslationLanguageCode());
  const backgroundColor = useCardPinScreenBackgroundColor();
  const filter = useThemeFilter();
  const [tokens, setTokens] = useState<SetPinTokens>();
  const [isConfirmed, setIsConfirmed] = useState(false);
  const { execute } = useSetCardPinTokens();
  const config = useGetMarqetaWidgetsConfig({});
  const { status, onReady, onError, onRetry } = useWebViewState();
  useSecureScreen();

  const load = useEventCallback(async () => {
    onRetry();
    setTokens(undefined);
    const [result, issuer] = await Promise.all([execute(cardId), useGetMarqetaWidgetsConfig.execute({})]);
    setIsConfirmed(result.ok || result.error === 'not-loaded');
    if (result.ok && issuer.ok) setTokens(result.data);
    else onError();
  });
  useEffect(() => void load(), [load]);

  const isSet = useRef(false);
  const finish = useEventCallback(() => {
    if (isSet.current) return;
    isSet.current = true;
    useGetCardPinIsSet.setData({ path: { cardId } }, { isSet: true });
    onSet();
  });
  // The issuer's answer may get lost on its way to its form.
  useEffect(() => cardsWsClient.subscribe('card-pin-set', ({ payload }) => payload.cardId === cardId && finish()), [cardId, finish]);

  return (
    <CoreScrollView style={{ backgroundColor }} contentContainerStyle={{ padding: DefaultScrollViewPadding }}>
      <CoreText.Heading role="heading" lineHeight="compact">
        {title}
      </CoreText.Heading>
      {status === 'failed' ? (
        <Retry
          height={setPinWidgetHeight}
          flex="unset"
          backgroundColor={backgroundColor}
          onRetry={load}
          message={t(tokens ? 'cards.pin.not-set' : isConfirmed ? 'cards.pin.not-loaded' : 'cards.pin.not-confirmed')}
        />
      ) : (
        <CoreView height={setPinWidgetHeight} testID={status === 'loaded' ? 'pin-form-ready' : 'pin-form'}>
          {tokens && config.data && (
            <CardIssuerPage
              {...config.data}
              widget={{
                name: 'setPin',
                options: {
                  ...tokens,
                  element: 'pin',
                  locale,
                  texts: {
                    pin: t('cards.pin.field'),
                    again: t('cards.pin.again'),
                    button: t('cards.pin.set'),
                    different: t('cards.pin.different'),
                  },
                },
              }}
              content='<div id="pin"></div>'
              css={`
                html {
                  background: ${backgroundColor};
                }
                body {
                  padding-top: 30px;
                  filter: ${filter || 'none'};
                }
              `}
              onReady={onReady}
              onError={() => {
                // Nobody has chosen a PIN before there was a form.
                if (status === 'loading') setTokens(undefined);
                onError();
              }}
              onSet={finish}
              aria-label={t('cards.pin.title')}
              style={{ flex: 1 }}
            />
          )}
          {status === 'loading' && (
            <CoreView style={fillParent} backgroundColor={backgroundColor}>
              <SetCardPinWidgetSkeleton />
            </CoreView>
          )}
        </CoreView>
      )}
      <CardSetPinInstructions />
    </CoreScrollView>
  );
}
