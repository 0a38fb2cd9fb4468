/*
 * Lays out the overview tab of the interest dashboard. The outer component shows skeletons until a
 * currency is selected and the configuration has arrived, or until loading the currencies fails.
 * The content then loads that currency's overview and passes it to the stats, while the bars and
 * the distribution fetch their own data. Switching interest off happens here after a confirmation;
 * the way back on opens the welcome screen.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount, CurrencyAmountSkeleton } from '@/core/ui/CurrencyAmount';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { useAccountTradingType } from '@/store/customer/customer';
import { howWeHoldYourCashScreen } from '../howWeHoldYourCash';
import { useGetInterestConfig, useGetInterestOnCashOverview } from '../interestEndpoints';
import { interestOnCashWelcomeScreen } from '../interestOnCashScreens';
import { useInterestToggleSupported } from '../interestRules';
import { getIsEligibleForWallets } from '../walletsSlice';
import { InterestBars } from './InterestBars';
import { InterestDistribution } from './InterestDistribution';
import { InterestOnCashCurrenciesList } from './InterestOnCashCurrenciesList';
import { useInterestOnCashContext, useInterestOnCashCurrencies, useSelectInterestOnCashDashboardCurrency } from './interestOnCashDashboard';
import {
  InterestOnCashOverviewCurrentStatsNoTabs,
  InterestOnCashOverviewCurrentStatsTabs,
  type PromotedOverview,
} from './InterestOnCashOverviewCurrentStats';
import { NewInterestRateInfo } from './NewInterestRateInfo';
import { useEnableInterestOnCashMutation } from './useEnableInterestOnCashMutation';

/** What the cash earns, day by day, at which rate, and where it is. */
export function InterestOnCashOverviewTab() {
  const { data: config } = useGetInterestConfig({});
  const { error, isLoading, refresh } = useInterestOnCashCurrencies();
  const { selectedCurrency } = useInterestOnCashContext();
  // Only affects the skeletons: without wallets they leave out the row of currency tags.
  const hasWallets = useReduxState(getIsEligibleForWallets);
  // Compares with false on purpose, so a configuration that hasn't arrived yet doesn't count as
  // switched off.
  const isDisabled = config?.enabled === false;
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets()) + (isDisabled ? 10 : 0);
  // An error takes precedence over content, even if a currency is already selected. The inner
  // check repeats part of the condition because the Boolean above doesn't narrow the types, and
  // Content needs a currency that is a string. The f_ props correspond to the skeleton component's
  // own props.
  return (
    <CoreAnimations.FadeInOut
      condition={Boolean((selectedCurrency && config) || error)}
      flex={1}
      trueComponentContainerStyle={{ flex: 1 }}
      FalseComponent={InterestOnCashOverviewTabSkeletons}
      f_shouldRenderCurrencies={hasWallets}
      f_marginHorizontal={DefaultScrollViewPadding}
    >
      <CoreScrollView testID="scroll-id" contentContainerStyle={{ flexGrow: 1, paddingBottom }}>
        {error ? (
          <Retry isLoading={isLoading} onRetry={refresh} />
        ) : (
          selectedCurrency && config && <Content currency={selectedCurrency} isDisabled={isDisabled} />
        )}
      </CoreScrollView>
    </CoreAnimations.FadeInOut>
  );
}

/**
 * Defined outside the component to keep one identity; an inline function would defeat the memoised
 * tags in the currencies list.
 */
const getCode = (code: string) => code;

/**
 * Expects a selected currency and a loaded configuration, both ensured by the tab above. Choosing
 * another currency changes the prop and with it the overview query.
 */
function Content({ currency, isDisabled }: { currency: string; isDisabled: boolean }) {
  const t = useTranslate();
  const { currencies } = useInterestOnCashCurrencies();
  const select = useSelectInterestOnCashDashboardCurrency();
  const { data, isLoadingWithNoData, error, refresh, isLoading } = useGetInterestOnCashOverview({ query: { currency } });
  const isToggleSupported = useInterestToggleSupported();
  const format = useCurrencyFormatter('precision-2', currency);
  // Not every service sums it up.
  const isEarnedShown = isLoadingWithNoData || data?.allTimeAmount !== undefined;
  // Both fields must be present for the split view; with only one of them the plain tiles are
  // shown. This check is what justifies the cast to PromotedOverview below, since the type checker
  // can't follow it through the Boolean.
  const isPromoted = Boolean(data?.interestComponents && data.promoInterest);
  // The keys remount the bars and the tabs on a change of currency, as a touched index or an
  // active tab from one currency means nothing in the next. When interest is off, the card
  // replaces the earnings and bars, but stats and distribution stay. A last month of zero or no
  // amount becomes a spacer. The retry at the end needs both an error and no data, so a failed
  // refresh leaves the existing figures alone.
  return (
    <>
      <InterestOnCashCurrenciesList
        canSelectCurrency
        currencies={currencies}
        selectedCurrency={currency}
        onCurrencySelect={select}
        getTagText={getCode}
        marginBottom={20}
      />
      <NewInterestRateInfo currency={currency} marginBottom={20} />
      <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={20}>
        {isDisabled ? (
          <Disabled />
        ) : (
          <CoreView>
            {isEarnedShown && (
              <>
                <CoreText.DescriptionLight color="text2" lineHeight="compact">
                  {t('interest-on-cash.earned')}
                </CoreText.DescriptionLight>
                {isLoadingWithNoData ? (
                  <CurrencyAmountSkeleton.ExtraLarge />
                ) : (
                  <CurrencyAmount.ExtraLarge value={data?.allTimeAmount} currency={currency} precision={2} testID="interest-all-time" />
                )}
                {data?.lastMonthAmount ? (
                  <CoreText.DescriptionLight color="text2" lineHeight="compact" marginBottom={20}>
                    {t('interest-on-cash.earned-last-month', { amount: format(data.lastMonthAmount) })}
                  </CoreText.DescriptionLight>
                ) : (
                  <CoreView height={isLoadingWithNoData ? 40 : 20} />
                )}
              </>
            )}
            <InterestBars key={currency} currency={currency} />
          </CoreView>
        )}
        {isPromoted ? (
          <InterestOnCashOverviewCurrentStatsTabs key={currency} currency={currency} data={data as PromotedOverview} />
        ) : (
          <InterestOnCashOverviewCurrentStatsNoTabs currency={currency} data={data} isLoading={isLoadingWithNoData} />
        )}
        {error && !data && <Retry flex="unset" isLoading={isLoading} onRetry={refresh} />}
      </CoreView>
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <InterestDistribution onInfoPress={howWeHoldYourCashScreen.useOpen({ currency })} />
        {isToggleSupported && !isDisabled && <DisableButton />}
      </CoreView>
    </>
  );
}

