import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { useTimeReached } from '@/core/util/timers';
import { useFiguresAreOldSince } from '@/store/account/accountTradingData';
import { useAccountTotalValue } from './useAccountTotalValue';

/** What the account on display is worth, and of when that is while nothing new comes in. */
export function AccountValue({ textAlign = 'right' }: { textAlign?: 'left' | 'right' }) {
  const colors = useColors();
  const translate = useTranslate();
  const total = useAccountTotalValue();
  const lastAt = useFiguresAreOldSince();
  // A connection that comes back at once is no news.
  const oldSince = useTimeReached(lastAt && lastAt + 5000) ? lastAt : undefined;
  const formatTime = useDateFormatter('1 Jan, 00:00');
  if (!total) return null;
  return (
    <CoreView marginHorizontal={10} flexShrink={1}>
      <CoreText.TinyCaption
        textAlign={textAlign}
        lineHeight="compact"
        numberOfLines={1}
        adjustsFontSizeToFit
        color={oldSince ? colors.warning : colors.text2}
      >
        {oldSince ? translate('Account.valueAsOf', { time: formatTime(oldSince) }) : translate('Account.value')}
      </CoreText.TinyCaption>
      <CoreText.ContentStrong
        textAlign={textAlign}
        lineHeight="compact"
        numberOfLines={1}
        adjustsFontSizeToFit
        monospacedDigits
        color={total.value < 0 ? colors.negative : colors.text1}
        testID="account-value"
      >
        {total.formattedValue}
      </CoreText.ContentStrong>
    </CoreView>
  );
}
