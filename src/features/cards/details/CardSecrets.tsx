import { useEffect, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFocusEffect, useIsFocusedRef } from '@/core/layout/screenFocus';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { followWindow } from '@/core/ui/components/secureScreen';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, fillParent } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useOneAtATime } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { CardsLocalStorage } from '@/features/wallets/cardsLocalStorage';
import { useCardAccessToken } from '../authorisation/useCardAccessToken';
import { formatLastFourDigits } from '../card-picture/cardLook';
import type { Card, MarqetaWidgetsConfig } from '../cardSchemas';
import { useGetMarqetaWidgetsConfig } from '../cardsEndpoints';
import { marqetaItems } from './cardInfoRows';
import { CardInfoWebView } from './CardInfoWebView';

/** How long the secrets stay, in seconds. */
const SHOWN_FOR = 30;

type Access = { config: MarqetaWidgetsConfig; token: string };

/** The rows stand there masked. The issuer's page lies over them for a while, on the same lines. */
export function CardSecrets({ card }: { card: Card }) {
  const t = useTranslate();
  const height = CardsLocalStorage.get('cardInfoWebViewHeight');
  const rowHeight = height / marqetaItems.length;
  const [access, setAccess] = useState<Access>();
  const [left, setLeft] = useState<number>();
  const wanted = useRef(0);
  const isConfirming = useRef(false);
  const isOpen = useIsFocusedRef({ ignoreAppStateChanges: true });
  const { execute, currentlyLoading } = useCardAccessToken();
  const hide = () => {
    wanted.current += 1;
    setAccess(undefined);
    setLeft(undefined);
  };
  const show = useOneAtATime(async () => {
    const asked = wanted.current;
    isConfirming.current = true;
    const token = await execute(card.id);
    isConfirming.current = false;
    const config = await useGetMarqetaWidgetsConfig.execute({});
    // Left, or hidden, while it was fetched.
    if (!token.ok || asked !== wanted.current || !isOpen.current) return;
    if (!config.ok) return config.error.handle();
    setAccess({ token: token.data, config: config.data! });
  });
  // Also on leaving. The question whether it's them takes the focus as well: an iPhone's own puts the app aside.
  useFocusEffect(() => () => {
    if (!isConfirming.current) hide();
  });
  useEffect(followWindow, []);
  const isShown = left !== undefined;
  useEffect(() => {
    if (!isShown) return;
    const timer = setInterval(() => setLeft((seconds) => (seconds ?? 0) - 1), Time.SECOND);
    return () => clearInterval(timer);
  }, [isShown]);
  useEffect(() => {
    if (left !== undefined && left <= 0) hide();
  }, [left]);

  const masks = [formatLastFourDigits(card.lastFour, 'full'), '••/••', '•••'];
  return (
    <CoreView gap={15}>
      <CoreView height={height} borderRadius={20} overflow="hidden" backgroundColor="altBackground">
        {marqetaItems.map(({ labelKey }, index) => (
          <CoreView key={labelKey} height={rowHeight} justifyContent="center" paddingHorizontal={20}>
            <CoreText.Caption textTransform="uppercase" lineHeight="compact" color="text2">
              {t(labelKey)}
            </CoreText.Caption>
            <CoreText.ContentLight lineHeight="compact" monospacedDigits color="text2">
              {masks[index]}
            </CoreText.ContentLight>
            {index > 0 && <HorizontalSeparator position="absolute" top={0} left={20} right={20} />}
          </CoreView>
        ))}
        {access && (
          <CoreView style={fillParent} opacity={isShown ? 1 : 0} testID="card-secrets">
            <CardInfoWebView
              {...access}
              rowHeight={rowHeight}
              onReady={() => setLeft(SHOWN_FOR)}
              onError={() => {
                hide();
                showSomethingWentWrongAlert();
              }}
            />
          </CoreView>
        )}
      </CoreView>
      {isShown ? (
        <CoreRow gap={12} height={40} paddingHorizontal={20}>
          <ProgressRing size={20} width={3} share={left / SHOWN_FOR} duration={Time.SECOND} aria-hidden />
          <CoreText.DescriptionLight flex={1} monospacedDigits>
            {t(left === 1 ? 'cards.hides-in.one' : 'cards.hides-in', { seconds: String(left) })}
          </CoreText.DescriptionLight>
          <CoreButton.LinkSmall text={t('cards.hide')} onPress={hide} testID="hide-card-secrets" />
        </CoreRow>
      ) : (
        <CoreButton.SecondarySmall
          icon="views"
          text={t('cards.show-for', { seconds: String(SHOWN_FOR) })}
          loading={currentlyLoading !== null || access !== undefined}
          onPress={show}
          alignSelf="stretch"
          testID="show-card-secrets"
        />
      )}
    </CoreView>
  );
}
