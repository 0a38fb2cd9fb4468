import { useTranslate } from '@/core/l10n/useTranslate';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useCashWidgetOnPress, useFreeFundsLabelProps } from '../cashWidgetHooks';

/** The account's free cash, and the way to more of it. */
export function CashWidget({ sourceUI }: { sourceUI: DepositSourceUI }) {
  const translate = useTranslate();
  const funds = useFreeFundsLabelProps();
  const { start, isLoading } = useStartDepositFlow();
  return (
    <CoreRow gap={10} paddingHorizontal={15} paddingVertical={12}>
      <CoreView flex={1} onPress={useCashWidgetOnPress(sourceUI)}>
        <CoreText.Caption color="text2">{translate('label.cash')}</CoreText.Caption>
        <CoreText.ContentStrong plain monospacedDigits color={funds?.color}>
          {funds?.value ?? '–'}
        </CoreText.ContentStrong>
      </CoreView>
      <CoreButton.PrimaryTiny text={translate('UIControls.refund')} loading={isLoading} onPress={() => void start({ sourceUI })} />
    </CoreRow>
  );
}
