/*
 * Shows the tax ID form for the spouse, with the text kept in the spouse store. The check and the
 * handover are left to finishSpouseDetails, and its result decides whether the screen closes.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useBusy } from '@/core/util/hooks';
import { TaxIdForm } from '@/features/customer-details/TaxIdForm';
import { finishSpouseDetails, spouseTaxType, useSpouseDetailsStore } from './spouseDetailsStore';

/** The last thing that is asked of a spouse: with it they join the order. */
export function TaxExemptionSpouseTaxIdScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  // The button shows as loading while this runs. When the details can't be finished, the screen
  // stays open and the ID can be corrected.
  const [isBusy, finish] = useBusy(async () => {
    if (await finishSpouseDetails()) navigation?.close();
  });
  return (
    <TaxIdForm
      titleText={translate('tax-exemption.spouse.tax-id')}
      footerButtonText={translate('UIControls.save')}
      formType="required-form"
      taxType={spouseTaxType}
      taxId={useSpouseDetailsStore(({ taxId }) => taxId)}
      onTaxIdChange={(taxId) => useSpouseDetailsStore.setState({ taxId })}
      skipReason={undefined}
      onSkipReasonChange={() => {}}
      onNext={finish}
      isLoading={isBusy}
    />
  );
}
