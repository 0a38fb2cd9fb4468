import { useIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useColors } from '@/core/ui/theme';
import { Versioning } from '@/core/util/versioning';
import { closeAccountScreen, getCloseAccountCTAText } from '@/features/accounts/closeAccountScreen';
import { useIsEligibleForPro } from '@/features/accounts/proAccountStatus';
import { resetAccountScreen } from '@/features/accounts/resetAccountScreen';
import { settingsPasscodeScreen } from '@/features/authentication/passcodeScreens';
import { useCustomerPasscodeValue } from '@/features/authentication/passcodeStorage';
import { settings2FAScreen } from '@/features/authentication/twoFactorSettingsScreens';
import { manageFundsScreen } from '@/features/deposits/manageFundsScreens';
import { documentCentralScreen } from '@/features/history/documentCentral';
import { openHistory } from '@/features/history/openHistory';
import { economicCalendarScreen } from '@/features/instruments/calendarScreens';
import { getShouldShowPortfolioTransfersItemInMoreTab } from '@/features/portfolio-transfers/transferRules';
import { portfolioTransfersDashboardScreen } from '@/features/portfolio-transfers/transferScreens';
import { priceAlertsScreen } from '@/features/price-alerts/priceAlertsScreen';
import { useIsEligibleForTaxOverview } from '@/features/tax/taxOverviewEndpoints';
import { taxOverviewScreen } from '@/features/tax/taxOverviewScreens';
import { useAccountType, useCustomerState } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';

export function MoreScreen() {
  const translate = useTranslate();
  const { text2 } = useColors();
  const isEligibleToTrade = useIsAccountEligibleToTrade();
  const isLive = useAccountType() === 'LIVE';
  const openManageFunds = manageFundsScreen.useOpen();
  const openDocuments = documentCentralScreen.useOpen();
  const openPriceAlerts = priceAlertsScreen.useOpen();
  const openResetAccount = resetAccountScreen.useOpen();
  const hasTaxOverview = useIsEligibleForTaxOverview();
  const openTaxOverview = taxOverviewScreen.useOpen();
  const openTransfers = portfolioTransfersDashboardScreen.useOpen();
  const hasPasscode = Boolean(useCustomerPasscodeValue());
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, gap: 16, paddingBottom: 20 }}>
      <CoreView>
        {isLive && (
          <ListItem.RightArrow
            title={translate('MoreViewController.manageFunds')}
            onPress={openManageFunds}
            bottomSeparator
            testID="manage-funds"
          />
        )}
        <ListItem.RightArrow
          title={translate('MoreViewController.history')}
          onPress={() => openHistory('more')}
          bottomSeparator
          testID="history"
        />
        {isLive && <ListItem.RightArrow title={translate('documents.title')} onPress={openDocuments} bottomSeparator testID="documents" />}
        <ListItem.RightArrow
          title={translate('SecurityPinSettingsViewController.title')}
          rightText={translate(hasPasscode ? 'UIControls.on' : 'UIControls.off')}
          onPress={settingsPasscodeScreen.useOpen()}
          bottomSeparator
        />
        <ListItem.RightArrow title={translate('UIControls.TFA')} onPress={settings2FAScreen.useOpen()} bottomSeparator />
        <ListItem.RightArrow title={translate('ECalendar.title')} onPress={economicCalendarScreen.useOpen()} bottomSeparator />
        {isEligibleToTrade && <ListItem.RightArrow title={translate('price-alerts.title')} onPress={openPriceAlerts} bottomSeparator />}
        {hasTaxOverview && (
          <ListItem.RightArrow
            title={translate('tax-exemption.label.tax-overview')}
            onPress={openTaxOverview}
            bottomSeparator
            testID="tax-overview"
          />
        )}
        {useCustomerState(getShouldShowPortfolioTransfersItemInMoreTab) && (
          <ListItem.RightArrow
            title={translate('more-tab.item.portfolio-transfers')}
            onPress={openTransfers}
            bottomSeparator
            testID="portfolio-transfers"
          />
        )}
        {!isLive && (
          <ListItem.RightArrow
            title={translate('MoreViewController.resetAccount')}
            onPress={openResetAccount}
            bottomSeparator
            testID="reset-account"
          />
        )}
        {useIsEligibleForPro() && (
          <ListItem.RightArrow
            title={translate('pro-upgrade.title')}
            onPress={() => Customer.actions.openProAccountUpgrade({ sourceUI: 'more-menu', isUserInitiated: true })}
            bottomSeparator
            testID="pro-upgrade"
          />
        )}
        <ListItem.RightArrow title={getCloseAccountCTAText(translate)} onPress={closeAccountScreen.useOpen()} testID="close-account" />
      </CoreView>
      <CoreView flex={1} />
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <CoreButton.Secondary
          width="100%"
          maxWidth={360}
          alignSelf="center"
          text={translate('MoreViewController.logout')}
          onPress={() => Customer.actions.logOut({ askForConfirmation: true })}
          testID="log-out-button"
        />
      </CoreView>
      <CoreText.FinePrint color={text2} textAlign="center" testID="app-version">
        {translate('menu.app-version', { version: Versioning.displayVersion })}
      </CoreText.FinePrint>
    </CoreScrollView>
  );
}
