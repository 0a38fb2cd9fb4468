import { useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { PotType, Wallet } from '@/core/schemas/wallets';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { type ChangeCurrencyFlyoutProps, type WalletListSettings, changeCurrencyFlyout } from '../changeCurrencyFlyout';
import { type ExchangeFundsParams, exchangeFundsScreen } from '../exchangeFundsScreen';
import { useGetAccountHasEverHadCard, useHasEverHadCard } from '../hadCard';
import { PotSelectorTabBar, PotTabViewRoutes } from '../pots/potTabs';
import { walletDetailsFlyout } from '../potScreens';
import { getIsEligibleForWallets } from '../walletsSlice';
import { CurrencyWallets } from './CurrencyWallets';
import { useWalletRightButtonConfig } from './walletRightButton';

const descriptions: Partial<Record<string, string>> = {
  trade: 'spending-pots.currency-selector.trade.description',
  'pie-invest': 'spending-pots.currency-selector.trade.description',
  'pie-withdraw': 'spending-pots.currency-selector.withdraw.description',
  withdraw: 'spending-pots.currency-selector.withdraw.description',
};

export function ChangeCurrencyFlyoutContent(props: FlyoutContentProps<ChangeCurrencyFlyoutProps>) {
  const { initialPotType, canChangePot } = props;
  const scrollView = useRef<ScrollViewInstance>(null);
  const [activeIndex, setActiveIndex] = useState(() =>
    Math.max(
      0,
      PotTabViewRoutes.findIndex(({ key }) => key === initialPotType),
    ),
  );
  const hasHadCard = useHasEverHadCard();
  const { isLoading } = useGetAccountHasEverHadCard({});
  const hasTabs = canChangePot && hasHadCard === true;
  const pot: PotType = hasTabs ? PotTabViewRoutes[activeIndex]!.key : hasHadCard ? initialPotType : 'invest';
  const isMistaken = initialPotType === 'spending' && !hasHadCard && !isLoading;
  const isTold = useRef(false);
  if (isMistaken && !isTold.current) {
    isTold.current = true;
    console.error(
      'ChangeCurrencyFlyout opened for spending pot, but user has no spending pot.\nOpened invest pot scene instead without ability to switch.',
    );
  }
  const settings: WalletListSettings = !props.canChangePot
    ? props
    : pot === 'invest'
      ? props.investPotCurrencyWalletsProps
      : props.spendingPotCurrencyWalletsProps;
  const changePot = (index: number) => {
    AmplitudeLogger.logEvent(`change-currency-${PotTabViewRoutes[index]!.key}-tab-selected`);
    setActiveIndex(index);
  };
  return (
    <FlyoutScrollView ref={scrollView} contentContainerStyle={{ paddingBottom: getFooterBottomOffset(useContainerSafeAreaInsets()) }}>
      {hasTabs && <PotSelectorTabBar activeRouteIndex={activeIndex} setActiveRouteIndex={changePot} />}
      <CoreView marginTop={hasTabs && 'tabBarMarginBottom' in settings ? (settings.tabBarMarginBottom as number) : 0}>
        <PotScene key={pot} {...{ pot, settings, props }} scrollToTop={() => scrollView.current?.scrollTo({ y: 0, animated: true })} />
      </CoreView>
    </FlyoutScrollView>
  );
}

type SceneProps = { pot: PotType; settings: WalletListSettings; props: ChangeCurrencyFlyoutProps; scrollToTop: () => void };

function PotScene({ pot, settings, props, scrollToTop }: SceneProps) {
  const t = useTranslate();
  const { loggingProps, includeLockedCash, exchangeFundsScreenParams } = props;
  const { sourceUI } = loggingProps;
  const { onCurrencySelect, selectedCurrencyCode } = settings;
  const walletRightButtonConfig = useWalletRightButtonConfig(settings.walletRightButtonConfig);
  const hasWallets = useReduxState(getIsEligibleForWallets);
  const description = pot === 'spending' ? descriptions[sourceUI] : undefined;
  const select = ({ currencyCode }: Wallet) => {
    if (onCurrencySelect) {
      onCurrencySelect(currencyCode);
      changeCurrencyFlyout.closeAll();
    } else if (pot === 'spending') {
      void walletDetailsFlyout.open({ sourceUI, walletCurrencyCode: currencyCode, potType: pot });
    }
    if (currencyCode !== selectedCurrencyCode)
      AmplitudeLogger.logEvent('change-currency-select', { currency: currencyCode, ...loggingProps });
  };
  return (
    <>
      {description && (
        <CoreText.DescriptionLight color="text2" marginHorizontal={DefaultScrollViewPadding} marginBottom={10}>
          {t([description])}
        </CoreText.DescriptionLight>
      )}
      <CurrencyWallets
        {...settings}
        {...{ sourceUI, includeLockedCash, scrollToTop, walletRightButtonConfig }}
        fetchingEnabled
        potType={pot}
        onWalletSelect={select}
        syncExpandedStateKey="change-currency"
      />
      {exchangeFundsScreenParams && hasWallets && <ConvertButtonFooter {...exchangeFundsScreenParams} potType={pot} />}
    </>
  );
}

function ConvertButtonFooter(params: ExchangeFundsParams) {
  const t = useTranslate();
  const { open, isLoading } = exchangeFundsScreen.useOpen(params);
  const convert = async () => {
    const { ok } = await open();
    if (ok) changeCurrencyFlyout.closeAll();
  };
  return (
    <CoreButton.SecondarySmall
      text={t('label.convert')}
      icon="convert-orientation-horizontal"
      iconSize={24}
      loading={isLoading}
      onPress={convert}
      marginTop={10}
      alignSelf="center"
      testID="convert-funds-button"
    />
  );
}
