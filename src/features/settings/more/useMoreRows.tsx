/*
 * Decides which rows the More tab has for this customer, in the order in which they appear, and
 * what each shows and opens. All hooks run first, whether or not their row will be there, and
 * their results then go into one list in which a row that doesn't apply is false or undefined. The
 * last step takes those out. Values such as the interest rate come from requests of their own, so
 * a row can stand without its value until the answer is in.
 */
import type { ComponentType } from 'react';
import { useIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { selectPref } from '@/core/flags/prefsSlice';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { Icon } from '@/core/ui/Icon';
import { EarnInterestCashImage } from '@/core/ui/images/badgeImages';
import type { PressAction } from '@/core/ui/pressAction';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { openAccountBeneficiaries } from '@/features/beneficiaries/openAccountBeneficiaries';
import { manageFundsScreen } from '@/features/deposits/manageFundsScreens';
import { documentCentralScreen } from '@/features/history/documentCentralScreen';
import { openHistory } from '@/features/history/openHistory';
import { economicCalendarScreen } from '@/features/instrument-page/calendarScreens';
import { getShouldShowPortfolioTransfersItemInMoreTab } from '@/features/portfolio-transfers/transferRules';
import { portfolioTransfersDashboardScreen } from '@/features/portfolio-transfers/transferScreens';
import { priceAlertsScreen } from '@/features/price-alerts/priceAlertsScreen';
import { enterPromoCodesScreen } from '@/features/promotions/promoCodeScreens';
import { openShareLending } from '@/features/share-lending/openShareLending';
import { useGetShareLendingOverview } from '@/features/share-lending/shareLendingEndpoints';
import { useIsAccountEligibleForShareLending, useIsShareLendingAccepted } from '@/features/share-lending/shareLendingStatus';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { videosScreen } from '@/features/support/videosPlaylistScreen';
import { useIsEligibleForTaxOverview } from '@/features/tax/taxOverviewEndpoints';
import { taxOverviewScreen } from '@/features/tax/taxOverviewScreens';
import { howWeHoldYourCashScreen } from '@/features/wallets/howWeHoldYourCash';
import { useGetInterestConfig, useGetInterestOnCashOverview } from '@/features/wallets/interestEndpoints';
import { useIsInterestOffered } from '@/features/wallets/interestRules';
import { useOpenInterestOnCash } from '@/features/wallets/openInterestOnCash';
import {
  isTradingTypeSipp,
  useAccountCurrencyCode,
  useAccountTradingType,
  useAccountType,
  useCustomerState,
} from '@/store/customer/customer';
import { settingsScreen } from '../settings-list/settingsScreen';
import { getWebsiteUrl } from './getWebsiteUrl';
import { useMissingDetails } from './useMissingDetails';

export type MoreRow = {
  /**
   * Serves as both the key and the test id of the row, so it has to be unique in the list.
   */
  id: string;
  Icon: ComponentType;
  title: string;
  /** What holds now. */
  value?: string;
  /** It needs the customer. */
  isWarning?: boolean;
  onPress: PressAction;
};

/** All titles start on one line, beside the widest picture. */
const createIcon = (name: string) => () => <Icon name={name} size={24} containerSize={32} />;
/**
 * Made once, outside any component: an icon component created while rendering would be a new type
 * each time, and React would mount it afresh.
 */
const icons = {
  funds: createIcon('bank'),
  history: createIcon('history'),
  documents: createIcon('pdf'),
  settings: createIcon('settings-size-default'),
  lending: createIcon('money-plus-off-fill-off'),
  transfers: createIcon('portfoliotransfer-fill-no'),
  taxes: createIcon('doc'),
  calendar: createIcon('calendar-size-default'),
  alerts: createIcon('price-alerts'),
  cash: createIcon('info'),
  beneficiaries: createIcon('user-account-charity'),
  promoCodes: createIcon('actions-utilities-gift-circle-fill-multi'),
  website: createIcon('external-link'),
  videos: createIcon('play-video'),
  help: createIcon('headphones'),
};

/** Where the interest row stands, and what the cash earns. */
function useInterest(): { isShown: boolean; rate?: number } {
  // Called on a line of its own, so that it runs on each render. Behind an && it would be skipped
  // for some account types, and the order of hooks would change.
  const isEligible = useIsInterestOffered();
  // A cash ISA has a main tab for it.
  const isShown = ['ISA', 'CFD', 'EQUITY', 'CRYPTO', 'SIPP'].includes(useAccountTradingType() ?? '') && isEligible;
  const isPractice = useAccountType() === 'DEMO';
  // A practice account can have the row, but its configuration isn't asked for, so it never gets a
  // rate.
  const isOn = useGetInterestConfig(isShown && !isPractice ? {} : null).data?.enabled;
  const currency = useAccountCurrencyCode();
  // Needs both interest turned on and a known currency. So the requests follow one another: first
  // the configuration, then the overview with the rate.
  const rate = useGetInterestOnCashOverview(isOn && currency ? { query: { currency } } : null).data?.rate;
  return { isShown, rate };
}

/** What concerns the account, or leads on to it, for this customer. */
export function useMoreRows(): MoreRow[] {
  // From here to the list the hooks run unconditionally, including the openers of screens whose
  // rows may be left out.
  const translate = useTranslate();
  const formatPercent = usePercentFormatter('const-precision', 2);
  const isLive = useAccountType() === 'LIVE';
  const tradingType = useAccountTradingType();
  const languageCode = useTranslationLanguageCode();
  const isEligibleToTrade = useIsAccountEligibleToTrade();
  // Only whether something is missing matters here, not what. The settings row then says so in its
  // value.
  const isIncomplete = useMissingDetails().length > 0;
  const hasPromoCodes = useFeaturesEdgeFlag(({ bonusPrograms }) => bonusPrograms.promoCodeEnabled);
  const promoCodes = enterPromoCodesScreen.useOpen();
  const interest = useInterest();
  const openInterest = useOpenInterestOnCash({ sourceUI: 'more' });
  const mayLend = useIsAccountEligibleForShareLending();
  // Asked for only once share lending has been accepted. A customer who may lend but hasn't
  // accepted gets the row without an amount.
  const lendingIncome = useGetShareLendingOverview(useIsShareLendingAccepted() ? {} : null).data?.interest.total;
  const formatMoney = useAccountCurrencyFormatter('precision-2');
  const hasTransfers = useCustomerState(getShouldShowPortfolioTransfersItemInMoreTab);
  const hasTaxOverview = useIsEligibleForTaxOverview();
  const funds = manageFundsScreen.useOpen();
  const documents = documentCentralScreen.useOpen();
  // The layout that the More tab lists as settings:default among its own.
  const settings = settingsScreen.useOpen({}, { withLayout: 'default' });
  const transfers = portfolioTransfersDashboardScreen.useOpen();
  const taxes = taxOverviewScreen.useOpen();
  const calendar = economicCalendarScreen.useOpen();
  const alerts = priceAlertsScreen.useOpen();
  const cash = howWeHoldYourCashScreen.useOpen();
  // The types come from a remote preference, so the videos row depends on the list as well as on
  // the account.
  const tradingTypesWithVideos = useReduxState(selectPref('firebase', 'videos_item_enabled_trading_types'));
  const videos = videosScreen.useOpen();
  // The order here is the order on screen. History, settings, the economic calendar and contact
  // are there for everyone; funds, documents and how cash is held need a live account. The
  // settings row has isWarning set at all times, which shows only when it has a value to colour.
  // Rate and lending income are compared with undefined rather than tested for truth, so that a 0
  // is still shown.
  const rows: (MoreRow | false | undefined)[] = [
    isLive && { id: 'manage-funds', Icon: icons.funds, title: translate('MoreViewController.manageFunds'), onPress: funds },
    { id: 'history', Icon: icons.history, title: translate('MoreViewController.history'), onPress: () => openHistory('more') },
    isLive && { id: 'documents', Icon: icons.documents, title: translate('documents.title'), onPress: documents },
    {
      id: 'settings',
      Icon: icons.settings,
      title: translate('MoreViewController.settings'),
      value: isIncomplete ? translate('more-tab.item.settings.missing') : undefined,
      isWarning: true,
      onPress: settings,
    },
    interest.isShown && {
      id: 'interest-on-cash',
      Icon: EarnInterestCashImage,
      title: translate('more-tab.item.interest-on-cash'),
      value: interest.rate === undefined ? undefined : formatPercent(interest.rate),
      onPress: openInterest,
    },
    mayLend && {
      id: 'share-lending',
      Icon: icons.lending,
      title: translate('UIControls.shareLending'),
      value: lendingIncome === undefined ? undefined : formatMoney(lendingIncome),
      onPress: () => openShareLending('more'),
    },
    hasTransfers && {
      id: 'portfolio-transfers',
      Icon: icons.transfers,
      title: translate('more-tab.item.portfolio-transfers'),
      onPress: transfers,
    },
    isTradingTypeSipp(tradingType) && {
      id: 'beneficiaries',
      Icon: icons.beneficiaries,
      title: translate('more-tab.item.beneficiaries'),
      onPress: () => openAccountBeneficiaries(true),
    },
    hasTaxOverview && {
      id: 'tax-overview',
      Icon: icons.taxes,
      title: translate('tax-exemption.label.tax-overview'),
      onPress: taxes,
    },
    { id: 'economic-calendar', Icon: icons.calendar, title: translate('ECalendar.title'), onPress: calendar },
    isEligibleToTrade && { id: 'price-alerts', Icon: icons.alerts, title: translate('price-alerts.title'), onPress: alerts },
    hasPromoCodes && { id: 'promo-codes', Icon: icons.promoCodes, title: translate('more-tab.item.promo-codes'), onPress: promoCodes },
    isLive && { id: 'how-we-hold-your-cash', Icon: icons.cash, title: translate('MoreViewController.howWeHoldYourCash'), onPress: cash },
    tradingType &&
      tradingTypesWithVideos.includes(tradingType) && {
        id: 'videos',
        Icon: icons.videos,
        title: translate('videos.title'),
        onPress: videos,
      },
    tradingType && {
      id: 'website',
      Icon: icons.website,
      title: translate('more-tab.item.website'),
      // For the language en and CASH_ISA the path is en/isa?cash-isa after the base address. A
      // type without a path of its own leads to the start page in that language. The check on
      // tradingType above keeps the row away until the type is known.
      onPress: () => openUrlInBrowser(getWebsiteUrl(languageCode, tradingType)),
    },
    {
      id: 'contact-us',
      Icon: icons.help,
      title: translate('MoreViewController.contactUs'),
      onPress: () => openSupportChatConversationsScreen('more'),
    },
  ];
  // Compares with both values by name, from which TypeScript can tell that only rows are left;
  // filter(Boolean) wouldn't narrow the type to MoreRow[].
  return rows.filter((row) => row !== undefined && row !== false);
}
