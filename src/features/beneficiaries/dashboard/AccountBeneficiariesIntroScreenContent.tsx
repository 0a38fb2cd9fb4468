/*
 * Introduces beneficiaries and leads into adding one. The primary button opens the add screen and
 * hands it a callback; once that screen passes a beneficiary back, the callback opens the
 * allocation screen with that one as its single slice. The tertiary button leads to the FAQ
 * instead.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { PieWithPeopleImage } from '@/core/ui/images/communityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useEventCallback } from '@/core/util/hooks';
import { faqScreen } from '@/features/support/faqScreen';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { accountBeneficiariesAdjustAllocationScreen, addBeneficiaryScreen } from './beneficiaryScreens';

/**
 * Declared outside the component so that its identity stays the same between renders; an inline
 * one would make React remount the picture each time.
 */
const Picture = () => <PieWithPeopleImage forceDimensions={{ width: 240, height: 240 }} />;

export function AccountBeneficiariesIntroScreenContent() {
  const translate = useTranslate();
  // Replaces what is open, so the way back doesn't lead into the finished form.
  const onNewBeneficiary = useEventCallback((beneficiary: AccountBeneficiary) => {
    void accountBeneficiariesAdjustAllocationScreen.open({ initialSlices: [beneficiary] }, { behaviour: 'replace-all' });
  });
  return (
    <PresentationPage
      ImageComponent={Picture}
      title={translate('beneficiaries.intro.title')}
      subtitle={translate('beneficiaries.intro.description')}
      primaryButton={{
        text: translate('label.add-beneficiary'),
        onPress: () => addBeneficiaryScreen.open({ onNewBeneficiary }),
        testID: 'add-beneficiary',
      }}
      tertiaryButton={{ text: translate('UIControls.learnMore'), onPress: faqScreen.useOpen({ id: 'sipp-beneficiaries' }) }}
      finePrint={translate('beneficiaries.intro.fine-print')}
    />
  );
}
