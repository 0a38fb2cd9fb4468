/*
 * Shows the parts of an account as one tall tile with two smaller ones beside it. The trading type
 * picks the set: margin health, free funds and margin for CFD, otherwise investments, cash and one
 * more tile. The tiles read their figures from the account's stores themselves, and only
 * forceLoading is handed down. FigureTile holds the common rule for loading and failure, and a
 * retry in it fetches the trading data that its neighbours use too.
 */
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { lazy } from '@/core/layout/lazy';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import type { PressAction } from '@/core/ui/pressAction';
import { Widget } from '@/core/ui/Widget';
import { Dash } from '@/core/util/symbols';
import { cardsOnboardingScreen } from '@/features/cards/cardsOnboardingScreen';
import { useCfdMarginHealth } from '@/features/cfd-trading/useCfdMarginHealth';
import { useCashWidgetOnPress } from '@/features/portfolio/cashWidgetHooks';
import { cfdPortfolioMarginHealthFlyout } from '@/features/portfolio/cfdFlyouts';
import { InvestmentsWidget } from '@/features/portfolio/InvestmentsWidget';
import { useHasEverHadCard } from '@/features/wallets/hadCard';
import { type PotItemType, usePotItems } from '@/features/wallets/potItems';
import { potViewScreen } from '@/features/wallets/potScreens';
import {
  fetchAccountTradingData,
  useAccountTradingDataFailedWithNoData,
  useAccountTradingDataIsLoading,
} from '@/store/account/accountTradingData';
import {
  useCash,
  useCashToInvest,
  useCashTotal,
  useCfdFreeFunds,
  useCfdMargin,
  useEquityFundsReservedForOrders,
  useEquitySpendingPotFreeFunds,
} from '@/store/account/cash';
import { useAccountTradingType } from '@/store/customer/customer';
import { getInitialAccountBreakdownHeight } from './widgetsHeight';

const sourceUI = 'home';
const TILES_GAP = 10;
/** Of text, in the two tiles that stand above each other. */
const TEXT_HEIGHT = 80;

type Loading = { forceLoading: boolean };

/** The parts of the account's value, to the penny. */
export function AccountBreakdownWidget({ forceLoading, ...margins }: Loading & { marginHorizontal: number; marginTop: number }) {
  const tradingType = useAccountTradingType();
  const { data: potItems } = usePotItems();
  // Known from the trading type and pots before the tiles have content. It is used as a minimum,
  // so taller tiles can still grow.
  const height = useHeightWithText(getInitialAccountBreakdownHeight(tradingType, potItems), TEXT_HEIGHT);
  // Pairs, so that one condition picks both halves. Only an EQUITY account hands on its second pot
  // item, which is undefined while there are fewer than two.
  const [Whole, Parts] =
    tradingType === 'CFD'
      ? [<MarginHealthTile key="health" forceLoading={forceLoading} />, <CfdTiles key="funds" forceLoading={forceLoading} />]
      : [
          <InvestmentsWidget key="investments" forceLoading={forceLoading} />,
          <CashTiles key="cash" cardItem={tradingType === 'EQUITY' ? potItems[1] : undefined} forceLoading={forceLoading} />,
        ];
  return (
    <CoreView {...margins} minHeight={height} flexDirection="row" gap={TILES_GAP} testID="account-breakdown">
      <CoreView flex={1}>{Whole}</CoreView>
      <CoreView flex={1} gap={TILES_GAP}>
        {Parts}
      </CoreView>
    </CoreView>
  );
}

type FigureProps = Loading & { title: string; value: number | undefined; onPress?: PressAction; testID: string };

/**
 * Loading and failure go by the cash total, not by the tile's own value. With a total but no value
 * the tile shows a dash instead of loading forever. Without a total it loads until a request has
 * failed, then shows the failure, and loads again while a retry is running.
 */
function FigureTile({ title, value, forceLoading, onPress, testID }: FigureProps) {
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const hasFailed = useAccountTradingDataFailedWithNoData();
  const isLoading = useAccountTradingDataIsLoading();
  // What the service leaves out of the account's figures isn't on its way.
  const isMissing = useCashTotal() === undefined;
  return (
    <Widget.KeyValueTile
      title={title}
      description={value === undefined ? Dash : format(value)}
      loading={forceLoading || (isMissing && (!hasFailed || isLoading))}
      failed={isMissing && hasFailed && !isLoading}
      onRetry={() => fetchAccountTradingData()}
      onPress={onPress}
      testID={testID}
    />
  );
}

/** Where orders have no tile of their own, what they hold is named here. */
function useCashTitle(): string {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const reserved = useEquityFundsReservedForOrders();
  // Zero and undefined both lead to the plain label, so orders are named only when they hold
  // something.
  return reserved ? translate('home.widget.cash-and-orders', { amount: format(reserved) }) : translate('label.cash');
}

function CardTile({ type, forceLoading }: Loading & { type: PotItemType }) {
  const translate = useTranslate();
  // All hooks run for both kinds of tile, because the type can change from 'get-card' to a pot
  // while this component stays mounted.
  const spending = useEquitySpendingPotFreeFunds();
  const hasHadCard = useHasEverHadCard();
  const openCards = cardsOnboardingScreen.useOpen({ sourceUI });
  const openPot = potViewScreen.useOpen({ initialPotType: 'spending', sourceUI });
  // There is no amount to wait for here, so the tile does without FigureTile and its failed state.
  if (type === 'get-card') {
    return (
      <Widget.KeyValueTile
        title={translate('home.widget.card')}
        description={translate('home.widget.get-card')}
        // Who has a card sees its cash here a moment later.
        loadingValue={hasHadCard === undefined}
        onPress={openCards}
        testID="get-card-tile"
      />
    );
  }
  return (
    <FigureTile title={translate('home.widget.card')} value={spending} forceLoading={forceLoading} onPress={openPot} testID="card-tile" />
  );
}

