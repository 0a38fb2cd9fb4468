/*
 * Shows in a flyout the estimated income from lending one instrument, with one button to enable
 * lending and one to learn more. The amount comes from a hook and may be missing, while the text
 * and the buttons are drawn regardless. Both buttons go through the same wrapper, which closes the
 * flyout before anything else opens.
 */
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useShareLendingEstimatedIncome, useShareLendingEstimatedIncomeCallbacks } from './estimatedIncome';

/** What lending would bring, and the ways to it. */
export function ShareLendingEstimatedIncomeContent({ ticker, close }: FlyoutContentProps<{ ticker: string }>) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  // Undefined while the estimate isn't known, when lending can't be offered, and also for an
  // estimate of 0. The heading is then left out, rather than showing a zero amount.
  const income = useShareLendingEstimatedIncome(ticker);
  const { onLearnMorePress, onEnablePress } = useShareLendingEstimatedIncomeCallbacks('estimated-income');
  // Returns a press handler instead of acting at once, so it can be called while rendering. The
  // order matters: the flyout is closed first, then the flow or dashboard is opened.
  const leadTo = (open: () => void) => () => {
    close();
    open();
  };
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={20} gap={20}>
      {income !== undefined && (
        <CoreText.Heading plain monospacedDigits textAlign="center" lineHeight="compact" color="positive">
          {format(income)}
        </CoreText.Heading>
      )}
      <CoreText.ContentLight textAlign="center">{translate('share-lending.estimated-income.description')}</CoreText.ContentLight>
      <CoreView gap={10}>
        <CoreButton.Primary text={translate('share-lending.enable')} onPress={leadTo(onEnablePress)} testID="estimated-income-enable" />
        <CoreButton.Secondary
          text={translate('UIControls.howItWorks')}
          onPress={leadTo(onLearnMorePress)}
          testID="estimated-income-learn-more"
        />
      </CoreView>
    </CoreView>
  );
}
