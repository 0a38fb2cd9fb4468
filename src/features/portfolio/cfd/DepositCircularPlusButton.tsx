/*
 * Draws a small plus button that starts the deposit flow with the caller's sourceUI and passes the
 * flow's loading state on to the button.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import { CoreButton } from '@/core/ui/CoreButton';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useAccountType } from '@/store/customer/customer';

/** Nothing in a practice account: its money isn't paid in. */
export function DepositCircularPlusButton({ sourceUI, marginTop }: { sourceUI: DepositSourceUI; marginTop?: number }) {
  const translate = useTranslate();
  const { start, isLoading } = useStartDepositFlow();
  // This check stands after the other hooks, so each render calls the same hooks in the same order
  // whatever the account type.
  if (useAccountType() === 'DEMO') return null;
  return (
    <CoreButton.PrimarySmall
      icon="plus-size-default-outline-no-platform-mobile"
      iconSize={22}
      height={50}
      width={50}
      paddingHorizontal={0}
      marginTop={marginTop}
      aria-label={translate('UIControls.refund')}
      loading={isLoading}
      onPress={() => void start({ sourceUI })}
      testID="deposit-circular-plus-button"
    />
  );
}
