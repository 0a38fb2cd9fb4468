/*
 * Formats the interest that uninvested cash earns and prepares the flyouts that explain it. The
 * hooks read overview, promotion and translations while rendering, and the openers return a
 * function that shows what the latest render found. Until an overview has arrived they fall back
 * to the texts without a promotion. Rates are formatted with two fixed decimals, daily amounts by
 * their size.
 */
import { useCurrencyFormatter, useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import type { FormatNumber } from '@/core/l10n/numberFormatters';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { informationFlyout } from '@/core/ui/components/generalFlyouts';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { readDayOrMoment } from '@/core/util/calendarDate';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useGetInterestMonthlyDistributionEnabled, useGetInterestOnCashOverview } from './interestEndpoints';

/** A day's interest is often less than a cent: then with as many decimals as it takes. */
export function useInterestOnCashDailyInterestFormatter(currency: string | undefined): FormatNumber {
  // Both formatters are made on each render, since hooks can't be called inside the returned
  // function, where the value is first known.
  const format = useCurrencyFormatter('range-precision', currency, 2, 3);
  const formatSmall = useCurrencyFormatter('range-precision', currency, 2, 8);
  // 0.004 goes to the finer formatter, 0.01 and above to the usual one. Zero and negative amounts
  // are below the limit too, so they also get the finer one.
  return (value) => (value < 0.01 ? formatSmall(value) : format(value));
}

/**
 * An undefined or empty currency hands the endpoint null in place of a query; callers must expect
 * undefined data.
 */
const useOverview = (currency: string | undefined) => useGetInterestOnCashOverview(currency ? { query: { currency } } : null).data;

/** What a promotion of the account's own currency is good for. */
export function useInterestOnCashPromoEligibility() {
  // The promotion's presence counts only while the transfer-in flag is null or undefined: an
  // explicit false stays false even with a promotion. With no overview both results are false.
  const overview = useOverview(useAccountCurrencyCode());
  return {
    // A rate is promised only to who has it.
    isPromoApplicableForTransferIn: overview?.isPromoApplicableForTransferIn ?? overview?.promoInterest != null,
    isPromoForCurrentTaxYearFundsOnly: overview?.isPromoForCurrentTaxYearFundsOnly === true,
  };
}

export function useOpenInterestOnCashRateInfo(currency: string | undefined): () => void {
  const t = useDealerSpecificTranslate();
  const promo = useOverview(currency)?.promoInterest;
  const { isPromoForCurrentTaxYearFundsOnly } = useInterestOnCashPromoEligibility();
  const formatRate = usePercentFormatter('const-precision', 2);
  const formatDate = useDateFormatter('1 Jan 1970');
  // Stays empty without a promotion, which is what selects the plain text below. An expiry date
  // that can't be read reaches the formatter as NaN.
  const values = promo && {
    promoInterestRate: formatRate(promo.promoRate),
    baseInterestRate: formatRate(promo.baseRate),
    expiryDate: formatDate(readDayOrMoment(promo.expiryDate) ?? NaN),
  };
  const text = !values
    ? t('interest-on-cash.info.body.rate')
    : isPromoForCurrentTaxYearFundsOnly
      ? t('interest-on-cash.info.body.promo-rate-current-tax-year', values)
      : t('interest-on-cash.info.body.promo-rate', values);
  // Without a currency there is no title, and a missing translation leaves an empty text.
  return () => void infoFlyout.open({ title: currency && t('interest-on-cash.stats.rate', { currency }), text: text ?? '' });
}

const openInformation = (title: string | undefined, message: string | undefined) => void informationFlyout.open({ title, message });

export function useOpenInterestOnCashDailyInterestInfo(currency: string | undefined): () => void {
  const t = useTranslate();
  const translateForDealer = useDealerSpecificTranslate();
  const isPromoForCurrentTaxYearFundsOnly = useOverview(currency)?.isPromoForCurrentTaxYearFundsOnly;
  const { data: isMonthly } = useGetInterestMonthlyDistributionEnabled({});
  // While the answer about monthly distribution is still out, `isMonthly` is undefined and the
  // plain text is chosen. The tax-year variant exists only for monthly distribution.
  const key = !isMonthly
    ? 'interest-on-cash.info.body.daily-interest'
    : isPromoForCurrentTaxYearFundsOnly
      ? 'interest-on-cash.info.body.daily-interest.monthly-distribution.promo-current-tax-year'
      : 'interest-on-cash.info.body.daily-interest.monthly-distribution';
  return () => openInformation(t('interest-on-cash.stats.daily-interest'), translateForDealer(key));
}

/** Why some of the cash earns more than the rest. */
export function useOpenPromoEligibleCashInfo(baseRate: number): () => void {
  const t = useTranslate();
  const formatRate = usePercentFormatter('const-precision', 2);
  return () =>
    openInformation(
      t('interest-on-cash.dashboard.promo-eligibility.cash-info.title'),
      t('interest-on-cash.dashboard.promo-eligibility.cash-info.description', { baseInterestRate: formatRate(baseRate) }),
    );
}
