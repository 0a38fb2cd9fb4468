import { useAccountCurrencyFormatter, useNumberFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { SectionSeparator } from '@/core/ui/components/SectionSeparator';
import { StatsTile } from '@/core/ui/components/StatsTile';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { EarnInterestImage } from '@/core/ui/images/moneyImages';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { Dash } from '@/core/util/symbols';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { ShareLendingRow, SkeletonShareLendingItem } from '../most-borrowed/ShareLendingRow';
import { useGetShareLendingOverview } from '../shareLendingEndpoints';
import type { ShareLendingAccountOverviewResponse } from '../shareLendingSchemas';
import { useIsShareLendingAccepted } from '../shareLendingStatus';

type Investment = NonNullable<ShareLendingAccountOverviewResponse['investments']>[number];
type OnInstrumentPress = (instrument: { ticker: string; fullName: string }) => void;

const ROW_HEIGHT = 80;
const ROWS = [0, 1, 2, 3];

/** What lending has earned, what it earns now, and with which shares. */
export function ShareLendingDashboardOverview({ onInstrumentPress }: { onInstrumentPress: OnInstrumentPress }) {
  const { data, isLoading, isLoadingWithNoData, refresh } = useGetShareLendingOverview({});
  const isAccepted = useIsShareLendingAccepted();
  if (isLoadingWithNoData) return <Loading />;
  if (!data) return <Retry isLoading={isLoading} onRetry={refresh} />;
  const isNew = !isAccepted && data.interest.total === 0;
  return (
    <CoreFlatList
      data={data.investments ?? []}
      keyExtractor={({ ticker }) => ticker}
      renderItem={({ item }) => <InvestmentRow investment={item} onPress={onInstrumentPress} />}
      refreshing={isLoading}
      onRefresh={refresh}
      ListHeaderComponent={isNew ? undefined : <Head {...data} />}
      ListEmptyComponent={isAccepted ? NothingLent : NotLending}
      testID="share-lending-overview"
    />
  );
}

function Head({ interest, currentStats, investments = [] }: ShareLendingAccountOverviewResponse) {
  const translate = useTranslate();
  const { ...colors } = useColors();
  const format = useAccountCurrencyFormatter('precision-2', 'exceptZero');
  const { lastMonth, total } = interest;
  return (
    <CoreView>
      <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingTop={20} paddingBottom={14}>
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {translate('share-lending.earned')}
        </CoreText.DescriptionLight>
        <CurrencyAmount.ExtraLarge value={total} currency={useAccountCurrencyCode()} precision={2} testID="share-lending-total-interest" />
        <CoreView flexDirection="row" flexWrap="wrap" columnGap={6}>
          <CoreText.DescriptionStrong
            plain
            monospacedDigits
            lineHeight="compact"
            color={colors[getThemeColorNameForNumber(lastMonth, 2, 'text1') as keyof typeof colors]}
          >
            {format(lastMonth)}
          </CoreText.DescriptionStrong>
          <CoreText.DescriptionLight color="text2" lineHeight="compact">
            {translate('share-lending.last-month')}
          </CoreText.DescriptionLight>
        </CoreView>
      </CoreView>
      {currentStats && <CurrentStats {...currentStats} />}
      {investments.length > 0 && (
        <>
          <SectionSeparator />
          <GroupHeader size="large" title={translate('share-lending.investments')} />
        </>
      )}
    </CoreView>
  );
}

function CurrentStats({
  lentOutValue,
  collateral,
  interestRate,
  dailyInterest,
}: NonNullable<ShareLendingAccountOverviewResponse['currentStats']>) {
  const translate = useTranslate();
  const translateForDealer = useDealerSpecificTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const formatRate = usePercentFormatter('const-precision', 2);
  const explain = (title: string | undefined, text: string | undefined) => () => void infoFlyout.open({ title, text: text ?? '' });
  const [valueTitle, collateralTitle, interestTitle] = [
    translate('label.lent-out-value'),
    translate('Cash.collateral'),
    translate('label.daily-interest'),
  ];
  const rateTitle = translateForDealer('label.interest-rate-apy') ?? '';
  return (
    <CoreView testID="share-lending-current-stats">
      <GroupHeader size="large" title={translate('label.current-stats')} />
      <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={20} gap={10}>
        <CoreView flexDirection="row" gap={10}>
          <StatsTile
            valueSize="large"
            label={valueTitle}
            value={format(lentOutValue)}
            onInfoButtonPress={explain(valueTitle, translate('share-lending.info.lent-out-value.message'))}
            testID="share-lending-lent-out"
          />
          <StatsTile
            valueSize="large"
            label={collateralTitle}
            value={format(collateral)}
            onInfoButtonPress={explain(collateralTitle, translate('share-lending.info.collateral.message'))}
          />
        </CoreView>
        <CoreView flexDirection="row" gap={10}>
          <StatsTile
            valueSize="large"
            label={rateTitle}
            value={interestRate ? formatRate(interestRate) : Dash}
            onInfoButtonPress={explain(rateTitle, translateForDealer('share-lending.info.interest-rate-apy.message'))}
          />
          <StatsTile
            valueSize="large"
            label={interestTitle}
            value={format(dailyInterest)}
            valueColor={getThemeColorNameForNumber(dailyInterest, 2, 'text1')}
            onInfoButtonPress={explain(interestTitle, translateForDealer('share-lending.info.daily-interest.message'))}
          />
        </CoreView>
      </CoreView>
    </CoreView>
  );
}

function InvestmentRow({ investment, onPress }: { investment: Investment; onPress: OnInstrumentPress }) {
  const { ticker, lentOutValue, lentOutShares, lentOutSharesPercent } = investment;
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const formatShares = useNumberFormatter('keep-precision');
  const formatShare = usePercentFormatter('max-precision', 1);
  return (
    <ShareLendingRow
      ticker={ticker}
      description={translate('share-lending.shares', { quantity: formatShares(lentOutShares) })}
      value={format(lentOutValue)}
      valueDescription={
        lentOutSharesPercent >= 100
          ? translate('share-lending.all-lent')
          : translate('share-lending.part-lent', { share: formatShare(lentOutSharesPercent / 100) })
      }
      onPress={() => onPress({ ticker, fullName: getInstrument(ticker)?.fullName ?? ticker })}
    />
  );
}

const NothingLent = () => <PresentationView ImageComponent={EarnInterestImage} subtitle={useTranslate()('share-lending.nothing-lent')} />;

function NotLending() {
  const translate = useTranslate();
  return (
    <CoreView paddingTop={40}>
      <PresentationView
        ImageComponent={EarnInterestImage}
        title={translate('share-lending.intro.title')}
        subtitle={translate('share-lending.intro.description')}
      />
    </CoreView>
  );
}

const Loading = () => (
  <CoreView>
    <Skeleton.Container paddingHorizontal={DefaultScrollViewPadding} paddingTop={20} gap={10}>
      <Skeleton.Bone width={110} height={14} />
      <Skeleton.Bone width={200} height={44} />
      <Skeleton.Bone width={150} height={14} />
      <CoreView height={30} />
      {[0, 1].map((row) => (
        <CoreView key={row} flexDirection="row" gap={10}>
          <Skeleton.Bone flex={1} height={81} />
          <Skeleton.Bone flex={1} height={81} />
        </CoreView>
      ))}
    </Skeleton.Container>
    <CoreView height={20} />
    {ROWS.map((row) => (
      <SkeletonShareLendingItem key={row} height={ROW_HEIGHT} />
    ))}
  </CoreView>
);
