import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { type TimeLeftKeys, useTimeLeftDateFormatter } from '@/core/l10n/timeLeft';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { getLimitsDisplayedProgress, getLimitsProgressBarColor } from '@/core/ui/limitsProgress';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { readMoment } from '@/core/util/calendarDate';
import { useForceUpdate } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import type { CardLimit, OwnCardLimitType } from '../cardSchemas';
import { CardLimitsItemProgress } from './CardLimitsItemProgress';
import { changeCardLimitFlyout } from './changeCardLimitFlyout';

type Props = {
  type: OwnCardLimitType | 'ATM_FEE_FREE_WITHDRAWAL';
  currencyCode: string | undefined;
  limit: CardLimit | undefined;
  faded?: boolean;
  finePrint?: string;
};

/** Minutes don't matter to a month. */
const timeLeftKeys = { days: 'cards.limit.days-left' } satisfies TimeLeftKeys;

/** What is left leads; a limit for one payment has nothing to be used up. */
export function CardLimitsItem({ type, currencyCode, limit, faded = false, finePrint }: Props) {
  const t = useTranslate();
  const colors = useColors();
  const format = useCurrencyFormatter('precision-2', currencyCode);
  const formatPercent = usePercentFormatter('integer');
  const formatTimeLeft = useTimeLeftDateFormatter(false, timeLeftKeys);
  useExecuteOnInterval(Time.MINUTE, useForceUpdate());
  const change = changeCardLimitFlyout.useOpen(() => ({ type: type as OwnCardLimitType }));
  const progress = limit?.spent == null ? undefined : getLimitsDisplayedProgress(limit.spent, limit.max);
  const left = limit?.spent == null ? undefined : Math.max(0, round(limit.max - limit.spent, 2));
  const name = t(`cards.limit.${type}`);
  return (
    <CoreRow gap={15} minHeight={95} paddingVertical={12} testID={`card-limit-${type}`}>
      {progress === undefined ? (
        <CoreView width={70} height={60} alignItems="center" justifyContent="center">
          <Icon name="card" size={28} color="icon" />
        </CoreView>
      ) : (
        <CardLimitsItemProgress progress={progress} color={faded ? colors.altIcon : getLimitsProgressBarColor(progress, colors)}>
          <CoreText.Caption weight={500} monospacedDigits numberOfLines={1} adjustsFontSizeToFit>
            {formatPercent(progress / 100)}
          </CoreText.Caption>
        </CardLimitsItemProgress>
      )}
      <CoreView flex={1} gap={1}>
        <CoreText.DescriptionLight lineHeight="compact" color="text2">
          {name}
        </CoreText.DescriptionLight>
        {currencyCode === undefined ? (
          <Skeleton.Bone width={110} height={20} />
        ) : (
          <ValueText Text={CoreText.ContentStrong} lineHeight="compact" monospacedDigits>
            {!limit
              ? '–'
              : left === undefined
                ? t('cards.limit.up-to', { amount: format(limit.max) })
                : t('cards.limit.left', { amount: format(left) })}
          </ValueText>
        )}
        <CoreText.Caption lineHeight="compact" color="text2" monospacedDigits>
          {limit?.resetTime
            ? t('cards.limit.of', { amount: format(limit.max), time: formatTimeLeft(readMoment(limit.resetTime)!) })
            : limit
              ? t('cards.limit.more-is-declined')
              : ' '}
        </CoreText.Caption>
        {finePrint && (
          <CoreText.FinePrint lineHeight="compact" color="text2" marginTop={5}>
            {finePrint}
          </CoreText.FinePrint>
        )}
      </CoreView>
      {type !== 'ATM_FEE_FREE_WITHDRAWAL' && !!limit?.maxAllowedLimit && (
        <CoreButton.Icon
          icon="edit-size-default"
          iconSize={20}
          aria-label={t('cards.limit.change', { name })}
          onPress={change}
          testID={`change-limit-${type}`}
        />
      )}
    </CoreRow>
  );
}
