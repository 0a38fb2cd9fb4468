/*
 * Provides the rows from which detail boxes are built: plain facts, parts of a sum, and the sum
 * itself. Part and sum rows get their text and colour from the same useAmount, so an amount looks
 * alike in both. They differ when there is no text: a part disappears, while a sum keeps its name.
 * Nothing is added up here; the caller answers for the figures matching.
 */
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { HistoryBox } from '../records/HistoryDetails';
import { useSignedAmountFormatter } from './historyFormatters';

/** The key of its name, and what it is; nothing is drawn where that isn't known. */
export type Fact = readonly [textKey: TextKey, value: string | undefined];

/**
 * The text key is the React key as well, so a box should hold it just once.
 */
export function FactsBox({ facts }: { facts: readonly Fact[] }) {
  const translate = useTranslate();
  return (
    <HistoryBox>
      {facts.map(
        ([key, valueText]) =>
          valueText && <KeyValueItem.HorizontalV2 key={key} keyText={translate(key)} valueText={valueText} paddingVertical={8} />,
      )}
    </HistoryBox>
  );
}

/** What there was none of isn't listed; what can't be read is. */
export const unlessZero = (value: number | undefined): number | undefined => (value === 0 ? undefined : value);

type AmountProps = { textKey: TextKey; value: number | undefined; currency?: string };

function useAmount({ value, currency }: AmountProps) {
  const colors = useColors();
  const text = useSignedAmountFormatter(currency)(value);
  // A missing value takes the colour that 0 would have.
  return { text, color: colors[getThemeColorNameForNumber(value ?? 0, 2, 'text1')] };
}

/** A part of a sum. With an explanation its name can be pressed. */
export function PartRow({ infoKey, ...props }: AmountProps & { infoKey?: TextKey }) {
  const translate = useTranslate();
  const { text, color } = useAmount(props);
  const title = translate(props.textKey);
  // Being a hook, it has to be called on each render, with or without an explanation. The empty
  // text is never shown, since the name can't be pressed without an infoKey.
  const explain = infoFlyout.useOpen(() => ({ title, text: infoKey ? translate(infoKey) : '' }));
  // This is how unlessZero hides a part: 0 becomes undefined, which gives no text and so no row.
  // NaN does give a text, a dash, and stays listed.
  return (
    text && (
      <KeyValueItem.HorizontalV2
        keyText={title}
        keyUnderline={infoKey !== undefined}
        onKeyAreaPress={infoKey === undefined ? undefined : explain}
        valueText={text}
        valueColor={color}
        paddingVertical={8}
      />
    )
  );
}

/**
 * Kept outside SumRow because ValueText takes it as a component: made anew during render, it would
 * be a new type to React and be mounted again each time.
 */
const TotalText = (props: CoreTextProps) => <CoreText.ContentTitle lineHeight="compact" monospacedDigits textAlign="right" {...props} />;

/** What the parts above it come to. */
export function SumRow({ hasLine, testID, ...props }: AmountProps & { hasLine?: boolean; testID?: string }) {
  const translate = useTranslate();
  const { text, color } = useAmount(props);
  return (
    <>
      {hasLine && <HorizontalSeparator marginVertical={7} />}
      <CoreRow gap={10} paddingVertical={6}>
        <CoreText.ContentRegular flex={1} lineHeight="compact">
          {translate(props.textKey)}
        </CoreText.ContentRegular>
        <ValueText Text={TotalText} color={color} testID={testID}>
          {text}
        </ValueText>
      </CoreRow>
    </>
  );
}
