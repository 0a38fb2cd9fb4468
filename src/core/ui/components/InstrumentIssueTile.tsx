import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieInstrumentIssue } from '@/core/schemas/pies';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView } from '../CoreView';
import { Icon } from '../Icon';
import { useColors } from '../theme';

const SIZE = 16;

/** Red for what keeps it from being traded, yellow for what is worth knowing. */
export function InstrumentIssueIcon({ severity }: Pick<PieInstrumentIssue, 'severity'>) {
  const colors = useColors();
  if (severity !== 'INFORMATIVE' && severity !== 'REVERSIBLE' && severity !== 'IRREVERSIBLE') return null;
  const [circle, mark] = severity === 'INFORMATIVE' ? [colors.warning, colors.black] : [colors.negative, colors.mainBackground];
  return (
    <CoreView width={SIZE} height={SIZE} borderRadius={SIZE / 2} alignItems="center" justifyContent="center" backgroundColor={circle}>
      <CoreView width={2} height={6} borderRadius={1} backgroundColor={mark} />
      <CoreView width={2} height={2} borderRadius={1} marginTop={1} backgroundColor={mark} />
    </CoreView>
  );
}

type Props = {
  issue: PieInstrumentIssue;
  ticker: string;
  onPress: (issue: PieInstrumentIssue) => void;
  marginHorizontal?: number;
  marginBottom?: number;
};

export function InstrumentIssueTile({ issue, ticker, onPress, ...margins }: Props) {
  const translate = useTranslate();
  return (
    <CoreRow
      {...margins}
      gap={10}
      minHeight={48}
      paddingHorizontal={15}
      paddingVertical={10}
      borderRadius={12}
      backgroundColor="altBackground"
      onPress={() => onPress(issue)}
      testID={`instrument-issue-${ticker}-${issue.name}`}
    >
      <InstrumentIssueIcon severity={issue.severity} />
      <CoreText.DescriptionLight flex={1} lineHeight="compact">
        {translate([`instrument.issue.${issue.name}.title`, 'instrument.issue.other.title'])}
      </CoreText.DescriptionLight>
      <Icon name="direction-direction-forward-thickness-default" size={14} color="icon" />
    </CoreRow>
  );
}
