/*
 * Confirms a finished move, with its amount to two decimals in its own currency and a button that
 * closes the screen.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PotType } from '@/core/schemas/wallets';
import { ResultPage } from '@/core/ui/pages/ResultPage';

/**
 * The same fields as CashMove, so the move that was sent can be handed over unchanged.
 */
type Params = { amount: number; fromPot: PotType; currencyCode: string };

/**
 * The target pot is not passed but follows from the source: 'invest' gives the text about the
 * spending pot, 'spending' the one about the main pot.
 */
export function MoveCashSuccessScreenContent({ amount, fromPot, currencyCode, navigation }: ScreenProps<Params>) {
  const t = useTranslate();
  const currencyAmount = useCurrencyFormatter('precision-2', currencyCode)(amount);
  return (
    <ResultPage
      state="done"
      title={t('spending-pots.move-cash-success.title')}
      description={
        fromPot === 'invest'
          ? t('spending-pots.move-cash-success.description.to-spending-pot', { currencyAmount })
          : t('spending-pots.move-cash-success.description.to-main-pot', { currencyAmount })
      }
      button={{ text: t('UIControls.done'), onPress: () => navigation?.close(), testID: 'next-button' }}
    />
  );
}
