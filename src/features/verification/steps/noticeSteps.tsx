import type { ComponentType } from 'react';
import { type Translate, translate } from '@/core/l10n/translate';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { IdVerificationImage, IdVerificationOkImage, LocationImage, ProfileVerifiedImage } from '@/core/ui/images/identityImages';
import { LoadingImage, NegativeImage } from '@/core/ui/images/outcomeImages';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { type FlowPresentationStepInput, FlowPresentationStepScreen } from '@/features/flows/FlowPresentationStepScreen';
import { assertIsFlow } from '@/features/flows/flowsSlice';
import { getDocumentFeedback, getLocalizedPoaUploadDescription } from '../documentFeedback';
import { getIdUploadDocument } from '../getIdUploadDocument';
import type { VerificationStepName } from '../verificationSteps';
import { verificationSteps } from '../verificationSteps';
import { createVerificationStep, logVerificationStep } from './createVerificationStep';
import { type IdUploadStepInput, IdUploadStepScreen } from './IdUploadStepScreen';

type Notice = {
  Image: ComponentType;
  getInput: (translate: Translate, state: CustomerActivationState) => Omit<FlowPresentationStepInput, 'ImageComponent'> | IdUploadStepInput;
  isLogged?: boolean;
} & Partial<FlowStepBehaviour>;

const createNotice = (name: VerificationStepName, { Image, getInput, isLogged = false, ...own }: Notice): FlowStepBehaviour =>
  createVerificationStep(name, {
    screenComponent: ({ route }: FlowStepScreenProps<FlowPresentationStepInput>) => (
      <FlowPresentationStepScreen route={{ ...route, params: { ...route.params, ImageComponent: Image, hasNextButton: true } }} />
    ),
    prepareData(state) {
      assertIsFlow(state, 'identity-verification', name);
      const { activationState } = state.customFlowData;
      return activationState && { step: verificationSteps.toStepId(name), input: getInput(translate, activationState), state: {} };
    },
    onWillAppear: isLogged ? (state) => logVerificationStep(name, state) : undefined,
    ...own,
  });

export const noticeSteps = {
  'id-upload': createNotice('id-upload', {
    Image: IdVerificationImage,
    screenComponent: IdUploadStepScreen,
    getInput: (translate, state) => ({
      provider: state.idProvider,
      title: translate('identity-verification.id-upload.title'),
      subtitle:
        getDocumentFeedback(translate, 'id', getIdUploadDocument(state)) ?? translate('identity-verification.id-upload.description'),
    }),
  }),
  'poa-upload': createNotice('poa-upload', {
    Image: LocationImage,
    getInput: (translate, { documents }) => ({
      title: translate('identity-verification.poa-upload.title'),
      subtitle: getLocalizedPoaUploadDescription(translate, documents.poa),
    }),
    isLogged: true,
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
    getInput: (translate, { feedback }) => ({
      title: translate('identity-verification.rejected.title'),
      subtitle: translate([`identity-verification.rejected.${feedback}`, 'identity-verification.rejected.description']),
      customButtonText: translate('UIControls.OK'),
    }),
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
  'source-of-wealth-success': createNotice('source-of-wealth-success', {
    Image: ProfileVerifiedImage,
    getInput: (translate) => ({ title: translate('sow.success.updated'), customButtonText: translate('UIControls.done') }),
    onDidCompleteLogging: (after) => logVerificationStep('source-of-wealth-success', after),
  }),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
