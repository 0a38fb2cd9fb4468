/** Which rows of a list count as visible, and so follow prices. */
export const PortfolioListsViewabilityConfig = { minimumViewTime: 100, viewAreaCoveragePercentThreshold: 0, waitForInteraction: false };
export const PortfolioListsViewableItemsChangedDebounceConfig = { wait: 400, leading: false, trailing: true };

// Of CFD accounts
/** @public */
export const ClosePositionThresholdCoefficient = 0.25;
/** @public */
export const MarginCallThresholdCoefficient = 0.45;
/** @public */
export const CfdMinTradeSizeCoefficient = 10;

/** The part of the free funds that a suggested order takes. */
export const EquityPredefinedQuantityFreeFundRatio = 0.4;
/** @public */
export const PredefinedQuantityFreeFundRatioMin = 0.1;
