/*
 * Introduces a request by another broker to move the customer's holdings. The transfer supplies
 * the broker's name and, together with the rule for ISAs, decides which consent text is shown,
 * while the account's trading type decides which details screen the button opens.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { TransferoutImage } from '@/core/ui/images/moneyImages';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useAccountTradingType } from '@/store/customer/customer';
import { useIsIsaMovedAsCash } from '../transferRules';
import {
  type OutgoingTransferParams,
  outgoingPortfolioTransferDetailsScreen,
  sippOutgoingPortfolioTransferDetailsScreen,
} from './outgoingTransferScreens';
import { useOutgoingPortfolioTransfer } from './transferDetailsList';

/** Somebody has asked for what the customer has here. */
export function OutgoingPortfolioTransferIntroScreenContent({ transferId, sourceUI }: ScreenProps<OutgoingTransferParams>) {
  const translate = useTranslate();
  const transfer = useOutgoingPortfolioTransfer(transferId);
  // Undefined while there is no transfer to read from; the description then uses the wording
  // without a name, so the page needs no loader.
  const name = transfer?.externalBroker.prettyName;
  const tradingType = useAccountTradingType();
  const isIsaMovedAsCash = useIsIsaMovedAsCash();
  // Either is enough: a transfer of type CASH, or an ISA that is moved as cash whatever type the
  // transfer has.
  const isCashOnly = transfer?.type === 'CASH' || isIsaMovedAsCash;
  // A trading type that isn't known yet counts as not being a pension and leads to the ordinary
  // details.
  const details = tradingType === 'SIPP' ? sippOutgoingPortfolioTransferDetailsScreen : outgoingPortfolioTransferDetailsScreen;
  return (
    <CoreScrollView
      contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: 20 }}
      bottomActionsProps={{
        primaryButton: {
          text: translate('portfolio-transfer.out.intro.button'),
          onPress: () => details.open({ transferId, sourceUI }),
          testID: 'see-outgoing-transfer',
        },
      }}
    >
      <CoreView alignItems="center">
        <TransferoutImage forceDimensions={{ width: 200, height: 200 }} />
      </CoreView>
      <PageTitle
        isBelowPicture
        description={
          name
            ? translate('portfolio-transfer.out.intro.description', { broker: name })
            : translate('portfolio-transfer.out.intro.description.no-name')
        }
      >
        {translate('portfolio-transfer.out.intro.title')}
      </PageTitle>
      <FeatureList id={isCashOnly ? 'portfolio-transfer-out-consent-cash' : 'portfolio-transfer-out-consent'} />
    </CoreScrollView>
  );
}
