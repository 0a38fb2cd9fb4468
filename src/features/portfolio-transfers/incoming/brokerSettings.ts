import type { TradingType } from '@/core/schemas/accountKinds';
import type {
  IsaPortfolioTransferSubscription,
  PortfolioTransferBroker,
  PortfolioTransferBrokerSettings,
  PortfolioTransferQueue,
  PortfolioTransferType,
} from '../transferRecords';

type Wanted = { externalAccountType: TradingType; transferType?: PortfolioTransferType };

const findSettings = (broker: PortfolioTransferBroker | undefined, wanted: Wanted): PortfolioTransferBrokerSettings | undefined =>
  broker?.settings.find(
    ({ externalAccountType, transferType }) =>
      externalAccountType === wanted.externalAccountType && (!wanted.transferType || transferType === wanted.transferType),
  );

export const getBrokerQueue = (broker: PortfolioTransferBroker | undefined, wanted: Wanted): PortfolioTransferQueue | undefined =>
  findSettings(broker, wanted)?.queue ?? undefined;

export const getBrokerEquityAccountSettings = (broker: PortfolioTransferBroker) => findSettings(broker, { externalAccountType: 'EQUITY' });

export const getIsBrokerSippInSpecieTransferEnabled = (broker: PortfolioTransferBroker): boolean =>
  findSettings(broker, { externalAccountType: 'SIPP', transferType: 'STOCKS & CASH' }) !== undefined;
export const getIsBrokerSippCashTransferEnabled = (broker: PortfolioTransferBroker): boolean =>
  findSettings(broker, { externalAccountType: 'SIPP', transferType: 'CASH' }) !== undefined;

/** Only of a part does the customer say how much it is. */
export const shouldDisplayTaxYearCashOption = (subscription: IsaPortfolioTransferSubscription | null | undefined): boolean =>
  subscription?.type === 'PARTIAL';
