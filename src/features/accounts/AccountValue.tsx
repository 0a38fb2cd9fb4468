/*
 * Shows the total value of the account under a small caption. While the figures are fresh the
 * caption is a plain label; once they are old it gives their time in the warning colour.
 */
import { useAsOf } from '@/core/l10n/useAsOf';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useFiguresAreOldSince } from '@/store/account/accountTradingData';
import { useAccountTotalValue } from './account-selector/useAccountTotalValue';

/** The lowest header has room for that much. */
const MOST_FONT_SCALE = 1.1;

/** What the account on display is worth, and of when that is while nothing new comes in. */
export function AccountValue({ textAlign = 'right' }: { textAlign?: 'left' | 'right' }) {
  const translate = useTranslate();
  const total = useAccountTotalValue();
  // Empty while the figures are current, and that alone decides both the text and the colour of
  // the caption.
  const asOf = useAsOf(useFiguresAreOldSince());
  if (!total) return null;
  // Both texts keep to one line and shrink to fit, so a long amount gets smaller instead of
  // wrapping. A total of exactly 0 has the normal colour.
  return (
    <CoreView marginLeft={10} marginRight={5} flexShrink={1}>
      <CoreText.TinyCaption
        maxFontSizeMultiplier={MOST_FONT_SCALE}
        textAlign={textAlign}
        lineHeight="compact"
        numberOfLines={1}
        adjustsFontSizeToFit
        color={asOf ? 'warning' : 'text2'}
      >
        {asOf ?? translate('Account.value')}
      </CoreText.TinyCaption>
      <CoreText.ContentStrong
        maxFontSizeMultiplier={MOST_FONT_SCALE}
        textAlign={textAlign}
        lineHeight="compact"
        numberOfLines={1}
        adjustsFontSizeToFit
        monospacedDigits
        color={total.value < 0 ? 'negative' : 'text1'}
        testID="account-value"
      >
        {total.formattedValue}
      </CoreText.ContentStrong>
    </CoreView>
  );
}
