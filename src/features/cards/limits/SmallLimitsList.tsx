import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText, getLineHeight } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getLimitsDisplayedProgress, getLimitsProgressBarColor } from '@/core/ui/limitsProgress';
import type { PressAction } from '@/core/ui/pressAction';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import type { CardLimit } from '../cardSchemas';
import { useGetCardsLimits } from '../cardsEndpoints';
import { CardWithdrawalLimitItem, isWithdrawalLimitHighlighted } from './CardWithdrawalLimitItem';

type ShownType = 'DAILY' | 'MONTHLY';

type Props = {
  leftLimit: ShownType;
  rightLimit: ShownType;
  showWithdrawalLimit?: boolean;
  withdrawalLimitTestID?: string;
  onLimitPress: PressAction;
};

/** What was spent, of two limits side by side. */
export function SmallLimitsList({ leftLimit, rightLimit, showWithdrawalLimit = false, withdrawalLimitTestID, onLimitPress }: Props) {
  const { data } = useGetCardsLimits({});
  const faded = showWithdrawalLimit && isWithdrawalLimitHighlighted(data?.limits);
  const [hasLongName, setHasLongName] = useState(false);
  const common = { currencyCode: data?.currencyCode, faded, onPress: onLimitPress };
  const find = (type: ShownType) => data?.limits.find((limit) => limit.type === type);
  return (
    <>
      {showWithdrawalLimit && <CardWithdrawalLimitItem testID={withdrawalLimitTestID} />}
      <CoreView flexDirection="row" gap={10} opacity={faded ? 0.5 : 1}>
        <SmallCardLimitsItem {...common} type={leftLimit} limit={find(leftLimit)} onTextLayout={(lines) => setHasLongName(lines > 1)} />
        <SmallCardLimitsItem {...common} type={rightLimit} limit={find(rightLimit)} showUsedAmountOnNewLine={hasLongName} />
      </CoreView>
    </>
  );
}

type ItemProps = {
  type: ShownType;
  currencyCode: string | undefined;
  limit: CardLimit | undefined;
  faded?: boolean;
  onPress: PressAction;
  onTextLayout?: (lines: number) => void;
  showUsedAmountOnNewLine?: boolean;
};

function SmallCardLimitsItem({ type, currencyCode, limit, faded, onPress, onTextLayout, showUsedAmountOnNewLine }: ItemProps) {
  const t = useTranslate();
  const colors = useColors();
  const format = useCurrencyFormatter('precision-2', currencyCode);
  const progress = getLimitsDisplayedProgress(limit?.spent ?? 0, limit?.max);
  const lineHeight = getLineHeight('Caption', 'compact');
  const name = t(`cards.limit.spent.${type}`);
  return (
    <CoreView flex={1} padding={15} borderRadius={20} backgroundColor="altBackground" onPress={onPress} testID={`small-limit-${type}`}>
      <CoreText.Caption
        lineHeight="compact"
        color="text2"
        minHeight={showUsedAmountOnNewLine ? 2 * lineHeight : undefined}
        onLayout={({ nativeEvent }: LayoutChangeEvent) => onTextLayout?.(Math.round(nativeEvent.layout.height / lineHeight))}
      >
        {name}
      </CoreText.Caption>
      <ValueText Text={CoreText.ContentStrong} lineHeight="compact" monospacedDigits>
        {limit?.spent == null ? '–' : format(limit.spent)}
      </ValueText>
      <ProgressBar
        marginTop={10}
        progress={progress}
        progressColor={faded ? 'altIcon' : getLimitsProgressBarColor(progress, colors)}
        backgroundColor="stroke"
        aria-label={name}
      />
    </CoreView>
  );
}
