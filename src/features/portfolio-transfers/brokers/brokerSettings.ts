import type { TradingType } from '@/core/schemas/accountKinds';
import { isTradingTypeIsa } from '@/store/customer/customer';
import { IsaTransferCategoryToExternalAccountType } from '../incomingTransferFlow';
import type {
  IsaPortfolioTransferSubscription,
  IsaTransferCategory,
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

/** Whether they move anything from such an account, and on that road if one is named. */
export const getIsTransferOffered = (broker: PortfolioTransferBroker | undefined, wanted: Wanted): boolean =>
  findSettings(broker, wanted) !== undefined;

/** Into a cash ISA only cash can come. */
export const getIsIsaTransferOffered = (
  broker: PortfolioTransferBroker | undefined,
  category: IsaTransferCategory,
  into: TradingType | undefined,
): boolean =>
  getIsTransferOffered(broker, {
    externalAccountType: IsaTransferCategoryToExternalAccountType[category],
    transferType: into === 'CASH_ISA' ? 'CASH' : undefined,
  });

/** Whether anything at all can come from them into an account of that kind. */
export const getCanTransferInto = (broker: PortfolioTransferBroker, tradingType: TradingType = 'UNKNOWN'): boolean =>
  isTradingTypeIsa(tradingType)
    ? (['STOCKS_AND_SHARES', 'CASH'] as const).some((category) => getIsIsaTransferOffered(broker, category, tradingType))
    : getIsTransferOffered(broker, { externalAccountType: tradingType });

export const getBrokerEquityAccountSettings = (broker: PortfolioTransferBroker) => findSettings(broker, { externalAccountType: 'EQUITY' });

export const getIsBrokerSippInSpecieTransferEnabled = (broker: PortfolioTransferBroker): boolean =>
  getIsTransferOffered(broker, { externalAccountType: 'SIPP', transferType: 'STOCKS & CASH' });
export const getIsBrokerSippCashTransferEnabled = (broker: PortfolioTransferBroker): boolean =>
  getIsTransferOffered(broker, { externalAccountType: 'SIPP', transferType: 'CASH' });

/** Only of a part does the customer say how much it is. */
export const shouldDisplayTaxYearCashOption = (subscription: IsaPortfolioTransferSubscription | null | undefined): boolean =>
  subscription?.type === 'PARTIAL';
