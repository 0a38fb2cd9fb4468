import { useCallback, useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { prepareFlowStepLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CustomerBankAccountVerificationProvider } from '@/core/schemas/activationState';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { setStepStateCreator } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { PaymentMethodAvatar } from '@/features/payments/PaymentMethodAvatar';
import { useUpdateBavVerificationProvider } from '../identityCheckEndpoints';
import { verificationSteps } from '../verification-flow/verificationSteps';
import { shouldForceInternalBav } from './bankAccountVerification';

const step = verificationSteps.toStepId('id-upload');
const ways = {
  FOURTHLINE: { name: 'instant', mark: 'INSTANT_BANKING' },
  ZELV: { name: 'standard', mark: 'BANK' },
} as const;

type Props = { provider: CustomerBankAccountVerificationProvider; loading: boolean; disabled: boolean; onPress: () => unknown };

function BankTransferOption({ provider, ...props }: Props) {
  const translate = useTranslate();
  const { name, mark } = ways[provider];
  const Picture = useCallback(() => <PaymentMethodAvatar paymentMethodType={mark} size={50} />, [mark]);
  return (
    <ListItem.RightArrow
      title={translate(`identity-verification.verify-bank-account.${name}-bank-transfer.title`)}
      description={translate(`identity-verification.verify-bank-account.${name}-bank-transfer.description`)}
      LeftColumnContentComponent={Picture}
      borderRadius={20}
      borderWidth={1}
      borderColor="stroke"
      testID={`identity-verification-${name}-bank-transfer`}
      {...props}
    />
  );
}

/** How the customer shows that their bank account is theirs. */
export function BankAccountVerificationButtons() {
  const [pressed, setPressed] = useState<CustomerBankAccountVerificationProvider>();
  const isPreparing = useReduxState(selectIsLoading(prepareFlowStepLoader));
  const { execute, isLoading } = useUpdateBavVerificationProvider();
  const isBusy = isPreparing || isLoading;

  const choose = async (provider: CustomerBankAccountVerificationProvider) => {
    setPressed(provider);
    dispatch(setStepStateCreator(step)({ selectedBankAccountVerificationProvider: provider }));
    // A transfer to the service is recorded once the customer knows where to send it.
    const result = provider === 'FOURTHLINE' ? await execute({ body: { provider } }) : undefined;
    if (result && !result.ok) return result.error.handle();
    completeFlowStep(step);
  };
  const providers = shouldForceInternalBav() ? (['ZELV'] as const) : (['FOURTHLINE', 'ZELV'] as const);
  return (
    <CoreView gap={10} marginTop={20} alignSelf="stretch">
      {providers.map((provider) => (
        <BankTransferOption
          key={provider}
          provider={provider}
          loading={isBusy && pressed === provider}
          disabled={isBusy}
          onPress={() => choose(provider)}
        />
      ))}
    </CoreView>
  );
}
