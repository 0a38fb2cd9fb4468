import { useTranslate } from '@/core/l10n/useTranslate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { useAskFormConfirmation } from '@/core/ui/components/openActionSheet';
import { CoreButton } from '@/core/ui/CoreButton';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { formatDepositMethodNameMasked } from '@/features/payments/depositMethodChoice';
import { PaymentMethodDetails } from '@/features/payments/PaymentMethodDetails';
import { useDisableStoredDepositMethod } from '../disableStoredDepositMethod';

export type StoredMethodRightContent = 'remove-button' | 'arrow';

type Props = {
  method: SavedDepositMethod;
  onPress: (method: SavedDepositMethod) => unknown;
  rightContent?: StoredMethodRightContent;
  noLogo?: boolean;
  noSeparator?: boolean;
  /** An expired one can't pay, but it can be looked at. */
  canPressExpired?: boolean;
  /** What the press opens is on its way. */
  isOpening?: boolean;
};

/** A method that the service keeps, which can be removed from here. */
export function StoredMethodItem({ method, onPress, rightContent, noLogo, noSeparator, canPressExpired, isOpening = false }: Props) {
  const t = useTranslate();
  const { providerId, id, type, name, providerLogoUrl, expired, associatedRecurringPayments } = method;
  const { askForConfirmation, isPendingConfirmation } = useAskFormConfirmation();
  const { execute, isLoading } = useDisableStoredDepositMethod();
  const isBusy = isPendingConfirmation || isLoading || isOpening;
  const remove = async () => {
    const result = await execute({ path: { providerId, id } });
    if (result.ok) return;
    // It may be gone all the same, also by another device.
    useGetSavedDepositMethods.invalidate(() => true);
    result.error.handle();
  };
  const askWhetherToRemove = () => {
    if (isLoading) return;
    askForConfirmation({
      title: associatedRecurringPayments ? t('SavedPaymentMethods.deleteWarning') : t('UIControls.areYouSure'),
      confirmButtonText: t('UIControls.remove'),
      onConfirm: remove,
    });
  };
  return (
    <>
      {!noSeparator && <HorizontalSeparator />}
      <PressableCard
        flexDirection="row"
        alignItems="center"
        gap={12}
        minHeight={60}
        paddingHorizontal={15}
        hoverPressBaseColor="hover"
        disabled={isBusy || (expired && !canPressExpired)}
        onPress={() => onPress(method)}
        testID="saved-payment-method"
      >
        <PressableCardTitle flex={1}>
          <PaymentMethodDetails
            paymentMethodType={type}
            paymentMethodName={name}
            paymentMethodProviderLogoUrl={providerLogoUrl}
            paymentMethodExpired={expired}
            faded={expired}
            noLogo={noLogo}
          />
        </PressableCardTitle>
        {rightContent === 'remove-button' && (
          <CoreButton.Icon
            icon="clear-size-default-strength-strong"
            loading={isBusy}
            onPress={askWhetherToRemove}
            aria-label={`${t('UIControls.remove')}: ${formatDepositMethodNameMasked({ type: 'saved', method, supportsRecurring: false }, t)}`}
            testID="saved-payment-method-remove-button"
          />
        )}
        {rightContent === 'arrow' && <Icon name="forward-arrow" size={14} color="altIcon" />}
      </PressableCard>
    </>
  );
}
