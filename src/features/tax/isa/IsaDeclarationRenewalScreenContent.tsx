import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { showToast } from '@/core/ui/components/showToast';
import { FormPage } from '@/core/ui/pages/FormPage';
import { useOnce } from '@/core/util/hooks';
import { isaDeclarationRenewalScreen } from '../isaDeclarationRenewalScreen';
import { useGetIsaDelayedPaymentsAmount } from '../isaDelayedPayments';
import { useRenewIsaTaxYearDeclaration } from '../renewIsaTaxYearDeclaration';

export function IsaDeclarationRenewalScreenContent({ navigation }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  const { execute, isLoading } = useRenewIsaTaxYearDeclaration();
  const format = useAccountCurrencyFormatter('precision-2');
  // The page closes when it no longer waits.
  const waiting = useOnce(useGetIsaDelayedPaymentsAmount.getData({})?.amount);
  const renew = async () => {
    if (refuseUnreadPress()) return;
    const result = await execute({});
    if (!result.ok) return result.error.handle();
    showToast(t('isa-declaration.renewed'));
    navigation?.close();
    // The one that the log-in brings may still wait for its turn.
    isaDeclarationRenewalScreen.closeAllModals();
  };
  return (
    <FormPage
      title={t('isa-declaration.title')}
      description={waiting ? t('isa-declaration.waiting', { amount: format(waiting) }) : t('isa-declaration.description')}
      button={{ text: t('UIControls.iConfirm'), loading: isLoading, onPress: renew, testID: 'isa-declaration-confirm' }}
    >
      <FeatureList id="isa-declaration" />
    </FormPage>
  );
}
