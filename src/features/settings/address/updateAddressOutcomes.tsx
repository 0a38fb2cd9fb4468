import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { useFocusEffect } from '@/core/layout/screenFocus';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { IdVerificationImage, LocationImage } from '@/core/ui/images/identityImages';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { LinearBounceLoader } from '@/core/ui/LinearBounceLoader';
import { useColors } from '@/core/ui/theme';
import { useSuspendIdentityVerificationFlow } from '@/features/verification/identityVerificationSuspension';
import { openUpdateAddressDocumentsFlow } from './openUpdateAddress';
import { updateAddressPendingScreen, updateAddressSuccessScreen } from './updateAddressScreens';
import { useWaitForPoaStatusUpdate } from './useWaitForPoaStatusUpdate';

const TRACK = 235;
/** Of the button that comes in the bar's place. */
const BUTTON_AREA = 96;

type Props = { ImageComponent: ComponentType; title: string; description: string; onOk?: () => void };

/** The check and its outcomes stand on the same lines. */
function UpdateAddressVerificationStatusContent({ ImageComponent, title, description, onOk }: Props) {
  const translate = useTranslate();
  const { positive } = useColors();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', paddingBottom: onOk ? undefined : BUTTON_AREA }}
      bottomActionsProps={onOk && { primaryButton: { text: translate('UIControls.OK'), onPress: onOk } }}
    >
      <PresentationView ImageComponent={ImageComponent} title={title} subtitle={description} />
      {!onOk && (
        <CoreView position="absolute" bottom={BUTTON_AREA / 2} left={0} right={0} alignItems="center">
          <CoreView width={TRACK} height={6} borderRadius={3} backgroundColor="stroke" role="progressbar">
            <LinearBounceLoader color={positive} width={65} containerWidth={TRACK} />
          </CoreView>
        </CoreView>
      )}
    </CoreScrollView>
  );
}

export function UpdateAddressLoading({ navigation }: ScreenProps) {
  const translate = useTranslate();
  // In this page's place, also beneath what the customer has opened meanwhile: else it would go on for ever there.
  const openSuccess = useBoundScreenOpener(updateAddressSuccessScreen.open);
  const openPending = useBoundScreenOpener(updateAddressPendingScreen.open);
  useSuspendIdentityVerificationFlow();
  useWaitForPoaStatusUpdate((status) => {
    if (status === 'REQUIRED') {
      navigation?.close();
      void openUpdateAddressDocumentsFlow();
    } else void (status === 'VERIFIED' ? openSuccess : openPending)({}, { behaviour: 'replace-all' });
  });
  return (
    <UpdateAddressVerificationStatusContent
      ImageComponent={IdVerificationImage}
      title={translate('update-address.checking')}
      description={translate('identity-verification.pending.selfie.description')}
    />
  );
}

export function UpdateAddressPending({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const close = () => navigation?.close();
  // What it says is soon out of date.
  useFocusEffect(() => close, [], { ignoreAppStateChanges: true });
  return (
    <UpdateAddressVerificationStatusContent
      ImageComponent={LoadingImage}
      title={translate('UIControls.updateAddress')}
      description={translate('identity-verification.update.poa-upload-success')}
      onOk={close}
    />
  );
}

export const UpdateAddressSuccess = ({ navigation }: ScreenProps) => (
  <UpdateAddressVerificationStatusContent
    ImageComponent={LocationImage}
    title={useTranslate()('identity-verification.poa.address-confirmed')}
    description={useTranslate()('update-address.confirmed')}
    onOk={() => navigation?.close()}
  />
);
