import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { UpdateTaxIdParams } from '../personalDetailsUpdateTaxIdScreen';
import { CountryTaxIdForm } from './CountryTaxIdForm';
import { updateTaxIdInformation } from './updateTaxIdInformation';

export const PersonalDetailsTaxIdUpdateScreenContent = ({
  taxCountry,
  configuration,
  taxData,
  fromType,
  shouldDisplayTFNSkipWarning,
  navigation,
}: ScreenProps<UpdateTaxIdParams>) => (
  <CountryTaxIdForm
    taxCountry={taxCountry}
    configuration={configuration}
    formType={fromType}
    known={taxData}
    buttonText={useTranslate()('UIControls.update')}
    onSubmit={async (info) => {
      if (await updateTaxIdInformation(info, { shouldDisplayTFNSkipWarning })) navigation?.goBack();
    }}
  />
);
