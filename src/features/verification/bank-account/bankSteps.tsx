import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep, withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { BankTransfer } from '@/features/payments/BankTransfer';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { useUpdateBavVerificationProvider } from '../identityCheckEndpoints';
import { createVerificationStep, logVerificationStep } from '../verification-flow/createVerificationStep';
import { getVerificationAnswers } from '../verification-flow/verificationFacts';
import { type VerificationStepName, verificationSteps } from '../verification-flow/verificationSteps';
import { getBavProvider, transferTerms } from './bankAccountVerification';

const step = verificationSteps.toStepId('bank-details');

function BankDetailsStepScreenContent({ route }: FlowStepScreenProps<typeof transferTerms>) {
  const { currencyCode, minAmount } = route.params;
  return (
    <FlowStepContent
      route={route}
      contentContainerStyle={{ paddingHorizontal: 0, paddingTop: 0 }}
      nextButtonCustomText={useTranslate()('identity-verification.manual-transfer.continue')}
      onNextPress={() => completeFlowStep(route.name)}
    >
      <BankTransfer currency={currencyCode} transferAmount={minAmount} />
    </FlowStepContent>
  );
}

export const bankSteps = {
  'bank-details': createVerificationStep('bank-details', {
    screenComponent: BankDetailsStepScreenContent,
    prepareData: () => ({ step, input: transferTerms, state: {} }),
    canCompleteWithoutUserInput: (_entry, state) => getVerificationAnswers(state)['id-upload']?.isPendingBankAccountVerification === true,
    shouldBackfillNavigationStackAfterAutoComplete: () => true,
    onWillAppear: (state) => logVerificationStep('bank-details', state),
    async getOutputFromInputAndState() {
      // Nobody would expect the transfer of a customer whose choice wasn't recorded. Another device may have chosen since, and to choose
      // the same once more may begin the check anew.
      const result = await withPrepareFlowStepLoader(async () => {
        const state = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
        return !state.ok || getBavProvider() === 'ZELV' ? state : useUpdateBavVerificationProvider.execute({ body: { provider: 'ZELV' } });
      });
      if (!result.ok) throw result.error;
      return { step };
    },
  }),
} satisfies Partial<Record<VerificationStepName, FlowStepBehaviour>>;
