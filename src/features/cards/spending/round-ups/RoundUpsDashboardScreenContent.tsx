/*
 * Lays out the dashboard of one round-ups setting, either spare change or cashback: the pie it
 * pays into now, the total over time and the latest transactions. The settings come from the query
 * where possible and are handed down, and each section loads its own figures, so a slow or failed
 * one doesn't hold up the others. Two sections also wait for the pies, whose names and icons they
 * show. Several of the pieces are exported for use elsewhere.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { HighlightedTileContainer } from '@/core/ui/components/HighlightedTileContainer';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { Missing } from '@/core/ui/components/Missing';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { VerticalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { useFetchAllPies } from '@/features/pies/fetchPies';
import { PieSize } from '@/features/pies/pieSizes';
import { usePieIcon, usePieIconType, usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
import { TransactionsEmptyState } from '@/features/wallets/EmptyListState';
import { TransactionsSectionSkeleton } from '@/features/wallets/TransactionSkeletons';
import { type RoundUpsInvestment, type RoundUpsSettings, useGetRoundUpsInvestment, useGetRoundUpsSettings } from '../../roundUpsEndpoints';
import { CardsSectionTitle } from '../CardsSectionTitle';
import { getRoundUpsCurrency } from './loadRoundUpsTerms';
import { RoundUpsPieChart } from './pieCharts';
import {
  type DashboardParams,
  cashbackInvestingSettingsScreen,
  spareChangeInvestingSettingsScreen,
  spareChangeInvestingTransactionsScreen,
} from './roundUpsScreens';
import { SpareChangeTransaction } from './SpareChangeTransaction';
import { useGetRoundUpsTransactionsWithPies } from './useGetRoundUpsTransactionsWithPies';
import { useShownPieName } from './useShownPieName';

const GAP = 20;

/**
 * The parameter supplies the id and stands in while the query has no data or no longer lists that
 * id. Otherwise the query's version wins, so switching the setting off on the next screen shows
 * here on return.
 */
export function RoundUpsDashboardScreenContent({ roundUpsSettings: first }: ScreenProps<DashboardParams>) {
  // The parameter is what they were when it opened.
  const settings = useGetRoundUpsSettings({}).data?.find(({ id }) => id === first.id) ?? first;
  return (
    <CoreScrollView contentContainerStyle={{ padding: DefaultScrollViewPadding, gap: GAP }}>
      <ActiveSection settings={settings} />
      <TotalInvestedSection settingsId={settings.id} />
      <TransactionsSection roundUpsSettings={settings} />
    </CoreScrollView>
  );
}

/**
 * With a pie the figures are those of that pie alone; without one they cover the whole setting.
 * Both callers go through here so that they ask in the same currency.
 */
const useInvestment = (settingsId: number, pieId?: number) =>
  useGetRoundUpsInvestment({ query: { settingsId, pieId, currencyCode: getRoundUpsCurrency() } });

function ActiveSection({ settings }: { settings: RoundUpsSettings }) {
  const t = useTranslate();
  const { data, isLoadingWithNoData } = useInvestment(settings.id, settings.pieId);
  const { isLoadingWithNoData: isLoadingPies } = useFetchAllPies();
  const isChange = settings.type === 'SPARE_CHANGE';
  // The type picks the screen, the texts and whether a multiplier is shown. Whatever isn't spare
  // change is treated as cashback.
  const settingsScreen = isChange ? spareChangeInvestingSettingsScreen : cashbackInvestingSettingsScreen;
  const edit = settingsScreen.useOpen({ sourceUI: 'round-ups-dashboard' });
  const showInfo = infoFlyout.useOpen(() => ({
    title: isChange ? t('cards.round-ups.spare-change') : t('cards.round-ups.cashback'),
    text: t(isChange ? 'cards.round-ups.settings.breakdown-fine-print' : 'cards.round-ups.invest-cashback.description'),
  }));
  // The pies are awaited as well because the name, icon and slices below are read from their
  // store. If the investment fails to load, the tile still appears, just without its figures, so
  // the settings remain within reach.
  if (isLoadingWithNoData || isLoadingPies) return <ActiveSpareChangeInvestingSectionSkeleton />;
  return (
    <HighlightedTileContainer highlightText={settings.enabled ? undefined : t('cards.round-ups.dashboard.off')}>
      <CoreView padding={15} gap={15}>
        <CoreRow gap={12}>
          <CurrentPieItem pieId={settings.pieId} multiplier={isChange ? settings.multiplier : undefined} />
          <CoreButton.Icon icon="info" iconSize={24} onPress={showInfo} />
        </CoreRow>
        {data && <RoundUpsInvestments investment={data} />}
        <CoreButton.SecondarySmall
          hug={false}
          text={settings.enabled ? t('cards.round-ups.dashboard.change') : t('cards.round-ups.settings.switch-on')}
          onPress={edit}
          testID="round-ups-change-button"
        />
      </CoreView>
    </HighlightedTileContainer>
  );
}

/**
 * The hooks inside the markup run on each render and under no condition, and they have to stay
 * that way. A multiplier of 2 is shown as "x2", while undefined or 0 leaves the line out, as for
 * cashback.
 */
export function CurrentPieItem({ pieId, multiplier }: { pieId: number; multiplier?: number }) {
  const t = useTranslate();
  return (
    <CoreRow gap={12} flex={1}>
      <RoundUpsPieChart
        slices={usePieSlicesWithPercentsOnly(pieId)}
        icon={usePieIcon(pieId)}
        iconType={usePieIconType(pieId)}
        size={PieSize.Small}
      />
      <CoreView flex={1}>
        <CoreText.ContentTitle plain numberOfLines={1} lineHeight="compact" testID="roundups-dashboard-pie-name">
          {useShownPieName(pieId)}
        </CoreText.ContentTitle>
        {multiplier ? <CoreText.Caption color="text2">{`${t('cards.round-ups.multiplier')}: x${multiplier}`}</CoreText.Caption> : null}
      </CoreView>
    </CoreRow>
  );
}

