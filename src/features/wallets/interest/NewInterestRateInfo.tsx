/*
 * Announces a coming change of a currency's interest rate, with the new rate and the day it
 * starts. As long as no change is known for the currency, the note stays collapsed.
 */
import { useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useGetCurrencyRateChange } from './useGetCurrencyRateChange';

/** Says in time that the rate is going to change. */
export function NewInterestRateInfo({ currency, ...margins }: { currency: string | undefined; marginTop?: number; marginBottom?: number }) {
  const t = useTranslate();
  // `currency` may be undefined, so the note below needs both values. The margins sit inside the
  // collapsible part, so a collapsed note leaves no gap.
  const change = useGetCurrencyRateChange(currency);
  // More than two decimals are allowed, as rounding could make a small change look like none.
  const formatRate = usePercentFormatter('range-precision', 2, 8);
  const formatDate = useDateFormatter('1 Jan 1970');
  return (
    <CoreAnimations.Collapsible collapsed={!change}>
      {change && currency && (
        <CoreView {...margins} marginHorizontal={20} padding={10} borderRadius={10} backgroundColor="altBackground">
          <CoreText.DescriptionLight color="text2" textAlign="center" lineHeight="compact">
            {t('interest-on-cash.new-interest-rate', {
              currency,
              percent: formatRate(change.rate),
              changeDate: formatDate(change.startDate),
            })}
          </CoreText.DescriptionLight>
        </CoreView>
      )}
    </CoreAnimations.Collapsible>
  );
}
