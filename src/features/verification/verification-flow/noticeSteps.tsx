import type { ComponentType } from 'react';
import { type Translate, translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type CustomerActivationState, getIsDocumentRequiredOrWithFeedback } from '@/core/schemas/activationState';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { IdVerificationImage, IdVerificationOkImage, LocationImage, ProfileVerifiedImage } from '@/core/ui/images/identityImages';
import { LoadingImage, NegativeImage } from '@/core/ui/images/outcomeImages';
import { getTownWithPostcode } from '@/features/customer-details/addressTexts';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { type FlowPresentationStepInput, FlowPresentationStepScreenContent } from '@/features/flows/FlowPresentationStepScreenContent';
import { assertIsFlow } from '@/features/flows/flowsSlice';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { getCustomerUuid, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { retrieveCustomerAccounts, retrieveCustomerAddress } from '@/store/customer/customerRecords';
import { getBavProvider, getIsBankAccountVerificationActive, getSelectedBavMethod } from '../bank-account/bankAccountVerification';
import { getDocumentFeedback, getLocalizedPoaUploadDescription } from '../documents/documentFeedback';
import { getIsAddressExpiring, setIsAddressExpiring } from '../documents/expiringAddress';
import { getIdUploadDocument } from '../documents/getIdUploadDocument';
import { type IdUploadStepInput, IdUploadStepScreenContent } from '../documents/IdUploadStepScreenContent';
import { createVerificationStep, logVerificationStep } from './createVerificationStep';
import { readVerificationFacts } from './verificationFacts';
import { type VerificationAnswers, type VerificationStepName, verificationSteps } from './verificationSteps';

type Notice = {
  Image: ComponentType;
  SubtitleTextComponent?: FlowPresentationStepInput['SubtitleTextComponent'];
  getInput?: (
    translate: Translate,
    state: CustomerActivationState,
  ) => Omit<FlowPresentationStepInput, 'ImageComponent'> | IdUploadStepInput;
  isLogged?: boolean;
} & Partial<FlowStepBehaviour>;

/** As the customer wrote it. */
const Address = (props: CoreTextProps) => <CoreText.ContentStrong {...props} plain color="brand" />;

async function fetchAddress(): Promise<string> {
  const address = await retrieveCustomerAddress({ ignoreCache: true });
  if (!address.ok) throw address.error;
  const { addressLine1, ...place } = address.data ?? {};
  return [addressLine1, getTownWithPostcode(place)].filter(Boolean).join(', ');
}

type PoaUploadStepInput = { title?: string; subtitle?: string; address: string };

/** With the address that the document has to show. */
const PoaUploadStepScreenContent = ({ route }: FlowStepScreenProps<PoaUploadStepInput>) => (
  <FlowStepContent route={route} centerContentWhenNotScrollable onNextPress={() => completeFlowStep(route.name)}>
    <PresentationView ImageComponent={LocationImage} title={route.params.title} subtitle={route.params.subtitle} />
    <Address textAlign="center">{route.params.address}</Address>
  </FlowStepContent>
);

/** With a way to ask why. */
const RejectedStepScreenContent = ({ route }: FlowStepScreenProps<{ title: string; subtitle: string }>) => {
  const translate = useTranslate();
  return (
    <FlowStepContent
      route={route}
      centerContentWhenNotScrollable
      nextButtonCustomText={translate('UIControls.OK')}
      onNextPress={() => completeFlowStep(route.name)}
      bottomActionsProps={{
        secondaryButton: {
          text: translate('MoreViewController.contactUs'),
          onPress: () => openSupportChatConversationsScreen('identity-rejected'),
          testID: 'ask-why-rejected',
        },
      }}
    >
      <PresentationView ImageComponent={NegativeImage} title={route.params.title} subtitle={route.params.subtitle} />
    </FlowStepContent>
  );
};

/** Another account of theirs may be older. */
async function hasOpenAccount(): Promise<boolean> {
  if (getIsAccountReadyToTrade()) return true;
  const accounts = await retrieveCustomerAccounts();
  return accounts.ok && accounts.data.LIVE.some(({ readyToTrade }) => readyToTrade);
}

const createNotice = (
  name: VerificationStepName,
  { Image, SubtitleTextComponent, getInput, isLogged = false, ...own }: Notice,
): FlowStepBehaviour =>
  createVerificationStep(name, {
    screenComponent: ({ route }: FlowStepScreenProps<FlowPresentationStepInput>) => (
      <FlowPresentationStepScreenContent
        route={{ ...route, params: { ...route.params, ImageComponent: Image, SubtitleTextComponent, hasNextButton: true } }}
      />
    ),
    prepareData(state) {
      assertIsFlow(state, 'identity-verification', name);
      const { activationState } = state.customFlowData;
      return activationState && { step: verificationSteps.toStepId(name), input: getInput?.(translate, activationState), state: {} };
    },
    onWillAppear: isLogged ? (state) => logVerificationStep(name, state) : undefined,
    ...own,
  });

export const noticeSteps = {
  'id-upload': createNotice('id-upload', {
    Image: IdVerificationImage,
    screenComponent: IdUploadStepScreenContent,
    getInput: (translate, state) => ({
      provider: state.idProvider,
      verifiesBankAccount: getIsBankAccountVerificationActive(state),
      title: translate('identity-verification.id-upload.title'),
      subtitle:
        getDocumentFeedback(translate, 'id', getIdUploadDocument(state)) ?? translate('identity-verification.id-upload.description'),
    }),
    // Who has sent the transfer comes back to the wait for it, and finds the other way behind it.
    canCompleteWithoutUserInput: ({ input }) => (input as IdUploadStepInput).verifiesBankAccount && getBavProvider() === 'ZELV',
    shouldBackfillNavigationStackAfterAutoComplete: () => true,
    getOutputFromInputAndState({ input, state }: { input: IdUploadStepInput; state: Parameters<typeof getSelectedBavMethod>[0] }) {
      const bankAccountVerificationProvider = input.verifiesBankAccount ? getSelectedBavMethod(state) : undefined;
      const output: VerificationAnswers['id-upload'] = {
        bankAccountVerificationProvider,
        // They have been told before where to send the transfer.
        isPendingBankAccountVerification: bankAccountVerificationProvider === 'ZELV' && getBavProvider() === 'ZELV',
      };
      return { step: verificationSteps.toStepId('id-upload'), output };
    },
  }),
  'poa-upload': createNotice('poa-upload', {
    Image: LocationImage,
    screenComponent: PoaUploadStepScreenContent,
    async prepareData(state) {
      const { poa } = readVerificationFacts(state).activationState.documents;
      const input: PoaUploadStepInput = {
        title: translate('identity-verification.poa-upload.title'),
        subtitle: getLocalizedPoaUploadDescription(translate, poa),
        address: await fetchAddress(),
      };
      return { step: verificationSteps.toStepId('poa-upload'), input, state: {} };
    },
    onWillAppear(state) {
      const { poa } = readVerificationFacts(state).activationState.documents;
      logVerificationStep('poa-upload', state, { isFeedback: getIsDocumentRequiredOrWithFeedback(poa) });
    },
  }),
  'id-update-success': createNotice('id-update-success', {
    Image: IdVerificationOkImage,
    getInput: (translate) => ({
      title: translate('identity-verification.id-update.success'),
      customButtonText: translate('UIControls.OK'),
    }),
  }),
  rejected: createNotice('rejected', {
    Image: NegativeImage,
    screenComponent: RejectedStepScreenContent,
    async prepareData(state) {
      const feedback = state.flow === 'identity-verification' ? state.customFlowData.activationState?.feedback : undefined;
      const key = (await hasOpenAccount()) ? 'rejected.has-account' : 'rejected';
      const input = {
        title: translate(`identity-verification.${key}.title`),
        subtitle: translate([`identity-verification.rejected.${feedback}`, `identity-verification.${key}.description`]),
      };
      return { step: verificationSteps.toStepId('rejected'), input, state: {} };
    },
    isLogged: true,
  }),
  'update-address-intro': createNotice('update-address-intro', {
    Image: LocationImage,
    getInput: (translate) => ({
      title: translate('UIControls.updateAddress'),
      subtitle: translate('identity-verification.update-poa-intro.description'),
    }),
  }),
  'update-address-pending': createNotice('update-address-pending', {
    Image: LoadingImage,
    getInput: (translate) => ({
      title: translate('UIControls.updateAddress'),
      subtitle: translate('identity-verification.update.poa-upload-success'),
      customButtonText: translate('UIControls.OK'),
    }),
  }),
  'update-address-success': createNotice('update-address-success', {
    Image: LocationImage,
    SubtitleTextComponent: Address,
    async prepareData() {
      const uuid = getCustomerUuid();
      if (!uuid) throw new Error("Missing data 'customerUuid'");
      const address = await fetchAddress();
      const wasExpiring = getIsAddressExpiring(uuid);
      setIsAddressExpiring(uuid, false);
      const input = {
        title: translate(
          wasExpiring ? 'identity-verification.poa.address-update-confirmed' : 'identity-verification.poa.address-confirmed',
        ),
        subtitle: address,
        customButtonText: translate('UIControls.OK'),
      };
      return { step: verificationSteps.toStepId('update-address-success'), input, state: {} };
    },
  }),
  'source-of-wealth-success': createNotice('source-of-wealth-success', {
    Image: ProfileVerifiedImage,
    getInput: (translate) => ({ title: translate('sow.success.updated'), customButtonText: translate('UIControls.done') }),
    onDidCompleteLogging: (after) => logVerificationStep('source-of-wealth-success', after),
  }),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
