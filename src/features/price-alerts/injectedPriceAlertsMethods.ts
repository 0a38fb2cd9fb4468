type Methods = { ensureCanCreatePriceAlerts: (options?: { showAccountProgressIfNecessary: boolean }) => boolean };

/** Who may have price alerts, as the app says at start-up; until then nobody. */
export const InjectedPriceAlertsMethods: Methods = { ensureCanCreatePriceAlerts: () => false };
export const InjectedVolatilityPriceAlertsMethods: Methods = { ensureCanCreatePriceAlerts: () => false };
