/*
 * Shows the bank account to which money in one currency is to be sent, with the payment reference
 * and, if known, the amount. The outer component fetches the accounts and picks the one for the
 * currency; until it is there, the same form is drawn with blank rows, so loading and loaded share
 * one layout. Pressing the reference or a loaded row copies its text. If the fetch ends without a
 * matching account, a retry takes the place of the form.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { BankDetails } from '@/core/schemas/depositMethods';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Icon } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { useAccountId } from '@/store/customer/customer';
import { type KeyValueRow, getBankAccountAsKeyValueItems } from './bank-account/bankTransferDetails';
import { useGetDepositBankTransferBankDetails } from './depositEndpoints';

/**
 * A missing title leaves out the header, and a missing amount leaves out the note about how much
 * to send.
 */
type Props = { currency: string; title?: string; transferAmount?: number };

/** Where to send money in that currency, and the reference by which it is found. */
export function BankTransfer(props: Props) {
  const { currency } = props;
  const { data, isLoadingWithNoData, refresh } = useGetDepositBankTransferBankDetails(
    {},
    {
      // The endpoint returns accounts for several currencies. The first match becomes data;
      // without a match data is undefined, the same as after a failure.
      select: (accounts) => accounts.find((account) => account.currency === currency),
    },
  );
  // Also where the service names no account in that currency.
  if (!data && !isLoadingWithNoData) return <Retry minHeight={150} onRetry={refresh} />;
  // The key changes from loading to filled when the details arrive, so React mounts a new FadeIn
  // and the filled form doesn't just replace the blank one inside the old wrapper.
  return (
    <CoreAnimations.FadeIn key={data ? 'filled' : 'loading'}>
      {data ? <BankTransferBankDetails {...props} bankDetails={data} /> : <BankTransferBankDetailsLoader {...props} />}
    </CoreAnimations.FadeIn>
  );
}

/**
 * The hook call sits in the argument list but still runs at each render, unconditionally, as React
 * requires.
 */
export function BankTransferBankDetails({ bankDetails, ...props }: Props & { bankDetails: BankDetails }) {
  return <Form {...props} rows={getBankAccountAsKeyValueItems(bankDetails, useTranslate())} />;
}

/**
 * Seven blank rows that hold the place of the real ones. The ids run from loading-item-0 to
 * loading-item-6 and have to differ, because the form uses testID as the React key.
 */
const loadingRows: KeyValueRow[] = Array.from({ length: 7 }, (_, index) => ({
  keyText: '',
  valueText: '',
  testID: `loading-item-${index}`,
}));

/**
 * Takes the same props as the loaded version, so title, amount and reference are already readable
 * while the bank details load.
 */
export const BankTransferBankDetailsLoader = (props: Props) => <Form {...props} rows={loadingRows} isLoading />;

/**
 * Serves both the loading and the loaded state. While loading, the rows have no copy icon and no
 * press handler, so blank text can't be copied. A row copies its copyableText if it has one and
 * otherwise what it shows, which lets the shown text be formatted differently. The amount is
 * tested with a double negation, since a plain 0 would be rendered as a child instead of being
 * left out.
 */
function Form({ title, currency, transferAmount, rows, isLoading }: Props & { rows: readonly KeyValueRow[]; isLoading?: boolean }) {
  const translate = useTranslate();
  // Formats in the currency of the transfer, which needn't be the one the customer's account is
  // kept in.
  const format = useCurrencyFormatter('monetary-precision', currency);
  // Made into text once, so that what is shown, read out by a screen reader and copied is the
  // same.
  const reference = String(useAccountId() ?? -1);
  return (
    <CoreView>
      {title !== undefined && <GroupHeader title={title} compact />}
      <CoreView marginHorizontal={20} padding={15} gap={10} borderRadius={20} backgroundColor="altBackground">
        <CoreView gap={20}>
          {!!transferAmount && (
            <InfoRow
              title={translate('payments.deposit.bank-transfer.amount.title', { amount: format(transferAmount) })}
              description={translate('payments.deposit.bank-transfer.amount.description')}
            />
          )}
          <InfoRow title={translate('label.payment-reference')} description={translate('BankWire.makeTransfer.description')} />
        </CoreView>
        <CoreRow
          justifyContent="space-between"
          height={60}
          paddingHorizontal={15}
          borderRadius={15}
          backgroundColor="mainBackground"
          aria-label={`${translate('label.payment-reference')}, ${reference}`}
          onPress={() => copyToClipboard(reference)}
          testID="reference-code"
        >
          <CoreText.Subheading plain monospacedDigits weight={600} letterSpacing={2} color="brand">
            {reference}
          </CoreText.Subheading>
          <Icon name="copy" size={20} color="altIcon" />
        </CoreRow>
      </CoreView>
      <CoreView marginTop={20} marginHorizontal={20} borderRadius={20} backgroundColor="altBackground" overflow="hidden">
        <Skeleton.Container color="stroke">
          {rows.map(({ keyText, valueText, copyableText = valueText, testID }, index) => (
            <KeyValueItem.Vertical
              key={testID}
              keyText={keyText}
              valueText={valueText}
              loading={isLoading}
              paddingHorizontal={20}
              bottomSeparator={index < rows.length - 1}
              rightIcon={isLoading ? undefined : 'copy'}
              rightIconAlignment="right"
              onPress={isLoading ? undefined : () => copyToClipboard(copyableText)}
              testID={testID}
            />
          ))}
        </Skeleton.Container>
      </CoreView>
    </CoreView>
  );
}

/**
 * The title may shrink, so a long one wraps beside the icon instead of pushing out of the row.
 */
const InfoRow = ({ title, description }: { title: string; description: string }) => (
  <CoreView>
    <CoreRow gap={8} minHeight={32}>
      <Icon name="info" size={20} color="brand" />
      <CoreText.ContentStrong flexShrink={1} lineHeight="compact">
        {title}
      </CoreText.ContentStrong>
    </CoreRow>
    <CoreText.FinePrint>{description}</CoreText.FinePrint>
  </CoreView>
);
