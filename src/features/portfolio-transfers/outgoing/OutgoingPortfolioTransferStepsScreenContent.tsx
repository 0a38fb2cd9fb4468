/*
 * Explains how to move holdings to another broker and lists the account numbers needed for it. The
 * page itself is static apart from a note on ISAs that move as cash. AccountNumbers loads the
 * customer's accounts by itself, so the explanation is readable while they are on their way or
 * when they fail to load.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { FeatureList } from '@/core/ui/components/FeatureList';
import { Missing } from '@/core/ui/components/Missing';
import { shareText } from '@/core/ui/components/share';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { TransferoutImage } from '@/core/ui/images/moneyImages';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { sortBy } from '@/core/util/collections';
import { useAccountTradingType } from '@/store/customer/customer';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { IsaInSpecieRollOut, TransfersDisclaimer } from '../dashboard/disclaimers';
import { OutgoingTransfersAccountsOrderByTradingType } from '../incomingTransferFlow';
import { useIsIsaMovedAsCash } from '../transferRules';

/** What the other broker asks for. */
function AccountNumbers() {
  const translate = useTranslate();
  // An account whose type isn't known yet is treated as UNKNOWN, for which the order is empty, so
  // no numbers are listed.
  const order = OutgoingTransfersAccountsOrderByTradingType[useAccountTradingType() ?? 'UNKNOWN'];
  const answer = useRetrieveCustomerAccounts();
  // Takes the place of the numbers alone; the rest of the page stays.
  if (!answer.data) return <Missing of={[answer]} flex="unset" />;
  // The order serves twice, as a filter and as the sort key. With a CASH_ISA open and live
  // accounts EQUITY, ISA and CASH_ISA, the keys are 2, 1 and 0, so the list reads CASH_ISA, ISA,
  // EQUITY. A SIPP lists nothing but SIPP accounts. The filter has to come first: a type outside
  // the order would get -1 and sort to the top.
  const accounts = sortBy(
    answer.data.LIVE.filter(({ tradingType }) => order.includes(tradingType)),
    ({ tradingType }) => order.indexOf(tradingType),
  ).map(({ id, tradingType }) => ({ number: String(id), name: translate(`Account.${tradingType}`) ?? '' }));
  // Sharing sends all the listed accounts as text, one "name: number" a line, while a press on a
  // number copies just that one.
  return (
    <CoreView>
      <GroupHeader
        disableLeftTitleSpacing
        disableRightTitleSpacing
        title={translate('portfolio-transfer.out.steps.accounts')}
        rightIcon="share-platform-mobile"
        onRightAreaPress={() => shareText({ text: accounts.map(({ name, number }) => `${name}: ${number}`).join('\n') })}
      />
      {accounts.map(({ name, number }) => (
        <KeyValueItem.HorizontalV2
          key={number}
          keyText={name}
          valueText={number}
          valueUnderline
          onValueAreaPress={() => copyToClipboard(number)}
        />
      ))}
    </CoreView>
  );
}

/** How holdings leave: the other broker asks for them, and the customer signs here. */
export function OutgoingPortfolioTransferStepsScreenContent() {
  const translate = useTranslate();
  // Decides on the cash note alone; the steps are the same either way.
  const isCashOnly = useIsIsaMovedAsCash();
  return (
    <CoreScrollView contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: 20 }} testID="outgoing-transfer-steps">
      <CoreView alignItems="center">
        <TransferoutImage forceDimensions={{ width: 180, height: 180 }} />
      </CoreView>
      <PageTitle isBelowPicture description={translate('portfolio-transfer.out.steps.description')}>
        {translate('portfolio-transfer.out.steps.title')}
      </PageTitle>
      <FeatureList id="portfolio-transfer-out" ordered />
      {isCashOnly && (
        <CoreView gap={5}>
          <CoreText.Caption textAlign="center" color="brand">
            {translate('portfolio-transfer.cash-transfers-only')}
          </CoreText.Caption>
          <IsaInSpecieRollOut
            onLinkPress={() => AmplitudeLogger.logEvent('portfolio-transfer-rollout-link-tapped', { sourceUI: 'outgoing-steps' })}
          />
        </CoreView>
      )}
      <TransfersDisclaimer />
      <AccountNumbers />
    </CoreScrollView>
  );
}
