import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PieWithPeopleImage } from '@/core/ui/images/communityImages';
import { useEventCallback } from '@/core/util/hooks';
import { faqScreen } from '@/features/support/faqScreen';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { accountBeneficiariesAdjustAllocationScreen, addBeneficiaryScreen } from './beneficiaryScreens';

const Picture = () => <PieWithPeopleImage forceDimensions={{ width: 240, height: 240 }} />;

export function AccountBeneficiariesIntroScreenContent() {
  const translate = useTranslate();
  const onNewBeneficiary = useEventCallback((beneficiary: AccountBeneficiary) => {
    void accountBeneficiariesAdjustAllocationScreen.open({ initialSlices: [beneficiary] }, { behaviour: 'replace-all' });
  });
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: {
          text: translate('label.add-beneficiary'),
          onPress: () => addBeneficiaryScreen.open({ onNewBeneficiary }),
          testID: 'add-beneficiary',
        },
        tertiaryButton: { text: translate('UIControls.learnMore'), onPress: faqScreen.useOpen({ id: 'sipp-beneficiaries' }) },
        finePrint: translate('beneficiaries.intro.fine-print'),
      }}
    >
      <PresentationView
        ImageComponent={Picture}
        title={translate('beneficiaries.intro.title')}
        subtitle={translate('beneficiaries.intro.description')}
      />
    </CoreScrollView>
  );
}