export function RoundUpsInvestments({ investment: { monthly, allTime, currencyCode } }: { investment: RoundUpsInvestment }) {
  const t = useTranslate();
  // The amounts are formatted in the currency that came with them, not the one that was asked for,
  // so figure and symbol can't drift apart.
  const format = useCurrencyFormatter('precision-2', currencyCode);
  return (
    <CoreView flexDirection="row" gap={15}>
      <KeyValueItem.Vertical flex={1} variant="tiny" keyText={t('label.this-month')} valueText={format(monthly)} />
      <VerticalSeparator />
      <KeyValueItem.Vertical flex={1} variant="tiny" keyText={t('label.all-time')} valueText={format(allTime)} />
    </CoreView>
  );
}

/**
 * The two bones share the row in equal parts, like the two figures they stand for. The flag halves
 * their height from 60 to 30.
 */
export const RoundUpsInvestmentsSkeleton = ({ isNewWidget }: { isNewWidget?: boolean }) => (
  <CoreView flexDirection="row" gap={15}>
    <Skeleton.Bone flex={1} height={isNewWidget ? 30 : 60} />
    <Skeleton.Bone flex={1} height={isNewWidget ? 30 : 60} />
  </CoreView>
);

/**
 * Repeats the padding and gaps of the real tile, so that the sections below hardly move when it is
 * replaced.
 */
export const ActiveSpareChangeInvestingSectionSkeleton = () => (
  <HighlightedTileContainer>
    <CoreView padding={15} gap={15}>
      <CoreRow justifyContent="space-between">
        <Skeleton.Bone width={120} height={50} />
        <Skeleton.Skull diameter={24} />
      </CoreRow>
      <RoundUpsInvestmentsSkeleton />
      <Skeleton.Bone width="100%" height={40} />
    </CoreView>
  </HighlightedTileContainer>
);

const TotalInvestedSectionSkeleton = () => (
  <HighlightedTileContainer>
    <CoreView padding={15} gap={15}>
      <Skeleton.Bone width={100} height={30} />
      <RoundUpsInvestmentsSkeleton />
    </CoreView>
  </HighlightedTileContainer>
);

/** In every pie that these settings ever had. */
export function TotalInvestedSection({ settingsId }: { settingsId: number }) {
  const t = useTranslate();
  const { data, isLoadingWithNoData } = useInvestment(settingsId);
  // With loading over and nothing received, the skeleton stays as an invisible spacer. It keeps
  // the height, so the transactions don't jump up, and it is hidden from screen readers too.
  if (!data && !isLoadingWithNoData) {
    return (
      <CoreView opacity={0} aria-hidden>
        <TotalInvestedSectionSkeleton />
      </CoreView>
    );
  }
  // The children are evaluated even while the condition is false and the skeleton is showing,
  // hence the second check of the data inside.
  return (
    <CoreAnimations.FadeInOut condition={!!data} FalseComponent={TotalInvestedSectionSkeleton}>
      {data && (
        <HighlightedTileContainer>
          <CoreView padding={15} gap={15}>
            <CoreText.ContentTitle role="heading" lineHeight="compact">
              {t('cards.round-ups.dashboard.total')}
            </CoreText.ContentTitle>
            <RoundUpsInvestments investment={data} />
          </CoreView>
        </HighlightedTileContainer>
      )}
    </CoreAnimations.FadeInOut>
  );
}

/**
 * The request and the skeleton share this number, so as many placeholders appear as there can be
 * transactions.
 */
const SHOWN = 5;
/**
 * Defined once outside the section, so it remains the same component from render to render and
 * isn't mounted anew each time.
 */
const LoadingTransactions = () => <TransactionsSectionSkeleton withTitle numberOfTransactions={SHOWN} />;

export function TransactionsSection({ roundUpsSettings: { id: settingsId, type } }: { roundUpsSettings: RoundUpsSettings }) {
  const t = useTranslate();
  const { isLoadingWithNoData } = useFetchAllPies();
  // This starts along with the loading of the pies, not after it; the returns further down only
  // decide what is shown meanwhile.
  const transactions = useGetRoundUpsTransactionsWithPies({ settingsId, numberOfTransactions: SHOWN });
  const { data } = transactions;
  const openAll = spareChangeInvestingTransactionsScreen.useOpen({ settingsId, type }, { strategy: 'drill-or-modal' });
  if (isLoadingWithNoData) return <LoadingTransactions />;
  // No data is not the same as an empty list. Here the query itself is passed on and the skeleton
  // serves as placeholder; an empty list goes on to the empty state below and loses its link to
  // all transactions.
  if (!data) return <Missing of={[transactions]} flex="unset" minHeight={160} Placeholder={LoadingTransactions} />;
  return (
    <CoreView>
      <CardsSectionTitle
        text={t('cards.round-ups.investments')}
        rightAction={
          data.length > 0 && (
            <CoreButton.TextMedium
              paddingHorizontal={0}
              text={t('UIcontrols.viewAll')}
              onPress={openAll}
              testID="all-round-ups-transactions"
            />
          )
        }
      />
      {data.length === 0 ? (
        <TransactionsEmptyState />
      ) : (
        data.map((transaction) => <SpareChangeTransaction key={transaction.id} type={type} transaction={transaction} />)
      )}
    </CoreView>
  );
}
