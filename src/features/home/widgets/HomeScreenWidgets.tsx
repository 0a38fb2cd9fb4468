import { type ComponentType, type ReactNode, useMemo } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import {
  HomeScreenWidgetsContext,
  type HomeScreenWidgetsContextValue,
  useHomeScreenWidgetsContext,
} from '@/core/layout/homeScreenWidgetsContext';
import { lazy } from '@/core/layout/lazy';
import { CoreView } from '@/core/ui/CoreView';
import { Plug } from '@/features/promotions/Plug';
import { HomePlugsLocation, HomeSupportChatsConversationStatus } from '@/store/customer/homeLayouts';
import { AccountBreakdownWidget } from './AccountBreakdownWidget';
import { AccountValueWidget } from './AccountValueWidget';
import { type WidgetGroupId, useIsHomeWidgetsBaseInfoLoaded, useWidgetGroupIds } from './widgetGroups';

function useGroupProps() {
  const { contentMarginHorizontal, contentMarginTop, isBaseWidgetsInfoLoaded } = useHomeScreenWidgetsContext();
  return { forceLoading: !isBaseWidgetsInfoLoaded, marginHorizontal: contentMarginHorizontal, marginTop: contentMarginTop };
}

const AccountProgressWidget = lazy(() =>
  import('@/features/account-setup/AccountProgressWidget').then((module) => module.AccountProgressWidget),
);
const SupportChatWidget = lazy(() => import('@/features/support/SupportChatWidget').then((module) => module.SupportChatWidget));
const HomeScreenWithdrawalsWidgetGroup = lazy(() =>
  import('@/features/withdrawals/HomeScreenWithdrawalsWidgetGroup').then((module) => module.HomeScreenWithdrawalsWidgetGroup),
);

export const HomeScreenAccountProgressWidgetGroup = () => <AccountProgressWidget {...useGroupProps()} />;

export function HomeScreenAccountValueWidgetGroup() {
  const { isInInteractiveList, isValueNamed } = useHomeScreenWidgetsContext();
  return (
    <AccountValueWidget
      {...useGroupProps()}
      hasTitle={!isInInteractiveList}
      currencyAmountType={isInInteractiveList ? 'ExtraLarge' : 'Large'}
      isNamed={isValueNamed}
    />
  );
}

const AccountBreakdownWidgetGroup = () => <AccountBreakdownWidget {...useGroupProps()} />;

export function HomeScreenPlugsWidget() {
  const { contentMarginHorizontal, isInInteractiveList, isBaseWidgetsInfoLoaded } = useHomeScreenWidgetsContext();
  return isBaseWidgetsInfoLoaded ? (
    <Plug id={HomePlugsLocation} marginTop={10} marginHorizontal={contentMarginHorizontal} disableHeightAnimation={isInInteractiveList} />
  ) : null;
}

function SupportChatWidgetGroup() {
  const { forceLoading, ...margins } = useGroupProps();
  const numberOfLines = useHomeScreenWidgetsContext().isInInteractiveList ? 1 : 2;
  return forceLoading ? null : (
    <SupportChatWidget {...margins} {...{ numberOfLines }} conversationStatus={HomeSupportChatsConversationStatus} />
  );
}

const groups: Record<WidgetGroupId, ComponentType> = {
  'account-progress': HomeScreenAccountProgressWidgetGroup,
  'account-value': HomeScreenAccountValueWidgetGroup,
  'account-breakdown': AccountBreakdownWidgetGroup,
  plugs: HomeScreenPlugsWidget,
  'support-chat': SupportChatWidgetGroup,
  withdrawals: HomeScreenWithdrawalsWidgetGroup,
};

type ContextProps = Omit<HomeScreenWidgetsContextValue, 'isBaseWidgetsInfoLoaded'>;

export function HomeScreenWidgetsContextProvider({ children, ...given }: ContextProps & { children: ReactNode }) {
  const isBaseWidgetsInfoLoaded = useIsHomeWidgetsBaseInfoLoaded();
  const { contentMarginHorizontal, contentMarginTop, isInInteractiveList, isValueNamed } = given;
  const value = useMemo(
    () => ({ contentMarginHorizontal, contentMarginTop, isInInteractiveList, isValueNamed, isBaseWidgetsInfoLoaded }),
    [contentMarginHorizontal, contentMarginTop, isInInteractiveList, isValueNamed, isBaseWidgetsInfoLoaded],
  );
  return <HomeScreenWidgetsContext.Provider value={value}>{children}</HomeScreenWidgetsContext.Provider>;
}

type Props = ContextProps & {
  paddingTop: number;
  paddingBottom: number;
  /** How high a group has become, its margin included. */
  onWidgetGroupLayout?: (event: LayoutChangeEvent, id: WidgetGroupId) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
};

/** What the account is worth, and what is to be done: one group a question. */
export function HomeScreenWidgets({ paddingTop, paddingBottom, onWidgetGroupLayout, onLayout, ...context }: Props) {
  const ids = useWidgetGroupIds();
  return (
    <HomeScreenWidgetsContextProvider {...context}>
      <CoreView paddingTop={paddingTop} paddingBottom={paddingBottom} onLayout={onLayout} testID="home-widgets">
        {ids.map((id) => {
          const Group = groups[id];
          return (
            <CoreView key={id} onLayout={(event) => onWidgetGroupLayout?.(event, id)}>
              <Group />
            </CoreView>
          );
        })}
      </CoreView>
    </HomeScreenWidgetsContextProvider>
  );
}
