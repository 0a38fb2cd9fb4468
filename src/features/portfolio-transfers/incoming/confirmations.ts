import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { WarningColorBlueImage } from '@/core/ui/images/outcomeImages';
import { type Result, err, ok } from '@/core/util/result';
import { getAccountTradingType } from '@/store/customer/customer';
import { getBrokerEquityAccountSettings } from '../brokers/brokerSettings';
import {
  incomingPortfolioTransferRequestRequiredFlyout,
  incomingPortfolioTransferSippConfirmationFlyout,
} from '../incomingTransferScreens';
import { findSimilarTransfer } from '../signature/sendSigned';
import type { PortfolioTransferBroker } from '../transferRecords';

// What the customer has to know before they go on

/** Answers once the flyout has closed, whatever closed it. */
async function isConfirmed(askWith: (onConfirm: () => void) => Promise<unknown>): Promise<boolean> {
  let isTold = false;
  await askWith(() => void (isTold = true));
  return isTold;
}

/** Only a pension asks something here. */
export const useIncomingTransferIntroConfirmation = () => (): Promise<boolean> =>
  getAccountTradingType() === 'SIPP'
    ? isConfirmed((onContinue) => ask(incomingPortfolioTransferSippConfirmationFlyout, { onContinue }))
    : Promise.resolve(true);

/** With some brokers the customer has to ask for the transfer themselves. */
export const acknowledgeIncomingPortfolioTransferRequestRequiredWarning = (broker: PortfolioTransferBroker): Promise<boolean> =>
  getAccountTradingType() === 'EQUITY' && getBrokerEquityAccountSettings(broker)?.transferRequestWithOtherBrokerRequired
    ? isConfirmed((onConfirm) => ask(incomingPortfolioTransferRequestRequiredFlyout, { onConfirm }))
    : Promise.resolve(true);

type Warning = { title: string; subtitle: string; confirm: string };

/** However it closes, only the button that confirms does. */
const confirmWarning = ({ title, subtitle, confirm }: Warning): Promise<boolean> =>
  ask(presentationFlyout, {
    ImageComponent: WarningColorBlueImage,
    title,
    subtitle,
    primaryButton: { text: translate('UIControls.cancel'), onPress: (close) => close() },
    secondaryButton: { text: confirm, onPress: (close) => close('confirmed'), testID: 'confirm-warning' },
  }).then((answer) => answer === 'confirmed');

/** The other broker sells everything first. */
export async function waitForCashDisclaimerConfirmation({
  isInSpecieTransferEnabled,
}: {
  isInSpecieTransferEnabled: boolean;
}): Promise<Result<undefined, Error>> {
  const isAccepted = await confirmWarning({
    title: translate('portfolio-transfer.incoming.cash.disclaimer.title'),
    subtitle: translate(
      isInSpecieTransferEnabled
        ? 'portfolio-transfer.incoming.cash.disclaimer.description.suggest-in-specie'
        : 'portfolio-transfer.incoming.cash.disclaimer.description.default',
    ),
    confirm: translate('portfolio-transfer.incoming.cash.disclaimer.confirm'),
  });
  return isAccepted ? ok() : err(new Error('User cancelled the operation'));
}

export const acknowledgeIncomingSippPortfolioTransferWarning = (): Promise<boolean> =>
  confirmWarning({
    title: translate('portfolio-transfer.incoming.sipp.warning.title'),
    subtitle: translate('portfolio-transfer.incoming.sipp.warning.description'),
    confirm: translate('portfolio-transfer.incoming.sipp.warning.confirm'),
  });

/** A customer may well move two accounts from one broker; the same one can't move twice. */
export async function confirmSecondTransfer(): Promise<boolean> {
  const similar = await findSimilarTransfer();
  if (!similar.ok) {
    similar.error.handle();
    return false;
  }
  if (!similar.data) return true;
  return confirmWarning({
    title: translate('portfolio-transfer.incoming.second.title', { broker: similar.data.externalBroker.prettyName }),
    subtitle: translate('portfolio-transfer.incoming.second.description'),
    confirm: translate('portfolio-transfer.incoming.second.confirm'),
  });
}
