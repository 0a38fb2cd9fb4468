/*
 * Shows how much of the yearly ISA allowance is used and left, as a stacked bar, rows with
 * amounts, a hint and a button to learn more. The parts can be placed one by one or as the whole
 * block at the end. Each part that needs the allowance asks `useGetIsaAllowance` for it with the
 * same empty arguments instead of being handed it. Bar and rows have to agree on the colours:
 * brand for the cash ISA, amber for the other.
 */
import { useMemo } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { getLimitsDisplayedProgress } from '@/core/ui/limitsProgress';
import type { ColorCode } from '@/core/ui/palettes';
import { type ProgressSegment, StackedProgressBar } from '@/core/ui/ProgressBar';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isaTaxYearAllowanceLearnMoreScreen } from './isa/isaTaxYearAllowanceLearnMoreScreen';

/** The cash ISA's share first. */
function useIsaAllowanceProgress(): ProgressSegment[] {
  const { data: allowance } = useGetIsaAllowance({});
  const { brand, amber } = useColors();
  // Keeps the same array between renders until the allowance or a colour changes.
  return useMemo(
    () =>
      ([['CASH_ISA', brand] as const, ['ISA', amber] as const] as const).flatMap(([type, color]) => {
        const [used, limit] = [allowance?.used[type], allowance?.limit[type]];
        // A type is left out when its used amount or its limit is missing, so the bar has no
        // segments at all while nothing is loaded. A used amount of 0 is not missing and still
        // gives a segment. The empty array is how `flatMap` drops an entry.
        return used === undefined || limit === undefined ? [] : [{ color, progress: getLimitsDisplayedProgress(used, limit) }];
      }),
    [allowance, brand, amber],
  );
}

/**
 * The hooks are called inside the JSX. That keeps to the rules of hooks only as long as none of
 * them comes to stand behind a condition.
 */
export const IsaTaxYearAllowanceProgressBar = (margins: Pick<CoreViewProps, 'marginHorizontal' | 'marginBottom'>) => (
  <StackedProgressBar
    {...margins}
    thickness="chonky"
    backgroundColor={useColors().altBackground}
    segments={useIsaAllowanceProgress()}
    aria-label={useTranslate()('label.isa-allowance')}
    testID="isa-allowance-bar"
  />
);

/**
 * `value` is already formatted text. It is required even while `loading`, when the skeleton is
 * shown in its place.
 */
type ItemProps = { testID: string; title: string; value: string; loading: boolean; color: ColorCode; hideBottomSeparator?: boolean };

/**
 * Two bones where the title and the value will be, at the left and right edge of the row.
 */
const ItemSkeleton = () => (
  <CoreView flexDirection="row" justifyContent="space-between">
    <Skeleton.Bone width={90} height={14} />
    <Skeleton.Bone width={76} height={14} />
  </CoreView>
);

