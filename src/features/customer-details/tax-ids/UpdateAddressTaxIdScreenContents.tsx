import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { useIsMounted } from '@/core/util/hooks';
import { getCustomerDealer } from '@/store/customer/customer';
import { getTaxIdFormType } from '../taxIdentifiers';
import { completeUpdateAddressTaxStep, submitAddressInformation } from '../updateAddress';
import { useUpdateAddressStore } from '../updateAddressStore';
import { checkTaxInfo } from './checkTaxInfo';
import { CountryTaxIdForm } from './CountryTaxIdForm';
import type { UpdateAddressTaxIdParams } from './updateAddressTaxIdScreens';

type Props = UpdateAddressTaxIdParams & {
  known: AccountSetupTaxInfo | undefined;
  keep: (info: AccountSetupTaxInfo) => void;
  goOn: () => Promise<void>;
};

function UpdateAddressTaxIdForm({ taxCountry, configuration, known, keep, goOn }: Props) {
  const formType = getTaxIdFormType({ dealer: getCustomerDealer(), taxCountry, configuration });
  const isMounted = useIsMounted();
  return (
    <CountryTaxIdForm
      {...{ taxCountry, configuration, formType, known }}
      buttonText={useTranslate()('UIControls.next')}
      onSubmit={async (answer) => {
        const info = await checkTaxInfo(answer, { warnsOfSkip: formType === 'optional-tfn-form' });
        // Whoever has gone back is changing the address.
        if (!info || !isMounted()) return;
        keep(info);
        await goOn();
      }}
    />
  );
}

// Neither asks for its own country again: a reason in a number's place is an answer too.

export function UpdateAddressTaxIdScreenContent({ taxCountry, configuration }: ScreenProps<UpdateAddressTaxIdParams>) {
  const { taxConfiguration: known, setTaxConfiguration: keep } = useUpdateAddressStore();
  return <UpdateAddressTaxIdForm {...{ taxCountry, configuration, known, keep }} goOn={() => completeUpdateAddressTaxStep('secondary')} />;
}

export function UpdateAddressSecondTaxIdScreenContent({ taxCountry, configuration }: ScreenProps<UpdateAddressTaxIdParams>) {
  const { secondTaxConfiguration: known, setSecondTaxConfiguration: keep } = useUpdateAddressStore();
  return <UpdateAddressTaxIdForm {...{ taxCountry, configuration, known, keep }} goOn={submitAddressInformation} />;
}
