/*
 * Shows the unrealised result as a labelled line, with the cost as the old value and cost plus
 * result as the new one. While the cost is unknown the line is in its loading state.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { ResultText } from '@/core/ui/components/ResultText';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { KeyValueItem } from '@/core/ui/KeyValueItem';

const LONG = 20;

/** A long name stands on two lines, and leaves room for the figure. */
export function splitLongKey(text: string): string {
  // The check for a position above 0 covers texts with no blank, where it is -1, and those whose
  // one blank comes first; both stay on one line.
  const blank = text.lastIndexOf(' ');
  return text.length > LONG && blank > 0 ? `${text.slice(0, blank)}\n${text.slice(blank + 1)}` : text;
}

type Props = {
  currencyCode: string | undefined;
  costBasis: number | undefined;
  unrealisedResult: number | undefined;
  onUnrealizedResultInfoPress: () => void;
};

/** What holdings would bring over what they cost. */
export function UnrealisedResultKVI({ currencyCode, costBasis, unrealisedResult, onUnrealizedResultInfoPress }: Props) {
  const translate = useTranslate();
  // A missing result counts as 0, so a known cost is then compared with itself.
  const Value = (props: CoreTextProps) => (
    <ResultText
      oldValue={costBasis}
      newValue={costBasis === undefined ? undefined : costBasis + (unrealisedResult ?? 0)}
      currency={currencyCode}
      TextComponent={CoreText.ContentLight}
      textProps={{ lineHeight: 22, textAlign: props.textAlign }}
    />
  );
  return (
    <KeyValueItem.HorizontalV2
      keyText={splitLongKey(translate('ppl.info.title'))}
      valueText={[costBasis, unrealisedResult, currencyCode].join(' ')}
      widthPriority="key"
      loading={costBasis === undefined}
      onKeyAreaPress={onUnrealizedResultInfoPress}
      ValueComponent={Value}
    />
  );
}