/** What one colour of a bar stands for. */
export function PaymentsAllowanceItem({ testID, title, value, loading, color, hideBottomSeparator }: ItemProps) {
  // The minimum height of 44 holds for skeleton and content alike, so rows don't collapse while
  // loading. The separator is positioned absolutely and adds nothing to that height.
  return (
    <CoreView minHeight={44} justifyContent="center" testID={testID}>
      <CoreAnimations.FadeInOut condition={!loading} FalseComponent={ItemSkeleton}>
        <CoreRow gap={10}>
          <CoreView width={10} height={10} borderRadius={5} backgroundColor={color} />
          <CoreText.Caption flex={1} lineHeight="compact" numberOfLines={2}>
            {title}
          </CoreText.Caption>
          <ValueText Text={CoreText.DescriptionRegular} monospacedDigits textAlign="right" flexShrink={1} testID={`${testID}-value`}>
            {value}
          </ValueText>
        </CoreRow>
      </CoreAnimations.FadeInOut>
      {!hideBottomSeparator && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
    </CoreView>
  );
}

type ItemsProps = Pick<CoreViewProps, 'paddingHorizontal'> & { hideBottomSeparator?: boolean };

/** What the customer's ISAs have used, and what is left. An allowance that couldn't be loaded isn't 0: it can be asked for again. */
export function IsaTaxYearAllowanceItems({ paddingHorizontal, hideBottomSeparator }: ItemsProps) {
  const translate = useTranslate();
  const { brand, amber, stroke } = useColors();
  const format = useAccountCurrencyFormatter('precision-2');
  // `loading` is true only for a load with nothing to show yet. A refresh with data at hand leaves
  // the amounts visible.
  const { data: allowance, isLoading, isLoadingWithNoData: loading, refresh } = useGetIsaAllowance({});
  // Without this branch the fallbacks below would show a failed load as amounts of 0. The height
  // of 132 equals three rows of 44, the two used amounts and the remaining one, so the block keeps
  // its size.
  if (!allowance && !loading) {
    return <Retry flex="unset" height={132} message={translate('isa.allowance-missing')} isLoading={isLoading} onRetry={refresh} />;
  }
  // While loading, both types have a row, as it isn't known yet which ones the customer has.
  // Afterwards a type without a used amount disappears: with 4000 used in `CASH_ISA` and nothing
  // given for `ISA`, the cash row and the remaining row are left. A used amount of 0 keeps its
  // row. The zeros passed to `format` during loading stay hidden behind the skeleton.
  return (
    <CoreView paddingHorizontal={paddingHorizontal}>
      {(['CASH_ISA', 'ISA'] as const).map(
        (type) =>
          (loading || allowance?.used[type] !== undefined) && (
            <PaymentsAllowanceItem
              key={type}
              testID={`isa-tax-year-allowance-used-${type}`}
              title={translate(`Account.${type}`)}
              value={format(allowance?.used[type] ?? 0)}
              loading={loading}
              color={type === 'ISA' ? amber : brand}
            />
          ),
      )}
      <PaymentsAllowanceItem
        testID="isa-tax-year-allowance-remaining"
        title={translate('label.remaining')}
        value={format(allowance?.totalIsaRemaining ?? 0)}
        loading={loading}
        color={stroke}
        hideBottomSeparator={hideBottomSeparator}
      />
    </CoreView>
  );
}

/** Only while there is something to pay in. */
export function IsaTaxYearAllowanceHint({ marginBottom }: Pick<CoreViewProps, 'marginBottom'>) {
  const translate = useTranslate();
  // Undefined and 0 are treated alike: no hint while the allowance loads, after a failure or once
  // it is used up.
  if (!useGetIsaAllowance({}).data?.totalIsaRemaining) return null;
  return (
    <CoreText.DescriptionLight lineHeight="compact" color="text2" marginHorizontal={DefaultScrollViewPadding} marginBottom={marginBottom}>
      {translate('isa.current-tax-year-allowance.hint')}
    </CoreText.DescriptionLight>
  );
}

type ButtonProps = Pick<CoreViewProps, 'marginVertical'> & { sourceUI: string };

/**
 * `useOpen` is a hook that runs on each render and gives the press handler; it must not be moved
 * into a callback. `sourceUI` is passed along to the opened screen.
 */
export const IsaTaxYearAllowanceLearnMoreButton = ({ sourceUI, marginVertical }: ButtonProps) => (
  <CoreView flexDirection="row" marginHorizontal={DefaultScrollViewPadding} marginVertical={marginVertical}>
    <CoreButton.SecondarySmall
      icon="info"
      iconSize={24}
      text={useTranslate()('label.isa-allowance')}
      onPress={isaTaxYearAllowanceLearnMoreScreen.useOpen({ sourceUI })}
      testID="isa-allowance-learn-more"
    />
  </CoreView>
);

/** The whole block. Without `hasBar` the bar stands elsewhere. */
export const IsaTaxYearAllowance = ({ sourceUI, hasBar = true }: { sourceUI: string; hasBar?: boolean }) => (
  <>
    <IsaTaxYearAllowanceHint marginBottom={10} />
    {hasBar && <IsaTaxYearAllowanceProgressBar marginHorizontal={DefaultScrollViewPadding} marginBottom={10} />}
    <IsaTaxYearAllowanceItems paddingHorizontal={DefaultScrollViewPadding} hideBottomSeparator />
    <IsaTaxYearAllowanceLearnMoreButton sourceUI={sourceUI} marginVertical={10} />
  </>
);
