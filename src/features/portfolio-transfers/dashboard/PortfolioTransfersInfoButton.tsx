import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { CoreButton } from '@/core/ui/CoreButton';
import { faqScreen } from '@/features/support/faqScreen';
import { useAccountTradingType, useCustomerDealer } from '@/store/customer/customer';

export function getPortfolioTransfersFaqId(tradingType: TradingType | undefined, dealer: Dealer | undefined): string {
  if (tradingType === 'CASH_ISA') return 'portfolio-transfer-cash-isa';
  if (tradingType === 'SIPP') return 'portfolio-transfer-sipp-v2';
  if (tradingType !== 'EQUITY' && tradingType !== 'ISA') return '';
  return dealer === 'KORAUK' ? 'portfolio-transfer-uk' : 'portfolio-transfer-cy';
}

export function PortfolioTransfersInfoButton() {
  const id = getPortfolioTransfersFaqId(useAccountTradingType(), useCustomerDealer());
  return <CoreButton.Icon icon="info" iconSize={24} onPress={faqScreen.useOpen({ id })} testID="portfolio-transfers-info" />;
}