/** The way back leads over the terms, also where interest then stays on. In a cash ISA only our support can switch it on again. */
function Disabled() {
  const t = useTranslate();
  const isCashIsa = useAccountTradingType() === 'CASH_ISA';
  // The button only opens the welcome screen and changes no setting itself, unlike DisableButton,
  // which runs the mutation directly. The hook is called for a cash ISA too, where no button uses
  // it.
  const open = interestOnCashWelcomeScreen.useOpen({ sourceUI: 'interest-dashboard', closeStrategy: 'close-modal' }, { strategy: 'modal' });
  return (
    <CoreView backgroundColor="altBackground" borderRadius={20} padding={20} gap={15} testID="interest-disabled">
      <CoreView gap={5}>
        <CoreText.ContentTitle lineHeight="compact">{t('interest-on-cash.off.title')}</CoreText.ContentTitle>
        <CoreText.DescriptionLight lineHeight="compact">{t('interest-on-cash.off.description')}</CoreText.DescriptionLight>
      </CoreView>
      {!isCashIsa && <CoreButton.PrimarySmall text={t('interest-on-cash.switch-on')} onPress={open} testID="switch-on-interest-button" />}
    </CoreView>
  );
}

/**
 * A press only opens the question; the mutation starts from the sheet's callback once the user
 * confirms. Content renders this only while interest is on and the toggle is supported.
 */
function DisableButton() {
  const t = useTranslate();
  const { execute, isLoading } = useEnableInterestOnCashMutation({ shouldFirstAcceptConsent: false, shouldShowSuccess: true });
  // The indices refer to positions in the options array: 0 confirms and is marked destructive, 1
  // cancels. If the options are reordered, both index settings and the check in the callback have
  // to change with them.
  const ask = () =>
    openActionSheet({
      options: {
        title: t('interest-on-cash.disable-income.title'),
        options: [t('interest-on-cash.disable-income.confirm'), t('interest-on-cash.disable-income.cancel')],
        destructiveButtonIndex: 0,
        cancelButtonIndex: 1,
      },
      // Any index other than 0 leaves interest on. The promise isn't awaited here; the button
      // shows progress through isLoading.
      callback: (index) => {
        if (index === 0) void execute(false);
      },
    });
  return (
    <CoreButton.TextMedium
      text={t('interest-on-cash.switch-off')}
      loading={isLoading}
      onPress={ask}
      marginTop={10}
      testID="disable-interest-button"
    />
  );
}

/**
 * The tab passes these two with an f_ prefix, so renaming one here means renaming it there.
 */
type SkeletonProps = { shouldRenderCurrencies: boolean; marginHorizontal: number };

/**
 * Stands in for the content while the currency or the configuration is outstanding. It takes its
 * side margin as a prop, because it is shown in place of the scroll view and so gets none of the
 * content's padding.
 */
export function InterestOnCashOverviewTabSkeletons({ shouldRenderCurrencies, marginHorizontal }: SkeletonProps) {
  // The same element can be placed several times, as React elements are immutable descriptions and
  // each place gets its own instance.
  const tile = <Skeleton.Bone flex={1} height={95} />;
  const pair = (
    <CoreView flexDirection="row" gap={10}>
      {tile}
      {tile}
    </CoreView>
  );
  // The lower group, one wide tile above a pair with gaps of 10, copies the arrangement of the
  // stats tiles. Changing one without the other makes the layout jump when the content fades in.
  return (
    <Skeleton.Container marginHorizontal={marginHorizontal} gap={20} color="altBackground">
      {shouldRenderCurrencies && (
        <CoreView flexDirection="row" gap={10} overflow="hidden">
          {repeat(4, <Skeleton.Wurst width={81} height={40} />)}
        </CoreView>
      )}
      <Skeleton.Bone width="33%" height={30} />
      {pair}
      <Skeleton.Bone width="33%" height={30} />
      <CoreView gap={10}>
        <CoreView flexDirection="row">{tile}</CoreView>
        {pair}
      </CoreView>
      <HorizontalSeparator />
      <Skeleton.Bone height={50} />
      <Skeleton.Bone height={50} />
    </Skeleton.Container>
  );
}
