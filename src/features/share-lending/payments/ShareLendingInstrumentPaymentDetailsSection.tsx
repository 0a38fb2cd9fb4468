/*
 * Draws the figures of a lending payment, for a whole day or for one instrument, as an amount
 * followed by key-value rows. Both screens share it: sectionType picks the explanation of the rate
 * and adds the ticker, ISIN and lent-out shares for an instrument. Null details mean that loading
 * is still going on, and the labels are then shown with placeholders for the values. It fetches no
 * payment itself, so the caller has to deal with errors before rendering it.
 */
import { formatNumberWithCloseToZeroRounding } from '@/core/l10n/formatNumberWithCloseToZeroRounding';
import { useAccountCurrencyFormatter, useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount, CurrencyAmountSkeleton } from '@/core/ui/CurrencyAmount';
import { Icon } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { readCalendarDate } from '@/core/util/calendarDate';
import { Dash } from '@/core/util/symbols';
import { useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import type { ShareLendingDailyPaymentDetailsResponse, ShareLendingInstrumentPaymentDetailsResponse } from '../shareLendingSchemas';

/**
 * A union, so that ticker and lentOutShares can be read only after sectionType was checked.
 * TypeScript keeps the two tied together even though the component destructures them, as long as
 * neither is reassigned.
 */
type Props =
  | { sectionType: 'general'; paymentDetails: ShareLendingDailyPaymentDetailsResponse | null }
  | { sectionType: 'instrument'; paymentDetails: ShareLendingInstrumentPaymentDetailsResponse | null };

const InfoIcon = () => <Icon name="info-small" size={16} color="altIcon" />;

/** What was paid, and for what: of a day's whole lending ("general") or of one instrument. */
export function ShareLendingInstrumentPaymentDetailsSection({ sectionType, paymentDetails: details }: Props) {
  const translate = useTranslate();
  const translateForDealer = useDealerSpecificTranslate();
  const currency = useAccountCurrencyCode();
  const formatDate = useDateFormatter('1 Jan 1970');
  const formatWeekday = useDateFormatter('custom', { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' });
  // The yearly rate gets a fixed two decimals. The daily one goes through a separate formatter
  // that keeps its precision, since it is so much smaller: 3.65% a year is about 0.01% a day, and
  // two decimals would leave hardly anything of it.
  const formatRate = usePercentFormatter('const-precision', 2);
  const formatExactRate = usePercentFormatter('keep-precision');
  const formatAmount = useAccountCurrencyFormatter('precision-2', 'never');
  const rateTitle = translateForDealer('label.interest-rate-apy');
  // The title repeats the label of the row that was pressed. The text has to be a string, hence
  // the fallback for a translation that yields nothing.
  const explainRate = infoFlyout.useOpen(() => ({
    title: rateTitle,
    text:
      translateForDealer(
        sectionType === 'general'
          ? 'share-lending.info.interest-rate-apy.message'
          : 'share-lending.info.instrument-interest-rate-apy.message',
      ) ?? '',
  }));

  // A missing or unreadable date comes back as a falsy value and isn't formatted, which is what
  // lets the lending period below filter it out.
  const day = (text: string | undefined) => {
    const date = readCalendarDate(text);
    return date && formatDate(date);
  };
  // Until there is a date, a single space is drawn in its line, so that the line keeps its height
  // and the amount below doesn't jump when the details arrive.
  const paidOn = readCalendarDate(details?.paymentDate);
  // With only one of the two dates the other leaves no dangling dash behind, and with neither the
  // text is empty.
  const lentOn = [day(details?.lendingDateStart), day(details?.lendingDateEnd)].filter(Boolean).join(' – ');
  // Strictly null: the rows show their placeholder for this case only, and not for a single value
  // that happens to be missing from loaded details.
  const loadingValue = details === null;
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingVertical={10} testID="share-lending-payment-details">
      <CoreText.DescriptionLight color="text2" lineHeight="compact">
        {paidOn ? formatWeekday.format(paidOn) : ' '}
      </CoreText.DescriptionLight>
      {details ? (
        <CurrencyAmount.ExtraLarge
          value={details.interest}
          currency={currency}
          precision={2}
          signDisplay="exceptZero"
          color="positive"
          testID="share-lending-payment-interest"
        />
      ) : (
        <CurrencyAmountSkeleton.ExtraLarge />
      )}
      <CoreView height={10} />
      {sectionType === 'instrument' && details && <InstrumentInfo ticker={details.ticker} />}
      <KeyValueItem.HorizontalV2 keyText={translate('label.lending-date')} valueText={lentOn} loadingValue={loadingValue} />
      <HorizontalSeparator />
      <KeyValueItem.HorizontalV2
        keyText={translate('label.date-received')}
        valueText={day(details?.paymentDate)}
        loadingValue={loadingValue}
      />
      <HorizontalSeparator />
      <KeyValueItem.HorizontalV2
        keyText={rateTitle}
        KeyRightComponent={InfoIcon}
        onKeyAreaPress={explainRate}
        valueText={details ? formatRate(details.interestRate) : undefined}
        loadingValue={loadingValue}
      />
      <HorizontalSeparator />
      <KeyValueItem.HorizontalV2
        keyText={translate('label.daily-interest-rate')}
        valueText={details ? formatExactRate(details.dailyInterestRate) : undefined}
        loadingValue={loadingValue}
      />
      <HorizontalSeparator />
      {sectionType === 'instrument' && <LentOutShares details={details} />}
      <KeyValueItem.HorizontalV2
        keyText={translate('label.lent-out-value')}
        valueText={details ? formatNumberWithCloseToZeroRounding(details.lentOutValue, formatAmount, true) : undefined}
        loadingValue={loadingValue}
      />
    </CoreView>
  );
}

/**
 * Mounted only once details are there, since it needs a ticker. An instrument the store doesn't
 * know shows dashes and keeps both rows in place.
 */
function InstrumentInfo({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  return (
    <>
      <KeyValueItem.HorizontalV2 keyText={translate('InstrumentInfo.ticker')} valueText={instrument?.shortName ?? Dash} />
      <HorizontalSeparator />
      <KeyValueItem.HorizontalV2 keyText={translate('InstrumentInfo.ISIN')} valueText={instrument?.isin ?? Dash} />
      <HorizontalSeparator />
    </>
  );
}

/**
 * Mounted while details are still null, unlike InstrumentInfo, so that its row already holds its
 * place during loading.
 */
function LentOutShares({ details }: { details: ShareLendingInstrumentPaymentDetailsResponse | null }) {
  const translate = useTranslate();
  // Hooks must run on every render, so a fallback ticker is looked up while there are no details.
  // The formatter made from it goes unused, as the value below is formatted only when details
  // exist.
  const format = useInstrumentQuantityFormatter(useInstrument(details?.ticker ?? ''));
  return (
    <>
      <KeyValueItem.HorizontalV2
        keyText={translate('label.lent-out-shares')}
        valueText={details ? format(details.lentOutShares) : undefined}
        loadingValue={details === null}
      />
      <HorizontalSeparator />
    </>
  );
}
