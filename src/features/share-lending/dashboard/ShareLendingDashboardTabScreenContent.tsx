/*
 * Shows share lending in three tabs, with a button beneath them for whoever isn't lending. The
 * outer component holds the selected tab as an index into the route list, and the tab view draws
 * each tab through one scene component that chooses by route key. The button stands outside the
 * tabs and reads the lending status itself, so it stays the same whichever tab is selected.
 */
import { useEffect, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { enableShareLendingLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreView } from '@/core/ui/CoreView';
import { type TavoTabSceneProps, TavoTabView } from '@/core/ui/tabView/TavoTabView';
import { ShareLendingInstrumentsList } from '../most-borrowed/ShareLendingInstrumentsList';
import { shareLendingSlice } from '../opt-in/shareLendingSlice';
import { ShareLendingPaymentsList } from '../payments/ShareLendingPaymentsList';
import { DashboardSource, type ShareLendingDashboardTab, instrumentShareLendingInfoTabScreen } from '../shareLendingScreens';
import { useShareLendingStatus, useShouldOpenShareLendingOptInFlow } from '../shareLendingStatus';
import { ShareLendingDashboardOverview } from './ShareLendingDashboardOverview';

type Route = { key: ShareLendingDashboardTab; tabLocalizationKey: string };

/**
 * The order here is the order of the tabs, and the index held in state counts along it. The first
 * entry is also where the screen starts when no tab was asked for.
 */
const routes: readonly Route[] = [
  { key: 'overview', tabLocalizationKey: 'label.overview' },
  { key: 'payments', tabLocalizationKey: 'label.payments' },
  { key: 'most-borrowed', tabLocalizationKey: 'instruments-list.most-borrowed.title' },
];

function Scene({ route: { key }, viewState }: TavoTabSceneProps<Route>) {
  // The list is told whether its tab is the active one. The two checks cover 'payments' and
  // 'most-borrowed', so what falls through to the last return is 'overview'.
  if (key === 'payments') return <ShareLendingPaymentsList isFocused={viewState === 'active'} />;
  if (key === 'most-borrowed') return <ShareLendingInstrumentsList listType="most-borrowed" sourceScreen="shareLendingDashboard" />;
  return (
    <ShareLendingDashboardOverview
      onInstrumentPress={(instrument) => void instrumentShareLendingInfoTabScreen.open({ ...instrument, sourceUI: 'dashboard' })}
    />
  );
}

/** What the customer lends, what it has brought day by day, and what others want to borrow. */
export function ShareLendingDashboardTabScreenContent({
  sourceUI,
  initialTab,
}: {
  sourceUI: string;
  initialTab?: ShareLendingDashboardTab;
}) {
  // The initialiser runs on mount alone, so a later change of initialTab doesn't move the
  // selection. For 'payments' findIndex gives 1; for undefined it gives -1, which Math.max lifts
  // to 0, the overview.
  const [index, setIndex] = useState(() =>
    Math.max(
      0,
      routes.findIndex(({ key }) => key === initialTab),
    ),
  );
  // Logged on mount, and again only if sourceUI changes; switching tabs doesn't repeat it.
  useEffect(() => AmplitudeLogger.logEvent('share-lending-dashboard-open', { sourceUI }), [sourceUI]);
  // Selecting the tab that is already open logs nothing. The event carries the route key, so
  // moving to index 1 logs 'share-lending-dashboard-payments-tab-selected'.
  const select = (next: number) => {
    if (next !== index) AmplitudeLogger.logEvent(`share-lending-dashboard-${routes[next]?.key}-tab-selected`, { sourceUI });
    setIndex(next);
  };
  return (
    <CoreView flex={1}>
      <TavoTabView routes={routes} index={index} onIndexChange={select} SceneComponent={Scene} lazy testID="share-lending-tabs" />
      <EnableButton sourceUI={sourceUI} />
    </CoreView>
  );
}

/** Whoever has never agreed reads of the risks first; whoever has can begin again at once. */
function EnableButton({ sourceUI }: { sourceUI: string }) {
  const translate = useTranslate();
  const status = useShareLendingStatus();
  const isNew = useShouldOpenShareLendingOptInFlow();
  const loading = useReduxState(selectIsLoading(enableShareLendingLoader));
  const openOptIn = useReduxAction(shareLendingSlice.actions.openOptInFlow);
  const update = useReduxAction(shareLendingSlice.actions.updateStatus);
  // While the status is undefined it isn't known whether the customer lends already, so nothing is
  // offered yet. ACCEPTED has nothing left to enable, and NOT_ELIGIBLE can't enable it.
  if (status === undefined || status === 'ACCEPTED' || status === 'NOT_ELIGIBLE') return null;
  return (
    <BottomActions
      backgroundGradient={false}
      primaryButton={{
        text: translate('share-lending.enable'),
        loading,
        // The opt-in flow is opened with DashboardSource, while the direct update passes on the
        // sourceUI this screen was given. The update names the same loader that `loading` selects,
        // which is how the button shows that it is busy.
        onPress: () =>
          isNew ? openOptIn({ sourceUI: DashboardSource }) : update({ status: 'ACCEPTED', loader: enableShareLendingLoader, sourceUI }),
        testID: 'enable-share-lending-button',
      }}
    />
  );
}
