/*
 * Draws a row for each place that holds cash: picture, name, kind, amount and share. The rows keep
 * the order of `items`, and the hooks for text and formats run once before the loop, as React
 * allows none in a callback that runs a varying number of times. The avatar is exported because
 * the list of funds uses it too.
 */
import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Avatar } from '@/core/ui/Avatar';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { buildRemoteAvatarUrl } from '@/core/ui/RemoteAvatar';
import { HorizontalSeparator } from '@/core/ui/separators';
import type { CashDistributionItem } from '../cashDistribution';

const getPicture = (filename: string) => buildRemoteAvatarUrl(filename, { prefix: 'ioc_dist/' });

/**
 * `filename` is the first choice, then `fallbackFilename`, then `name`. An empty fallback file
 * name counts as none.
 */
type AvatarProps = { size: number; filename: string; fallbackFilename?: string; name?: string };

/** Of a fund or a bank; its letters where there is no picture. */
export const CashDistributionItemAvatar = ({ size, filename, fallbackFilename, name }: AvatarProps) => (
  <Avatar
    size={size}
    round
    source={getPicture(filename)}
    fallbackSource={(fallbackFilename && getPicture(fallbackFilename)) || undefined}
    fallbackString={name}
  />
);

/** Where the cash is, and how much of it. */
export function CashDistributionBreakdownList({ items, currency }: { items: readonly CashDistributionItem[]; currency: string }) {
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', currency);
  // Takes a fraction, while the items carry hundredths: 42.5 is divided by 100 below and goes in
  // as 0.425.
  const formatShare = usePercentFormatter('max-precision', 2);
  // Large text leaves too little width for name and amount side by side, so the amount then moves
  // below the name and aligns left.
  const isValueBelow = useIsTextLarge();
  return items.map(({ id, type, description, instrumentId, amount, percentage }, index) => {
    // Built once and drawn in just one of two places below, depending on `isValueBelow`.
    const value = (
      <CoreView alignItems={isValueBelow ? 'flex-start' : 'flex-end'}>
        <CoreText.DescriptionStrong lineHeight="compact" monospacedDigits>
          {format(amount)}
        </CoreText.DescriptionStrong>
        <CoreText.FinePrint color="text2" lineHeight="compact" monospacedDigits>
          {formatShare(percentage / 100)}
        </CoreText.FinePrint>
      </CoreView>
    );
    // The separator belongs to the row beneath it, so the first row has none. Its margin of 46 is
    // the avatar's 32 and the row's gap of 14, which lines it up with the text; change them
    // together.
    return (
      <CoreView key={id}>
        {index > 0 && <HorizontalSeparator marginLeft={46} />}
        <CoreRow gap={14} paddingVertical={14} testID={`cash-distribution-${id}`}>
          <CashDistributionItemAvatar size={32} filename={id} name={description ?? id} />
          <CoreView flex={1}>
            <CoreText.DescriptionRegular plain lineHeight="compact">
              {description ?? instrumentId ?? id}
            </CoreText.DescriptionRegular>
            <CoreText.FinePrint color="text2" lineHeight="compact">
              {t(type === 'BANK' ? 'interest-on-cash.held-by-bank' : 'interest-on-cash.held-by-fund')}
            </CoreText.FinePrint>
            {isValueBelow && value}
          </CoreView>
          {!isValueBelow && value}
        </CoreRow>
      </CoreView>
    );
  });
}
