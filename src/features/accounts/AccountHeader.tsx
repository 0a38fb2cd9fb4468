/*
 * Draws the header of a main tab's screen: the account on display at the left, the screen's own
 * buttons and the notification bell at the right. The parts read the account from the customer
 * store themselves, so a switch of account shows without new props. The left part is exported too
 * and can stand in another header.
 */
import { type ComponentType, memo, useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useAppHeaderStore } from '@/core/layout/appHeader';
import { useContainerDimensions } from '@/core/layout/container';
import { ScreenHeaderBar } from '@/core/layout/ScreenHeader';
import { BigPhoneWidthThreshold, SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import { type LogoSize, TradingTypeLogo, prefetchLogos } from '@/core/ui/components/TradingTypeLogo';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { NotificationBellButton } from '@/features/social/NotificationBellButton';
import { useAccountTradingType, useAccountType } from '@/store/customer/customer';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { useAppHeaderOpenAccountSelector } from './account-selector/accountSelectorFlyouts';
import { useCustomerHasSingleAccountForSwitchingOrAssociation } from './accountsForSwitching';

/**
 * Shows nothing as long as the trading type isn't known. An undefined `type` falls back to the
 * long logo.
 */
function HeaderLogo({ type = 'horizontal-small' }: { type?: LogoSize }) {
  const tradingType = useAccountTradingType();
  return tradingType ? <TradingTypeLogo tradingType={tradingType} type={type} /> : null;
}

/** The account on display; a press offers the others, if there are any. */
export const AccountHeaderLeftContent = memo(function AccountHeaderLeftContent(props: Omit<CoreViewProps, 'ref' | 'onPress' | 'children'>) {
  const { width } = useContainerDimensions();
  const isPractice = useAccountType() === 'DEMO';
  // The practice tag needs room beside the logo, so a practice account has a threshold of its own
  // for changing to the short logo. A width equal to the threshold counts as narrow.
  const isNarrow = width <= (isPractice ? BigPhoneWidthThreshold : SmallPhoneWidthThreshold);
  // Decides both whether a press does something and whether the chevron is shown, so the two can't
  // disagree.
  const isAlone = useCustomerHasSingleAccountForSwitchingOrAssociation();
  const { data: accounts } = useRetrieveCustomerAccounts();
  // Has the logos of the customer's other accounts at hand before the selector opens. Until the
  // accounts have loaded, the list is empty, and the effect runs again once they arrive.
  useEffect(() => prefetchLogos(Object.values(accounts ?? {}).flatMap((each) => each.map((account) => account.tradingType))), [accounts]);
  // The height stands before the spread, so a caller may change it. What stands after it, such as
  // `disabled` and the press, can't be overridden.
  return (
    <CoreRow height={40} {...props} disabled={isAlone} onPress={useAppHeaderOpenAccountSelector()} testID="account-header-logo-button">
      <HeaderLogo type={isNarrow ? 'short-horizontal-small' : undefined} />
      {isPractice && <PracticeTag />}
      {!isAlone && (
        <Icon name="direction-direction-down-thickness-thick" size={14} containerSize={30} color="icon" testID="account-header-chevron" />
      )}
    </CoreRow>
  );
});

/** So that nobody takes virtual money for their own. */
function PracticeTag() {
  const translate = useTranslate();
  return (
    <CoreView marginLeft={2} paddingHorizontal={9} height={24} justifyContent="center" borderRadius={12} backgroundColor="warning">
      <CoreText.CaptionStrong color="invertedText" lineHeight="compact" maxFontSizeMultiplier={MostFontScaleInBars}>
        {translate('SingleLogin.practice')}
      </CoreText.CaptionStrong>
    </CoreView>
  );
}

/** The top of a main tab's screen. Wide windows have one header for all of them. */
export const AccountHeader = memo(function AccountHeader({
  rightButtons = [],
  notificationButtonTestID,
  isClear = false,
}: {
  /**
   * Components and not elements: they are drawn without props, so a button has to get what it
   * needs by itself.
   */
  rightButtons?: readonly ComponentType[];
  notificationButtonTestID?: string;
  /** What lies beneath shows through. */
  isClear?: boolean;
}) {
  const isPractice = useAccountType() === 'DEMO';
  // The hooks have run by the time this returns, so their order stays the same when the window's
  // width changes which header is shown.
  if (useAppHeaderStore((store) => store.isShown)) return null;
  // A clear header has no background, not even the warning one of a practice account. The buttons
  // are drawn in reverse: A, B comes out as B, A and then the bell, so the first of the list
  // stands next to the bell.
  return (
    <ScreenHeaderBar backgroundColor={isClear ? undefined : isPractice ? 'highlightWarning' : 'mainBackground'}>
      <AccountHeaderLeftContent marginLeft={5} marginRight="auto" />
      {rightButtons.toReversed().map((Button, index) => (
        <Button key={index} />
      ))}
      <NotificationBellButton noBackground testID={notificationButtonTestID} />
    </ScreenHeaderBar>
  );
});