/**
 * Imported on demand, as only ISA and SIPP accounts render these two.
 */
const IsaAllowanceWidget = lazy<Loading>(() => import('@/features/tax/wrapperTiles').then((module) => module.IsaAllowanceWidget));
const SippContributedWidget = lazy<Loading>(() => import('@/features/tax/wrapperTiles').then((module) => module.SippContributedWidget));

/**
 * What is free, and beside it the card. Without one: what orders have promised away; an ISA and a pension say what went in, or still may,
 * instead. Whether there is a card is known late: the first tile stays the same one, since somebody may be pressing it.
 */
function CashTiles({ cardItem, forceLoading }: Loading & { cardItem: PotItemType | undefined }) {
  const translate = useTranslate();
  // The argument is false only when the tile beside this one shows the spending pot; 'get-card'
  // and no card at all both give true.
  const cash = useCashToInvest(cardItem !== 'spending');
  // Unknown counts as 0 here. The in-orders tile makes up for it by showing the amount only once
  // cash is known, so a 0 doesn't appear ahead of the figures.
  const reserved = useEquityFundsReservedForOrders() ?? 0;
  const titleWithOrders = useCashTitle();
  const openCash = useCashWidgetOnPress(sourceUI);
  // Both openers are made on each render, since a hook can't depend on cardItem; the press then
  // takes one of them.
  const openPot = potViewScreen.useOpen({ initialPotType: 'invest', sourceUI });
  const tradingType = useAccountTradingType();
  const WrapperTile = tradingType === 'ISA' ? IsaAllowanceWidget : tradingType === 'SIPP' ? SippContributedWidget : undefined;
  // Keeps the column at two tiles. A card item comes only with EQUITY and a wrapper tile only with
  // ISA or SIPP, so they never meet, and the orders tile fills in where neither is there, also
  // while the trading type is unknown. Only then is the first tile plain cash, as orders are named
  // beside it.
  const hasOrdersTile = !cardItem && !WrapperTile;
  return (
    <>
      <FigureTile
        title={hasOrdersTile ? translate('label.cash') : titleWithOrders}
        value={cash}
        forceLoading={forceLoading}
        onPress={cardItem ? openPot : openCash}
        testID="cash-tile"
      />
      {cardItem && <CardTile type={cardItem} forceLoading={forceLoading} />}
      {WrapperTile && <WrapperTile forceLoading={forceLoading} />}
      {hasOrdersTile && (
        <FigureTile
          title={translate('home.widget.in-orders')}
          value={cash === undefined ? undefined : reserved}
          forceLoading={forceLoading}
          testID="in-orders-tile"
        />
      )}
    </>
  );
}

/**
 * Neither tile gets an onPress; they show figures and lead nowhere.
 */
function CfdTiles({ forceLoading }: Loading) {
  const translate = useTranslate();
  return (
    <>
      <FigureTile title={translate('label.free-funds')} value={useCfdFreeFunds()} forceLoading={forceLoading} testID="free-funds-tile" />
      <FigureTile title={translate('label.total-margin')} value={useCfdMargin()} forceLoading={forceLoading} testID="margin-tile" />
    </>
  );
}

function MarginHealthTile({ forceLoading }: Loading) {
  const translate = useTranslate();
  const { level, description } = useCfdMarginHealth();
  // Without figures nobody can call the account healthy.
  const hasFailed = useAccountTradingDataFailedWithNoData();
  // Cash matters only after a failure. Before one, forceUndefined is true and the second half
  // settles that nothing is unknown; after one, figures that are still there keep the tile in use.
  const isUnknown = useCash({ forceUndefined: !hasFailed }) === undefined && hasFailed;
  const isLoading = useAccountTradingDataIsLoading();
  // An unknown health shows loading while a request runs and the failure with its retry once it
  // has ended. The ring depends on the level alone and is left out when there is none.
  return (
    <Widget.KeyValueTile
      title={translate('label.margin-health')}
      description={isUnknown ? undefined : description}
      loading={forceLoading || (isUnknown && isLoading)}
      failed={isUnknown && !isLoading}
      onRetry={() => fetchAccountTradingData()}
      AdditionalContent={level === undefined ? undefined : MarginRing}
      alignAdditionalContent="bottom"
      onPress={cfdPortfolioMarginHealthFlyout.useOpen(() => ({ sourceUI }))}
      testID="margin-health-tile"
    />
  );
}

function MarginRing({ showSkeletons }: { showSkeletons: boolean }) {
  // The widget gets this component itself and passes it only showSkeletons, so the health is read
  // again here. The level is a percentage: 35 fills 0.35 of the ring. The default of 0 covers a
  // level that is gone by the time the ring renders.
  const { level = 0, formattedLevel, color } = useCfdMarginHealth();
  if (showSkeletons) return null;
  return (
    <CoreView alignItems="flex-end">
      <ProgressRing size={64} width={5} share={level / 100} color={color}>
        <CoreText.CaptionStrong monospacedDigits maxFontSizeMultiplier={1} lineHeight="compact">
          {formattedLevel}
        </CoreText.CaptionStrong>
      </ProgressRing>
    </CoreView>
  );
}
