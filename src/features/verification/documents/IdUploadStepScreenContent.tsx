/*
 * Shows the step that leads into identity verification, in one of two forms chosen by
 * verifiesBankAccount. Without it, the flow's next button completes the step, and a box of photo
 * tips appears unless the provider is WEB_ID. With it, the bank account buttons take over: the
 * next button gets no handler and the tips stay hidden. All input comes from the route's params,
 * and the step keeps no state of its own.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { IdVerificationImage } from '@/core/ui/images/identityImages';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { BankAccountVerificationButtons } from '../bank-account/BankAccountVerificationButtons';

export type IdUploadStepInput = {
  title?: string;
  subtitle?: string;
  /**
   * Matters only for the tips: WEB_ID hides them, and an undefined provider still shows them.
   */
  provider: CustomerActivationState['idProvider'];
  verifiesBankAccount: boolean;
};

/**
 * Each entry is both the React key of its row and the ending of a translation key under
 * identity-verification.id-upload, so a new tip needs a text there and must be unique.
 */
const tips = ['valid-document', 'well-lit-room', 'use-your-camera'] as const;

export function IdUploadStepScreenContent({ route }: FlowStepScreenProps<IdUploadStepInput>) {
  const { title, subtitle, provider, verifiesBankAccount } = route.params;
  const translate = useTranslate();
  return (
    <FlowStepContent
      route={route}
      centerContentWhenNotScrollable
      onNextPress={verifiesBankAccount ? undefined : () => completeFlowStep(route.name)}
    >
      <PresentationView ImageComponent={IdVerificationImage} title={title} subtitle={subtitle} />
      {provider !== 'WEB_ID' && !verifiesBankAccount && (
        <CoreView borderRadius={20} borderWidth={1} borderColor="stroke" padding={20} gap={10}>
          {tips.map((tip) => (
            <CoreRow key={tip} gap={10}>
              <Icon name="circular-check" size={24} color="positive" />
              <CoreText.DescriptionLight flexShrink={1}>{translate(`identity-verification.id-upload.${tip}`)}</CoreText.DescriptionLight>
            </CoreRow>
          ))}
        </CoreView>
      )}
      {verifiesBankAccount && <BankAccountVerificationButtons />}
    </FlowStepContent>
  );
}
