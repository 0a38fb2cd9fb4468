/*
 * Sets pairs of label and number side by side in one row of fixed height, in the order given.
 */
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';

/** How many have seen a shared pie, copied it, and so on. */
export function PieStats({ entries }: { entries: readonly { localizationKey: TextKey; value: number }[] }) {
  const translate = useTranslate();
  const format = useNumberFormatter('compact', 'auto', 0);
  // The localization key is also the React key, so no two entries may share one. A value of 0 is
  // still shown as a number, and an empty list still takes up the height of the row.
  return (
    <CoreRow height={32} marginHorizontal={20} gap={20}>
      {entries.map(({ localizationKey, value }) => (
        <CoreRow key={localizationKey} gap={6}>
          <CoreText.Master fontSize={15} lineHeight={20} weight={400} color="text2">
            {translate(localizationKey)}
          </CoreText.Master>
          <CoreText.Master plain fontSize={15} lineHeight={20} weight={500} color="text1" monospacedDigits>
            {format(value)}
          </CoreText.Master>
        </CoreRow>
      ))}
    </CoreRow>
  );
}
