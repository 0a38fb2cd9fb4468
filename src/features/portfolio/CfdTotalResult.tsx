import type { ComponentType } from 'react';
import { useIsFocusedWithDeferredUnfocus, withShouldUpdateOnlyWhileFocused } from '@/core/layout/updateWhileFocused';
import { DeviationTextWithBgnEurConversion, type ResultTextProps } from '@/core/ui/components/ResultText';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { round } from '@/core/util/rounding';
import { useCashPpl, useCashTotal } from '@/store/account/cash';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { cfdResultBreakdownFlyout } from './cfdFlyouts';

type Props = Pick<ResultTextProps, 'TextComponent' | 'textProps'> & {
  sourceUI: string;
  initiallyFocused?: boolean;
  /** While the figure is missing. */
  Skeleton?: ComponentType;
};

/** The open positions' result, against what the account would have without it. Opens its parts. */
export const CfdTotalResult = ({ initiallyFocused, ...props }: Props) => (
  <Content {...props} total={useCashTotal()} ppl={useCashPpl()} focused={useIsFocusedWithDeferredUnfocus(initiallyFocused)} />
);

type ContentProps = Omit<Props, 'initiallyFocused'> & { total?: number; ppl?: number; focused: boolean };

const Content = withShouldUpdateOnlyWhileFocused(function CfdTotalResultContent({
  total,
  ppl,
  sourceUI,
  Skeleton,
  TextComponent,
  textProps,
}: ContentProps) {
  const currency = useAccountCurrencyCode();
  const { toggle } = cfdResultBreakdownFlyout.useOpen(() => ({ type: 'account', sourceUI }));
  const before = total === undefined || ppl === undefined ? undefined : round(total - ppl, 2);
  const result = (
    <DeviationTextWithBgnEurConversion
      newValue={before === undefined ? undefined : total}
      oldValue={before}
      currency={currency}
      underline
      TextComponent={TextComponent}
      textProps={textProps}
      onPress={toggle}
    />
  );
  if (!Skeleton) return result;
  return (
    <CoreAnimations.FadeInOut condition={before !== undefined} FalseComponent={Skeleton}>
      {result}
    </CoreAnimations.FadeInOut>
  );
});
