import { useCallback, useRef, useState } from 'react';
import type { LayoutChangeEvent, ScrollViewInstance } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useScrollToTop } from '@/core/layout/useScrollToTop';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { AccountHeader } from '@/features/accounts/AccountHeader';
import { AccountValue } from '@/features/accounts/AccountValue';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useIsPlugLocationLoaded } from '@/features/promotions/plugStore';
import { useGetChatWidgetData } from '@/features/support/chatWidgetData';
import { useIsSupportChatEnabled } from '@/features/support/supportChat';
import { usePotItems } from '@/features/wallets/potItems';
import { useGetActiveWithdrawals } from '@/features/withdrawals/activeWithdrawals';
import { useAccountTradingType } from '@/store/customer/customer';
import { HomePlugsLocation, HomeSupportChatsConversationStatus, setStandardModeLastOpenedInstrument } from '@/store/customer/homeLayouts';
import { useAccountProgressDisplayedStepsCount } from '@/store/onboarding/useAccountProgress';
import { HomeFrame } from '../HomeFrame';
import { HomeTabView } from '../tabs/HomeTabView';
import { HomeScreenWidgets } from '../widgets/HomeScreenWidgets';
import { type WidgetGroupId, useIsHomeWidgetsBaseInfoLoaded, useWidgetGroupIds } from '../widgets/widgetGroups';
import {
  WidgetGroupMarginTop,
  WidgetsPaddingBottom,
  WidgetsPaddingTop,
  calculateContentHeight,
  getInitialAccountBreakdownHeight,
} from '../widgets/widgetsHeight';

export function useHasActiveWithdrawals(): boolean {
  const { data } = useGetActiveWithdrawals({});
  return (data?.length ?? 0) > 0;
}

function useCanShowChat(isLoaded: boolean): boolean {
  const isEnabled = useIsSupportChatEnabled() && isLoaded;
  const { data } = useGetChatWidgetData(isEnabled ? {} : null);
  return isEnabled && !!data?.conversations.some(({ status }) => status === HomeSupportChatsConversationStatus);
}

/** Where the widgets end: known before they are drawn, and exact once they are. */
function useWidgetsHeight(ids: readonly WidgetGroupId[]) {
  const [measured, setMeasured] = useState<Partial<Record<WidgetGroupId, number>>>({});
  const isLoaded = useIsHomeWidgetsBaseInfoLoaded();
  const tradingType = useAccountTradingType();
  const { data: potItems } = usePotItems();
  const known = {
    accountBreakdownHeight: getInitialAccountBreakdownHeight(tradingType, potItems),
    stepsCount: useAccountProgressDisplayedStepsCount(),
    canShowPlugs: useIsPlugLocationLoaded(HomePlugsLocation) && isLoaded,
    canShowChat: useCanShowChat(isLoaded),
    canShowWithdrawals: useHasActiveWithdrawals() && isLoaded,
    measured,
  };
  const measure = useCallback(({ nativeEvent }: LayoutChangeEvent, id: WidgetGroupId) => {
    const height = Math.ceil(nativeEvent.layout.height);
    setMeasured((before) => (before[id] === height ? before : { ...before, [id]: height }));
  }, []);
  return {
    height: calculateContentHeight(ids, known),
    valueBottom: calculateContentHeight(ids.slice(0, ids.indexOf('account-value') + 1), known) - WidgetsPaddingBottom,
    measure,
  };
}

function openInstrument(ticker: string): void {
  setStandardModeLastOpenedInstrument(ticker);
  void instrumentScreen.open({ ticker, mode: 'trading', sourceUI: 'home', shouldShowEnjoyingTheApp: true }, { strategy: 'modal' });
}
const Panel = () => <HomeTabView onInstrumentPress={openInstrument} />;

const logPanelState = (state: 'collapsed' | 'expanded') => AmplitudeLogger.logEvent(`home-screen-inline-flyout-${state}`);

const HeaderValue = () => (
  <CoreAnimations.FadeIn>
    <AccountValue />
  </CoreAnimations.FadeIn>
);
const withValue = [HeaderValue];

/** Home on a phone: the account above, the customer's lists in a panel below. */
export function HomeScreenInteractiveList() {
  const ids = useWidgetGroupIds();
  const { height, valueBottom, measure } = useWidgetsHeight(ids);
  const scrollView = useRef<ScrollViewInstance>(null);
  useScrollToTop(scrollView);
  return (
    <HomeFrame
      scrollViewRef={scrollView}
      header={({ isValueCovered }) => <AccountHeader isClear rightButtons={isValueCovered ? withValue : undefined} />}
      widgets={({ isValueCovered }) => (
        <HomeScreenWidgets
          contentMarginHorizontal={15}
          contentMarginTop={WidgetGroupMarginTop}
          paddingTop={WidgetsPaddingTop}
          paddingBottom={WidgetsPaddingBottom}
          isInInteractiveList
          isValueNamed={!isValueCovered}
          onWidgetGroupLayout={measure}
        />
      )}
      widgetsHeight={height}
      valueBottom={valueBottom}
      panel={Panel}
      onPanelStateChange={logPanelState}
    />
  );
}
