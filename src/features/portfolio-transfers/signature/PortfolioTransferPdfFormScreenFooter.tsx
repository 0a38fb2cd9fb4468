import { useTranslate } from '@/core/l10n/useTranslate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { useOneAtATime } from '@/core/util/hooks';
import { signatureScreen } from './signatureScreen';

type Props = {
  /** Nobody signs what they can't read. */
  isFormLoaded: boolean;
  /** Above the button that sends it: what happens then. */
  consequence?: string;
  /** One that was signed before has no answer yet. */
  isSending?: boolean;
  /** Once that takes long. */
  waitingText?: string;
  onSigned: (signatureDataUrl: string) => Promise<unknown>;
};

/** Beneath a form that waits for the customer's signature. */
export function PortfolioTransferPdfFormScreenFooter({ isFormLoaded, consequence, isSending, waitingText, onSigned }: Props) {
  const translate = useTranslate();
  const sign = useOneAtATime(async () => {
    const signature = await ask(signatureScreen, { description: consequence });
    if (signature) await onSigned(signature);
  });
  return (
    <BottomActions
      description={waitingText ?? translate('portfolio-transfer.form.read-it')}
      primaryButton={{
        text: translate('portfolio-transfer.sign'),
        disabled: !isFormLoaded,
        loading: isSending,
        onPress: sign,
        testID: 'sign-transfer-form',
      }}
    />
  );
}
