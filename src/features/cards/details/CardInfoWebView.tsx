import { useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { showToast } from '@/core/ui/components/showToast';
import { CardIssuerPage, type CardIssuerPageHandle } from '@/platform/CardIssuerPage';
import type { MarqetaWidgetsConfig } from '../cardSchemas';
import { cardInfoElements, useCardInfoMarqetaStyles, useCardInfoPage } from './cardInfoRows';

type Props = { config: MarqetaWidgetsConfig; token: string; rowHeight: number; onReady: () => void; onError: () => void };

/** Number, expiry date and security code, written by the issuer. */
export function CardInfoWebView({ config, token, rowHeight, onReady, onError }: Props) {
  const t = useTranslate();
  const page = useRef<CardIssuerPageHandle>(null);
  const styles = useCardInfoMarqetaStyles();
  // After the mask some phones leave the page undrawn.
  useSecureScreen({ onSecureScreenChange: (isInInactiveState) => isInInactiveState || page.current?.redraw() });
  return (
    <CardIssuerPage
      ref={page}
      {...config}
      {...useCardInfoPage(rowHeight)}
      widget={{ name: 'showCard', options: { token, elements: cardInfoElements, styles } }}
      onReady={onReady}
      onError={onError}
      onCopied={() => showToast(t('UIControls.copied'))}
      aria-label={t('cards.secrets')}
      style={{ flex: 1 }}
    />
  );
}
